import type {ReactNode} from 'react';
import {StyleSheet, type StyleProp, type ViewStyle} from 'react-native';

import {SvgImg} from '../ui/images/SvgImg';
import {Rule} from '../ui/kit/Rule';
import {Touchable} from '../ui/kit/Touchable';
import {Text} from '../ui/Text';
import {useColours} from '../ui/theme/useColours';

interface InfoRowProps {
  label: ReactNode;
  /** Stands before the arrow: a text in one line, or a view. */
  value?: ReactNode;
  onPress: () => void;
  style?: StyleProp<ViewStyle>;
}

/** A row that leads on: its label, a value and an arrow. */
export function InfoRow({label, value = '', onPress, style}: InfoRowProps) {
  const colours = useColours();
  return (
    <Touchable onPress={onPress} style={[rowStyles.row, style]}>
      <Text style={[rowStyles.label, {color: colours.lv1_title}]}>{label}</Text>
      {typeof value === 'string' ? (
        <Text numberOfLines={1} style={[rowStyles.value, {color: colours.lv2_title}]}>
          {value}
        </Text>
      ) : (
        value
      )}
      <SvgImg source="me_icon_right" style={styles.arrow} />
    </Touchable>
  );
}

/** The thin line between two rows. */
export const RowRule = () => <Rule style={styles.rule} />;

export const rowStyles = StyleSheet.create({
  row: {minHeight: 52, flexDirection: 'row', alignItems: 'center', gap: 8, paddingHorizontal: 16},
  label: {flexShrink: 1, marginEnd: 'auto', fontSize: 15},
  value: {flex: 1, minWidth: 0, fontSize: 14, textAlign: 'right'},
});

const styles = StyleSheet.create({
  arrow: {width: 16, height: 16},
  rule: {marginHorizontal: 16},
});

import type {ReactNode} from 'react';
import {StyleSheet, View, type StyleProp, type ViewStyle} from 'react-native';

import {Touchable} from '../ui/kit/Touchable';
import {SvgImg} from '../ui/images/SvgImg';
import {Text} from '../ui/Text';
import {useColours} from '../ui/theme/useColours';

interface MenuRowProps {
  icon: string;
  text: string;
  onPress: () => void;
  /** What stands at the end; an arrow unless something is given. */
  end?: ReactNode;
  style?: StyleProp<ViewStyle>;
}

/** A row of the menu and of the settings: a sign, its text, and a value or an arrow. */
export function MenuRow({icon, text, onPress, end, style}: MenuRowProps) {
  const colours = useColours();
  return (
    <Touchable onPress={onPress} aria-label={text} style={[styles.row, style]}>
      <SvgImg source={icon} style={styles.icon} />
      <Text numberOfLines={2} style={[styles.text, {color: colours.lv1_title}]}>
        {text}
      </Text>
      {end ?? <SvgImg source="me_icon_right" style={styles.arrow} />}
    </Touchable>
  );
}

/** The thin line between groups of rows. */
export function RowLine() {
  const {assist_line} = useColours();
  return <View style={[styles.line, {backgroundColor: assist_line}]} />;
}

const styles = StyleSheet.create({
  row: {minHeight: 52, flexDirection: 'row', alignItems: 'center', gap: 12, paddingHorizontal: 16, paddingVertical: 8},
  icon: {width: 22, height: 22},
  text: {flex: 1, fontSize: 15},
  arrow: {width: 16, height: 16},
  line: {height: StyleSheet.hairlineWidth, marginHorizontal: 16, marginVertical: 6},
});

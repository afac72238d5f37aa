import type {ReactNode} from 'react';
import {StyleSheet} from 'react-native';

import {SvgImg} from '../../ui/images/SvgImg';
import {Rule} from '../../ui/kit/Rule';
import {Touchable} from '../../ui/kit/Touchable';
import {Text} from '../../ui/Text';
import {useColours} from '../../ui/theme/useColours';

interface MenuRowProps {
  icon: string;
  text: string;
  onPress: () => void;
  /** What stands at the end; an arrow unless something is given. */
  end?: ReactNode;
  /** For a row that is a switch: how it stands. */
  isOn?: boolean;
}

/** A row of the menu and of the settings: a sign, its text, and a value or an arrow. */
export function MenuRow({icon, text, onPress, end, isOn}: MenuRowProps) {
  const colours = useColours();
  return (
    <Touchable
      role={isOn === undefined ? 'button' : 'switch'}
      aria-checked={isOn}
      aria-label={text}
      onPress={onPress}
      style={styles.row}>
      <SvgImg source={icon} svgStyle={{fill: colours.lv1_title}} style={styles.icon} />
      <Text numberOfLines={2} style={[styles.text, {color: colours.lv1_title}]}>
        {text}
      </Text>
      {end ?? <SvgImg source="me_icon_right" style={styles.arrow} />}
    </Touchable>
  );
}

/** The thin line between groups of rows. */
export const RowLine = () => <Rule style={styles.line} />;

const styles = StyleSheet.create({
  row: {minHeight: 52, flexDirection: 'row', alignItems: 'center', gap: 12, paddingHorizontal: 16, paddingVertical: 8},
  icon: {width: 22, height: 22},
  text: {flex: 1, fontSize: 15},
  arrow: {width: 16, height: 16},
  line: {marginHorizontal: 16, marginVertical: 6},
});

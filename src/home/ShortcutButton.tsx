/*
 * Draws a tappable icon with a centred caption beneath it, in the colours of the current theme.
 * The caller's style comes after the button's own, so it can override the layout, for example with
 * a width.
 */
import {StyleSheet, View, type StyleProp, type ViewStyle} from 'react-native';

import {SvgImg} from '../ui/images/SvgImg';
import {Touchable} from '../ui/kit/Touchable';
import {Text} from '../ui/Text';
import {useColours} from '../ui/theme/useColours';

interface ShortcutButtonProps {
  icon: string;
  text: string;
  /** Draws a rounded box behind the icon. */
  hasPlate?: boolean;
  onPress: () => void;
  style?: StyleProp<ViewStyle>;
}

/** The icon of another screen, above its name. */
export function ShortcutButton({icon, text, hasPlate, onPress, style}: ShortcutButtonProps) {
  const colours = useColours();
  // The plate changes three things together: the icon shrinks from 30 to 22 points to fit the
  // 40-point box, and the caption gets one line instead of two.
  return (
    <Touchable onPress={onPress} style={[styles.button, style]}>
      <View style={hasPlate && [styles.plate, {backgroundColor: colours.block}]}>
        <SvgImg source={icon} svgStyle={{stroke: colours.primary}} style={hasPlate ? styles.small : styles.icon} />
      </View>
      <Text numberOfLines={hasPlate ? 1 : 2} style={[styles.text, {color: colours.lv1_title}]}>
        {text}
      </Text>
    </Touchable>
  );
}

const styles = StyleSheet.create({
  button: {alignItems: 'center', gap: 8},
  plate: {width: 40, height: 40, borderRadius: 12, alignItems: 'center', justifyContent: 'center'},
  small: {width: 22, height: 22},
  icon: {width: 30, height: 30},
  text: {fontSize: 12, textAlign: 'center'},
});

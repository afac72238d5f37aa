/*
 * Draws a filled, rounded button with a one-line label that shrinks to fit instead of wrapping.
 * The caller's `style` and `labelStyle` come last in their arrays, so they override the fixed look
 * and the two colours.
 */
import {StyleSheet, type ColorValue, type StyleProp, type TextStyle, type ViewStyle} from 'react-native';

import {dimsAtOnce} from '../browserInput';
import {Touchable} from '../kit/Touchable';
import {Text} from '../Text';

interface RoundButtonProps {
  label: string;
  color: ColorValue;
  backgroundColor: ColorValue;
  style?: StyleProp<ViewStyle>;
  labelStyle?: StyleProp<TextStyle>;
  onPress: () => void;
}

/** A coloured button at the foot of a sheet; several share the row. */
export const RoundButton = ({label, color, backgroundColor, style, labelStyle, onPress}: RoundButtonProps) => (
  <Touchable {...dimsAtOnce} onPress={onPress} style={[styles.button, {backgroundColor}, style]}>
    <Text numberOfLines={1} adjustsFontSizeToFit style={[styles.label, {color}, labelStyle]}>
      {label}
    </Text>
  </Touchable>
);

/**
 * With `flex: 1`, buttons side by side take equal shares of the row, whatever their labels.
 */
const styles = StyleSheet.create({
  button: {
    flex: 1,
    height: 40,
    borderRadius: 23,
    alignItems: 'center',
    justifyContent: 'center',
    paddingHorizontal: 12,
  },
  label: {fontSize: 16},
});

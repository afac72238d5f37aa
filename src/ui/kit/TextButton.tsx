/*
 * Draws one or two lines of text on a touchable whose ground and text colours both follow the
 * selected state. That state belongs to the parent: a press only calls its handler. The component
 * is memoised, so a style or handler created anew at each render of the parent makes it render
 * again.
 */
import {memo} from 'react';
import {StyleSheet, type ColorValue, type StyleProp, type TextStyle, type ViewStyle} from 'react-native';

import {dimsAtOnce} from '../browserInput';
import {Text} from '../Text';
import {useColours} from '../theme/useColours';
import {Touchable} from './Touchable';

interface TextButtonProps {
  textName: string;
  /** A second, smaller line. */
  textNameSub?: string;
  selector?: boolean;
  size?: number;
  btnStyle?: StyleProp<ViewStyle>;
  onPress?: () => void;
  disable?: boolean;
  fontWeight?: TextStyle['fontWeight'];
  backgroundPressColor?: ColorValue;
  backgroundNormalColor?: ColorValue;
  textPressColor?: ColorValue;
  textNormalColor?: ColorValue;
}

/** A text button that is selected or not. */
export const TextButton = memo(function TextButton({
  textName,
  textNameSub,
  selector = false,
  size = 14,
  fontWeight = 'normal',
  disable = false,
  ...props
}: TextButtonProps) {
  const colours = useColours();
  // The "Press" colours apply while the button is selected, not while a finger is on it; the
  // touchable shows a press by dimming.
  const backgroundColor = selector
    ? (props.backgroundPressColor ?? colours.primary)
    : (props.backgroundNormalColor ?? colours.button_bottom_bgcolor1);
  const color = selector ? (props.textPressColor ?? colours.lv1_title) : (props.textNormalColor ?? colours.primary);
  // The ground stands last in the style, so a backgroundColor in btnStyle has no effect. The
  // second line is one size smaller, 13 at the default 14, and an empty one isn't drawn.
  return (
    <Touchable
      {...dimsAtOnce}
      aria-selected={selector}
      disabled={disable}
      onPress={props.onPress}
      style={[styles.button, props.btnStyle, {backgroundColor}]}>
      <Text numberOfLines={2} style={[styles.text, {fontSize: size, fontWeight, color}]}>
        {textName}
      </Text>
      {textNameSub ? <Text style={[styles.text, {fontSize: size - 1, color}]}>{textNameSub}</Text> : null}
    </Touchable>
  );
});

const styles = StyleSheet.create({
  button: {alignItems: 'center', justifyContent: 'center'},
  text: {textAlign: 'center'},
});

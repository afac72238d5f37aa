/*
 * Draws a ring, with a dot in it while checked, inside a touchable that takes the press. It keeps
 * no state, so the mark moves only when the parent passes a new status, and keeping one choice per
 * group is the parent's task too. Role and checked state come after the passed props, which
 * therefore can't replace them.
 */
import type {ReactNode} from 'react';
import {StyleSheet, View, type ColorValue} from 'react-native';

import {useColours} from '../theme/useColours';
import {Touchable, type TouchableProps} from './Touchable';

interface RadioProps extends Omit<TouchableProps, 'children'> {
  status: 'checked' | 'unchecked';
  color?: ColorValue;
  uncheckedColor?: ColorValue;
  /** Stands before the button and is pressed with it. */
  children?: ReactNode;
}

/** A round button of which one in a group is on. */
export function Radio({status, color, uncheckedColor, style, children, ...props}: RadioProps) {
  const colours = useColours();
  const isOn = status === 'checked';
  // Each state falls back by itself: given color alone, an unchecked ring still takes lv4_title.
  const tint = isOn ? (color ?? colours.primary) : (uncheckedColor ?? colours.lv4_title);
  return (
    <Touchable {...props} role="radio" aria-checked={isOn} style={[styles.area, style]}>
      {children}
      <View style={[styles.ring, {borderColor: tint}]}>
        {isOn && <View style={[styles.dot, {backgroundColor: tint}]} />}
      </View>
    </Touchable>
  );
}

const styles = StyleSheet.create({
  area: {minWidth: 44, minHeight: 44, flexDirection: 'row', alignItems: 'center', justifyContent: 'center'},
  ring: {width: 20, height: 20, borderRadius: 10, borderWidth: 2, alignItems: 'center', justifyContent: 'center'},
  dot: {width: 10, height: 10, borderRadius: 5},
});

/*
 * Draws a box in one of three looks and keeps no state of its own. A press only calls the handlers
 * passed on to Touchable, and the look changes once the owner gives another `status`. That one
 * prop picks the glyph, the colours and the state told to a screen reader.
 */
import type {ReactNode} from 'react';
import {StyleSheet, View, type ColorValue} from 'react-native';

import {useColours} from '../theme/useColours';
import {Glyph} from './Glyph';
import {Touchable, type TouchableProps} from './Touchable';

interface CheckboxProps extends Omit<TouchableProps, 'children'> {
  status: 'checked' | 'unchecked' | 'indeterminate';
  color?: ColorValue;
  uncheckedColor?: ColorValue;
  /** Stands after the box and is pressed with it. */
  children?: ReactNode;
}

export function Checkbox({status, color, uncheckedColor, style, children, ...props}: CheckboxProps) {
  const colours = useColours();
  // 'indeterminate' counts as on: it gets the filled box too, but with a minus instead of a check.
  const isOn = status !== 'unchecked';
  const on = color ?? colours.primary;
  // The role and the checked state come after the spread, so a caller's props can't replace them.
  return (
    <Touchable
      {...props}
      role="checkbox"
      aria-checked={status === 'indeterminate' ? 'mixed' : isOn}
      style={[styles.area, style]}>
      <View
        style={[
          styles.box,
          isOn ? {backgroundColor: on, borderColor: on} : {borderColor: uncheckedColor ?? colours.lv4_title},
        ]}>
        {isOn && <Glyph name={status === 'checked' ? 'check' : 'minus'} size={14} color="#FFFFFF" />}
      </View>
      {children}
    </Touchable>
  );
}

const styles = StyleSheet.create({
  area: {minWidth: 44, minHeight: 44, alignItems: 'center', justifyContent: 'center'},
  box: {width: 18, height: 18, borderRadius: 3, borderWidth: 2, alignItems: 'center', justifyContent: 'center'},
});

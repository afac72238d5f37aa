import {useState, type Ref} from 'react';
import {StyleSheet, type StyleProp, type TextStyle} from 'react-native';

import {Text} from '../Text';
import {TextInput, type TextInputHandle, type TextInputProps} from '../TextInput';
import {commaTip} from '../typedComma';
import {plainText, type StepRange} from './stepRules';
import type {Stepper} from './useStepper';
import {useStyle} from './useStyle';

export interface CountFieldProps extends Omit<TextInputProps, 'ref' | 'style' | 'value' | 'onChangeText'> {
  isRead?: boolean;
  showRange?: boolean;
  /** Takes the place of the range as the tip. */
  showTips?: () => string;
  /** A "$" before the value. */
  showPrice?: boolean;
  /** A "%" after it. */
  showPercent?: boolean;
  style?: StyleProp<TextStyle>;
}

interface StepperParts {
  range: StepRange;
  input: Ref<TextInputHandle>;
  stepper: Stepper;
  /** The range shows also while nobody types. */
  tipShown: boolean;
  /** What the buttons take of each end. */
  edge: number;
}

/** The number itself, with its sign, under the range that it must keep. */
export function CountField({
  input,
  range,
  stepper,
  tipShown,
  edge,
  isRead = false,
  showRange = true,
  showTips,
  showPrice = false,
  showPercent = false,
  onFocus,
  onBlur,
  style,
  ...inputProps
}: CountFieldProps & StepperParts) {
  const {text, invalid} = stepper;
  const looks = useStyle();
  const [focused, setFocused] = useState(false);
  const problem = commaTip(text);
  const [min, max] = [Number(range.min), Number(range.max)];
  const isEditable = !isRead && !(min === 1 && max === 1);
  const room = {paddingLeft: edge + (showPrice ? 9 : 0), paddingRight: edge + (showPercent ? 12 : 0)};
  return (
    <>
      {(problem || (showRange && (focused || invalid || tipShown))) && (
        <Text numberOfLines={1} style={[looks.getErrorTextStyle(invalid), styles.tip]}>
          {problem || (showTips ? showTips() : `${plainText(range.min)} ~ ${plainText(range.max)}`)}
        </Text>
      )}
      <TextInput
        // An iPhone's browser gives "numeric" no point, and Android "decimal-pad" no minus.
        keyboardType={min < 0 ? 'numeric' : 'decimal-pad'}
        returnKeyType="done"
        {...inputProps}
        ref={input}
        value={text}
        editable={isEditable}
        // Without an upper bound nothing says how large a number may be.
        most={max === Infinity ? undefined : max}
        onChangeText={stepper.type}
        onFocus={(event) => {
          setFocused(true);
          onFocus?.(event);
        }}
        onBlur={(event) => {
          setFocused(false);
          if (isEditable) stepper.endEditing();
          onBlur?.(event);
        }}
        style={[
          looks.getTextInputStyleII(invalid, isRead || min === max),
          styles.input,
          room,
          !isEditable && styles.passive,
          style,
        ]}
      />
      {showPrice && <Text style={[looks.signStyle, {left: edge}]}>$</Text>}
      {showPercent && <Text style={[looks.signStyle, {right: edge}]}>%</Text>}
    </>
  );
}

const styles = StyleSheet.create({
  tip: {zIndex: 1, pointerEvents: 'none'},
  input: {paddingVertical: 0},
  // A tap on a field that can't be edited belongs to the stepper as a whole.
  passive: {pointerEvents: 'none'},
});

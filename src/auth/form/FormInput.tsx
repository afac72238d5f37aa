/*
 * Joins a `Field` to the framed input of the kit. The field owns the text and its problem; typing
 * and the clear button go to `change`, and leaving the input runs `validate`. Only the focus is
 * kept here, for the colour of the frame.
 */
import {useState, type Ref} from 'react';
import {StyleSheet, View} from 'react-native';

import {LANAGER_STR} from '../../i18n/lookup';
import {ErrorLine} from '../../ui/kit/KitTextInput';
import {PasswordInput, type PasswordInputProps} from '../../ui/kit/PasswordInput';
import type {TextInputHandle} from '../../ui/TextInput';
import {useColours} from '../../ui/theme/useColours';
import type {Field} from './formField';

/**
 * These are derived from `field`, so callers can't pass them and set the input against its own
 * check.
 */
type SetByField = 'value' | 'onChangeText' | 'error' | 'errorMsg' | 'clearProp';

export interface FormInputProps extends Omit<PasswordInputProps, SetByField> {
  ref?: Ref<TextInputHandle>;
  field: Field;
  /** The input without its message. */
  boxRef?: Ref<View>;
}

/** An input of the account forms: framed, with a button that empties it and the message of its check. */
export function FormInput({field, containerStyle, boxRef, onFocus, onBlur, style, ...props}: FormInputProps) {
  const colours = useColours();
  // Left out, `editable` counts as true; only an explicit false greys the text and hides the clear
  // button.
  const isEditable = props.editable !== false;
  const [isFocused, setFocused] = useState(false);
  // Compare `problem` with null, not for truth: '' is a fault too, and gives an error frame with
  // an empty message line. Props before the `props` spread are defaults a caller may replace,
  // those after it are fixed. `collapsable={false}` keeps Android from dropping the plain view
  // that `boxRef` points to.
  return (
    <View style={containerStyle}>
      <View ref={boxRef} collapsable={false}>
        <PasswordInput
          aria-label={props.placeholder}
          autoCapitalize="none"
          autoCorrect={false}
          inputHeight={48}
          placeholderTextColor={colours.lv4_title}
          lineStyle={field.problem === null && {borderColor: isFocused ? colours.primary : colours.input_border}}
          {...props}
          value={field.text}
          error={field.problem !== null}
          onChangeText={field.change}
          onFocus={(event) => {
            setFocused(true);
            onFocus?.(event);
          }}
          onBlur={(event) => {
            setFocused(false);
            // Runs before the caller's `onBlur`. This is where a field with a milder check while
            // typing gets its full message.
            field.validate();
            onBlur?.(event);
          }}
          clearProp={{isShowClear: isEditable && field.text !== '', onClearPress: () => field.change('')}}
          style={[
            styles.input,
            // The placeholder may use the room of the button that empties the field.
            field.text === '' && !props.textSecureEntryProp && styles.empty,
            {backgroundColor: colours.inputcolor, color: isEditable ? colours.lv1_title : colours.lv4_title},
            style,
          ]}
        />
      </View>
      <ErrorLine text={field.problem ? LANAGER_STR(field.problem) : ''} color={colours.fail_color} />
    </View>
  );
}

const styles = StyleSheet.create({
  input: {fontSize: 14},
  empty: {paddingRight: 8},
});

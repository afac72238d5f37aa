import {StyleSheet, TextInput as NativeTextInput} from 'react-native';
import type {TextInputProps as NativeTextInputProps} from 'react-native';
import type {Ref} from 'react';

import {textDefaults} from './theme/fonts';

/** The element that a reference to an input holds: it can `focus()`, `blur()` and `clear()`. */
export type TextInputHandle = NativeTextInput;
export type TextInputProps = NativeTextInputProps & {ref?: Ref<NativeTextInput>};

/** The app's text input: no font scaling, and the edition's colour for selected text. */
export function TextInput({style, ...props}: TextInputProps) {
  return (
    <NativeTextInput
      allowFontScaling={false}
      selectionColor={textDefaults.selectionColor}
      {...props}
      style={[styles.input, textDefaults.input, style]}
    />
  );
}

// The cursor shows the focus; a browser would add a ring in a colour of its own choice.
const styles = StyleSheet.create({input: {outlineStyle: 'solid', outlineWidth: 0}});

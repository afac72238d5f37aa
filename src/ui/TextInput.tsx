import {StyleSheet, TextInput as NativeTextInput} from 'react-native';
import type {TextInputChangeEvent, TextInputProps as NativeTextInputProps} from 'react-native';
import {useLayoutEffect, useState, type Ref} from 'react';

import {isUsingTabKey, keepCursor, keepMarked} from './browserInput';
import {textDefaults} from './theme/fonts';
import {useColours} from './theme/useColours';
import {shownNumber, TypedMarks} from './typedComma';

/** The element that a reference to an input holds: it can `focus()`, `blur()` and `clear()`. */
export type TextInputHandle = NativeTextInput;
/** Changes are told by `onChangeText` only. */
export type TextInputProps = Omit<NativeTextInputProps, 'onChange'> & {
  ref?: Ref<NativeTextInput>;
  /** A frame around it shows the focus, so it needs no ring for those who come by the tab key. */
  isFramed?: boolean;
  /** The largest number that makes sense here: where a comma stands before decimals, "2.345" may mean thousands then. */
  most?: number;
};

/** The keyboards of inputs for numbers. */
const NUMBER_KEYS = ['numeric', 'decimal', 'decimal-pad', 'number-pad'];

/**
 * A text that a browser's input method is still composing, as for Chinese. The field shows it as it is until it is
 * finished: a text that its owner rewrites meanwhile, such as a number, would be typed a second time.
 */
function useComposedText() {
  const [text, setText] = useState<string>();
  const [end] = useState(() => ({target}: Event) => {
    setText(undefined);
    keepCursor(target as HTMLInputElement);
  });
  const follow = (event: TextInputChangeEvent) => {
    const {isComposing} = event.nativeEvent as unknown as InputEvent;
    const input = event.target as unknown as HTMLInputElement;
    if (!isComposing) return keepCursor(input);
    setText(input.value);
    input.addEventListener('compositionend', end, {once: true});
  };
  return {text, follow};
}

/** The app's text input: no font scaling, and the edition's colour for selected text. */
export function TextInput({style, onFocus, onBlur, onChangeText, isFramed = false, most, ...props}: TextInputProps) {
  const {primary} = useColours();
  const [hasRing, setRing] = useState(false);
  const composed = useComposedText();
  const isNumber = NUMBER_KEYS.includes(props.inputMode ?? props.keyboardType ?? '');
  const [marks] = useState(() => new TypedMarks());
  useLayoutEffect(() => {
    if (isNumber) keepMarked();
  }, [isNumber, props.value]);
  return (
    <NativeTextInput
      allowFontScaling={false}
      selectionColor={textDefaults.selectionColor}
      {...props}
      value={composed.text ?? shownNumber(props.value)}
      onChange={composed.follow}
      onChangeText={onChangeText && ((text) => onChangeText(marks.next(props.value ?? '', text, isNumber, most)))}
      onFocus={(event) => {
        setRing(!isFramed && isUsingTabKey());
        onFocus?.(event);
      }}
      onBlur={(event) => {
        setRing(false);
        marks.leave();
        onBlur?.(event);
      }}
      style={[styles.input, textDefaults.input, style, hasRing && [styles.ring, {outlineColor: primary}]]}
    />
  );
}

const styles = StyleSheet.create({
  // After a tap the cursor shows the focus; a browser would add a ring in a colour of its own choice.
  input: {outlineStyle: 'solid', outlineWidth: 0},
  ring: {outlineWidth: 2, outlineOffset: -2},
});

import {useRef, useState} from 'react';
import {Platform, StyleSheet, type TextStyle, View} from 'react-native';

import {addedTo, CODE_LENGTH, codeOf, digitCodeOf, withoutOldCode} from '../../core/helpers/copiedTexts';
import {LANAGER_STR} from '../../i18n/lookup';
import {Text} from '../../ui/Text';
import {TextInput} from '../../ui/TextInput';
import {useColours} from '../../ui/theme/useColours';

interface AuthCodeBoxesProps {
  code: string;
  onChange: (code: string) => void;
  /** Runs with the code as soon as its last digit is typed. */
  onComplete?: (code: string) => void;
  disabled?: boolean;
  /** The code has letters too; they are shown in capitals, and kept as they were typed. */
  letters?: boolean;
  /** What a screen reader calls the code. */
  label?: string;
}

const PLACES = Array.from({length: CODE_LENGTH}, (_, place) => place);

/**
 * Finds the new part of a changed text. What is typed over a full code takes its place, be it a refused one, one from
 * the clipboard or the service, or one whose boxes were tapped again. Only while a person types it, a seventh key is a
 * slip and changes nothing.
 */
function useTypedOver(code: string) {
  const typing = useRef('');
  /** Phones report quick keys before they show the new code, so these still come with the old one. */
  const old = useRef('');
  return {
    typing,
    newPart(text: string): string {
      if (text.length <= CODE_LENGTH) old.current = '';
      else if (code.length === CODE_LENGTH && code !== typing.current) old.current = code;
      return old.current ? addedTo(old.current, text) : withoutOldCode(code, text);
    },
  };
}

/** Six boxes for the digits of a code. The input itself lies over them unseen, and takes their taps. */
export function AuthCodeBoxes(props: AuthCodeBoxesProps) {
  const {code, onChange, onComplete, disabled = false, letters = false, label} = props;
  const colours = useColours();
  const [isFocused, setFocused] = useState(false);
  const nextPlace = isFocused ? Math.min(code.length, CODE_LENGTH - 1) : -1;
  const {typing, newPart} = useTypedOver(code);
  const begin = () => void (typing.current = '');
  const change = (text: string) => {
    if (disabled) return;
    const next = (letters ? codeOf : digitCodeOf)(newPart(text));
    typing.current = next;
    onChange(next);
    if (next.length < CODE_LENGTH || !onComplete) return;
    begin();
    onComplete(next);
  };
  return (
    <View style={[styles.row, disabled && styles.muted]}>
      {PLACES.map((place) => (
        <View
          key={place}
          style={[
            styles.box,
            {
              backgroundColor: colours.inputcolor,
              borderColor: place === nextPlace ? colours.primary : colours.input_border,
            },
          ]}>
          <Text style={[styles.digit, {color: colours.lv1_title}]}>{(code[place] ?? '').toUpperCase()}</Text>
        </View>
      ))}
      <TextInput
        value={code}
        onChangeText={change}
        onFocus={() => {
          begin();
          setFocused(true);
        }}
        onPressIn={begin}
        onPointerDown={begin}
        onBlur={() => setFocused(false)}
        editable={!disabled}
        keyboardType={letters ? 'default' : 'numeric'}
        textContentType={letters ? 'none' : 'oneTimeCode'}
        autoComplete={letters ? 'off' : 'one-time-code'}
        autoCapitalize="none"
        autoCorrect={false}
        caretHidden
        aria-label={label ?? LANAGER_STR('auth_code')}
        style={styles.input}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  // A code reads from the left in every language.
  row: {direction: 'ltr', flexDirection: 'row', justifyContent: 'space-between', gap: 8, maxWidth: 400},
  muted: {opacity: 0.6},
  box: {flex: 1, height: 52, borderRadius: 8, borderWidth: 1, alignItems: 'center', justifyContent: 'center'},
  digit: {fontSize: 22, fontWeight: '600'},
  input: {
    ...StyleSheet.absoluteFill,
    height: 52,
    padding: 0,
    color: 'transparent',
    // iPhones give no taps to a view that is wholly transparent.
    opacity: 0.02,
    // So small that a tap on any box puts the caret behind the text. A phone's browser would zoom in on it.
    fontSize: Platform.OS === 'web' ? 16 : 1,
    // There the text stands to the left of the boxes instead.
    ...(Platform.OS === 'web' && ({textIndent: '-200px'} as TextStyle)),
  },
});

import type {ReactNode} from 'react';
import {StyleSheet, View} from 'react-native';

import {holdsInput} from '../browserInput';
import {Text} from '../Text';
import {TextInput, type TextInputProps} from '../TextInput';
import {FONT_SIZES} from '../theme/colours';
import {useColours} from '../theme/useColours';

export interface KitTextInputProps extends TextInputProps {
  /** Something over the right end of the input. */
  right?: ReactNode;
}

/** The input of the kit: an app input with room for an icon at its end. */
export function KitTextInput({right, style, ...props}: KitTextInputProps) {
  const colours = useColours();
  return (
    <View {...holdsInput}>
      <TextInput
        textContentType="none"
        cursorColor={colours.searchfor}
        selectionColor={colours.searchfor}
        placeholderTextColor={colours.textinput_placeholder_color}
        {...props}
        style={[styles.input, {color: colours.onSurface}, Boolean(right) && styles.withRight, style]}
      />
      {right && <View style={styles.right}>{right}</View>}
    </View>
  );
}

/** The line under an input that tells what is wrong. */
export const ErrorLine = ({text, color}: {text?: string; color: string}) =>
  text ? (
    <Text role="alert" accessibilityLiveRegion="polite" style={[styles.error, {color}]}>
      {text}
    </Text>
  ) : null;

const styles = StyleSheet.create({
  input: {
    minHeight: 45,
    paddingHorizontal: 12,
    paddingVertical: 0,
    borderRadius: 6,
    backgroundColor: '#FFFFFF',
    fontSize: FONT_SIZES.FONT_SIZE_MEDIUM,
  },
  withRight: {paddingRight: 44},
  right: {position: 'absolute', right: 0, top: 0, bottom: 0, justifyContent: 'center', pointerEvents: 'box-none'},
  error: {fontSize: 12, paddingHorizontal: 12, paddingVertical: 4},
});

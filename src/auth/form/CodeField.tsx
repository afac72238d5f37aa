/*
 * Puts a numeric input and the button that asks for a code side by side. The text and its check
 * belong to `field`, the state of the button to `request`, and the owner decides through
 * `disabled` and `onAsk` when and how a code is requested.
 */
import {useContext} from 'react';
import {StyleSheet, View} from 'react-native';

import {LANAGER_STR} from '../../i18n/lookup';
import {TimeCountDownEx} from './CodeButton';
import {FormInput} from './FormInput';
import type {Field} from './formField';
import {SubmitByEnter} from './submitByEnter';
import type {CodeRequest} from './useCodeRequest';

interface CodeFieldProps {
  field: Field;
  request: CodeRequest;
  /** No code can be asked for yet. */
  disabled: boolean;
  onAsk: () => void;
  placeholder?: string;
  onFocus?: () => void;
}

/** The field of a code sent by mail, with the button that asks for one. */
export function CodeField({field, request, disabled, onAsk, placeholder, onFocus}: CodeFieldProps) {
  // `disabled` and `onPress` come after the spread, so they win over whatever `request.button`
  // holds.
  return (
    <View style={styles.row}>
      <FormInput
        field={field}
        placeholder={placeholder ?? LANAGER_STR('auth_code')}
        keyboardType="numeric"
        textContentType="oneTimeCode"
        onFocus={onFocus}
        onSubmitEditing={useContext(SubmitByEnter)}
        containerStyle={styles.input}
      />
      <TimeCountDownEx {...request.button} disabled={disabled} onPress={onAsk} />
    </View>
  );
}

/**
 * Aligned at the top because the input grows by its error line; the button then stays level with
 * the frame.
 */
const styles = StyleSheet.create({
  row: {flexDirection: 'row', alignItems: 'flex-start', gap: 12},
  input: {flex: 1},
});

/*
 * Reads the clipboard when pressed, then either hands its text to the caller or shows a toast that
 * tells why there was nothing to hand on.
 */
import {StyleSheet, type StyleProp, type ViewStyle} from 'react-native';

import {LANAGER_STR} from '../../i18n/lookup';
import {readClipboard} from '../../platform/clipboard';
import {Touchable} from './Touchable';
import {Text} from '../Text';
import {useColours} from '../theme/useColours';
import {Toast} from '../Toast';

interface PasteButtonProps {
  /** Gets the clipboard's text, when it holds one. */
  onPaste: (text: string) => void;
  disabled?: boolean;
  style?: StyleProp<ViewStyle>;
}

export function PasteButton({onPaste, disabled, style}: PasteButtonProps) {
  const {searchfor} = useColours();
  const paste = async () => {
    const text = await readClipboard();
    // Trimming serves only the test: " 12 " reaches the caller with its spaces, while a text of
    // spaces alone counts as empty and shows paste_empty. Null shows paste_refused instead.
    if (text?.trim()) onPaste(text);
    else Toast.show(LANAGER_STR(text === null ? 'paste_refused' : 'paste_empty'));
  };
  return (
    <Touchable disabled={disabled} onPress={() => void paste()} style={[styles.button, style]}>
      <Text style={[styles.label, {color: searchfor}]}>{LANAGER_STR('my_paste')}</Text>
    </Touchable>
  );
}

const styles = StyleSheet.create({
  button: {minHeight: 44, minWidth: 44, justifyContent: 'center'},
  label: {fontSize: 14},
});

/*
 * Draws a confirm button that holds either its text or a spinner. Loading alone doesn't block
 * presses, so a caller that wants that passes `disabled` too.
 */
import {ActivityIndicator, StyleSheet, type StyleProp, type TextStyle} from 'react-native';

import {MainButton} from '../../ui/kit/MainButton';
import type {TouchableProps} from '../../ui/kit/Touchable';
import {Text} from '../../ui/Text';
import {useColours} from '../../ui/theme/useColours';

/**
 * `children` is left out, as the content is made from `confirmText` and `confirmLoading`.
 */
interface LaunchBtnProps extends Omit<TouchableProps, 'children'> {
  confirmText: string;
  /** A spinner stands in place of the text. */
  confirmLoading?: boolean;
  textStyle?: StyleProp<TextStyle>;
}

/** The confirm button of the signal screens. It looks the same while it is disabled. */
export function LaunchBtn({confirmText, confirmLoading = false, style, textStyle, ...touchable}: LaunchBtnProps) {
  const {searchfor, secondary} = useColours();
  // The label stays `confirmText` while the spinner hides the text. Touchable props are spread
  // after the defaults and can replace them, whereas `style` is taken out and merged, so the
  // button's own look remains underneath.
  return (
    <MainButton
      aria-label={confirmText}
      aria-busy={confirmLoading}
      activeOpacity={1}
      {...touchable}
      style={[styles.button, {backgroundColor: searchfor}, style]}>
      {confirmLoading ? (
        <ActivityIndicator color={secondary} />
      ) : (
        <Text numberOfLines={2} style={[styles.text, {color: secondary}, textStyle]}>
          {confirmText}
        </Text>
      )}
    </MainButton>
  );
}

const styles = StyleSheet.create({
  button: {opacity: 1},
  text: {fontSize: 16, fontWeight: 'bold', textAlign: 'center'},
});

import {Animated, StyleSheet} from 'react-native';

import {viewportHeight} from '../../core/helpers/screen';
import {AboveKeyboard} from '../kit/AboveKeyboard';
import {Text} from '../Text';
import {useColours} from '../theme/useColours';
import {useKeyboardShown} from '../useKeyboardShown';
import {useEntrance} from './motion';

/** A short message over the lower part of the screen, clear of the keyboard. It takes no touches. */
export function PlainToast({text}: {text: string}) {
  const colours = useColours();
  const opacity = useEntrance();
  const marginBottom = useKeyboardShown() ? 24 : viewportHeight * 0.14;
  return (
    <AboveKeyboard style={styles.place}>
      <Animated.View
        role="status"
        accessibilityLiveRegion="polite"
        style={[styles.toast, {backgroundColor: colours.toast_bg, opacity, marginBottom}]}>
        <Text style={[styles.text, {color: colours.lv1_title}]}>{text}</Text>
      </Animated.View>
    </AboveKeyboard>
  );
}

const styles = StyleSheet.create({
  place: {alignItems: 'center', justifyContent: 'flex-end', pointerEvents: 'none'},
  toast: {maxWidth: '86%', paddingHorizontal: 18, paddingVertical: 12, borderRadius: 8},
  text: {fontSize: 16, lineHeight: 22, textAlign: 'center'},
});

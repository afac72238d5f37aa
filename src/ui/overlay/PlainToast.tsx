import {useEffect, useState} from 'react';
import {Animated, Keyboard, StyleSheet} from 'react-native';

import {Text} from '../Text';
import {useColours} from '../theme/useColours';
import {useEntrance} from './motion';

/** A short message over the lower part of the screen, clear of the keyboard. It takes no touches. */
export function PlainToast({text}: {text: string}) {
  const colours = useColours();
  const opacity = useEntrance();
  const keyboard = useKeyboardHeight();
  return (
    <Animated.View
      role="status"
      accessibilityLiveRegion="polite"
      style={[styles.toast, {backgroundColor: colours.toast_bg, opacity, bottom: keyboard ? keyboard + 24 : '14%'}]}>
      <Text style={[styles.text, {color: colours.lv1_title}]}>{text}</Text>
    </Animated.View>
  );
}

function useKeyboardHeight(): number {
  const [height, setHeight] = useState(() => Keyboard.metrics?.()?.height ?? 0);
  useEffect(() => {
    const shown = Keyboard.addListener('keyboardDidShow', (event) => setHeight(event.endCoordinates.height));
    const hidden = Keyboard.addListener('keyboardDidHide', () => setHeight(0));
    return () => {
      shown.remove();
      hidden.remove();
    };
  }, []);
  return height;
}

const styles = StyleSheet.create({
  toast: {
    position: 'absolute',
    alignSelf: 'center',
    maxWidth: '86%',
    paddingHorizontal: 18,
    paddingVertical: 12,
    borderRadius: 8,
    pointerEvents: 'none',
  },
  text: {fontSize: 16, lineHeight: 22, textAlign: 'center'},
});

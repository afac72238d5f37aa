import {useEffect, useRef, type ReactNode} from 'react';
import {Animated, Platform, Pressable, StyleSheet, View, type StyleProp, type ViewStyle} from 'react-native';

import {useColours} from '../theme/useColours';
import {useEntrance} from './motion';

interface ModalFrameProps {
  /** What a screen reader calls the popup. */
  label?: string;
  /** Runs for a tap beside the content; without it such a tap does nothing. */
  onPressOutside?: () => void;
  style?: StyleProp<ViewStyle>;
  children: ReactNode;
}

/** The dimmed layer over the whole screen, with a popup in its centre. Nothing beneath it can be touched. */
export function ModalFrame({label, onPressOutside, style, children}: ModalFrameProps) {
  const colours = useColours();
  const opacity = useEntrance(150);
  const frame = useModalFocus();
  return (
    <Animated.View
      ref={frame}
      role="dialog"
      aria-modal
      aria-label={label}
      accessibilityViewIsModal
      tabIndex={-1}
      style={[styles.frame, {backgroundColor: colours.masking_layer_bgcolor, opacity}, style]}>
      <Pressable
        style={StyleSheet.absoluteFill}
        onPress={onPressOutside}
        accessible={false}
        focusable={false}
        tabIndex={-1}
        importantForAccessibility="no"
        aria-hidden
      />
      {children}
    </Animated.View>
  );
}

/**
 * In the browser the focus goes into the popup and back to where it was: else Enter would press the button
 * beneath that opened it.
 */
export function useModalFocus() {
  const frame = useRef<View>(null);
  useEffect(() => {
    if (Platform.OS !== 'web') return undefined;
    const element = frame.current as unknown as HTMLElement | null;
    const before = document.activeElement as HTMLElement | null;
    if (!element) return undefined;
    if (!element.contains(before)) element.focus({preventScroll: true});
    const keepInside = (event: KeyboardEvent) => event.key === 'Tab' && wrapFocus(element, event);
    element.addEventListener('keydown', keepInside);
    return () => {
      element.removeEventListener('keydown', keepInside);
      if (before?.isConnected) before.focus({preventScroll: true});
    };
  }, []);
  return frame;
}

/** The tab key goes from the last control of a popup to its first, and back. */
function wrapFocus(frame: HTMLElement, event: KeyboardEvent) {
  const controls = [...frame.querySelectorAll<HTMLElement>('[tabindex="0"], input, textarea')].filter(
    ({tabIndex, offsetParent}) => tabIndex >= 0 && offsetParent !== null,
  );
  const [from, to] = event.shiftKey ? [controls.at(0), controls.at(-1)] : [controls.at(-1), controls.at(0)];
  if (document.activeElement !== from && document.activeElement !== frame) return;
  if (document.activeElement === frame && !event.shiftKey) return;
  event.preventDefault();
  to?.focus();
}

const styles = StyleSheet.create({
  frame: {flex: 1, alignItems: 'center', justifyContent: 'center', outlineStyle: 'solid', outlineWidth: 0},
});

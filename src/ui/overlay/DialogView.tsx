import {useEffect, useRef, type ComponentProps} from 'react';
import {Animated, Platform, StyleSheet, type View} from 'react-native';

interface DialogViewProps extends ComponentProps<typeof Animated.View> {
  /** What a screen reader calls the popup. */
  label?: string;
}

/** The root of a popup: screen readers and the tab key stay inside it. */
export function DialogView({label, style, ...props}: DialogViewProps) {
  const frame = useRef<View>(null);
  useEffect(() => (Platform.OS === 'web' ? holdFocus(frame.current as unknown as HTMLElement) : undefined), []);
  return (
    <Animated.View
      ref={frame}
      role="dialog"
      aria-modal
      aria-label={label}
      accessibilityViewIsModal
      tabIndex={-1}
      {...props}
      style={[styles.noRing, style]}
    />
  );
}

/** The focus goes into the popup and back to where it was: else Enter would press the button that opened it. */
function holdFocus(frame: HTMLElement): () => void {
  const before = document.activeElement as HTMLElement | null;
  if (!frame.contains(before)) frame.focus({preventScroll: true});
  const keepInside = (event: KeyboardEvent) => event.key === 'Tab' && wrapFocus(frame, event);
  frame.addEventListener('keydown', keepInside);
  return () => {
    frame.removeEventListener('keydown', keepInside);
    // A popup that opened meanwhile keeps the focus.
    const isFree = document.activeElement === document.body || frame.contains(document.activeElement);
    if (isFree && before?.isConnected) before.focus({preventScroll: true});
  };
}

/** The tab key goes from the last control of a popup to its first, and back. */
function wrapFocus(frame: HTMLElement, event: KeyboardEvent) {
  const controls = [...frame.querySelectorAll<HTMLElement>('[tabindex="0"], input, textarea')].filter(
    (control) => control.tabIndex >= 0 && control.offsetParent && getComputedStyle(control).visibility !== 'hidden',
  );
  const [from, to] = event.shiftKey ? [controls.at(0), controls.at(-1)] : [controls.at(-1), controls.at(0)];
  if (document.activeElement !== from && document.activeElement !== frame) return;
  event.preventDefault();
  to?.focus();
}

const styles = StyleSheet.create({noRing: {outlineStyle: 'solid', outlineWidth: 0}});

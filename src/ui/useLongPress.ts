import {useRef} from 'react';
import type {GestureResponderEvent} from 'react-native';

/**
 * The properties of a touchable whose long press opens something. When the finger lifts, a browser would click on
 * what has opened under it.
 */
export function useLongPress(action: () => void) {
  const isHeld = useRef(false);
  return {
    onLongPress() {
      isHeld.current = true;
      action();
    },
    onTouchStart: () => void (isHeld.current = false),
    onTouchEnd(event: GestureResponderEvent) {
      if (isHeld.current) event.preventDefault();
    },
  };
}

import {useEffect, useState} from 'react';
import {AccessibilityInfo, Animated, Easing, Platform} from 'react-native';

let reduced = false;

/** Keeps up with the system's wish for less motion. */
export function followMotionSetting(): () => void {
  const take = (value: boolean) => {
    reduced = value;
  };
  AccessibilityInfo.isReduceMotionEnabled().then(take, () => {});
  const subscription = AccessibilityInfo.addEventListener('reduceMotionChanged', take);
  return () => subscription?.remove();
}

/** How long a movement takes: no time at all when the system asks for less motion. */
export const motionTime = (milliseconds: number): number => (reduced ? 0 : milliseconds);

/** Browsers have no native driver for animations. */
export const useNativeDriver = Platform.OS !== 'web';

/** Moves `value` calmly; `done` runs at the end, and not when another movement takes over. */
export function glide(value: Animated.Value, toValue: number, milliseconds: number, done?: () => void) {
  const duration = motionTime(milliseconds);
  if (duration === 0) {
    value.stopAnimation();
    value.setValue(toValue);
    done?.();
    return;
  }
  Animated.timing(value, {toValue, duration, easing: Easing.out(Easing.cubic), useNativeDriver}).start(
    ({finished}) => finished && done?.(),
  );
}

/** A value that rises from 0 to 1 when its component appears. `done`, the same function each time, runs at the end. */
export function useEntrance(milliseconds = 180, done?: () => void): Animated.Value {
  const [value] = useState(() => new Animated.Value(0));
  useEffect(() => glide(value, 1, milliseconds, done), [value, milliseconds, done]);
  return value;
}

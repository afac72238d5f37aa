import {useEffect, useRef, useState} from 'react';
import {Animated, Easing} from 'react-native';

import {useNativeDriver} from '../overlay/motion';
import {Toast} from '../Toast';

const SHAKE_TIME = 600;
const SWINGS = [0, 0.1, 0.3, 0.5, 0.7, 0.9, 1];

/** A box that is ticked at first and must be so to go on. */
export function useRequiredTick(reminder: () => string) {
  const [isTicked, setTicked] = useState(true);
  const [shake] = useState(() => new Animated.Value(0));
  const lock = useRef<ReturnType<typeof setTimeout>>(undefined);
  useEffect(() => () => clearTimeout(lock.current), []);

  /**
   * True when the box is ticked. Else the row shakes with a ticked box, which shows what is missing, and
   * goes back; until then further calls fail in silence.
   */
  const check = (): boolean => {
    if (lock.current) return false;
    if (isTicked) return true;
    setTicked(true);
    Animated.timing(shake, {toValue: 1, duration: SHAKE_TIME, easing: Easing.linear, useNativeDriver}).start();
    lock.current = setTimeout(() => {
      shake.setValue(0);
      lock.current = undefined;
      setTicked(false);
    }, SHAKE_TIME);
    Toast.show(reminder());
    return false;
  };
  const toggle = () => {
    if (!lock.current) setTicked(!isTicked);
  };
  /** For the row that holds the box. */
  const translateX = shake.interpolate({inputRange: SWINGS, outputRange: [0, -8, 8, -8, 8, -8, 0]});
  const shakeStyle = {transform: [{translateX}]};
  return {isTicked, toggle, check, shakeStyle};
}

import {useMemo, useState} from 'react';
import {Animated} from 'react-native';

import {motionTime, useNativeDriver} from '../overlay/motion';
import {FLASH_OPACITY, FLASH_TIME, type FlashProps} from './flashTypes';
import {useMovedValue} from './useMovedValue';

/** The fade itself ends in full sight: a phone reports its last value after the callback, and so undoes a reset there. */
const FADE = {inputRange: [0, 0.99, 1], outputRange: [1, FLASH_OPACITY, 1]};

/** A box that tells by a short fade that its figure moved. */
export function Flash({value, style, children}: FlashProps) {
  const [progress] = useState(() => new Animated.Value(0));
  useMovedValue(value, () => {
    const duration = motionTime(FLASH_TIME);
    if (!duration) return;
    progress.setValue(0);
    Animated.timing(progress, {toValue: 1, duration, useNativeDriver}).start();
  });
  const opacity = useMemo(() => progress.interpolate(FADE), [progress]);
  // Another value alone draws nothing.
  return useMemo(
    () => <Animated.View style={[style, {opacity}]}>{children}</Animated.View>,
    [style, opacity, children],
  );
}

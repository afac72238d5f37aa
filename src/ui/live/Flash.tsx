import {useMemo, useState} from 'react';
import {Animated} from 'react-native';

import {useNativeDriver} from '../overlay/motion';
import {FLASH_OPACITY, FLASH_TIME, useFlash, type FlashProps} from './useFlash';

/** The fade itself ends in full sight: a phone reports its last value after the callback, and so undoes a reset there. */
const FADE = {inputRange: [0, 0.99, 1], outputRange: [1, FLASH_OPACITY, 1]};

/** A box that tells by a short fade that a figure of its row moved. */
export function Flash<T>({style, children, ...figure}: FlashProps<T>) {
  const [progress] = useState(() => new Animated.Value(0));
  useFlash(figure, () => {
    progress.setValue(0);
    Animated.timing(progress, {toValue: 1, duration: FLASH_TIME, useNativeDriver}).start();
  });
  const opacity = useMemo(() => progress.interpolate(FADE), [progress]);
  return <Animated.View style={[style, {opacity}]}>{children}</Animated.View>;
}

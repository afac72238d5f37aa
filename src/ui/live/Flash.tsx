import {useMemo, useState} from 'react';
import {Animated} from 'react-native';

import {useNativeDriver} from '../overlay/motion';
import {FLASH_OPACITY, FLASH_TIME, useFlash, type FlashProps} from './useFlash';

/** The fade must end fully visible. A reset in the callback wouldn't last: phones report the final value after it. */
const FADE = {inputRange: [0, 0.99, 1], outputRange: [1, FLASH_OPACITY, 1]};

/** A box that fades for a moment when a figure of its row has changed. */
export function Flash<T>({style, children, ...figure}: FlashProps<T>) {
  const [progress] = useState(() => new Animated.Value(0));
  useFlash(figure, () => {
    progress.setValue(0);
    Animated.timing(progress, {toValue: 1, duration: FLASH_TIME, useNativeDriver}).start();
  });
  const opacity = useMemo(() => progress.interpolate(FADE), [progress]);
  return <Animated.View style={[style, {opacity}]}>{children}</Animated.View>;
}

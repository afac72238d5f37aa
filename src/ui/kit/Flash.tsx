import {useMemo, useState} from 'react';
import {Animated} from 'react-native';

import {motionTime, useNativeDriver} from '../overlay/motion';
import {FLASH_OPACITY, FLASH_TIME, type FlashProps} from './flashTypes';
import {useMovedValue} from './useMovedValue';

/** A box that tells by a short fade that its figure moved. */
export function Flash({value, style, children}: FlashProps) {
  const [opacity] = useState(() => new Animated.Value(1));
  useMovedValue(value, () => {
    const duration = motionTime(FLASH_TIME);
    if (!duration) return;
    opacity.setValue(1);
    Animated.timing(opacity, {toValue: FLASH_OPACITY, duration, useNativeDriver}).start(() => opacity.setValue(1));
  });
  // Another value alone draws nothing.
  return useMemo(
    () => <Animated.View style={[style, {opacity}]}>{children}</Animated.View>,
    [style, opacity, children],
  );
}

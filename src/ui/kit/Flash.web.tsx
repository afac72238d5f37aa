import {useMemo, useRef} from 'react';
import {View} from 'react-native';

import {motionTime} from '../overlay/motion';
import {FLASH_OPACITY, FLASH_TIME, type FlashProps} from './flashTypes';
import {useMovedValue} from './useMovedValue';

/** The browser runs the fade by itself: lists flash many boxes at once, and scripts would run at each frame. */
export function Flash({value, style, children}: FlashProps) {
  const box = useRef<View>(null);
  useMovedValue(value, () => {
    const element = box.current as unknown as HTMLElement | null;
    const duration = motionTime(FLASH_TIME);
    if (duration) element?.animate([{opacity: 1}, {opacity: FLASH_OPACITY}], duration);
  });
  // Another value alone draws nothing.
  return useMemo(
    () => (
      <View ref={box} style={style}>
        {children}
      </View>
    ),
    [style, children],
  );
}

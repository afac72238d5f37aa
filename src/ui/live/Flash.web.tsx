import {useRef} from 'react';
import {View} from 'react-native';

import {FLASH_OPACITY, FLASH_TIME, useFlash, type FlashProps} from './useFlash';

/** The browser runs the fade by itself: lists flash many boxes at once, and scripts would run at each frame. */
export function Flash<T>({style, children, ...figure}: FlashProps<T>) {
  const box = useRef<View>(null);
  // Replaying an animation is cheaper than creating another.
  const fade = useRef<Animation>(undefined);
  useFlash(figure, () => {
    const element = box.current as unknown as HTMLElement;
    if (fade.current) fade.current.currentTime = 0;
    else fade.current = element.animate([{opacity: 1}, {opacity: FLASH_OPACITY}], FLASH_TIME);
  });
  return (
    <View ref={box} style={style}>
      {children}
    </View>
  );
}

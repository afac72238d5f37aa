import {useEffect, useLayoutEffect, useState} from 'react';
import {Animated, Keyboard} from 'react-native';

import {useLatest} from '../useLatest';
import {glide} from './motion';
import {giveWay, newInSight, newToRead} from '../taps';

export interface PresenceTimes {
  enter: number;
  leave: number;
}

/**
 * The coming and going of a sheet or drawer: `progress` runs between 0 and 1, and it stays present until it has
 * left. The keyboard would cover it, and is put away when it comes.
 */
export function usePresence(visible: boolean, times: PresenceTimes, onGone?: () => void) {
  const [isPresent, setPresent] = useState(visible);
  const [progress] = useState(() => new Animated.Value(0));
  const latest = useLatest({times, onGone});
  if (visible && !isPresent) setPresent(true);

  useLayoutEffect(() => {
    if (!visible) return undefined;
    Keyboard.dismiss();
    // While it leaves, touches already reach what lies beneath.
    return newInSight;
  }, [visible]);
  useEffect(() => {
    if (!isPresent) return undefined;
    const {enter, leave} = latest.current.times;
    glide(progress, visible ? 1 : 0, visible ? enter : leave, () => {
      if (visible) {
        // Its lower rows have come into sight last.
        newToRead();
        return;
      }
      setPresent(false);
      latest.current.onGone?.();
    });
    return visible ? undefined : giveWay();
  }, [visible, isPresent, progress, latest]);
  return {isPresent, progress};
}

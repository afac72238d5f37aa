import {useEffect, type RefObject} from 'react';

import type {ScreenNavigation} from '../navigationTypes';

/** Something that can be hidden: a visibility setter, or a reference to a panel. */
type HideTarget = ((visible: false) => void) | RefObject<{hide?: () => void} | null>;

/** Closes a panel when its screen starts to lose the focus. */
export function useAutoHidePopuPanel(
  target: HideTarget,
  navigation: Pick<ScreenNavigation, 'addListener'> | null | undefined,
) {
  useEffect(() => {
    const subscription = navigation?.addListener?.('willBlur', () => {
      if (typeof target === 'function') target(false);
      else target.current?.hide?.();
    });
    return () => subscription?.remove();
  }, [target, navigation]);
}

import {useEffect, useRef} from 'react';

import {useLatest} from './useLatest';

/** Runs `returned` whenever people see again what they had left. `isShown` tells whether they see it. */
export function useReturn(isShown: boolean, returned: () => void): void {
  const latest = useLatest(returned);
  const hasLeft = useRef(false);
  useEffect(() => {
    if (isShown && hasLeft.current) latest.current();
    hasLeft.current = !isShown;
  }, [isShown, latest]);
}

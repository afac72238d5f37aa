import {useEffect} from 'react';

import {useLatest} from './useLatest';
import {useReturn} from './useReturn';

/** So long people may count on the prices that a form began with. */
const LASTS = 5 * 60_000;
/** The timers of a computer that has slept go on where they were, so they look at the clock. */
const LOOK_EVERY = 1000;

/**
 * Keeps up to date what a launch reckons with: at each return, and while it stays in sight for hours, as in a browser or
 * on a phone that lies open on the desk.
 */
export function useRenewal(isShown: boolean, renew: () => void): void {
  useReturn(isShown, renew);
  const latest = useLatest(renew);
  useEffect(() => {
    if (!isShown) return undefined;
    let renewed = Date.now();
    const timer = setInterval(() => {
      // The clock may also have been set back.
      if (Math.abs(Date.now() - renewed) < LASTS) return;
      renewed = Date.now();
      latest.current();
    }, LOOK_EVERY);
    return () => clearInterval(timer);
  }, [isShown, latest]);
}

import {useEffect, useRef} from 'react';

import {useLatest} from './useLatest';

/** The press that ends a hold arrives after the release; in a browser as an event of its own. */
const PRESS_DELAY = 100;

export interface Hold {
  /** Runs again and again while the button is held. */
  onTick: () => void;
  /** Runs once after a hold with ticks, behind its press; also when the finger slid off, and no press came. */
  onEnd?: () => void;
  /** Milliseconds between two ticks, and before the first one. */
  every?: number;
  after?: number;
}

/** The handlers that make a button repeat while it is held. */
export function useHoldRepeat({every = 300, after = every, ...handlers}: Hold) {
  const latest = useLatest(handlers);
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined);
  const hasTicked = useRef(false);
  useEffect(() => () => clearTimeout(timer.current), []);
  const schedule = (work: () => void, delay: number) => {
    clearTimeout(timer.current);
    timer.current = setTimeout(work, delay);
  };
  const tick = () => {
    hasTicked.current = true;
    schedule(tick, every);
    latest.current.onTick();
  };
  const end = () => {
    if (hasTicked.current) latest.current.onEnd?.();
    hasTicked.current = false;
  };
  return {onPressIn: () => schedule(tick, after), onPressOut: () => schedule(end, PRESS_DELAY)};
}

import {useRef, useState} from 'react';

import {showFailure} from './signInCompletion';

/**
 * One piece of work at a time: a call while another runs does nothing. The flag falls however the work
 * ends, and a request that got no answer is told once.
 */
export function useBusy(): [isBusy: boolean, run: (work: () => Promise<void>) => Promise<void>] {
  const [isBusy, setBusy] = useState(false);
  const running = useRef(false);
  const run = async (work: () => Promise<void>) => {
    if (running.current) return;
    running.current = true;
    setBusy(true);
    try {
      await work();
    } catch (error) {
      showFailure(error);
    } finally {
      running.current = false;
      setBusy(false);
    }
  };
  return [isBusy, run];
}

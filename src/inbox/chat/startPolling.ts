import {onAccountChange} from '../../core/accountGuard';

const PAUSE = 1000;

/**
 * Asks every second, but not while the last question is out: on a slow line they would pile up, and none may be
 * ended, as the service hands a message out only once. Gives the function that stops it; a change of account does too.
 */
export function startPolling(ask: () => Promise<void>): () => void {
  let isOut = false;
  const timer = setInterval(() => {
    if (isOut) return;
    isOut = true;
    void ask().finally(() => (isOut = false));
  }, PAUSE);
  const stop = () => {
    clearInterval(timer);
    stopWatching();
  };
  const stopWatching = onAccountChange(stop);
  return stop;
}

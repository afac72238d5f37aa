/*
 * Passes on the browser's own idea of being online, at the start and at each change.
 */
import type {NetworkState} from './network';

export type {NetworkState};

export function watchNetwork(listener: (state: NetworkState) => void): () => void {
  const report = () => listener({connected: navigator.onLine});
  // Runs before the caller has received the function that stops the watch.
  report();
  window.addEventListener('online', report);
  window.addEventListener('offline', report);
  return () => {
    window.removeEventListener('online', report);
    window.removeEventListener('offline', report);
  };
}

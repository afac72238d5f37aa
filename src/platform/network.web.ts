import type {NetworkState} from './network';

export type {NetworkState};

export async function fetchNetworkState(): Promise<NetworkState> {
  return {connected: navigator.onLine};
}

export function watchNetwork(listener: (state: NetworkState) => void): () => void {
  const report = () => listener({connected: navigator.onLine});
  window.addEventListener('online', report);
  window.addEventListener('offline', report);
  return () => {
    window.removeEventListener('online', report);
    window.removeEventListener('offline', report);
  };
}

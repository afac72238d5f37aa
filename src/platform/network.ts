import * as Network from 'expo-network';

export interface NetworkState {
  /** False only when the connection is known to be lost. */
  connected: boolean;
}

const toState = (state: Network.NetworkState): NetworkState => ({connected: state.isConnected !== false});

/**
 * Reports the state at the beginning and at each change. The last report holds: asked just after a loss, newer
 * Android versions still name the lost network.
 */
export function watchNetwork(listener: (state: NetworkState) => void): () => void {
  let isFirst = true;
  const report = (state: Network.NetworkState) => {
    isFirst = false;
    listener(toState(state));
  };
  const subscription = Network.addNetworkStateListener(report);
  Network.getNetworkStateAsync()
    .then((state) => isFirst && report(state))
    .catch((error: unknown) => console.warn('The state of the network is unknown:', error));
  return () => {
    isFirst = false;
    subscription.remove();
  };
}

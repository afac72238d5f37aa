import * as Network from 'expo-network';

export interface NetworkState {
  /** False only when the connection is known to be lost. */
  connected: boolean;
}

const toState = (state: Network.NetworkState): NetworkState => ({connected: state.isConnected !== false});

export async function fetchNetworkState(): Promise<NetworkState> {
  return toState(await Network.getNetworkStateAsync());
}

export function watchNetwork(listener: (state: NetworkState) => void): () => void {
  const subscription = Network.addNetworkStateListener((state) => listener(toState(state)));
  return () => subscription.remove();
}

/*
 * Reports the app's state, now or at each change, narrowed to three values; the function
 * watchAppState returns ends the watch.
 */
import {AppState} from 'react-native';

export type ForegroundState = 'active' | 'background' | 'inactive';

export const currentAppState = (): ForegroundState => toState(AppState.currentState);

export function watchAppState(listener: (state: ForegroundState) => void): () => void {
  const subscription = AppState.addEventListener('change', (state) => listener(toState(state)));
  return () => subscription.remove();
}

/**
 * Whatever else React Native reports, such as 'unknown', counts as 'active'.
 */
function toState(state: string): ForegroundState {
  return state === 'background' || state === 'inactive' ? state : 'active';
}

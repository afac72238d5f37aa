import {act, render} from '@testing-library/react-native';
import type {ReactElement} from 'react';

import {SafeAreaProvider} from '../platform/safeArea';
import {pressBack} from './overlay/backButton';
import {OverlayHost} from './overlay/overlayHost';

/** For tests: draws what is shown above the screens. */
export const renderOverlays = () =>
  render(
    <SafeAreaProvider initialMetrics={WINDOW}>
      <OverlayHost />
    </SafeAreaProvider>,
  );

/** The same with a screen below. */
export const renderScreen = (element: ReactElement, insets?: Partial<typeof WINDOW.insets>) =>
  render(
    <SafeAreaProvider initialMetrics={{...WINDOW, insets: {...WINDOW.insets, ...insets}}}>
      {element}
      <OverlayHost />
    </SafeAreaProvider>,
  );

const WINDOW = {
  frame: {x: 0, y: 0, width: 390, height: 844},
  insets: {top: 0, right: 0, bottom: 0, left: 0},
};

export const back = (): boolean => {
  let taken = false;
  act(() => {
    taken = pressBack();
  });
  return taken;
};

/** Lets time pass, and everything that waits for promises happen. */
export const pass = (milliseconds: number) => act(async () => void (await jest.advanceTimersByTimeAsync(milliseconds)));

/** Tells whether a promise is still pending, and what it gave otherwise. */
export function watch<T>(promise: Promise<T>) {
  const outcome: {value: T | 'pending'} = {value: 'pending'};
  void promise.then((value) => {
    outcome.value = value;
  });
  return outcome;
}

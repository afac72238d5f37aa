import {useEffect} from 'react';

import type {LazyComponent} from './lazyComponent';
import type {ScreenProps} from './navigationTypes';

/** The module of every screen and tab, by its route. */
export const screenModules = new Map<string, LazyComponent<ScreenProps>>();

/** Loads a screen that may be opened soon, so that it is drawn at once. A loss is told when it is opened. */
export function preloadScreen(name: string): void {
  const module = screenModules.get(name);
  if (module && !module.Loaded) module.load().catch(() => {});
}

/** By then the screen has come to rest, and whoever has opened it is reading. */
const FIRST_AFTER = 2000;
/** On a slow phone each takes a while. */
const NEXT_AFTER = 500;

/** Loads the screens to which this one leads before anybody taps on. */
export function usePreloaded(routes: readonly (string | undefined)[]): void {
  const names = [...new Set(routes)].join();
  useEffect(() => {
    const begin = (name: string, place: number) => setTimeout(preloadScreen, FIRST_AFTER + place * NEXT_AFTER, name);
    const timers = names.split(',').map(begin);
    return () => timers.forEach(clearTimeout);
  }, [names]);
}

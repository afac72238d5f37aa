import {useEffect} from 'react';

import type {LazyComponent} from './lazyComponent';
import type {ScreenProps} from './navigationTypes';

/** The module of every screen and tab, by its route. */
export const screenModules = new Map<string, LazyComponent<ScreenProps>>();

/** Loads a screen that may be opened soon, so that it is drawn at once. A loss is told when it is opened. */
export async function preloadScreen(name: string): Promise<void> {
  const module = screenModules.get(name);
  if (module && !module.Loaded) await module.load().catch(() => {});
}

/** By then the screen has come to rest, and whoever has opened it is reading. */
const FIRST_AFTER = 2000;
const NEXT_AFTER = 500;

/** Loads the screens to which this one leads before anybody taps on. One at a time, they leave the line to a tap. */
export function usePreloaded(routes: readonly (string | undefined)[]): void {
  const names = [...new Set(routes)].join();
  useEffect(() => {
    const waiting = names.split(',');
    const loadNext = async () => {
      await preloadScreen(waiting.shift()!);
      if (waiting.length > 0) timer = setTimeout(() => void loadNext(), NEXT_AFTER);
    };
    let timer = setTimeout(() => void loadNext(), FIRST_AFTER);
    return () => {
      waiting.length = 0;
      clearTimeout(timer);
    };
  }, [names]);
}

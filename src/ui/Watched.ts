import {useSyncExternalStore} from 'react';

/**
 * Something that tells when it changed. Forms change at each keystroke: every part of a screen watches only
 * what it shows, so that typing draws one field and the figures that follow from it.
 */
export class Watched {
  private readonly watchers = new Set<() => void>();

  readonly watch = (watcher: () => void): (() => void) => {
    this.watchers.add(watcher);
    return () => void this.watchers.delete(watcher);
  };

  /** Call it after each change of what a screen may show. */
  readonly changed = (): void => {
    for (const watcher of [...this.watchers]) watcher();
  };
}

/**
 * What `read` gives, followed through every change. It must give a text, a number, a flag or an object that
 * stays the same while its contents do: a new object each time would draw for ever.
 */
export function useWatched<W extends Watched, T>(source: W, read: (source: W) => T): T {
  return useSyncExternalStore(source.watch, () => read(source));
}

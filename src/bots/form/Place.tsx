import {createContext, useContext, useEffect, useRef, type ReactNode} from 'react';
import {View} from 'react-native';

import type {RecordKey} from '../recordKeys';

/** The rows of one page that are drawn now, by the fields of the record that they show. */
export type Places = Map<View, Shows>;

type Shows = RecordKey | readonly RecordKey[];

export const PlacesContext = createContext<Places>(new Map());

/** Marks a row, so that the page can scroll to what the service has changed in it. */
export function Place({shows, children}: {shows: Shows; children: ReactNode}) {
  const places = useContext(PlacesContext);
  const view = useRef<View>(null);
  useEffect(() => {
    const row = view.current;
    if (!row) return undefined;
    places.set(row, shows);
    return () => void places.delete(row);
  }, [places, shows]);
  return <View ref={view}>{children}</View>;
}

/** How far down the content the first row lies that shows one of the fields; nothing when none is drawn. */
export async function topOf(places: Places, keys: readonly RecordKey[], content: View): Promise<number | undefined> {
  const rows = [...places].filter(([, shows]) => [shows].flat().some((key) => keys.includes(key)));
  const tops = rows.map(
    ([row]) =>
      new Promise<number>((resolve) => {
        row.measureLayout(
          content,
          (_left, top) => resolve(top),
          () => resolve(Infinity),
        );
      }),
  );
  const top = Math.min(...(await Promise.all(tops)));
  return Number.isFinite(top) ? top : undefined;
}

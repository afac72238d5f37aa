import {createContext, useContext, useEffect, useRef, type ReactNode} from 'react';
import {View, type ScrollView} from 'react-native';

import type {Op} from '../../model/Op';
import type {RecordKey} from '../recordKeys';

/** The rows of one page that are drawn now, by the fields of the record that they show. */
export type Places = Map<View, Shows>;

/** A robot with signals has its fields one level down, in `op`. */
export type ShownKey = RecordKey | keyof Op;

type Shows = ShownKey | readonly ShownKey[];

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

/** What stays in sight above a row that the page scrolls to. */
const ROOM_ABOVE = 60;

/** Scrolls to the first row that shows one of the fields. False when none is drawn. */
export async function showRow(
  places: Places,
  keys: readonly ShownKey[],
  content: View,
  scroll: ScrollView | null,
): Promise<boolean> {
  const top = await topOf(places, keys, content);
  if (top !== undefined) scroll?.scrollTo({y: Math.max(0, top - ROOM_ABOVE)});
  return top !== undefined;
}

/** How far down the content that row lies. */
async function topOf(places: Places, keys: readonly ShownKey[], content: View): Promise<number | undefined> {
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

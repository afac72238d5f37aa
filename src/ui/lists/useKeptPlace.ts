import {useCallback, useMemo} from 'react';

import {nameOf} from './PagedList';

/** A key for each row. Of those with the same name, each has its number. */
function keysOf(rows: readonly unknown[]): string[] {
  const counts = new Map<unknown, number>();
  return rows.map((row) => {
    const name = nameOf(row);
    const count = counts.get(name) ?? 0;
    counts.set(name, count + 1);
    return `${name}-${count}`;
  });
}

/** At the upper end people see the new rows. */
const FROM_FIRST_ROW = {minIndexForVisible: 0, autoscrollToTopThreshold: 0};

/** The properties of a list whose new rows come first: whoever has scrolled goes on seeing the same rows. */
export function useKeptPlace(rows: readonly unknown[]) {
  const keys = useMemo(() => keysOf(rows), [rows]);
  const keyExtractor = useCallback((_: unknown, index: number) => keys[index]!, [keys]);
  return {keyExtractor, maintainVisibleContentPosition: FROM_FIRST_ROW};
}

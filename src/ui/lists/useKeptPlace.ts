import {useCallback, useMemo} from 'react';

/** A key for each row. The service's ids may be missing or come twice, so equal names are counted. */
function keysOf<Row>(rows: readonly Row[], nameOf: (row: Row) => string | number): string[] {
  const counts = new Map<string | number, number>();
  return rows.map((row) => {
    const name = nameOf(row);
    const count = counts.get(name) ?? 0;
    counts.set(name, count + 1);
    return `${name}-${count}`;
  });
}

/** At the upper end people see the new rows; browsers do all of this by themselves. */
const FROM_FIRST_ROW = {minIndexForVisible: 0, autoscrollToTopThreshold: 0};

/**
 * The properties of a list whose new rows come first: whoever has scrolled goes on seeing the same rows. `nameOf` gives
 * what tells a row from the others, and must be the same function each time.
 */
export function useKeptPlace<Row>(rows: readonly Row[], nameOf: (row: Row) => string | number) {
  const keys = useMemo(() => keysOf(rows, nameOf), [rows, nameOf]);
  const keyExtractor = useCallback((_: Row, index: number) => keys[index]!, [keys]);
  return {keyExtractor, maintainVisibleContentPosition: FROM_FIRST_ROW};
}

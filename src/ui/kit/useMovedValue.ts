import {useEffect, useRef} from 'react';

/** Runs `tell` after a redraw whose value differs from the last one told; the first redraw always tells. */
export function useMovedValue(value: string, tell: () => void): void {
  const told = useRef<string>(undefined);
  const isDrawn = useRef(false);
  useEffect(() => {
    if (isDrawn.current && told.current !== value) {
      told.current = value;
      tell();
    }
    isDrawn.current = true;
  });
}

import {useLayoutEffect, useRef, type RefObject} from 'react';

/** The newest value, for handlers and timers that outlive the drawing that made them. */
export function useLatest<T>(value: T): Readonly<RefObject<T>> {
  const latest = useRef(value);
  useLayoutEffect(() => {
    latest.current = value;
  });
  return latest;
}

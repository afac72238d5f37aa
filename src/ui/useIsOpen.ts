import {useCallback, useEffect, useRef} from 'react';

/** Tells whether the component is still on the screen, for answers that may come after it has gone. */
export function useIsOpen(): () => boolean {
  const isOpen = useRef(true);
  useEffect(() => {
    isOpen.current = true;
    return () => void (isOpen.current = false);
  }, []);
  return useCallback(() => isOpen.current, []);
}

import {useCallback, useEffect, useRef} from 'react';

/** Tells whether the page is still open. A sign-in that is answered after its page was left signs nobody in. */
export function useIsOpen(): () => boolean {
  const isOpen = useRef(true);
  useEffect(() => {
    isOpen.current = true;
    return () => void (isOpen.current = false);
  }, []);
  return useCallback(() => isOpen.current, []);
}

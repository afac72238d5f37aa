import {useEffect, useState} from 'react';

import {currentAppState, watchAppState} from './appState';

/**
 * The system may end the process that draws web pages, mostly while the app is out of sight. A view stays blank then,
 * and on Android can't even load again: its owner draws none until this says that the app is seen, and then a new one.
 * Nor does it begin with one out of sight.
 */
export function useWebProcess(): {hasEnded: boolean; end: () => void} {
  const [hasEnded, setHasEnded] = useState(() => currentAppState() === 'background');
  useEffect(() => {
    if (!hasEnded) return undefined;
    const startAnew = () => {
      if (currentAppState() !== 'background') setHasEnded(false);
    };
    startAnew();
    return watchAppState(startAnew);
  }, [hasEnded]);
  return {hasEnded, end: () => setHasEnded(true)};
}

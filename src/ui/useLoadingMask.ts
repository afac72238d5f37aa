import {useEffect} from 'react';

import {Toast} from './Toast';

/**
 * Holds the loading mask up while `isShown`, and never beyond the page's life. It has no time limit unless given
 * one: a request ends by its own.
 */
export function useLoadingMask(isShown: boolean, timeOut = 0): void {
  useEffect(() => {
    if (!isShown) return undefined;
    void Toast.showLoading('', timeOut);
    return () => Toast.hidden();
  }, [isShown, timeOut]);
}

import {useEffect} from 'react';

import type {ScreenNavigation} from './navigationTypes';

const FINISH_DELAY = 250;

/** A sign-in that began on this screen comes back with what the person wanted to do. */
export function useFinishWork(navigation: ScreenNavigation, isFocused: boolean): void {
  const finish = navigation.getParam('handleFinishFun');
  useEffect(() => {
    if (!isFocused || !finish) return undefined;
    const timer = setTimeout(() => {
      navigation.setParams({handleFinishFun: undefined});
      finish();
    }, FINISH_DELAY);
    return () => clearTimeout(timer);
  }, [isFocused, finish, navigation]);
}

import {useMemo} from 'react';

import type {ScreenNavigation} from './navigationTypes';
import {useVisits} from './screenState';

const FINISH_DELAY = 250;

/** A sign-in that began on this screen comes back with what the person wanted to do. */
export function useFinishWork(navigation: ScreenNavigation): void {
  const finish = navigation.getParam('handleFinishFun');
  const visit = useMemo(() => {
    if (!finish) return undefined;
    return () => {
      const timer = setTimeout(() => {
        navigation.setParams({handleFinishFun: undefined});
        finish();
      }, FINISH_DELAY);
      return () => clearTimeout(timer);
    };
  }, [finish, navigation]);
  useVisits(navigation, visit);
}

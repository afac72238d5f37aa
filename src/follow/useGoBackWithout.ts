import {useEffect} from 'react';

import type {ScreenNavigation} from '../ui/navigationTypes';

/** A page that was opened without its record, as by an old link, has nothing to show. */
export function useGoBackWithout(record: unknown, navigation: ScreenNavigation): void {
  const isMissing = !record;
  useEffect(() => {
    if (isMissing) navigation.goBack();
  }, [isMissing, navigation]);
}

import {useEffect, useRef} from 'react';

import {useAppSelector} from '../core/store/hooks';
import {getApi} from '../core/store/slices/user';
import type {ScreenNavigation} from './navigationTypes';
import {useShown} from './screenState';
import {useLatest} from './useLatest';
import {useReturn} from './useReturn';

/**
 * For the form of a new bot: renews it whenever people come back to it, and when the app learns, while they look at it,
 * that another device has changed their exchange.
 */
export function useFormReturn(navigation: ScreenNavigation, renew: () => void): void {
  const isShown = useShown(navigation);
  useReturn(isShown, renew);
  const exchange = useAppSelector(getApi);
  const known = useRef(exchange);
  const latest = useLatest({isShown, renew});
  useEffect(() => {
    if (exchange === known.current) return;
    known.current = exchange;
    if (latest.current.isShown) latest.current.renew();
  }, [exchange, latest]);
}

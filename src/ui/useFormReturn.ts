import {useEffect, useRef} from 'react';

import {useAppSelector} from '../core/store/hooks';
import {getApi} from '../core/store/slices/user';
import type {ScreenNavigation} from './navigationTypes';
import {useShown} from './screenState';
import {useLatest} from './useLatest';
import {useRenewal} from './useRenewal';

/**
 * For the form of a new bot: renews it whenever people come back to it, every few minutes while they look at it, and
 * when the app learns meanwhile that another device has changed their exchange.
 */
export function useFormReturn(navigation: ScreenNavigation, renew: () => void): void {
  const isShown = useShown(navigation);
  useRenewal(isShown, renew);
  const exchange = useAppSelector(getApi);
  const known = useRef(exchange);
  const latest = useLatest({isShown, renew});
  useEffect(() => {
    if (exchange === known.current) return;
    known.current = exchange;
    if (latest.current.isShown) latest.current.renew();
  }, [exchange, latest]);
}

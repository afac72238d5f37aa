/*
 * Finds a pair's row in the stored market prices and wraps it in a new `VOMarketPrice`, which is
 * kept until the prices or the symbol change.
 */
import {useMemo} from 'react';

import {useAppSelector} from '../../core/store/hooks';
import {getMarketPrices} from '../../core/store/slices/global';
import {VOMarketPrice} from '../../model/VOMarketPrice';

/** A pair's ticker among the stored market prices. */
export function useTicker(symbol: string): VOMarketPrice | undefined {
  const prices = useAppSelector(getMarketPrices);
  return useMemo(() => {
    const row = prices.find((ticker) => 's' in ticker && ticker.s === symbol);
    return row && new VOMarketPrice(row);
  }, [prices, symbol]);
}

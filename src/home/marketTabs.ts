import {useMemo} from 'react';

import {CFG} from '../core/config';
import {useAppSelector} from '../core/store/hooks';
import {filterMarketData} from '../core/store/slices/candlestick';
import {getSelectGridTitleList, type MarketTab} from '../core/store/slices/home';

/** The market tabs that the user has chosen, the favourites always among them. */
export function useMarketTabs(): MarketTab[] {
  const chosen = useAppSelector(getSelectGridTitleList);
  return useMemo(() => filterMarketData(chosen?.length ? chosen : CFG.MARKET_LIST), [chosen]);
}

/** Where the tab shown stands in another list of tabs. When it is gone, its place is kept as far as there is one. */
export function keptIndex(index: number, tabs: readonly MarketTab[], next: readonly MarketTab[]): number {
  const place = next.findIndex(({key}) => key === tabs[index]?.key);
  return Math.min(place < 0 ? index : place, next.length - 1);
}

import {useMemo} from 'react';

import {CFG} from '../core/config';
import {useAppSelector} from '../core/store/hooks';
import {filterMarketData} from '../core/store/slices/candlestick';
import {getSelectGridTitleList, type MarketTab} from '../core/store/slices/home';
import {getUserInfo} from '../core/store/slices/user';
import {OWN_ROW_TAPS} from '../market/list/priceTaps';
import {hasOwnPage} from './MarketTabPage';

/** The market tabs that the user has chosen, the favourites always among them. */
export function useMakets(): {data: MarketTab[]} {
  const chosen = useAppSelector(getSelectGridTitleList);
  return {data: useMemo(() => filterMarketData(chosen?.length ? chosen : CFG.MARKET_LIST), [chosen])};
}

/** The same tabs for the Home tab, whose first steps, menus and photo also follow the user's record. */
export function useHome() {
  return {...useMakets(), userInfo: useAppSelector(getUserInfo)};
}

/** Whether a tab lists coins with the prices that all screens share. The other tabs ask for data of their own. */
export const listsPrices = (tab: string): boolean => !hasOwnPage(tab) && !OWN_ROW_TAPS[tab];

/** The index of the current tab in a new list. If the tab is gone, its old index, or the last one of a shorter list. */
export function getCurrSelectIndex(index: number, tabs: readonly MarketTab[], next: readonly MarketTab[]): number {
  const place = next.findIndex(({key}) => key === tabs[index]?.key);
  return Math.min(place < 0 ? index : place, next.length - 1);
}

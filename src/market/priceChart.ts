import {NIM_UTILSMANAGER} from '../core/registry';
import type {VOMarketPrice} from '../model/VOMarketPrice';

/** Opens the price chart of a ticker. */
export const openPriceChart = (ticker: VOMarketPrice): void =>
  NIM_UTILSMANAGER.gotoKLines({
    symbol: ticker.s.replace('/', ''),
    title: ticker.s,
    price: ticker.c,
    marketInfo: ticker,
  });

/** Opens the chart of the first coin of a pair, whose own price is only the ratio of the two. */
export const openFirstOfPair = ({s}: VOMarketPrice): void =>
  NIM_UTILSMANAGER.gotoKLines({symbol: `${s.split('/')[0]}USDT`, title: s, price: 0});

import {NIM_UTILSMANAGER} from '../core/registry';
import type {VOMarketPrice} from '../model/VOMarketPrice';

/** Opens the price chart of a ticker. */
export const openPriceChart = (ticker: VOMarketPrice): void => openChartOf(ticker.s.replace('/', ''), ticker);

/** Opens the chart of another symbol than the ticker's own, such as the first coin of a pair. */
export const openChartOf = (symbol: string, ticker: VOMarketPrice): void =>
  NIM_UTILSMANAGER.gotoKLines({symbol, title: ticker.s, price: ticker.c, marketInfo: ticker});

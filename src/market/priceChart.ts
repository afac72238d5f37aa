import {NIM_UTILSMANAGER} from '../core/registry';
import type {VOMarketPrice} from './VOMarketPrice';

/** Opens the price chart of a ticker. */
export const openPriceChart = (ticker: VOMarketPrice, symbol = ticker.s.replace('/', '')): void =>
  NIM_UTILSMANAGER.gotoKLines({symbol, title: ticker.s, price: ticker.c, marketInfo: ticker});

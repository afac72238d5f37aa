import {TRADE_TYPE} from '../core/tables/enums';
import {UtilsManager} from '../core/UtilsManager';
import type {VOMarketPrice} from '../model/VOMarketPrice';

/**
 * Opens the price chart of a ticker, on the market that was last chosen on a chart. What is quoted by the thousand has
 * this price on the futures market only.
 */
export const openPriceChart = (ticker: VOMarketPrice): void =>
  UtilsManager.ins.gotoKLines({
    symbol: ticker.s.replace('/', ''),
    title: ticker.s,
    price: ticker.c,
    marketInfo: ticker,
    symbolKind: /1000/.test(ticker.s) ? TRADE_TYPE.FUTURES : undefined,
  });

/** Opens the chart of the first coin of a pair, whose own price is only the ratio of the two. */
export const openFirstOfPair = ({s}: VOMarketPrice): void =>
  UtilsManager.ins.gotoKLines({symbol: `${s.split('/')[0]}USDT`, title: s, price: 0});

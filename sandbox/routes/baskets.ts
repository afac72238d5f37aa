/*
 * Answers the coin questions of a rebalancing form: today's range, price and ATR for one or
 * several symbols, and a market cap for each. The two support routes share one record builder,
 * which reads the market of the caller's world.
 */
import {listOf, ok, result, type Routes, type VisitorCall} from '../api';
import {RESULT} from '../world/codes';
import {coinOf, isTether} from '../world/coins';

const TETHER_CAP = 1.2e11;

/** What the form of a rebalancing bot asks about its coins. */
export function addBaskets(routes: Routes): void {
  const isKnown = (symbol: string) => isTether(symbol) || coinOf(symbol) !== undefined;
  const support = (symbol: string, interval: unknown, {world: {market}}: VisitorCall) => {
    const {high, low} = market.day(symbol);
    return {symbol, price: market.price(symbol), atr: market.atr(symbol), high, low, interval};
  };
  routes.post('v1/support', ({symbol, interval}, call) =>
    isKnown(String(symbol ?? '')) ? ok(support(String(symbol), interval, call)) : result(RESULT.BAD_PARAMETER),
  );
  // Unknown symbols are dropped rather than refused, so `data` can be shorter than the list that
  // was asked for.
  routes.post('v1/supports', ({symbols, interval}, call) =>
    ok({
      data: listOf<string>(symbols)
        .filter(isKnown)
        .map((symbol) => support(symbol, interval, call)),
    }),
  );
  // Unknown coins stay in this answer with a cap of 0. A turnover of 1,000,000 gives a cap of
  // 40,000,000.
  routes.post('v1/symbolDetail', ({symbols}) =>
    ok({
      data: listOf<string>(symbols).map((symbol) => ({
        symbol,
        marketCapUsd: isTether(symbol) ? TETHER_CAP : Math.round((coinOf(symbol)?.turnover ?? 0) * 40),
      })),
    }),
  );
}

import {listOf, ok, result, type Routes, type VisitorCall} from '../api';
import {RESULT} from '../world/codes';
import {coinOf} from '../world/coins';

/** What the form of a rebalancing bot asks about its coins. */
export function addBaskets(routes: Routes): void {
  const support = (symbol: string, interval: unknown, {world: {market}}: VisitorCall) => {
    const {high, low} = market.day(symbol);
    return {symbol, price: market.price(symbol), atr: market.atr(symbol), high, low, interval};
  };
  routes.post('v1/support', ({symbol, interval}, call) =>
    coinOf(String(symbol ?? '')) ? ok(support(String(symbol), interval, call)) : result(RESULT.BAD_PARAMETER),
  );
  routes.post('v1/supports', ({symbols, interval}, call) =>
    ok({data: listOf<string>(symbols).map((symbol) => support(symbol, interval, call))}),
  );
  routes.post('v1/symbolDetail', ({symbols}) =>
    ok({
      data: listOf<string>(symbols).map((symbol) => ({
        symbol,
        marketCapUsd: Math.round((coinOf(symbol)?.turnover ?? 0) * 40),
      })),
    }),
  );
}

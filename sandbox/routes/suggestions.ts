/*
 * Suggests strategy parameters for chosen symbols. Both routes gather market facts and the free
 * funds, then let suggest work out the figures.
 */
import {listOf, numberOf, ok, result, type Routes} from '../api';
import {assetsOf} from '../world/assets';
import {coinOf} from '../world/coins';
import {factsOf, suggest} from '../world/suggestions';

export function addSuggestions(routes: Routes): void {
  routes.post('v1/t/a/ai/strategy', (body, {world, account}) => {
    const symbols = listOf<string>(body.symbols);
    if (!coinOf(symbols[0] ?? '')) return result(1002);
    // A visitor without an account gets suggestions for funds of 0.
    const {usdt = 0, available = 0} = account ? assetsOf(account, world.market) : {};
    // The exchange of the request goes before the account's own.
    const exchange = String(body.exchange || account?.exchange || 'binance');
    return ok({
      data: suggest(
        numberOf(body.kind),
        body,
        factsOf(world.market, exchange, symbols, {spot: usdt, futures: available}),
      ),
    });
  });

  routes.member('v1/noviceRecommendation', (_body, {world, account}) => {
    const free = {spot: assetsOf(account, world.market).usdt, futures: 0};
    const data = ['BTCUSDT', 'ETHUSDT'].map((symbol) => {
      const {swicthParam, defaultParam} = suggest(6, {}, factsOf(world.market, account.exchange, [symbol], free));
      // Later spreads win: swicthParam overrides defaultParam, and the fixed fields override both.
      return {...defaultParam, ...swicthParam, id: 13, kind: 6, kindId: 13, symbols: [symbol]};
    });
    return ok({data});
  });
}

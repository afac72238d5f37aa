import type {Bot} from '../world/bots';
import type {Market} from '../world/market';
import {round, sum} from '../world/numbers';
import {firstPositive} from '../world/strategy';
import type {Family} from './family';

/** The coins of a basket with what each is worth now, or was worth at the start. */
function holdings(bot: Bot, market: Market, second?: number) {
  const {symbols} = bot.strategy;
  if (bot.volume === 0) return [];
  const each = bot.cost / symbols.length;
  const worth = symbols.map((s) => {
    const v = each / (market.price(s, bot.created) || 1);
    return {s, v, q: v * market.price(s, second)};
  });
  const total = sum(worth.map(({q}) => q));
  return worth.map((holding) => ({...holding, r: round((holding.q / total) * 100)}));
}

/** A basket of coins, bought at once. Its price begins at 1. */
export const rebalancing: Family = {
  makesSense: ({USDTLimit, usdt}) => firstPositive(USDTLimit, usdt) > 0,
  plan: (strategy) => ({
    amount: () => firstPositive(strategy.USDTLimit, strategy.usdt, 100),
    step: () => 1,
    target: Infinity,
    stop: 0,
    lots: 1,
    atStart: 1,
    together: true,
    low: 0,
    high: 0,
  }),
  price: ({strategy: {symbols}, created}, market, second) =>
    sum(symbols.map((name) => market.price(name, second) / market.price(name, created))) / symbols.length,
  figures: (bot, market) => ({
    positions: holdings(bot, market, bot.stopped || undefined),
    firstPositions: holdings(bot, market, bot.created),
  }),
};

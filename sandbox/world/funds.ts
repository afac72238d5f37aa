import {smallestOrder} from '../families/amounts';
import {leastPairCost} from '../families/convergence';
import {planOf} from '../families/families';
import type {Market} from './market';
import {money, sum} from './numbers';
import {CONVERGENCE, REBALANCING, SIGNAL_BOTS, type Strategy} from './strategy';

/** In USDT, for each coin of a basket. */
const LEAST_COIN = 60;

/** The least that a whole bot is launched with: it may place all of its orders, and none of them is too small. */
export function leastFunds(strategy: Strategy, exchange: string, market: Market): number {
  const {kind, symbols} = strategy;
  if (kind === REBALANCING) return LEAST_COIN * Math.max(2, symbols.length);
  const prices = symbols.map((symbol) => market.price(symbol));
  const [price] = prices;
  const smallest =
    kind === CONVERGENCE ? leastPairCost({exchange, symbols, prices}) : smallestOrder({kind, exchange, symbols, price});
  const plan = planOf(strategy);
  const amounts = Array.from({length: plan.lots}, (_, place) => plan.amount(place, price));
  // 2X Opening doubles the first order of some families, not the amount that was set for it.
  const set = planOf({...strategy, first: 0}).amount(0, price);
  return money((smallest * sum(amounts)) / set);
}

/** All that a bot may hold. Signal bots and the trend bots on futures name a single order in their records. */
export function mostFunds({kind, usdt, orderCount, USDTLimit}: Strategy): number {
  const isCounted = SIGNAL_BOTS.has(kind) || kind > 200 || !(Number(USDTLimit) > 0);
  return money(isCounted ? Number(usdt) * Math.max(1, Number(orderCount) || 1) : Number(USDTLimit));
}

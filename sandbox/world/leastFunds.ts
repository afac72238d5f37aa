import {smallestOrder} from '../families/amounts';
import {LEAST_PAIR} from '../families/convergence';
import {planOf} from '../families/families';
import type {Market} from './market';
import {money, sum} from './numbers';
import {CONVERGENCE, REBALANCING, type Strategy} from './strategy';

/** In USDT, for each coin of a basket. */
const LEAST_COIN = 60;

/** The least that a whole bot is launched with: it may place all of its orders, and none of them is too small. */
export function leastFunds(strategy: Strategy, exchange: string, market: Market): number {
  const {kind, symbols, first} = strategy;
  if (kind === REBALANCING) return LEAST_COIN * Math.max(2, symbols.length);
  const price = market.price(symbols[0]);
  const orders = symbols.map((symbol) =>
    smallestOrder({kind, exchange, symbols: [symbol], price: market.price(symbol)}),
  );
  const smallest = Math.max(kind === CONVERGENCE ? LEAST_PAIR : 0, ...orders);
  const plan = planOf(strategy);
  const amounts = Array.from({length: plan.lots}, (_, place) => plan.amount(place, price));
  // 2X Opening doubles the first order, not the amount that was set for it.
  const series = (sum(amounts) * (Number(first) === 1 ? 2 : 1)) / amounts[0];
  return money(smallest * series);
}

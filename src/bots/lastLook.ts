/** The last look before a bot is launched or changed: none holds more than the total that its person has read. */
import {dollars} from '../core/helpers/amounts';
import {add, mul} from '../core/helpers/decimals';
import {StrategyType} from '../core/tables/enums';
import {LANAGER_STR} from '../i18n/lookup';
import type {VOStrategy} from '../model/VOStrategy';
import {costOfOrders, ordersOf, stepOf, type PricedCoin} from './orderSize';

/** A total is read in whole dollars, or in whole steps of the coin. A pair rounds each order to steps of both coins. */
function roundingOf(record: VOStrategy, coins: readonly PricedCoin[]): number {
  const step = coins.reduce((sum, coin) => add(sum, mul(coin.price, stepOf(record, coin))), 0);
  return Math.max(1, record.kind === StrategyType.StrategyConvergenceDCA ? mul(step, ordersOf(record)) : step);
}

/** Whether the orders of the record come to more than this total, in USDT. `coins` have the prices that it was told at. */
export function isAbove(
  record: VOStrategy,
  total: number,
  coins: readonly PricedCoin[],
  cost = costOfOrders(record, coins),
): boolean {
  return cost > total && cost > add(total, roundingOf(record, coins));
}

/** Why the record isn't sent, if its orders come to more than the total that was read; nothing for a sound one. */
export function refusalOfSize(record: VOStrategy, total: number, coins: readonly PricedCoin[]): string | undefined {
  if (!isAbove(record, total, coins)) return undefined;
  return LANAGER_STR('trade_bot_orders_above_total', dollars(costOfOrders(record, coins), 0), dollars(total, 0));
}

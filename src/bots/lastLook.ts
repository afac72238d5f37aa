/** The last look before a bot is launched or changed: none holds more than the total that its person has read. */
import {dollars} from '../core/helpers/amounts';
import {add, mul} from '../core/helpers/decimals';
import {StrategyType} from '../core/tables/enums';
import {LANAGER_STR} from '../i18n/lookup';
import type {VOStrategy} from '../model/VOStrategy';
import {costOfOrders, stepOf, type PricedCoin} from './orderSize';

/** Of a pair's total: its quantities stay while the prices of its coins move no more than this. */
const SMALL_MOVE = 0.01;

/** A total is read in whole dollars, or in whole steps of the coin. */
function roundingOf(record: VOStrategy, total: number, coins: readonly PricedCoin[]): number {
  const isPair = record.kind === StrategyType.StrategyConvergenceDCA;
  const steps = coins.map((coin) => mul(coin.price, stepOf(record, coin)));
  return Math.max(1, ...(isPair ? [mul(total, SMALL_MOVE)] : steps));
}

/** Whether the orders of the record come to more than this total, in USDT. `coins` have the prices that it was told at. */
export function isAbove(
  record: VOStrategy,
  total: number,
  coins: readonly PricedCoin[],
  cost = costOfOrders(record, coins),
): boolean {
  return cost > total && cost > add(total, roundingOf(record, total, coins));
}

/** Why the record isn't sent, if its orders come to more than the total that was read; nothing for a sound one. */
export function refusalOfSize(record: VOStrategy, total: number, coins: readonly PricedCoin[]): string | undefined {
  if (!isAbove(record, total, coins)) return undefined;
  return LANAGER_STR('trade_bot_orders_above_total', dollars(costOfOrders(record, coins), 0), dollars(total, 0));
}

/** Where a running bot stands on its ladder of orders, and the order that it places next. */
import {add, div, minus, mul} from '../../core/helpers/decimals';
import {FutureSideType} from '../../core/tables/enums';
import type {VORobots} from '../../model/VORobots';

/** The orders placed in this series. A bot that has none yet is read as if it had its first. */
export const levelOf = ({count}: VORobots): number => count || 1;

/** The interval or the multiplier that leads on from a level. Beyond the end of the list its last entry holds. */
export const entryAt = (list: number[], level: number): number => list[Math.min(level, list.length) - 1] ?? 0;

/** The take-profit of the level, in percent. A missing entry and a 0 stand for the first one. */
export function nextProfit(robot: VORobots): number {
  const {profit} = robot.strategy;
  return profit[levelOf(robot) - 1] || (profit[0] ?? 0);
}

/** The price that sets off the next order: the level's interval away from the last order's, against the bot. */
export function nextMarginPrice(robot: VORobots, lastPrice = robot.t): number {
  const {margin, side} = robot.strategy;
  const distance = div(mul(lastPrice, entryAt(margin, levelOf(robot))), 100);
  return side === FutureSideType.DOWN ? add(lastPrice, distance) : minus(lastPrice, distance);
}

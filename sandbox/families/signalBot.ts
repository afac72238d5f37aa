/*
 * Lets a signal bot be planned as an indicator bot. Fixed exits found among the strategy's `op`
 * conditions are first copied into `profit` and `margin`, where `indicatorPlan` gets them.
 */
import type {Strategy} from '../world/strategy';
import {hasOrderSize, type Family} from './family';
import {indicatorPlan} from './indicators';

/** The percentage of a fixed exit among the bot's conditions. */
function exitAt({op}: Strategy, ...names: string[]): unknown {
  // A missing `op` or `exitParams` ends as undefined, so the strategy's own value stays.
  const {exitParams} = (op ?? {}) as {exitParams?: Record<string, {des?: string; percentage?: number}>};
  return Object.values(exitParams ?? {}).find(({des = ''}) => names.includes(des))?.percentage;
}

export const signalBot: Family = {
  makesSense: hasOrderSize,
  plan: (strategy) =>
    indicatorPlan({
      ...strategy,
      profit: exitAt(strategy, 'Profit') ?? strategy.profit,
      margin: exitAt(strategy, 'StopLoss', 'TrailingLoss') ?? strategy.margin,
    }),
};

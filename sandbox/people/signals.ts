import {Signal} from '../world/signals';
import type {World} from '../world/world';
import {DAY, type Cast} from './cast';

export function settleSignals(world: World, {demo}: Cast): void {
  const conditions = {
    assets: [{exName: 'bnf', symbol: 'BTCUSDT'}],
    period: '30m',
    leverage: 5,
    orderCount: 1,
    state: 1,
    qty: 0.002,
    enterExpr: 'open(L_8_2_FALSE_0_0_SuperTrend) != ""',
    enterParams: {L_8_2_FALSE_0_0_SuperTrend: {length: 10, mult: 3, des: 'SuperTrend'}},
    exitExpr: 'close(L_6_2_FALSE_0_0_TrailingLoss) != ""',
    exitParams: {L_6_2_FALSE_0_0_TrailingLoss: {percentage: 2, percentage2: 0, des: 'TrailingLoss'}},
  };
  demo.signals.push(new Signal(world, conditions, 'BTCUSDT', 'bnf', world.clock.seconds - DAY));
}

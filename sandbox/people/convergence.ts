/*
 * Starts two bots on pairs of coins with the same ladder: one of the trader's own, and one that
 * the follower holds as a copy.
 */
import type {World} from '../world/world';
import type {Cast} from './cast';
import {asSuggested, copyOf, startBot, type Setup} from './startBot';

/**
 * Five orders have four steps between them: `profit` needs five values, the other lists four.
 */
const PAIR = {
  kind: 107,
  kindId: 16,
  usdt: 200,
  orderCount: 5,
  multiply: [1.5, 1.5, 1.5, 1.5],
  margin: [1.5, 1.5, 1.5, 1.5],
  profit: [1, 1, 1, 1, 1],
  leverage: 3,
};

export function settleConvergence(world: World, {trader, follower}: Cast): void {
  const whole = (setup: Setup) => asSuggested(world, setup);
  startBot(world, trader, whole({hours: 20, symbols: ['BTCUSDT', 'ETHUSDT'], ...PAIR, side: 0}));
  const original = whole({hours: 50, symbols: ['ETHUSDT', 'SOLUSDT'], ...PAIR, side: 1, smart: 0});
  startBot(world, follower, {...original, ...copyOf(903, 2)});
}

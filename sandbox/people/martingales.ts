/*
 * Gives the trader two ladder bots and the follower a copy of a third, each launched some hours in
 * the past with parameters completed by asSuggested and then passed to startBot, which throws if
 * the launch is refused.
 */
import type {World} from '../world/world';
import type {Cast} from './cast';
import {asSuggested, copyOf, startBot, type Setup} from './startBot';

const LADDER = {
  smart: 1,
  usdt: 30,
  orderCount: 5,
  multiply: [1.5, 1.5, 1.5, 1.5],
  margin: [1.5, 1.5, 1.5, 1.5],
  profit: [1, 1, 1, 1, 1],
};
const SPOT = {...LADDER, kind: 1, kindId: 8};
const FUTURES = {...LADDER, kind: 101, kindId: 9, leverage: 3};

export function settleMartingales(world: World, {trader, follower}: Cast): void {
  const whole = (setup: Setup) => asSuggested(world, setup);
  startBot(world, trader, whole({hours: 70, symbols: ['DOGEUSDT'], ...FUTURES, side: 1, antiSlump: 1}));
  startBot(world, trader, whole({hours: 45, symbols: ['ADAUSDT'], ...SPOT, followId: 7}));
  const original = whole({hours: 90, symbols: ['BNBUSDT'], ...FUTURES, side: 0, usdt: 100, high: 900, low: 300});
  // Spread last, so that the copy's fields win over the suggested ones.
  startBot(world, follower, {...original, ...copyOf(902, 2)});
}

/*
 * Passes four setups of different kinds through `asSuggested` and then to `startBot`, all for the
 * demo account. Their `hours` fall from 144 to 24.
 */
import type {World} from '../world/world';
import type {Cast} from './cast';
import {asSuggested, startBot, type Setup} from './startBot';

/** The four bots that a first look shows. Many tests count on them: further ones go to other accounts. */
export function settleDemoBots(world: World, {demo}: Cast): void {
  const suggested = (setup: Setup) => startBot(world, demo, asSuggested(world, setup));
  suggested({
    hours: 144,
    symbols: ['BTCUSDT'],
    kind: 6,
    kindId: 13,
    usdt: 60,
    orderCount: 20,
    interval: 0.8,
    firstUSDT: 6,
    smart: 1,
  });
  // This grid is bounded by `low` and `high`, where the one above gives an `interval`.
  suggested({hours: 72, symbols: ['ETHUSDT'], kind: 2, kindId: 2, usdt: 50, orderCount: 15, low: 2300, high: 2670});
  // Seven orders take seven `profit` values but six in `multiply` and `margin`, so a new
  // `orderCount` means new lists.
  suggested({
    hours: 48,
    symbols: ['SOLUSDT'],
    kind: 101,
    kindId: 9,
    usdt: 200,
    orderCount: 7,
    leverage: 5,
    side: 0,
    smart: 1,
    multiply: [1.8, 1.8, 1.8, 1.8, 1.8, 1.8],
    margin: [2, 3, 4, 6, 8, 8],
    profit: [1.2, 1.2, 1.2, 1.2, 1.2, 1.2, 1.2],
  });
  suggested({hours: 24, symbols: ['LINKUSDT'], kind: 5, kindId: 12, USDTLimit: 830, margin: [50], threshold: 1.2});
}

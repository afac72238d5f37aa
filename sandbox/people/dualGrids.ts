/*
 * Starts two grids of one kind: a two-sided one for the trader and a one-sided copy for the
 * follower.
 */
import {packedLots} from '../families/dualGrid';
import type {World} from '../world/world';
import type {Cast} from './cast';
import {asSuggested, copyOf, startBot} from './startBot';

const GRID = {kind: 106, kindId: 15, smart: 1, usdt: 40, orderCount: 12, interval: 1, leverage: 3};

export function settleDualGrids(world: World, {trader, follower}: Cast): void {
  // For side 2, `firstUSDT` carries what `packedLots` makes of two numbers, not a plain amount.
  const bothSides = {hours: 36, symbols: ['LTCUSDT'], ...GRID, side: 2, firstUSDT: packedLots(3, 2)};
  startBot(world, trader, asSuggested(world, bothSides));
  const short = {hours: 60, symbols: ['AVAXUSDT'], ...GRID, side: 1, firstLoss: 15};
  startBot(world, follower, {...asSuggested(world, short), ...copyOf(903, 2)});
}

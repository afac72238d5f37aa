import type {World} from '../world/world';
import type {Cast} from './cast';
import {startBot} from './startBot';

export function settleDualGrids(world: World, {trader}: Cast): void {
  const grid = {smart: 1, usdt: 40, orderCount: 12, interval: 1, USDTLimit: 480};
  startBot(world, trader, {hours: 36, symbols: ['LTCUSDT'], ...grid, kind: 106, side: 2, leverage: 3});
}

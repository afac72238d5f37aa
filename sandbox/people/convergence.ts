import type {World} from '../world/world';
import type {Cast} from './cast';
import {startBot} from './startBot';

export function settleConvergence(world: World, {trader}: Cast): void {
  const ladder = {smart: 1, usdt: 200, orderCount: 5, multiply: [1.5], margin: [1.5], profit: [1]};
  startBot(world, trader, {hours: 20, symbols: ['BTCUSDT', 'ETHUSDT'], ...ladder, kind: 107, side: 0, leverage: 3});
}

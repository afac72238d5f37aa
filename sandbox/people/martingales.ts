import type {World} from '../world/world';
import type {Cast} from './cast';
import {startBot} from './startBot';

const LADDER = {smart: 1, usdt: 30, orderCount: 5, multiply: [1.5], margin: [1.5], profit: [1]};

export function settleMartingales(world: World, {trader}: Cast): void {
  startBot(world, trader, {hours: 70, symbols: ['DOGEUSDT'], ...LADDER, kind: 101, side: 1, leverage: 3, antiSlump: 1});
  startBot(world, trader, {hours: 45, symbols: ['ADAUSDT'], ...LADDER, kind: 1, followId: 7});
}

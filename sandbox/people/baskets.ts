import type {World} from '../world/world';
import type {Cast} from './cast';
import {startBot} from './startBot';

export function settleBaskets(world: World, {trader}: Cast): void {
  startBot(world, trader, {hours: 1, symbols: ['BTCUSDT', 'ETHUSDT', 'SOLUSDT'], kind: 7, USDTLimit: 1500});
}

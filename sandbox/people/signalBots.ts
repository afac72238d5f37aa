import {CYCLE, isSpot} from '../world/strategy';
import type {World} from '../world/world';
import {HOUR, type Cast} from './cast';
import {startBot} from './startBot';

const CONDITIONS = {
  enterExpr: 'open(L_8_2_FALSE_0_0_SuperTrend) != ""',
  enterParams: {L_8_2_FALSE_0_0_SuperTrend: {length: 10, mult: 3, des: 'SuperTrend'}},
  exitExpr: 'close(L_4_2_FALSE_0_0_Profit) != "" || close(L_5_2_FALSE_1_1_StopLoss) != ""',
  exitParams: {
    L_4_2_FALSE_0_0_Profit: {percentage: 1, length: 14, mult: 3, des: 'Profit'},
    L_5_2_FALSE_1_1_StopLoss: {percentage: 1.5, des: 'StopLoss'},
  },
};

function signalBot(world: World, kind: number, symbol: string, usdt: number) {
  const qty = Number((usdt / world.market.price(symbol)).toPrecision(3));
  const figures = {kind, usdt, qty, leverage: isSpot(kind) ? 0 : 5, period: '30m', orderCount: 1, state: CYCLE};
  const assets = [{exName: isSpot(kind) ? 'bn' : 'bnf', symbol}];
  const op = {...figures, ...CONDITIONS, assets};
  return {...figures, symbols: [symbol], side: isSpot(kind) ? 0 : 2, profit: [1], margin: [1.5], op};
}

export function settleSignalBots(world: World, {trader}: Cast): void {
  const start = (hours: number, kind: number, symbol: string, usdt: number) =>
    startBot(world, trader, {hours, ...signalBot(world, kind, symbol, usdt)});
  start(60, 219, 'BTCUSDT', 600);
  start(50, 219, 'ETHUSDT', 300);
  const anHourAgo = world.clock.seconds - HOUR;
  for (const resting of [start(30, 219, 'BNBUSDT', 100), start(30, 219, 'XRPUSDT', 50)]) {
    resting.advance(anHourAgo);
    resting.close(anHourAgo);
    resting.pause(true);
  }
  start(40, 61, 'AVAXUSDT', 200);
}

/*
 * Launches bots that trade on indicator expressions, for the trader, the follower and two accounts
 * added here. signalBot builds the launch parameters and startBot launches them in the past; some
 * bots are then advanced by hand and closed, paused or given another state. The condition sets are
 * merged into the nested op record, and BRACKETS is also used for a stopped bot elsewhere.
 */
import {quantityNear} from '../families/amounts';
import {STATE} from '../world/bots';
import {paramsOf} from '../world/factors';
import {CYCLE, isSpot} from '../world/strategy';
import type {World} from '../world/world';
import {addTrader, HOUR, type Cast} from './cast';
import {copyOf, startBot} from './startBot';

const TREND = 'L_8_2_FALSE_0_0_SuperTrend';
const [DMA, RSI, PVT] = ['L_1_2_FALSE_0_0_DMA', 'L_16_2_FALSE_0_0_RSI', 'L_33_2_FALSE_0_0_PVT'];

/**
 * The default conditions of signalBot. Each name inside an expression is also a key of the
 * matching params object, so the two have to be changed together.
 */
const CONDITIONS = {
  enterExpr: `open(${TREND}) != ""`,
  enterParams: {[TREND]: {length: 10, mult: 3, des: 'SuperTrend'}},
  exitExpr: 'close(L_4_2_FALSE_0_0_Profit) != "" || close(L_5_2_FALSE_1_1_StopLoss) != ""',
  exitParams: {
    L_4_2_FALSE_0_0_Profit: {percentage: 1, length: 14, mult: 3, des: 'Profit'},
    L_5_2_FALSE_1_1_StopLoss: {percentage: 1.5, des: 'StopLoss'},
  },
};

/**
 * Replaces only the entry and the side: the exit of CONDITIONS stays in force, since signalBot
 * spreads these changes over it.
 */
export const BRACKETS = {
  enterExpr: `( open(${DMA}) == "Long" || open(${TREND}) != "" ) && open(${RSI}) == open(${TREND})`,
  enterParams: {[DMA]: paramsOf('DMA'), [TREND]: paramsOf('SuperTrend'), [RSI]: paramsOf('RSI', {length: 7})},
  openSide: [TREND, `!${DMA}`],
};

const DELISTED = {
  enterExpr: `open(${TREND}) != "" || open(${PVT}) != ""`,
  enterParams: {[TREND]: paramsOf('SuperTrend'), [PVT]: paramsOf('PVT')},
  openSide: [PVT],
};

/**
 * The same figures go on the strategy and into its op record, while the changes reach op alone. A
 * caller that needs a field in both places, such as those of a copy, has to spread it over the
 * result as well.
 */
export function signalBot(world: World, kind: number, symbol: string, usdt: number, changes: object = {}) {
  const qty = quantityNear(usdt, {kind, exchange: 'binance', symbols: [symbol], price: world.market.price(symbol)});
  const figures = {kind, usdt, qty, leverage: isSpot(kind) ? 0 : 5, period: '30m', orderCount: 1, state: CYCLE};
  const assets = [{exName: isSpot(kind) ? 'bns' : 'bnf', symbol}];
  const op = {...figures, openSide: [TREND], ...CONDITIONS, assets, ...changes};
  return {...figures, symbols: [symbol], side: isSpot(kind) ? 0 : 2, profit: [1], margin: [1.5], op};
}

export function settleSignalBots(world: World, {trader, follower}: Cast): void {
  const start = (hours: number, kind: number, symbol: string, usdt: number) =>
    startBot(world, trader, {hours, ...signalBot(world, kind, symbol, usdt)});
  start(60, 219, 'BTCUSDT', 600);
  start(50, 219, 'ETHUSDT', 300);
  const anHourAgo = world.clock.seconds - HOUR;
  // Both bots are launched before the loop body runs. Each then trades for 29 of its 30 hours,
  // closes and is paused, in that order and at the same moment, so that it rests without a
  // position.
  for (const resting of [start(30, 219, 'BNBUSDT', 100), start(30, 219, 'XRPUSDT', 50)]) {
    resting.advance(anHourAgo);
    resting.close(anHourAgo);
    resting.pause(true);
  }
  start(40, 61, 'AVAXUSDT', 200);

  const copy = copyOf(903, 2);
  // The copy's fields are given twice, for the strategy and for op.
  const owing = startBot(world, follower, {
    ...{hours: 60, ...copy},
    ...signalBot(world, 219, 'BTCUSDT', 200, {...copy, openSide: [TREND]}),
  });
  // A part of its publisher's quantity, and so finer than a step.
  const qty = 0.00333;
  // The quantity stands in both places, so both are replaced, op by a new object. This comes
  // before the advance, so that the trades up to now are made with it.
  Object.assign(owing.strategy, {qty, op: {...(owing.strategy.op as object), qty}});
  owing.advance(world.clock.seconds);
  // Set after the advance, so that the bot has its trades up to now before it stands in this
  // state.
  owing.state = STATE.COMMISSION_UNPAID;

  const conditions = addTrader(world, 'conditions', {nickname: 'Conditions', deposit: {spot: 3000, futures: 3000}});
  startBot(world, conditions, {hours: 20, ...signalBot(world, 219, 'SOLUSDT', 200, BRACKETS)});
  startBot(world, conditions, {hours: 20, ...signalBot(world, 219, 'DOTUSDT', 200, DELISTED)});

  // All that the account has is in this bot's position.
  const spent = addTrader(world, 'spent', {nickname: 'Spent'});
  startBot(world, spent, {hours: 1, ...signalBot(world, 219, 'BTCUSDT', 600)});
}

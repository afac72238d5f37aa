/*
 * Gives the demo account one signal and the trader a list of them, each written as a short sketch.
 * signalOf turns a sketch into full conditions: the helpers derive indicator ids, expressions and
 * parameters from its rows, and whatever else the sketch gives replaces the defaults. The signal
 * is created some days in the past and, if the sketch has a stopKind, put to rest two days ago.
 */
import {factorNamed, paramsOf} from '../world/factors';
import {DELISTED, PAUSED, Signal} from '../world/signals';
import type {World} from '../world/world';
import {DAY, type Cast} from './cast';

/** The indicators of a condition, each with the values that differ from the catalogue's. */
type Rows = Record<string, object>;

/**
 * Names in the rows must exist in the factor catalogue, and their order matters: the first entry
 * row gives the side unless enterSide is set.
 */
interface Sketch {
  coin: string;
  period?: string;
  orderCount?: number;
  enter: Rows;
  exit: Rows;
  /** In place of the rows joined by AND, and of the first row as the side. */
  enterExpr?: string;
  enterSide?: string;
  /**
   * Left out, the signal keeps running. A value of 0 would count as left out too.
   */
  stopKind?: number;
}

/**
 * The assertion isn't checked at run time: a name that factorNamed doesn't find throws here. For
 * the sketches that spell out an expression, that happens as soon as the module is loaded.
 */
const idOf = (des: string) => `L_${factorNamed(des)!.signal_id}_2_FALSE_0_0_${des}`;
const open = (des: string) => `open(${idOf(des)})`;
const paramsFor = (rows: Rows) =>
  Object.fromEntries(Object.entries(rows).map(([des, changes]) => [idOf(des), paramsOf(des, changes)]));
/**
 * With LINK's two entry rows and ' && ' this gives open(…BollingerBands) != "" && open(…OBV) !=
 * "", where … is the front part of each id.
 */
const textFor = (rows: Rows, call: string, joiner: string) =>
  Object.keys(rows)
    .map((des) => `${call}(${idOf(des)}) != ""`)
    .join(joiner);

const limits = (profit: number, loss: number): Rows => ({Profit: {percentage: profit}, StopLoss: {percentage: loss}});

/**
 * The place in the list sets the age: the first was created 75 days ago and each next one 5 days
 * later, so the twelfth is 20 days old. A sixteenth would get an age of 0, and a resting one has
 * to be older than two days.
 */
const TRADERS_SIGNALS: Sketch[] = [
  // A signal bot of the same account trades this pair.
  {coin: 'BTC', enter: {UltMACD: {}}, exit: {TrailingLoss: {}}},
  {
    coin: 'SOL',
    period: '1h',
    orderCount: 7,
    enter: {DMA: {fastLength: 9, slowLength: 50}, SuperTrend: {length: 21, mult: 2.5}, RSI: {length: 7}},
    enterExpr: `( [ ${open('DMA')} == ${open('SuperTrend')} && ${open('DMA')} == "Long" ] || ${open('SuperTrend')} != "" ) && ${open('RSI')} == "Short"`,
    enterSide: `!${idOf('SuperTrend')}`,
    exit: limits(6.5, 4.5),
  },
  {coin: 'ADA', period: '4h', enter: {UltMomentum: {}}, exit: limits(8, 5), stopKind: PAUSED},
  {coin: 'WAVES', enter: {SuperTrend: {}}, exit: limits(5, 5), stopKind: DELISTED},
  {coin: 'DOGE', orderCount: 3, enter: {MACD: {}}, enterExpr: `${open('MACD')} == "Long"`, exit: limits(7, 9)},
  {coin: 'DOT', period: '2h', enter: {RSI: {}}, enterExpr: `${open('RSI')} == "Short"`, exit: limits(9, 6)},
  {coin: 'LINK', enter: {BollingerBands: {}, OBV: {}}, exit: limits(10, 7)},
  {coin: 'LTC', period: '15m', enter: {DMA: {}}, exit: {Profit: {percentage: 6}, TrailingLoss: {percentage: 6}}},
  {coin: 'ATOM', enter: {Keltner: {}}, exit: {StopAndReverse: {}}},
  {coin: 'NEAR', period: '1d', enter: {Hammer: {}, StochRSI: {}}, exit: limits(12, 8)},
  {coin: 'TRX', orderCount: 2, enter: {UltMACD: {length: 5}}, exit: limits(4, 8)},
  {coin: '1000PEPE', enter: {Donchian: {}}, exit: limits(15, 12)},
];

/**
 * The fields named in the pattern are kept out of the conditions; the rest, in given, is spread
 * last and wins over the defaults. The quantity is worth roughly 120 USDT, rounded to one
 * significant digit: at a price of 50, 2.4 becomes 2, and at 0.07, 1714 becomes "2e+3", which
 * Number turns into 2000.
 */
function signalOf(world: World, {coin, enter, exit, stopKind, ...given}: Sketch, days: number): Signal {
  const symbol = `${coin}USDT`;
  const conditions = {
    assets: [{exName: 'bnf', symbol}],
    period: '30m',
    exFeeRate: 0.0004,
    initCapital: 1000,
    leverage: 5,
    orderCount: 1,
    state: 1,
    qty: Number((120 / world.market.price(symbol)).toPrecision(1)),
    enterExpr: textFor(enter, 'open', ' && '),
    enterParams: paramsFor(enter),
    enterSide: idOf(Object.keys(enter)[0]),
    exitExpr: textFor(exit, 'close', ' || '),
    exitParams: paramsFor(exit),
    ...given,
  };
  const signal = new Signal(world, conditions, symbol, 'bnf', world.clock.seconds - days * DAY);
  if (stopKind) signal.rest(stopKind, world.clock.seconds - 2 * DAY);
  return signal;
}

export function settleSignals(world: World, {demo, trader}: Cast): void {
  demo.signals.push(signalOf(world, {coin: 'BTC', enter: {SuperTrend: {}}, exit: {TrailingLoss: {}}}, 1));
  trader.signals.push(...TRADERS_SIGNALS.map((sketch, place) => signalOf(world, sketch, 75 - 5 * place)));
}

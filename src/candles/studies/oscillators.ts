/** The studies that have a pane of their own. Where prices stand still, each takes the middle of its scale. */
import {atr, change, closes, combine, difference, earlier, ema, highest, highs, lowest, lows, mean} from './series';
import {middle, percentChange, ratio, rolling, runningSum, sma, sum, trueRange, wilder} from './series';
import type {Candle, Series} from './series';

const volumes = (candles: Candle[]): Series => candles.map(({volume}) => volume);

/**
 * The signal is the average of the line itself, and the bars are the gap between the two: a line
 * at 12 with its signal at 9 gives a bar of 3, and below the signal the bars turn negative.
 */
function withSignal(line: Series, length: number) {
  const signal = ema(line, length);
  return {line, signal, bars: difference(line, signal)};
}

export const macd = (candles: Candle[]) =>
  withSignal(difference(ema(closes(candles), 12), ema(closes(candles), 26)), 9);

/** Where each value stands between the lowest low and the highest high, from 0 to 100. */
const standing = (values: Series, high: Series, low: Series, length: number): Series =>
  combine(
    [values, highest(high, length), lowest(low, length)],
    (value, top, bottom) => 100 * ratio(value - bottom, top - bottom, 0.5),
  );

/**
 * With a close of 108 between a low of 100 and a high of 110, the raw standing is 80. `k` smooths
 * that over three candles, and `d` smooths `k` once more.
 */
export function stochastic(candles: Candle[]) {
  const k = sma(standing(closes(candles), highs(candles), lows(candles), 9), 3);
  const d = sma(k, 3);
  // Three times `k` less twice `d` overshoots on purpose of the formula, so `j` may leave the
  // scale: 90 and 70 give 130, 10 and 30 give -30.
  return {k, d, j: combine([k, d], (fast, slow) => 3 * fast - 2 * slow)};
}

/**
 * The same standing as in `stochastic`, moved down to run from -100 at the low to 0 at the high:
 * 80 becomes -20.
 */
export const williamsR = (candles: Candle[]) => ({
  line: combine([standing(closes(candles), highs(candles), lows(candles), 14)], (value) => value - 100),
});

/**
 * Divides the average gain by the average size of the moves, which equals the usual form with
 * gains and losses: 0.6 out of 0.8 gives 75. A stretch without losses thus gives 100 with no
 * special case.
 */
function rsi(series: Series, length: number): Series {
  const moves = change(series);
  const gains = combine([moves], (move) => Math.max(move, 0));
  const all = combine([moves], Math.abs);
  return combine([wilder(gains, length), wilder(all, length)], (gain, both) => 100 * ratio(gain, both, 0.5));
}

export function connorsRsi(candles: Candle[]) {
  const prices = closes(candles);
  // Carried from one candle to the next, so the changes have to be walked through in order, oldest
  // first.
  let run = 0;
  const streak = change(prices).map((move = 0) => {
    const way = Math.sign(move);
    // A move in the same direction lengthens the run, any other starts it anew. Closes of 10, 11,
    // 12, 12, 11, 10 give 0, 1, 2, 0, -1, -2.
    return (run = Math.sign(run) === way ? run + way : way);
  });
  // Of the 100 changes before this one, those that were smaller.
  const rank = rolling(percentChange(prices, 1), 101, (moves) => moves.filter((move) => move < moves[100]).length);
  // The rank is a count out of 100, so it shares the scale of the two RSIs and can be averaged
  // with them unscaled.
  return {line: combine([rsi(prices, 3), rsi(streak, 2), rank], (...parts) => mean(parts))};
}

export function stochasticRsi(candles: Candle[]) {
  // Rounded, or the last digits' noise would fill the whole scale while the price stands still.
  const strength = combine([rsi(closes(candles), 14)], (value) => Number(value.toFixed(10)));
  // The RSI stands in for value, high and low alike, so it is measured against its own range: 60
  // between 40 and 80 gives 50.
  const k = sma(standing(strength, strength, strength, 14), 3);
  return {k, d: sma(k, 3)};
}

export function commodityChannel(candles: Candle[]) {
  const typical = candles.map(({high, low, close}) => (high + low + close) / 3);
  const line = rolling(typical, 20, (prices) => {
    // The newest price, at place 19, is held against the mean absolute deviation, not the standard
    // deviation. A price 6 above the centre with a mean deviation of 4 gives 6 / 0.06 = 100.
    const centre = mean(prices);
    return ratio(prices[19] - centre, 0.015 * mean(prices.map((price) => Math.abs(price - centre))));
  });
  return {line};
}

export const rateOfChange = (candles: Candle[]) => ({line: percentChange(closes(candles), 12)});

/**
 * The sign of the move decides whether the candle's whole volume is added or taken off; an
 * unchanged close adds nothing. The sum starts with the first candle given, so its height depends
 * on how many are loaded.
 */
export const onBalanceVolume = (candles: Candle[]) => ({
  line: runningSum(combine([change(closes(candles)), volumes(candles)], (move, volume) => Math.sign(move) * volume)),
});

/**
 * Unlike `onBalanceVolume` it weighs the volume by the size of the move: a rise of 2 percent on a
 * volume of 500 adds 10.
 */
export const priceVolumeTrend = (candles: Candle[]) => ({
  line: runningSum(
    combine([percentChange(closes(candles), 1), volumes(candles)], (percent, volume) => (percent / 100) * volume),
  ),
});

export function directionalMovement(candles: Candle[]) {
  const rise = change(highs(candles));
  // Earlier low less present low, the reverse of `change`, so that a falling low counts as a
  // positive move.
  const fall = difference(earlier(lows(candles)), lows(candles));
  // The moves begin with the second candle, and so does the range that they are held against.
  const range = wilder([undefined, ...trueRange(candles).slice(1)], 14);
  // Of the two moves the larger one counts, and only if it is above 0. A rise of 3 against a fall
  // of 1 gives 3 and 0; equal moves give 0 on both sides.
  const index = (own: Series, other: Series) => {
    const moves = combine([own, other], (move, against) => (move > against && move > 0 ? move : 0));
    return combine([wilder(moves, 14), range], (move, whole) => 100 * ratio(move, whole));
  };
  const [plus, minus] = [index(rise, fall), index(fall, rise)];
  // The direction is lost here and the strength remains: 30 and 10 give 50, whichever side leads.
  const spread = combine([plus, minus], (up, down) => 100 * ratio(Math.abs(up - down), up + down));
  return {plus, minus, adx: wilder(spread, 14)};
}

export const averageTrueRange = (candles: Candle[]) => ({line: atr(candles, 14)});

/** The customary unit of volume in the ease of movement. */
const EASE_VOLUME = 10000;

export function easeOfMovement(candles: Candle[]) {
  const [high, low] = [highs(candles), lows(candles)];
  // A move of 2 over a range of 4 on a volume of 20000 gives 8 / 2 = 4. More volume for the same
  // move lowers the figure.
  const ease = combine([change(middle(high, low)), difference(high, low), volumes(candles)], (move, range, volume) =>
    ratio(move * range, volume / EASE_VOLUME),
  );
  return {line: sma(ease, 14)};
}

export function chaikinMoneyFlow(candles: Candle[]) {
  // The factor runs from -1 for a close at the low to 1 for one at the high: 108 between 100 and
  // 110 gives (8 - 2) / 10 = 0.6.
  const flow = candles.map(({high, low, close, volume}) => volume * ratio(close - low - (high - close), high - low));
  return {line: combine([sum(flow, 20), sum(volumes(candles), 20)], (money, volume) => ratio(money, volume))};
}

/**
 * Net moves and their sizes get the same double smoothing, so the result stays between -100 and
 * 100 and keeps the sign of the trend.
 */
function strengthIndex(candles: Candle[], long: number, short: number): Series {
  const moves = change(closes(candles));
  const twice = (series: Series) => ema(ema(series, long), short);
  return combine([twice(moves), twice(combine([moves], Math.abs))], (net, all) => 100 * ratio(net, all));
}

export function trueStrength(candles: Candle[]) {
  const line = strengthIndex(candles, 25, 13);
  return {line, signal: ema(line, 13)};
}

export const smiErgodic = (candles: Candle[]) => withSignal(strengthIndex(candles, 20, 5), 5);

export function knowSureThing(candles: Candle[]) {
  const part = (places: number, length: number) => sma(percentChange(closes(candles), places), length);
  const parts = [part(10, 10), part(15, 10), part(20, 10), part(30, 15)];
  // The weights add up to 10 and aren't divided out: four parts of 2 percent give 20.
  const line = combine(parts, (first, second, third, fourth) => first + 2 * second + 3 * third + 4 * fourth);
  return {line, signal: sma(line, 9)};
}

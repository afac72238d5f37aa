/** The studies that are drawn over the candles. */
import {atr, closes, combine, difference, earlier, ema, highest, highs, lowest, lows, mean} from './series';
import {middle, rolling, sma, type Candle, type Series} from './series';

export const volume = (candles: Candle[]) => ({volume: candles.map((candle) => candle.volume)});

/**
 * The sign of the last distance that wasn't 0 is kept in `side`, so averages that meet and part
 * again on the same side make no cross. Distances of 2, 0 and -1 give one cross, at the third
 * place, with the value of the slow average there. The first distance can't cross, as `side` is
 * still 0.
 */
export function maCross(candles: Candle[]) {
  const fast = sma(closes(candles), 10);
  const slow = sma(closes(candles), 30);
  let side = 0;
  const cross = difference(fast, slow).map((distance, place) => {
    if (!distance) return undefined;
    const hasCrossed = side === -Math.sign(distance);
    side = Math.sign(distance);
    return hasCrossed ? slow[place] : undefined;
  });
  return {fast, slow, cross};
}

export function tripleAverage(candles: Candle[]) {
  const prices = closes(candles);
  return {fast: ema(prices, 6), medium: ema(prices, 12), slow: ema(prices, 20)};
}

/**
 * A place stays empty until both series have a value: the Keltner bands start at place 19 with
 * their basis, although the range is known from place 9.
 */
const band = (basis: Series, unit: Series) => ({
  upper: combine([basis, unit], (centre, width) => centre + 2 * width),
  basis,
  lower: combine([basis, unit], (centre, width) => centre - 2 * width),
});

/**
 * Divides by the count itself, not by one less: 1 and 3 have the centre 2 and the deviation 1.
 */
function deviation(values: number[]): number {
  const centre = mean(values);
  return Math.sqrt(mean(values.map((value) => (value - centre) ** 2)));
}

export const bollinger = (candles: Candle[]) => band(sma(closes(candles), 20), rolling(closes(candles), 20, deviation));

export const keltner = (candles: Candle[]) => band(ema(closes(candles), 20), atr(candles, 10));

export function donchian(candles: Candle[], length = 20) {
  const upper = highest(highs(candles), length);
  const lower = lowest(lows(candles), length);
  return {upper, basis: middle(upper, lower), lower};
}

/**
 * Shifted by one candle, so that a candle is compared with the 20 before it and can break out. The
 * first value is at place 20.
 */
export function priceChannel(candles: Candle[]) {
  const {upper, basis, lower} = donchian(candles);
  return {upper: earlier(upper), basis: earlier(basis), lower: earlier(lower)};
}

const SAR_STEP = 0.02;
const SAR_MOST = 0.2;

/** The first trend has the direction of the second close. Its stop starts at the opposite end of the first candle. */
export function parabolicSar(candles: Candle[]) {
  const sar: Series = candles.map(() => undefined);
  if (candles.length < 2) return {sar};
  let isRising = candles[1].close >= candles[0].close;
  let stop = isRising ? candles[0].low : candles[0].high;
  let extreme = isRising ? candles[0].high : candles[0].low;
  let factor = SAR_STEP;
  for (let place = 1; place < candles.length; place++) {
    const {high, low} = candles[place];
    if (isRising ? low < stop : high > stop) {
      // Reads the direction and the extreme of the trend that ends, so it must come before both
      // are changed.
      stop = isRising ? Math.max(extreme, high) : Math.min(extreme, low);
      isRising = !isRising;
      extreme = isRising ? high : low;
      factor = SAR_STEP;
    } else if (isRising ? high > extreme : low < extreme) {
      extreme = isRising ? high : low;
      // Grows with each new extreme and reaches its limit at the ninth: 0.02 + 9 * 0.02 = 0.2.
      factor = Math.min(SAR_MOST, factor + SAR_STEP);
    }
    sar[place] = stop;
    // The next stop never lies inside this candle or the one before it.
    const before = candles[place - 1];
    // Prepares the stop of the next candle. With a stop of 100, an extreme of 110 and a factor of
    // 0.02 it becomes 100.2.
    stop += factor * (extreme - stop);
    stop = isRising ? Math.min(stop, low, before.low) : Math.max(stop, high, before.high);
  }
  return {sar};
}

/** `up` is the line below a rising market, `down` the one above a falling market. It starts as falling. */
export function superTrend(candles: Candle[]) {
  const up: Series = candles.map(() => undefined);
  const down = [...up];
  // The infinite limits give way to the first real ones.
  let [floor, ceiling, isRising] = [-Infinity, Infinity, false];
  atr(candles, 10).forEach((range, place) => {
    // The first range is at place 9, so there is a candle before it to read.
    if (range === undefined) return;
    const {high, low, close} = candles[place];
    const before = candles[place - 1].close;
    const [below, above] = [(high + low) / 2 - 3 * range, (high + low) / 2 + 3 * range];
    // The floor can't sink until a close has fallen below it; the ceiling mirrors this.
    floor = before < floor ? below : Math.max(floor, below);
    ceiling = before > ceiling ? above : Math.min(ceiling, above);
    isRising = isRising ? close >= floor : close > ceiling;
    if (isRising) up[place] = floor;
    else down[place] = ceiling;
  });
  return {up, down};
}

export const CLOUD_AHEAD = 26;

/** The two spans of the cloud reach beyond the last candle. */
export function ichimoku(candles: Candle[]) {
  const conversion = donchian(candles, 9).basis;
  const base = donchian(candles, 26).basis;
  // Moves the value of candle 0 to place 26, which makes the series 26 places longer than the
  // candles.
  const ahead = (series: Series): Series => [...Array.from({length: CLOUD_AHEAD}, () => undefined), ...series];
  return {
    conversion,
    base,
    lagging: earlier(closes(candles), -CLOUD_AHEAD),
    spanA: ahead(middle(conversion, base)),
    spanB: ahead(donchian(candles, 52).basis),
  };
}

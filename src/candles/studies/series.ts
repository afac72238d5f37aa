/** The arithmetic that studies are made of. A series has one place a candle, empty while candles are too few. */
export type Series = (number | undefined)[];

export interface Candle {
  /** When it begins, in milliseconds. */
  timestamp: number;
  open: number;
  high: number;
  low: number;
  close: number;
  volume: number;
}

export const closes = (candles: Candle[]): number[] => candles.map(({close}) => close);
export const highs = (candles: Candle[]): number[] => candles.map(({high}) => high);
export const lows = (candles: Candle[]): number[] => candles.map(({low}) => low);

/** Flat prices and a volume of 0 make many divisors 0. */
export const ratio = (top: number, bottom: number, otherwise = 0): number => (bottom === 0 ? otherwise : top / bottom);

const total = (values: number[]) => values.reduce((sum, value) => sum + value, 0);

/** Taken as the distance from the first value, so that equal values give exactly that value. */
export const mean = (values: number[]): number =>
  values[0] + total(values.map((value) => value - values[0])) / values.length;

const isWhole = (values: Series): values is number[] => !values.includes(undefined);

/** A formula over several series, wherever all have a value. */
export function combine(series: Series[], formula: (...values: number[]) => number | undefined): Series {
  return series[0].map((_, place) => {
    const values = series.map((one) => one[place]);
    return isWhole(values) ? formula(...values) : undefined;
  });
}

/** A formula over the last `length` values at each place. */
export function rolling(series: Series, length: number, formula: (window: number[]) => number): Series {
  return series.map((_, place) => {
    if (place < length - 1) return undefined;
    const window = series.slice(place - length + 1, place + 1);
    return isWhole(window) ? formula(window) : undefined;
  });
}

/** At each place the value of so many places before it; a negative count looks ahead. */
export const earlier = (series: Series, places = 1): Series => series.map((_, place) => series[place - places]);

export const difference = (first: Series, second: Series): Series => combine([first, second], (a, b) => a - b);
export const middle = (first: Series, second: Series): Series => combine([first, second], (a, b) => (a + b) / 2);
export const change = (series: Series): Series => difference(series, earlier(series));

export const percentChange = (series: Series, places: number): Series =>
  combine([series, earlier(series, places)], (now, then) => 100 * ratio(now - then, then));

export const sum = (series: Series, length: number): Series => rolling(series, length, total);
export const sma = (series: Series, length: number): Series => rolling(series, length, mean);
export const highest = (series: Series, length: number): Series => rolling(series, length, (all) => Math.max(...all));
export const lowest = (series: Series, length: number): Series => rolling(series, length, (all) => Math.min(...all));

/** Begins with the simple average of the first `length` values. */
function smoothed(series: Series, length: number, weight: number): Series {
  const first: number[] = [];
  let average: number | undefined;
  return series.map((value) => {
    if (value === undefined) return undefined;
    if (average !== undefined) average += weight * (value - average);
    else if (first.push(value) === length) average = mean(first);
    return average;
  });
}

export const ema = (series: Series, length: number): Series => smoothed(series, length, 2 / (length + 1));
export const wilder = (series: Series, length: number): Series => smoothed(series, length, 1 / length);

export function runningSum(series: Series): Series {
  let sumSoFar = 0;
  return series.map((value) => (sumSoFar += value ?? 0));
}

/** The first candle has no close before it: its range is its own. */
export const trueRange = (candles: Candle[]): Series =>
  candles.map(({high, low}, place) => {
    const before = candles[place - 1]?.close ?? low;
    return Math.max(high, before) - Math.min(low, before);
  });

export const atr = (candles: Candle[], length: number): Series => wilder(trueRange(candles), length);

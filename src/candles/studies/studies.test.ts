/**
 * Every study against its textbook definition, written here candle by candle and without any of the page's code. NaN
 * stands for a value that there aren't enough candles for.
 */
import {STUDIES} from './catalogue';

/**
 * Has to outlast the longest start: the rank in Connors RSI begins at place 101.
 */
const COUNT = 160;

/** Waves with gaps between the candles, and a stretch of equal closes. */
const closeAt = (i: number): number =>
  i > 70 && i < 74 ? closeAt(70) : 100 + 12 * Math.sin(i / 9) + 3 * Math.sin(i * 1.7) + i / 20;
const CANDLES = Array.from({length: COUNT}, (_, i) => {
  // Each candle opens up to 2 away from the close before it, which makes the gaps.
  const [open, close] = [closeAt(i - 1) + 2 * Math.sin(i * 5), closeAt(i)];
  // The additions are never negative, so the high and the low enclose the open and the close.
  const [high, low] = [Math.max(open, close) + ((i * 7) % 5) / 3, Math.min(open, close) - ((i * 3) % 7) / 4];
  return {timestamp: i, open, high, low, close, volume: 500 + ((i * 379) % 900)};
});

type At = (i: number) => number;
/**
 * A place outside the candles gives NaN, which then spreads through the arithmetic of a definition
 * and marks its result as missing.
 */
const [H, L, C, V] = (['high', 'low', 'close', 'volume'] as const).map(
  (key): At =>
    (i) =>
      CANDLES[i]?.[key] ?? NaN,
);

/**
 * Keeps each result, because the recursive definitions read the place before more than once and
 * the calls would double with every candle. NaN below place 0 is what ends their recursion.
 */
function remembered(f: At): At {
  const known: number[] = [];
  return (i) => (i < 0 ? NaN : (known[i] ??= f(i)));
}
/**
 * The newest value comes first. With `n` equal to `i` it stops at place 1.
 */
const last = (f: At, n: number, i: number) => Array.from({length: n}, (_, back) => f(i - back));
const SUM = (f: At, n: number) => remembered((i) => last(f, n, i).reduce((a, b) => a + b));
const SMA = (f: At, n: number) => remembered((i) => SUM(f, n)(i) / n);
const MAX = (f: At, n: number) => remembered((i) => Math.max(...last(f, n, i)));
const MIN = (f: At, n: number) => remembered((i) => Math.min(...last(f, n, i)));
/**
 * As long as the average before is NaN, the simple average is tried, and that is NaN too until `n`
 * real values exist. For 3 values from place 0 on, places 0 and 1 are NaN, place 2 is their mean,
 * and from place 3 the weight of 0.5 applies.
 */
function EMA(f: At, n: number, k = 2 / (n + 1)): At {
  const average: At = remembered((i) => (isNaN(average(i - 1)) ? SMA(f, n)(i) : k * f(i) + (1 - k) * average(i - 1)));
  return average;
}
const RMA = (f: At, n: number) => EMA(f, n, 1 / n);
const ROC = (n: number) => (i: number) => (C(i) / C(i - n) - 1) * 100;
const MID = (n: number) => (i: number) => (MAX(H, n)(i) + MIN(L, n)(i)) / 2;
const TR: At = (i) => Math.max(H(i) - L(i), Math.abs(H(i) - C(i - 1)), Math.abs(L(i) - C(i - 1)));
/**
 * The first candle has no close before it, so TR would be NaN there; its own height takes the
 * place.
 */
const ATR = (n: number) => RMA((i) => (i === 0 ? H(0) - L(0) : TR(i)), n);
const move: At = (i) => C(i) - C(i - 1);
/**
 * Leaves out place 0, where there is no move yet. The list is then empty and the sum is the 0
 * given to `reduce`.
 */
const sinceSecond = (f: At) => (i: number) => last(f, i, i).reduce((a, b) => a + b, 0);

/**
 * The first change is at place 1, so a length of 14 has its first value at place 14. Without any
 * loss the division gives Infinity and the result is 100.
 */
function RSI(f: At, n: number): At {
  const gain = RMA((i) => Math.max(f(i) - f(i - 1), 0), n);
  const loss = RMA((i) => Math.max(f(i - 1) - f(i), 0), n);
  return (i) => 100 - 100 / (1 + gain(i) / loss(i));
}

function TSI(long: number, short: number): At {
  const [net, all] = [move, (i: number) => Math.abs(move(i))].map((f) => EMA(EMA(f, long), short));
  return (i) => (100 * net(i)) / all(i);
}

function bands(basis: At, unit: At) {
  return {upper: (i: number) => basis(i) + 2 * unit(i), basis, lower: (i: number) => basis(i) - 2 * unit(i)};
}

function withBars(line: At, n: number) {
  const signal = EMA(line, n);
  return {line, signal, bars: (i: number) => line(i) - signal(i)};
}

/** Worked in prices times the direction, so that one rule serves both. */
function sar(): At {
  const stops = [NaN];
  let way = C(1) >= C(0) ? 1 : -1;
  // In a falling market prices are negated: a low of 95 counts as -95 ahead, a high of 105 as -105
  // behind. A better price is then the larger one both ways.
  const ahead: At = (i) => (way > 0 ? H(i) : -L(i));
  const behind: At = (i) => (way > 0 ? L(i) : -H(i));
  let [stop, best, records] = [behind(0), ahead(0), 1];
  for (let i = 1; i < COUNT; i++) {
    // Uses the best price and the count of records up to the candle before, so it must run before
    // this candle is looked at. From the tenth record on the factor stays at 0.2.
    if (i > 1) stop = Math.min(stop + Math.min(records, 10) * 0.02 * (best - stop), behind(i - 1), behind(i - 2));
    // Comes before the test for a reversal, since the new stop is the best price of the old trend
    // with this candle included.
    if (ahead(i) > best) [best, records] = [ahead(i), records + 1];
    if (behind(i) < stop) {
      way = -way;
      // `way` has already turned, so `ahead` reads the other end of the candle, and the old best
      // price needs its sign changed.
      [stop, best, records] = [-best, ahead(i), 1];
    }
    stops.push(way * stop);
  }
  return (i) => stops[i];
}

function superTrend(): Record<string, At> {
  const range = ATR(10);
  const lower: At = remembered((i) => {
    const basic = (H(i) + L(i)) / 2 - 3 * range(i);
    // Comparisons with NaN are false, so the first band with a range is taken as it is.
    return basic <= lower(i - 1) && C(i - 1) >= lower(i - 1) ? lower(i - 1) : basic;
  });
  const upper: At = remembered((i) => {
    const basic = (H(i) + L(i)) / 2 + 3 * range(i);
    return basic >= upper(i - 1) && C(i - 1) <= upper(i - 1) ? upper(i - 1) : basic;
  });
  // Between the bands the trend goes on. Before there are bands it falls back to -1, which is the
  // falling start.
  const trend: At = remembered((i) => (C(i) > upper(i) ? 1 : C(i) < lower(i) ? -1 : trend(i - 1) || -1));
  return {up: (i) => (trend(i) > 0 ? lower(i) : NaN), down: (i) => (trend(i) < 0 ? upper(i) : NaN)};
}

function directional(): Record<string, At> {
  const up: At = (i) => H(i) - H(i - 1);
  const down: At = (i) => L(i - 1) - L(i);
  // Takes TR without the replacement for the first candle, so that the range starts at place 1
  // together with the moves.
  const range = RMA(TR, 14);
  const [plus, minus] = [
    [up, down],
    [down, up],
  ].map(([own, other]): At => {
    // Counts a move if it is upwards in its own direction and larger than the opposite one. Equal
    // moves count for neither side.
    const smooth = RMA((i) => Math.max(own(i), 0) * Number(own(i) > other(i)), 14);
    return (i) => (100 * smooth(i)) / range(i);
  });
  return {plus, minus, adx: RMA((i) => (100 * Math.abs(plus(i) - minus(i))) / (plus(i) + minus(i)), 14)};
}

/**
 * Closes of 5, 6, 7, 7, 6 give 0, 1, 2, 0, -1. A turn drops the old run instead of counting it
 * down.
 */
const streak: At = remembered((i) =>
  move(i) > 0 ? Math.max(streak(i - 1), 0) + 1 : move(i) < 0 ? Math.min(streak(i - 1), 0) - 1 : 0,
);
/**
 * Counts how many of the 100 changes before this one are smaller, which is already a percentage.
 * The limit is needed because a comparison with NaN is false and would lower the count instead of
 * making it NaN.
 */
const rank: At = (i) => (i < 101 ? NaN : last(ROC(1), 100, i - 1).filter((old) => old < ROC(1)(i)).length);
const [rsi3, streakRsi, rsi14] = [RSI(C, 3), RSI(streak, 2), RSI(C, 14)];
const K = SMA((i) => (100 * (C(i) - MIN(L, 9)(i))) / (MAX(H, 9)(i) - MIN(L, 9)(i)), 3);
const rsiK = SMA((i) => (100 * (rsi14(i) - MIN(rsi14, 14)(i))) / (MAX(rsi14, 14)(i) - MIN(rsi14, 14)(i)), 3);
const typical: At = (i) => (H(i) + L(i) + C(i)) / 3;
const gap: At = (i) => SMA(C, 10)(i) - SMA(C, 30)(i);
const [ema12, ema26] = [EMA(C, 12), EMA(C, 26)];
const kst: At = (i) =>
  SMA(ROC(10), 10)(i) + 2 * SMA(ROC(15), 10)(i) + 3 * SMA(ROC(20), 10)(i) + 4 * SMA(ROC(30), 15)(i);

/**
 * The outer keys must be the names in the catalogue, the inner ones the keys that `calculate`
 * returns.
 */
const BY_THE_BOOK: Record<string, Record<string, At>> = {
  Volume: {volume: V},
  'MA Cross': {fast: SMA(C, 10), slow: SMA(C, 30), cross: (i) => (gap(i) * gap(i - 1) < 0 ? SMA(C, 30)(i) : NaN)},
  'Moving Average Triple': {fast: EMA(C, 6), medium: ema12, slow: EMA(C, 20)},
  'Bollinger Bands': bands(SMA(C, 20), (i) => Math.sqrt(SMA((j) => C(j) ** 2, 20)(i) - SMA(C, 20)(i) ** 2)),
  'Keltner Channels': bands(EMA(C, 20), ATR(10)),
  'Donchian Channels': {upper: MAX(H, 20), basis: MID(20), lower: MIN(L, 20)},
  'Price Channel': {upper: (i) => MAX(H, 20)(i - 1), basis: (i) => MID(20)(i - 1), lower: (i) => MIN(L, 20)(i - 1)},
  'Parabolic SAR': {sar: sar()},
  SuperTrend: superTrend(),
  'Ichimoku Cloud': {
    conversion: MID(9),
    base: MID(26),
    // Runs past the last candle for the final 26 places, which are therefore missing.
    lagging: (i) => C(i + 26),
    spanA: (i) => (MID(9)(i - 26) + MID(26)(i - 26)) / 2,
    spanB: (i) => MID(52)(i - 26),
  },
  MACD: withBars((i) => ema12(i) - ema26(i), 9),
  Stochastic: {k: K, d: SMA(K, 3), j: (i) => 3 * K(i) - 2 * SMA(K, 3)(i)},
  'Connors RSI': {line: (i) => (rsi3(i) + streakRsi(i) + rank(i)) / 3},
  'Stochastic RSI': {k: rsiK, d: SMA(rsiK, 3)},
  'Commodity Channel Index': {
    // The average is that of place `i` for all 20 distances, not the one each candle had at its
    // own place.
    line(i) {
      const average = SMA(typical, 20)(i);
      return (typical(i) - average) / (0.015 * SMA((j) => Math.abs(typical(j) - average), 20)(i));
    },
  },
  'Williams %R': {line: (i) => (-100 * (MAX(H, 14)(i) - C(i))) / (MAX(H, 14)(i) - MIN(L, 14)(i))},
  'Rate Of Change': {line: ROC(12)},
  'On Balance Volume': {line: sinceSecond((i) => (move(i) > 0 ? V(i) : move(i) < 0 ? -V(i) : 0))},
  'Price Volume Trend': {line: sinceSecond((i) => (V(i) * move(i)) / C(i - 1))},
  'Directional Movement': directional(),
  'Average True Range': {line: ATR(14)},
  'Ease Of Movement': {line: SMA((i) => (MID(1)(i) - MID(1)(i - 1)) / (V(i) / 10000 / (H(i) - L(i))), 14)},
  'Chaikin Money Flow': {
    // Weighs volume by where the close lies: 1 at the high, -1 at the low. A high of 12, a low of
    // 10 and a close of 11.5 give 0.5.
    line: (i) => SUM((j) => (V(j) * (2 * C(j) - H(j) - L(j))) / (H(j) - L(j)), 20)(i) / SUM(V, 20)(i),
  },
  'True Strength Index': {line: TSI(25, 13), signal: EMA(TSI(25, 13), 13)},
  'SMI Ergodic Indicator/Oscillator': withBars(TSI(20, 5), 5),
  'Know Sure Thing': {line: kst, signal: SMA(kst, 9)},
};

describe.each([...STUDIES])('%s', (name, {calculate}) => {
  test('has the values of its definition, and none before there are enough candles', () => {
    const series = calculate(CANDLES);
    expect(Object.keys(series).sort()).toEqual(Object.keys(BY_THE_BOOK[name]).sort());
    for (const [key, values] of Object.entries(series)) {
      const wanted = Array.from({length: COUNT + (key.startsWith('span') ? 26 : 0)}, (_, i) =>
        BY_THE_BOOK[name][key](i),
      );
      // Keeps a definition that is NaN throughout from agreeing with a study that is empty
      // throughout.
      expect(wanted.some(Number.isFinite)).toBe(true);
      // The key is part of the comparison so that a failure names its series.
      expect({[key]: values}).toEqual({
        [key]: wanted.map((value) => (isNaN(value) ? undefined : expect.closeTo(value, 6))),
      });
    }
  });

  test('bears flat prices without volume, one candle and none', () => {
    // Makes heights, moves and volumes 0, and with them many divisors. As 0.1 has no exact binary
    // form, sums of it may also be off by a rounding error.
    const flat = CANDLES.map(({timestamp}) => ({timestamp, open: 0.1, high: 0.1, low: 0.1, close: 0.1, volume: 0}));
    const values = [flat, flat.slice(0, 1), []].flatMap((candles) => Object.values(calculate(candles)).flat());
    const drawn = values.filter((value) => value !== undefined);
    expect(drawn.length).toBeGreaterThan(0);
    // Written as a negation so that NaN fails as well as Infinity.
    expect(drawn.filter((value) => !(Math.abs(value) <= 100))).toEqual([]);
  });
});

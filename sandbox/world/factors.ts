/** What a signal condition can test: an indicator, a rule for leaving, or a pattern of candles. */
export interface FactorRow {
  id: number;
  signal_id: number;
  des: string;
  /** 2 pattern, 3 indicator. */
  kind: number;
  /** 0 entry and exit, 1 entry only, 2 exit only. */
  adapt: number;
  cutloss: number;
  strength: number;
  global_strategy: number;
  defaults: Record<string, number | string | boolean>;
}

type Defaults = FactorRow['defaults'];

const BOTH = 0;
const ENTRY = 1;
const EXIT = 2;

/** Id, name, where it may stand, stop-loss, and its parameters. */
const INDICATORS: [number, string, number, number, Defaults][] = [
  [1, 'DMA', BOTH, 0, {fastest: 2, slowest: 30, fastLength: 12, slowLength: 26}],
  [2, 'UltMACD', BOTH, 0, {fastLength: 12, slowLength: 26, length: 9}],
  [3, 'UltMomentum', ENTRY, 0, {lengthBB: 15, multBB: 2, lengthKC: 17, multKC: 1.5}],
  [4, 'Profit', EXIT, 0, {percentage: 3}],
  [5, 'StopLoss', EXIT, 1, {percentage: 3}],
  [6, 'TrailingLoss', EXIT, 1, {percentage: 2}],
  [8, 'SuperTrend', BOTH, 0, {length: 10, mult: 3}],
  [9, 'BollingerBands', BOTH, 0, {length: 20, mult: 2}],
  [10, 'Donchian', BOTH, 0, {length: 20}],
  [11, 'Keltner', BOTH, 0, {length: 20, mult: 2}],
  [13, 'StopAndReverse', BOTH, 0, {inStartValue: 0.02, inAcceleration: 0.02, inMaximum: 0.2}],
  [14, 'MACD', BOTH, 0, {inFastPeriod: 12, inSlowPeriod: 26, inSignalPeriod: 9}],
  [15, 'StopByTime', EXIT, 0, {timeout: 24}],
  [16, 'RSI', BOTH, 0, {length: 14, long: 30, short: 70}],
  [17, 'OBV', BOTH, 0, {fastLength: 10, slowLength: 30}],
  [18, 'ATRBreakout', ENTRY, 0, {length: 14, mult: 2}],
  [70, 'ChandelierExit', EXIT, 1, {lookback_period: 22, atr_period: 22, mult: 3}],
  [84, 'StochRSI', BOTH, 0, {rsi_length: 14, stoch_length: 14, smooth_k: 3, smooth_d: 3}],
];

/** Patterns with their strength. Their names may hold blanks. */
const PATTERNS: [number, string, number][] = [
  [1005, 'Piercing', 2],
  [1012, 'Doji', 0],
  [1013, 'Three Black Crows', 2],
  [1014, 'ThreeWhiteSoldiers', 2],
  [1015, 'BullishEngulfing', 2],
  [1016, 'BearishEngulfing', 2],
  [1001, 'TwoCrows', 1],
  [1022, 'Hammer', 2],
];

const GLOBAL = new Set([8, 11, 13]);

export const FACTORS: readonly FactorRow[] = [
  ...INDICATORS.map(([signal_id, des, adapt, cutloss, defaults]) => ({
    id: signal_id,
    signal_id,
    des,
    kind: 3,
    adapt,
    cutloss,
    strength: 0,
    global_strategy: GLOBAL.has(signal_id) ? 1 : 0,
    defaults,
  })),
  ...PATTERNS.map(([signal_id, des, strength]) => ({
    id: signal_id,
    signal_id,
    des,
    kind: 2,
    adapt: BOTH,
    cutloss: 0,
    strength,
    global_strategy: 0,
    defaults: {},
  })),
];

export const factorNamed = (des: unknown) => FACTORS.find((row) => row.des === des);

/** Range of a parameter, by its name and usual value. */
function descriptor(name: string, value: number | string | boolean) {
  const whole = Number.isInteger(value) && !name.startsWith('mult');
  if (name === 'percentage') return {name, type: 'percent', min: 0.1, max: 100, step: 0.1};
  if (name === 'timeout') return {name, type: 'periodtime', min: 1, max: 1000, step: 1};
  if (whole) return {name, type: 'int', min: 1, max: 500, step: 1};
  return {name, type: 'float', min: 0.01, max: 20, step: Number(value) < 1 ? 0.01 : 0.1};
}

export function factorRecord({defaults, ...row}: FactorRow) {
  return {
    ...row,
    status: 0,
    detail: '',
    image: '',
    video: '',
    min_candles: 100,
    orderCount: 1,
    period: '1m',
    created_at: 0,
    updated_at: 0,
    default_parameters: JSON.stringify(defaults),
    parameters_range: JSON.stringify(Object.entries(defaults).map(([name, value]) => descriptor(name, value))),
  };
}

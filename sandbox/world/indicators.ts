/** The indicators of the catalogue, and how each of their parameters is edited. */

export interface Parameter {
  /**
   * Rulers refer to a parameter by this name: the `ruler` and `visibleRuler` strings of DMA spell
   * it out, so renaming one means changing those strings too.
   */
  name: string;
  /** The value that it starts with. */
  usual: unknown;
  type: string;
  /** Range, choices and rules, under the names that the app reads. */
  [detail: string]: unknown;
}

export interface Indicator {
  /** The catalogue's own number; conditions name the indicator by `signal_id`. */
  id: number;
  /**
   * Not the same number as `id`, and the two do not run in parallel: DMA has id 40 and signal_id
   * 1, UltMACD has id 38 and signal_id 2.
   */
  signal_id: number;
  des: string;
  /** 1 entry only, 2 exit only. */
  adapt?: number;
  /**
   * Set on StopLoss, TrailingLoss and ChandelierExit, which are exit only as well.
   */
  cutloss?: number;
  global_strategy?: number;
  /** 1 delisted. */
  status?: number;
  /** A comparison of two parameters that must hold. */
  ruler?: string;
  /**
   * Where there is a `ruler`, it compares two of these by name, and their start values satisfy it:
   * DMA starts with slowLength 26 over fastLength 12.
   */
  parameters: Parameter[];
}

/**
 * Makes a builder for one type of parameter. The later spread wins, so `more` overrides the range
 * and even the type: `timeout` in StopByTime is built by `int` but ends with type 'periodtime',
 * min 1, max 1000 and step 1. The spreads are shallow, so a `values` list is one array shared by
 * the parameters built from it; changing it in place would change them all.
 */
const ofType =
  (type: string, range: object = {}) =>
  (name: string, usual: unknown, more: object = {}): Parameter => ({name, usual, type, ...range, ...more});

const int = ofType('int', {min: 1, max: 500, step: 1});
const float = ofType('float', {min: 0.1, max: 20, step: 0.1});
/**
 * The lower bound of 0.01 does not admit 0, so `inOffsetOnReverse`, which starts at 0, passes its
 * own min.
 */
const fine = ofType('float', {min: 0.01, max: 1, step: 0.01});
const percent = ofType('percent', {min: 0.1, max: 100, step: 0.1});
const bool = ofType('bool');
/**
 * Has no range of its own, so the caller has to pass `values`, as with AVERAGES and SOURCES.
 */
const choice = ofType('string');
/**
 * A `values` in `more` replaces this list as a whole and is not merged with it, so CHANNEL drops
 * 11 and 12. A replacement has to keep 10, the value that the triggers start with.
 */
const trigger = ofType('trigger', {values: [10, 11, 12]});
/** A figure that the service works out, which is only shown. */
const shownPrice = (name: string, more?: object) => ofType('price', {read: 1})(name, 0, more);

/** A change of the parameter asks for new suggestions. */
const ASKS = {autoAiParameters: 1};
/**
 * 'KAMA' is also spelled out in the `visibleRuler` of `fastest` and `slowest` in DMA, so it has to
 * change there too.
 */
const AVERAGES = {values: ['SMA', 'EMA', 'WMA', 'DEMA', 'HMA', 'RMA', 'KAMA']};
const SOURCES = {values: ['c', 'h', 'l', 'hl2', 'hlc3', 'ohlc4']};
const CHANNEL = {values: [10, 31, 32, 41, 42]};
/**
 * Used for the `adapt` of a whole indicator and also for the `scene` of a single parameter, such
 * as `extreme` in MACD.
 */
const ENTRY = 1;
const EXIT = 2;

const triggers = (more?: object) => [trigger('trigger_enter', 10, more), trigger('trigger_exit', 10, more)];
/**
 * A function and not a constant, so that each indicator gets parameter objects of its own.
 */
const bands = () => [shownPrice('upper'), shownPrice('lower')];

/**
 * Kept in rising order of `signal_id`, with gaps, so a position in the array says nothing about
 * either number and a lookup has to compare the field. `readonly` guards the array itself; the
 * entries and their parameter lists can still be written to.
 */
export const INDICATORS: readonly Indicator[] = [
  {
    id: 40,
    signal_id: 1,
    des: 'DMA',
    ruler: 'slowLength > fastLength',
    parameters: [
      choice('type', 'KAMA', {...AVERAGES, ...ASKS}),
      int('fastLength', 12, {values: [5, 9, 12, 20]}),
      int('slowLength', 26, {values: [26, 50, 100, 200]}),
      int('fastest', 2, {visibleRuler: 'type == "KAMA"'}),
      int('slowest', 30, {visibleRuler: 'type == "KAMA"'}),
      ...triggers(),
    ],
  },
  {
    id: 38,
    signal_id: 2,
    des: 'UltMACD',
    ruler: 'fastLength < slowLength',
    parameters: [int('fastLength', 12), int('slowLength', 26), int('length', 9), bool('extreme', false)],
  },
  {
    id: 39,
    signal_id: 3,
    des: 'UltMomentum',
    adapt: ENTRY,
    parameters: [int('lengthBB', 15), float('multBB', 2), int('lengthKC', 17), float('multKC', 1.5)],
  },
  {
    id: 41,
    signal_id: 4,
    des: 'Profit',
    adapt: EXIT,
    parameters: [
      percent('percentage', 3, {type: 'complexpercent', priceAxis: 1}),
      int('length', 14, ASKS),
      float('mult', 3, ASKS),
    ],
  },
  {id: 42, signal_id: 5, des: 'StopLoss', adapt: EXIT, cutloss: 1, parameters: [percent('percentage', 3)]},
  {id: 43, signal_id: 6, des: 'TrailingLoss', adapt: EXIT, cutloss: 1, parameters: [percent('percentage', 2)]},
  {
    id: 44,
    signal_id: 8,
    des: 'SuperTrend',
    global_strategy: 1,
    parameters: [int('length', 10, ASKS), float('mult', 3, ASKS)],
  },
  {
    id: 45,
    signal_id: 9,
    des: 'BollingerBands',
    parameters: [
      int('length', 20, ASKS),
      float('mult', 2, ASKS),
      choice('source', 'c', SOURCES),
      trigger('trigger_enter', 10, CHANNEL),
      ...bands(),
    ],
  },
  {id: 46, signal_id: 10, des: 'Donchian', parameters: [int('length', 20, ASKS), ...bands()]},
  {
    id: 47,
    signal_id: 11,
    des: 'Keltner',
    global_strategy: 1,
    parameters: [int('length', 20, ASKS), float('mult', 2, ASKS), trigger('trigger_enter', 10, CHANNEL), ...bands()],
  },
  {
    id: 48,
    signal_id: 13,
    des: 'StopAndReverse',
    global_strategy: 1,
    parameters: [
      fine('inStartValue', 0.02),
      fine('inAcceleration', 0.02, ASKS),
      fine('inMaximum', 0.2, ASKS),
      fine('inOffsetOnReverse', 0, {min: 0, dispaly: 1}),
      shownPrice('SAR', {keyRuler: 1}),
    ],
  },
  {
    id: 49,
    signal_id: 14,
    des: 'MACD',
    ruler: 'inSlowPeriod > inFastPeriod',
    parameters: [
      int('inFastPeriod', 12),
      int('inSlowPeriod', 26),
      int('inSignalPeriod', 9),
      bool('extreme', false, {scene: ENTRY}),
    ],
  },
  {
    id: 50,
    signal_id: 15,
    des: 'StopByTime',
    adapt: EXIT,
    parameters: [int('timeout', 24, {type: 'periodtime', max: 1000})],
  },
  {
    id: 51,
    signal_id: 16,
    des: 'RSI',
    parameters: [int('length', 14), int('long', 30, {max: 100}), int('short', 70, {max: 100})],
  },
  {id: 52, signal_id: 17, des: 'OBV', parameters: [int('fastLength', 10), int('slowLength', 30)]},
  {id: 53, signal_id: 18, des: 'ATRBreakout', adapt: ENTRY, parameters: [int('length', 14), float('mult', 2)]},
  {
    id: 54,
    signal_id: 27,
    des: 'PriceSwing',
    adapt: ENTRY,
    parameters: [
      bool('trend_following', false),
      bool('auto_adjust', false),
      int('length', 14, {visibleRuler: 'auto_adjust == true', ...ASKS}),
      percent(
        'price_swing',
        [
          {swing: 1.5, auto_adjust: false},
          {swing: 2, auto_adjust: false},
        ],
        {type: 'priceswing', readRuler: 'auto_adjust == true', ...ASKS},
      ),
    ],
  },
  {id: 55, signal_id: 33, des: 'PVT', status: 1, parameters: [int('fastLength', 10), int('slowLength', 30)]},
  {
    id: 56,
    signal_id: 35,
    des: 'Price',
    parameters: [
      // Its `max` is a multiple of the last price.
      {name: 'price', usual: 0, type: 'pricefixed', min: 0, max: 2, minop: '<='},
      ...triggers({values: [10, 11, 12, 21, 22]}),
    ],
  },
  {
    id: 57,
    signal_id: 70,
    des: 'ChandelierExit',
    adapt: EXIT,
    cutloss: 1,
    parameters: [int('lookback_period', 22), int('atr_period', 22), float('mult', 3)],
  },
  {
    id: 58,
    signal_id: 82,
    des: 'ElliottWave',
    parameters: [
      int('length', 10),
      {name: 'fib_levels', usual: [0.382, 0.5, 0.618], type: 'arrayfloat', min: 0, max: 5, step: 0.001},
      {name: 'direction', usual: 0, type: 'int', read: 1, reflectKey: 'ElliottWave_direction'},
    ],
  },
  {
    id: 59,
    signal_id: 84,
    des: 'StochRSI',
    parameters: [
      int('rsi_length', 14),
      int('stoch_length', 14),
      int('smooth_k', 3),
      int('smooth_d', 3),
      trigger('trigger', 10, {label: 'StochRSI_trigger_enter', scene: ENTRY}),
    ],
  },
];

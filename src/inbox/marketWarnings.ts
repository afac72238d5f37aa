/** The market warnings that a user can subscribe to, with their defaults. */
import {SIGNAL_PEROID, SIGNAL_TYPE, STRATEGY_DIRECTION_TYPE, TV_SIGNAL_PEROID} from '../core/tables/enums';
import {VOSubscribeWarning, WarningType} from '../model/infoRecords';

export const WARNING_COINS = [
  'BTC',
  'ETH',
  'BNB',
  'XRP',
  'ADA',
  'SOL',
  'DOT',
  'DOGE',
  'AVAX',
  'MATIC',
  'SHIB',
  'UNI',
  'TRX',
  'ETC',
  'LTC',
  'LINK',
  'NEAR',
  'XMR',
  'XLM',
  'BCH',
] as const;
/**
 * Sets the order of the rows in upDownWarnings. Its first coin is also the default symbol in
 * namedWarnings: with BTC in front that is BTCUSDT. Each coin here is also in WARNING_COINS.
 */
export const UP_DOWN_COINS = ['BTC', 'ETH', 'BNB', 'XRP', 'ADA', 'SOL', 'DOT', 'DOGE', 'MATIC', 'UNI'] as const;
export const WARNING_INDICATORS = ['MACD', 'KDJ', 'EMA', 'MA', 'BOLL', 'RSI'] as const;

/**
 * The same four periods in the same order as WARNING_CHART_PERIODS, which takes them from another
 * enum. H4, the default in namedWarnings, is one of them.
 */
export const WARNING_PERIODS = [SIGNAL_PEROID.M30, SIGNAL_PEROID.H1, SIGNAL_PEROID.H4, SIGNAL_PEROID.D1] as const;
export const WARNING_CHART_PERIODS = [
  TV_SIGNAL_PEROID.M30,
  TV_SIGNAL_PEROID.H1,
  TV_SIGNAL_PEROID.H4,
  TV_SIGNAL_PEROID.D1,
] as const;

export interface IntervalWarning {
  name: string;
  /**
   * Comma-separated numbers in one string. How many there are depends on the indicator: three for
   * MACD, two for MA, one for RSI.
   */
  mparm: string;
  direction: STRATEGY_DIRECTION_TYPE;
  url: string;
}
export const INTERVAL_WARNINGS: readonly IntervalWarning[] = [
  {name: 'MACD', mparm: '12,26,9', direction: STRATEGY_DIRECTION_TYPE.TREND, url: 'ma-indicator'},
  {name: 'KDJ', mparm: '9,3,3', direction: STRATEGY_DIRECTION_TYPE.TREND, url: 'kdj-indicator'},
  {name: 'MA', mparm: '120,250', direction: STRATEGY_DIRECTION_TYPE.TREND, url: 'ma-indicator'},
  {name: 'BOLL', mparm: '20,2', direction: STRATEGY_DIRECTION_TYPE.SIDEWAYS, url: 'boll-indicator'},
  {name: 'RSI', mparm: '24', direction: STRATEGY_DIRECTION_TYPE.SIDEWAYS, url: 'rsi-indicator'},
];

export interface ShapeWarning {
  name: string;
  l: SIGNAL_TYPE;
  url: string;
}
export const SHAPE_WARNINGS: readonly ShapeWarning[] = [
  {name: 'LUS', l: SIGNAL_TYPE.UP, url: 'long-upper-shadow-patterns'},
  {name: 'LLS', l: SIGNAL_TYPE.DOWN, url: 'long-lower-shadow-patterns/'},
  {name: 'TWS', l: SIGNAL_TYPE.STRONGE, url: 'three-white-soldiers-patterns'},
  {name: 'TBC', l: SIGNAL_TYPE.LEAK, url: 'three-black-crows-patterns'},
  {name: 'BH', l: SIGNAL_TYPE.SHOCKUP, url: 'engulfing-bullish-patterns'},
  {name: 'EH', l: SIGNAL_TYPE.SHOCKDOWN, url: 'engulfing-bearish-patterns'},
];

/**
 * Fields left out keep the values that a new record starts with. The subscribed records themselves
 * aren't changed.
 */
const warning = (fields: Partial<VOSubscribeWarning>) => Object.assign(new VOSubscribeWarning(), fields);

/** One row for each coin, with the volatility of the user's own subscription. */
export const upDownWarnings = (subscribed: VOSubscribeWarning[]): VOSubscribeWarning[] =>
  UP_DOWN_COINS.map((coin) => {
    const symbol = `${coin}USDT`;
    // The first match counts, and just its atr is taken over; a coin without a match gets 0.
    const own = subscribed.find((each) => each.type === WarningType.UpDow && each.symbol === symbol);
    return warning({symbol, atr: own?.atr ?? 0});
  });

/** One row for each name of a table, as subscribed or with the defaults. */
export const namedWarnings = (
  table: readonly {name: string}[],
  type: WarningType,
  subscribed: VOSubscribeWarning[],
): VOSubscribeWarning[] =>
  table.map(({name}) => {
    // Type and name must both match, so a renamed table entry falls back to the defaults: H4,
    // BTCUSDT and switch 0. The ?? fills in for null and undefined alone, so a subscribed value of
    // 0 stays. A subscription whose name isn't in the table yields no row.
    const own = subscribed.find((each) => each.type === type && each.name === name);
    return warning({
      name,
      period: own?.period ?? SIGNAL_PEROID.H4,
      symbol: own?.symbol ?? `${UP_DOWN_COINS[0]}USDT`,
      switch: own?.switch ?? 0,
    });
  });

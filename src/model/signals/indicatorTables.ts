/**
 * The vocabulary that the signal features share with the service: identifiers and names of indicators
 * and candlestick patterns, and the constant lists of the signal screens. Odd spellings are the service's.
 */
import {StrategyID, StrategyType} from '../../core/tables/enums';

/** Identifier to name. Patterns stand above 1000. */
export const signal_indicator_get_default_params_map: Readonly<Record<number, string | undefined>> = {
  1: 'DMA',
  2: 'UltMACD',
  3: 'UltMomentum',
  4: 'Profit',
  5: 'StopLoss',
  6: 'TrailingLoss',
  8: 'SuperTrend',
  9: 'BollingerBands',
  10: 'Donchian',
  11: 'Keltner',
  13: 'StopAndReverse',
  14: 'MACD',
  15: 'StopByTime',
  16: 'RSI',
  17: 'OBV',
  18: 'ATRBreakout',
  19: 'WaveTrend',
  20: 'BBTrend',
  21: 'Momentum',
  22: 'SingleMovingAverage',
  23: 'FibRetracement',
  25: 'PivotPoint',
  27: 'PriceSwing',
  28: 'Candlestick',
  29: 'CandlePattern',
  31: 'ADX',
  33: 'PVT',
  35: 'Price',
  70: 'ChandelierExit',
  72: 'TrailFlip',
  74: 'ADXDI',
  76: 'SpikeReversal',
  78: 'DI',
  80: 'DM',
  82: 'ElliottWave',
  84: 'StochRSI',
  1001: 'TwoCrows',
  1002: 'StickSandwich',
  1003: 'ThreeStarsInSouth',
  1004: 'MatchingLow',
  1005: 'Piercing',
  1006: 'ConcealBabySwallow',
  1007: 'BreakAway',
  1008: 'AbandonedBaby',
  1009: 'ClosingMarubozu',
  1010: 'ThreeOutside',
  1011: 'ThreeInside',
  1012: 'Doji',
  1013: 'ThreeBlackCrows',
  1014: 'ThreeWhiteSoldiers',
  1015: 'BullishEngulfing',
  1016: 'BearishEngulfing',
  1017: 'DragonflyDoji',
  1018: 'GravestoneDoji',
  1019: 'EveningStar',
  1020: 'MorningStar',
  1021: 'InvertedHammer',
  1022: 'Hammer',
  1023: 'ThreeLineStrike',
  1024: 'AdvanceBlock',
  1025: 'BeltHold',
  1026: 'DojiStar',
  1028: 'HangingMan',
  1029: 'ShootingStar',
};

/** The identifiers that code refers to by name. */
export enum INDICATORID {
  DMA = 1,
  UltMACD = 2,
  UltMomentum = 3,
  Profit = 4,
  StopLoss = 5,
  TrailingLoss = 6,
  SuperTrend = 8,
  BollingerBands = 9,
  Donchian = 10,
  Keltner = 11,
  StopAndReverse = 13,
  MACD = 14,
  StopByTime = 15,
  RSI = 16,
  OBV = 17,
  ATRBreakout = 18,
  ChandelierExit = 70,
}

/** Orders of the signal lists: DOWN puts the smallest first, UP the largest. */
export enum SIGNAL_SORT_TYPE {
  InitValue = -1,
  WIN_RATE_DOWN = 0,
  WIN_RATE_UP = 1,
  MAX_DRAWDOWN_DOWN = 2,
  MAX_DRAWDOWN_UP = 3,
  ROI_DOWN = 4,
  ROI_UP = 5,
  PROFIT_FACTOR_DOWN = 6,
  PROFIT_FACTOR_UP = 7,
}

/** Events by which the signal screens talk to each other. */
export const EVENTNAME = {
  ON_REMOVE_HARDWAREBACKPRESS: 'on_remove_hardwareBackPress',
  HARDWAREBACKPRESS: 'hardwareBackPress',
  ON_OPEN_SIGNALD_RAWER: 'on_open_signal_drawer',
  ON_CLOSE_SIGNALD_RAWER: 'on_close_signal_drawer',
  ON_TOGGLE_SIGNALD_RAWER: 'on_toggle_signal_drawer',
  ON_CHOOSE_SYMBOLS_OPEN: 'on_choose_symbols_open',
  ON_BOTTOM_NAV_JUMPTO: 'on_bottom_nav_jumpTo',
  ON_ADD_SIGNAL: 'on_add_signal',
} as const;

/** K-line periods of signals and signal robots. */
export const signalPeriodArr = ['1m', '5m', '15m', '30m', '1h', '2h', '4h', '8h', '12h', '1d'] as const;
export const initialPeriod = '30m';

/** Lengths of a back-test in days. */
export const selectTimeArr = [7, 15, 30, 60, 90, 120, 180, 360] as const;

/** The time filter of the signal log in days. */
export const RECORD_TIME_SELECTOR = [3, 7, 30, 90] as const;

export const backTestCountDownNum = 3;

/** The `stopKind` of a signal whose symbol is delisted. Every kind above `SIGNAL_STOPPED` counts as stopped. */
export const SIGNAL_DELISTED = 109;
export const SIGNAL_STOPPED = 100;

/** The page that the my-signal tabs open first. */
export const mySignalInitialPage = 'MyIndicator';

/** What a new signal or signal robot starts with. */
export const initialSymbol = 'BTCUSDT';
export const initialEntryFactorId: number = INDICATORID.UltMACD;
export const initialExitFactorId: number = INDICATORID.TrailingLoss;

/** Order kinds of signal trades and their text keys. */
export const signal_indicators_log_orderkind_map: Readonly<Record<number, string | undefined>> = Object.fromEntries(
  Array.from({length: 12}, (_, index) => [201 + index, `tradeing_log_kind${201 + index}`]),
);

/** The order kinds that close all or part of a position. */
export const sellKind: readonly number[] = [
  1, 4, 6, 16, 8, 9, 7, 12, 15, 53, 54, 205, 206, 207, 208, 209, 210, 211, 212,
];

/** The kinds of the two signal bots to their strategy ids, and back. */
export const signal_id_kind_map: Readonly<Record<number, number | undefined>> = {
  [StrategyType.StrategySignalBot]: StrategyID.SignalBot,
  [StrategyType.StrategySignalBotSpot]: StrategyID.SignalBotSpot,
  [StrategyID.SignalBot]: StrategyType.StrategySignalBot,
  [StrategyID.SignalBotSpot]: StrategyType.StrategySignalBotSpot,
};

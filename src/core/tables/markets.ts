import {PlatformApi} from './platformApi';

/** The side tabs of the global strategy page. */
export const STRATEGY_TYPEACTION = {
  SAME: 'same',
  OPPOSITE: 'opposite',
} as const;
export type STRATEGY_TYPEACTION = (typeof STRATEGY_TYPEACTION)[keyof typeof STRATEGY_TYPEACTION];

/** Actions of the global strategy. */
export const STRATEGY_ACTION = {
  ActionNone: 'none',
  ActionMultiplier: 'multiplier',
  ActionTarget: 'target',
  ActionPause: 'pause',
  ActionRestart: 'restart',
} as const;
export type STRATEGY_ACTION = (typeof STRATEGY_ACTION)[keyof typeof STRATEGY_ACTION];

/** Kinds of market price pages, as numbers; `MARKET_TYPE` names the pages by text. */
export enum MARKET_PAGE_TYPE {
  MyMarket = 0,
  UsdtMarket = 1,
  Hot = 2,
  Search = 3,
  Index = 4,
  Fluctuate = 5,
  ConvergenceHot = 6,
  AllBoard = 7,
  Board = 8,
  Gainer = 9,
  Loser = 10,
}

/** Page types of price lists and of the market tabs. */
export const MarketPricePageType = {
  MyMarket: 'MyMarket',
  UsdtMarket: 'UsdtMarket',
  Hot: 'HotMarket',
  Search: 'Search',
  Index: 'Index',
  Fluctuate: 'Fluctuate',
  ConvergenceHot: 'ConvergenceHot',
  AllBoard: 'AllBoard',
  Board: 'Board',
  Gainer: 'Gainer',
  Loser: 'Loser',
  Atr: 'Atr',
  Range: 'Range',
  ConvergenceAtr: 'ConvergenceAtr',
  ConvergenceRange: 'ConvergenceRange',
} as const;
export type MarketPricePageType = (typeof MarketPricePageType)[keyof typeof MarketPricePageType];

export {MarketPricePageType as MARKET_TYPE};

/** The price protection of a martingale bot. There is no value 1. */
export enum PRICE_PROTECT_TYPE {
  HOLDING = 0,
  CLOSE = 2,
  CLEAN = 3,
}

/** Bit numbers within a martingale bot's status. */
export enum STRATEGY_STATUS {
  STATUS_BREAKTHROUGH_LIQUIDATION = 0,
  STATUS_BREAKTHROUGH_HOLDING = 1,
}

export function strategyStatusHas(flags: number, bit: number): boolean {
  return (flags & (1 << bit)) > 0;
}

export function strategyStatusAppend(flags: number, bit: number): number {
  return flags | (1 << bit);
}

export function strategyStatusClose(flags: number, bit: number): number {
  return flags & ~(1 << bit);
}

export enum OHLC_STATUS {
  UNINIT = 0,
  DOWN = 1,
  MOVE = 2,
  UP = 3,
}

/** Chart kinds. There is no value 2. */
export enum CANDLESTICK_CHARTTYPE {
  CANDLESTICKLINE = 1,
  TIMELINE = 3,
}

/** Where the chart page comes from. */
export enum RESORCEMODEL_CHARTTYPE {
  LOCAL = 0,
  REMOTE = 1,
}

/** The bus event that shows the candlestick view, or hides it with {show: false}. */
export const UPDATE_CANDLESTICK = {UPDATE: 'UPDATE'} as const;

/** Studies of the main chart, by their names in the chart page. */
export const CANDLESTICK_BASIC_INDICATORS = {
  VOLUME: 'Volume',
  MA: 'MA Cross',
  EMA: 'Moving Average Triple',
  BOLL: 'Bollinger Bands',
  SAR: 'Parabolic SAR',
  SUPERTREND: 'SuperTrend',
  DC: 'Donchian Channels',
  PC: 'Price Channel',
  KC: 'Keltner Channels',
  ICHIMOKU: 'Ichimoku Cloud',
} as const;

/** Studies below the main chart, by their names in the chart page. */
export const CANDLESTICK_ADVANCED_INDICATORS = {
  MACD: 'MACD',
  KDJ: 'Stochastic',
  RSI: 'Connors RSI',
  STOCHASTICRSI: 'Stochastic RSI',
  CCI: 'Commodity Channel Index',
  WR: 'Williams %R',
  ROC: 'Rate Of Change',
  OBV: 'On Balance Volume',
  DMI: 'Directional Movement',
  EOM: 'Ease Of Movement',
  PVT: 'Price Volume Trend',
  SMIIO: 'SMI Ergodic Indicator/Oscillator',
  KST: 'Know Sure Thing',
  TSI: 'True Strength Index',
  ATR: 'Average True Range',
  CMF: 'Chaikin Money Flow',
} as const;

export {PlatformApi as EXCHANGE_NAME};

const EXCHANGE_CODES = {
  bn: 'binance',
  ok: 'ok',
  by: 'bybit',
  hb: 'huobi',
  kc: 'kucoin',
  gi: 'gateio',
  bg: 'bitget',
  me: 'mexc',
  kr: 'kraken',
};

/** Two-letter exchange codes to exchange ids, and back. */
export const platformMap: Readonly<Record<string, string | undefined>> = {
  ...EXCHANGE_CODES,
  ...Object.fromEntries(Object.entries(EXCHANGE_CODES).map(([code, id]) => [id, code])),
};

/** Market letters to markets, and back; the way back starts from "futures", with its final "s". */
export const spot_future_map: Readonly<Record<string, string | undefined>> = {
  s: 'spot',
  f: 'future',
  spot: 's',
  futures: 'f',
};

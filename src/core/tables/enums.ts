/**
 * The codes that bots, orders, requests and pages share. Most values are the service's own,
 * so numbers and texts never change.
 *
 * Numeric tables are two-way (`StrategyType[2]` is "StrategyGrid"); walk their names with
 * `enumNames`, which keeps the declared order. Text tables map names to texts only.
 */

/** Values of a text table, as a type. */
type ValueOf<Table> = Table[keyof Table];

/** The member names of a two-way table in their declared order. */
export function enumNames<Table extends object>(table: Table): (keyof Table & string)[] {
  return Object.keys(table).filter((name) => Number.isNaN(Number(name))) as (keyof Table & string)[];
}

/** The member values of a two-way table in their declared order. */
export function enumValues<Table extends object>(table: Table): Table[keyof Table][] {
  return enumNames(table).map((name) => table[name]);
}

/**
 * Kinds of bots, with the numbers of the service. Kinds above FUTURE_VALUE trade futures, kinds below it trade spot.
 * Those above 200, and 51 to 56, follow signals. The type check names the tables that lack a new kind.
 */
export enum StrategyType {
  StrategyGrid = 2,
  StrategyShock = 3,
  StrategyInfiniteGrid = 4,
  StrategyFunnelGrid = 5,
  StrategySpotSuperTrend = 51,
  StrategySpotRBreaker = 52,
  StrategySpotDKAMA = 54,
  StrategySpotAIBeta = 55,
  StrategySpotMomentum = 56,
  StrategyMartin = 1,
  StrategyAIGrid = 6,
  StrategySignalBotSpot = 61,
  StrategyRebalancing = 7,
  FUTURE_VALUE = 100,
  StrategyFuturesMartin = 101,
  StrategyFuturesGrid = 106,
  StrategySignalBot = 219,
  StrategyConvergenceDCA = 107,
  StrategyFuturesShock = 103,
  StrategyFuturesSuperTrend = 201,
  StrategyFuturesRBreak = 202,
  StrategyFuturesDKama = 204,
  StrategyFuturesAIBeta = 205,
  StrategyFuturesMOMENTUM = 206,
}

/** Ids of the strategies in the catalogue. There is no id 20. */
export enum StrategyID {
  Martin = 1,
  ClassicGrid = 2,
  Shock = 3,
  InfiniteGrid = 4,
  MartinFutrue = 5,
  ShockFutrue = 6,
  SuperTrend = 7,
  MartinAI = 8,
  MartinFutrueAI = 9,
  RBreaker = 10,
  DKAMA = 11,
  Grid12 = 12,
  GridAI = 13,
  Rebalancing = 14,
  DualGridAI = 15,
  RelativeValue = 16,
  AIBeta = 17,
  MOMENTUM = 18,
  SuperTrendSpot = 19,
  DKAMASpot = 21,
  AIBetaSpot = 22,
  MOMENTUMSpot = 23,
  SignalBot = 24,
  SignalBotSpot = 25,
}

/** How a rebalancing bot weights its coins: by volatility, equally, or by market capital. */
export enum TradeBalanceMode {
  Volatility = 0,
  Average = 1,
  Capital = 2,
}

/** Whether a bot starts again after each round. `Signal` means that it runs once. */
export enum TradeStrategyState {
  Loop = 1,
  Signal = 2,
}

/**
 * Why a bot stopped or paused. The service sends further numbers (12 to 19, 105 to 118),
 * which have texts but no name here.
 */
export enum RobotsStopKind {
  StopKindOK = 0,
  StopKindOnce = 1,
  StopKindBill = 2,
  StopKindProfit = 3,
  StopKindLost = 4,
  StopKindTime = 5,
  StopKindManual = 6,
  StopKindInsufficient = 7,
  StopKindDelAPI = 8,
  StopKindOderNotExist = 9,
  StopKindOderNoStock = 10,
  StopKindNone = 99,
  StopKindPauseNoManual = 102,
  StopKindPauseNoAPI = 103,
  StopKindPauseNoEnergy = 104,
}

/** Keys of the list pages of the trades, signal, follow and finance views. */
export const TradeStatus = {
  STRATEGY_ROBOT: 'strategy_robot',
  STRATEGY_RUNNING: 'strategy_running',
  STRATEGY_HISTORY: 'strategy_history',
  STRATEGY_LOG: 'strategy_log',
  SIGNAL_ALL: 'signal_all',
  SIGNAL_SPOT: 'signal_spot',
  SIGNAL_FUTURE: 'signal_future',
  SIGNAL_ATTENTION: 'signal_attention',
  FOLLOW_ALL: 'follow_all',
  FOLLOW_SPOT: 'follow_spot',
  FOLLOW_FUTURE: 'follow_future',
  FOLLOW_SUBSCRIBE: 'follow_subscribe',
  FINANCE_ALL: 'finance_all',
  FINANCE_SPOT: 'finance_Spot',
  FINANCE_FUTURE: 'finance_future',
  FINANCE_MIX: 'finance_mix',
  FINANCE_HOLD: 'finance_hold',
} as const;
export type TradeStatus = ValueOf<typeof TradeStatus>;

/** How a bot creation page was opened. */
export enum StrategyWindowType {
  NEW = 0,
  NEW_AI = 1,
  EDIT = 2,
  FOLLOW = 3,
  RELEASE = 4,
}

/** The side of a futures bot: long, short or both. */
export enum FutureSideType {
  UP = 0,
  DOWN = 1,
  UPDOWN = 2,
}

export enum FilterDirType {
  BOTH = 0,
  LONG = 1,
  SHORT = 2,
}

/** The direction of a swipe. */
export enum DIRECTION {
  UP = 0,
  DOWN = 1,
  LEFT = 2,
  RIGHT = 3,
}

/** Position changes made by hand: open long, open short, close long, close short. */
export enum TRADE_DIRECTION {
  UP = 0,
  DOWN = 1,
  UPED = 2,
  DOWNED = 3,
}

/** Who chose a bot's parameters: the user, or the service's suggestion. */
export enum SMART_TYPE {
  ADVANCED = 0,
  AI = 1,
}

/** Kinds of orders in trade logs; 151 to 154 are manual changes made on a followed bot. */
export enum ORDER_KIND {
  OrderKindAllSell = 1,
  OrderKindFirstBuy = 2,
  OrderKindBuy = 3,
  OrderKindSell = 4,
  OrderKindInfinitedBuy = 5,
  OrderKindGridSell = 6,
  OrderKindInfiniteSell = 7,
  OrderKindWinSell = 8,
  OrderKindLostSell = 9,
  OrderKind_Maximum_Orders = 10,
  OrderKindSellPetty = 11,
  OrderKindFunnelSell = 12,
  OrderKindGridBallastBuy = 13,
  OrderKindRebalancingBuy = 14,
  OrderKindRebalancingSell = 15,
  OrderKind_Manual_BUY_LONG_PATCH = 51,
  OrderKind_Manual_BUY_SHORT_PATCH = 52,
  OrderKind_Manual_SELL_LONG_PATCH = 53,
  OrderKind_Manual_SELL_SHORT_PATCH = 54,
  OrderKind_Follow_Manual_BUY_LONG_PATCH = 151,
  OrderKind_Follow_Manual_BUY_SHORT_PATCH = 152,
  OrderKind_Follow_Manual_SELL_LONG_PATCH = 153,
  OrderKind_Follow_Manual_SELL_SHORT_PATCH = 154,
  OrderKindBuyBuildUp = 201,
  OrderKindBuyBuildDown = 202,
  OrderKindBuyPathUp = 203,
  OrderKindBuyPathDown = 204,
  OrderKindSellPathUp = 205,
  OrderKindSellPathDown = 206,
  OrderKindSellAllUp = 207,
  OrderKindSellAllDown = 208,
}

/** The user's risk preference, listed from the lowest risk to the highest. */
export enum PARTIALITY {
  LOWEST = 4,
  MODERATE = 3,
  CONSERVED = 0,
  STEADY = 1,
  RADICAL = 2,
}

/** Distribution channels. */
export const CHANNEL_TYPE = {
  DEV: 'dev',
  SELF: 'self',
  GOOGLE: 'google',
  APPSTORE: 'appstore',
  TESTFLIGHT: 'testflight',
} as const;
export type CHANNEL_TYPE = ValueOf<typeof CHANNEL_TYPE>;

export const CONTECT_TYPE = {
  Phone: 'phone',
  Email: 'email',
  WhatsApp: 'whatsApp',
  Telegram: 'telegram',
  Wx: 'wechat',
} as const;
export type CONTECT_TYPE = ValueOf<typeof CONTECT_TYPE>;

/** Signal and K-line periods; the empty text stands for no period. */
export const SIGNAL_PEROID = {
  NULL: '',
  M1: '1m',
  M5: '5m',
  M15: '15m',
  M30: '30m',
  H1: '1h',
  H2: '2h',
  H4: '4h',
  H6: '6h',
  H12: '12h',
  D1: '1d',
} as const;
export type SIGNAL_PEROID = ValueOf<typeof SIGNAL_PEROID>;

/** The same periods as the chart page's resolution codes. */
export const TV_SIGNAL_PEROID = {
  NULL: '',
  M5: '5',
  M30: '30',
  H1: '60',
  H2: '120',
  H4: '240',
  D1: '1D',
} as const;
export type TV_SIGNAL_PEROID = ValueOf<typeof TV_SIGNAL_PEROID>;

/** The period of a chart resolution code ("60" is "1h"); nothing for a code without a period. */
export function periodOfResolution(resolution: string): SIGNAL_PEROID | undefined {
  const names = Object.keys(TV_SIGNAL_PEROID) as (keyof typeof TV_SIGNAL_PEROID)[];
  const name = names.find((each) => TV_SIGNAL_PEROID[each] === resolution);
  return name && SIGNAL_PEROID[name];
}

/** Golden-section ratios. */
export enum GOLD_NUMBER {
  VALUE_0382 = 0.382,
  VALUE_0500 = 0.5,
  VALUE_0618 = 0.618,
  VALUE_0809 = 0.809,
  VALUE_1000 = 1,
}

/** The market of a symbol or bot. */
export const TRADE_TYPE = {
  SPOT: 'spot',
  FUTURES: 'futures',
} as const;
export type TRADE_TYPE = ValueOf<typeof TRADE_TYPE>;

export const UNIT = {
  USDT: 'USDT',
  USD: 'USD',
  pre$: '$',
} as const;
export type UNIT = ValueOf<typeof UNIT>;

/** Filters and market tags of the strategy list. */
export enum STRATEGY_DIRECTION_TYPE {
  NEW = 0,
  HOT = 1,
  TREND = 3,
  SIDEWAYS = 4,
  UP = 5,
  DOWN = 6,
  ONESIDED = 7,
  ALL = 8,
}

/** The direction of a candlestick-pattern signal. */
export enum SIGNAL_TYPE {
  BUY = 1,
  SELL = 2,
  UP = 3,
  DOWN = 4,
  STRONGE = 5,
  LEAK = 6,
  SHOCKUP = 7,
  SHOCKDOWN = 8,
}

/** The outcome of the risk check before a bot starts. */
export enum RISK_STATUS {
  NORMAL = 0,
  NO_MONEY = 1,
  NOT_ENOUGH = 2,
  EDIT_LEVERAGE = 3,
  MED_RISK = 4,
  HIGH_RISK = 5,
}

export enum RISK_LEVEL {
  INITIAL = -1,
  LOW = 0,
  MED = 1,
  High = 2,
  SuperHigh = 3,
}

/** Deposit and withdrawal networks. */
export const CHAIN_NETWORK_TYPE = {
  TRON: 'Tron',
  PLOYGON: 'Polygon',
  ArbitrumOne: 'Arbitrum',
} as const;
export type CHAIN_NETWORK_TYPE = ValueOf<typeof CHAIN_NETWORK_TYPE>;

/** Colours of price-change steps; `priceChangeColour` chooses one. */
export enum PChgColor {
  '#BA363A' = -12,
  '#EA505B' = -9,
  '#929292' = 0,
  '#16C783' = 9,
  '#0C7C52' = 12,
}

/** The colour of a price change given as a fraction (0.09 is 9 %); nothing when it isn't a number. */
export function priceChangeColour(change: number): string | undefined {
  if (change <= -0.09) return PChgColor[-12];
  if (change < 0) return PChgColor[-9];
  if (change === 0) return PChgColor[0];
  if (change <= 0.09) return PChgColor[9];
  return change > 0.09 ? PChgColor[12] : undefined;
}

/** The market filter of the energy log. */
export enum ENERGY_LOG_Cryto {
  Futures = 1,
  Spot = 2,
}

/** The direction filter of the energy log. */
export enum ENERGY_LOG_Directions {
  Open_Long = 0,
  Open_Short = 1,
  Close_Long = 2,
  Close_Short = 3,
}

/** Periods of profit shares, in days. */
export enum SHARE_PROFIT_TIME {
  DAYS_7 = 7,
  DAYS_30 = 30,
  DAYS_90 = 90,
}

/** Periods of bot shares, in days. */
export enum SHARE_BOT_TIME {
  DAYS_1 = 1,
  DAYS_3 = 3,
  DAYS_5 = 5,
  DAYS_7 = 7,
  DAYS_15 = 15,
  DAYS_30 = 30,
  DAYS_90 = 90,
}

/** State of a withdrawal network: closed, open or paused. */
export enum CHANNELSTATE {
  CHANNELABORT = -1,
  CHANNELNORMAL = 1,
  CHANNELPAUSE = 2,
}

/** An agent's extra rights. */
export enum E_superAgency {
  COMMON = 0,
  SETCOMMISSION = 1,
  SETUPGRADE = 2,
  SETCOMMISSION_SETUPGRADE = 3,
}

/** Whether an agent's team upgrades. */
export enum E_upgradeStatus {
  UPGRADE = 0,
  NOUPGRADE = 1,
}

/** The account's activation state: 2 is an account without an inviter. */
export enum E_ACTIVATED_STATE {
  ACTIVATED_UNBIND = 2,
}

/** How a take-profit or stop-loss is given: a percentage, an amount, or a price. */
export enum StrategyGainLostType {
  PRICE = 0,
  LIMIT = 1,
  PRICE2 = 2,
}

/** How the stop-loss of a trend bot is given: a percentage, or a trailing ATR multiple. */
export enum CTAGainLostType {
  PERCENT = 1,
  ATR = 2,
}

/** Which of the two limits a check rejected. */
export enum GainLostName {
  NULL = 0,
  GAIN_LIMIT = 1,
  LOST_LIMIT = 2,
}

/** The three per-order lists of a bot, by field name. */
export const StrategyCustomParamsType = {
  Margin: 'margin',
  Multiply: 'multiply',
  Profit: 'profit',
} as const;
export type StrategyCustomParamsType = ValueOf<typeof StrategyCustomParamsType>;

export enum StrategyFreeType {
  ALL = 0,
  SPACE = 1,
  AUTO = 2,
}

/** Kinds of sign-in, and the two bus events of the account. */
export enum LOGIN_TYPE {
  LOGIN = 0,
  FAST = 1,
  GOOGLE = 2,
  APPLE = 3,
  REGISTER = 4,
  TELEGRAM = 5,
  LOGIN_OUT = 'LOGIN_OUT',
  SWITCH_ACCOUNT = 'SWITCH_ACCOUNT',
}

/** Pages of the notice centre. */
export const InfoType = {
  News: 'News',
  Chat: 'Chat',
  Notice: 'Notice',
  Message: 'Message',
} as const;
export type InfoType = ValueOf<typeof InfoType>;

/** Pages of the assets tab. */
export const AssetsType = {
  Overview: 'Overview',
  Spot: 'Spot',
  Fueture: 'Fueture',
} as const;
export type AssetsType = ValueOf<typeof AssetsType>;

/** How an exchange's key gets to the service: through the exchange's own sign-in, or typed and scanned. */
export enum BIND_API_TYPE {
  FAST = 0,
  NORMAL = 1,
}

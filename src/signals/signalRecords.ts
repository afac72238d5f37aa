/** The records of the signal requests and of the signal state. Names are those of their requests. */
import {PlatformApi} from '../core/tables/platformApi';
import {initialSymbol} from './indicatorTables';

/**
 * Takes over the given values that are set. 0, the empty text and false leave the default,
 * but for the fields named in `flags`, where false is a value too.
 */
function take<T extends object>(record: T, given?: Partial<T> | null, flags: readonly (keyof T)[] = []): void {
  for (const key of Object.keys(record) as (keyof T)[]) {
    const value = given?.[key];
    if (value || (value === false && flags.includes(key))) record[key] = value as T[keyof T];
  }
}

/** An exchange with its market in one text ("bnf"), and a pair. */
export class Asset {
  exName: string = PlatformApi.BINANCE;
  symbol = initialSymbol;

  constructor(given?: Partial<Asset>) {
    take(this, given);
  }
}

export class InitialDMA {
  des = 'DMA';
  exit = false;
  fastest = 0;
  fastLength = 0;
  period = '';
  slowest = 0;
  slowLength = 0;

  constructor(given?: Partial<InitialDMA>) {
    take(this, given);
  }
}

export class InitialUltMacd {
  des = 'UltMACD';
  exit = false;
  fastLength = 0;
  greed = false;
  length = 0;
  period = '';
  slowLength = 0;
  extreme = false;

  constructor(given?: Partial<InitialUltMacd>) {
    take(this, given, ['extreme']);
  }
}

export class InitialUltMomentum {
  des = 'UltMomentum';
  exit = false;
  extreme = false;
  lengthBB = 0;
  lengthKC = 0;
  multBB = 0;
  multKC = 0;
  period = '';

  constructor(given?: Partial<InitialUltMomentum>) {
    take(this, given);
  }
}

/** Parameter records by the left identifier of the row that they belong to. */
export type ParamsMap = Record<string, Record<string, unknown>>;

/** A signal's configuration. */
export class MyFactorConf {
  DMA?: InitialDMA = undefined;
  UltMacd?: InitialUltMacd = undefined;
  UltMomentum?: InitialUltMomentum = undefined;
  leverage = 0;
  orderCount = 0;
  period = '';
  qty = 0;
  side = 0;
  state = 0;
  trailingLoss = 0;
  profit = 0;
  expiredAt = 0;
  interval = '';
  to = 0;
  stopLoss = 0;
  exFeeRate = 0;
  assets: Asset[] = [];
  scaleStep = 0;
  scaleMax = 0;
  enterExpr = '';
  enterSide = '';
  exitExpr = '';
  enterParams: ParamsMap = {};
  exitParams: ParamsMap = {};

  constructor(given?: Partial<MyFactorConf>) {
    take(this, given);
  }
}

export class PC {
  s = '';
  p = 0;
  q = 0;
}

/** A signal's statistics. */
export class TradeData {
  volume: Record<string, unknown> = {};
  maxVolume: Record<string, unknown> = {};
  price = 0;
  immobilize = 0;
  yield = 0;
  side = 0;
  leverage = 0;
  closeCount = 0;
  gainsCount = 0;
  winPercent = 0;
  profitFactor = 0;
  maxEquity = 0;
  equity = 0;
  sumGains = 0;
  roi = 0;
  maxRunup = 0;
  maxDrawdown = 0;
  maxDrawdownPercent = 0;
  USDTotal = 0;
  count = 0;
  kind = 0;
  time = 0;
  high = 0;
  low = 0;
  PC: PC[] = [];
}

/** One signal as the service lists it. */
export class Res_data_v2_as_signal_robot_list {
  chg = '';
  createTime = 0;
  exName = '';
  factorConf = new MyFactorConf();
  factorDes = '';
  factorDesAsID = '';
  hasApp = true;
  hasBot = false;
  hasEmail = true;
  hasTg = false;
  hint = 0;
  factorID = 0;
  c = 0;
  chg24H = 0;
  id = 0;
  kind = 0;
  p = 0;
  lastAlert = {p: 0, v: 0, chg24: '0', t: 0, signal: 0};
  signal = 0;
  /** Above 100 while paused; 109 when the symbol is delisted. */
  stopKind = 0;
  symbol = '';
  t = 0;
  tradeVo: Record<string, unknown> = {};
  tradeData = new TradeData();
  v = 0;
}

export class Initial_total_long_short {
  total = 0;
  long = 0;
  short = 0;
}

export class Entry_exit {
  t = 0;
  p = 0;
  s = 0;
  o = 0;
}

/** The summary of a back-test: amounts and percentages as texts, counts as numbers. */
export class Basic {
  netProfit = '0';
  yield = '0';
  closeCount = 0;
  winPercent = '0';
  profitFactor = '0';
  maxDrawdown = '0';
  maxDrawdownCount = 0;
  maxDrawdownPercent = '0';
  avgTradeGains = '0';
  avgGainsOrLossPercent = '0';
  exFee = '0';
}

/** The performance of a back-test, in total and by side. */
export class Perf {
  netProfit = new Initial_total_long_short();
  netProfitPercent = new Initial_total_long_short();
  grossProfit = new Initial_total_long_short();
  grossProfitPercent = new Initial_total_long_short();
  grossLoss = new Initial_total_long_short();
  grossLossPercent = new Initial_total_long_short();
  winPercent = new Initial_total_long_short();
  profitFactor = new Initial_total_long_short();
  closeCount = new Initial_total_long_short();
  gainsCount = new Initial_total_long_short();
  lossCount = new Initial_total_long_short();
  avgGains = new Initial_total_long_short();
  avgGainsPercent = new Initial_total_long_short();
  avgLoss = new Initial_total_long_short();
  avgLossPercent = new Initial_total_long_short();
  maxGains = new Initial_total_long_short();
  maxGainsPercent = new Initial_total_long_short();
  maxLoss = new Initial_total_long_short();
  maxLossPercent = new Initial_total_long_short();
  exFee = new Initial_total_long_short();
  maxDrawdown = new Initial_total_long_short();
  maxDrawdownPercent = new Initial_total_long_short();
}

/** An order of a back-test, as the service reports it. */
export type BackTestOrder = Record<string, unknown>;

export class SignalBackTestSimulate {
  exchange: string = PlatformApi.BINANCE;
  symbol = initialSymbol;
  period = '';
  startTime = 0;
  endTime = 0;
  basic = new Basic();
  perf = new Perf();
  orders: BackTestOrder[] = [];
  /** The key under which the service keeps the result for its AI analysis. */
  hash?: string = undefined;
}

export class Req_v2_as_signal_robot_launch {
  id?: number = undefined;
  assets: Asset[] = [];
  factorConf = new MyFactorConf();
  factorIDs: number[] = [];
  hasApp = true;
  hasEmail = true;
  hasTg = false;
  kind = 1;

  constructor(given?: Partial<Req_v2_as_signal_robot_launch>) {
    take(this, given, ['hasApp', 'hasEmail']);
  }
}

export class Req_v2_as_signal_simulate extends Req_v2_as_signal_robot_launch {
  start = 0;
  end = 0;
  symbols: string[] = [];
  usdt = 0;
  exFeeRate = 0;
  initCapital = 0;
}

export class Req_data_v2_as_signal_robot_alertCreate {
  assets: Asset[] = [];
  factorConf = new MyFactorConf();
  factorIDs: number[] = [];
  hasApp = true;
  hasEmail = true;
  hasTg = false;
  kind = 1;
}

export class Req_data_v2_as_signal_robot_update {
  factorConf = new MyFactorConf();
  id = 0;

  constructor(given?: Partial<Req_data_v2_as_signal_robot_update>) {
    take(this, given);
  }
}

/** A factor row of the signal pages; the factor catalogue has a record of its own. */
export class Factor {
  id = -1;
  des = '';
  /** `des` without blanks. */
  desAsID = '';
  detail = '';
  image = '';
  video = '';
  /** Chosen in the filter of the signal log. */
  selected = false;
  kind = -1;
  adapt = 0;
}

export class initParamsRange {
  max = 1;
  min = 1;
  step = 0;
  values: (string | number)[] = [''];
  type = 'int';
}

export class InitialDMARange {
  fastest = new initParamsRange();
  slowest = new initParamsRange();
  orderCount = new initParamsRange();
  fastLength = new initParamsRange();
  period = new initParamsRange();
  slowLength = new initParamsRange();

  constructor(given?: Partial<InitialDMARange>) {
    take(this, given);
  }
}

export class InitialUltMacdRange {
  fastLength = new initParamsRange();
  slowLength = new initParamsRange();
  length = new initParamsRange();
  period = new initParamsRange();
  orderCount = new initParamsRange();

  constructor(given?: Partial<InitialUltMacdRange>) {
    take(this, given);
  }
}

export class InitialUltMomentumRange {
  lengthBB = new initParamsRange();
  lengthKC = new initParamsRange();
  multBB = new initParamsRange();
  multKC = new initParamsRange();
  period = new initParamsRange();
  orderCount = new initParamsRange();

  constructor(given?: Partial<InitialUltMomentumRange>) {
    take(this, given);
  }
}

/** Default parameters and their ranges for the three built-in indicators. */
export class DefaultParams {
  code = -1;
  defaults = {
    factorParams: {
      DMA: new InitialDMA(),
      UltMacd: new InitialUltMacd(),
      UltMomentum: new InitialUltMomentum(),
    },
    leverage: 0,
    orderCount: 0,
    profit: 0,
    qty: 0,
    side: 0,
    state: 0,
    trailingLoss: 0,
    stopLoss: 0,
  };
  range = {
    DMA: new InitialDMARange(),
    UltMomentum: new InitialUltMomentumRange(),
    UltMacd: new InitialUltMacdRange(),
  };
}

/** Defaults of a price signal: change, drop and rise with their ranges. */
export class PriceDefault {
  change = 0;
  changeRange = [0, 0];
  dropping = 0;
  droppingRange = [0, 0];
  rising = 0;
  risingRange = [0, 0];
}

export class MaxMin {
  max = 0;
  min = 0;
}

/** A symbol's figures over 24 hours. */
export interface Price24h {
  s: string;
  c: number;
  o: number;
  P: number;
  h: number;
  l: number;
  ml: number;
  q: number;
  v: number;
}

/** The records of the signal requests and of the signal state. Names are those of their requests. */
import {PlatformApi} from '../../core/tables/platformApi';
import type {InitialDMA, InitialUltMacd, InitialUltMomentum} from './builtInIndicators';
import {initialSymbol} from './indicatorTables';
import {takeGiven} from './takeGiven';

/** An exchange with its market in one text ("bnf"), and a pair. */
export class Asset {
  exName: string = PlatformApi.BINANCE;
  symbol = initialSymbol;

  constructor(given?: Partial<Asset>) {
    takeGiven(this, given);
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
    takeGiven(this, given);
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
    takeGiven(this, given, ['hasApp', 'hasEmail']);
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
    takeGiven(this, given);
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

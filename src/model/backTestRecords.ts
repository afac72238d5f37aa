import {VOBase} from './VOBase';

/** A figure over all trades, the long ones and the short ones, as the service writes it. Empty: the result lacks it. */
export class OVSinde {
  total = '';
  long = '';
  short = '';
}

/** The summary. NaN: the result lacks the figure. */
export class OVBasic {
  netProfit = NaN;
  yield = NaN;
  closeCount = NaN;
  winPercent = NaN;
  profitFactor = NaN;
  maxLoss = NaN;
  maxLossPercent = NaN;
  maxDrawdown = NaN;
  maxDrawdownPercent = NaN;
  avgTradeGains = NaN;
  avgGainsOrLossPercent = NaN;
}

export class OVPerf {
  netProfit = new OVSinde();
  netProfitPercent = new OVSinde();
  grossProfit = new OVSinde();
  grossProfitPercent = new OVSinde();
  grossLoss = new OVSinde();
  winPercent = new OVSinde();
  profitFactor = new OVSinde();
  closeCount = new OVSinde();
  gainsCount = new OVSinde();
  lossCount = new OVSinde();
  avgGains = new OVSinde();
  avgGainsPercent = new OVSinde();
  avgLoss = new OVSinde();
  avgLossPercent = new OVSinde();
  maxGains = new OVSinde();
  maxGainsPercent = new OVSinde();
  maxLoss = new OVSinde();
  maxLossPercent = new OVSinde();
  exFee = new OVSinde();
}

export class OVExit {
  time = 0;
  price = '0';
  orderKind = 0;
  signal = 0;
}

export class OVOrders {
  ID = 0;
  entry = new OVExit();
  exit = new OVExit();
  side = 0;
  qty = '0';
  exFee = '0';
  gains = '0';
  gainsPercent = '0';
  cumProfit = '0';
  cumProfitPercent = '0';
  runup = '0';
  runupPercent = '0';
  drawdown = '0';
  drawdownPercent = '0';
}

/** The result of a back-test. */
export class BeckTestOV extends VOBase {
  basic = new OVBasic();
  perf = new OVPerf();
  orders: OVOrders[] = [];

  constructor() {
    super();
    this.setClassName('BeckTest');
  }
}

/** The candles that a back-test runs on; `start` and `end` are in seconds. */
export class SimulateKline {
  exchange = '';
  kind = '';
  symbol = '';
  interval = '';
  start = 0;
  end = 0;
}

export class Simulate {
  direction = 0;
  maxCount = 0;
  USDT = 0;
  leverage = 0;
  exFeeRate = 0;
  kline = new SimulateKline();
}

/** The body of a trend bot's back-test; each strategy adds keys of its own. */
export class BactTestparams {
  atrPeriod = 0;
  fastPeriod = 0;
  slowPeriod = 0;
  fastest = 0;
  slowest = 0;
  lossPercent = 0;
  gainPercent = 0;
  simulate = new Simulate();
}

/** A back-test's request, as the result screen gets it back. */
export interface BackTestBody {
  simulate: Partial<Omit<Simulate, 'kline'>> & {
    /** After a success `start` and `end` are in milliseconds, and the seconds that were sent stand beside them. */
    kline: Omit<SimulateKline, 'exchange' | 'symbol'> & Partial<SimulateKline> & {startTime?: number; endTime?: number};
  };
  /** Only the launcher sets it. */
  optimize?: boolean;
  [parameter: string]: unknown;
}

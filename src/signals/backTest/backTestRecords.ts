/** The records into which the reply of a signal's back-test is read. Field names are the keys of the reply. */
import {isRecord, type ServerObject} from '../../model/fitting';
import {toRecords} from '../../model/parsing';
import {VOBase} from '../../model/VOBase';

/** A figure of the whole test, and of its long and short trades. NaN: the result lacks it. */
export class TotalLongShort extends VOBase {
  total = NaN;
  long = NaN;
  short = NaN;
}

/** The headline statistics: amounts in USD, percentages as percent numbers. Empty or NaN: the result lacks them. */
export class BacktestBasic extends VOBase {
  netProfit = '';
  /** The net profit in percent of the initial capital. */
  yield = '';
  closeCount = NaN;
  winPercent = '';
  profitFactor = '';
  maxDrawdown = '';
  /** The longest run of losing trades. */
  maxDrawdownCount = NaN;
  maxDrawdownPercent = '';
  avgTradeGains = '';
  avgGainsOrLossPercent = '';
  exFee = '';
  sharpe?: number | string;
  calmar?: number | string;
}

/** The statistics by side. */
export class BacktestPerf extends VOBase {
  netProfit = new TotalLongShort();
  netProfitPercent = new TotalLongShort();
  grossProfit = new TotalLongShort();
  grossProfitPercent = new TotalLongShort();
  grossLoss = new TotalLongShort();
  grossLossPercent = new TotalLongShort();
  winPercent = new TotalLongShort();
  profitFactor = new TotalLongShort();
  closeCount = new TotalLongShort();
  gainsCount = new TotalLongShort();
  lossCount = new TotalLongShort();
  avgGains = new TotalLongShort();
  avgGainsPercent = new TotalLongShort();
  avgLoss = new TotalLongShort();
  avgLossPercent = new TotalLongShort();
  maxGains = new TotalLongShort();
  maxGainsPercent = new TotalLongShort();
  maxLoss = new TotalLongShort();
  maxLossPercent = new TotalLongShort();
  exFee = new TotalLongShort();
  maxDrawdown = new TotalLongShort();
  maxDrawdownPercent = new TotalLongShort();
}

/** One simulated order. Of each pair of letters the capital one is the percentage. */
export class BacktestOrders extends VOBase {
  /** Unix seconds. */
  t = 0;
  /** Price, and quantity in coins. */
  p = '';
  q = '';
  /** Kept as received. */
  u = '';
  Q = '';
  U = '';
  /** The signal id of the indicator or pattern that set the order off. */
  S = 0;
  /** The order kind. */
  o = 0;
  /** The exchange's fee. */
  e = '';
  /** The highest and the lowest price while the position was open. */
  h = '';
  l = '';
  /** The trade's profit or loss. */
  g = '';
  G = '';
  /** Profit or loss of all trades up to this one. */
  c = '';
  C = '';
  /** The trade's largest floating profit. */
  r = '';
  R = '';
  /** The drawdown at this order. */
  d = '';
  /** The trade's largest floating loss, and its percentage. */
  L = '';
  D = '';
  /** The order's place in its list, from 1. Given by the app. */
  index = 0;
}

/** The result of one back-test. */
export class Simulate extends VOBase {
  exchange = '';
  symbol = '';
  period = '';
  /** Unix seconds. */
  startTime = 0;
  endTime = 0;
  basic = new BacktestBasic();
  perf = new BacktestPerf();
  /** Oldest first. */
  orders: BacktestOrders[] = [];
  /** The key under which the service keeps the result for its AI analysis. */
  hash?: string;
  /** The initial position in coins, and in USD. */
  qty?: number | string;
  usdt?: number | string;

  /** Reads a reply's result into this record. Its orders follow those that the record holds already. */
  fill(src: ServerObject | null | undefined, _dst: object = this, overwrite = true): void {
    if (!isRecord(src)) return;
    this.basic.fill(src.basic, this.basic);
    this.perf.fill(src.perf, this.perf);
    this.orders = [...this.orders, ...toRecords(src.orders, BacktestOrders)];
    const plain = Object.entries(src).filter(([, value]) => typeof value !== 'object');
    super.fill(Object.fromEntries(plain), this, overwrite);
  }
}

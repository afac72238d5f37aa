/** The result of a signal's back-test. */
import {PlatformApi} from '../core/tables/platformApi';
import {initialSymbol} from '../model/signals/indicatorTables';
import type {VOBase} from '../model/VOBase';
import type {BacktestOrders} from './backTest/backTestRecords';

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
  sharpe?: number | string = undefined;
  calmar?: number | string = undefined;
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

/** An order of a back-test, as the store keeps it: the fields without the record's methods. */
export type BackTestOrder = Omit<BacktestOrders, keyof VOBase>;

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
  /** The initial position in coins, and in USD. */
  qty?: number | string = undefined;
  usdt?: number | string = undefined;
}

import {boundExchange} from '../core/helpers/userExchange';
import {
  CTAGainLostType,
  FutureSideType,
  GainLostName,
  SIGNAL_PEROID,
  SMART_TYPE,
  StrategyCustomParamsType,
  StrategyFreeType,
  StrategyGainLostType,
  StrategyType,
} from '../core/tables/enums';
import {futuresTrendKinds, gridKinds, spotTrendKinds} from '../core/tables/strategyKinds';
import {CheckedVO} from './CheckedVO';
import {cloneDataParams} from './cloneDataParams';
import {entriesOf, isRecord, numbersOf, textsOf} from './fitting';
import {kindDefaults} from './kindDefaults';
import {Op, type BotAsset} from './Op';
import {looselyEqual} from './VOBase';
import {VOTrendStrategy} from './VOTrendStrategy';

export {CTAGainLostType, GainLostName, StrategyCustomParamsType, StrategyFreeType, StrategyGainLostType};
export {Op, VOTrendStrategy};

const DEFAULT_LEVERAGE = 5;
const NUMBER_LISTS = ['multiply', 'profit', 'margin', 'volumes', 'qtys'] as const;

/**
 * A bot's parameters. Its JSON text is the body of the requests that create and test bots, so the order
 * of the fields is that of the body. Percentages are percent values: 3 means 3 %.
 */
export class VOStrategy extends CheckedVO {
  id = 0;
  kind = 0;
  kindId = 0;
  state = 0;
  /** The first order in USDT; for grids every order. */
  usdt = 0;
  /** The order quantity of futures bots, in the base coin. */
  qty = 0;
  symbols: string[] = [];
  assets: BotAsset[] = [];
  orderCount = 0;
  /** The take-profit of each order. */
  profit: number[] = [];
  /** The price move that triggers each further order. */
  margin: number[] = [];
  /** Trailing take-profit: the pull-back after the target was reached. */
  profitCall = 0;
  /** Trailing buy: the rebound before a further order. */
  marginCall = 0;
  AIProfit = 0;
  AIMargin = 0;
  filter = 0;
  /** 1 doubles the first order. */
  first = 0;
  smart = 0;
  free = 0;
  leverage = 0;
  side = 0;
  /** 0 automatic, 1 long only, 2 short only. */
  direction = 0;
  trace = 0;
  high = 0;
  low = 0;
  USDTLimit = 0;
  /** Take-profit and stop-loss as an amount. */
  gainLimit = 0;
  lostLimit = 0;
  /** The same as a percentage, whatever the name says. */
  gainPrice = 0;
  lostPrice = 0;
  playerID = 0;
  finishTime = 0;
  exchange = boundExchange();
  /** The risk preference, -1 for none; for rebalancing its mode. */
  partiality = 0;
  indicator = 0;
  /** The amount of each further order as a multiple of the previous one. */
  multiply: number[] = [];
  /** The start price of a grid; 0 starts at the latest price. */
  price = 0;
  /** The grid lines bought at the start; a dual grid packs both sides into it. */
  firstUSDT = 0;
  equiratio = 0;
  equidifference = 0;
  interval = 0;
  period: string = SIGNAL_PEROID.NULL;
  threshold = 0;
  assignMode = 0;
  volumes: number[] = [];
  qtys: number[] = [];
  /** Take-profit and stop-loss at a market price. */
  gainPrice2 = 0;
  lostPrice2 = 0;
  /** The user went on although the risk check warned. */
  skipRisk = false;
  trend = new VOTrendStrategy();
  op = new Op();
  firstLoss = 0;
  /** The published bot that this one follows. */
  followId = 0;
  followUpdate = true;
  followClose = true;
  display = 0;
  commission_rate = 0;
  /** Bits of `STRATEGY_STATUS`. */
  status = 0;

  constructor() {
    super();
    this.setClassName('VOStrategy');
  }

  get isSpot(): boolean {
    return this.kind < StrategyType.FUTURE_VALUE;
  }

  get isAI(): boolean {
    return looselyEqual(this.smart, SMART_TYPE.AI);
  }

  get isCTA(): boolean {
    return futuresTrendKinds.includes(this.kind);
  }

  get isGrid(): boolean {
    return gridKinds.includes(this.kind);
  }

  get isSpotCTA(): boolean {
    return spotTrendKinds.includes(this.kind);
  }

  get gainLimitType(): StrategyGainLostType {
    return limitType(this.gainPrice, this.gainLimit, this.gainPrice2);
  }

  get lostLimitType(): StrategyGainLostType {
    return limitType(this.lostPrice, this.lostLimit, this.lostPrice2);
  }

  getGainValueType(type: number | string): number {
    return limitValue(type, this.gainPrice, this.gainLimit, this.gainPrice2);
  }

  getLostValueType(type: number | string): number {
    return limitValue(type, this.lostPrice, this.lostLimit, this.lostPrice2);
  }

  /** The defaults of the record's kind. */
  setInitDefault() {
    if (!this.isSpot) {
      this.side = this.kind > 200 ? FutureSideType.UP : FutureSideType.UPDOWN;
      this.leverage = DEFAULT_LEVERAGE;
    }
    Object.assign(this, kindDefaults(this.kind));
  }

  /** Takes own copies of all lists and maps, so that an edit leaves the source alone. */
  clone(src: unknown) {
    if (!isRecord(src)) return;
    super.clone({...src, op: cloneDataParams(src.op)});
    for (const key of NUMBER_LISTS) if (Array.isArray(src[key])) this[key] = numbersOf(src[key]);
    if (Array.isArray(src.symbols)) this.symbols = textsOf(src.symbols);
    if (Array.isArray(src.assets)) this.assets = cloneDataParams(entriesOf(src.assets));
    // The service returns under "trendStrategy" what it is sent under "trend".
    if (isRecord(src.trendStrategy)) this.trend.fill(src.trendStrategy, this.trend);
  }

  /** An equal record that shares nothing with this one. */
  cloneTo(): VOStrategy {
    const copy = new VOStrategy();
    copy.clone(this);
    copy.trend.fill(this.trend, copy.trend);
    return copy;
  }
}

function limitType(percent: number, amount: number, price: number): StrategyGainLostType {
  if (percent > 0) return StrategyGainLostType.PRICE;
  if (amount > 0) return StrategyGainLostType.LIMIT;
  return price > 0 ? StrategyGainLostType.PRICE2 : StrategyGainLostType.LIMIT;
}

function limitValue(type: number | string, percent: number, amount: number, price: number): number {
  if (looselyEqual(type, StrategyGainLostType.LIMIT)) return amount;
  if (looselyEqual(type, StrategyGainLostType.PRICE)) return percent;
  return looselyEqual(type, StrategyGainLostType.PRICE2) ? price : 0;
}

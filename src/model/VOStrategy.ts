import {NIM_APPMODEL} from '../core/registry';
import {
  CTAGainLostType,
  FutureSideType,
  GainLostName,
  SIGNAL_PEROID,
  SMART_TYPE,
  StrategyCustomParamsType,
  StrategyFreeType,
  StrategyGainLostType,
  StrategyID,
  StrategyType,
  TradeStrategyState,
} from '../core/tables/enums';
import {PlatformApi} from '../core/tables/platformApi';
import {futuresTrendKinds, gridKinds, spotTrendKinds} from '../core/tables/strategyKinds';
import {looselyEqual, VOBase} from './VOBase';
import type {ServerObject} from './VOBase';

export {CTAGainLostType, GainLostName, StrategyCustomParamsType, StrategyFreeType, StrategyGainLostType};

const DEFAULT_LEVERAGE = 5;
const MIN_USDT = 16;

/** The indicator parameters of the trend bots. */
export class VOTrendStrategy extends VOBase {
  /** The candle period. */
  interval = '';
  atrPeriod = 24;
  /** The stop-loss as a multiple of the ATR. */
  atrMult = 0;
  fastPeriod = 0;
  slowPeriod = 0;
  fastest = 0;
  slowest = 0;
  longBarLeft = 0;
  longBarRight = 0;
  shortBarLeft = 0;
  shortBarRight = 0;
  volumeThreshold = 0;
  dataSource = '';
  trendPeriod = 0;
  trendMult = 0;
  periodBB = 0;
  multBB = 0;
  periodKC = 0;
  multKC = 0;
  UseTrKC = true;
  useExtremeOrders = false;
  /** With PERCENT the bot's `margin` holds the stop-loss, with ATR `atrMult` here. */
  lossType: number = CTAGainLostType.ATR;

  constructor() {
    super();
    this.setClassName('VOTrendStrategy');
  }

  setInitDefault(strategyId: number) {
    Object.assign(this, trendDefaults(strategyId));
  }
}

function trendDefaults(strategyId: number): Partial<VOTrendStrategy> {
  switch (strategyId) {
    case StrategyID.DKAMA:
    case StrategyID.DKAMASpot:
      return {
        atrMult: 3.14,
        fastest: 2,
        atrPeriod: 24,
        slowest: 30,
        slowPeriod: 250,
        fastPeriod: 120,
        interval: SIGNAL_PEROID.M30,
      };
    case StrategyID.SuperTrend:
    case StrategyID.SuperTrendSpot:
      return {
        atrMult: 3,
        atrPeriod: 24,
        dataSource: 'hl2',
        trendPeriod: 7,
        trendMult: 6,
        interval: SIGNAL_PEROID.M30,
      };
    case StrategyID.AIBeta:
    case StrategyID.AIBetaSpot:
      return {
        atrMult: 3,
        atrPeriod: 24,
        longBarLeft: 16,
        longBarRight: 16,
        shortBarLeft: 10,
        shortBarRight: 10,
        volumeThreshold: 0.2,
        interval: SIGNAL_PEROID.M30,
      };
    case StrategyID.MOMENTUM:
    case StrategyID.MOMENTUMSpot:
      return {
        atrMult: 3,
        atrPeriod: 12,
        periodBB: 15,
        multBB: 2,
        periodKC: 17,
        multKC: 1.5,
        interval: SIGNAL_PEROID.H2,
      };
    default:
      return {};
  }
}

/** What a signal bot does: its conditions, their parameters, and its sides. */
export class Op extends VOBase {
  assets: any[] = [];
  enterExpr = '';
  enterParams: ServerObject = {};
  enterSide = '';
  openSide: any[] | undefined = undefined;
  exitExpr = '';
  exitParams: ServerObject = {};
  kind = 0;
  leverage = 0;
  open: any = undefined;
  orderCount = 0;
  period = '';
  qty = 0;
  state = 0;
  usdt = 0;
  USDTLimit = 0;
  followId = 0;
  followUpdate = true;
  followClose = true;
  commission_rate = 0;
  /** 2 hides the parameters from followers. */
  display = 0;

  clone(src: unknown) {
    super.clone(src);
    if (!isRecord(src)) return;
    const {assets, enterParams, exitParams, openSide} = src;
    this.fill({assets, enterParams, exitParams, openSide}, this);
  }
}

/**
 * A bot's parameters. Its JSON text is the body of the requests that create and test bots, so the order
 * of the fields is that of the body. Percentages are percent values: 3 means 3 %.
 */
export class VOStrategy extends VOBase {
  id = 0;
  kind = 0;
  kindId = 0;
  state = 0;
  /** The first order in USDT; for grids every order. */
  usdt = 0;
  /** The order quantity of futures bots, in the base coin. */
  qty = 0;
  symbols: string[] = [];
  assets: any[] = [];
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
  // While the app model is being made there is no user yet.
  exchange: string = NIM_APPMODEL?.AuthState?.userInfo?.api ?? PlatformApi.EMPTY;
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
    Object.assign(this, this.kindDefaults());
  }

  clone(src: unknown) {
    super.clone(src);
    if (!isRecord(src)) return;
    this.copyLists(src);
    // The service returns under "trendStrategy" what it is sent under "trend".
    this.trend.fill(src.trendStrategy, this.trend);
    this.op.fill(ownCopy(src.op), this.op);
  }

  /** An equal record that shares nothing with this one. */
  cloneTo(): VOStrategy {
    const copy = new VOStrategy();
    copy.clone(this);
    copy.trend.fill(this.trend, copy.trend);
    return copy;
  }

  private copyLists(src: ServerObject) {
    for (const key of ['multiply', 'profit', 'margin', 'symbols', 'assets', 'volumes', 'qtys'] as const) {
      if (Array.isArray(src[key])) this.fill(ownCopy(src[key]), this[key]);
    }
  }

  private kindDefaults(): Partial<VOStrategy> {
    const grid = {orderCount: 20, usdt: MIN_USDT, profitCall: 0, marginCall: 0, equiratio: 1, interval: 2};
    const trend = {
      usdt: 100,
      profit: [0],
      margin: [0],
      gainLimit: 0,
      lostLimit: 0,
      profitCall: 0,
      state: TradeStrategyState.Loop,
    };
    switch (this.kind) {
      case StrategyType.StrategyMartin:
      case StrategyType.StrategyFuturesMartin:
        return {
          orderCount: 7,
          smart: SMART_TYPE.ADVANCED,
          state: TradeStrategyState.Loop,
          usdt: MIN_USDT,
          multiply: sevenTimes(this.isSpot ? 1.6 : 1.8),
          profit: [3],
          margin: [8],
          profitCall: 0.2,
          marginCall: 0.1,
        };
      case StrategyType.StrategyConvergenceDCA:
        return {
          smart: SMART_TYPE.AI,
          state: TradeStrategyState.Loop,
          usdt: 100,
          multiply: sevenTimes(2),
          profit: [3],
          margin: [8],
          side: FutureSideType.UPDOWN,
          leverage: 10,
        };
      case StrategyType.StrategyGrid:
      case StrategyType.StrategyAIGrid:
        return grid;
      case StrategyType.StrategyFunnelGrid:
        return {orderCount: 20, usdt: MIN_USDT, profitCall: 0.001, marginCall: 0.001, USDTLimit: 830};
      case StrategyType.StrategyFuturesGrid:
        return {...grid, state: TradeStrategyState.Loop};
      case StrategyType.StrategyRebalancing:
        return {threshold: 1};
    }
    if (this.kind > 200) return {...trend, orderCount: 5};
    return this.isSpotCTA ? {...trend, orderCount: 3} : {};
  }
}

const sevenTimes = (value: number): number[] => Array.from({length: 7}, () => value);

const isRecord = (value: unknown): value is ServerObject =>
  typeof value === 'object' && value !== null && !Array.isArray(value);

/** Lists and maps as they are, but not the same ones, so that an edit leaves the source alone. */
const ownCopy = <T>(value: T): T =>
  typeof value === 'object' && value !== null ? JSON.parse(JSON.stringify(value)) : value;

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

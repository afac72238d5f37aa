/*
 * Holds the indicator settings of trend bots together with the starting values of each strategy. A
 * new record has mostly zero or empty fields until setInitDefault lays the preset found under the
 * strategy's id over it. The futures id and the spot id of a strategy point to the same preset, so
 * a changed figure reaches both.
 */
import {CTAGainLostType, SIGNAL_PEROID, StrategyID} from '../core/tables/enums';
import type {TrendStrategyID} from '../core/tables/strategyKinds';
import {CheckedVO} from './CheckedVO';

/** The indicator parameters of the trend bots. */
export class VOTrendStrategy extends CheckedVO {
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

  /**
   * Overwrites only the keys that the preset names: after DKAMA, a switch to SuperTrend leaves
   * `fastPeriod` at 120. An id without a preset changes nothing, because Object.assign skips
   * undefined.
   */
  setInitDefault(strategyId: number) {
    Object.assign(this, DEFAULTS[strategyId]);
  }
}

type Defaults = Partial<VOTrendStrategy>;

const DKAMA: Defaults = {
  atrMult: 3.14,
  fastest: 2,
  atrPeriod: 24,
  slowest: 30,
  slowPeriod: 250,
  fastPeriod: 120,
  interval: SIGNAL_PEROID.M30,
};
const SUPER_TREND: Defaults = {
  atrMult: 3,
  atrPeriod: 24,
  dataSource: 'hl2',
  trendPeriod: 7,
  trendMult: 6,
  interval: SIGNAL_PEROID.M30,
};
const AI_BETA: Defaults = {
  atrMult: 3,
  atrPeriod: 24,
  longBarLeft: 16,
  longBarRight: 16,
  shortBarLeft: 10,
  shortBarRight: 10,
  volumeThreshold: 0.2,
  interval: SIGNAL_PEROID.M30,
};
const MOMENTUM: Defaults = {
  atrMult: 3,
  atrPeriod: 12,
  periodBB: 15,
  multBB: 2,
  periodKC: 17,
  multKC: 1.5,
  interval: SIGNAL_PEROID.H2,
};

/**
 * The presets are shared but hold only numbers and texts, so an edited record can't alter them.
 * `satisfies` demands an entry for each TrendStrategyID, while the declared type still allows a
 * look-up by another number.
 */
const DEFAULTS: Readonly<Record<number, Defaults | undefined>> = {
  [StrategyID.DKAMA]: DKAMA,
  [StrategyID.DKAMASpot]: DKAMA,
  [StrategyID.SuperTrend]: SUPER_TREND,
  [StrategyID.SuperTrendSpot]: SUPER_TREND,
  [StrategyID.AIBeta]: AI_BETA,
  [StrategyID.AIBetaSpot]: AI_BETA,
  [StrategyID.MOMENTUM]: MOMENTUM,
  [StrategyID.MOMENTUMSpot]: MOMENTUM,
} satisfies Record<TrendStrategyID, Defaults>;

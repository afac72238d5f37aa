/** The strategies that follow a trend indicator, each with one id for spot and one for futures. */
import {StrategyID} from '../../core/tables/enums';
import type {TrendStrategyID} from '../../core/tables/strategyKinds';
import type {TextKey} from '../../i18n/textKey';
import type {VOStrategy} from '../../model/VOStrategy';
import type {NumberKey} from '../recordKeys';

type TrendKey = Extract<NumberKey, `trend.${string}`>;

/** A setting of a trend indicator. */
export interface Indicator {
  /** The record's fields that hold it, all with the same number; screens show the first. */
  keys: readonly [TrendKey, ...TrendKey[]];
  label: TextKey;
  /** The key of the text that explains it. */
  help: TextKey;
  /** It must be greater than this number, or than this other field. */
  above: number | TrendKey;
  /** No decimals. */
  isWhole?: boolean;
}

export interface TrendStrategy {
  /** In the order of the screens. */
  indicators: readonly Indicator[];
  /** How many days the price chart and its figures cover. */
  chartDays: 3 | 7 | 30;
  /** The service alone sets the number of orders, which has no input. */
  hasFixedOrders?: boolean;
}

const SUPER_TREND: TrendStrategy = {
  chartDays: 7,
  indicators: [
    {keys: ['trend.trendPeriod'], label: 'trend_peroid', help: 'trend_peroid_des', above: 0},
    {keys: ['trend.trendMult'], label: 'trend_multiplier', help: 'trend_multiplier_desc', above: 0},
  ],
};

const DKAMA: TrendStrategy = {
  chartDays: 30,
  hasFixedOrders: true,
  indicators: [
    {keys: ['trend.fastPeriod'], label: 'trade_bot_Fast_KAMA', help: 'trade_bot_Fast_KAMA_des', above: 0},
    {
      keys: ['trend.slowPeriod'],
      label: 'backTest_slow_kama',
      help: 'backTest_slow_kama_des',
      above: 'trend.fastPeriod',
    },
  ],
};

const AI_BETA: TrendStrategy = {
  chartDays: 7,
  indicators: [
    {
      keys: ['trend.longBarLeft', 'trend.longBarRight'],
      label: 'bars_resistance',
      help: 'bars_resistance_des',
      above: 1,
      isWhole: true,
    },
    {
      keys: ['trend.shortBarLeft', 'trend.shortBarRight'],
      label: 'bars_support',
      help: 'bars_support_des',
      above: 1,
      isWhole: true,
    },
  ],
};

const MOMENTUM: TrendStrategy = {
  chartDays: 7,
  indicators: [{keys: ['trend.periodKC'], label: 'keltner_peroid', help: 'keltner_peroid_desc', above: 0}],
};

const STRATEGIES: Readonly<Record<number, TrendStrategy | undefined>> = {
  [StrategyID.SuperTrendSpot]: SUPER_TREND,
  [StrategyID.SuperTrend]: SUPER_TREND,
  [StrategyID.DKAMASpot]: DKAMA,
  [StrategyID.DKAMA]: DKAMA,
  [StrategyID.AIBetaSpot]: AI_BETA,
  [StrategyID.AIBeta]: AI_BETA,
  [StrategyID.MOMENTUMSpot]: MOMENTUM,
  [StrategyID.MOMENTUM]: MOMENTUM,
  [StrategyID.RBreaker]: {chartDays: 3, indicators: []},
} satisfies Record<TrendStrategyID | StrategyID.RBreaker, TrendStrategy>;

/** By the strategy id, a record's `kindId`. An unknown one has no indicators to set. */
export const trendStrategyOf = (strategyId: number): TrendStrategy =>
  STRATEGIES[strategyId] ?? {chartDays: 7, indicators: []};

/** How a form shows the prices of the strategy's days. */
export const trendCurve = ({chartDays: days}: TrendStrategy) =>
  ({days, period: `trade_strategy_relative_day${days}`, isTrend: true}) as const;

/** A new bot begins with the take-profit that the service had chosen for the one that it is a copy of. */
export function keepChosenProfit(record: VOStrategy): void {
  const {profit, AIProfit, isCTA, isSpotCTA} = record;
  if ((isCTA || isSpotCTA) && AIProfit > 0) Object.assign(record, {profit: [profit[0] || AIProfit], AIProfit: 0});
}

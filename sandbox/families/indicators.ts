/** Bots that enter and leave by an indicator: what spot CTA, futures trend and signal bots share. */
import {firstPositive, type Plan, type Strategy} from '../world/strategy';
import {commonDefaults, commonPlan, hasAll, type Question, type Suggestions, type Values} from './family';

interface Indicator {
  /** What the form's price chart covers. */
  days: number;
  /** The parameters that a first question is answered with. */
  trend: Values;
}

const SUPER_TREND = {
  days: 7,
  trend: {interval: '30m', atrMult: 3, atrPeriod: 24, dataSource: 'hl2', trendPeriod: 7, trendMult: 6},
};

/** By the last digit of the kind. */
const INDICATORS: Record<number, Indicator> = {
  1: SUPER_TREND,
  2: {days: 3, trend: {interval: '15m', atrMult: 3, atrPeriod: 24}},
  4: {
    days: 30,
    trend: {interval: '30m', atrMult: 3.14, atrPeriod: 24, fastest: 2, slowest: 30, slowPeriod: 250, fastPeriod: 120},
  },
  5: {
    days: 7,
    trend: {
      interval: '30m',
      atrMult: 3,
      atrPeriod: 24,
      longBarLeft: 16,
      longBarRight: 16,
      shortBarLeft: 10,
      shortBarRight: 10,
      volumeThreshold: 0.2,
    },
  },
  6: {days: 7, trend: {interval: '2h', atrMult: 3, atrPeriod: 12, periodBB: 15, multBB: 2, periodKC: 17, multKC: 1.5}},
};

const indicatorOf = (kind: number) => INDICATORS[kind % 10] ?? SUPER_TREND;

export const trendOf = (kind: number): Values => ({lossType: 2, ...indicatorOf(kind).trend});

export const indicatorSuggestions = {
  defaults: ({kind}: Question) => ({
    ...commonDefaults(kind),
    usdt: 100,
    profit: [0],
    margin: [0],
    profitCall: 0,
    direction: 0,
    side: 0,
  }),
  /** A first question gets the usual indicators, and sent ones come back. Any other leaves those of the form alone. */
  chosen({kind, edits}: Question): Values {
    const sent = edits.trendStrategy ?? edits.trend;
    if (sent) return {trend: sent};
    return Object.keys(edits).length === 0 ? {trend: trendOf(kind)} : {};
  },
  chartDays: (kind: number) => indicatorOf(kind).days,
} satisfies Partial<Suggestions>;

/** Names the candles, and each number that its strategy starts with. A kind of the past has no strategy here. */
export function hasIndicator({kind, trend}: Strategy): boolean {
  const sent = {...(trend as Values | undefined)};
  const usual = INDICATORS[kind % 10]?.trend ?? {};
  // A stop-loss in percent takes the place of the one by ATR.
  const numbers = Object.keys(usual).filter((name) => typeof usual[name] === 'number' && name !== 'atrMult');
  return numbers.length === 0 || (Boolean(sent.interval) && hasAll(sent, ...numbers));
}

/**
 * No indicator is computed here: the bot enters at once and leaves at its take-profit or stop-loss. Without them, a usual
 * move stands in for the indicator's signal.
 */
export function indicatorPlan(strategy: Strategy): Plan {
  const target = firstPositive(strategy.profit, strategy.AIProfit, 2) / 100;
  return {
    ...commonPlan(strategy),
    step: (place) => 0.01 * place,
    target: () => target,
    stop: firstPositive(strategy.margin, 4) / 100,
    atStart: 1,
    together: true,
  };
}

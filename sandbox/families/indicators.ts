/** Bots that enter and leave by an indicator: what spot CTA, futures trend and signal bots share. */
import {firstPositive, type Plan, type Strategy} from '../world/strategy';
import {commonDefaults, commonPlan, type Question, type Values} from './family';

/** By the last digit of the kind. */
const INDICATORS: Record<number, Values> = {
  4: {interval: '30m', atrMult: 3.14, atrPeriod: 24, fastest: 2, slowest: 30, slowPeriod: 250, fastPeriod: 120},
  1: {interval: '30m', atrMult: 3, atrPeriod: 24, dataSource: 'hl2', trendPeriod: 7, trendMult: 6},
  5: {
    interval: '30m',
    atrMult: 3,
    atrPeriod: 24,
    longBarLeft: 16,
    longBarRight: 16,
    shortBarLeft: 10,
    shortBarRight: 10,
    volumeThreshold: 0.2,
  },
  6: {interval: '2h', atrMult: 3, atrPeriod: 12, periodBB: 15, multBB: 2, periodKC: 17, multKC: 1.5},
};

export function indicatorDefaults({kind}: Question): Values {
  return {
    ...commonDefaults(kind),
    usdt: 100,
    profit: [0],
    margin: [0],
    profitCall: 0,
    direction: 0,
    side: 0,
    trend: {lossType: 2, ...(INDICATORS[kind % 10] ?? INDICATORS[1])},
  };
}

/** No indicator is computed here: the bot enters at once and leaves at its take-profit or stop-loss. */
export function indicatorPlan(strategy: Strategy): Plan {
  return {
    ...commonPlan(strategy),
    step: (place) => 0.01 * place,
    target: firstPositive(strategy.profit, 2) / 100,
    stop: firstPositive(strategy.margin, 4) / 100,
    atStart: 1,
    together: true,
  };
}

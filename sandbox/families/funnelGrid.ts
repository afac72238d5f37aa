import {round} from '../world/numbers';
import {firstPositive} from '../world/strategy';
import {SMALLEST_ORDER, TOTAL_RANGE} from './amounts';
import {commonDefaults, commonPlan, hasAll, numberIn, range, within, type Family} from './family';

const LOTS = 20;
/** The total is divided over all lots, and none of them is too small for the exchange. */
const FUNNEL_RANGE = range(LOTS * SMALLEST_ORDER, TOTAL_RANGE.max);

/** Funnel and infinite grids: a total, of which `margin` percent is held in the coin at the start. */
export const funnelGrid: Family = {
  suggestions: {
    defaults: ({kind, price, atr, edits}) => ({
      ...commonDefaults(kind),
      margin: [50],
      USDTLimit: 830,
      // The form reads its interval among the defaults, also after an edit.
      threshold: edits.threshold ?? round(within(atr, range(0.5, 5))),
      low: round(price * 0.6, 8),
      orderCount: LOTS,
    }),
    derived: (values) => ({usdt: round((numberIn(values, 'USDTLimit') * numberIn(values, 'margin')) / 100)}),
    ranges: () => ({USDTLimitRange: FUNNEL_RANGE, thresholdRange: range(0.2, 10)}),
  },
  makesSense: (strategy) => hasAll(strategy, 'USDTLimit', 'threshold', 'low'),
  plan(strategy) {
    const share = firstPositive(strategy.margin, 50) / 100;
    const total = firstPositive(strategy.USDTLimit, firstPositive(strategy.usdt) / share, 800);
    const step = firstPositive(strategy.threshold, 1) / 100;
    return {
      ...commonPlan(strategy),
      amount: () => total / LOTS,
      step: () => step,
      target: () => step,
      lots: LOTS,
      atStart: Math.max(1, Math.round(share * LOTS)),
      together: false,
    };
  },
};

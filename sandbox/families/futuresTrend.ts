/*
 * Defines the futures bots that trade by an indicator: defaults and plan come from the shared
 * indicator code, the order size from `futuresOrder`, and the side from `direction`.
 */
import {futuresOrder, stepsRange} from './amounts';
import {hasAll, range, rangeOfCoin, type Family} from './family';
import {hasIndicator, indicatorPlan, indicatorSuggestions} from './indicators';

/** By the strategy's `direction`: both ways, only long, only short. */
const SIDES = [2, 0, 1];

export const futuresTrend: Family = {
  suggestions: {
    ...indicatorSuggestions,
    // `makesSense` demands `orderCount`, which the shared defaults lack.
    defaults: (question) => ({...indicatorSuggestions.defaults(question), orderCount: 5}),
    derived(values, question) {
      const order = futuresOrder(values, question);
      return {...order, USDTLimit: order.usdt};
    },
    ranges: (question) => ({countRange: stepsRange(question), orderCountLimit: rangeOfCoin(question, range(1, 99))}),
  },
  // `in` tests the indexes of `SIDES`, so a `direction` of 0, 1, 2 or none passes and 3 fails.
  makesSense: (strategy) =>
    hasAll(strategy, 'qty', 'orderCount') && Number(strategy.direction ?? 0) in SIDES && hasIndicator(strategy),
  plan: indicatorPlan,
  side: ({direction}) => SIDES[Number(direction ?? 0)],
};

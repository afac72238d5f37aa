/*
 * Adapts the indicator family to a bot with several orders: the shared suggestions and plan are
 * kept, while quantity, limit and ranges are worked out anew.
 */
import {orderRange, quantityOf} from './amounts';
import {hasAll, numberIn, range, rangeOfCoin, type Family} from './family';
import {hasIndicator, indicatorPlan, indicatorSuggestions} from './indicators';

export const spotCta: Family = {
  suggestions: {
    ...indicatorSuggestions,
    // Spread first, so that 3 wins over a shared `orderCount`.
    defaults: (question) => ({...indicatorSuggestions.defaults(question), orderCount: 3}),
    // With `usdt` 50 and `orderCount` 3, `USDTLimit` becomes 150.
    derived: (values, question) => ({
      qty: quantityOf(values, question),
      USDTLimit: Math.round(numberIn(values, 'usdt') * numberIn(values, 'orderCount')),
    }),
    // This form reads `countRange` in USDT.
    ranges: (question) => ({
      countRange: orderRange(question),
      orderCountLimit: rangeOfCoin(question, range(1, 99)),
    }),
  },
  makesSense: (strategy) => hasAll(strategy, 'usdt', 'orderCount') && hasIndicator(strategy),
  plan: indicatorPlan,
};

import {quantityOf, stepsRange} from './amounts';
import {hasAll, numberIn, range, type Family} from './family';
import {indicatorDefaults, indicatorPlan} from './indicators';

export const futuresTrend: Family = {
  suggestions: {
    defaults: (question) => ({...indicatorDefaults(question), orderCount: 5}),
    derived: (values, question) => ({
      qty: quantityOf(values, question),
      USDTLimit: Math.round(numberIn(values, 'usdt') * numberIn(values, 'orderCount')),
    }),
    ranges: (question) => ({countRange: stepsRange(question), orderCountLimit: range(1, 99)}),
  },
  makesSense: (strategy) => hasAll(strategy, 'qty', 'orderCount'),
  plan: indicatorPlan,
};

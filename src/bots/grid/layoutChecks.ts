/** The checks that the AI grid and the dual grid share. */
import {boundChecks, rangeChecks} from '../checks';
import type {Check} from '../checks';
import type {LayoutGridController} from './LayoutGridController';

/** Interval, count and layout lie in their ranges. */
export function lineChecks({
  model,
  gridModeType: layout,
  isGeometric,
  interval,
  orderCount,
  spread,
}: LayoutGridController): Check[] {
  const layoutKey = isGeometric ? 'trade_bot_grid_equiratio' : 'trade_bot_grid_equidifference';
  return [
    ...rangeChecks(interval, 'trade_bot_grid_profit'),
    ...rangeChecks(orderCount, 'trade_bot_grid_count'),
    ...rangeChecks(spread, layoutKey, {min: model.getGridModeMin(layout), max: model.getGridModeMax(layout)}),
  ];
}

/** The trailing values, for which the form has no inputs, and a stop-loss that the first step would set off. */
export function exitChecks({model, record, lost, interval, cover}: LayoutGridController): Check[] {
  return [
    ...boundChecks(record.profitCall, {min: model.profitCallMin, max: model.profitCallMax}, 'trade_bot_profitcall', {
      of: ['profitCall'],
    }),
    ...boundChecks(record.marginCall, {min: model.marginCallMin, max: model.marginCallMax}, 'trade_bot_margincall', {
      of: ['marginCall'],
    }),
    {
      fails: () => record.lostPrice > 0 && interval.value > record.lostPrice,
      text: () => ['trade_lost_greater_funnel_grid', cover ?? interval.text],
      focus: lost,
      of: [...lost.rule.keys, 'interval'],
    },
  ];
}

/** No answer has told a batch its ranges: it refuses what the record couldn't take, and what no range would allow. */
export function batchChecks(form: LayoutGridController): Check[] {
  const {interval, orderCount} = form;
  return [
    ...lineChecks(form).filter(({focus}) => focus?.isStored === false),
    {fails: () => interval.value === 0, text: () => ['trade_bot_grid_profit_morethan', 0], focus: interval},
    {fails: () => orderCount.value === 0, text: () => ['trade_bot_grid_count_morethan', 0], focus: orderCount},
  ];
}

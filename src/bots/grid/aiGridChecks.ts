import {round} from '../../core/helpers/decimals';
import {StrategyGainLostType} from '../../core/tables/enums';
import {boundChecks, rangeChecks} from '../checks';
import type {Check} from '../checks';
import {GridModelState} from './GridModelState';
import type {TradeGridController} from './TradeGridController';

/** The ranges that an AI grid must keep, in the order in which they are told. */
export function aiGridChecks(form: TradeGridController, model: GridModelState): Check[] {
  const {record, gridModeType: layout, interval, lost} = form;
  const layoutKey = form.isGeometric ? 'trade_bot_grid_equiratio' : 'trade_bot_grid_equidifference';
  const band = {min: form.lowValue, max: round(form.ceiling, 2)};
  return [
    ...rangeChecks(interval, 'trade_bot_grid_profit'),
    ...rangeChecks(form.orderCount, 'trade_bot_grid_count'),
    ...rangeChecks(form.spread, layoutKey, {min: model.getGridModeMin(layout), max: model.getGridModeMax(layout)}),
    ...rangeChecks(form.firstGrids, 'trade_bot_grid_firstusdt', {
      min: GridModelState.MIN_FIRST_GRID,
      max: model.maxFirstGrids,
    }),
    // These came with the record or the answer: the form has no inputs for them.
    ...(record.price === 0 ? [] : boundChecks(record.price, band, 'trade_bot_grid_price')),
    ...boundChecks(record.profitCall, {min: model.profitCallMin, max: model.profitCallMax}, 'trade_bot_profitcall'),
    ...boundChecks(record.marginCall, {min: model.marginCallMin, max: model.marginCallMax}, 'trade_bot_margincall'),
    {
      fails: () => form.lostType === StrategyGainLostType.PRICE && lost.value > 0 && interval.value > lost.value,
      text: () => ['trade_lost_greater_funnel_grid', interval.text],
      focus: lost,
    },
  ];
}

/**
 * No answer has told a batch its ranges: it refuses what the record couldn't take, an interval that the form marks as
 * wrong, and what no range would allow.
 */
export function aiGridBatchChecks(form: TradeGridController, model: GridModelState): Check[] {
  const {interval, orderCount, firstGrids} = form;
  return [
    ...aiGridChecks(form, model).filter(({focus}) => focus?.isStored === false),
    {fails: () => interval.value === 0, text: () => ['trade_bot_grid_profit_morethan', 0], focus: interval},
    ...(interval.isWrong ? rangeChecks(interval, 'trade_bot_grid_profit') : []),
    {fails: () => orderCount.value === 0, text: () => ['trade_bot_grid_count_morethan', 0], focus: orderCount},
    ...rangeChecks(firstGrids, 'trade_bot_grid_firstusdt'),
  ];
}

import {boundChecks, rangeChecks} from '../checks';
import type {Check} from '../checks';
import {batchChecks, exitChecks, lineChecks} from './layoutChecks';
import type {TradeGridController} from './TradeGridController';

/** The ranges that an AI grid must keep, in the order in which they are told. */
export function aiGridChecks(form: TradeGridController): Check[] {
  const {record} = form;
  const band = {min: form.lowValue, max: form.ceiling};
  return [
    ...lineChecks(form),
    ...rangeChecks(form.firstGrids, 'trade_bot_grid_firstusdt'),
    // A start price comes with the record: the form has no input for it.
    ...(record.price === 0 ? [] : boundChecks(record.price, band, 'trade_bot_grid_price', {of: ['price']})),
    ...exitChecks(form),
  ];
}

/** A batch of AI grids also refuses an interval that the form marks as wrong. */
export function aiGridBatchChecks(form: TradeGridController): Check[] {
  const {interval, firstGrids} = form;
  return [
    ...batchChecks(form),
    ...(interval.isWrong ? rangeChecks(interval, 'trade_bot_grid_profit') : []),
    ...rangeChecks(firstGrids, 'trade_bot_grid_firstusdt'),
  ];
}

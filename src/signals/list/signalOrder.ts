import {SIGNAL_SORT_TYPE} from '../../model/signals/indicatorTables';
import type {SignalRecord} from '../signalLoaders';

const {InitValue, ...KINDS} = SIGNAL_SORT_TYPE;

/** The columns that the list sorts by, with their kinds: lowest first, highest first. */
export const SORT_COLUMNS = [
  {title: 'win_rate', figure: 'winPercent', kinds: [KINDS.WIN_RATE_DOWN, KINDS.WIN_RATE_UP]},
  {title: 'max_drawdown', figure: 'maxDrawdownPercent', kinds: [KINDS.MAX_DRAWDOWN_DOWN, KINDS.MAX_DRAWDOWN_UP]},
  {title: 'trade_ROI', figure: 'roi', kinds: [KINDS.ROI_DOWN, KINDS.ROI_UP]},
  {title: 'backtes_profit_factor', figure: 'profitFactor', kinds: [KINDS.PROFIT_FACTOR_DOWN, KINDS.PROFIT_FACTOR_UP]},
] as const;

type SortColumn = (typeof SORT_COLUMNS)[number];

/** The order after a tap on a column. While another column sorts, the tap only restores the order by symbol. */
export function randmSort(current: SIGNAL_SORT_TYPE, {kinds: [down, up]}: SortColumn): SIGNAL_SORT_TYPE {
  if (current === InitValue) return down;
  return current === down ? up : InitValue;
}

/** Signals with equal figures keep their order. */
export function sortMarketPriceList(signals: readonly SignalRecord[], kind: SIGNAL_SORT_TYPE): readonly SignalRecord[] {
  const column = SORT_COLUMNS.find(({kinds}) => kinds.some((own) => own === kind));
  if (!column) return signals;
  const sign = kind === column.kinds[0] ? 1 : -1;
  return [...signals].sort((one, other) => sign * (one.tradeData[column.figure] - other.tradeData[column.figure]));
}

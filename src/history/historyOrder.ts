import {round} from '../core/helpers/decimals';
import {ratio} from '../bots/detail/figures';
import type {HistoryRobot} from '../model/HistoryRobot';
import {getKindCompareDown, getKindCompareUp} from '../trades/botOrder';

/** The orders of the stopped bots. Names with "Down" put the smallest value first, those with "Up" the largest. */
export enum HistorySortType {
  /** The latest stop first. */
  LastStopTime = -1,
  UsdtDown = 0,
  UsdtUp = 1,
  GainsDown = 2,
  GainsUp = 3,
  GainsPercentDown = 4,
  GainsPercentUp = 5,
  KindDown = 6,
  KindUp = 7,
}

/** What a bot has realised, in percent of what was put into it. */
export const getTotalRate = ({i, m}: Pick<HistoryRobot, 'i' | 'm'>): number => round(ratio(i, m) * 100, 2);

type Compare = (a: HistoryRobot, b: HistoryRobot) => number;
type Value = (bot: HistoryRobot) => number;
const smallestFirst =
  (value: Value): Compare =>
  (a, b) =>
    value(a) - value(b);
const largestFirst =
  (value: Value): Compare =>
  (a, b) =>
    value(b) - value(a);

const exactRate: Value = ({i, m}) => ratio(i, m);

const COMPARISONS: Record<HistorySortType, Compare> = {
  [HistorySortType.LastStopTime]: largestFirst(({stopTime}) => stopTime),
  [HistorySortType.UsdtDown]: smallestFirst(({m}) => m),
  [HistorySortType.UsdtUp]: largestFirst(({m}) => m),
  [HistorySortType.GainsDown]: smallestFirst(({i}) => i),
  [HistorySortType.GainsUp]: largestFirst(({i}) => i),
  [HistorySortType.GainsPercentDown]: smallestFirst(exactRate),
  [HistorySortType.GainsPercentUp]: largestFirst(exactRate),
  [HistorySortType.KindDown]: getKindCompareDown,
  [HistorySortType.KindUp]: getKindCompareUp,
};

export const sortStoppedBots = (bots: readonly HistoryRobot[], sortType: HistorySortType): HistoryRobot[] =>
  [...bots].sort(COMPARISONS[sortType]);

/** A column's two orders; its third tap ends them. */
export type SortPair = readonly [down: HistorySortType, up: HistorySortType];

export function nextSort(current: HistorySortType, [down, up]: SortPair): HistorySortType {
  if (current === down) return up;
  return current === up ? HistorySortType.LastStopTime : down;
}

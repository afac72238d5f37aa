import {round} from '../core/helpers/decimals';
import {ratio} from '../bots/detail/figures';
import type {HistoryRobot} from '../model/HistoryRobot';
import {getKindCompareDown, getKindCompareUp, largestFirst, smallestFirst, type Compare} from '../trades/botOrder';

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

const exactRate = ({i, m}: HistoryRobot): number => ratio(i, m);

const COMPARISONS: Record<HistorySortType, Compare<HistoryRobot>> = {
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

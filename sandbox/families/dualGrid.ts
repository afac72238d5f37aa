import {firstPositive} from '../world/strategy';
import {stepsRange} from './amounts';
import {hasAll, hasOrderSize, type Family, type Values} from './family';
import {GRID_RANGES, gridDecline, gridDefaults, gridFigures, gridPlan, LAYOUT_RANGES} from './grid';

/** `firstUSDT` packs the initial lots of both sides, one in each half of its bits. */
const HALF = 65536;
const lowerHalf = (values: Values) => firstPositive(values.firstUSDT) & (HALF - 1);

export const dualGrid: Family = {
  suggestions: {
    defaults: (question) => ({...gridDefaults(question), firstUSDT: 5 * HALF + 5, side: 2}),
    derived: (values, question) => gridFigures(values, question, lowerHalf(values)),
    ranges: (question) => ({countRange: stepsRange(question), ...GRID_RANGES, ...LAYOUT_RANGES}),
    decline: gridDecline,
  },
  makesSense: (strategy) => hasOrderSize(strategy) && hasAll(strategy, 'orderCount', 'interval'),
  plan: (strategy) => gridPlan(strategy, firstPositive(strategy.interval, 2), lowerHalf(strategy)),
};

import {round} from '../world/numbers';
import {firstPositive} from '../world/strategy';
import {orderRange} from './amounts';
import {hasAll, numberIn, range, within, type Family, type Question, type Values} from './family';
import {gridDecline, gridDefaults, gridFigures, gridPlan, gridRanges} from './grid';

/** Its form sets no initial position. */
const INITIAL_LOTS = 3;

/** However little a coin is traded, its grid takes what the form of any other coin opens with. */
function rangesOf(question: Question) {
  const ranges = gridRanges(question);
  const {gridsRange: grids, intervalRange: interval} = ranges;
  return {
    ...ranges,
    gridsRange: range(grids.min, Math.max(20, grids.max)),
    intervalRange: range(interval.min, Math.max(3, interval.max)),
  };
}

/**
 * The lines of a classic grid lie evenly between its floor and its ceiling: the interval follows from the count,
 * and where an edit leaves the count out, the count from the interval.
 */
function linesOf(question: Question): Values {
  const {edits, price} = question;
  const {gridsRange, intervalRange} = rangesOf(question);
  const defaults = gridDefaults(question);
  let interval = within(firstPositive(edits.profit, defaults.interval), intervalRange);
  let orderCount = numberIn(edits, 'orderCount') || numberIn(defaults, 'orderCount');
  const growth = Math.log(1 + interval / 100);
  const low = numberIn(edits, 'low') || price * Math.exp(-growth * orderCount * 0.75);
  const high = numberIn(edits, 'high') || price * Math.exp(growth * orderCount * 0.25);
  const height = Math.log(high / low);
  // A record whose count and interval agree, such as a running bot's, comes back as it is.
  if (height > 0 && Math.round(height / growth) !== orderCount) {
    if (numberIn(edits, 'orderCount')) interval = within(round(Math.expm1(height / orderCount) * 100), intervalRange);
    else orderCount = within(Math.round(height / growth), gridsRange);
  }
  return {orderCount, interval, profit: [interval], low: round(low, 8), high: round(high, 8)};
}

export const classicGrid: Family = {
  suggestions: {
    defaults: (question) => ({...gridDefaults(question), profitCall: 0.2, marginCall: 0.1}),
    derived(values, question) {
      const lines = linesOf(question);
      return {...gridFigures({...values, ...lines}, question, 0), ...lines};
    },
    ranges: (question) => ({
      usdtRange: orderRange(question),
      ...rangesOf(question),
      highRange: range(round(question.price * 1.001, 8), round(question.price * 5, 8)),
      lowRange: range(round(question.price * 0.05, 8), round(question.price * 0.999, 8)),
    }),
    decline: gridDecline,
  },
  makesSense: (strategy) =>
    hasAll(strategy, 'usdt', 'qty', 'orderCount', 'profit', 'low') &&
    numberIn(strategy, 'high') > numberIn(strategy, 'low'),
  // A classic grid is told its interval as `profit`.
  plan: (strategy) => gridPlan(strategy, firstPositive(strategy.profit, strategy.interval, 2), INITIAL_LOTS),
};

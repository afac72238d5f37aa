/** The AI grid, and what the other grids with lines share with it. */
import {round} from '../world/numbers';
import {firstPositive, type Plan, type Strategy} from '../world/strategy';
import {orderRange, quantityOf} from './amounts';
import {
  commonDefaults,
  commonPlan,
  hasAll,
  numberIn,
  range,
  rangeOfCoin,
  within,
  type Family,
  type Question,
  type Values,
} from './family';

const USUAL_LOTS = 5;

/** Grids are wider for the careful: by risk preference, lowest first. */
const INTERVAL_BY_RISK: Record<number, number> = {4: 3, 3: 2.5, 0: 2, 1: 1.5, 2: 1};

/** Share of the price that `steps` grid steps cover: evenly, or each a little wider than the last. */
export function reach(values: Values, steps: number): number {
  const interval = numberIn(values, 'interval') / 100;
  const ratio = numberIn(values, 'equiratio');
  if (ratio > 0) return interval * ratio * steps;
  return steps * interval + (steps * (steps - 1) * (numberIn(values, 'equidifference') / 100)) / 2 || interval * steps;
}

export const gridRanges = (question: Question) => ({
  gridsRange: rangeOfCoin(question, range(1, 100)),
  intervalRange: rangeOfCoin(question, range(0.2, 5)),
  profitCallMin: range(0, 20),
  marginCall: range(0, 20),
});
const MOST_LOTS_AT_START = 20;

/** Of a grid whose lines follow from a layout. It starts with some of them, and has others left. */
export function layoutRanges(question: Question) {
  const ranges = gridRanges(question);
  return {
    ...ranges,
    gridsRange: range(2, ranges.gridsRange.max),
    equidifference: range(0, 0.5),
    equiratio: range(1, 2),
    firstGrids: range(1, mostLots(question)),
  };
}

const usualCount = (question: Question) => within(20, gridRanges(question).gridsRange);
const countOf = (question: Question) => numberIn(question.edits, 'orderCount') || usualCount(question);

export function gridDefaults(question: Question): Values {
  const {kind, edits} = question;
  const {intervalRange} = gridRanges(question);
  const interval = within(INTERVAL_BY_RISK[Number(edits.partiality ?? 0)] ?? 2, intervalRange);
  return {
    ...commonDefaults(kind),
    usdt: 20,
    orderCount: usualCount(question),
    interval,
    profit: [interval],
    equiratio: 1,
    equidifference: 0,
    firstUSDT: USUAL_LOTS,
    // The forms that show them suggest others.
    profitCall: 0,
    marginCall: 0,
    side: 0,
  };
}

/**
 * Floor and ceiling of a grid that buys some of its lots at this price, at the start. One that buys none may follow the
 * price up by its whole height.
 */
function bandOf(values: Values, price: number, initialLots: number) {
  const count = numberIn(values, 'orderCount');
  const atStart = Math.min(count, initialLots);
  return {
    low: round(Math.max(0, price * (1 - reach(values, count - atStart))), 8),
    high: round(price * (1 + reach(values, atStart || count)), 8),
  };
}

/** A sent floor or ceiling stays: the form leaves them out where it wants new ones. */
export const sentBand = ({edits}: Question, band: {low: number; high: number}) => ({
  low: numberIn(edits, 'low') || band.low,
  high: numberIn(edits, 'high') || band.high,
});

export function gridFigures(values: Values, question: Question, initialLots: number): Values {
  return {
    qty: quantityOf(values, question),
    USDTLimit: Math.round(numberIn(values, 'usdt') * numberIn(values, 'orderCount')),
    interval: values.interval,
    profit: [values.interval],
    ...sentBand(question, bandOf(values, question.price, initialLots)),
  };
}

export const gridDecline = (values: Values) => reach(values, numberIn(values, 'orderCount'));

/** Each lot is bought an interval, in percent, under the last one and sold an interval over its own price. */
export function gridPlan(strategy: Strategy, interval: number, initialLots: number): Plan {
  const plan = commonPlan(strategy);
  return {
    ...plan,
    step: () => interval / 100,
    target: () => interval / 100,
    atStart: Math.min(plan.lots, initialLots),
    together: false,
    stop: firstPositive(strategy.firstLoss) / 100,
  };
}

/** A grid that has opened all its lots has no line left to trade on. */
const mostLots = (question: Question) => within(countOf(question) - 1, range(1, MOST_LOTS_AT_START));

/** Of each side that the grid holds at once: together they are no more than all its lots. */
export const usualLots = (question: Question, sides = 1) =>
  Math.min(USUAL_LOTS, mostLots(question), Math.floor(countOf(question) / sides));

/** None is a choice too: such a bot buys its first lot once the price has fallen by an interval. */
const initialLotsOf = (strategy: Strategy) => Math.round(numberIn(strategy, 'firstUSDT'));

export const aiGrid: Family = {
  suggestions: {
    defaults: (question) => ({...gridDefaults(question), firstUSDT: usualLots(question)}),
    derived: (values, question) => gridFigures(values, question, numberIn(values, 'firstUSDT')),
    ranges: (question) => ({usdtRange: orderRange(question), ...layoutRanges(question)}),
    decline: gridDecline,
  },
  makesSense: (strategy) =>
    hasAll(strategy, 'usdt', 'orderCount', 'interval') &&
    numberIn(strategy, 'firstUSDT') < numberIn(strategy, 'orderCount'),
  // One launch for several coins can't name the band of each.
  completed: (strategy, price) =>
    firstPositive(strategy.low, strategy.high) > 0 ? {} : bandOf(strategy, price, initialLotsOf(strategy)),
  plan: (strategy) => gridPlan(strategy, firstPositive(strategy.interval, 2), initialLotsOf(strategy)),
};

import {futuresOrder, ORDER_RANGE, quantityOf, stepsRange, TOTAL_RANGE} from './amounts';
import {range, type Family} from './family';
import {LADDER_RANGES, ladderDefaults, ladderMakesSense, ladderPlan, seriesTotal} from './ladder';

const RANGES = {...LADDER_RANGES, marginCallLimit: range(0, 20)};

/** A large balance lifts the largest total. */
const totalRange = (free: number) => range(TOTAL_RANGE.min, Math.max(TOTAL_RANGE.max, Math.round(free)));

export const spotMartingale: Family = {
  suggestions: {
    defaults: (question) => ({...ladderDefaults(question, 1.6), usdt: 16, side: 0}),
    derived: (values, question) => ({qty: quantityOf(values, question), USDTLimit: seriesTotal(values)}),
    ranges: ({freeSpot}) => ({...RANGES, usdtRange: ORDER_RANGE, totalUsdtRange: totalRange(freeSpot)}),
  },
  makesSense: ladderMakesSense,
  plan: ladderPlan,
};

export const futuresMartingale: Family = {
  suggestions: {
    defaults: (question) => ({...ladderDefaults(question, 1.8), usdt: 16, side: 2}),
    derived(values, question) {
      const order = futuresOrder(values, question);
      return {...order, USDTLimit: seriesTotal({...values, ...order})};
    },
    ranges: (question) => ({
      ...RANGES,
      countRange: stepsRange(question),
      totalContRange: totalRange(question.freeFutures * 5),
    }),
  },
  makesSense: ladderMakesSense,
  plan: ladderPlan,
};

import {round} from '../world/numbers';
import {futuresOrder, ORDER_RANGE, quantityOf, quantityWithin, stepsRange, TOTAL_RANGE} from './amounts';
import {hasOrderSize, numberIn, range, type Family, type Question} from './family';
import {LADDER_RANGES, ladderDefaults, ladderMakesSense, ladderPlan, seriesFactor, seriesTotal} from './ladder';

const RANGES = {...LADDER_RANGES, marginCallLimit: range(0, 20)};

/** A large balance lifts the largest total. */
const totalRange = (free: number) => range(TOTAL_RANGE.min, Math.max(TOTAL_RANGE.max, Math.round(free)));

/** The total of a question that names no first order: it stays, and the first order follows from it. Else 0. */
const keptTotal = ({edits}: Question) => (hasOrderSize(edits) ? 0 : numberIn(edits, 'USDTLimit'));

export const spotMartingale: Family = {
  suggestions: {
    defaults: (question) => ({...ladderDefaults(question, 1.6), usdt: 16, side: 0}),
    derived(values, question) {
      const total = keptTotal(question);
      const usdt = total ? round(total / seriesFactor(values)) : numberIn(values, 'usdt');
      return {usdt, qty: quantityOf({usdt}, question), USDTLimit: total || Math.ceil(seriesTotal(values))};
    },
    ranges: ({freeSpot}) => ({...RANGES, usdtRange: ORDER_RANGE, totalUsdtRange: totalRange(freeSpot)}),
  },
  makesSense: ladderMakesSense,
  plan: ladderPlan,
};

export const futuresMartingale: Family = {
  suggestions: {
    defaults: (question) => ({...ladderDefaults(question, 1.8), usdt: 16, side: 2}),
    derived(values, question) {
      const total = keptTotal(question);
      if (total) {
        const qty = quantityWithin(total / seriesFactor(values), question);
        return {qty, usdt: round(qty * question.price), USDTLimit: total};
      }
      const order = futuresOrder(values, question);
      return {...order, USDTLimit: Math.ceil(seriesTotal({...values, ...order}))};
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

/*
 * Builds the spot and futures martingales on the shared ladder, whose orders grow by a multiplier.
 * A form's question first gets defaults scaled by risk and volatility; `derived` then works out
 * either the total from the first order or the first order from a total that was kept. Both
 * families share one plan and one launch check, and differ in how an order is sized.
 */
import {round} from '../world/numbers';
import type {Plan, Strategy} from '../world/strategy';
import {futuresOrder, launchedOrder, orderRange, quantityOf, quantityWithin, stepsRange, TOTAL_RANGE} from './amounts';
import {hasOrderSize, numberIn, range, within, type Family, type Question, type Values} from './family';
import {byRisk, ladderDefaults, ladderMakesSense, ladderPlan, ladderRanges, seriesFactor, seriesTotal} from './ladder';

const rangesOf = (question: Question) => ({...ladderRanges(question), marginCallLimit: range(0, 20)});

/** A large balance lifts the largest total. */
const totalRange = (free: number) => range(TOTAL_RANGE.min, Math.max(TOTAL_RANGE.max, Math.round(free)));

/** The total of a question that names no first order: it stays, and the first order follows from it. Else 0. */
const keptTotal = ({edits}: Question) => (hasOrderSize(edits) ? 0 : numberIn(edits, 'USDTLimit'));

/** The flags `smart`, `first` and `filter` have no default: the form keeps those of its catalogue entry. */
function martingaleDefaults(question: Question, growth: number): Values {
  const {smart: _smart, first: _first, filter: _filter, ...defaults} = ladderDefaults(question, growth);
  const {edits, atr} = question;
  const [margin, profit] = byRisk(question);
  const {marginLimit} = rangesOf(question);
  // Intervals lie between orders, so `margin` has one entry fewer than `profit`, but at least one.
  const count = numberIn(defaults, 'orderCount');
  // AI mode measures both by the coin's usual range, and widens the interval from order to order.
  const isAI = Number(edits.smart) === 1;
  // At an `atr` of 4 the scale is 0.5: a margin of 8 gives intervals of 4, 4.8 and 5.6, and a
  // profit of 3 becomes 1.5.
  const scale = isAI ? within(atr / 8, range(0.2, 1.5)) : 1;
  const interval = (place: number) => round(margin * scale * (isAI ? 1 + place / 5 : 1));
  return {
    ...defaults,
    usdt: 16,
    margin: Array.from({length: Math.max(1, count - 1)}, (_, place) => within(interval(place), marginLimit)),
    profit: Array.from({length: count}, () => round(profit * scale)),
  };
}

/** 2X Opening doubles the first order alone. */
function plan(strategy: Strategy): Plan {
  const ladder = ladderPlan(strategy);
  const opening = Number(strategy.first) === 1 ? 2 : 1;
  // Later orders grow from the undoubled size, as `seriesFactor` counts them: three orders with a
  // multiplier of 2 are 2 + 2 + 4 = 8 times the base.
  return {...ladder, amount: (place, price) => ladder.amount(place, price) * (place === 0 ? opening : 1)};
}

export const spotMartingale: Family = {
  suggestions: {
    defaults: (question) => ({...martingaleDefaults(question, 1.6), usdt: orderRange(question).min, side: 0}),
    derived(values, question) {
      const total = keptTotal(question);
      // A kept total of 70 over three orders with a multiplier of 2 gives 70 / (1 + 2 + 4) = 10.
      // The total itself is returned as sent, so rounding here can't shift it.
      const usdt = total ? round(total / seriesFactor(values)) : numberIn(values, 'usdt');
      return {usdt, qty: quantityOf({usdt}, question), USDTLimit: total || Math.ceil(seriesTotal(values))};
    },
    ranges: (question) => ({
      ...rangesOf(question),
      usdtRange: orderRange(question),
      totalUsdtRange: totalRange(question.freeSpot),
    }),
  },
  makesSense: ladderMakesSense,
  plan,
};

export const futuresMartingale: Family = {
  suggestions: {
    defaults: (question) => ({...martingaleDefaults(question, 1.8), side: question.exchange === 'kraken' ? 0 : 2}),
    derived(values, question) {
      const total = keptTotal(question);
      if (total) {
        const qty = quantityWithin(total / seriesFactor(values), question);
        // `usdt` is worked out again from `qty`, so the two agree even where the quantity differs
        // from the exact share of the total.
        return {qty, usdt: round(qty * question.price), USDTLimit: total};
      }
      const order = futuresOrder(values, question);
      // `order` is spread last, so the total counts its `usdt` and not the older one in `values`.
      return {...order, USDTLimit: Math.ceil(seriesTotal({...values, ...order}))};
    },
    ranges: (question, freeFutures) => ({
      ...rangesOf(question),
      countRange: stepsRange(question),
      totalContRange: totalRange(freeFutures),
    }),
  },
  makesSense: ladderMakesSense,
  completed(strategy, price) {
    // A launch that names its quantity is left as it is; otherwise the order and the total are
    // filled in together.
    if (numberIn(strategy, 'qty') > 0) return {};
    const order = launchedOrder(strategy, price);
    return {...order, USDTLimit: Math.ceil(seriesTotal({...strategy, ...order}))};
  },
  plan,
};

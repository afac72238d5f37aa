import {coinOf, symbolRecord} from '../world/coins';
import {round, sum} from '../world/numbers';
import {at, type Plan, type Strategy} from '../world/strategy';
import {TOTAL_RANGE} from './amounts';
import {hasAll, numberIn, numbersIn, range, type Family, type Question, type Values} from './family';
import {byRisk, ladderDefaults, ladderMakesSense, ladderPlan, ladderRanges, seriesTotal} from './ladder';

/** The smallest first order of a pair, in USDT. */
const LEAST_PAIR = 55;

type Pair = Pick<Question, 'exchange' | 'symbols' | 'prices'>;

/** What the exchange trades a coin of the pair by, and what one such step costs. */
const stepsOf = ({exchange, symbols, prices}: Pair) =>
  symbols.slice(0, 2).map((symbol, place) => {
    const coin = coinOf(symbol);
    const step = coin ? symbolRecord(exchange, coin).val : 1;
    return {step, cost: step * prices[place]};
  });

/** Half of the amount in each coin, in whole steps. */
const quantitiesOf = (usdt: number, pair: Pair) =>
  stepsOf(pair).map(({step, cost}) => round(Math.max(1, Math.round(usdt / 2 / cost)) * step, 8));

const costOf = (quantities: number[], {prices}: Pair) =>
  sum(quantities.map((quantity, place) => quantity * prices[place]));

/** The smallest amount buys a step of either coin. */
const leastAmount = (pair: Pair) => Math.max(LEAST_PAIR, ...stepsOf(pair).map(({cost}) => Math.ceil(cost)));

/** What the smallest first order costs: whole steps of both coins can come to more than its amount. */
export function leastPairCost(pair: Pair): number {
  const amount = leastAmount(pair);
  return Math.max(amount, costOf(quantitiesOf(amount, pair), pair));
}

const isWhole = ({qtys}: Values) => Array.isArray(qtys) && qtys.length === 2 && qtys.every((qty) => Number(qty) > 0);

/** The quantities are of two coins, and grow together. Each order buys the whole steps of either that this comes to. */
function plan(strategy: Strategy): Plan {
  const {exchange, symbols, qtys} = strategy;
  const ladder = ladderPlan({...strategy, qty: 0, qtys: []});
  const steps = stepsOf({exchange: String(exchange || 'binance'), symbols, prices: []});
  const legs = (place: number) => {
    const growth = ladder.amount(place, 1) / ladder.amount(0, 1);
    return steps.map(({step}, leg) => ({
      symbol: symbols[leg],
      quantity: round(Math.max(1, Math.floor(round((at(qtys, leg, step) * growth) / step, 6))) * step, 8),
    }));
  };
  return {...ladder, legs};
}

/** A ladder on the ratio of two coins: long in one, short in the other. */
export const convergence: Family = {
  suggestions: {
    defaults(question) {
      const defaults = ladderDefaults(question, 2);
      const [margin, profit] = byRisk(question);
      const fill = (list: unknown, value: number) => (list as number[]).map(() => value);
      return {
        ...defaults,
        smart: 1,
        usdt: 100,
        side: question.exchange === 'kraken' ? 0 : 2,
        leverage: 10,
        margin: fill(defaults.margin, margin),
        profit: fill(defaults.profit, profit),
      };
    },
    // A whole record, as a copy or a running bot's form sends it, stays as it is.
    derived(values, question) {
      const {edits} = question;
      const amount = numberIn(values, 'usdt');
      const qtys = isWhole(edits) ? numbersIn(edits.qtys) : quantitiesOf(amount, question);
      const first = Math.max(amount, costOf(qtys, question));
      return {qtys, USDTLimit: numberIn(edits, 'USDTLimit') || Math.round(seriesTotal({...values, usdt: first}))};
    },
    ranges: (question) => ({...ladderRanges(question), usdtLimit: range(leastAmount(question), TOTAL_RANGE.max)}),
    price: ({prices: [first, second]}) => (second > 0 ? Number((first / second).toPrecision(6)) : 0),
  },
  makesSense: (strategy) =>
    new Set(strategy.symbols).size === 2 &&
    isWhole(strategy) &&
    hasAll(strategy, 'usdt', 'USDTLimit', 'leverage') &&
    ladderMakesSense(strategy),
  plan,
  quantities: (bot) => bot.legs().map(({quantity}) => quantity / bot.volume),
  price: ({strategy}, market, second) => market.price(strategy.symbols.slice(0, 2).join('/'), second),
  // Price, gain and cost of the head leg and of the tail leg.
  figures(bot) {
    const [head, tail] = bot.legs(bot.stopped || undefined);
    return {
      hc: head.price,
      tc: tail.price,
      hg: head.gains,
      tg: tail.gains,
      hu: head.cost,
      tu: tail.cost,
      pcs: bot.filled.map(({p, q}) => ({p, q: round(p * q, 4)})),
    };
  },
};

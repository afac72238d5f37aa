/** Orders that grow as the price moves against the bot: what martingales and convergence bots share. */
import {round} from '../world/numbers';
import {at, firstPositive, type Plan, type Strategy} from '../world/strategy';
import {
  commonDefaults,
  commonPlan,
  hasAll,
  hasOrderSize,
  numberIn,
  numbersIn,
  range,
  rangeOfCoin,
  within,
  type Question,
  type Values,
} from './family';

export const ladderRanges = (question: Question) => ({
  orderCountLimit: rangeOfCoin(question, range(1, 99)),
  multiplyLimit: rangeOfCoin(question, range(1, 4)),
  marginLimit: rangeOfCoin(question, range(0.1, 50)),
  profitLimit: rangeOfCoin(question, range(0.2, 500)),
});

const BY_RISK: Record<number, [margin: number, profit: number]> = {
  4: [12, 1.5],
  3: [10, 2],
  0: [8, 3],
  1: [6, 4],
  2: [4, 5],
};

/** The price interval and the take-profit of the risk level, in percent: a bolder bot buys sooner and waits longer. */
export function byRisk(question: Question): [margin: number, profit: number] {
  const [margin, profit] = BY_RISK[Number(question.edits.partiality)] ?? BY_RISK[0];
  return [within(margin, ladderRanges(question).marginLimit), profit];
}

/** Each order is `growth` times the one before. */
export function ladderDefaults(question: Question, growth: number): Values {
  const {kind, edits, symbols} = question;
  const count = numberIn(edits, 'orderCount') || 7;
  const list = (value: number, length: number) => Array.from({length: Math.max(1, length)}, () => value);
  return {
    ...commonDefaults(kind),
    orderCount: count,
    multiply: list(within(growth, ladderRanges(question).multiplyLimit), count - 1),
    margin: list(8, count - 1),
    profit: list(3, count),
    profitCall: 0.2,
    marginCall: 0.1,
    first: 0,
    filter: 0,
    free: 0,
    direction: 0,
    low: 0,
    high: 0,
    qtys: symbols.map(() => 0),
  };
}

/** How many times the first order the whole series is. */
export function seriesFactor(values: Values): number {
  const count = Math.max(1, numberIn(values, 'orderCount'));
  let amount = 1;
  let total = Number(values.first) === 1 ? 2 : 1;
  for (let place = 0; place < count - 1; place++) {
    amount *= at(values.multiply, place, 1);
    total += amount;
  }
  return total;
}

/** In USDT, without the error of a float's last digits. */
export const seriesTotal = (values: Values) => round(numberIn(values, 'usdt') * seriesFactor(values), 6);

/** An interval of 0 would fire the next order at once, and a multiplier of 0 leave it empty. */
export function ladderMakesSense(strategy: Strategy): boolean {
  const further = numberIn(strategy, 'orderCount') - 1;
  const used = [strategy.margin, strategy.multiply].flatMap((list) =>
    Array.isArray(list) ? list.slice(0, further) : [],
  );
  return hasOrderSize(strategy) && hasAll(strategy, 'orderCount') && used.every((entry) => Number(entry) > 0);
}

export function ladderPlan(strategy: Strategy): Plan {
  const plan = commonPlan(strategy);
  const growth = (place: number) =>
    Array.from({length: place}, (_, index) => at(strategy.multiply, index, 1)).reduce(
      (product, factor) => product * factor,
      1,
    );
  return {
    ...plan,
    amount: (place, price) => plan.amount(0, price) * growth(place),
    step: (place) => at(strategy.margin, place - 1, 8) / 100,
    // The take-profit of the latest order; one that has none goes by the first.
    target: (held) => firstPositive(numbersIn(strategy.profit)[held - 1], strategy.profit, strategy.AIProfit, 3) / 100,
    atStart: 1,
    together: true,
    sellsLast: (held) => held > 1 && (strategy.free === SMART || (strategy.free === AUTO && held > LAST_TOGETHER)),
    outside: outsideOf(strategy),
  };
}

/** Modes of taking the profit; else all orders are closed together. */
const [SMART, AUTO] = [1, 2];
/** So many orders "Auto" closes together. */
const LAST_TOGETHER = 4;

/** "Risk Protect" is kept in two bits: the upper one is set where the bot does more, or less, than to buy no more. */
function outsideOf({status}: Strategy): Plan['outside'] {
  const bits = Number(status) || 0;
  if (!(bits & 2)) return 'waits';
  return bits & 1 ? 'closes' : undefined;
}

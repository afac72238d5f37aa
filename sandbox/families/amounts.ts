/** The size of an order: in USDT, in coins, and in the steps by which the exchange trades a coin. */
import {coinOf, symbolRecord} from '../world/coins';
import {round} from '../world/numbers';
import {CONVERGENCE, isSpot, SIGNAL_BOTS, type Strategy} from '../world/strategy';
import {numberIn, numbersIn, range, rangeOfCoin, type Question, type Range, type Values} from './family';

/** In USDT. */
export const SMALLEST_ORDER = 5;
export const ORDER_RANGE = range(16, 25000);
export const TOTAL_RANGE = range(16, 100000);

/** Of a spot order in USDT. A coin that is traded little has a larger smallest one, too. */
export function orderRange(question: Pick<Question, 'symbols'>): Range {
  const {min, max} = rangeOfCoin(question, ORDER_RANGE);
  return range(max < ORDER_RANGE.max / 2 ? min + 4 : min, max);
}

/** A coin on its market, at its price. */
export type Quote = Pick<Question, 'kind' | 'exchange' | 'symbols' | 'price'>;

function stepOf({kind, exchange, symbols}: Quote): number {
  const coin = coinOf(symbols[0] ?? '');
  return coin ? symbolRecord(exchange, coin)[isSpot(kind) ? 'valSpot' : 'val'] : 1;
}

/** The coins that the values' `usdt` buys, rounded up to whole steps. */
export function quantityOf(values: Values, question: Question): number {
  const step = stepOf(question);
  const {price} = question;
  return price > 0 ? round(Math.max(1, Math.ceil(numberIn(values, 'usdt') / price / step)) * step, 8) : 0;
}

/** The whole steps that the amount pays for, one at least. */
export function quantityWithin(usdt: number, question: Quote): number {
  const step = stepOf(question);
  const {price} = question;
  return price > 0 ? round(Math.max(1, Math.floor(round(usdt / price / step, 8))) * step, 8) : 0;
}

/** The whole steps nearest to the amount, and no fewer than an order needs: a rounded worth gives its quantity back. */
export function quantityNear(usdt: number, question: Quote): number {
  const step = stepOf(question);
  const {price} = question;
  return price > 0 ? round(Math.max(stepsRange(question).min, Math.round(usdt / price / step)) * step, 8) : 0;
}

/**
 * The order of a futures launch for several coins, which names only an amount: the whole steps that it pays for. The
 * smallest order may be worth more.
 */
export function launchedOrder(strategy: Strategy, price: number): {qty: number; usdt: number} {
  const quote = {...strategy, exchange: String(strategy.exchange || 'binance'), price};
  const least = stepsRange(quote).min * stepOf(quote);
  const qty = round(Math.max(least, quantityWithin(numberIn(strategy, 'usdt'), quote)), 8);
  return {qty, usdt: round(qty * price)};
}

/** A futures order is its quantity: one that was sent stays, and `usdt` is its worth. */
export function futuresOrder(values: Values, question: Question): {qty: number; usdt: number} {
  const qty = numberIn(question.edits, 'qty') || quantityOf(values, question);
  return {qty, usdt: round(qty * question.price)};
}

/** The smallest and the largest order, counted in steps, as the futures forms read them. */
export function stepsRange(question: Quote): Range {
  const stepPrice = stepOf(question) * question.price || 1;
  const fewest = Math.ceil(ORDER_RANGE.min / stepPrice);
  return range(fewest, Math.max(fewest, Math.floor(ORDER_RANGE.max / stepPrice)));
}

/** Whether the exchange can trade the quantities that a record names: whole steps of each coin. */
export function tradesWholeSteps({kind, symbols, qty, qtys}: Strategy, exchange: string): boolean {
  // Elsewhere on the spot market an order is an amount, and the quantity follows from it.
  if (isSpot(kind) && !SIGNAL_BOTS.has(kind)) return true;
  const quantities = kind === CONVERGENCE ? numbersIn(qtys) : [Number(qty) || 0];
  return quantities.every((quantity, place) => {
    const steps = quantity / stepOf({kind, exchange, symbols: symbols.slice(place), price: 0});
    return Math.abs(steps - Math.round(steps)) < 1e-6;
  });
}

/** The smallest order that the exchange takes of a coin, in USDT. */
export function smallestOrder(quote: Quote): number {
  const stepPrice = stepOf(quote) * quote.price;
  return stepPrice > 0 ? Math.ceil(SMALLEST_ORDER / stepPrice) * stepPrice : SMALLEST_ORDER;
}

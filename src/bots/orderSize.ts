/**
 * What an amount in USDT means for a bot of each family: the size of its orders, and all that it may hold. A change of
 * several bots and a package of shared ones send by it what each bot's own form would.
 */
import {Decimal} from 'decimal.js';

import {add, div, mul} from '../core/helpers/decimals';
import {valStep} from '../core/helpers/utils';
import {NIM_APPMODEL} from '../core/registry';
import {StrategyType} from '../core/tables/enums';
import {botKinds} from '../core/tables/strategyKinds';
import {UtilsManager} from '../core/UtilsManager';
import {multipliersFor, totalOfFutures, totalOfSeries} from '../model/orderSeries';
import type {VORobots} from '../model/VORobots';
import type {VOStrategy} from '../model/VOStrategy';
import {calcFutureUnits} from './convergence/TradetConvergenceDCAState';
import {percentOf} from './grid/prices';
import {calcFutureMinQty, calcSpotMinQty, getFutrueStep, getSpotStep, totalInCoins, wholeStepsFor} from './quantities';
import {RebalancingState} from './rebalancing/RebalancingState';

const {StrategyConvergenceDCA, StrategyFuturesMartin} = StrategyType;

const isLadder = (kind: number): boolean => botKinds[kind]?.orders === 'ladder';
const isFunnel = (kind: number): boolean => botKinds[kind]?.orders === 'funnel';
const isBasket = (kind: number): boolean => botKinds[kind]?.orders === 'basket';

/** The lines of a funnel whose record tells none. */
const FUNNEL_LINES = 20;

/** A coin that a bot trades, by its name without "USDT", and its price in USDT: 0 while that isn't known. */
export interface PricedCoin {
  coin: string;
  price: number;
  /** The smallest quantity that it is traded in, where a form knows that by its answers. */
  step?: number;
}

/** The fields of a record that hold money. */
export type Amounts = Partial<Pick<VOStrategy, 'usdt' | 'qty' | 'qtys' | 'USDTLimit'>>;

/** The bot's amount is its total, of which it trades parts. */
export const isTotal = (kind: number): boolean => isFunnel(kind) || isBasket(kind);

const isSignalBot = (kind: number): boolean => UtilsManager.ins.isNewCTA(kind);

export function coinsOf({symbol, strategy, c, hc, tc}: VORobots): PricedCoin[] {
  const prices = strategy.kind === StrategyConvergenceDCA ? [hc, tc] : [c];
  return symbol.split('/').map((pair, place) => ({coin: pair.replace('USDT', ''), price: prices[place] ?? 0}));
}

/** How many times its first order a bot may hold; once where the amount is that of the whole bot. */
export function ordersOf({kind, orderCount, first, multiply, op}: VOStrategy): number {
  if (isTotal(kind)) return 1;
  if (isLadder(kind)) {
    // A pair's form neither shows nor counts an opening of twice the amount, which the catalogue's records ask for.
    const opening = kind === StrategyConvergenceDCA ? 0 : first;
    return totalOfSeries(opening, orderCount, 1, multipliersFor(orderCount, multiply));
  }
  return Math.max(1, isSignalBot(kind) ? op.orderCount : orderCount);
}

/** All that a bot may hold, in USDT, with its own amounts or with others. */
export function mostOf(record: VOStrategy, amounts: Amounts = isSignalBot(record.kind) ? record.op : record): number {
  if (isTotal(record.kind)) return amounts.USDTLimit ?? 0;
  return mul(amounts.usdt ?? 0, ordersOf(record));
}

/** What these quantities of the coins cost, in USDT. */
const worthOfCoins = (coins: readonly PricedCoin[], quantities: readonly number[]): number =>
  coins.reduce((total, {price}, place) => add(total, mul(price, quantities[place] ?? 0)), 0);

/** The first order of a pair: whole steps of both coins can come to more than its amount. */
export const firstOfPair = ({usdt = 0, qtys = []}: Amounts, coins: readonly PricedCoin[]): number =>
  Math.max(usdt, worthOfCoins(coins, qtys));

/**
 * The same for a running pair that keeps its quantities: by its own total, which is of another day. With other orders the
 * total is a new one, and counts what the coins cost by now, if that is more.
 */
export function firstOfRunningPair(own: VOStrategy, coins: readonly PricedCoin[], edited: VOStrategy): number {
  const first = Math.max(own.usdt, div(own.USDTLimit, ordersOf(own)));
  return ordersOf(edited) === ordersOf(own) ? first : Math.max(first, worthOfCoins(coins, own.qtys));
}

/** All that a bot may hold, but for a pair at least what its coins cost. */
export function costOf(record: VOStrategy, coins: readonly PricedCoin[], amounts: Amounts): number {
  return Math.max(mostOf(record, amounts), mul(worthOfCoins(coins, amounts.qtys ?? []), ordersOf(record)));
}

/** What a record's own orders come to at these prices, in USDT. */
export function costOfOrders(record: VOStrategy, coins: readonly PricedCoin[]): number {
  const {usdt, qty} = isSignalBot(record.kind) ? record.op : record;
  const price = coins.length === 1 ? coins[0]!.price : 0;
  const order = isQuantity(record) && qty > 0 && price > 0 ? mul(qty, price) : usdt;
  return costOf(record, coins, {usdt: order, qtys: record.qtys, USDTLimit: record.USDTLimit});
}

/** The total of all orders, in USDT, as the bot's form counts it: that of a futures martingale cuts it to the coin's steps. */
function totalOfForm(record: VOStrategy, total: number, [coin]: readonly PricedCoin[]): number {
  const step = record.kind === StrategyFuturesMartin && coin ? stepOf(record, coin) : 0;
  return coin && step > 0 && coin.price > 0 ? mul(totalInCoins(total, coin.price, valStep(step)), coin.price) : total;
}

/**
 * The same for a running bot, which keeps its own record or gets an edited one. A pair that keeps its amount keeps its
 * quantities, too.
 */
export function costOfRunning(own: VOStrategy, coins: readonly PricedCoin[], edited = own): number {
  const isKept = own.kind === StrategyConvergenceDCA && edited.usdt === own.usdt;
  if (isKept) return mul(firstOfRunningPair(own, coins, edited), ordersOf(edited));
  return totalOfForm(edited, costOfOrders(edited, coins), coins);
}

/** The same at today's prices, with other amounts or another number of orders. */
export function costOfChanged(bot: VORobots, change: Amounts & {orderCount?: number}): number {
  const record = bot.strategy.cloneTo();
  Object.assign(isSignalBot(record.kind) ? record.op : record, change);
  return costOfRunning(bot.strategy, coinsOf(bot), record);
}

// The smallest order

export function stepOf({isSpot, isCTA}: VOStrategy, {coin, step}: PricedCoin): number {
  if (step !== undefined) return step;
  if (isSpot) return getSpotStep(coin);
  return isCTA ? NIM_APPMODEL.CommonState.getStep(coin) : getFutrueStep(coin);
}

const smallestQuantity = ({isSpot}: VOStrategy, {coin, price}: PricedCoin): number =>
  (isSpot ? calcSpotMinQty : calcFutureMinQty)(coin, price);

/** An order of the bot is a quantity of its coin; else it is an amount in USDT. */
const isQuantity = ({isSpot, kind}: VOStrategy): boolean => !isSpot || isSignalBot(kind);

/** The field by which the bot's size is set. */
export function sizeKeyOf(record: VOStrategy): 'qty' | 'usdt' | 'USDTLimit' {
  if (isTotal(record.kind)) return 'USDTLimit';
  return isQuantity(record) && record.kind !== StrategyConvergenceDCA ? 'qty' : 'usdt';
}

/** These forms take whole dollars, the others cents. */
const decimalsOf = ({kind, isSpotCTA}: VOStrategy): number =>
  isTotal(kind) || isSpotCTA || kind === StrategyConvergenceDCA ? 0 : 2;

/** The smallest first order that the exchange takes, or the smallest total, in USDT. */
export function leastAmount(record: VOStrategy, coins: readonly PricedCoin[]): number {
  const {kind, orderCount} = record;
  if (isBasket(kind)) return mul(Math.max(2, coins.length), RebalancingState.MIN_TOTAL_USDT);
  const worths = coins.map((each) => mul(each.price, smallestQuantity(record, each)));
  if (kind === StrategyConvergenceDCA) {
    // Half of the amount goes into each coin, and is rounded to whole steps.
    const halves = coins.map(({coin, price}, place) => mul(2, worths[place]!) - mul(price, getFutrueStep(coin)));
    return Math.ceil(Math.max(...halves));
  }
  const least = isFunnel(kind) ? mul(worths[0] ?? 0, orderCount || FUNNEL_LINES) : (worths[0] ?? 0);
  return isQuantity(record)
    ? least
    : new Decimal(least).toDecimalPlaces(decimalsOf(record), Decimal.ROUND_UP).toNumber();
}

// The amounts of a record

/** Half of the amount in each coin of a pair. */
function quantitiesOfPair(usdt: number, coins: readonly PricedCoin[]): number[] {
  const steps = coins.map(({coin}) => getFutrueStep(coin));
  if (!steps.every((step) => step > 0)) return coins.map(({price}) => div(usdt, mul(2, price)));
  const [first = 1, second = 1] = coins.map(({price}, place) => mul(price, steps[place]!));
  return calcFutureUnits(usdt, first, second).map((units, place) => mul(units, steps[place]!));
}

/** The first order, or the total, that comes next to the amount. */
function orderFor(record: VOStrategy, usdt: number, coins: readonly PricedCoin[], rounding: Decimal.Rounding): Amounts {
  const {kind} = record;
  const amount = new Decimal(usdt).toDecimalPlaces(decimalsOf(record), rounding).toNumber();
  if (isTotal(kind)) return {USDTLimit: amount};
  if (kind === StrategyConvergenceDCA) return {usdt: amount, qtys: quantitiesOfPair(amount, coins)};
  const {price} = coins[0]!;
  const step = stepOf(record, coins[0]!);
  // The exchange alone knows the steps of a coin that isn't in its list.
  const worth = isQuantity(record) ? usdt : amount;
  const qty = step > 0 ? wholeStepsFor(worth, price, step, rounding) : div(worth, price);
  return {qty, usdt: isQuantity(record) ? mul(qty, price) : amount};
}

/** What follows from the other fields of a record: Max Positions, or the part of a funnel that is held in its coin. */
export function amountsThatFollow(record: VOStrategy, coins: readonly PricedCoin[]): Amounts {
  const {kind, usdt, orderCount, multiply, USDTLimit, margin} = record;
  if (isFunnel(kind)) return {usdt: percentOf(USDTLimit, margin[0] || 100)};
  if (isBasket(kind) || isSignalBot(kind) || !(usdt > 0)) return {};
  // Here the service means one order by it.
  if (record.isCTA) return {USDTLimit: usdt};
  if (kind === StrategyConvergenceDCA) {
    const multipliers = multipliersFor(orderCount, multiply);
    return {USDTLimit: Math.round(totalOfFutures(firstOfPair(record, coins), orderCount, multipliers))};
  }
  const total = mul(usdt, ordersOf(record));
  if (isLadder(kind) && record.isSpot) return {USDTLimit: Math.ceil(total)};
  return {USDTLimit: totalOfForm(record, total, coins)};
}

/**
 * The record's money for a first order, or a total, of this many USDT, but at least the smallest. Nothing while a price
 * is missing. What lies between two steps of the coin is rounded down, unless told otherwise.
 */
export function amountsFor(
  record: VOStrategy,
  usdt: number,
  coins: readonly PricedCoin[],
  rounding: Decimal.Rounding = Decimal.ROUND_DOWN,
): Amounts | undefined {
  if (coins.length === 0 || !coins.every(({price}) => price > 0 || isBasket(record.kind))) return undefined;
  const order = orderFor(record, Math.max(usdt, leastAmount(record, coins)), coins, rounding);
  return {...order, ...amountsThatFollow(Object.assign(record.cloneTo(), order), coins)};
}

/** The largest first order whose coins cost no more than this, or the smallest that there is. */
export function amountsWithin(record: VOStrategy, usdt: number, coins: readonly PricedCoin[]): Amounts | undefined {
  const whole = amountsFor(record, usdt, coins);
  const most = mul(usdt, ordersOf(record));
  const isTooMuch = (amounts?: Amounts) => amounts && costOf(record, coins, amounts) > most;
  if (record.kind !== StrategyConvergenceDCA || !isTooMuch(whole)) return whole;
  let fitting = 0;
  for (let excessive = usdt; excessive - fitting > 1;) {
    const middle = (fitting + excessive) / 2;
    if (isTooMuch(amountsFor(record, middle, coins))) excessive = middle;
    else fitting = middle;
  }
  return amountsFor(record, fitting, coins);
}

/**
 * The first order, in USDT, of each bot that one launch starts on several coins. It names the same amount for all. Where
 * an order is a quantity, the service takes the whole steps that this pays for, but no smaller order than the exchange
 * does, or than `least` is worth. Nothing while the price is missing.
 */
export function launchedOrder(record: VOStrategy, usdt: number, coin: PricedCoin, least = 0): number | undefined {
  if (!isQuantity(record)) return usdt;
  if (!(coin.price > 0)) return undefined;
  const smallest = leastAmount(record, [coin]);
  const order = (worth: number, rounding: Decimal.Rounding) =>
    orderFor(record, Math.max(worth, smallest), [coin], rounding).usdt!;
  const paid = order(usdt, Decimal.ROUND_DOWN);
  return paid >= least ? paid : order(least, Decimal.ROUND_UP);
}

import type {Bot} from '../world/bots';
import {coinOf} from '../world/coins';
import type {Market} from '../world/market';
import {round} from '../world/numbers';
import {firstPositive, isSpot, type Plan, type Strategy} from '../world/strategy';

export type Values = Record<string, unknown>;
export type Range = {min: number; max: number};

/** What the market and the account say when a bot is being set up. */
export interface Facts {
  exchange: string;
  symbols: string[];
  /** The price of each coin, and of what the bot trades: the first coin's, unless the family says otherwise. */
  prices: number[];
  price: number;
  atr: number;
  freeSpot: number;
  freeMargin: number;
}

/** A form's question for parameters. */
export interface Question extends Facts {
  kind: number;
  /** What the person has committed. */
  edits: Values;
}

/** The part of a family that answers its form. */
export interface Suggestions {
  /** The parameters that the form starts with. */
  defaults(question: Question): Values;
  /** What follows from the values, which are the defaults with the edits over them. It wins over a stale copy. */
  derived(values: Values, question: Question): Values;
  /** What stands among the chosen parameters alone. */
  chosen?(question: Question): Values;
  /** Only those that the family's form reads. `freeFutures` is what the free margin can open at the bot's leverage. */
  ranges(question: Question, freeFutures: number): Record<string, Range>;
  /** The price of what the bot trades, where that isn't the first coin. */
  price?(facts: Facts): number;
  /** The fall of the price, as a fraction, that the bot can follow. */
  decline?(values: Values): number;
  /** What the form's price chart covers; seven without it. */
  chartDays?(kind: number): number;
}

/** All that the service knows of one family of bots. */
export interface Family {
  /** None for a family whose form asks for no parameters. */
  suggestions?: Suggestions;
  /** USDT itself may be one of its coins. */
  takesTether?: boolean;
  /** Whether a bot could trade by the parameters of a launch. */
  makesSense(strategy: Strategy): boolean;
  /** What the service works out itself where a launch leaves it open. */
  completed?(strategy: Strategy, price: number, market: Market, second: number): Values;
  plan(strategy: Strategy): Plan;
  /** Where that isn't the strategy's `side`: 0 goes long, 1 short, 2 with the market. */
  side?(strategy: Strategy): number;
  /** With the strategy's `side` at 2 it holds lots on both sides at once. */
  holdsBothSides?: true;
  /** The price of what the bot trades, where that isn't one coin. */
  price?(bot: Bot, market: Market, second?: number): number;
  /** How much of each of its coins, in their order, a bot on several holds; without it, an equal worth of each. */
  quantities?(bot: Bot, market: Market, second?: number): number[];
  /** Runs at each look at the price while the bot holds something. */
  keep?(bot: Bot, market: Market, second: number): void;
  /** Follows an update, which has already changed the strategy. */
  updated?(bot: Bot, before: Strategy, market: Market, second: number): void;
  /** Fields of its own in the record of a running or stopped bot. */
  figures?(bot: Bot, market: Market): Values;
}

/** The numbers of a list that was sent; none for anything else. */
export const numbersIn = (list: unknown): number[] => (Array.isArray(list) ? list.map(Number) : []);

export const range = (min: number, max: number): Range => ({min, max});
export const within = (value: number, {min, max}: Range) => Math.min(max, Math.max(min, value));
export const numberIn = (values: Values, key: string) => firstPositive(values[key]);
export const hasAll = (values: Values, ...keys: string[]) => keys.every((key) => numberIn(values, key) > 0);
/** A futures launch for several coins has no `qty`, only the amount. */
export const hasOrderSize = (values: Values) => firstPositive(values.qty, values.usdt) > 0;

const WELL_TRADED = 100_000_000;

/** A coin that is traded less allows less: a form that keeps to the ranges of another coin is noticed. */
export function rangeOfCoin({symbols}: Pick<Question, 'symbols'>, {min, max}: Range): Range {
  const turnover = coinOf(symbols[0] ?? '')?.turnover ?? WELL_TRADED;
  const most = min + (max - min) * within(turnover / WELL_TRADED, range(0.15, 1));
  return range(min, most > 10 ? Math.floor(most) : round(most));
}

/** What every form starts with. */
export function commonDefaults(kind: number): Values {
  return {partiality: 0, smart: 0, state: 1, leverage: isSpot(kind) ? 0 : 5, firstLoss: 0};
}

/** The part of a plan that most families share: equal lots within the bot's band. */
export function commonPlan(strategy: Strategy) {
  const usdt = firstPositive(strategy.usdt);
  const qty = firstPositive(strategy.qty, strategy.qtys);
  return {
    amount: (_place: number, price: number) =>
      (isSpot(strategy.kind) || qty === 0 ? usdt || qty * price : qty * price) || 100,
    low: firstPositive(strategy.low),
    high: firstPositive(strategy.high),
    lots: Math.max(1, Math.floor(firstPositive(strategy.orderCount, 1))),
    stop: 0,
    rebound: firstPositive(strategy.marginCall) / 100,
    pullback: firstPositive(strategy.profitCall) / 100,
  };
}

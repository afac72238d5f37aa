import type {Leg} from './orders';

/** A bot's parameters as the app sends them; routes hand them on, the engine reads what it needs. */
export interface Strategy {
  kind: number;
  symbols: string[];
  state: number;
  [field: string]: unknown;
}

export const FUTURES = 100;
export const isSpot = (kind: number) => kind < FUTURES;
export const MARTINGALES = new Set([1, 101]);
export const SIGNAL_BOTS = new Set([61, 219]);
export const REBALANCING = 7;
/** A bot on the ratio of two coins. */
export const CONVERGENCE = 107;

/** Run modes: again and again, or once. */
export const CYCLE = 1;
export const ONCE = 2;

/** The first of the values that is a number above 0. */
export function firstPositive(...values: unknown[]): number {
  for (const value of values) {
    const number = Number(Array.isArray(value) ? value[0] : value);
    if (Number.isFinite(number) && number > 0) return number;
  }
  return 0;
}

export function at(list: unknown, place: number, fallback: number): number {
  if (!Array.isArray(list) || list.length === 0) return fallback;
  return firstPositive(list[Math.min(place, list.length - 1)], fallback);
}

/** How a bot climbs: lots bought one by one as the price moves against it, sold when it comes back. */
export interface Plan {
  /** USDT of the lot at a place, before leverage. */
  amount(place: number, price: number): number;
  /** Of a pair: what it buys of each coin for the lot at a place, in place of an amount. */
  legs?(place: number): Leg[];
  /** Move against the bot, as a fraction, that buys the lot at a place. */
  step(place: number): number;
  /** Move in its favour that sells, while it holds so many lots. */
  target(held: number): number;
  /** Move against it that gives up a lot, 0 for never. */
  stop: number;
  /** How far the price turns back, as a fraction, before a lot that is due is bought, or sold. 0 trades at once. */
  rebound: number;
  pullback: number;
  lots: number;
  atStart: number;
  /** All lots go together, else each on its own. */
  together: boolean;
  /** Whether, of so many lots that go together, the last one is now sold alone. */
  sellsLast?(held: number): boolean;
  low: number;
  high: number;
  /** What becomes of lots that go together once the price has left the band. Without it, the bot trades on. */
  outside?: 'waits' | 'closes';
}

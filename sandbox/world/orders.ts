/** What an order did with one of the coins of a basket, where below 0 it was sold, or of a pair. */
export interface Leg {
  symbol: string;
  quantity: number;
  /** Of a pair, once it is closed. */
  gains?: number;
}

/** One line of the trade log. */
export interface Order {
  id: number;
  exchange: string;
  symbol: string;
  kind: number;
  time: number;
  price: number;
  org_price: number;
  quantity: number;
  org_quantity: number;
  gains: number;
  exchange_fee: number;
  /** Energy that the service took for a gain. */
  fee: number;
  direction: number;
  leverage: number;
  strategy: number;
  strategy_kind_id: number;
  signal_id?: number;
  high: number;
  low: number;
  factors: unknown;
  legs?: Leg[];
}

/** Why an order was placed. */
export type Reason = 'first' | 'more' | 'gain' | 'takeProfit' | 'stopLoss' | 'all' | 'manualMore' | 'manualLess';

const SPOT_KINDS: Record<Reason, number> = {
  first: 2,
  more: 3,
  gain: 6,
  takeProfit: 8,
  stopLoss: 9,
  all: 1,
  manualMore: 51,
  manualLess: 53,
};
const LONG_KINDS: Record<Reason, number> = {
  first: 201,
  more: 203,
  gain: 205,
  takeProfit: 209,
  stopLoss: 211,
  all: 207,
  manualMore: 51,
  manualLess: 53,
};
const SHORT_KINDS: Record<Reason, number> = {
  first: 202,
  more: 204,
  gain: 206,
  takeProfit: 210,
  stopLoss: 212,
  all: 208,
  manualMore: 52,
  manualLess: 54,
};

export function orderKind(reason: Reason, spot: boolean, side: 1 | -1): number {
  if (spot) return SPOT_KINDS[reason];
  return (side === 1 ? LONG_KINDS : SHORT_KINDS)[reason];
}

/** The indicator that a signal bot names for an order; none for what a person did. */
export const SIGNAL_OF: Partial<Record<Reason, number>> = {first: 8, more: 8, takeProfit: 4, stopLoss: 5};

const OPENING: Reason[] = ['first', 'more', 'manualMore'];

/** 0 opens long, 1 opens short, 2 closes long, 3 closes short. */
export function directionOf(reason: Reason, side: 1 | -1): number {
  return (OPENING.includes(reason) ? 0 : 2) + (side === 1 ? 0 : 1);
}

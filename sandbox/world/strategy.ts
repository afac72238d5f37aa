/** A bot's parameters as the app sends them; routes hand them on, the engine reads what it needs. */
export interface Strategy {
  kind: number;
  symbols: string[];
  state: number;
  [field: string]: unknown;
}

export const FUTURES = 100;
export const isSpot = (kind: number) => kind < FUTURES;
export const GRIDS = new Set([2, 4, 5, 6, 106]);
export const MARTINGALES = new Set([1, 101]);
export const SIGNAL_BOTS = new Set([61, 219]);
export const CONVERGENCE = 107;
export const REBALANCING = 7;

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
  /** Move against the bot, as a fraction, that buys the lot at a place. */
  step(place: number): number;
  /** Move in its favour that sells. */
  target: number;
  /** Move against it that gives up a lot, 0 for never. */
  stop: number;
  lots: number;
  atStart: number;
  /** All lots go together, else each on its own. */
  together: boolean;
  low: number;
  high: number;
}

const SHARE_OF_LOTS = 20;

export function planOf(strategy: Strategy): Plan {
  const {kind} = strategy;
  const usdt = firstPositive(strategy.usdt);
  const qty = firstPositive(strategy.qty, strategy.qtys);
  const lots = Math.max(1, Math.floor(firstPositive(strategy.orderCount, 1)));
  const base = {
    amount: (_place: number, price: number) => (isSpot(kind) || qty === 0 ? usdt || qty * price : qty * price) || 100,
    low: firstPositive(strategy.low),
    high: firstPositive(strategy.high),
    lots,
    stop: 0,
  };
  if (kind === 4 || kind === 5) {
    const share = firstPositive(strategy.margin, 50) / 100;
    const total = firstPositive(strategy.USDTLimit, usdt / share, 800);
    const step = firstPositive(strategy.threshold, 1) / 100;
    return {
      ...base,
      amount: () => total / SHARE_OF_LOTS,
      step: () => step,
      target: step,
      lots: SHARE_OF_LOTS,
      atStart: Math.max(1, Math.round(share * SHARE_OF_LOTS)),
      together: false,
    };
  }
  if (GRIDS.has(kind)) {
    const interval =
      (kind === 2 ? firstPositive(strategy.profit, strategy.interval, 2) : firstPositive(strategy.interval, 2)) / 100;
    const packed = firstPositive(strategy.firstUSDT);
    const atStart = Math.min(lots, Math.max(1, kind === 106 ? packed & 65535 : Math.round(packed) || 3));
    return {
      ...base,
      step: () => interval,
      target: interval,
      atStart,
      together: false,
      stop: firstPositive(strategy.firstLoss) / 100,
    };
  }
  if (MARTINGALES.has(kind) || kind === CONVERGENCE) {
    const growth = (place: number) =>
      Array.from({length: place}, (_, index) => at(strategy.multiply, index, 1)).reduce(
        (product, factor) => product * factor,
        1,
      );
    return {
      ...base,
      amount: (place, price) => base.amount(0, price) * growth(place),
      step: (place) => at(strategy.margin, place - 1, 8) / 100,
      target: firstPositive(strategy.profit, strategy.AIProfit, 3) / 100,
      atStart: 1,
      together: true,
    };
  }
  if (kind === REBALANCING) {
    return {
      ...base,
      amount: () => firstPositive(strategy.USDTLimit, usdt, 100),
      step: () => 1,
      target: Infinity,
      lots: 1,
      atStart: 1,
      together: true,
      low: 0,
      high: 0,
    };
  }
  return {
    ...base,
    step: (place) => 0.01 * place,
    target: firstPositive(strategy.profit, 2) / 100,
    stop: firstPositive(strategy.margin, 4) / 100,
    atStart: 1,
    together: true,
  };
}

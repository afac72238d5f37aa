import type {Market} from './market';

export type Side = 1 | -1;

/** How a tested strategy trades. */
export interface Rules {
  symbol: string;
  /** Seconds: the window, and the length of a candle. */
  start: number;
  end: number;
  length: number;
  /** It trades on two averages of the price, each over so many candles... */
  fast: number;
  slow: number;
  /** ...once they stand about this fraction of the price apart. */
  band: number;
  sides: readonly Side[];
  /** It trades against what the averages say. */
  isReversed?: boolean;
  /** What an order buys at a price. */
  quantityAt(price: number): number;
  maxOrders: number;
  /** Percent of the entry price; 0 waits for the turn. */
  gain: number;
  loss: number;
}

export interface Fill {
  time: number;
  price: number;
  quantity: number;
}

export type Exit = 'turn' | 'takeProfit' | 'stopLoss';

/** One way into the market and out of it. */
export interface Position {
  side: Side;
  entries: Fill[];
  high: number;
  low: number;
  /** Absent while the position is open. */
  exit?: {time: number; price: number; reason: Exit};
}

function exitReason({side, entries}: Position, price: number, wanted: Side | 0, {gain, loss}: Rules): Exit | undefined {
  const moved = (price / entries[0].price - 1) * 100 * side;
  if (gain > 0 && moved >= gain) return 'takeProfit';
  if (loss > 0 && moved <= -loss) return 'stopLoss';
  return wanted === -side ? 'turn' : undefined;
}

const LEAST_BAND = 0.0005;

/** Trades by the rules through the past of the market, candle by candle. */
export function tradeAverages(market: Market, rules: Rules): Position[] {
  const {symbol, start, end, length, fast, slow, band, sides, isReversed = false, quantityAt, maxOrders} = rules;
  const positions: Position[] = [];
  let open: Position | undefined;
  let [quick, calm] = [0, 0];
  /** The side that has taken its profit or loss: it waits until the other one had its turn. */
  let rested: Side | 0 = 0;
  for (let time = start, candle = 1; time <= end; time += length, candle++) {
    const price = market.price(symbol, time);
    quick = candle === 1 ? price : quick + ((price - quick) * 2) / (fast + 1);
    calm = candle === 1 ? price : calm + ((price - calm) * 2) / (slow + 1);
    // Until then the slow average isn't one.
    if (candle < slow) continue;
    const apart = quick / calm - 1;
    // This market comes back from where it has gone.
    const wanted = Math.abs(apart) <= band + LEAST_BAND ? 0 : apart < 0 !== isReversed ? 1 : -1;
    if (wanted !== 0 && wanted !== rested) rested = 0;
    if (open) {
      open.high = Math.max(open.high, price);
      open.low = Math.min(open.low, price);
      const reason = exitReason(open, price, wanted, rules);
      const [last] = open.entries.slice(-1);
      if (reason) {
        open.exit = {time, price, reason};
        if (reason !== 'turn') rested = open.side;
        open = undefined;
      } else if (open.entries.length < maxOrders && time - last.time >= slow * length) {
        open.entries.push({time, price, quantity: quantityAt(price)});
      }
    }
    if (!open && wanted !== 0 && wanted !== rested && sides.includes(wanted)) {
      open = {side: wanted, entries: [{time, price, quantity: quantityAt(price)}], high: price, low: price};
      positions.push(open);
    }
  }
  return positions;
}

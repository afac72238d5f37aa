import type {Clock} from './clock';
import {coinOf, isTether, type Coin} from './coins';
import {wander} from './random';

const DAY = 86400;

export interface DayFigures {
  open: number;
  close: number;
  high: number;
  low: number;
  /** Change over the day in percent. */
  change: number;
  /** Turnover in USDT and volume in coins. */
  turnover: number;
  volume: number;
}

export interface Candle {
  time: number;
  open: number;
  high: number;
  low: number;
  close: number;
  volume: number;
}

function digitsOf(price: number): number {
  return price > 0 ? Math.max(2, 4 - Math.floor(Math.log10(price))) : 2;
}

export function roundPrice(price: number, scale = price): number {
  const unit = 10 ** Math.min(digitsOf(scale), 12);
  return Math.round(price * unit) / unit;
}

/** The simulated market: one price for a coin on every exchange, moving each second. */
export class Market {
  private readonly origins = new Map<Coin, number>();
  private readonly swings = new Map<string, {until: number; high: number; low: number}>();

  constructor(
    private readonly clock: Clock,
    private readonly seed: number,
  ) {}

  /** Price of a coin or pair ("BTC", "BTCUSDT", "BTC/ETH") at a second of the world, now when none is given. */
  price(symbol: string, second = this.clock.seconds): number {
    const [first, second_] = symbol.split('/');
    if (second_ && second_.toUpperCase() !== 'USDT') {
      return Number((this.price(first, second) / this.price(second_, second)).toPrecision(6));
    }
    if (isTether(symbol)) return 1;
    const coin = coinOf(symbol);
    if (!coin) return 0;
    return roundPrice(coin.price * this.growth(coin, second), coin.price);
  }

  day(symbol: string): DayFigures {
    const now = this.clock.seconds;
    const coin = coinOf(symbol);
    const close = this.price(symbol, now);
    const open = this.price(symbol, now - DAY);
    const {high, low} = this.swing(symbol, now);
    // Busy hours are those of the whole market; each coin has a little life of its own.
    const since = now - this.clock.start;
    const pace = wander(this.seed + 5, since, 0.1) + wander((coin?.seed ?? 0) + 5, since, 0.005);
    const turnover = Math.round((coin?.turnover ?? 0) * Math.max(0.2, 1 + pace));
    return {
      open,
      close,
      high: Math.max(high, close, open),
      low: Math.min(low, close, open),
      change: open > 0 ? Number(((close / open - 1) * 100).toFixed(2)) : 0,
      turnover,
      volume: close > 0 ? Math.round(turnover / close) : 0,
    };
  }

  /** The last `count` candles up to `end`; the newest one is still open. */
  candles(symbol: string, interval: number, count: number, end = this.clock.seconds): Candle[] {
    const newest = Math.floor(end / interval) * interval;
    const coin = coinOf(symbol);
    return Array.from({length: count}, (_, index) => {
      const time = newest - (count - 1 - index) * interval;
      const last = Math.min(time + interval, end);
      const prices = [0, 0.17, 0.33, 0.5, 0.67, 0.83, 1].map((share) =>
        this.price(symbol, Math.round(time + (last - time) * share)),
      );
      const close = prices[prices.length - 1];
      return {
        time,
        open: prices[0],
        close,
        high: Math.max(...prices),
        low: Math.min(...prices),
        volume: Math.round(((coin?.turnover ?? 0) * interval) / DAY / (close || 1)),
      };
    });
  }

  /** Average reach of the last candles in percent of the price. */
  atr(symbol: string, interval = 4 * 3600, count = 14): number {
    const candles = this.candles(symbol, interval, count);
    const reach = candles.reduce((sum, {high, low, close}) => sum + (high - low) / (close || 1), 0);
    return Number(((reach / count) * 100).toFixed(2));
  }

  private growth(coin: Coin, second: number): number {
    let origin = this.origins.get(coin);
    if (origin === undefined) {
      origin = this.walk(coin, 0);
      this.origins.set(coin, origin);
    }
    return Math.exp(this.walk(coin, second - this.clock.start) - origin);
  }

  /** What the whole market does, and what the coin does by itself. */
  private walk({seed, daily}: Coin, since: number): number {
    return wander(this.seed, since, 0.012) + wander(seed ^ this.seed, since, daily);
  }

  private swing(symbol: string, now: number) {
    const known = this.swings.get(symbol);
    if (known && known.until > now) return known;
    const prices = Array.from({length: 25}, (_, hour) => this.price(symbol, now - hour * 3600));
    const found = {until: now + 300, high: Math.max(...prices), low: Math.min(...prices)};
    this.swings.set(symbol, found);
    return found;
  }
}

const UNITS: Record<string, number> = {m: 60, h: 3600, d: DAY, w: 7 * DAY};

/** Seconds of a period such as "30m", "4h" or "1d". */
export function secondsOf(period: string): number {
  const [, count, unit] = /^(\d+)\s*([mhdw])/i.exec(period) ?? ['', '4', 'h'];
  return Number(count) * UNITS[unit.toLowerCase()];
}

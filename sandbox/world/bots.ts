import {familyOf, planOf} from '../families/families';
import {roundPrice, type Market} from './market';
import {sum} from './numbers';
import {directionOf, orderKind, SIGNAL_OF, type Leg, type Order, type Reason} from './orders';
import {firstPositive, isSpot, ONCE, SIGNAL_BOTS, type Plan, type Strategy} from './strategy';

/** Why a bot rests or ended; 0 runs. */
export const STATE = {
  RUNS: 0,
  ONCE: 1,
  GAIN: 3,
  LOSS: 4,
  MANUAL: 6,
  PAUSED: 102,
  KEY_INVALID: 103,
  COMMISSION_UNPAID: 115,
} as const;

interface Lot {
  price: number;
  quantity: number;
  high: number;
  low: number;
}

/** What one unit of a basket was made of, from a time on: the quantity of each pair. */
export interface Content {
  time: number;
  coins: Record<string, number>;
  /** How many units the bot held by then. */
  units: number;
}

/** What a bot needs of the world around it. */
export interface Surroundings {
  market: Market;
  nextId(): number;
}

const TICK = 5;
/** After a long absence a bot looks at the price less often, so that days pass quickly. */
const MOST_STEPS = 2000;
const REST_AFTER_CLOSE = 300;
const ENERGY_SHARE = 0.02;
const SLIPPAGE = 0.0002;

const cents = (value: number) => Number(value.toFixed(6));

/** A bot that trades in the simulated market; it catches up with the clock whenever someone looks. */
export class Bot {
  readonly id: number;
  readonly orders: Order[] = [];
  /** Of a basket: it changes when the weights are restored, and with an update. */
  readonly contents: Content[] = [];
  state: number = STATE.RUNS;
  stopped = 0;
  /** What it held when it stopped, and in how many orders. */
  heldAtEnd = {count: 0, volume: 0, usdtTotal: 0};
  realised = 0;
  /** Most money that was in the market at once. */
  invested = 0;
  private lots: Lot[] = [];
  private side: 1 | -1 = 1;
  private reference = 0;
  private restUntil = 0;
  private settled: number;

  constructor(
    private readonly world: Surroundings,
    readonly exchange: string,
    readonly strategy: Strategy,
    readonly created: number,
    private readonly feeRate: number,
  ) {
    this.id = world.nextId();
    this.settled = created - TICK;
  }

  get symbol(): string {
    return this.strategy.symbols.join('/');
  }

  get spot(): boolean {
    return isSpot(this.strategy.kind);
  }

  get leverage(): number {
    return this.spot ? 1 : firstPositive(this.strategy.leverage, 1);
  }

  get volume(): number {
    return cents(sum(this.lots.map(({quantity}) => quantity)));
  }

  get cost(): number {
    return cents(sum(this.lots.map(({quantity, price}) => quantity * price)));
  }

  /** The person's own money in what it holds. */
  get margin(): number {
    return this.cost / this.leverage;
  }

  /** Of what it holds, or held when it stopped; else the side that the bot will take; where that is open, the last one. */
  get isShort(): boolean {
    const hasSide = this.lots.length > 0 || this.heldAtEnd.volume > 0 || this.wantedSide === 2;
    return hasSide ? this.side === -1 : this.wantedSide === 1;
  }

  /** 0 goes long, 1 short, 2 with the market. */
  private get wantedSide(): number {
    if (this.spot) return 0;
    return familyOf(this.strategy.kind).side?.(this.strategy) ?? Number(this.strategy.side ?? 0);
  }

  get filled(): {p: number; q: number}[] {
    return this.lots.map(({price, quantity}) => ({p: price, q: quantity}));
  }

  floating(price = this.price()): number {
    return cents(sum(this.lots.map((lot) => lot.quantity * (price - lot.price))) * this.side);
  }

  /** Price of what the bot trades: a coin, one coin in another, or a basket that began at 1. */
  price(second?: number): number {
    const {kind, symbols} = this.strategy;
    const {market} = this.world;
    return familyOf(kind).price?.(this, market, second) ?? market.price(symbols[0] ?? '', second);
  }

  /** Trades everything that fell due until now. */
  advance(now: number): void {
    const plan = planOf(this.strategy);
    const tick = Math.max(TICK, Math.ceil((now - this.settled) / MOST_STEPS));
    while (this.settled + tick <= now && this.stopped === 0) {
      this.settled += tick;
      if (this.state === STATE.RUNS) this.trade(plan, this.settled, this.price(this.settled));
    }
  }

  pause(paused: boolean): void {
    if (this.stopped === 0) this.state = paused ? STATE.PAUSED : STATE.RUNS;
  }

  /** Sells what the bot holds and lets it run on. */
  close(now: number): void {
    this.sell(this.lots, 'all', now, this.price(now));
    this.restUntil = now + REST_AFTER_CLOSE;
  }

  stop(now: number, state: number, keepCoins = false): void {
    this.heldAtEnd = {count: this.lots.length, volume: this.volume, usdtTotal: this.cost};
    if (!keepCoins) this.sell(this.lots, 'all', now, this.price(now));
    this.stopped = now;
    this.state = state;
  }

  /**
   * Adds to the position or takes from it; false when less is held. The first order may name its side, else it goes
   * the bot's own way.
   */
  adjust(volume: number, now: number, side?: number): boolean {
    const price = this.price(now);
    if (volume > 0) {
      if (this.lots.length === 0) {
        this.side = this.chooseSide(now, price, this.spot ? 0 : side);
        this.reference = price;
      }
      this.buy(volume, 'manualMore', now, price);
      return true;
    }
    let left = -volume;
    if (left <= 0 || left > this.volume + 1e-9) return false;
    const sold: Lot[] = [];
    for (const lot of [...this.lots].reverse()) {
      const quantity = Math.min(lot.quantity, left);
      if (quantity <= 0) break;
      left -= quantity;
      sold.push({...lot, quantity});
      lot.quantity -= quantity;
    }
    this.lots = this.lots.filter(({quantity}) => quantity > 1e-9);
    this.record(sold, 'manualLess', now, price);
    return true;
  }

  /** Trades some coins of a basket for others, whose quantities are below 0 where they are sold. */
  exchangeCoins(legs: Leg[], now: number): void {
    const price = this.price(now);
    const {market} = this.world;
    const bought = sum(legs.map(({symbol, quantity}) => Math.max(0, quantity) * market.price(symbol, now)));
    this.record([{price, quantity: bought / price, high: price, low: price}], 'more', now, price, legs);
  }

  private trade(plan: Plan, now: number, price: number): void {
    if (!(price > 0)) return;
    for (const lot of this.lots) {
      lot.high = Math.max(lot.high, price);
      lot.low = Math.min(lot.low, price);
    }
    if (this.endsByLimit(now, price)) return;
    if (this.lots.length > 0) familyOf(this.strategy.kind).keep?.(this, this.world.market, now);
    if (this.lots.length === 0) this.open(plan, now, price);
    else if (plan.together) this.tradeTogether(plan, now, price);
    else this.tradeLots(plan, now, price);
  }

  private open(plan: Plan, now: number, price: number): void {
    if (now < this.restUntil || price < plan.low || (plan.high > 0 && price > plan.high)) return;
    this.side = this.chooseSide(now, price);
    if (plan.atStart === 0) {
      // It waits for a fall by one step, from wherever the price has risen to.
      this.reference = Math.max(this.reference, price);
      if (price > this.reference * (1 - plan.step(0))) return;
    }
    const count = plan.atStart || 1;
    const amount = sum(Array.from({length: count}, (_, place) => plan.amount(place, price)));
    this.buy(amount / price, 'first', now, price, count);
    this.reference = price;
  }

  private chooseSide(now: number, price: number, wanted = this.wantedSide): 1 | -1 {
    if (wanted === 0) return 1;
    if (wanted === 1) return -1;
    return price >= this.price(now - 7200) ? 1 : -1;
  }

  /** Each lot waits for its own gain; a further one is bought a step below the last trade. */
  private tradeLots(plan: Plan, now: number, price: number): void {
    const moved = (from: number) => (price / from - 1) * this.side;
    const won = this.lots.filter((lot) => moved(lot.price) >= plan.target);
    const lost = plan.stop > 0 ? this.lots.filter((lot) => moved(lot.price) <= -plan.stop) : [];
    if (won.length > 0 && moved(this.reference) >= plan.target) {
      this.sell([won[0]], 'gain', now, price);
      this.reference = price;
    } else if (lost.length > 0) {
      this.sell(lost, 'stopLoss', now, price);
      this.restUntil = now + REST_AFTER_CLOSE;
    } else if (
      moved(this.reference) <= -plan.step(this.lots.length) &&
      this.lots.length < plan.lots &&
      !(price < plan.low)
    ) {
      this.buy(plan.amount(this.lots.length, price) / price, 'more', now, price);
      this.reference = price;
    }
  }

  private tradeTogether(plan: Plan, now: number, price: number): void {
    const average = this.cost / this.volume;
    const moved = (price / average - 1) * this.side;
    const fell = (price / this.reference - 1) * this.side;
    if (moved >= plan.target) {
      this.sell(this.lots, 'takeProfit', now, price);
      this.restUntil = now + TICK * 2;
      if (Number(this.strategy.state) === ONCE) this.stop(now, STATE.ONCE);
    } else if (plan.stop > 0 && moved <= -plan.stop) {
      this.sell(this.lots, 'stopLoss', now, price);
      this.restUntil = now + REST_AFTER_CLOSE;
    } else if (this.lots.length < plan.lots && fell <= -plan.step(this.lots.length)) {
      this.buy(plan.amount(this.lots.length, price) / price, 'more', now, price);
      this.reference = price;
    }
  }

  /** The person's own take-profit and stop-loss: as an amount, a percentage of his money in the bot, or a price. */
  private endsByLimit(now: number, price: number): boolean {
    const {gainLimit, gainPrice, gainPrice2, lostLimit, lostPrice, lostPrice2} = this.strategy;
    if (!(gainLimit || gainPrice || gainPrice2 || lostLimit || lostPrice || lostPrice2)) return false;
    const floating = this.floating(price);
    const total = this.realised + floating;
    const rate = this.cost > 0 ? (floating / this.margin) * 100 : 0;
    const reached = (limit: unknown, value: number) => firstPositive(limit) > 0 && value >= firstPositive(limit);
    const favour = (limit: unknown) => firstPositive(limit) > 0 && (price - firstPositive(limit)) * this.side >= 0;
    const against = (limit: unknown) => firstPositive(limit) > 0 && (firstPositive(limit) - price) * this.side >= 0;
    const gained = reached(gainLimit, total) || reached(gainPrice, rate) || favour(gainPrice2);
    const lost = reached(lostLimit, -total) || reached(lostPrice, -rate) || against(lostPrice2);
    if (gained || lost) this.stop(now, gained ? STATE.GAIN : STATE.LOSS);
    return gained || lost;
  }

  /** The coins behind a quantity of a basket. */
  private legsOf(quantity: number, now: number): Leg[] | undefined {
    const {kind, symbols} = this.strategy;
    const held = familyOf(kind).quantities?.(this, this.world.market, now);
    return held?.map((each, place) => ({symbol: symbols[place], quantity: each * quantity}));
  }

  private buy(quantity: number, reason: Reason, now: number, price: number, parts = 1): void {
    for (let part = 0; part < parts; part++)
      this.lots.push({price, quantity: cents(quantity / parts), high: price, low: price});
    this.invested = Math.max(this.invested, this.margin);
    this.record([{price, quantity, high: price, low: price}], reason, now, price);
  }

  private sell(lots: Lot[], reason: Reason, now: number, price: number): void {
    if (lots.length === 0) return;
    this.lots = this.lots.filter((lot) => !lots.includes(lot));
    this.record(lots, reason, now, price);
  }

  private record(lots: Lot[], reason: Reason, now: number, price: number, legs?: Leg[]): void {
    const quantity = cents(sum(lots.map((lot) => lot.quantity)));
    const opening = reason === 'first' || reason === 'more' || reason === 'manualMore';
    const fee = quantity * price * this.feeRate;
    const gains = opening ? 0 : sum(lots.map((lot) => lot.quantity * (price - lot.price))) * this.side;
    this.realised = cents(this.realised + gains - fee);
    this.orders.push({
      id: this.world.nextId(),
      exchange: this.exchange,
      symbol: this.symbol,
      kind: orderKind(reason, this.spot, this.side),
      direction: directionOf(reason, this.side),
      legs: legs ?? this.legsOf(quantity, now),
      time: now,
      price: roundPrice(price),
      // What was asked for: an order fills a little worse.
      org_price: roundPrice(price * (1 + (opening ? -SLIPPAGE : SLIPPAGE) * this.side)),
      quantity,
      org_quantity: quantity,
      gains: cents(gains),
      exchange_fee: cents(fee),
      fee: cents(Math.max(0, gains) * ENERGY_SHARE),
      leverage: this.spot ? 0 : this.leverage,
      strategy: this.id,
      strategy_kind_id: this.strategy.kind,
      signal_id: SIGNAL_BOTS.has(this.strategy.kind) ? SIGNAL_OF[reason] : undefined,
      high: Math.max(...lots.map((lot) => lot.high), price),
      low: Math.min(...lots.map((lot) => lot.low), price),
      factors: this.strategy.op ?? {},
    });
  }
}

import {familyOf, planOf} from '../families/families';
import {roundPrice, type Market} from './market';
import {sum} from './numbers';
import {directionOf, orderKind, SIGNAL_OF, type Leg, type Order, type Reason} from './orders';
import {CONVERGENCE, firstPositive, isSpot, ONCE, SIGNAL_BOTS, type Plan, type Strategy} from './strategy';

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
  /** Of a pair: whole steps of both coins, and what each cost. */
  legs?: {symbol: string; quantity: number; price: number}[];
}

/** What a bot holds on one side of the market, and the price of its last trade there. */
interface Holding {
  side: 1 | -1;
  lots: Lot[];
  reference: number;
  /** The best price since a sale, or a further lot, fell due. Either waits for the price to turn back. */
  best: {sale?: number; lot?: number};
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
/** Of a bot that has closed its position as the price left its band. */
const REST_OUTSIDE = 8 * 3600;
const ENERGY_SHARE = 0.02;
const SLIPPAGE = 0.0002;

const cents = (value: number) => Number(value.toFixed(6));

/** How far the price has gone in favour of a side, as a fraction. */
const gainOf = (side: number, from: number, at: number) => (at / from - 1) * side;

/** The lots that have gained this much at a price, once it has moved as far from the last trade. */
const wonAt = ({side, lots, reference}: Holding, target: number, at: number): Lot[] =>
  gainOf(side, reference, at) >= target ? lots.filter((lot) => gainOf(side, lot.price, at) >= target) : [];

/** How many lines of a grid the price has passed by then. */
const linesTo = ({side, reference}: Holding, at: number, width: number) =>
  Math.max(1, Math.floor(Math.abs(gainOf(side, reference, at)) / width));

/**
 * Follows the price from where a sale or a further lot falls due until it has turned back by this share, or trades at
 * once without one. Gives the best price on the way.
 */
function turnedAt(
  {side, best}: Holding,
  due: 'sale' | 'lot',
  {price, share}: {price: number; share: number},
  isDue: (at: number) => boolean,
): number | undefined {
  const way = due === 'sale' ? side : -side;
  const before = share > 0 ? best[due] : undefined;
  // An update may have moved the line that it had reached.
  const isBefore = before !== undefined && (before - price) * way >= 0 && isDue(before);
  const found = isBefore ? before : isDue(price) ? price : undefined;
  best[due] = found;
  return found !== undefined && (found - price) * way >= found * share ? found : undefined;
}

/** Whether bots of the kind go with the market. Their records tell the side that they hold. */
export const mayTurn = (kind: number) => familyOf(kind).side !== undefined || SIGNAL_BOTS.has(kind);

const isOutside = ({low, high}: Plan, price: number) => price < low || (high > 0 && price > high);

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
  private readonly holdings: Holding[];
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
    // Any other bot holds one side at a time, which it chooses at each opening.
    const sides: Holding['side'][] = this.holdsBothSides ? [1, -1] : [1];
    this.holdings = sides.map((side) => ({side, lots: [], reference: 0, best: {}}));
  }

  private get holdsBothSides(): boolean {
    return familyOf(this.strategy.kind).holdsBothSides === true && Number(this.strategy.side) === 2;
  }

  private get lots(): Lot[] {
    const [first, ...others] = this.holdings;
    return others.length === 0 ? first.lots : this.holdings.flatMap(({lots}) => lots);
  }

  /** The side of a bot that holds one at a time. */
  private get side(): 1 | -1 {
    return this.holdings[0].side;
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

  /** 0 goes long, 1 short, 2 with the market. A bot whose record tells no side of the moment is read as long. */
  private get wantedSide(): number {
    if (this.spot) return 0;
    const {kind, side = 0} = this.strategy;
    const wanted = familyOf(kind).side?.(this.strategy) ?? Number(side);
    return wanted === 2 && !mayTurn(kind) ? 0 : wanted;
  }

  get filled(): {p: number; q: number}[] {
    return this.lots.map(({price, quantity}) => ({p: price, q: quantity}));
  }

  /** What it holds on each side, apart from empty ones. */
  sides(): {isShort: boolean; volume: number; cost: number; gains: number}[] {
    return this.holdings
      .filter(({lots}) => lots.length > 0)
      .map(({side, lots}) => ({
        isShort: side === -1,
        volume: cents(sum(lots.map(({quantity}) => quantity))),
        cost: cents(sum(lots.map((lot) => lot.quantity * lot.price))),
        gains: cents(this.gainsOf(lots, side)),
      }));
  }

  floating(second?: number): number {
    return cents(sum(this.holdings.map(({lots, side}) => this.gainsOf(lots, side, second))));
  }

  private gainsOf(lots: Lot[], side: 1 | -1, second?: number): number {
    if (lots.length === 0) return 0;
    if (lots[0].legs) return sum(this.legs(second, lots, side).map(({gains}) => gains));
    const price = this.price(second);
    return sum(lots.map((lot) => lot.quantity * (price - lot.price))) * side;
  }

  /** What a pair holds of each coin: the second one on the other side of the market. */
  legs(second?: number, lots = this.lots, side = this.side) {
    return this.strategy.symbols.map((symbol, place) => {
      const price = this.world.market.price(symbol, second);
      const held = lots.flatMap(({legs = []}) => legs.slice(place, place + 1));
      const quantity = cents(sum(held.map((leg) => leg.quantity)));
      const cost = cents(sum(held.map((leg) => leg.quantity * leg.price)));
      return {symbol, price, quantity, cost, gains: cents((quantity * price - cost) * (place === 0 ? side : -side))};
    });
  }

  /** Price of what the bot trades: a coin, one coin in another, or a basket that began at 1. */
  price(second?: number): number {
    const {kind, symbols} = this.strategy;
    const {market} = this.world;
    return familyOf(kind).price?.(this, market, second) ?? market.price(symbols[0] ?? '', second);
  }

  /** Trades everything that fell due until now. */
  advance(now: number): void {
    const plans = this.holdings.map(({side}) => planOf(this.partOf(side)));
    const tick = Math.max(TICK, Math.ceil((now - this.settled) / MOST_STEPS));
    while (this.settled + tick <= now && this.stopped === 0) {
      this.settled += tick;
      if (this.state === STATE.RUNS) this.trade(plans, this.settled, this.price(this.settled));
    }
  }

  /** A grid on both sides trades each as a grid on that side alone would. */
  private partOf(side: 1 | -1): Strategy {
    return this.holdsBothSides ? {...this.strategy, side: side === 1 ? 0 : 1} : this.strategy;
  }

  pause(paused: boolean): void {
    if (this.stopped === 0) this.state = paused ? STATE.PAUSED : STATE.RUNS;
  }

  /** Sells what the bot holds and lets it run on. */
  close(now: number): void {
    this.sellAll(now);
    this.restUntil = now + REST_AFTER_CLOSE;
  }

  stop(now: number, state: number, keepCoins = false): void {
    this.heldAtEnd = {count: this.lots.length, volume: this.volume, usdtTotal: this.cost};
    if (!keepCoins) this.sellAll(now);
    this.stopped = now;
    this.state = state;
  }

  private sellAll(now: number): void {
    for (const holding of this.holdings) this.sell(holding, holding.lots, 'all', now, this.price(now));
  }

  /**
   * Adds to the position or takes from it; false when less is held. The first order may name its side, else it goes
   * the bot's own way.
   */
  adjust(volume: number, now: number, side?: number): boolean {
    // One volume can't tell the whole steps of two coins.
    if (this.strategy.kind === CONVERGENCE) return false;
    const price = this.price(now);
    const [holding] = this.holdings;
    if (volume > 0) {
      if (holding.lots.length === 0) {
        holding.side = this.chooseSide(now, price, this.spot ? 0 : side);
        holding.reference = price;
      }
      this.buy(holding, volume, 'manualMore', now, price);
      return true;
    }
    let left = -volume;
    if (left <= 0 || left > sum(holding.lots.map(({quantity}) => quantity)) + 1e-9) return false;
    const sold: Lot[] = [];
    for (const lot of [...holding.lots].reverse()) {
      const quantity = Math.min(lot.quantity, left);
      if (quantity <= 0) break;
      left -= quantity;
      sold.push({...lot, quantity});
      lot.quantity -= quantity;
    }
    holding.lots = holding.lots.filter(({quantity}) => quantity > 1e-9);
    this.record(holding.side, sold, 'manualLess', now, price);
    return true;
  }

  /** Trades some coins of a basket for others, whose quantities are below 0 where they are sold. */
  exchangeCoins(legs: Leg[], now: number): void {
    const price = this.price(now);
    const {market} = this.world;
    const bought = sum(legs.map(({symbol, quantity}) => Math.max(0, quantity) * market.price(symbol, now)));
    this.record(this.side, [{price, quantity: bought / price, high: price, low: price}], 'more', now, price, legs);
  }

  private trade(plans: Plan[], now: number, price: number): void {
    if (!(price > 0)) return;
    const {lots} = this;
    for (const lot of lots) {
      lot.high = Math.max(lot.high, price);
      lot.low = Math.min(lot.low, price);
    }
    if (this.endsByLimit(now, price)) return;
    if (lots.length > 0) familyOf(this.strategy.kind).keep?.(this, this.world.market, now);
    this.holdings.forEach((holding, place) => {
      const plan = plans[place];
      if (holding.lots.length === 0) this.open(holding, plan, now, price);
      else if (plan.together) this.tradeTogether(holding, plan, now, price);
      else this.tradeLots(holding, plan, now, price);
    });
  }

  private open(holding: Holding, plan: Plan, now: number, price: number): void {
    if (now < this.restUntil || isOutside(plan, price)) return;
    if (!this.holdsBothSides) holding.side = this.chooseSide(now, price);
    if (plan.atStart === 0) {
      // It waits for a fall by one step, from wherever the price has risen to.
      holding.reference = Math.max(holding.reference, price);
      const line = holding.reference * (1 - plan.step(0));
      if (turnedAt(holding, 'lot', {price, share: plan.rebound}, (at) => at <= line) === undefined) return;
    }
    const count = plan.atStart || 1;
    if (this.lots.length + count > plan.lots) return;
    this.order(holding, plan, 'first', now, price, count);
    holding.reference = price;
  }

  private chooseSide(now: number, price: number, wanted = this.wantedSide): 1 | -1 {
    if (wanted === 0) return 1;
    if (wanted === 1) return -1;
    return price >= this.price(now - 7200) ? 1 : -1;
  }

  /**
   * Each lot waits for its own gain; a further one is bought a step below the last trade. A price that is followed may
   * pass several lines, which then trade together.
   */
  private tradeLots(holding: Holding, plan: Plan, now: number, price: number): void {
    const {side, lots, reference} = holding;
    const target = plan.target(lots.length);
    const step = plan.step(lots.length);
    const lost = plan.stop > 0 ? lots.filter((lot) => gainOf(side, lot.price, price) <= -plan.stop) : [];
    const isPastEnd = side === 1 ? price < plan.low : plan.high > 0 && price > plan.high;
    const sale = {price, share: plan.pullback};
    const peak = turnedAt(holding, 'sale', sale, (at) => wonAt(holding, target, at).length > 0);
    if (peak !== undefined) {
      const count = plan.pullback > 0 ? linesTo(holding, peak, target) : 1;
      for (const lot of wonAt(holding, target, peak).slice(0, count)) this.sell(holding, [lot], 'gain', now, price);
      holding.reference = price;
    } else if (lost.length > 0) {
      this.sell(holding, lost, 'stopLoss', now, price);
      this.restUntil = now + REST_AFTER_CLOSE;
    } else if (this.lots.length < plan.lots && !isPastEnd) {
      const lot = {price, share: plan.rebound};
      const trough = turnedAt(holding, 'lot', lot, (at) => gainOf(side, reference, at) <= -step);
      if (trough === undefined) return;
      const count = plan.rebound > 0 ? Math.min(linesTo(holding, trough, step), plan.lots - this.lots.length) : 1;
      for (let line = 0; line < count; line++) this.order(holding, plan, 'more', now, price);
      holding.reference = price;
    }
  }

  private tradeTogether(holding: Holding, plan: Plan, now: number, price: number): void {
    const {lots, side, reference} = holding;
    const average = this.cost / this.volume;
    const last = plan.sellsLast?.(lots.length) ? lots.at(-1) : undefined;
    const hasLeft = isOutside(plan, price);
    // The coins of a pair gain or lose together what one coin would at this price.
    const worth = lots[0].legs ? average * (1 + (side * this.floating(now)) / this.cost) : price;
    const bought = last?.price ?? average;
    const target = plan.target(lots.length);
    const step = plan.step(lots.length);
    if (hasLeft && plan.outside === 'closes') {
      this.sell(holding, lots, 'all', now, price);
      this.restUntil = now + REST_OUTSIDE;
    } else if (
      turnedAt(holding, 'sale', {price: worth, share: plan.pullback}, (at) => gainOf(side, bought, at) >= target) !==
      undefined
    ) {
      this.sell(holding, last ? [last] : lots, last ? 'gain' : 'takeProfit', now, price);
      holding.reference = price;
      if (last) return;
      this.restUntil = now + TICK * 2;
      if (Number(this.strategy.state) === ONCE) this.stop(now, STATE.ONCE);
    } else if (plan.stop > 0 && gainOf(side, average, worth) <= -plan.stop) {
      this.sell(holding, lots, 'stopLoss', now, price);
      this.restUntil = now + REST_AFTER_CLOSE;
    } else if (
      lots.length < plan.lots &&
      !(hasLeft && plan.outside === 'waits') &&
      turnedAt(holding, 'lot', {price, share: plan.rebound}, (at) => gainOf(side, reference, at) <= -step) !== undefined
    ) {
      this.order(holding, plan, 'more', now, price);
      holding.reference = price;
    }
  }

  /** The person's own take-profit and stop-loss: as an amount, a percentage of his money in the bot, or a price. */
  private endsByLimit(now: number, price: number): boolean {
    const {gainLimit, gainPrice, gainPrice2, lostLimit, lostPrice, lostPrice2} = this.strategy;
    if (!(gainLimit || gainPrice || gainPrice2 || lostLimit || lostPrice || lostPrice2)) return false;
    const floating = this.floating(now);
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

  /** The coins behind lots of a pair, or a quantity of a basket. */
  private legsOf(lots: Lot[], side: 1 | -1, now: number): Leg[] | undefined {
    if (lots[0]?.legs)
      return this.legs(now, lots, side).map(({symbol, quantity, gains}) => ({symbol, quantity, gains}));
    const {kind, symbols} = this.strategy;
    const quantity = sum(lots.map((lot) => lot.quantity));
    const held = familyOf(kind).quantities?.(this, this.world.market, now);
    return held?.map((each, place) => ({symbol: symbols[place], quantity: each * quantity}));
  }

  /** Places the next order of the plan, or the first ones as one. */
  private order(holding: Holding, plan: Plan, reason: Reason, now: number, price: number, count = 1): void {
    const place = holding.lots.length;
    const {market} = this.world;
    const legs = plan.legs?.(place).map((leg) => ({...leg, price: market.price(leg.symbol, now)}));
    const amount = legs
      ? sum(legs.map((leg) => leg.quantity * leg.price))
      : sum(Array.from({length: count}, (_, next) => plan.amount(place + next, price)));
    this.buy(holding, amount / price, reason, now, price, count, legs);
  }

  private buy(
    holding: Holding,
    quantity: number,
    reason: Reason,
    now: number,
    price: number,
    parts = 1,
    legs?: Lot['legs'],
  ): void {
    const lot = {price, high: price, low: price, legs};
    for (let part = 0; part < parts; part++) holding.lots.push({...lot, quantity: cents(quantity / parts)});
    holding.best = {};
    this.invested = Math.max(this.invested, this.margin);
    this.record(holding.side, [{...lot, quantity}], reason, now, price);
  }

  private sell(holding: Holding, lots: Lot[], reason: Reason, now: number, price: number): void {
    if (lots.length === 0) return;
    holding.lots = holding.lots.filter((lot) => !lots.includes(lot));
    holding.best = {};
    this.record(holding.side, lots, reason, now, price);
  }

  private record(side: 1 | -1, lots: Lot[], reason: Reason, now: number, price: number, legs?: Leg[]): void {
    const quantity = cents(sum(lots.map((lot) => lot.quantity)));
    const opening = reason === 'first' || reason === 'more' || reason === 'manualMore';
    const fee = quantity * price * this.feeRate;
    const gains = opening ? 0 : this.gainsOf(lots, side, now);
    this.realised = cents(this.realised + gains - fee);
    this.orders.push({
      id: this.world.nextId(),
      exchange: this.exchange,
      symbol: this.symbol,
      kind: orderKind(reason, this.spot, side),
      direction: directionOf(reason, side),
      legs: legs ?? this.legsOf(lots, side, now),
      time: now,
      price: roundPrice(price),
      // What was asked for: an order fills a little worse.
      org_price: roundPrice(price * (1 + (opening ? -SLIPPAGE : SLIPPAGE) * side)),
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

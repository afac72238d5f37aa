/*
 * Keeps a person's signal and the paper bot that trades it. The conditions are the source: a
 * strategy is derived from them on each reading, and a bot built on it starts 30 days before the
 * signal was created. What the signal reports, its figures and its log, is read from that bot's
 * orders. The log brings the bot up to the moment by itself, while the record shows it as far as
 * it was last advanced.
 */
import {Bot, type Surroundings} from './bots';
import {FACTORS} from './factors';
import {qualityOf} from './quality';
import {isSpot, type Strategy} from './strategy';

type Conditions = Record<string, unknown>;
type Params = Record<string, unknown>;

const DAY = 86400;
/** A new signal starts with the record that it would have had. */
const LOOK_BACK = 30 * DAY;
export const PAUSED = 102;
export const DELISTED = 109;

/** The identifiers of the rows that a condition's text names. */
export const rowsOf = (expression: unknown): string[] => String(expression ?? '').match(/L_\w+/g) ?? [];

/**
 * The second part of a row's name is the signal's number: L_8_2_FALSE gives 8. An empty name gives
 * NaN, which matches no factor.
 */
export const factorOfRow = (id = '') => FACTORS.find(({signal_id}) => signal_id === Number(id.split('_')[1]));

/** The fixed exits, by the long order kinds that they cause. The short kind is one higher. */
const FIXED_EXITS = [
  {des: 'Profit', signal: 4, kind: 209},
  {des: 'StopLoss', signal: 5, kind: 211},
  {des: 'TrailingLoss', signal: 6, kind: 211},
];
/**
 * As with the fixed exits, the short kind is one higher, 208.
 */
const CLOSE_LONG = 207;

/** A person's own signal: conditions on one symbol, followed on paper. */
export class Signal {
  stopKind = 0;
  readonly id: number;
  private paper: Bot;

  /**
   * The fields declared here are set before the body runs, which the paper bot needs, as its
   * strategy is read from them.
   */
  constructor(
    private readonly world: Surroundings,
    public conditions: Conditions,
    readonly symbol: string,
    readonly exName: string,
    readonly created: number,
  ) {
    this.id = world.nextId();
    this.paper = this.follow();
  }

  /** The record starts anew, unless the signal trades as before. */
  change(conditions: Conditions): void {
    // Taken before the conditions are replaced, since the strategy is derived anew on each
    // reading. An edit that does not reach the strategy, such as hasEmail, keeps the bot and its
    // orders.
    const before = JSON.stringify(this.strategy);
    this.conditions = {...this.conditions, ...conditions};
    if (JSON.stringify(this.strategy) !== before) this.paper = this.follow();
  }

  advance(now: number): void {
    this.paper.advance(now);
  }

  /** From now on it rests for this reason, or with 0 runs again. */
  rest(stopKind: number, now: number): void {
    // Trades up to this moment still belong to the state before, so the bot catches up before it
    // is paused or woken.
    this.advance(now);
    this.stopKind = stopKind;
    this.paper.pause(stopKind !== 0);
  }

  /** The factor that the first entry condition names. */
  get factor() {
    // Conditions without a known row fall back to the second factor of the list.
    return factorOfRow(rowsOf(this.conditions.enterExpr)[0]) ?? FACTORS[1];
  }

  /** 0 long, 1 short, 2 both. */
  get side(): number {
    const [long, short] = ['"Long"', '"Short"'].map((word) => String(this.conditions.enterExpr).includes(word));
    // Both words or neither leave the direction open, and so does an alternative in the
    // expression.
    if (long === short || String(this.conditions.enterExpr).includes('||')) return 2;
    // An exclamation mark in enterSide turns the side around: "Long" without it gives 0 and with
    // it 1, "Short" without it 1 and with it 0.
    return long === String(this.conditions.enterSide).includes('!') ? 1 : 0;
  }

  record(hasBot: boolean) {
    const {factor} = this;
    const {close, change} = this.world.market.day(this.symbol);
    return {
      id: this.id,
      symbol: this.symbol,
      exName: this.exName,
      createTime: this.created,
      hasBot,
      stopKind: this.stopKind,
      factorID: factor.id,
      factorDes: factor.des,
      factorDesAsID: factor.des,
      hasApp: Boolean(this.conditions.hasApp),
      hasEmail: Boolean(this.conditions.hasEmail),
      hasTg: Boolean(this.conditions.hasTg),
      kind: 1,
      hint: 0,
      p: close,
      c: close,
      chg: String(change),
      chg24H: change,
      factorConf: {...this.conditions, side: this.side},
      tradeData: this.tradeData(),
    };
  }

  log(now: number) {
    this.advance(now);
    const factorConf = {
      ...this.conditions,
      UltMacd: this.paramsOf('enterParams', 'UltMACD'),
      UltMomentum: this.paramsOf('enterParams', 'UltMomentum'),
      DMA: this.paramsOf('enterParams', 'DMA'),
      trailingLoss: this.paramsOf('exitParams', 'TrailingLoss')?.percentage ?? 0,
    };
    return this.paper.orders.map((order) => ({
      id: order.id,
      robotID: this.id,
      factorID: this.factor.id,
      ...this.cause(order.kind),
      symbol: this.symbol,
      exName: this.exName,
      createdAt: order.time,
      p: order.price,
      period: this.conditions.period ?? '30m',
      yield: Number(((order.gains / (order.price * order.quantity || 1)) * 100).toFixed(2)),
      factorConf,
    }));
  }

  /** What fired an order. Where the signal has no fixed exit for it, its indicator has closed the position. */
  private cause(orderKind: number) {
    // Odd kinds are long and even ones short: 209 gives 0, 210 gives 1.
    const short = 1 - (orderKind % 2);
    // Kind 211 matches both StopLoss and TrailingLoss; the first that the conditions contain is
    // taken as the cause.
    const exits = FIXED_EXITS.filter(({kind}) => kind + short === orderKind);
    const exit = exits.find(({des}) => this.paramsOf('exitParams', des));
    if (exit) return {signal: exit.signal, orderKind};
    // A 210 without a Profit exit is reported as 208 with the factor's own signal. Kinds that
    // match no fixed exit pass unchanged.
    return {signal: this.factor.signal_id, orderKind: exits.length > 0 ? CLOSE_LONG + short : orderKind};
  }

  private paramsOf(map: 'enterParams' | 'exitParams', des: string): Params | undefined {
    // The maps are keyed by row name, so the entry is found by its des instead.
    return Object.values((this.conditions[map] ?? {}) as Record<string, Params>).find((params) => params.des === des);
  }

  private get strategy(): Strategy {
    const {leverage, orderCount, qty} = this.conditions;
    // The end of the exchange name decides the market: 61 is a spot kind, 219 a futures one.
    const kind = this.exName.endsWith('s') ? 61 : 219;
    // Relies on the order of the fixed exits: profit, stop, trailing.
    const [profit, stop, trailing] = FIXED_EXITS.map(({des}) => this.paramsOf('exitParams', des)?.percentage);
    // The trailing percentage stands in as margin only where there is no stop loss.
    const figures = {leverage, orderCount, qty, profit: [profit], margin: [stop ?? trailing]};
    return {...figures, kind, symbols: [this.symbol], state: 1, side: isSpot(kind) ? 0 : this.side};
  }

  private follow(): Bot {
    return new Bot(this.world, 'binance', this.strategy, this.created - LOOK_BACK, 0.0004);
  }

  private tradeData() {
    const {paper} = this;
    // Orders with a direction below 2 are left out, so they do not count as trades in the quality
    // figures.
    const gains = paper.orders.filter(({direction}) => direction >= 2).map((order) => order.gains);
    return {
      ...qualityOf(gains, paper.invested * paper.leverage),
      side: paper.isShort ? 1 : 0,
      leverage: paper.leverage,
      price: paper.price(),
      USDTotal: paper.cost,
      immobilize: paper.realised,
    };
  }
}

import {Bot, type Surroundings} from './bots';
import {FACTORS} from './factors';
import {qualityOf} from './quality';
import {isSpot, type Strategy} from './strategy';

type Conditions = Record<string, unknown>;

const DAY = 86400;
/** A new signal starts with the record that it would have had. */
const LOOK_BACK = 30 * DAY;
const PAUSED = 102;

/** A person's own signal: conditions on one symbol, followed on paper. */
export class Signal {
  stopKind = 0;
  readonly id: number;
  private paper: Bot;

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

  change(conditions: Conditions): void {
    this.conditions = {...this.conditions, ...conditions};
    this.paper = this.follow();
  }

  setPaused(paused: boolean): void {
    this.stopKind = paused ? PAUSED : 0;
    this.paper.pause(paused);
  }

  /** The factor that the first entry condition names. */
  get factor() {
    const [name = ''] = Object.keys((this.conditions.enterParams as object) ?? {});
    return FACTORS.find(({signal_id}) => signal_id === Number(name.split('_')[1])) ?? FACTORS[1];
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
      factorID: factor.signal_id,
      factorDes: factor.des,
      factorDesAsID: factor.des,
      hasApp: true,
      hasEmail: false,
      hasTg: false,
      kind: 1,
      hint: 0,
      p: close,
      c: close,
      chg: String(change),
      chg24H: change,
      factorConf: {...this.conditions},
      tradeData: this.tradeData(),
    };
  }

  log(now: number) {
    this.paper.advance(now);
    return this.paper.orders.map((order) => ({
      id: order.id,
      robotID: this.id,
      factorID: this.factor.signal_id,
      signal: this.factor.signal_id,
      symbol: this.symbol,
      exName: this.exName,
      createdAt: order.time,
      orderKind: order.kind,
      p: order.price,
      period: this.conditions.period ?? '30m',
      yield: Number(((order.gains / (order.price * order.quantity || 1)) * 100).toFixed(2)),
      factorConf: {...this.conditions},
    }));
  }

  private follow(): Bot {
    const kind = this.exName.endsWith('s') ? 61 : 219;
    const strategy: Strategy = {...this.conditions, kind, symbols: [this.symbol], state: 1, side: isSpot(kind) ? 0 : 2};
    return new Bot(this.world, 'binance', strategy, this.created - LOOK_BACK, 0.0004);
  }

  private tradeData() {
    const {paper} = this;
    const gains = paper.orders.filter(({direction}) => direction >= 2).map((order) => order.gains);
    return {
      ...qualityOf(gains, paper.invested),
      side: paper.isShort ? 1 : 0,
      leverage: paper.leverage,
      price: paper.price(),
      USDTotal: paper.cost,
      immobilize: paper.realised,
    };
  }
}

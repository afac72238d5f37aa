import {PlatformApi} from '../core/tables/platformApi';
import {CheckedVO} from './CheckedVO';
import {entriesOf, isRecord, shapedLike} from './fitting';
import {VOBase} from './VOBase';
import {VOStrategy} from './VOStrategy';

/** One holding of a rebalancing bot. */
export class VOPosition extends VOBase {
  /** Quantity. */
  v = 0;
  /** Value in USDT. */
  q = 0;
  /** Share of the portfolio in percent. */
  r = 0;
  /** The pair. */
  s = '';

  constructor() {
    super();
    this.setClassName('VOPosition');
  }
}

/** The holdings in a list of the service. */
export const holdingsOf = (list: unknown): Holding[] =>
  entriesOf(list).map((entry) => shapedLike({v: 0, q: 0, r: 0, s: ''}, entry));

export type Holding = Pick<VOPosition, 'v' | 'q' | 'r' | 's'>;

/** One position on the exchange. */
export class VOPos extends VOBase {
  volume = 0;
  amount = 0;
  symbol = '';
  leverage = 0;
  profit = 0;
  side = 'Long';

  constructor() {
    super();
    this.setClassName('VOPos');
  }

  cloneTo(): VOPos {
    const copy = new VOPos();
    this.copyTO(copy);
    return copy;
  }
}

/** A filled order: its price and quantity. */
interface FilledOrder {
  p: number;
  q: number;
}

/** One running bot. Amounts are in USDT, times in seconds. */
export class VORobots extends CheckedVO {
  sid = 0;
  id = -1;
  symbol = '';
  strategy = new VOStrategy();
  /** Quantity held, in the base coin. */
  volume = 0;
  /** Unrealised profit, and its ratio as a fraction. */
  gains = 0;
  gains_percent = 0;
  AIProfit = 0;
  AIMargin = 0;
  /** Orders filled in this cycle. */
  count = 0;
  hint = 0;
  /** A `RobotsStopKind`. */
  state = 0;
  P = 0;
  /** The latest price. */
  c = 0;
  /** Quantity of the last filled order. */
  v = 0;
  /** Cost of the position. */
  usdtTotal = 0;
  /** Price of the last filled order. */
  t = 0;
  createTime = 0;
  exchange: string = PlatformApi.EMPTY;
  /** Realised profit. */
  i = 0;
  /** Amount invested. */
  m = 0;
  /** Above 0 the protection against slumps is on. */
  antiSlump = -1;
  pcs: FilledOrder[] = [];
  positions: Holding[] = [];
  /** What a rebalancing bot held at its start. */
  firstPositions: Holding[] = [];
  tpcs: unknown[] = [];
  /** Convergence bots: price and profit of each leg. */
  hc = 0;
  tc = 0;
  hg = 0;
  tg = 0;
  hu = 0;
  tu = 0;
  _isSelected = false;

  constructor() {
    super();
    this.setClassName('VORobots');
  }

  get isSelected(): boolean {
    return this._isSelected;
  }

  set isSelected(selected: boolean) {
    this._isSelected = selected;
  }

  clone(src: unknown) {
    if (!isRecord(src)) return;
    super.clone(src);
    if (src.pcs) this.pcs = entriesOf(src.pcs).map((entry) => shapedLike({p: 0, q: 0}, entry));
    if (src.positions) this.positions = holdingsOf(src.positions);
    if (src.firstPositions) this.firstPositions = holdingsOf(src.firstPositions);
    if (Array.isArray(src.tpcs)) this.tpcs = src.tpcs;
  }

  /** The copy has a strategy of its own, and shares the order and position lists. */
  cloneTo(): VORobots {
    const {pcs, positions, firstPositions, strategy, ...figures} = this;
    const copy = new VORobots();
    copy.clone(figures);
    return Object.assign(copy, {pcs, positions, firstPositions, strategy: strategy.cloneTo()});
  }
}

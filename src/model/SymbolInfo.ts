import {PlatformApi} from '../core/tables/platformApi';
import {VOBase} from './VOBase';

const DEFAULT_MAX_LEVERAGE = 5;

/** One tradable coin of one exchange, named without its quote unit, with its steps and limits. */
export class Symbol extends VOBase {
  exchange: string = PlatformApi.EMPTY;
  symbol = '';
  etf = false;
  /** Decimal places of the spot step. */
  accuracy = 0;
  /** Futures quantity step. */
  val = 0;
  /** Spot quantity step. */
  valSpot = 0;
  /** 0 spot only, 1 spot and futures, anything else futures only. */
  future = 0;
  /** The highest leverage; 0 when the service names none. */
  leverage = 0;
  hot = false;
  min_qty = 0;
  min_qty_future = 0;
  /** Smallest order values in USDT. */
  notional = 0;
  notional_future = 0;
  /** The leverage choices, highest last. */
  leverageArr: (number | string)[] = [];

  constructor() {
    super();
    this.setClassName('Symbol');
  }

  get MaxLeverage(): number {
    if (this.leverage > 0) return this.leverage;
    return Number(this.leverageArr?.at(-1)) || DEFAULT_MAX_LEVERAGE;
  }
}

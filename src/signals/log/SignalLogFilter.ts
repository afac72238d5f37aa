import {daysAgo} from '../../core/helpers/serviceTime';
import {Watched} from '../../ui/Watched';
import type {SignalLogQuery} from '../signalRequests';

/** The order kinds behind each direction, in the order of their chips. */
const DIRECTION_GROUPS = {
  201: [201, 203],
  205: [205, 207, 209, 211],
  202: [202, 204],
  206: [206, 208, 210, 212],
};
export const DIRECTIONS = [201, 205, 202, 206] as const;

const ALL_ORDER_KINDS = Array.from({length: 12}, (_, place) => 201 + place);
const FIRST_COIN = 'BTC';
const FIRST_DAYS = 90;

export type LogLimits = Pick<SignalLogQuery, 'factorIDs' | 'symbol' | 'orderKinds'>;

/** The choices of the log's filter, kept while the log is open. They count from the next search on. */
export class SignalLogFilter extends Watched {
  allSymbols = true;
  coin = FIRST_COIN;
  allFactors = true;
  /** The catalogue ids of the factors that aren't chosen. */
  leftOut: readonly number[] = [];
  allOrderKinds = true;
  orderKinds = ALL_ORDER_KINDS;
  days = FIRST_DAYS;

  /** `factorIds` gives the catalogue ids of the factors on offer. */
  constructor(private readonly factorIds: () => number[]) {
    super();
  }

  readonly toggleAllSymbols = () => this.set({allSymbols: !this.allSymbols});

  readonly setCoin = (coin: string) => this.set({coin});

  get startTime(): number {
    return daysAgo(this.days);
  }

  readonly handleTimeSelected = (days: number) => this.set({days});

  readonly toggleAllFactors = () => this.set(this.allFactors ? {allFactors: false} : {allFactors: true, leftOut: []});

  onFactorClick(id: number): void {
    this.set({
      leftOut: this.leftOut.includes(id) ? this.leftOut.filter((other) => other !== id) : [...this.leftOut, id],
    });
  }

  readonly toggleAllOrderKinds = () =>
    this.set(this.allOrderKinds ? {allOrderKinds: false} : {allOrderKinds: true, orderKinds: ALL_ORDER_KINDS});

  /** One direction at a time. */
  updateOrderKind(direction: (typeof DIRECTIONS)[number]): void {
    this.set({orderKinds: DIRECTION_GROUPS[direction]});
  }

  /** Removes all limits, without a search. If "All" was ticked already, it unmarks the single factors. */
  readonly reset = (): void => {
    this.set({
      allSymbols: true,
      coin: FIRST_COIN,
      allFactors: true,
      leftOut: this.allFactors ? this.factorIds() : [],
      allOrderKinds: true,
      orderKinds: ALL_ORDER_KINDS,
      days: FIRST_DAYS,
    });
  };

  get limits(): LogLimits {
    return {
      ...(!this.allFactors && {factorIDs: this.factorIds().filter((id) => !this.leftOut.includes(id))}),
      ...(!this.allSymbols && {symbol: `${this.coin}USDT`}),
      ...(!this.allOrderKinds && {orderKinds: this.orderKinds}),
    };
  }

  private set(changes: Partial<SignalLogFilter>): void {
    Object.assign(this, changes);
    this.changed();
  }
}

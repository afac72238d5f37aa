import {Watched} from '../../ui/Watched';
import {NIM_APPMODEL} from '../../core/registry';
import {ENERGY_LOG_Cryto, StrategyType, TRADE_DIRECTION} from '../../core/tables/enums';

/** The days that the log can reach back. */
export const LOG_DAYS = [1, 3, 7, 15, 30, 90];

export const MARKETS = [ENERGY_LOG_Cryto.Futures, ENERGY_LOG_Cryto.Spot];
export const DIRECTIONS = [TRADE_DIRECTION.UP, TRADE_DIRECTION.DOWN, TRADE_DIRECTION.UPED, TRADE_DIRECTION.DOWNED];

/**
 * What the log asks for. An absent value and an empty text both mean everything, an empty list means nothing: the
 * service tells them apart.
 */
export interface LogQuery {
  direction: number[] | '' | undefined;
  strategyKindIDs: number[] | undefined;
  futures: 'futures' | 'spot' | undefined;
}

/** The bot whose log is shown. */
export interface LogOfBot {
  /** Present: only this kind is logged, so neither the kind nor the market can be chosen. */
  kind?: number;
  info?: {kind: number};
}

const toggled = <T>(chosen: ReadonlySet<T>, value: T): Set<T> => {
  const next = new Set(chosen);
  if (!next.delete(value)) next.add(value);
  return next;
};

/** The choices of the filter panel. They count once they are searched with, and outlast its closing. */
export class LogFilter extends Watched {
  selectedDays: number;
  markets: ReadonlySet<number> = new Set(MARKETS);
  directions: ReadonlySet<number> = new Set(DIRECTIONS);
  /** The kinds left out, so that those which the catalogue brings later are in. */
  hiddenKinds: ReadonlySet<number> = new Set();

  constructor(
    days: number,
    private readonly bot: LogOfBot = {},
  ) {
    super();
    this.selectedDays = days;
  }

  get hasFixedKind(): boolean {
    return this.bot.kind !== undefined && this.bot.kind !== null;
  }

  /** A bot trades on one market only. */
  get offeredMarkets(): number[] {
    const {info} = this.bot;
    if (!info) return MARKETS;
    return [info.kind > StrategyType.FUTURE_VALUE ? ENERGY_LOG_Cryto.Futures : ENERGY_LOG_Cryto.Spot];
  }

  /** The kinds of the catalogue, each once. */
  get allKinds(): number[] {
    return [...new Set(NIM_APPMODEL.HomeState.strategyList.map(({kind}) => kind))];
  }

  get hasAllKinds(): boolean {
    return !this.allKinds.some((kind) => this.hiddenKinds.has(kind));
  }

  readonly updateSelectedDays = (days: number): void => {
    this.selectedDays = days;
    this.changed();
  };

  __btntradeClick(market: number): void {
    this.markets = toggled(this.markets, market);
    this.changed();
  }

  __btnOrderClick(direction: number): void {
    this.directions = toggled(this.directions, direction);
    this.changed();
  }

  __btnTypeClick(kind: number): void {
    this.hiddenKinds = toggled(this.hiddenKinds, kind);
    this.changed();
  }

  readonly allCheckox = (): void => {
    this.hiddenKinds = new Set(this.hasAllKinds ? this.allKinds : []);
    this.changed();
  };

  get query(): LogQuery {
    const isFutures = this.markets.has(ENERGY_LOG_Cryto.Futures);
    const isSpot = this.markets.has(ENERGY_LOG_Cryto.Spot);
    return {
      direction: this.directions.size === DIRECTIONS.length ? undefined : [...this.directions],
      strategyKindIDs: this.hasAllKinds ? undefined : this.allKinds.filter((kind) => !this.hiddenKinds.has(kind)),
      futures: isFutures && isSpot ? undefined : isFutures ? 'futures' : 'spot',
    };
  }

  /** Back to one day of everything. */
  resetParams(): LogQuery {
    this.selectedDays = 1;
    this.markets = new Set(MARKETS);
    this.directions = new Set(DIRECTIONS);
    this.hiddenKinds = new Set();
    this.changed();
    return {direction: '', strategyKindIDs: undefined, futures: undefined};
  }
}

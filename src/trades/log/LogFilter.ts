import {ENERGY_LOG_Cryto, StrategyType} from '../../core/tables/enums';
import {DIRECTIONS, MARKETS, OrderFilter} from '../../ui/filter/OrderFilter';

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

/** The trade log's choices. */
export class LogFilter extends OrderFilter<LogQuery> {
  constructor(
    days: number,
    private readonly bot: LogOfBot = {},
  ) {
    super(days);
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
    return [...new Set(super.allKinds)];
  }

  get query(): LogQuery {
    const isFutures = this.markets.includes(ENERGY_LOG_Cryto.Futures);
    const isSpot = this.markets.includes(ENERGY_LOG_Cryto.Spot);
    return {
      direction: this.directions.length === DIRECTIONS.length ? undefined : [...this.directions],
      strategyKindIDs: this.hasAllKinds ? undefined : this.chosenKinds,
      futures: isFutures && isSpot ? undefined : isFutures ? 'futures' : 'spot',
    };
  }

  resetParams(): LogQuery {
    this.chooseEverything();
    return {direction: '', strategyKindIDs: undefined, futures: undefined};
  }
}

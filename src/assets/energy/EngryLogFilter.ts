import {ENERGY_LOG_Cryto} from '../../core/tables/enums';
import {OrderFilter} from '../../ui/filter/OrderFilter';

/** What the filter answers. An absent field is no restriction. */
export interface EnergyQuery {
  selectedDays: number;
  futures?: 'futures' | 'spot';
  direction?: number[];
  strategy?: number[];
}

/** The choices of the energy logs. Unlike the trade log's they go out as full lists, the latest choice first. */
export class EngryLogFilter extends OrderFilter<EnergyQuery> {
  /** The kinds that were tapped, the latest first. */
  private tappedKinds: number[] = [];

  __btnTypeClick(kind: number): void {
    this.tappedKinds = [kind, ...this.tappedKinds.filter((other) => other !== kind)];
    super.__btnTypeClick(kind);
  }

  allCheckox(): void {
    this.tappedKinds = [];
    super.allCheckox();
  }

  get query(): EnergyQuery {
    const {markets, chosenKinds, tappedKinds} = this;
    const onlyMarket = markets[0] === ENERGY_LOG_Cryto.Futures ? 'futures' : 'spot';
    return {
      selectedDays: this.selectedDays,
      futures: markets.length === 1 ? onlyMarket : undefined,
      direction: [...this.directions],
      strategy: [
        ...tappedKinds.filter((kind) => chosenKinds.includes(kind)),
        ...chosenKinds.filter((kind) => !tappedKinds.includes(kind)),
      ],
    };
  }

  resetParams(): EnergyQuery {
    this.tappedKinds = [];
    this.chooseEverything();
    return {selectedDays: this.selectedDays};
  }

  /** Choices made before the catalogue came are dropped. */
  protected takeKinds(): void {
    this.resetParams();
  }
}

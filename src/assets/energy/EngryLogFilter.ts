import dayjs from 'dayjs';

import {NIM_APPMODEL} from '../../core/registry';
import {ENERGY_LOG_Cryto} from '../../core/tables/enums';
import {OrderFilter} from '../../ui/filter/OrderFilter';
import type {Period} from '../records/recordLists';

/** What the filter answers. An absent field is no restriction. */
export interface EnergyQuery {
  selectedDays: number;
  futures?: 'futures' | 'spot';
  direction?: number[];
  strategy?: number[];
}

/** The period starts so many days ago on the device's calendar, and ends at the service's current time. */
export const lastDays = (days: number): Required<Period> => ({
  startTime: dayjs().subtract(days, 'day').unix(),
  endTime: NIM_APPMODEL.AuthState.userInfo.timestamp,
});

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

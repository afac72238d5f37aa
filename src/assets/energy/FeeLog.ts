import {lastDays} from '../../core/helpers/serviceTime';
import {figureOf} from '../../model/fitting';
import {Watched} from '../../ui/Watched';
import {feeLogList} from '../records/recordLists';
import {EngryLogFilter, type EnergyQuery} from './EngryLogFilter';

interface Totals {
  count?: number;
  energy?: number;
}

/** The energy that the bots' orders cost in the last days. */
export class FeeLog extends Watched {
  readonly filter = new EngryLogFilter();
  query: EnergyQuery = {selectedDays: 1};
  /** Of the whole period; absent until the service has told them. */
  totals: Totals | undefined;

  readonly pages = feeLogList(
    () => {
      const {selectedDays, direction, futures, strategy} = this.query;
      return {...lastDays(selectedDays), direction, futures, strategyKindIDs: strategy};
    },
    ({count, energy}) => this.setTotals({count: figureOf(count), energy: figureOf(energy)}),
  );

  /** Clears the rows and totals of the old filter at once: if the request fails, they mustn't pass for the new one's. */
  readonly search = (query: EnergyQuery): void => {
    this.query = query;
    this.setTotals(undefined);
    this.pages.clear();
    this.pages.refresh();
  };

  /** Another period with the same restrictions. */
  readonly setDays = (days: number): void => {
    this.filter.updateSelectedDays(days);
    this.search({...this.query, selectedDays: days});
  };

  private setTotals(totals: Totals | undefined): void {
    this.totals = totals;
    this.changed();
  }
}

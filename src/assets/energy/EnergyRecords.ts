import {energyLogList, type Period} from '../records/recordLists';

/** What added energy or took it away, apart from the bots' fees. All of it, until a period is given. */
export class EnergyRecords {
  private period = (): Period => ({});
  readonly pages = energyLogList(() => this.period());

  /** `period` is asked again whenever the list is loaded anew. */
  searchByTime(period: () => Period): void {
    this.period = period;
    this.pages.clear();
    this.pages.refresh();
  }
}

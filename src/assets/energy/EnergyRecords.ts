import {energyLogList, type Period} from '../records/recordLists';

/** What added energy or took it away, apart from the bots' fees. All of it, until a period is given. */
export class EnergyRecords {
  private period: Period = {};
  readonly pages = energyLogList(() => this.period);

  /** Unix seconds. */
  searchByTime(startTime?: number, endTime?: number): void {
    this.period = {startTime, endTime};
    this.pages.clear();
    this.pages.refresh();
  }
}

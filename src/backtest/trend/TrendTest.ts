import {isKORVEX} from '../../core/config';
import {NIM_APPMODEL} from '../../core/registry';
import {ErrorCode} from '../../core/tables/errorCodes';
import {LANAGER_STR} from '../../i18n/lookup';
import type {BackTestBody} from '../../model/backTestRecords';
import type {ChosenSymbol} from '../../model/VOMarketPrice';
import type {VOStrategy} from '../../model/VOStrategy';
import {Toast} from '../../ui/Toast';
import {Watched} from '../../ui/Watched';
import {TradeBackTestController} from '../TradeBackTestController';

const DAY = 86_400_000;

/** The longest range that can be tested, in days. */
const longestRange = (): number => (isKORVEX() ? 90 : 180);

/** What is wrong with a range. */
export enum RangeFault {
  NONE = 0,
  REVERSED = 1,
  TOO_LONG = 2,
}

/** Both in milliseconds; 0 for a time that isn't known. */
export function checkInputInvalid(start: number, finish: number): RangeFault {
  if (start === 0 || finish === 0) return RangeFault.NONE;
  if (finish < start) return RangeFault.REVERSED;
  return finish > start + longestRange() * DAY ? RangeFault.TOO_LONG : RangeFault.NONE;
}

/** The last result, taken out of the shared model: the next one puts new lists in place of these. */
function latestResult() {
  const {basic, perf, oders, cumProfit, cumProfitMin, backtesDrawdown, backtesOders} = NIM_APPMODEL.CommonState;
  return {basic, perf, oders, cumProfit, cumProfitMin, backtesDrawdown, backtesOders};
}

export type TrendResult = ReturnType<typeof latestResult>;

/** The back-test of a trend strategy on its result screen, from where it is run again with other settings. */
export class TrendTest extends Watched {
  result = latestResult();
  symbolName: string;
  private isOpen = true;
  private isRunning = false;

  /** `info` is the tested record, which its opener reads again. `backTestParms` is the body of the shown result. */
  constructor(
    readonly info: VOStrategy,
    public backTestParms: BackTestBody,
  ) {
    super();
    this.symbolName = info.symbols[0] ?? '';
  }

  /** Gives what ends the screen. */
  open(): () => void {
    this.isOpen = true;
    return () => {
      this.isOpen = false;
      // The mask of a run that goes on would cover the next screen.
      if (this.isRunning) Toast.hidden();
    };
  }

  get KPeroid(): string {
    return this.backTestParms.simulate.kline.interval;
  }

  readonly onMenuItemSelected = async ({marketInfo}: Pick<ChosenSymbol, 'marketInfo'>): Promise<void> => {
    const symbol = marketInfo.s;
    // A pair that couldn't be tested must not stand in the record, from which a bot may be launched.
    const info = this.info.cloneTo();
    info.symbols = [symbol];
    if (!(await this.run({info}))) return;
    this.info.symbols = [symbol];
    this.symbolName = symbol;
    this.changed();
  };

  readonly _handelKPeroid = (interval: string): void => void this.run({interval});

  /** Takes a range as it was picked. */
  readonly testRange = (start: number, end: number, fault: RangeFault): void => {
    if (fault === RangeFault.NONE) void this.run({start, end});
    else if (fault === RangeFault.REVERSED) Toast.show(LANAGER_STR('common_from_to_invalid_date'));
    else Toast.show(LANAGER_STR('common_to_morethan_from_date', String(longestRange())));
  };

  /** Gives whether a new result is shown. A failure has been told, and leaves everything as it was. */
  private async run(changes: {info?: VOStrategy; interval?: string; start?: number; end?: number}): Promise<boolean> {
    const {kline} = this.backTestParms.simulate;
    const {info = this.info, interval = kline.interval, start = kline.start, end = kline.end} = changes;
    let isDone = false;
    this.isRunning = true;
    void Toast.showLoading('', 0);
    await TradeBackTestController.backTestSelectTime(
      start,
      end,
      info,
      undefined,
      ({code}, body) => {
        this.isRunning = false;
        if (!this.isOpen) return;
        Toast.hidden();
        isDone = code === ErrorCode.OK;
        if (!isDone) return;
        this.backTestParms = {...body, windowType: this.backTestParms.windowType};
        this.result = latestResult();
        this.changed();
      },
      interval,
    );
    return isDone;
  }
}

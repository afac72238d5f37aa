import {store} from '../../core/registry';
import {ErrorCode} from '../../core/tables/errorCodes';
import {toRecords} from '../../model/parsing';
import {SignalLogEntry} from '../../model/signals/SignalLogEntry';
import {PagedList} from '../../ui/lists/PagedList';
import {underMask} from '../../ui/underMask';
import {FACTOR_KIND} from '../factors';
import {onEditPattern, openLoggedSignal} from '../form/openSignal';
import {get_v2_as_signal_robot_list, INDICATOR_SIGNALS} from '../signalLoaders';
import {v2_as_auth_signal_log, type SignalLogQuery} from '../signalRequests';
import {getIndicatorFactorList, getIndicatorSignalList, getIndicatorSignalListRefreshing} from '../signalSelectors';
import {SignalLogFilter, type LogLimits} from './SignalLogFilter';

const findSignal = (id: number) => getIndicatorSignalList(store.getState()).find((signal) => signal.id === id);

/** What the user's signals fired, page by page. */
export class SignalLog {
  readonly filter = new SignalLogFilter(() => getIndicatorFactorList(store.getState()).map(({id}) => id));
  readonly pages = new PagedList({
    ask: (pageNum) => v2_as_auth_signal_log({...this.searchParams, pageNum}),
    read: ({data}) => toRecords(data, SignalLogEntry),
    keyOf: (entry) => (entry.id ? [entry.id, entry.factorID, entry.robotID].join() : entry),
    isLog: true,
  });

  private robotID: number | undefined;
  private marked: object | undefined;
  /** Those of the last search. */
  private limits: LogLimits = {};

  /** `isInFront` tells whether the log's screen still has the focus. */
  constructor(private readonly isInFront: () => boolean) {}

  private get searchParams(): SignalLogQuery {
    const {robotID, filter, limits} = this;
    return {
      robotKind: 1,
      factorKind: FACTOR_KIND.INDICATOR,
      startTime: filter.startTime,
      robotID: robotID || undefined,
      ...limits,
    };
  }

  /** The entries of one signal, or without one those of all. `marked` is the one that a notification was about. */
  show(robotID?: number, marked?: object): void {
    const isReturn = robotID === this.robotID && marked === this.marked;
    Object.assign(this, {robotID, marked});
    if (isReturn) this.pages.show();
    else this.askAnew();
  }

  onSearch(): void {
    this.limits = this.filter.limits;
    this.askAnew();
  }

  /** Nothing of another signal or filter stays meanwhile. */
  private askAnew(): void {
    this.pages.clear();
    this.pages.refresh();
  }

  /** Opens the entry's signal. Loads the list first, as the signal may have been deleted. */
  readonly onItemPress = async (entry: SignalLogEntry): Promise<void> => {
    if (!findSignal(entry.robotID) || getIndicatorSignalListRefreshing(store.getState())) {
      const reply = await underMask(get_v2_as_signal_robot_list(INDICATOR_SIGNALS));
      if (reply?.code !== ErrorCode.OK || !this.isInFront()) return;
    }
    const signal = findSignal(entry.robotID);
    if (signal) onEditPattern(signal);
    else openLoggedSignal(entry);
  };
}

import {boundExchange} from '../core/helpers/userExchange';
import {ErrorCode} from '../core/tables/errorCodes';
import type {HistoryRobot} from '../model/HistoryRobot';
import {WebInterfaceManager} from '../net/WebInterfaceManager';
import {nextOrder, type SortHead} from '../trades/botOrder';
import {hasExchange} from '../ui/screenState';
import {underMask} from '../ui/underMask';
import {SelectionMark} from '../ui/lists/Selection';
import {Watched} from '../ui/Watched';
import {HistorySortType, sortStoppedBots} from './historyOrder';

/** The list of stopped bots: loaded whenever people come to see it, sorted, and with a selection. */
export class StoppedBots extends Watched {
  /** In display order; another list after each change. */
  bots: readonly HistoryRobot[] = [];
  sortType = HistorySortType.LastStopTime;
  /** The service has told the list, be it empty. */
  isLoaded = false;
  hasFailed = false;
  refreshing = false;

  isMutiplie = false;
  mutiplieState = SelectionMark.NONE;
  selected: ReadonlySet<HistoryRobot> = new Set();

  /** The exchange whose bots were asked for last. */
  private exchange: string | undefined;
  /** The number of the newest request: the answer to an older one could bring deleted bots back. */
  private question = 0;
  private isClosed = false;

  // Visits

  /** Who comes back finds the latest stops first. */
  blur(): void {
    this.endSelection();
    this.sortBy(HistorySortType.LastStopTime);
  }

  /** Answers that come after this change nothing. */
  close(): void {
    this.isClosed = true;
    this.question += 1;
  }

  // Loading

  async loadingData(): Promise<void> {
    const question = ++this.question;
    this.hasFailed = false;
    if (this.exchange !== boundExchange()) {
      this.exchange = boundExchange();
      this.bots = [];
      this.isLoaded = false;
      this.endSelection();
    }
    if (!hasExchange()) {
      this.refreshing = false;
      this.changed();
      return;
    }
    this.changed();
    const {code, data} = await WebInterfaceManager.getHistoryRobots();
    if (question !== this.question) return;
    this.refreshing = false;
    if (code === ErrorCode.OK) {
      const chosen = new Set(this.selectedBots.map(({id}) => id));
      this.bots = sortStoppedBots(data, this.sortType);
      this.isLoaded = true;
      this.select(this.bots.filter(({id}) => chosen.has(id)));
    } else {
      this.hasFailed = !this.isLoaded;
    }
    this.changed();
  }

  readonly onRefresh = (): void => {
    if (!hasExchange()) return;
    this.refreshing = true;
    void this.loadingData();
  };

  // Order

  readonly sortColumn = (head: SortHead<HistorySortType>): void =>
    this.sortBy(nextOrder(this.sortType, head, HistorySortType.LastStopTime));

  private sortBy(sortType: HistorySortType): void {
    if (sortType === this.sortType) return;
    this.sortType = sortType;
    this.bots = sortStoppedBots(this.bots, sortType);
    this.changed();
  }

  // Selection

  readonly startSelection = (): void => {
    this.isMutiplie = true;
    this.changed();
  };

  readonly endSelection = (): void => {
    this.isMutiplie = false;
    this.select([]);
  };

  __toggleRadio(bot: HistoryRobot): void {
    const selected = new Set(this.selected);
    if (!selected.delete(bot)) selected.add(bot);
    this.select(selected);
  }

  /** Selects every bot, or when some are selected none. */
  readonly __mutiplieClick = (): void => this.select(this.mutiplieState === SelectionMark.NONE ? this.bots : []);

  private select(bots: Iterable<HistoryRobot>): void {
    this.selected = new Set(bots);
    const {size} = this.selected;
    this.mutiplieState =
      size === 0 ? SelectionMark.NONE : size === this.bots.length ? SelectionMark.ALL : SelectionMark.SOME;
    this.changed();
  }

  /** In the order of the list. */
  get selectedBots(): HistoryRobot[] {
    return this.bots.filter((bot) => this.selected.has(bot));
  }

  /** For good. A refusal leaves the selection as it is. */
  async deleteTradeHistory(): Promise<void> {
    const ids = this.selectedBots.map(({id}) => id);
    // Nobody deletes them a second time meanwhile.
    const {code, isUnanswered} = await underMask(WebInterfaceManager.deleteHistoryRobots(ids));
    if (this.isClosed) return;
    if (code === ErrorCode.OK) {
      // They are gone, even if the list doesn't load now.
      this.bots = this.bots.filter((bot) => !ids.includes(bot.id));
      this.endSelection();
    }
    // Without an answer the bots may be gone as well.
    if (code === ErrorCode.OK || isUnanswered) this.onRefresh();
  }
}

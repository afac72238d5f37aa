import {Watched} from '../bots/Watched';
import {NIM_APPMODEL, NIM_COMMONMANAGER, NIM_NETMANAGER} from '../core/registry';
import {RobotsStopKind} from '../core/tables/enums';
import {ErrorCode} from '../core/tables/errorCodes';
import type {VORobots} from '../model/VORobots';
import type {RespProfit} from '../net/replies';
import {ReqAction} from '../net/ReqAction';
import {WebInterfaceManager} from '../net/WebInterfaceManager';
import {BotSort, mergeBots, nextSort, sortBots, type SortHead} from './botOrder';

export const POLL_TIME = 5000;

export interface MarketTotals {
  positions: number;
  today: number;
  realised: number;
  floating: number;
}

export interface Totals {
  spot: MarketTotals;
  futures: MarketTotals;
}

const NOTHING: MarketTotals = {positions: 0, today: 0, realised: 0, floating: 0};
const NO_TOTALS: Totals = {spot: NOTHING, futures: NOTHING};

/** The list of running bots: kept up to date while it is in sight, sorted, and with a selection. */
export class TradeSpotController extends Watched {
  /** In display order; another list after each change. */
  bots: readonly VORobots[] = [];
  /** The service has told the list, be it empty. */
  isLoaded = false;
  /** The first request failed; the next one follows by itself. */
  hasFailed = false;
  refreshing = false;
  sortType = BotSort.unInit;
  totals = NO_TOTALS;

  isSelecting = false;
  selected: ReadonlySet<number> = new Set();

  private isShown = false;
  private poll: ReturnType<typeof setInterval> | undefined;
  private refreshGuard: ReturnType<typeof setTimeout> | undefined;
  /** Answers to older questions don't count. */
  private question = 0;
  /** When the list request that is out was sent. */
  private askedAt = 0;

  /** Only a user with a bound exchange has bots. */
  get mayAsk(): boolean {
    return NIM_APPMODEL.isLogin && !NIM_COMMONMANAGER.is_account_not_set_yet;
  }

  // Loading

  /** The list came into sight. */
  start(): void {
    this.isShown = true;
    this.stopPoll();
    if (!this.mayAsk) {
      this.clear();
      return;
    }
    this.reload();
    void WebInterfaceManager.getAssets();
    this.poll = setInterval(this.tick, POLL_TIME);
  }

  /** The list went out of sight; what is shown when it comes back is in order. */
  stop(): void {
    this.isShown = false;
    this.halt();
    this.bots = sortBots(this.bots, this.sortType);
    this.endSelection();
  }

  /** The user signed out, or became another one: nothing of theirs stays, nor comes in late. */
  readonly userLeft = (): void => {
    NIM_NETMANAGER.removeReqActions([ReqAction.Robots, ReqAction.Profit], true);
    this.halt();
    this.clear();
    this.endSelection();
    // The new account is in place once the event is over.
    setTimeout(() => this.isShown && this.start(), 0);
  };

  /** Asked for by the user. A list that was empty is not followed from here on. */
  readonly refresh = (): void => {
    if (!this.mayAsk) {
      this.stopPoll();
      this.clear();
      return;
    }
    this.refreshing = true;
    clearTimeout(this.refreshGuard);
    this.refreshGuard = setTimeout(this.endRefreshing, NIM_NETMANAGER.TIME_OUT);
    this.changed();
    this.reload();
  };

  /** Brings the list and the totals up to date without a sign of it. */
  reload(): void {
    if (!this.mayAsk) return;
    void this.load();
    void this.loadTotals();
  }

  private readonly tick = (): void => {
    if (!this.mayAsk) this.stopPoll();
    // On a slow connection the next question waits for the answer.
    else if (Date.now() - this.askedAt >= NIM_NETMANAGER.TIME_OUT) void this.load();
  };

  private async load(): Promise<void> {
    const question = ++this.question;
    this.askedAt = Date.now();
    const {code, tradingPairData} = await WebInterfaceManager.getRobots(0);
    if (question !== this.question) return;
    this.askedAt = 0;
    this.endRefreshing();
    if (code === ErrorCode.OK) this.take(tradingPairData);
    else {
      this.hasFailed = !this.isLoaded;
      this.changed();
    }
  }

  private take(fresh: readonly VORobots[]): void {
    this.bots = mergeBots(this.bots, fresh, this.sortType);
    this.isLoaded = true;
    // By it the Trades tab chooses its first page.
    NIM_APPMODEL.AuthState.userInfo.robots = fresh.length;
    this.hasFailed = false;
    const ids = new Set(fresh.map(({id}) => id));
    if ([...this.selected].some((id) => !ids.has(id))) {
      this.selected = new Set([...this.selected].filter((id) => ids.has(id)));
    }
    if (this.bots.length === 0) this.stopPoll();
    this.changed();
  }

  private async loadTotals(): Promise<void> {
    const user = NIM_APPMODEL.AuthState.userInfo.id;
    const reply = await WebInterfaceManager.getProfit();
    const today = newestDay(reply);
    if (reply.code !== ErrorCode.OK || !today || user !== NIM_APPMODEL.AuthState.userInfo.id) return;
    this.totals = {
      spot: {
        positions: reply.totalSpotUsdt || 0,
        today: today.spot,
        realised: reply.totalSpotImmobilize || 0,
        floating: reply.totalSpotFloating || 0,
      },
      futures: {
        positions: reply.totalFutureUsdt || 0,
        today: today.future,
        realised: reply.totalFutureImmobilize || 0,
        floating: reply.totalFutureFloating || 0,
      },
    };
    this.changed();
  }

  private readonly endRefreshing = (): void => {
    clearTimeout(this.refreshGuard);
    if (!this.refreshing) return;
    this.refreshing = false;
    this.changed();
  };

  private stopPoll(): void {
    clearInterval(this.poll);
    this.poll = undefined;
  }

  private halt(): void {
    this.stopPoll();
    this.question += 1;
    this.askedAt = 0;
    this.endRefreshing();
  }

  private clear(): void {
    this.bots = [];
    this.totals = NO_TOTALS;
    this.isLoaded = false;
    this.hasFailed = false;
    this.changed();
  }

  // Order

  sortBy(head: SortHead): void {
    this.sortType = nextSort(this.sortType, head);
    this.bots = sortBots(this.bots, this.sortType);
    this.changed();
  }

  // Selection

  startSelection(): void {
    if (this.isSelecting) return;
    this.isSelecting = true;
    this.changed();
  }

  readonly endSelection = (): void => {
    this.isSelecting = false;
    this.selected = new Set();
    this.changed();
  };

  toggle(id: number): void {
    const selected = new Set(this.selected);
    if (!selected.delete(id)) selected.add(id);
    this.selected = selected;
    this.changed();
  }

  /** Selects every bot, or when some are selected none. */
  readonly toggleAll = (): void => {
    this.selected = new Set(this.selected.size > 0 ? [] : this.bots.map(({id}) => id));
    this.changed();
  };

  deselect(): void {
    this.selected = new Set();
    this.changed();
  }

  get selectedBots(): VORobots[] {
    return this.bots.filter(({id}) => this.selected.has(id));
  }

  get runningIds(): number[] {
    return this.selectedBots.filter(({state}) => state === RobotsStopKind.StopKindOK).map(({id}) => id);
  }

  get pausedIds(): number[] {
    return this.selectedBots.filter(({state}) => state !== RobotsStopKind.StopKindOK).map(({id}) => id);
  }
}

/** The service doesn't say in which order the days come. */
const newestDay = ({data}: RespProfit) => data.reduce<(typeof data)[0] | undefined>(
  (newest, day) => (newest && newest.time >= day.time ? newest : day),
  undefined,
);

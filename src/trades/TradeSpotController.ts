import {NetManager} from '../net/NetManager';
import {Watched} from '../ui/Watched';
import {ExEventEmitter} from '../core/ExEventEmitter';
import {NIM_APPMODEL} from '../core/registry';
import {RobotsStopKind} from '../core/tables/enums';
import {ErrorCode} from '../core/tables/errorCodes';
import {EVENT_BOTS_CHANGED} from '../core/tables/eventNames';
import type {VORobots} from '../model/VORobots';
import type {RespProfit} from '../net/replies';
import {WebInterfaceManager} from '../net/WebInterfaceManager';
import {Selection} from '../ui/lists/Selection';
import {BotFeed} from './BotFeed';
import {enumRunningBotSort, mergeBots, randmSort, _sortTradeSpotList, type SortHead} from './botOrder';
import {hasExchange} from '../ui/screenState';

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
  /** The rows follow it, so that an answer draws only the figures that moved. */
  readonly feed = new BotFeed();
  /** The service has told the list, be it empty. */
  isLoaded = false;
  /** The first request failed; the next one follows by itself. */
  hasFailed = false;
  refreshing = false;
  sortType = enumRunningBotSort.unInit;
  /** Nothing until the service has told them. */
  totals: Totals | undefined;

  isMutiplie = false;
  readonly selected = new Selection(() => this.listTradeSpot.map(({id}) => id));
  readonly __toggleRadio = this.selected.toggle;
  readonly __mutiplieClick = this.selected.toggleAll;

  private bots: readonly VORobots[] = [];
  private poll: ReturnType<typeof setInterval> | undefined;
  isInSight = false;
  /** Bots have changed since the list that is shown was asked for. */
  private isOutdated = false;
  /** The list that tells the latest changes, while it is on its way. Another one can take its place. */
  renewing: Promise<void> | undefined;
  private refreshGuard: ReturnType<typeof setTimeout> | undefined;
  /** The number of the newest request for the list: answers to older ones are dropped. */
  private question = 0;
  /** When the list request that is out was sent. */
  private askedAt = 0;

  /** In display order; another list after each change. */
  get listTradeSpot(): readonly VORobots[] {
    return this.bots;
  }

  set listTradeSpot(bots: readonly VORobots[]) {
    this.bots = bots;
    this.feed.show(bots);
  }

  // Loading

  /** Learns of launches also while it isn't polled: empty, or out of sight. Gives the function that ends it. */
  followLaunches(): () => void {
    const changes = ExEventEmitter.addListener(EVENT_BOTS_CHANGED, () => {
      this.isOutdated = true;
      if (this.isInSight) this.changeData();
      else void this.reload();
    });
    return () => changes.remove();
  }

  /** Loads the list and follows it, as it has come into sight. */
  changeData(): void {
    this.isInSight = true;
    this.stopTimeRequest();
    if (!hasExchange()) {
      this.clear();
      return;
    }
    void this.reload();
    // The card sets the futures positions against them.
    void WebInterfaceManager.getAssets().then(this.changed);
    this.poll = setInterval(this.tick, POLL_TIME);
  }

  /** Stops following the list, as it has gone out of sight. */
  readonly halt = (): void => {
    this.isInSight = false;
    this.stopTimeRequest();
    this.question += 1;
    this.askedAt = 0;
    this.renewing = undefined;
    this.fixRefreshingState();
  };

  /** The page was left: the list is sorted for the next visit. */
  readonly dispose = (): void => {
    this.halt();
    this.listTradeSpot = _sortTradeSpotList(this.listTradeSpot, this.sortType);
    this.endSelection();
  };

  /** The user signed out, or became another one: nothing of theirs stays, nor comes in late. */
  readonly __logout = (): void => {
    this.halt();
    this.clear();
    this.endSelection();
  };

  /** Asked for by the user. A list that was empty is not followed from here on. */
  readonly refreshData = (): void => {
    if (!hasExchange()) {
      this.stopTimeRequest();
      this.clear();
      return;
    }
    this.refreshing = true;
    clearTimeout(this.refreshGuard);
    this.refreshGuard = setTimeout(this.fixRefreshingState, NetManager.TIME_OUT);
    this.changed();
    void this.reload();
  };

  /** Loads the list and the totals anew, without a spinner. Resolves with the end of the list's request. */
  async reload(): Promise<void> {
    if (!hasExchange()) return;
    const listed = this.askForList();
    void this.getProfit();
    await listed;
  }

  /** After a change of bots. No page of a bot opens before the answer: it would show the old figures until it closes. */
  renew(): void {
    this.isOutdated = true;
    void this.reload();
  }

  private askForList(): Promise<void> {
    const listed = this.getMyListTrade();
    if (this.isOutdated) this.renewing = listed;
    return listed;
  }

  private readonly tick = (): void => {
    if (!hasExchange()) this.stopTimeRequest();
    // On a slow connection the next question waits for the answer.
    else if (Date.now() - this.askedAt >= NetManager.TIME_OUT) void this.askForList();
  };

  private async getMyListTrade(): Promise<void> {
    const question = ++this.question;
    this.askedAt = Date.now();
    const {code, tradingPairData} = await WebInterfaceManager.getRobots(0);
    if (question !== this.question) return;
    this.askedAt = 0;
    this.isOutdated = false;
    this.renewing = undefined;
    this.fixRefreshingState();
    if (code === ErrorCode.OK) this.parseData(tradingPairData);
    else {
      this.hasFailed = !this.isLoaded;
      this.changed();
    }
  }

  private parseData(fresh: readonly VORobots[]): void {
    this.listTradeSpot = mergeBots(this.listTradeSpot, fresh, this.sortType);
    this.isLoaded = true;
    // By it the Trades tab chooses its first page.
    NIM_APPMODEL.AuthState.userInfo.robots = fresh.length;
    this.hasFailed = false;
    this.selected.keepListed();
    if (fresh.length === 0) {
      this.stopTimeRequest();
      this.isMutiplie = false;
    }
    this.changed();
  }

  private async getProfit(): Promise<void> {
    const reply = await WebInterfaceManager.getProfit();
    if (reply.code !== ErrorCode.OK) return;
    const today = newestDay(reply);
    this.totals = {
      spot: {
        positions: reply.totalSpotUsdt || 0,
        today: today?.spot ?? 0,
        realised: reply.totalSpotImmobilize || 0,
        floating: reply.totalSpotFloating || 0,
      },
      futures: {
        positions: reply.totalFutureUsdt || 0,
        today: today?.future ?? 0,
        realised: reply.totalFutureImmobilize || 0,
        floating: reply.totalFutureFloating || 0,
      },
    };
    this.changed();
  }

  private readonly fixRefreshingState = (): void => {
    clearTimeout(this.refreshGuard);
    if (!this.refreshing) return;
    this.refreshing = false;
    this.changed();
  };

  private stopTimeRequest(): void {
    clearInterval(this.poll);
    this.poll = undefined;
  }

  private clear(): void {
    // The answer for another account never comes.
    this.renewing = undefined;
    this.isOutdated = false;
    this.listTradeSpot = [];
    this.totals = hasExchange() ? undefined : NO_TOTALS;
    this.isLoaded = false;
    this.hasFailed = false;
    this.changed();
  }

  // Order

  sortBy(head: SortHead): void {
    this.sortType = randmSort(this.sortType, head);
    this.listTradeSpot = _sortTradeSpotList(this.listTradeSpot, this.sortType);
    this.changed();
  }

  // Selection

  startSelection(): void {
    if (this.isMutiplie) return;
    this.isMutiplie = true;
    this.changed();
  }

  readonly endSelection = (): void => {
    this.isMutiplie = false;
    this.selected.choose([]);
    this.changed();
  };

  get selectRobotInfo(): VORobots[] {
    return this.listTradeSpot.filter(({id}) => this.selected.keys.has(id));
  }

  get allContinueIds(): number[] {
    return this.selectRobotInfo.filter(({state}) => state === RobotsStopKind.StopKindOK).map(({id}) => id);
  }

  get allPauseIds(): number[] {
    return this.selectRobotInfo.filter(({state}) => state !== RobotsStopKind.StopKindOK).map(({id}) => id);
  }
}

/** The service doesn't say in which order the days come. */
const newestDay = ({data}: RespProfit) => [...data].sort((one, other) => other.time - one.time).at(0);

import {POLL_TIME, runningBots} from '../bots/runningBots';
import {onAccountChange} from '../core/accountGuard';
import {RobotsStopKind} from '../core/tables/enums';
import {ErrorCode} from '../core/tables/errorCodes';
import type {VORobots} from '../model/VORobots';
import type {RespProfit} from '../net/replies';
import {WebInterfaceManager} from '../net/WebInterfaceManager';
import {Selection} from '../ui/lists/Selection';
import {hasExchange} from '../ui/screenState';
import {Watched} from '../ui/Watched';
import {BotFeed} from './BotFeed';
import {enumRunningBotSort, mergeBots, randmSort, _sortTradeSpotList, type SortHead} from './botOrder';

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

/** The totals follow the rows at a slower pace: their answer tells every day since the account's first. */
const TOTALS_TIME = 3 * POLL_TIME;

const NOTHING: MarketTotals = {positions: 0, today: 0, realised: 0, floating: 0};
const NO_TOTALS: Totals = {spot: NOTHING, futures: NOTHING};

/** How the running bots are shown: their order, a selection, and the totals above them. */
export class TradeSpotController extends Watched {
  /** The rows follow it, so that an answer draws only the figures that moved. */
  readonly feed = new BotFeed();
  refreshing = false;
  sortType = enumRunningBotSort.unInit;
  /** Nothing until the service has told them. */
  private known: Totals | undefined;

  isMutiplie = false;
  readonly selected = new Selection(() => this.listTradeSpot.map(({id}) => id));
  /** What the menu does with the selection, until it's done. Nobody changes meanwhile what is chosen for it. */
  choice: object | undefined;

  private bots: readonly VORobots[] = [];

  /** In display order; another list after each change. */
  get listTradeSpot(): readonly VORobots[] {
    return this.bots;
  }

  set listTradeSpot(bots: readonly VORobots[]) {
    this.bots = bots;
    this.feed.show(bots);
  }

  get totals(): Totals | undefined {
    return hasExchange() ? this.known : NO_TOTALS;
  }

  // Loading

  /**
   * Call it for as long as the screen lives, also under other ones: nothing may stay of a person who has left. Gives the
   * function that ends it.
   */
  readonly connect = (): (() => void) => {
    const stops = [runningBots.watch(this.parseData), onAccountChange(this.__logout)];
    this.parseData();
    return () => stops.forEach((stop) => stop());
  };

  /** Loads the list and the totals, and follows the list until the given function is called. */
  readonly changeData = (): (() => void) | undefined => {
    if (!hasExchange()) {
      runningBots.forget();
      return undefined;
    }
    this.loadTotals();
    const stopFollowing = runningBots.follow();
    const timer = setInterval(() => {
      if (!runningBots.hasFailed && runningBots.list.length > 0) this.loadTotals(false);
    }, TOTALS_TIME);
    return () => {
      clearInterval(timer);
      stopFollowing();
    };
  };

  /** The page was left: the list is sorted for the next visit. */
  readonly dispose = (): void => {
    this.listTradeSpot = _sortTradeSpotList(this.listTradeSpot, this.sortType);
    this.endSelection();
  };

  private readonly __logout = (): void => {
    this.known = undefined;
    this.refreshing = false;
    this.endSelection();
  };

  /** Asked for by the user. */
  readonly refreshData = async (): Promise<void> => {
    if (!hasExchange()) return;
    this.refreshing = true;
    this.changed();
    await this.renew();
    this.refreshing = false;
    this.changed();
  };

  /** Loads the list and the totals anew. */
  async renew(): Promise<void> {
    this.loadTotals();
    await runningBots.renew();
  }

  private readonly parseData = (): void => {
    const {length} = this.listTradeSpot;
    this.listTradeSpot = mergeBots(this.listTradeSpot, runningBots.list, this.sortType);
    // What a bot held goes with it, also with the last one, after which nothing is polled.
    if (runningBots.isLoaded && length > 0 && length !== this.listTradeSpot.length) this.loadTotals(false);
    this.selected.keepListed();
    if (this.listTradeSpot.length === 0) this.isMutiplie = false;
    this.changed();
  };

  private loadTotals(showError = true): void {
    void this.getProfit(showError);
    // The card sets the futures positions against them.
    void WebInterfaceManager.getAssets(undefined, showError).then(this.changed);
  }

  private async getProfit(showError: boolean): Promise<void> {
    const reply = await WebInterfaceManager.getProfit(undefined, showError);
    if (reply.code !== ErrorCode.OK) return;
    const today = newestDay(reply);
    this.known = {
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

  // Order

  sortBy(head: SortHead): void {
    this.sortType = randmSort(this.sortType, head);
    this.listTradeSpot = _sortTradeSpotList(this.listTradeSpot, this.sortType);
    this.changed();
  }

  // Selection

  readonly __toggleRadio = (id: number): void => {
    if (!this.choice) this.selected.toggle(id);
  };

  readonly __mutiplieClick = (): void => {
    if (!this.choice) this.selected.toggleAll();
  };

  startSelection(): void {
    if (this.isMutiplie) return;
    this.isMutiplie = true;
    this.changed();
  }

  readonly endSelection = (): void => {
    this.isMutiplie = false;
    this.choice = undefined;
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

/*
 * Keeps the paged list of shared bots, the totals above it and the bot selected for an action. The
 * list asks for its pages with the query last applied, and each reply is split into totals and
 * rows. Choices in the filter stay apart from that query until a search or a reset hands them
 * over.
 */
import {store} from '../../core/registry';
import {getDetailFilterSearchDays, setDetailFilterSearchDays} from '../../core/store/slices/followMarket';
import {entriesOf, fitted, isRecord, shapedLike} from '../../model/fitting';
import type {Reply} from '../../net/NetManager';
import {PagedList} from '../../ui/lists/PagedList';
import {Watched} from '../../ui/Watched';
import {gainPointsOf, type GainPoint} from '../market/records';
import {onOffLine, onPublish, v1_follow_profit, type EarningsQuery} from '../market/requests';
import {EarningsFilter} from './EarningsFilter';

/**
 * Goes both to the list and into the request, so that the two count pages alike.
 */
const PAGE_SIZE = 10;

const FOLLOWER = {inviteID: '', gains: 0, commission_rate: 0, hint: 0, state: 0};
export type Follower = typeof FOLLOWER;

const ROW = {
  commission_rate: 0,
  countFollow: 0,
  createTime: 0,
  display: 0,
  gains: 0,
  maxFollow: 0,
  robotID: 0,
  shareStrategyID: 0,
  strategyKind: 0,
  symbol: '',
  /** 1 while the bot stands on the follow market. */
  showMarket: 0,
  hint: 0,
  state: 0,
};

/** A shared bot with what each of its followers has brought in. */
export type Follow_Profit_List = typeof ROW & {detailList: Follower[]};

export interface Totals {
  curve: GainPoint[];
  totalGains: number;
  todayGains: number;
}

/** What the user's shared bots earn from their followers. */
export class Earnings extends Watched {
  /** Replaced by each page. */
  totals: Totals = {curve: [], totalGains: 0, todayGains: 0};
  selectedItem: Follow_Profit_List | undefined;
  /**
   * Must stand before the query, whose initial value is read from it.
   */
  readonly filter = new EarningsFilter(getDetailFilterSearchDays(store.getState()));
  /** The first question names no kinds, which stands for all. */
  private query: Omit<EarningsQuery, 'pageNum' | 'quantity'> = {...this.filter.query, strategyKinds: []};

  readonly list = new PagedList<Follow_Profit_List>({
    pageSize: PAGE_SIZE,
    // Reads the query at the time of the call, so later pages follow whatever was applied last.
    ask: (pageNum) => v1_follow_profit({...this.query, pageNum, quantity: PAGE_SIZE}),
    read: ({data}) => this.take(data),
  });

  private take(data: Reply['data']) {
    const {list, curve, totalGains, todayGains} = isRecord(data) ? data : {};
    this.totals = {curve: gainPointsOf(curve), totalGains: fitted(0, totalGains), todayGains: fitted(0, todayGains)};
    this.changed();
    return entriesOf(list).map((entry) => ({
      ...shapedLike(ROW, entry),
      detailList: entriesOf(entry.detailList).map((follower) => shapedLike(FOLLOWER, follower)),
    }));
  }

  get days(): number {
    return this.query.duration;
  }

  /** Asks anew: nothing of another period or filter stays meanwhile. */
  private ask(query: typeof this.query): void {
    // Has to come before the refresh, which builds its request from this field.
    this.query = query;
    store.dispatch(setDetailFilterSearchDays(query.duration));
    this.list.clear();
    this.list.refresh();
    this.changed();
  }

  /**
   * Changes the period of the applied query alone: kinds ticked in the drawer but not yet searched
   * for stay out of the request.
   */
  readonly setDays = (days: number): void => {
    this.filter.setDays(days);
    this.ask({...this.query, duration: days});
  };

  readonly search = (): void => this.ask(this.filter.query);

  readonly reset = (): void => {
    this.filter.resetParams();
    this.search();
  };

  select(item?: Follow_Profit_List): void {
    this.selectedItem = item;
    this.changed();
  }

  /** Lists the selected bot, or takes it off the market. */
  readonly onOperation = async (): Promise<void> => {
    if (!this.selectedItem) return;
    const {robotID, shareStrategyID, showMarket} = this.selectedItem;
    // The two calls take different ids: a bot is listed by its robotID and taken off by its
    // shareStrategyID.
    const isDone = await (showMarket === 0 ? onPublish([robotID]) : onOffLine([shareStrategyID]));
    // Without success the selection stays, so the same action can be tried again.
    if (!isDone) return;
    this.select();
    this.list.refresh();
  };
}

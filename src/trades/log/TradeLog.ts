import dayjs from 'dayjs';

import {Watched} from '../../ui/Watched';
import {NIM_APPMODEL, store} from '../../core/registry';
import {setTradeLogSearchDay} from '../../core/store/slices/trade';
import {ErrorCode} from '../../core/tables/errorCodes';
import {VVUziriraLog} from '../../model/infoRecords';
import {errorText} from '../../i18n/lookup';
import {fitted} from '../../model/fitting';
import {toRecords} from '../../model/parsing';
import {failureText} from '../../net/NetFailure';
import {NetManager, type Call, type Reply} from '../../net/NetManager';
import {ReqAction} from '../../net/ReqAction';
import {get_online_factor_list} from '../../signals/factorCatalogue';
import {RefreshState} from '../../ui/lists/RefreshState';
import {Toast} from '../../ui/Toast';
import {hasExchange} from '../../ui/screenState';
import {LogFilter, type LogOfBot, type LogQuery} from './LogFilter';

/** Whose orders are shown; without both, those of all bots. */
export interface LogSubject extends LogOfBot {
  symbol?: string;
  /** The bot's id. */
  strategy?: number;
}

type LogReply = Reply & {count?: unknown; pnl?: unknown};

/** A sum of the reply; one that can't be read is left blank. */
function figureOf(value: unknown): number | undefined {
  const figure = fitted(NaN, value);
  return Number.isNaN(figure) ? undefined : figure;
}

const EVERYTHING: LogQuery = {direction: undefined, strategyKindIDs: undefined, futures: undefined};

/** The orders of a group are records too, so that what the service leaves out has its default. */
const entriesOf = (data: unknown): VVUziriraLog[] =>
  toRecords(data, VVUziriraLog).map((entry) => Object.assign(entry, {list: toRecords(entry.list, VVUziriraLog)}));

/** The orders that the user's bots placed, page by page, newest first. */
export class TradeLog extends Watched {
  listData: readonly VVUziriraLog[] = [];
  refreshState = RefreshState.Idle;
  /** Of the whole period, not only of the pages loaded. */
  count: number | undefined;
  pnl: number | undefined = 0;
  selectedDays: number;
  isLoaded = false;
  readonly filter: LogFilter;

  private query = EVERYTHING;
  /** The first page that hasn't arrived. */
  private nextPage = 0;
  private call: Call<LogReply> | undefined;

  constructor(readonly subject: LogSubject = {}) {
    super();
    this.selectedDays = store.getState().tradeReducer.tradeLogSearchDay ?? 1;
    this.filter = new LogFilter(this.selectedDays, subject);
  }

  /** The reader has paged on. */
  get hasLaterPages(): boolean {
    return this.nextPage > 1;
  }

  /** The log came into sight: its first page again, without a sign of it. */
  start(): void {
    this.refreshState = RefreshState.Idle;
    void this.load(0);
  }

  /** The log went out of sight, and waits for no answer. Another log's request goes on. */
  stop(): void {
    this.call?.end();
  }

  /** The user signed out, or became another one: nothing of theirs stays, nor comes in late. */
  readonly __logout = (): void => {
    this.stop();
    this.listData = [];
    this.count = 0;
    this.pnl = 0;
    this.isLoaded = false;
    this.setState(RefreshState.EmptyData);
  };

  readonly __refresh = (): void => {
    this.refreshState = RefreshState.HeaderRefreshing;
    void this.load(0);
  };

  /** The next page, or again the one that never came. */
  readonly __endReached = (): void => {
    const {refreshState} = this;
    if (refreshState !== RefreshState.Idle && refreshState !== RefreshState.Failure) return;
    this.refreshState = RefreshState.FooterRefreshing;
    void this.load(this.nextPage);
  };

  /** A page that the user asked for never came. */
  readonly giveUp = (): void => this.setState(RefreshState.Idle);

  setDays(days: number): void {
    this.keepDays(days);
    this.filter.updateSelectedDays(days);
    this.__refresh();
  }

  search(query: LogQuery): void {
    this.query = query;
    this.keepDays(this.filter.selectedDays);
    this.__refresh();
  }

  private keepDays(days: number): void {
    this.selectedDays = days;
    store.dispatch(setTradeLogSearchDay(days));
  }

  private setState(state: RefreshState): void {
    this.refreshState = state;
    this.changed();
  }

  /** Takes the place of the request that is out, whose answer would belong to another page or filter. */
  private async load(page: number): Promise<void> {
    this.stop();
    if (!hasExchange()) {
      this.setState(RefreshState.EmptyData);
      return;
    }
    // Should it fail, it is the one to ask for again: no later page may join the entries of an older filter.
    this.nextPage = page;
    this.changed();
    // Signal orders name their indicators out of it.
    if (store.getState().indFactorReducer.indicatorFactorList.length === 0) get_online_factor_list();
    this.call = NetManager.open<LogReply>(ReqAction.TradingLog, JSON.stringify(this.bodyOf(page)));
    try {
      const {code, data, count, pnl} = await this.call.answer;
      if (code === ErrorCode.OK) this.take(page, entriesOf(data), figureOf(count), figureOf(pnl));
      else this.fail(errorText(code));
    } catch (error) {
      this.fail(failureText(error));
    }
  }

  private bodyOf(pageNum: number) {
    const now = dayjs();
    return {
      pageNum,
      symbol: this.subject.symbol,
      startTime: now.subtract(this.selectedDays, 'day').unix(),
      endTime: now.unix(),
      exchange: NIM_APPMODEL.AuthState.userInfo.api,
      strategy: this.subject.strategy,
      ...this.query,
    };
  }

  private take(page: number, entries: VVUziriraLog[], count: number | undefined, pnl: number | undefined): void {
    this.listData = page === 0 ? entries : [...this.listData, ...entries];
    this.nextPage = page + 1;
    this.count = count;
    this.pnl = pnl;
    this.isLoaded = true;
    if (this.listData.length === 0) this.setState(RefreshState.EmptyData);
    else this.setState(entries.length === 0 ? RefreshState.NoMoreData : RefreshState.Idle);
  }

  private fail(text: string): void {
    Toast.show(text);
    this.setState(RefreshState.Failure);
  }
}

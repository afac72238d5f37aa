import dayjs from 'dayjs';

import {Watched} from '../../bots/Watched';
import {NIM_APPMODEL, NIM_COMMONMANAGER, NIM_NETMANAGER, store} from '../../core/registry';
import {setTradeLogSearchDay} from '../../core/store/slices/trade';
import {ErrorCode} from '../../core/tables/errorCodes';
import {errorText} from '../../i18n/lookup';
import {VVUziriraLog} from '../../inbox/infoRecords';
import {toRecords} from '../../model/parsing';
import {failureText} from '../../net/NetFailure';
import {postNewest} from '../../net/post';
import {ReqAction} from '../../net/ReqAction';
import {get_online_factor_list} from '../../signals/factorCatalogue';
import {RefreshState} from '../../ui/lists/RefreshState';
import {Toast} from '../../ui/Toast';
import {LogFilter, type LogOfBot, type LogQuery} from './LogFilter';

/** Whose orders are shown; without both, those of all bots. */
export interface LogSubject extends LogOfBot {
  symbol?: string;
  /** The bot's id. */
  strategy?: number;
}

const EVERYTHING: LogQuery = {direction: undefined, strategyKindIDs: undefined, futures: undefined};

/** The orders that the user's bots placed, page by page, newest first. */
export class TradeLog extends Watched {
  entries: readonly VVUziriraLog[] = [];
  refreshState = RefreshState.Idle;
  /** Of the whole period, not only of the pages loaded. */
  count: number | undefined = undefined;
  pnl: number | undefined = 0;
  days: number;
  isLoaded = false;
  readonly filter: LogFilter;

  private query = EVERYTHING;
  /** How many pages have arrived, which is the number of the next one. */
  private pages = 0;
  /** Answers to older questions don't count. */
  private question = 0;

  constructor(readonly subject: LogSubject = {}) {
    super();
    this.days = store.getState().tradeReducer.tradeLogSearchDay ?? 1;
    this.filter = new LogFilter(this.days, subject);
  }

  private get mayAsk(): boolean {
    return NIM_APPMODEL.isLogin && !NIM_COMMONMANAGER.is_account_not_set_yet;
  }

  /** The log came into sight: its first page again, without a sign of it. */
  start(): void {
    this.refreshState = RefreshState.Idle;
    void this.load(0);
  }

  /** The log went out of sight, and waits for no answer. */
  stop(): void {
    this.question += 1;
  }

  /** The user signed out, or became another one: nothing of theirs stays, nor comes in late. */
  readonly userLeft = (): void => {
    NIM_NETMANAGER.removeReqAction(ReqAction.TradingLog, true);
    this.question += 1;
    this.entries = [];
    this.pages = 0;
    this.count = 0;
    this.pnl = 0;
    this.isLoaded = false;
    this.setState(RefreshState.EmptyData);
  };

  readonly refresh = (): void => {
    this.refreshState = RefreshState.HeaderRefreshing;
    void this.load(0);
  };

  /** The next page, or again the one that never came. */
  readonly loadMore = (): void => {
    const {refreshState} = this;
    if (refreshState !== RefreshState.Idle && refreshState !== RefreshState.Failure) return;
    this.refreshState = RefreshState.FooterRefreshing;
    void this.load(this.pages);
  };

  /** A page that the user asked for never came. */
  readonly giveUp = (): void => this.setState(RefreshState.Idle);

  setDays(days: number): void {
    this.keepDays(days);
    this.filter.setDays(days);
    this.refresh();
  }

  search(query: LogQuery): void {
    this.query = query;
    this.keepDays(this.filter.days);
    this.refresh();
  }

  private keepDays(days: number): void {
    this.days = days;
    store.dispatch(setTradeLogSearchDay(days));
  }

  private setState(state: RefreshState): void {
    this.refreshState = state;
    this.changed();
  }

  private async load(page: number): Promise<void> {
    if (!this.mayAsk) {
      this.setState(RefreshState.EmptyData);
      return;
    }
    const question = ++this.question;
    this.changed();
    // Signal orders name their indicators out of it.
    if (store.getState().indFactorReducer.indicatorFactorList.length === 0) get_online_factor_list();
    try {
      const {code, data, count, pnl} = await postNewest(ReqAction.TradingLog, {body: this.bodyOf(page)}, this);
      if (question !== this.question) return;
      if (code === ErrorCode.OK) this.take(page, toRecords(data, VVUziriraLog), count, pnl);
      else this.fail(errorText(code));
    } catch (error) {
      if (question === this.question) this.fail(failureText(error));
    }
  }

  private bodyOf(pageNum: number) {
    const now = dayjs();
    return {
      pageNum,
      symbol: this.subject.symbol,
      startTime: now.subtract(this.days, 'day').unix(),
      endTime: now.unix(),
      exchange: NIM_APPMODEL.AuthState.userInfo.api,
      strategy: this.subject.strategy,
      ...this.query,
    };
  }

  private take(page: number, entries: VVUziriraLog[], count: number | undefined, pnl: number | undefined): void {
    this.entries = page === 0 ? entries : [...this.entries, ...entries];
    this.pages = page + 1;
    this.count = count;
    this.pnl = pnl;
    this.isLoaded = true;
    if (this.entries.length === 0) this.setState(RefreshState.EmptyData);
    else this.setState(entries.length === 0 ? RefreshState.NoMoreData : RefreshState.Idle);
  }

  private fail(text: string): void {
    Toast.show(text);
    this.setState(RefreshState.Failure);
  }
}

import {isPrivateCopy} from '../../bots/detail/privateCopy';
import {daysAgo, lastDays} from '../../core/helpers/serviceTime';
import {boundExchange} from '../../core/helpers/userExchange';
import {fixedByFirstPage, PagedList} from '../../ui/lists/PagedList';
import {Watched} from '../../ui/Watched';
import {NIM_APPMODEL, store} from '../../core/registry';
import {setTradeLogSearchDay} from '../../core/store/slices/trade';
import {VVUziriraLog} from '../../model/infoRecords';
import {figureOf} from '../../model/fitting';
import {toRecords} from '../../model/parsing';
import type {Op} from '../../model/Op';
import type {VOStrategy} from '../../model/VOStrategy';
import type {Call, Reply} from '../../net/NetManager';
import {openPost} from '../../net/post';
import {ReqAction} from '../../net/ReqAction';
import {loadMissingCatalogue} from '../../signals/factorCatalogue';
import {LOG_DAYS} from '../../ui/filter/OrderFilter';
import {hasExchange} from '../../ui/screenState';
import {LogFilter, type LogOfBot, type LogQuery} from './LogFilter';

/** Whose orders are shown; without both, those of all bots. */
interface LogSubject extends LogOfBot {
  symbol?: string;
  /** The bot's id. */
  strategy?: number;
  info?: VOStrategy;
  /** In seconds: the log opens with as many days as reach back to it. */
  since?: number;
}

const EVERYTHING: LogQuery = {direction: undefined, strategyKindIDs: undefined, futures: undefined};

/** The orders of a group are records too, so that what the service leaves out has its default. */
const entriesOf = (data: unknown): VVUziriraLog[] =>
  toRecords(data, VVUziriraLog).map((entry) => Object.assign(entry, {list: toRecords(entry.list, VVUziriraLog)}));

const daysBackTo = (time: number): number => LOG_DAYS.find((days) => daysAgo(days) <= time) ?? Math.max(...LOG_DAYS);

/** The orders that the user's bots placed, page by page, newest first. */
export class TradeLog extends Watched {
  readonly pages = new PagedList({
    ask: (page) => this.getTradingLog(page),
    read: (reply) => this.read(reply),
    // The period ends a little later than now, so that an order of the next seconds still moves the pages.
    keyOf: (order) => order.id || order,
    isLog: true,
  });
  /** Both are of the whole period, not only of the pages loaded, and unknown until the service has told them. */
  count: number | undefined;
  pnl: number | undefined;
  selectedDays: number;
  readonly filter: LogFilter;

  private query = EVERYTHING;
  private readonly periodOf = fixedByFirstPage(() => lastDays(this.selectedDays));

  constructor(readonly subject: LogSubject = {}) {
    super();
    const usualDays = store.getState().tradeReducer.tradeLogSearchDay ?? 1;
    this.selectedDays = subject.since ? Math.max(usualDays, daysBackTo(subject.since)) : usualDays;
    this.filter = new LogFilter(this.selectedDays, subject);
  }

  /** Loads the log when it comes into sight, without a spinner. */
  readonly start = (): void => {
    if (!hasExchange() || !this.pages.isLoaded) this.empty();
    if (hasExchange()) this.pages.renew();
  };

  /** The user signed out, or became another one: nothing of theirs stays, nor comes in late, nor is left out. */
  readonly __logout = (): void => {
    this.query = this.filter.resetParams();
    this.filter.updateSelectedDays(this.selectedDays);
    this.empty();
  };

  readonly __refresh = (): void => (hasExchange() ? this.pages.refresh() : this.empty());

  /** Without an exchange nothing was traded; else the totals are unknown until the next answer. */
  private empty(): void {
    const total = hasExchange() ? undefined : 0;
    this.pages.clear();
    this.setTotals(total, total);
  }

  setDays(days: number): void {
    this.keepDays(days);
    this.filter.updateSelectedDays(days);
    this.askAnew();
  }

  search(query: LogQuery): void {
    this.query = query;
    this.keepDays(this.filter.selectedDays);
    this.askAnew();
  }

  /** Nothing of another period or filter stays meanwhile. */
  private askAnew(): void {
    this.empty();
    this.__refresh();
  }

  /** Whether the order's robot is known to be a copy of one whose publisher keeps the parameters private. */
  readonly isOfPrivateCopy = (order: VVUziriraLog): boolean => {
    const {myRobots, myHistory} = NIM_APPMODEL.BotModelState;
    const known = [...myRobots, ...myHistory].find(({id}) => id === order.strategy);
    const strategy = known?.strategy ?? this.subject.info;
    // The order carries its robot's settings too. The robot itself may be unknown here, or deleted.
    return (strategy !== undefined && isPrivateCopy(strategy)) || isPrivateCopy({op: order.factors as Partial<Op>});
  };

  private keepDays(days: number): void {
    this.selectedDays = days;
    store.dispatch(setTradeLogSearchDay(days));
    this.changed();
  }

  private getTradingLog(pageNum: number): Call<Reply> {
    // Signal orders name their indicators out of it.
    loadMissingCatalogue();
    return openPost(ReqAction.TradingLog, {
      pageNum,
      symbol: this.subject.symbol,
      ...this.periodOf(pageNum),
      exchange: boundExchange(),
      strategy: this.subject.strategy,
      ...this.query,
    });
  }

  private read({data, count, pnl}: Reply): VVUziriraLog[] {
    this.setTotals(figureOf(count), figureOf(pnl));
    return entriesOf(data);
  }

  private setTotals(count: number | undefined, pnl: number | undefined): void {
    this.count = count;
    this.pnl = pnl;
    this.changed();
  }
}

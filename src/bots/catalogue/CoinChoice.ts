import {ownExchange} from '../../core/helpers/userExchange';
import {ErrorCode} from '../../core/tables/errorCodes';
import {UtilsManager} from '../../core/UtilsManager';
import {errorText, LANAGER_STR} from '../../i18n/lookup';
import type {VOBotStrategy} from '../../model/VOBotStrategy';
import {failureText} from '../../net/NetFailure';
import {RefreshState} from '../../ui/lists/RefreshState';
import {Toast} from '../../ui/Toast';
import {Watched} from '../../ui/Watched';
import {ai_coin_request, type CoinRow} from './coinRequest';
import {launchForCoins} from './launchEntry';

/** -1 puts the largest first, 1 the smallest; 0 leaves the order to the service. */
type Direction = -1 | 0 | 1;

const PAGE_SIZE = 15;
/** How many of the best coins are chosen from the start. */
const CHOSEN_AT_FIRST = 7;
const NEXT_DIRECTION: Record<Direction, Direction> = {0: -1, [-1]: 1, 1: 0};

/** The coins that the service ranks for a strategy, and those of them that a bot will be launched for. */
export class CoinChoice extends Watched {
  /** The field with a coin's fitness for the strategy, 0 to 100. */
  readonly fit_type: string;
  data: readonly CoinRow[] = [];
  /** In the order in which they were chosen. */
  selected: readonly string[] = [];
  pair = '';
  refreshState = RefreshState.Idle;
  private sortFields: readonly {field: string; desc: Direction}[];
  private isFirstAnswer = true;
  /** The last page in the list. */
  private page = 0;
  private askedPage = 0;
  /** Only the newest request may fill the list. */
  private turn = 0;
  private isLoading = false;

  constructor(private readonly entry: VOBotStrategy) {
    super();
    this.fit_type = UtilsManager.ins.getFitTypeByStrategyID(entry.kind);
    this.sortFields = [this.fit_type, 'ls', 'atr'].map((field) => ({field, desc: 0}));
  }

  get allSelected(): boolean {
    return this.data.length > 0 && this.selected.length === this.data.length;
  }

  directionOf(field: string): Direction {
    return this.sortFields.find((order) => order.field === field)?.desc ?? 0;
  }

  readonly onHeaderRefresh = (): void => void this.loadPage(0, RefreshState.HeaderRefreshing);

  /** The next page, or once more the one that failed. It waits for a list that is being ordered anew. */
  readonly onFooterRefresh = (): void => {
    if (this.isLoading) return;
    if (this.refreshState === RefreshState.Idle) void this.loadPage(this.page + 1, RefreshState.FooterRefreshing);
    else if (this.refreshState === RefreshState.Failure)
      void this.loadPage(this.askedPage, RefreshState.FooterRefreshing);
  };

  readonly setPair = (text: string): void => {
    this.pair = text;
    this.onHeaderRefresh();
  };

  /** One column at a time: largest first, smallest first, the service's order. */
  readonly handleSortClick = (field: string): void => {
    const desc = NEXT_DIRECTION[this.directionOf(field)];
    const isKnown = this.sortFields.some((order) => order.field === field);
    this.sortFields = [...this.sortFields, ...(isKnown ? [] : [{field, desc}])].map((order) => ({
      field: order.field,
      desc: order.field === field ? desc : 0,
    }));
    void this.loadPage(0);
  };

  readonly toggleToken = (symbol: string): void => {
    const others = this.selected.filter((other) => other !== symbol);
    this.selected = others.length < this.selected.length ? others : [...others, symbol];
    this.changed();
  };

  readonly handleSelectAll = (): void => {
    this.selected = this.allSelected ? [] : this.data.map(({symbol}) => symbol);
    this.changed();
  };

  handleConfirm(onLeave: () => void): void {
    if (this.selected.length > 0) launchForCoins(this.entry, this.selected, onLeave);
    else Toast.show(LANAGER_STR('at_least_one_selected'));
  }

  /** Without a `state`, the list stays quiet until the answer is there. */
  private async loadPage(page: number, state = this.refreshState): Promise<void> {
    const turn = ++this.turn;
    this.isLoading = true;
    this.askedPage = page;
    this.refreshState = state;
    this.changed();
    const reply = await ai_coin_request({
      platform: ownExchange(),
      quantity: PAGE_SIZE,
      period: '4h',
      pageNum: page,
      keyword: this.pair.trim(),
      sort: [...this.sortFields],
    }).catch((error: unknown) => failureText(error));
    if (turn !== this.turn) return;
    this.isLoading = false;
    if (typeof reply !== 'string' && reply.code === ErrorCode.OK) this.take(page, reply.data ?? []);
    else this.fail(typeof reply === 'string' ? reply : errorText(reply.code));
    this.changed();
  }

  private fail(reason: string): void {
    this.refreshState = RefreshState.Failure;
    // The list tells a failure only at its end, which the rows of the last search may keep out of sight.
    if (this.askedPage === 0 && this.data.length > 0) Toast.show(reason);
  }

  private take(page: number, rows: CoinRow[]): void {
    this.page = page;
    if (page > 0) {
      // The ranking moves between two pages, so a coin may come twice.
      const known = new Set(this.data.map(({symbol}) => symbol));
      this.data = [...this.data, ...rows.filter(({symbol}) => !known.has(symbol))];
    } else {
      this.data = rows;
      this.selected = this.isFirstAnswer
        ? rows.slice(0, CHOSEN_AT_FIRST).map(({symbol}) => symbol)
        : this.selected.filter((symbol) => rows.some((row) => row.symbol === symbol));
      this.isFirstAnswer = false;
    }
    if (rows.length === PAGE_SIZE) this.refreshState = RefreshState.Idle;
    else this.refreshState = this.data.length > 0 ? RefreshState.NoMoreData : RefreshState.EmptyData;
  }
}

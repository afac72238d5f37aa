import {ErrorCode} from '../../core/tables/errorCodes';
import type {Call, Reply} from '../../net/NetManager';
import {showCode, showFailure} from '../../net/standardCourse';
import {useWatched, Watched} from '../Watched';
import {RefreshState} from './RefreshState';

interface PageSource<Row, Answer> {
  /** Sends the request for a page, counted from 0. One given as a `Call` is ended when it is replaced. */
  ask(page: number): Promise<Answer> | Call<Answer>;
  /** The rows of a successful reply; `held` counts the rows before them. It may keep the reply's totals. */
  read(reply: Answer, held: number): Row[];
  /** With it a shorter page ends the list; without it only one that brings nothing new does. */
  pageSize?: number;
  /** Pages overlap when entries came or went between two requests: of rows with the same key, the first stays. */
  keyOf?(row: Row): unknown;
}

/**
 * Rows that come page by page. One request is out at a time: starting over replaces it, and a page that failed is
 * told and asked for again. A list belongs to its screen; one that a tab keeps is cleared by `onAccountChange`.
 */
export class PagedList<Row, Answer extends Reply = Reply> extends Watched {
  /** Replaced by a new array at each change. */
  rows: readonly Row[] = [];
  refreshState = RefreshState.Idle;
  /** The first page has arrived, even if it was empty. */
  isLoaded = false;

  /** The number of the page to load next. */
  private nextPage = 0;
  private request: Promise<Answer> | Call<Answer> | undefined;

  constructor(private readonly source: PageSource<Row, Answer>) {
    super();
  }

  /** The first page is missing: it has never come, or not when it was last asked for. */
  get lacksFirstPage(): boolean {
    return this.nextPage === 0;
  }

  get hasLaterPages(): boolean {
    return this.nextPage > 1;
  }

  /** Loads the first page again, with a spinner: for a pull, or another filter. */
  readonly refresh = (): void => void this.load(0, RefreshState.HeaderRefreshing);

  /** Loads the first page again, without a spinner. */
  readonly reload = (): void => void this.load(0, RefreshState.Idle);

  /** Loads the next page, or the failed one again. */
  readonly loadMore = (): void => {
    const mayLoad = this.refreshState === RefreshState.Idle || this.refreshState === RefreshState.Failure;
    if (mayLoad && !this.request) void this.load(this.nextPage, RefreshState.FooterRefreshing);
  };

  /** Call it when the screen closes or goes out of sight: answers that are still to come are ignored. */
  readonly stop = (): void => {
    if (!this.request) return;
    this.endRequest();
    this.setState(RefreshState.Idle);
  };

  /** The first page is loaded next; until it comes, the rows stay. */
  startOver(): void {
    this.nextPage = 0;
  }

  /** Empties the list, and ignores answers that are still to come. */
  readonly clear = (): void => {
    this.endRequest();
    this.rows = [];
    this.nextPage = 0;
    this.isLoaded = false;
    this.setState(RefreshState.EmptyData);
  };

  /** For a change made on the screen, such as a deleted row. */
  setRows(rows: readonly Row[]): void {
    this.rows = rows;
    this.changed();
  }

  private async load(page: number, state: RefreshState): Promise<void> {
    this.endRequest();
    // If it fails, the first page must be loaded next: later pages don't fit the rows of an older filter.
    this.nextPage = page;
    const request = this.source.ask(page);
    this.request = request;
    this.setState(state);
    let outcome = RefreshState.Failure;
    try {
      const reply = await ('answer' in request ? request.answer : request);
      if (request !== this.request) return;
      if (reply.code === ErrorCode.OK) outcome = this.take(page, reply);
      else showCode(reply.code);
    } catch (error) {
      if (request !== this.request) return;
      showFailure(error);
    }
    this.request = undefined;
    this.setState(outcome);
  }

  private take(page: number, reply: Answer): RefreshState {
    const held = page === 0 ? [] : this.rows;
    const sent = this.source.read(reply, held.length);
    const fresh = this.unheld(sent, held);
    this.rows = [...held, ...fresh];
    this.nextPage = page + 1;
    this.isLoaded = true;
    if (this.rows.length === 0) return RefreshState.EmptyData;
    const isLast = fresh.length === 0 || sent.length < (this.source.pageSize ?? 1);
    return isLast ? RefreshState.NoMoreData : RefreshState.Idle;
  }

  private unheld(sent: Row[], held: readonly Row[]): Row[] {
    const {keyOf} = this.source;
    if (!keyOf) return sent;
    const keys = new Set(held.map(keyOf));
    return sent.filter((row) => !keys.has(keyOf(row)));
  }

  private endRequest(): void {
    if (this.request && 'end' in this.request) this.request.end();
    this.request = undefined;
  }

  private setState(state: RefreshState): void {
    this.refreshState = state;
    this.changed();
  }
}

/** The properties by which a `RefreshListView` shows and drives the list. */
export function usePagedList<Row, Answer extends Reply>(list: PagedList<Row, Answer>) {
  return {
    data: useWatched(list, () => list.rows),
    refreshState: useWatched(list, () => list.refreshState),
    onHeaderRefresh: list.refresh,
    onFooterRefresh: list.loadMore,
  };
}

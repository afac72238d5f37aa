import {useEffect} from 'react';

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
  /** The rows never change, and new ones come first: while the first page is as it was, so are the others. */
  isLog?: boolean;
}

interface SeenRow {
  item: unknown;
  index: number | null;
}

/** A night of busy bots fits on these. */
const MOST_FURTHER_PAGES = 5;

/** What tells a row from the others. The service's ids may be missing, or come twice. */
export const nameOf = (row: unknown): unknown => (row as {id?: unknown} | undefined)?.id || JSON.stringify(row);

/** The later pages have the period of the first one, so that they fit together. Each load of the first takes a new one. */
export function fixedByFirstPage<Query>(query: () => Query): (page: number) => Query {
  let fixed: Query | undefined;
  return (page) => (fixed = (page > 0 ? fixed : undefined) ?? query());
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

  /** How many pages the rows came in. */
  private pages = 0;
  /** The first page must be loaded next: later ones don't fit the rows of an older filter, or of yesterday. */
  private isOutdated = true;
  private request: Promise<Answer> | Call<Answer> | undefined;
  /** The end was reached while the pages were renewed. */
  private owesMore = false;
  /** The last row in sight; absent while the first one is in sight too. */
  private lastSeen: SeenRow | undefined;

  constructor(private readonly source: PageSource<Row, Answer>) {
    super();
  }

  /** Loads the first page again, with a spinner: for a pull, or another filter. */
  readonly refresh = (): void => void this.load(RefreshState.HeaderRefreshing);

  /** Loads the first page again, without a spinner. */
  readonly reload = (): void => void this.load(RefreshState.Idle);

  /**
   * For people who come back: loads the pages again down to what they see, without a spinner. The old rows stay until
   * the new ones are complete, so that whoever has scrolled keeps their place.
   */
  readonly renew = (): void => {
    const {isLoaded, refreshState} = this;
    const hasEnd = refreshState === RefreshState.NoMoreData || refreshState === RefreshState.EmptyData;
    void this.load(isLoaded && hasEnd ? refreshState : RefreshState.Idle, 0, true);
  };

  /** The same, but with a spinner while there is nothing to see yet. */
  readonly show = (): void => (this.isLoaded ? this.renew() : this.refresh());

  /** Loads the next page, or what failed again. */
  readonly loadMore = (): void => {
    if (this.refreshState !== RefreshState.Idle && this.refreshState !== RefreshState.Failure) return;
    if (this.request) this.owesMore = true;
    else if (this.isOutdated) void this.load(RefreshState.FooterRefreshing, 0, true);
    else void this.load(RefreshState.FooterRefreshing, this.pages);
  };

  /** For the list on the screen, which tells what people see of it. */
  readonly see = ({viewableItems}: {viewableItems: SeenRow[]}): void => {
    // While another screen covers the list it shows none.
    if (viewableItems.length > 0) this.lastSeen = viewableItems[0]!.index === 0 ? undefined : viewableItems.at(-1);
  };

  /** For a list that goes out of sight: answers that are still to come are ignored. */
  readonly stop = (): void => {
    if (!this.request) return;
    this.endRequest();
    this.setState(RefreshState.Idle);
  };

  /** Empties the list, and ignores answers that are still to come. */
  readonly clear = (): void => {
    this.endRequest();
    this.rows = [];
    this.pages = 0;
    this.lastSeen = undefined;
    this.isLoaded = false;
    this.setState(RefreshState.EmptyData);
  };

  /** For a change made on the screen, such as a deleted row. */
  setRows(rows: readonly Row[]): void {
    this.rows = rows;
    this.changed();
    // Rows that were asked for before the change may come without it.
    if (this.request && this.isOutdated) void this.load(this.refreshState, 0, true);
  }

  /** Loads a page, and with `keepsPlace` those after it down to what people see. They are shown once all have come. */
  private async load(state: RefreshState, first = 0, keepsPlace = false): Promise<void> {
    this.endRequest();
    if (first === 0) this.isOutdated = true;
    let rows: readonly Row[] | undefined = first === 0 ? [] : undefined;
    const {length} = rows ?? this.rows;
    let page = first;
    let outcome: RefreshState;
    do {
      const request = this.source.ask(page);
      this.request = request;
      if (page === first) this.setState(state);
      outcome = RefreshState.Failure;
      try {
        const reply = await ('answer' in request ? request.answer : request);
        if (request !== this.request) return;
        if (reply.code === ErrorCode.OK) [rows, outcome] = this.extended(rows ?? this.rows, reply, page);
        else showCode(reply.code);
        if (keepsPlace && page === 0 && outcome === RefreshState.Idle && this.hasNothingNew(rows)) {
          rows = this.rows;
          page = this.pages - 1;
          if (state === RefreshState.NoMoreData) outcome = state;
        }
      } catch (error) {
        if (request !== this.request) return;
        showFailure(error);
      }
      page += 1;
    } while (outcome === RefreshState.Idle && (keepsPlace ? !this.reachesPlace(rows, page) : rows?.length === length));
    if (rows && outcome !== RefreshState.Failure) {
      this.rows = rows;
      this.pages = page;
      this.isOutdated = false;
      this.isLoaded = true;
    }
    const owesMore = this.owesMore && outcome === RefreshState.Idle;
    this.forgetRequest();
    this.setState(outcome);
    if (owesMore) this.loadMore();
  }

  private hasNothingNew(rows: readonly Row[] = []): boolean {
    return this.source.isLog === true && JSON.stringify(rows) === JSON.stringify(this.rows.slice(0, rows.length));
  }

  /** Whether these rows hold what people see. If others have come before it, it is looked for on some further pages. */
  private reachesPlace(rows: readonly Row[] = [], pages: number): boolean {
    if (!this.lastSeen) return true;
    const {item, index} = this.lastSeen;
    if (rows.length <= (index ?? 0)) return false;
    const name = nameOf(item);
    return pages >= this.pages + MOST_FURTHER_PAGES || rows.some((row) => nameOf(row) === name);
  }

  /** The rows with those of a further page, and whether that was the last one. */
  private extended(held: readonly Row[], reply: Answer, page: number): [readonly Row[], RefreshState] {
    const sent = this.source.read(reply, held.length);
    const fresh = this.unheld(sent, held);
    const rows = [...held, ...fresh];
    if (rows.length === 0) return [rows, RefreshState.EmptyData];
    // Newer entries of a log may have moved everything by whole pages.
    const mayGoOn = fresh.length > 0 || (this.source.isLog && page < this.pages + MOST_FURTHER_PAGES);
    const isLast = !mayGoOn || sent.length < (this.source.pageSize ?? 1);
    return [rows, isLast ? RefreshState.NoMoreData : RefreshState.Idle];
  }

  private unheld(sent: Row[], held: readonly Row[]): Row[] {
    const {keyOf} = this.source;
    if (!keyOf) return sent;
    const keys = new Set(held.map(keyOf));
    return sent.filter((row) => !keys.has(keyOf(row)));
  }

  private endRequest(): void {
    if (this.request && 'end' in this.request) this.request.end();
    this.forgetRequest();
  }

  private forgetRequest(): void {
    this.request = undefined;
    this.owesMore = false;
  }

  private setState(state: RefreshState): void {
    this.refreshState = state;
    this.changed();
  }
}

/**
 * The properties by which a `RefreshListView` shows and drives the list, which is loaded whenever people come to see
 * it: `isShown` tells whether they do. `load` may load it another way. Another `load` or `account` loads it at once.
 */
export function usePagedList<Row, Answer extends Reply>(
  list: PagedList<Row, Answer>,
  isShown: boolean,
  load: () => void = list.renew,
  account?: number,
) {
  useEffect(() => {
    if (!isShown) return undefined;
    load();
    return list.stop;
  }, [list, isShown, load, account]);
  return {
    data: useWatched(list, () => list.rows),
    refreshState: useWatched(list, () => list.refreshState),
    onHeaderRefresh: list.refresh,
    onFooterRefresh: list.loadMore,
    onViewableItemsChanged: list.see,
  };
}

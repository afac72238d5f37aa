import {useCallback, useSyncExternalStore} from 'react';

type Reader = () => void;

/** What can be seen of a list's rows, in points from the first one's upper edge. */
interface Sight {
  top: number;
  height: number;
}

/**
 * What a list shows whose records are replaced every few seconds. The list itself is only drawn again when rows
 * changed places, and of the rows only the figures that moved.
 */
export abstract class RowFeed<T> {
  protected order: string[] = [];
  protected readonly rowReaders = new Map<string, Set<Reader>>();
  private sight: Sight = {top: 0, height: Infinity};
  private readonly records = new Map<string, T>();
  private readonly orderReaders = new Set<Reader>();

  constructor(private readonly rowHeight: number) {}

  protected abstract idOf(record: T): string;

  /** Whether the row must read the next record. */
  protected abstract hasMoved(drawn: T | undefined, next: T): boolean;

  /** The rows' ids from top to bottom; the same list as long as no row moves up or down. */
  get ids(): readonly string[] {
    return this.order;
  }

  get list(): T[] {
    return this.order.map((id) => this.get(id));
  }

  /** The newest record of a row that is or was shown. */
  get(id: string): T {
    return this.records.get(id)!;
  }

  /** The list has scrolled, or has another height. */
  see(change: Partial<Sight>): void {
    this.sight = {...this.sight, ...change};
  }

  isInSight(id: string): boolean {
    const {top, height} = this.sight;
    const rowTop = this.order.indexOf(id) * this.rowHeight;
    return rowTop + this.rowHeight > top && rowTop < top + height;
  }

  show(records: readonly T[]): void {
    const moved: Set<Reader>[] = [];
    const order = records.map((record) => {
      const id = this.idOf(record);
      const readers = this.rowReaders.get(id);
      if (readers && this.hasMoved(this.records.get(id), record)) moved.push(readers);
      this.records.set(id, record);
      return id;
    });
    if (order.length !== this.order.length || order.some((id, place) => id !== this.order[place])) {
      this.takeOrder([...new Set(order)]);
    }
    for (const readers of moved) readers.forEach((read) => read());
  }

  protected takeOrder(order: string[]): void {
    this.order = order;
    this.orderReaders.forEach((read) => read());
  }

  onOrder = (reader: Reader): (() => void) => {
    this.orderReaders.add(reader);
    return () => this.orderReaders.delete(reader);
  };

  onRow(id: string, reader: Reader): () => void {
    const readers = this.rowReaders.get(id) ?? new Set();
    this.rowReaders.set(id, readers);
    readers.add(reader);
    return () => {
      readers.delete(reader);
      if (readers.size === 0) this.rowReaders.delete(id);
    };
  }
}

/** A row of a feed. */
export interface FeedRow<T> {
  feed: RowFeed<T>;
  id: string;
}

/** One figure of a row, as a text. */
export interface LiveFigure<T> extends FeedRow<T> {
  read: (record: T) => string;
}

export const useRowOrder = <T>(feed: RowFeed<T>): readonly string[] =>
  useSyncExternalStore(feed.onOrder, () => feed.ids);

/** Reads a value from a row's newest record. The component is drawn again when the value changes. */
export function useRow<T, Value>(feed: RowFeed<T>, id: string, read: (record: T) => Value): Value {
  const subscribe = useCallback((reader: Reader) => feed.onRow(id, reader), [feed, id]);
  return useSyncExternalStore(subscribe, () => read(feed.get(id)));
}

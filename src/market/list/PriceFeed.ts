import {useCallback, useSyncExternalStore} from 'react';

import type {VOMarketPrice} from '../../model/VOMarketPrice';

/** The same symbol may stand on several boards. */
const idOf = ({s, board}: VOMarketPrice): string => s + board;

/** A price that dropped out (0) leaves the last one standing. Pairs and boards carry no lasting change marks. */
const hasMoved = (drawn: VOMarketPrice | undefined, next: VOMarketPrice): boolean =>
  next.c !== 0 &&
  (!drawn || drawn.isChange !== next.isChange || drawn.c !== next.c || drawn.P !== next.P || drawn.q !== next.q);

type Reader = () => void;

/**
 * What a price list shows. Each delivery brings new records: the list itself is only drawn again when rows
 * changed places, and of the rows only the figures that moved.
 */
export class PriceFeed {
  private records = new Map<string, VOMarketPrice>();
  private order: string[] = [];
  private readonly orderReaders = new Set<Reader>();
  private readonly rowReaders = new Map<string, Set<Reader>>();

  constructor(records: readonly VOMarketPrice[] = []) {
    this.show(records);
  }

  /** The rows' ids from top to bottom; the same list as long as no row that is drawn moves up or down. */
  get ids(): readonly string[] {
    return this.order;
  }

  get list(): VOMarketPrice[] {
    return this.order.map((id) => this.get(id));
  }

  /** The newest record of a row that is or was shown. */
  get(id: string): VOMarketPrice {
    return this.records.get(id)!;
  }

  show(records: readonly VOMarketPrice[]): void {
    const moved: Set<Reader>[] = [];
    const order = records.map((record) => {
      const id = idOf(record);
      const readers = this.rowReaders.get(id);
      if (readers && hasMoved(this.records.get(id), record)) moved.push(readers);
      this.records.set(id, record);
      return id;
    });
    this.takeOrder([...new Set(order)]);
    for (const readers of moved) readers.forEach((read) => read());
  }

  /** Of hundreds of rows some change places at each delivery, mostly far from those that are drawn. */
  private takeOrder(order: string[]): void {
    const isUnseen = (id: string, place: number) =>
      id === this.order[place] || (!this.rowReaders.has(id) && !this.rowReaders.has(this.order[place]!));
    if (order.length === this.order.length && this.rowReaders.size > 0 && order.every(isUnseen)) {
      // The list reads it when it scrolls there.
      order.forEach((id, place) => (this.order[place] = id));
      return;
    }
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

export const usePriceOrder = (feed: PriceFeed): readonly string[] => useSyncExternalStore(feed.onOrder, () => feed.ids);

/** A row of a feed. */
export interface FeedRow {
  feed: PriceFeed;
  id: string;
}

/** Something of a row's newest record; the component is drawn again when that has changed. */
export function usePrice<T>(feed: PriceFeed, id: string, read: (record: VOMarketPrice) => T): T {
  const subscribe = useCallback((reader: Reader) => feed.onRow(id, reader), [feed, id]);
  return useSyncExternalStore(subscribe, () => read(feed.get(id)));
}

import {useCallback, useSyncExternalStore} from 'react';

import type {VOMarketPrice} from './VOMarketPrice';

/** The same symbol may stand on several boards. */
const idOf = ({s, board}: VOMarketPrice): string => s + board;

/**
 * Whether a row must be drawn again. A price that dropped out (0) leaves the last one standing. Pairs and boards
 * carry no lasting change marks, so the figures count as well.
 */
const hasMoved = (drawn: VOMarketPrice | undefined, next: VOMarketPrice): boolean =>
  next.c !== 0 &&
  (!drawn || drawn.isChange !== next.isChange || drawn.c !== next.c || drawn.P !== next.P || drawn.q !== next.q);

type Reader = () => void;

/**
 * What a price list shows. Each delivery brings new records: the list itself is only drawn again when its order
 * changed, and of the rows only those whose figures moved.
 */
export class PriceFeed {
  private records = new Map<string, VOMarketPrice>();
  private order: readonly string[] = [];
  private readonly orderReaders = new Set<Reader>();
  private readonly rowReaders = new Map<string, Set<Reader>>();

  constructor(records: readonly VOMarketPrice[] = []) {
    this.show(records);
  }

  /** The rows' ids from top to bottom; the same list as long as nothing moves up or down. */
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
    const isSameOrder = order.length === this.order.length && order.every((id, index) => id === this.order[index]);
    if (!isSameOrder) {
      this.order = order;
      this.orderReaders.forEach((read) => read());
    }
    for (const readers of moved) readers.forEach((read) => read());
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

export const usePriceOrder = (feed: PriceFeed): readonly string[] =>
  useSyncExternalStore(feed.onOrder, () => feed.ids);

/** The newest record of a row; its component is drawn again when the figures moved. */
export function usePrice(feed: PriceFeed, id: string): VOMarketPrice {
  const subscribe = useCallback((reader: Reader) => feed.onRow(id, reader), [feed, id]);
  return useSyncExternalStore(subscribe, () => feed.get(id));
}

import {RowFeed} from '../../ui/live/RowFeed';
import type {VOMarketPrice} from '../../model/VOMarketPrice';
import {ROW_HEIGHT} from './priceRow';

/** What a price list shows. */
export class PriceFeed extends RowFeed<VOMarketPrice> {
  constructor(records: readonly VOMarketPrice[] = []) {
    super(ROW_HEIGHT);
    this.show(records);
  }

  /** The same symbol may stand on several boards. */
  protected idOf({s, board}: VOMarketPrice): string {
    return s + board;
  }

  /** A price that dropped out (0) leaves the last one standing. Pairs and boards carry no lasting change marks. */
  protected hasMoved(drawn: VOMarketPrice | undefined, next: VOMarketPrice): boolean {
    if (next.c === 0) return false;
    return !drawn || drawn.isChange !== next.isChange || drawn.c !== next.c || drawn.P !== next.P || drawn.q !== next.q;
  }

  /** At each delivery some of the hundreds of rows swap places. Only a row in sight makes the list draw again. */
  protected takeOrder(order: string[]): void {
    const isUnseen = (id: string, place: number) =>
      id === this.order[place] || (!this.rowReaders.has(id) && !this.rowReaders.has(this.order[place]!));
    if (order.length === this.order.length && this.rowReaders.size > 0 && order.every(isUnseen)) {
      // Changed in place, so nothing is drawn. The list reads it when it scrolls there.
      order.forEach((id, place) => (this.order[place] = id));
    } else {
      super.takeOrder(order);
    }
  }
}

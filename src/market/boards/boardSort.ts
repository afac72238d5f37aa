import {ORDERS, type PriceOrder} from '../list/priceOrder';
import type {VOMarketPrice} from '../../model/VOMarketPrice';

/** The sort keys of the board page. The price lists have a table of the same name with other numbers. */
export enum enumMarketPriceSort {
  Uninit = 1,
  SymbolNameDown = 2,
  SymbolNameUp = 3,
  NewPriceDown = 4,
  NewPriceUp = 5,
  OneDayDown = 6,
  OneDayUp = 7,
  VOLUME_TRADINGDOWN = 8,
  VOLUME_TRADINGUP = 9,
}

const KEY_ORDERS: Partial<Record<number, PriceOrder>> = {
  [enumMarketPriceSort.SymbolNameDown]: ORDERS.symbolUp,
  [enumMarketPriceSort.SymbolNameUp]: ORDERS.symbolDown,
  [enumMarketPriceSort.NewPriceDown]: ORDERS.priceUp,
  [enumMarketPriceSort.NewPriceUp]: ORDERS.priceDown,
  [enumMarketPriceSort.OneDayDown]: ORDERS.changeUp,
  [enumMarketPriceSort.OneDayUp]: ORDERS.changeDown,
  [enumMarketPriceSort.VOLUME_TRADINGDOWN]: ORDERS.volumeUp,
  [enumMarketPriceSort.VOLUME_TRADINGUP]: ORDERS.volumeDown,
};

/** Without a column the largest volume comes first. */
export const sortBoard = (records: readonly VOMarketPrice[], key: number): VOMarketPrice[] =>
  records.slice().sort(KEY_ORDERS[key] ?? ORDERS.volumeDown);

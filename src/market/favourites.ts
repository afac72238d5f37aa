import {NIM_APPMODEL} from '../core/registry';
import type {VOMarketPrice} from './VOMarketPrice';

/** False for a symbol that can't be a favourite, as the ticker list doesn't hold it: then nothing changes. */
export function toggleFavourite(record: VOMarketPrice): boolean {
  const {MarketState} = NIM_APPMODEL;
  if (!MarketState.getMarketPriceBySymbol(record.s)) return false;
  record.isCollection = !record.isCollection;
  MarketState.setMyMarketPrice(record);
  return true;
}

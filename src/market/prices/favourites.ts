import {NIM_APPMODEL} from '../../core/registry';
import {LANAGER_STR} from '../../i18n/lookup';
import {Toast} from '../../ui/Toast';
import type {VOMarketPrice} from '../../model/VOMarketPrice';

/** Only the ticker list knows the favourites: records of boards don't, and pairs can't be any. */
const tickerOf = ({s}: VOMarketPrice) => NIM_APPMODEL.MarketState.getMarketPriceBySymbol(s);

export const isFavourite = (record: VOMarketPrice): boolean => tickerOf(record)?.isCollection ?? false;

/** Adds or removes a favourite and, unless `isSilent`, tells that it's done. */
export function __onMyCollection(record: VOMarketPrice, isSilent = false): void {
  const ticker = tickerOf(record);
  if (!ticker) {
    Toast.show(LANAGER_STR('common_noopen'));
    return;
  }
  NIM_APPMODEL.MarketState.setMyMarketPrice({s: ticker.s, isCollection: !ticker.isCollection});
  if (!isSilent) Toast.show(LANAGER_STR('common_op_succ'));
}

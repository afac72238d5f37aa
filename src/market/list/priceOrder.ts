import {MarketPricePageType} from '../../core/tables/markets';
import {enumMarketPriceSort as Key, _escapeBoard} from './sortKeys';
import type {VOMarketPrice} from '../../model/VOMarketPrice';

export type PriceOrder = (a: VOMarketPrice, b: VOMarketPrice) => number;

let collator: Intl.Collator | undefined;
/** Making the collator takes long, and the first screen sorts no names. */
const bySymbol: PriceOrder = (a, b) => (collator ??= new Intl.Collator()).compare(a.s, b.s);

/** The service sends figures as numbers or as texts. */
const ascending =
  (value: (record: VOMarketPrice) => unknown): PriceOrder =>
  (a, b) =>
    Number(value(a)) - Number(value(b));
const descending = (value: (record: VOMarketPrice) => unknown): PriceOrder => {
  const order = ascending(value);
  return (a, b) => order(b, a);
};

export const ORDERS = {
  symbolUp: bySymbol,
  symbolDown: ((a, b) => bySymbol(b, a)) as PriceOrder,
  priceUp: ascending(({c}) => c),
  priceDown: descending(({c}) => c),
  changeUp: ascending(({P}) => P),
  changeDown: descending(({P}) => P),
  volumeUp: ascending(({q}) => q),
  volumeDown: descending(({q}) => q),
} as const;

const byBoard = ascending(({board}) => _escapeBoard(board, true));
const pairPrice = ({c, tp}: VOMarketPrice) => Number(c) * Number(tp);

/** The order of each key of the header. A key "Down" puts the smallest first. */
const KEY_ORDERS: Partial<Record<number, PriceOrder>> = {
  [Key.SymbolNameDown]: ORDERS.symbolUp,
  [Key.SymbolNameUp]: ORDERS.symbolDown,
  [Key.NewPriceDown]: ORDERS.priceUp,
  [Key.NewPriceUp]: ORDERS.priceDown,
  [Key.OneDayDown]: ORDERS.changeUp,
  [Key.OneDayUp]: ORDERS.changeDown,
  [Key.VOLUME_TRADINGDOWN]: ORDERS.volumeUp,
  [Key.VOLUME_TRADINGUP]: ORDERS.volumeDown,
  [Key.BOARDDOWN]: ascending(({ty}) => ty),
  [Key.BOARDUP]: descending(({ty}) => ty),
  [Key.BOARDNAMEDOWN]: byBoard,
  [Key.BOARDNAMEUP]: descending(({board}) => _escapeBoard(board, false)),
};

/** The prices of pairs are only comparable after scaling. */
const PAIR_ORDERS: Partial<Record<number, PriceOrder>> = {
  [Key.NewPriceDown]: ascending(pairPrice),
  [Key.NewPriceUp]: descending(pairPrice),
};

const byPairRank: PriceOrder = (a, b) => Number(b.tp) - Number(a.tp) || Number(b.hp) - Number(a.hp);

const DEFAULT_ORDERS: Partial<Record<string, PriceOrder>> = {
  [MarketPricePageType.ConvergenceHot]: byPairRank,
  [MarketPricePageType.AllBoard]: byBoard,
  [MarketPricePageType.Gainer]: ORDERS.changeDown,
  [MarketPricePageType.Loser]: ORDERS.changeUp,
};

/** The records in the order of the key; a key without an order here gives the page type's own. */
export function _sortMarketPriceList(
  records: readonly VOMarketPrice[],
  pageType: string,
  key: number,
): VOMarketPrice[] {
  const chosen = (pageType === MarketPricePageType.ConvergenceHot && PAIR_ORDERS[key]) || KEY_ORDERS[key];
  return records.slice().sort(chosen ?? DEFAULT_ORDERS[pageType] ?? ORDERS.volumeDown);
}

/**
 * Sort keys of the price lists and their headers. "Down" puts the smallest first, "Up" the largest.
 * The board page has a table of the same name with other numbers.
 */
export enum enumMarketPriceSort {
  /** No column chosen: the list's own order. */
  InitValue = -1,
  SymbolNameDown = 0,
  SymbolNameUp = 1,
  NewPriceDown = 2,
  NewPriceUp = 3,
  OneDayDown = 4,
  OneDayUp = 5,
  VOLUME_TRADINGDOWN = 6,
  VOLUME_TRADINGUP = 7,
  BOARDDOWN = 8,
  BOARDUP = 9,
  BOARDNAMEDOWN = 10,
  BOARDNAMEUP = 11,
  ATR_DOWN = 12,
  ATR_UP = 13,
  RANAGE_DOWN = 14,
  RANAGE_UP = 15,
  UPRICE_DOWN = 16,
  UPRICE_UP = 17,
}

/** The number by which a board is ordered: board 0, the others, comes last both ways. */
export function _escapeBoard(board: string | number, ascending: boolean): number {
  const number = Number(board);
  if (number !== 0) return number;
  return ascending ? 200 : -1;
}

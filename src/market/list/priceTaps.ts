/** Where a tap on a price row leads. */
import {isVESPRA} from '../../core/config';
import {rootNavigate} from '../../core/navigation';
import {MarketPricePageType} from '../../core/tables/markets';
import {gotoConvergencePage} from '../botLauncher';
import {openFirstOfPair} from '../priceChart';
import {boardName} from './priceTexts';
import type {VOMarketPrice} from '../../model/VOMarketPrice';

/** A hot pair opens its bot, or its chart in the edition without bots. */
export function openHotPair(pair: VOMarketPrice): void {
  if (isVESPRA()) openFirstOfPair(pair);
  else gotoConvergencePage(pair.s);
}

export function openBoard({board}: VOMarketPrice): void {
  rootNavigate('UpAndDonw', {title: boardName(board), pageType: MarketPricePageType.Board, Board: board});
}

/** Rows of pairs and of boards have their own ways; those of single coins lead to the launcher. */
export const OWN_ROW_TAPS: Partial<Record<string, (row: VOMarketPrice) => void>> = {
  [MarketPricePageType.ConvergenceHot]: openHotPair,
  [MarketPricePageType.AllBoard]: openBoard,
};

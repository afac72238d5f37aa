import type {VOMarketPrice} from './VOMarketPrice';

/** Every line of a price list has this height: lists place their rows by it. */
export const ROW_HEIGHT = 58;

/** What a list hands to each of its rows. The callbacks get the record, so that all rows can share them. */
export interface PriceRowProps {
  itemInfo: VOMarketPrice;
  /** The record's favourite flag. */
  selected?: boolean;
  /** The record's change mark. */
  isChange?: boolean;
  /** The colour convention, `SetManager.instance.currRedGreen`. */
  currRedGreen?: number;
  pageType?: string;
  isFuture?: boolean;
  /** The board whose records are unfolded. */
  currSelectboard?: string;
  onPress?: (record: VOMarketPrice) => void;
  /** The symbol side of a row was pressed. */
  onPressKLine?: (record: VOMarketPrice) => void;
  /** The user confirmed to add or remove the favourite. */
  onValueChange?: (record: VOMarketPrice) => void;
  /** A board is unfolded, or with nothing folded. */
  onMoreChange?: (record?: VOMarketPrice) => void;
}

/**
 * Each poll brings new records: a row is drawn again only when something it shows has moved, and a price that
 * dropped out (0) leaves the last one standing. Pairs and boards keep no marks, so the figures count as well.
 */
export function isSameRow(drawn: PriceRowProps, next: PriceRowProps): boolean {
  if (drawn.currSelectboard !== next.currSelectboard) return false;
  if (next.itemInfo.c === 0) return true;
  return (
    drawn.isChange === next.isChange &&
    drawn.selected === next.selected &&
    drawn.currRedGreen === next.currRedGreen &&
    drawn.itemInfo.c === next.itemInfo.c &&
    drawn.itemInfo.P === next.itemInfo.P &&
    drawn.itemInfo.s === next.itemInfo.s
  );
}

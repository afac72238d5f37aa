import type {FeedRow} from '../../ui/live/RowFeed';
import type {VOMarketPrice} from '../../model/VOMarketPrice';

/** Every line of a price list has this height: lists place their rows by it. */
export const ROW_HEIGHT = 58;

/** What all rows of a list share. The callbacks get the newest record of the row. */
export interface PriceRowSettings {
  pageType?: string;
  isFuture?: boolean;
  /** The colour convention, `SetManager.instance.currRedGreen`: another one redraws the rows. */
  currRedGreen?: number;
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

export type PriceRowProps = PriceRowSettings & FeedRow<VOMarketPrice>;

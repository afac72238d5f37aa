import {useColourRule} from '../../ui/screenState';
import {ChoosePriceItem} from '../choosers/ChoosePriceItem';
import {LiveRows, type LiveRowsHandle, type ScrollingProps} from './LiveRows';
import {MarkPriceItem} from './MarkPriceItem';
import type {PriceFeed} from './PriceFeed';
import {ROW_HEIGHT, type PriceRowSettings} from './priceRow';

export type PriceRowsHandle = LiveRowsHandle;

interface PriceRowsProps extends ScrollingProps, Omit<PriceRowSettings, 'currRedGreen'> {
  feed: PriceFeed;
  /** The rows of side menus and searches. */
  isCompact?: boolean;
}

/** The rows of a price list. */
export function PriceRows({isCompact, ...all}: PriceRowsProps) {
  const {ref, isScrollEnabled, initialTop, refreshing, onRefresh, isEmptyShown, ...shared} = all;
  const currRedGreen = useColourRule();
  const Row = isCompact ? ChoosePriceItem : MarkPriceItem;
  return (
    <LiveRows
      {...{ref, isScrollEnabled, initialTop, refreshing, onRefresh, isEmptyShown}}
      feed={shared.feed}
      rowHeight={ROW_HEIGHT}
      // An unfolded board is higher than a row, and boards are few.
      isWhole={shared.currSelectboard !== undefined}
      drawRow={(id) => <Row key={id} id={id} currRedGreen={currRedGreen} {...shared} />}
    />
  );
}

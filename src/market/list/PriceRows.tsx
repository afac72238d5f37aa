import {useImperativeHandle, useRef, useState, type Ref} from 'react';
import {RefreshControl, useWindowDimensions, View, type ScrollView} from 'react-native';

import {LANAGER_STR} from '../../i18n/lookup';
import {useColourRule} from '../../ui/screenState';
import {ListEmptyComponent} from '../../ui/lists/ListEmptyComponent';
import {PullScrollView} from '../../ui/lists/PullScrollView';
import {useRowOrder} from '../../ui/live/RowFeed';
import {useColours} from '../../ui/theme/useColours';
import {ChoosePriceItem} from '../choosers/ChoosePriceItem';
import {MarkPriceItem} from './MarkPriceItem';
import type {PriceFeed} from './PriceFeed';
import {ROW_HEIGHT, type PriceRowSettings} from './priceRow';

export interface PriceRowsHandle {
  /** Brings a row to the top of a list that scrolls by itself. */
  scrollToRow(index: number): void;
  /** Tells how far the list has moved up in its owner's scroller; negative while it begins further down. */
  showFrom(top: number): void;
}

interface RowsProps extends Omit<PriceRowSettings, 'currRedGreen'> {
  feed: PriceFeed;
  /** The rows of side menus and searches. */
  isCompact?: boolean;
  /** Whether an empty list may say so: before the first delivery it stays blank. */
  isEmptyShown: boolean;
}

interface PriceRowsProps extends RowsProps {
  ref?: Ref<PriceRowsHandle>;
  /** False for a list as high as all its rows, inside the owner's scroller. */
  isScrollEnabled?: boolean;
  /** What `showFrom` will be told first. */
  initialTop?: number;
  refreshing?: boolean;
  onRefresh?: () => void;
}

/** The rows drawn change by steps, and some stand ready on both sides of the screen. */
const STEP = 3;
const READY = 4;

const firstDrawn = (top: number) => Math.floor(top / ROW_HEIGHT / STEP) * STEP - READY;

/** The rows of a price list. All have one height, so only those in view and a few around them need to exist. */
export function PriceRows(all: PriceRowsProps) {
  const {ref, isScrollEnabled = true, initialTop = 0, refreshing = false, onRefresh, ...props} = all;
  const colours = useColours();
  const scroller = useRef<ScrollView>(null);
  const [first, setFirst] = useState(firstDrawn(initialTop));
  const {height} = useWindowDimensions();
  const moveTo = (top: number) => {
    props.feed.see({top});
    setFirst(firstDrawn(top));
  };
  useImperativeHandle(ref, () => ({
    scrollToRow(index) {
      if (!scroller.current) return;
      moveTo(index * ROW_HEIGHT);
      scroller.current.scrollTo({y: index * ROW_HEIGHT, animated: false});
    },
    showFrom(top) {
      props.feed.see({height});
      moveTo(top);
    },
  }));

  const rows = <Rows {...props} first={first} />;
  if (!isScrollEnabled) return rows;
  return (
    <PullScrollView
      ref={scroller}
      scrollEventThrottle={16}
      onScroll={({nativeEvent}) => moveTo(nativeEvent.contentOffset.y)}
      onLayout={({nativeEvent}) => props.feed.see({height: nativeEvent.layout.height})}
      keyboardShouldPersistTaps="handled"
      refreshControl={
        onRefresh && (
          <RefreshControl
            refreshing={refreshing}
            onRefresh={onRefresh}
            tintColor={colours.primary}
            colors={[colours.primary]}
            progressBackgroundColor={colours.refresh_bgcolor}
          />
        )
      }>
      {rows}
    </PullScrollView>
  );
}

function Rows({first, isCompact, isEmptyShown, ...shared}: RowsProps & {first: number}) {
  const currRedGreen = useColourRule();
  const ids = useRowOrder(shared.feed);
  const drawn = Math.ceil(useWindowDimensions().height / ROW_HEIGHT) + STEP + 2 * READY;
  if (ids.length === 0) return isEmptyShown && <NoPrices />;

  // An unfolded board is higher than a row, and boards are few.
  const isWhole = shared.currSelectboard !== undefined || ids.length <= drawn - READY;
  const start = isWhole ? 0 : Math.max(0, Math.min(first, ids.length - drawn));
  const end = isWhole ? ids.length : Math.min(ids.length, Math.max(0, first + drawn));
  const Row = isCompact ? ChoosePriceItem : MarkPriceItem;
  return (
    <View style={{paddingTop: start * ROW_HEIGHT, paddingBottom: (ids.length - end) * ROW_HEIGHT}}>
      {ids.slice(start, end).map((id) => (
        <Row key={id} id={id} currRedGreen={currRedGreen} {...shared} />
      ))}
    </View>
  );
}

/** Stands in the middle of the room that the list has on the screen. */
function NoPrices() {
  const colours = useColours();
  const frame = useRef<View>(null);
  const [top, setTop] = useState<number>();
  return (
    <View ref={frame} onLayout={() => frame.current?.measureInWindow((_x, y) => setTop(y))}>
      <ListEmptyComponent
        isImage
        msgTip={LANAGER_STR('common_nodata_more')}
        fontColor={colours.lv3_title}
        alpha={top === undefined ? 0 : 1}
        marginTop={Math.max(0, ListEmptyComponent.marginEmptyOffsetY(top))}
      />
    </View>
  );
}

import {useImperativeHandle, useRef, useState, type ReactNode, type Ref} from 'react';
import {useWindowDimensions, View, type ScrollView} from 'react-native';

import {LANAGER_STR} from '../../i18n/lookup';
import {ListEmptyComponent} from '../../ui/lists/ListEmptyComponent';
import {PullScrollView} from '../../ui/lists/PullScrollView';
import {useRowOrder, type RowFeed} from '../../ui/live/RowFeed';
import {useColours} from '../../ui/theme/useColours';
import {refreshControl} from '../../ui/lists/refreshControl';

export interface LiveRowsHandle {
  /** Brings a row to the top of a list that scrolls by itself. */
  scrollToRow(index: number): void;
  /** Tells how far the list has moved up in its owner's scroller; negative while it begins further down. */
  showFrom(top: number): void;
}

/** Where the list stands, and what moves it. */
export interface ScrollingProps {
  ref?: Ref<LiveRowsHandle>;
  /** False for a list as high as all its rows, inside the owner's scroller. */
  isScrollEnabled?: boolean;
  /** What `showFrom` will be told first. */
  initialTop?: number;
  refreshing?: boolean;
  onRefresh?: () => void;
  /** Whether an empty list may say so: before the first delivery it stays blank. */
  isEmptyShown: boolean;
}

interface RowsProps<T> {
  feed: RowFeed<T>;
  rowHeight: number;
  /** Draws all rows, for a list in which one may be higher. */
  isWhole?: boolean;
  drawRow: (id: string) => ReactNode;
}

/** The rows drawn change by steps, and some stand ready on both sides of the screen. */
const STEP = 3;
const READY = 4;

const firstDrawn = (top: number, rowHeight: number) => Math.floor(top / rowHeight / STEP) * STEP - READY;

/** The rows of a market list. All have one height, so only those in view and a few around them need to exist. */
export function LiveRows<T>(all: ScrollingProps & RowsProps<T>) {
  const {ref, isScrollEnabled = true, initialTop = 0, refreshing = false, onRefresh, isEmptyShown, ...props} = all;
  const {feed, rowHeight} = props;
  const colours = useColours();
  const scroller = useRef<ScrollView>(null);
  const [first, setFirst] = useState(firstDrawn(initialTop, rowHeight));
  const {height} = useWindowDimensions();
  const moveTo = (top: number) => {
    feed.see({top});
    setFirst(firstDrawn(top, rowHeight));
  };
  useImperativeHandle(ref, () => ({
    scrollToRow(index) {
      if (!scroller.current) return;
      moveTo(index * rowHeight);
      scroller.current.scrollTo({y: index * rowHeight, animated: false});
    },
    showFrom(top) {
      feed.see({height});
      moveTo(top);
    },
  }));

  const rows = <Rows {...props} first={first} isEmptyShown={isEmptyShown} />;
  if (!isScrollEnabled) return rows;
  return (
    <PullScrollView
      ref={scroller}
      scrollEventThrottle={16}
      onScroll={({nativeEvent}) => moveTo(nativeEvent.contentOffset.y)}
      onLayout={({nativeEvent}) => feed.see({height: nativeEvent.layout.height})}
      keyboardShouldPersistTaps="handled"
      refreshControl={onRefresh && refreshControl(colours, {refreshing, onRefresh})}>
      {rows}
    </PullScrollView>
  );
}

function Rows<T>(props: RowsProps<T> & {first: number; isEmptyShown: boolean}) {
  const {feed, rowHeight, isWhole, drawRow, first, isEmptyShown} = props;
  const ids = useRowOrder(feed);
  const drawn = Math.ceil(useWindowDimensions().height / rowHeight) + STEP + 2 * READY;
  if (ids.length === 0) return isEmptyShown && <NothingListed />;

  const hasAll = isWhole || ids.length <= drawn - READY;
  const start = hasAll ? 0 : Math.max(0, Math.min(first, ids.length - drawn));
  const end = hasAll ? ids.length : Math.min(ids.length, Math.max(0, first + drawn));
  return (
    <View style={{paddingTop: start * rowHeight, paddingBottom: (ids.length - end) * rowHeight}}>
      {ids.slice(start, end).map(drawRow)}
    </View>
  );
}

/** Stands in the middle of the room that the list has on the screen. */
function NothingListed() {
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

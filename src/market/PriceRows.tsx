import {useCallback, useRef, useState, type RefObject} from 'react';
import {RefreshControl, View, type FlatList} from 'react-native';

import {LANAGER_STR} from '../i18n/lookup';
import {GestureListView} from '../ui/lists/GestureListView';
import {ListEmptyComponent} from '../ui/lists/ListEmptyComponent';
import {useColours} from '../ui/theme/useColours';
import {ChoosePriceItem} from './ChoosePriceItem';
import {MarkPriceItem} from './MarkPriceItem';
import {ROW_HEIGHT, type PriceRowProps} from './priceRow';
import type {VOMarketPrice} from './VOMarketPrice';

/** The rows in view, from `first` up to before `last`. */
export interface RowWindow {
  first: number;
  last: number;
}

interface PriceRowsProps extends Omit<PriceRowProps, 'itemInfo' | 'selected' | 'isChange'> {
  list: RefObject<FlatList<VOMarketPrice> | null>;
  records: VOMarketPrice[];
  /** The rows of side menus and searches. */
  isCompact?: boolean;
  /** Whether an empty list may say so: before the first delivery it stays blank. */
  isEmptyShown: boolean;
  isScrollEnabled?: boolean;
  window?: RowWindow;
  refreshing?: boolean;
  onRefresh?: () => void;
}

const rowKey = ({s, board}: VOMarketPrice) => s + board;
const rowPlace = (_records: unknown, index: number) => ({length: ROW_HEIGHT, offset: ROW_HEIGHT * index, index});

/** The rows of a price list: only those in view and a few around them exist. */
export function PriceRows(props: PriceRowsProps) {
  const {list, records, isCompact, isEmptyShown, isScrollEnabled = true, window, refreshing = false, onRefresh} = props;
  const {pageType, isFuture, currRedGreen, currSelectboard, onPress, onPressKLine, onValueChange, onMoreChange} = props;
  const colours = useColours();
  const frame = useRef<View>(null);
  const [top, setTop] = useState<number>();
  const Row = isCompact ? ChoosePriceItem : MarkPriceItem;

  const draw = useCallback(
    (record: VOMarketPrice) => (
      <Row
        key={rowKey(record)}
        itemInfo={record}
        selected={record.isCollection}
        isChange={record.isChange}
        {...{pageType, isFuture, currRedGreen, currSelectboard, onPress, onPressKLine, onValueChange, onMoreChange}}
      />
    ),
    [Row, pageType, isFuture, currRedGreen, currSelectboard, onPress, onPressKLine, onValueChange, onMoreChange],
  );
  const drawItem = useCallback(({item}: {item: VOMarketPrice}) => draw(item), [draw]);

  const placeholder = (
    <ListEmptyComponent
      isImage
      msgTip={LANAGER_STR('common_nodata_more')}
      alpha={isEmptyShown && top !== undefined ? 1 : 0}
      marginTop={Math.max(0, ListEmptyComponent.marginEmptyOffsetY(top))}
    />
  );
  const measure = () => frame.current?.measureInWindow((_x, y) => setTop(y));

  if (!isScrollEnabled) {
    const first = Math.min(window?.first ?? 0, records.length);
    const last = Math.min(window?.last ?? records.length, records.length);
    return (
      <View ref={frame} onLayout={records.length ? undefined : measure}>
        {records.length === 0 && placeholder}
        <View style={{height: first * ROW_HEIGHT}} />
        {records.slice(first, last).map(draw)}
        <View style={{height: (records.length - last) * ROW_HEIGHT}} />
      </View>
    );
  }
  return (
    <View ref={frame} style={{flex: 1}} onLayout={measure}>
      <GestureListView
        ref={list}
        data={records}
        renderItem={drawItem}
        keyExtractor={rowKey}
        getItemLayout={currSelectboard === undefined ? rowPlace : undefined}
        initialNumToRender={12}
        windowSize={3}
        keyboardShouldPersistTaps="handled"
        ListEmptyComponent={placeholder}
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
        }
      />
    </View>
  );
}

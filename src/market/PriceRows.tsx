import {useCallback, useEffect, useRef, useState, type RefObject} from 'react';
import {RefreshControl, StyleSheet, View, type FlatList} from 'react-native';

import {NIM_EXEVENTEMITTER} from '../core/registry';
import {key_currRedGreen, SetManager, type RedGreen} from '../core/SetManager';
import {LANAGER_STR} from '../i18n/lookup';
import {GestureListView} from '../ui/lists/GestureListView';
import {ListEmptyComponent} from '../ui/lists/ListEmptyComponent';
import {useColours} from '../ui/theme/useColours';
import {ChoosePriceItem} from './ChoosePriceItem';
import {MarkPriceItem} from './MarkPriceItem';
import {usePriceOrder, type PriceFeed} from './PriceFeed';
import {ROW_HEIGHT, type PriceRowSettings} from './priceRow';

/** The rows in view, from `first` up to before `last`. */
export interface RowWindow {
  first: number;
  last: number;
}

export interface PriceRowsProps extends Omit<PriceRowSettings, 'currRedGreen'> {
  list: RefObject<FlatList<string> | null>;
  feed: PriceFeed;
  /** The rows of side menus and searches. */
  isCompact?: boolean;
  /** Whether an empty list may say so: before the first delivery it stays blank. */
  isEmptyShown: boolean;
  /** False for a list as high as all its rows; `window` then tells which of them to draw. */
  isScrollEnabled?: boolean;
  window?: RowWindow;
  refreshing?: boolean;
  onRefresh?: () => void;
}

/** Which colour stands for a rise, as the user has set it. */
function useRedGreen(): RedGreen {
  const [convention, setConvention] = useState(() => SetManager.instance.currRedGreen);
  useEffect(() => {
    const subscription = NIM_EXEVENTEMITTER.addListener(key_currRedGreen, setConvention);
    return () => subscription.remove();
  }, []);
  return convention;
}

const rowPlace = (_ids: unknown, index: number) => ({length: ROW_HEIGHT, offset: ROW_HEIGHT * index, index});
const ownKey = (id: string) => id;

/** The rows of a price list: only those in view and a few around them exist. */
export function PriceRows({isScrollEnabled = true, refreshing = false, onRefresh, ...props}: PriceRowsProps) {
  const {list, feed, isCompact, isEmptyShown, window} = props;
  const {pageType, isFuture, currSelectboard, onPress, onPressKLine, onValueChange, onMoreChange} = props;
  const colours = useColours();
  const currRedGreen = useRedGreen();
  const ids = usePriceOrder(feed);
  const frame = useRef<View>(null);
  const [top, setTop] = useState<number>();
  const measure = useCallback(() => frame.current?.measureInWindow((_x, y) => setTop(y)), []);

  const Row = isCompact ? ChoosePriceItem : MarkPriceItem;
  const drawRow = useCallback(
    (id: string) => (
      <Row
        key={id}
        {...{id, feed, pageType, isFuture, currRedGreen, currSelectboard}}
        {...{onPress, onPressKLine, onValueChange, onMoreChange}}
      />
    ),
    [Row, feed, pageType, isFuture, currRedGreen, currSelectboard, onPress, onPressKLine, onValueChange, onMoreChange],
  );
  const drawItem = useCallback(({item}: {item: string}) => drawRow(item), [drawRow]);

  const placeholder = (
    <ListEmptyComponent
      isImage
      msgTip={LANAGER_STR('common_nodata_more')}
      alpha={isEmptyShown && top !== undefined ? 1 : 0}
      marginTop={Math.max(0, ListEmptyComponent.marginEmptyOffsetY(top))}
    />
  );
  if (!isScrollEnabled) {
    const last = Math.min(window?.last ?? ids.length, ids.length);
    const first = Math.min(window?.first ?? 0, last);
    return (
      <View ref={frame} onLayout={measure}>
        {ids.length === 0 && placeholder}
        <View style={{height: first * ROW_HEIGHT}} />
        {ids.slice(first, last).map(drawRow)}
        <View style={{height: (ids.length - last) * ROW_HEIGHT}} />
      </View>
    );
  }
  return (
    <View ref={frame} style={styles.frame} onLayout={measure}>
      <GestureListView
        ref={list}
        data={ids as string[]}
        renderItem={drawItem}
        keyExtractor={ownKey}
        // An unfolded board is higher than a row.
        getItemLayout={currSelectboard === undefined ? rowPlace : undefined}
        initialNumToRender={12}
        windowSize={2}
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

const styles = StyleSheet.create({
  frame: {flex: 1},
});

import {memo, useCallback, useEffect, useImperativeHandle, useRef, type ReactElement, type Ref} from 'react';
import type {FlatList, FlatListProps} from 'react-native';

import {NetManager} from '../../net/NetManager';
import {useColours} from '../theme/useColours';
import {useLatest} from '../useLatest';
import {GestureListView} from './GestureListView';
import {ListFooter, type FooterOverrides} from './ListFooter';
import {RefreshState} from './RefreshState';
import {refreshControl} from './refreshControl';

export {RefreshState} from './RefreshState';

type ScrollToIndex = Parameters<FlatList['scrollToIndex']>[0];

export interface RefreshListHandle {
  /** False when the row isn't laid out yet; the list then goes to its end. */
  scrollToIndex(target: ScrollToIndex): boolean;
  scrollToEnd(): void;
  scrollToOffset(target: {offset: number; animated?: boolean}): void;
  /** Stops the safety timer: call it when a page request answers. */
  fixClearTimeOut(): void;
}

export interface RefreshListViewProps<T>
  extends
    Omit<FlatListProps<T>, 'data' | 'refreshControl' | 'refreshing' | 'onRefresh' | 'ListFooterComponent'>,
    FooterOverrides {
  ref?: Ref<RefreshListHandle>;
  data: readonly T[];
  refreshState: RefreshState;
  /** Asks for the first page again. */
  onHeaderRefresh?: (state: RefreshState) => void;
  /** Asks for the next page. */
  onFooterRefresh?: (state: RefreshState) => void;
  /** Gets `Idle` when a page that the user asked for never came. */
  fixRefreshingTimeOut?: (state: RefreshState) => void;
  progressViewOffset?: number;
}

/**
 * A paged list: pulling down asks for the first page, nearing the end for the next one. More is loaded only after
 * the user flung the list once, so that a list that just opened stays quiet.
 */
function RefreshList<T>({
  ref,
  refreshState,
  onHeaderRefresh,
  onFooterRefresh,
  fixRefreshingTimeOut,
  progressViewOffset,
  onMomentumScrollBegin,
  footerRefreshingText,
  footerFailureText,
  footerNoMoreDataText,
  footerEmptyDataText,
  footerRefreshingComponent,
  footerFailureComponent,
  footerNoMoreDataComponent,
  footerEmptyDataComponent,
  ...props
}: RefreshListViewProps<T>) {
  const colours = useColours();
  const list = useRef<FlatList<T>>(null);
  const safety = useRef<ReturnType<typeof setTimeout>>(undefined);
  const wasFlung = useRef(false);
  /** The end was in reach before the first fling; the list element reports it only once. */
  const owesLoad = useRef(false);

  const isEmpty = props.data.length === 0;
  const stopSafety = () => clearTimeout(safety.current);
  const startSafety = () => {
    stopSafety();
    if (fixRefreshingTimeOut) {
      safety.current = setTimeout(() => fixRefreshingTimeOut(RefreshState.Idle), NetManager.TIME_OUT);
    }
  };
  useEffect(() => stopSafety, []);

  useImperativeHandle(ref, () => ({
    scrollToIndex(target) {
      try {
        list.current?.scrollToIndex(target);
        return true;
      } catch {
        list.current?.scrollToEnd();
        return false;
      }
    },
    scrollToEnd: () => list.current?.scrollToEnd(),
    scrollToOffset: (target) => list.current?.scrollToOffset(target),
    fixClearTimeOut: stopSafety,
  }));

  const pull = () => {
    if (refreshState === RefreshState.HeaderRefreshing || refreshState === RefreshState.FooterRefreshing) return;
    onHeaderRefresh?.(RefreshState.HeaderRefreshing);
    startSafety();
  };
  const loadMore = () => {
    owesLoad.current = !wasFlung.current;
    if (!wasFlung.current || isEmpty || refreshState !== RefreshState.Idle) return;
    onFooterRefresh?.(RefreshState.FooterRefreshing);
    startSafety();
  };
  const tapFooter = () => {
    if (isEmpty || refreshState === RefreshState.EmptyData) onHeaderRefresh?.(RefreshState.HeaderRefreshing);
    else onFooterRefresh?.(RefreshState.FooterRefreshing);
  };
  const fling: typeof onMomentumScrollBegin = (event) => {
    onMomentumScrollBegin?.(event);
    if (wasFlung.current) return;
    wasFlung.current = true;
    if (owesLoad.current) loadMore();
  };

  // The list element draws itself anew for every new function, so it gets the same ones each time.
  const latest = useLatest({loadMore, fling, pull});
  const endReached = useCallback(() => latest.current.loadMore(), [latest]);
  const momentum = useCallback<NonNullable<typeof onMomentumScrollBegin>>(
    (event) => latest.current.fling?.(event),
    [latest],
  );
  const refresh = useCallback(() => latest.current.pull(), [latest]);

  return (
    <GestureListView<T>
      ref={list}
      onEndReached={endReached}
      onEndReachedThreshold={0.5}
      showsVerticalScrollIndicator={false}
      onMomentumScrollBegin={momentum}
      refreshControl={refreshControl(colours, {
        refreshing: refreshState === RefreshState.HeaderRefreshing,
        onRefresh: refresh,
        progressViewOffset,
      })}
      ListFooterComponent={
        <ListFooter
          state={refreshState}
          isEmpty={isEmpty}
          onPress={tapFooter}
          {...{
            footerRefreshingText,
            footerFailureText,
            footerNoMoreDataText,
            footerEmptyDataText,
            footerRefreshingComponent,
            footerFailureComponent,
            footerNoMoreDataComponent,
            footerEmptyDataComponent,
          }}
        />
      }
      {...props}
    />
  );
}

export const RefreshListView = memo(RefreshList) as unknown as <T>(props: RefreshListViewProps<T>) => ReactElement;

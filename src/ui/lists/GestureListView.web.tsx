import {memo, useImperativeHandle, useRef, type ReactElement} from 'react';
import {FlatList, StyleSheet, View, type RefreshControlProps, type ViewStyle} from 'react-native';

import {BrowserPlace, MarkedCell} from './BrowserPlace';
import type {GestureListViewProps} from './GestureListView';
import {useBrowserPull} from './useBrowserPull';

/**
 * The list element in the browser, which reports no momentum scroll and knows no pull to refresh: scrolling by
 * wheel, finger, mouse or key counts as the first fling, and the pull has a control of its own.
 */
function BrowserList<T>({ref, refreshControl, onMomentumScrollBegin, style, ...props}: GestureListViewProps<T>) {
  const list = useRef<FlatList<T>>(null);
  useImperativeHandle(ref, () => list.current!);
  const {refreshing, onRefresh, maintainVisibleContentPosition, ...listProps} = props;
  const {data, keyExtractor} = listProps;
  const keepsPlace = maintainVisibleContentPosition !== undefined;
  const place = useRef<BrowserPlace<T>>(null);
  const scroller = () => list.current?.getScrollableNode();
  const mark = useBrowserPull({
    scroller,
    isScrolling: props.scrollEnabled !== false,
    horizontal: props.horizontal ?? false,
    inverted: props.inverted ?? false,
    refreshControl: refreshControl as ReactElement<RefreshControlProps> | undefined,
    refreshing: refreshing ?? undefined,
    onRefresh: onRefresh ?? undefined,
    onScroll() {
      place.current?.leave();
      onMomentumScrollBegin?.({} as never);
      // The list misses its end when a wheel jumps there before the last rows are drawn, and then it moves no more.
      if (isAtEnd(list.current?.getScrollableNode())) props.onEndReached?.({distanceFromEnd: 0});
    },
  });
  const {outer, inner} = splitLayout(StyleSheet.flatten(style) as ViewStyle | undefined);
  return (
    <View style={[styles.frame, outer]}>
      <FlatList
        ref={list}
        {...(listProps as GestureListViewProps<T>)}
        {...(keepsPlace && {CellRendererComponent: MarkedCell})}
        style={[inner, styles.list]}
      />
      {keepsPlace && <BrowserPlace ref={place} {...{scroller, data, keyExtractor}} />}
      {mark}
    </View>
  );
}

export const GestureListView = memo(BrowserList) as unknown as <T>(props: GestureListViewProps<T>) => ReactElement;

const isAtEnd = (node?: HTMLElement) =>
  node !== undefined && node.scrollTop > 0 && node.scrollHeight - node.scrollTop - node.clientHeight < 1;

const OUTER =
  /^(flex|flexGrow|flexShrink|flexBasis|alignSelf|position|top|right|bottom|left|start|end|zIndex|margin.*|width|height|m(in|ax)(Width|Height))$/;

/** The frame around the list takes the place in the page, the list itself the rest. */
function splitLayout(style: ViewStyle = {}) {
  const entries = Object.entries(style);
  return {
    outer: Object.fromEntries(entries.filter(([name]) => OUTER.test(name))) as ViewStyle,
    inner: Object.fromEntries(entries.filter(([name]) => !OUTER.test(name))) as ViewStyle,
  };
}

const styles = StyleSheet.create({
  frame: {flexGrow: 1, flexShrink: 1, overflow: 'hidden'},
  list: {flexGrow: 1, flexShrink: 1},
});

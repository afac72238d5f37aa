import {memo, useEffect, useImperativeHandle, useRef, useState, type ReactElement} from 'react';
import {
  ActivityIndicator,
  Animated,
  FlatList,
  StyleSheet,
  View,
  type RefreshControlProps,
  type ViewStyle,
} from 'react-native';

import {glide} from '../overlay/motion';
import {useLatest} from '../useLatest';
import {followUserScroll} from './browserScroll';
import type {GestureListViewProps} from './GestureListView';

/** How far a pull must go to refresh, and where the spinner waits. */
const PULL_TO_REFRESH = 70;
const RESTING_PLACE = 16;

/**
 * The list element in the browser, which reports no momentum scroll and knows no pull to refresh: scrolling by
 * wheel, finger or mouse counts as the first fling, and the pull has a control of its own.
 */
function BrowserList<T>({ref, refreshControl, onMomentumScrollBegin, style, ...props}: GestureListViewProps<T>) {
  const list = useRef<FlatList<T>>(null);
  useImperativeHandle(ref, () => list.current!);
  const control = refreshControl?.props as RefreshControlProps | undefined;
  const {refreshing = props.refreshing ?? false, onRefresh = props.onRefresh ?? undefined} = control ?? {};
  const [pull] = useState(() => new Animated.Value(0));
  const place = RESTING_PLACE + (control?.progressViewOffset ?? 0);

  const latest = useLatest({onRefresh, onMomentumScrollBegin, refreshing});

  useEffect(() => {
    const node = list.current?.getScrollableNode() as HTMLElement | undefined;
    if (!node || props.scrollEnabled === false) return undefined;
    return followUserScroll(node, {
      horizontal: props.horizontal ?? false,
      onScroll: () => latest.current.onMomentumScrollBegin?.({} as never),
      onPull(distance) {
        if (latest.current.onRefresh && !latest.current.refreshing) pull.setValue(Math.min(distance, 110));
      },
      onPullEnd(distance) {
        const {onRefresh: refresh, refreshing: busy} = latest.current;
        if (refresh && !busy && distance >= PULL_TO_REFRESH) refresh();
        // The owner may refuse; else its answer moves the spinner to its place.
        if (!latest.current.refreshing) glide(pull, 0, 200);
      },
    });
  }, [props.horizontal, props.scrollEnabled, pull, latest]);

  useEffect(() => glide(pull, refreshing ? PULL_TO_REFRESH : 0, 200), [refreshing, pull]);

  const {outer, inner} = splitLayout(StyleSheet.flatten(style) as ViewStyle | undefined);
  const {refreshing: _refreshing, onRefresh: _onRefresh, ...listProps} = props;
  return (
    <View style={[styles.frame, outer]}>
      <FlatList ref={list} {...(listProps as GestureListViewProps<T>)} style={[inner, styles.list]} />
      {onRefresh && (
        <Animated.View
          aria-hidden={!refreshing}
          style={[
            styles.mark,
            {backgroundColor: control?.progressBackgroundColor ?? 'white'},
            {
              opacity: pull.interpolate({inputRange: [0, 20], outputRange: [0, 1], extrapolate: 'clamp'}),
              transform: [
                {translateY: pull.interpolate({inputRange: [0, PULL_TO_REFRESH], outputRange: [-44, place]})},
                {rotate: pull.interpolate({inputRange: [0, PULL_TO_REFRESH], outputRange: ['0deg', '270deg']})},
              ],
            },
          ]}>
          <ActivityIndicator
            size={24}
            animating={refreshing}
            hidesWhenStopped={false}
            color={control?.colors?.[0] ?? control?.tintColor}
          />
        </Animated.View>
      )}
    </View>
  );
}

export const GestureListView = memo(BrowserList) as unknown as <T>(props: GestureListViewProps<T>) => ReactElement;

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
  mark: {
    position: 'absolute',
    top: 0,
    alignSelf: 'center',
    width: 40,
    height: 40,
    borderRadius: 20,
    alignItems: 'center',
    justifyContent: 'center',
    boxShadow: '0px 1px 4px rgba(0, 0, 0, 0.25)',
    pointerEvents: 'none',
  },
});

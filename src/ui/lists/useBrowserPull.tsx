import {useEffect, useState, type ReactElement, type ReactNode} from 'react';
import {ActivityIndicator, Animated, StyleSheet, type RefreshControlProps} from 'react-native';

import {glide} from '../overlay/motion';
import {useLatest} from '../useLatest';
import {followUserScroll} from './browserScroll';

/** How far a pull must go to refresh, and where the spinner waits. */
const PULL_TO_REFRESH = 70;
const RESTING_PLACE = 16;

interface BrowserPull {
  /** The element that scrolls. */
  scroller: () => HTMLElement | undefined;
  /** False while the owner doesn't scroll by itself. */
  isScrolling?: boolean;
  horizontal?: boolean;
  inverted?: boolean;
  refreshControl?: ReactElement<RefreshControlProps>;
  refreshing?: boolean;
  onRefresh?: () => void;
  /** The user began to scroll. */
  onScroll?: () => void;
}

/**
 * Pull to refresh for a browser, which has none, and scrolling by mouse. Gives the spinner, to be drawn over the
 * scroller in a box that cuts what lies outside.
 */
export function useBrowserPull({scroller, refreshControl, onScroll, ...own}: BrowserPull): ReactNode {
  const {horizontal = false, inverted = false, isScrolling = true} = own;
  const control = refreshControl?.props;
  const refreshing = control?.refreshing ?? own.refreshing ?? false;
  const onRefresh = control?.onRefresh ?? own.onRefresh;
  const [pull] = useState(() => new Animated.Value(0));
  const latest = useLatest({scroller, onRefresh, onScroll, refreshing});

  useEffect(() => {
    const node = isScrolling ? latest.current.scroller() : undefined;
    if (!node) return undefined;
    return followUserScroll(node, {
      horizontal,
      inverted,
      onScroll: () => latest.current.onScroll?.(),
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
  }, [horizontal, inverted, isScrolling, pull, latest]);

  useEffect(() => glide(pull, refreshing ? PULL_TO_REFRESH : 0, 200), [refreshing, pull]);

  if (!onRefresh) return null;
  const place = RESTING_PLACE + (control?.progressViewOffset ?? 0);
  return (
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
  );
}

const styles = StyleSheet.create({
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

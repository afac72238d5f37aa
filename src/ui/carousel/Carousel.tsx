import {useCallback, useEffect, useMemo, useRef, useState, type ReactNode} from 'react';
import {PanResponder, Platform, StyleSheet, View} from 'react-native';
import type {PanResponderGestureState, StyleProp, ViewStyle} from 'react-native';

import {dragArea, dropNextClick, keepsFocus, onKeys} from '../browserInput';
import {ahead} from '../readingDirection';
import {useLatest} from '../useLatest';
import {PagesInRow, type RowLook} from './PagesInRow';
import {inRing, TurningPages, useTurns} from './TurningPages';

export interface CarouselPlace {
  /** 1.5 is half-way from the second page to the third; it counts on past the last page. */
  turn: number;
  isHeld: boolean;
}

interface CarouselProps {
  count: number;
  renderPage: (index: number) => ReactNode;
  width: number;
  height: number;
  initialIndex?: number;
  /** Milliseconds until it turns by itself; without it, it never does. */
  autoPlay?: number;
  /** The pages stand in a row, with the neighbours in sight. Not for pages that turn by themselves. */
  row?: RowLook;
  onChange?: (index: number) => void;
  /** Draws over the pages and follows every move: dots, for one. */
  renderMarks?: (place: CarouselPlace) => ReactNode;
  style?: StyleProp<ViewStyle>;
}

/** Pages side by side, one page a swipe, by finger, mouse or arrow key. It goes round, but for a `row` with ends. */
export function Carousel({count, renderPage, width, height, initialIndex = 0, autoPlay = 0, ...props}: CarouselProps) {
  /** How far a finger has moved the pages, as a share of their width. */
  const [pull, setPull] = useState<number>();
  const isHeld = pull !== undefined;
  const canTurn = count > 1;
  const [turn, setTurn] = useTurns(autoPlay, autoPlay > 0 && canTurn && !isHeld, initialIndex);
  usePageReport(inRing(turn, count), props.onChange);
  const {row} = props;
  const hasEnds = row !== undefined && !row.isRing;
  const turnBy = useCallback(
    (pages: number) => setTurn((now) => (hasEnds ? between(0, now + pages, count - 1) : now + pages)),
    [hasEnds, count, setTurn],
  );

  const swipes = useMemo(() => {
    let isSwipe = false;
    const slack = hasEnds ? 10 : 6;
    const isSideways = ({dx, dy}: PanResponderGestureState) => Math.abs(dx) > slack && Math.abs(dx) > Math.abs(dy);
    const release = (dx: number, vx: number) => {
      if (!isSwipe) return;
      isSwipe = false;
      dropNextClick();
      setPull(undefined);
      if (Math.abs(dx) > width / 3 || Math.abs(vx) > 0.3) turnBy(-Math.sign(dx) * ahead());
    };
    return PanResponder.create({
      // In a browser, tab pages around it would capture a quick swipe; taps reach its pages as clicks all the same.
      onStartShouldSetPanResponderCapture: () => canTurn && Platform.OS === 'web',
      onMoveShouldSetPanResponder: (_event, gesture) => canTurn && isSideways(gesture),
      onPanResponderTerminationRequest: () => false,
      onPanResponderMove(_event, gesture) {
        isSwipe ||= isSideways(gesture);
        if (isSwipe) setPull(between(-1, (gesture.dx * ahead()) / width, 1));
      },
      onPanResponderRelease: (_event, {dx, vx}) => release(dx, vx),
      onPanResponderTerminate: () => release(0, 0),
    }).panHandlers;
  }, [canTurn, hasEnds, width, turnBy]);
  const keys = canTurn && onKeys({ArrowLeft: () => turnBy(-1), ArrowRight: () => turnBy(1)});

  // A turn only moves the pages: what they show isn't drawn again.
  const pages = useMemo(() => Array.from({length: count}, (_, index) => renderPage(index)), [count, renderPage]);
  const place = {turn: turn - (pull ?? 0), isHeld};
  return (
    <View {...swipes} {...keys} {...keepsFocus} style={[styles.frame, {width, height}, props.style]}>
      {row ? (
        <PagesInRow {...place} {...row} width={width} pages={pages} />
      ) : (
        <TurningPages {...place} count={count} step={{x: width, y: 0}} renderPage={(index) => pages[index]} />
      )}
      {props.renderMarks?.(place)}
    </View>
  );
}

const between = (least: number, value: number, most: number) => Math.max(least, Math.min(value, most));

function usePageReport(page: number, onChange?: (index: number) => void) {
  const told = useRef(page);
  const tell = useLatest(onChange);
  useEffect(() => {
    if (!Object.is(told.current, page)) tell.current?.(page);
    told.current = page;
  }, [page, tell]);
}

const styles = StyleSheet.create({
  frame: {overflow: 'hidden', ...dragArea('pan-y')},
});

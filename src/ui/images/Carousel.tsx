/*
 * Shows a row of pages that is dragged or turned by a timer. Page numbers run on without limit,
 * and inRing folds them back to an index when a page is rendered or reported. The shared Animated
 * value holds the place in pages and shifts the strip. A turn first sets place, then animates, and
 * moves centre when the animation has finished, which mounts the next neighbours.
 */
import {useEffect, useMemo, useRef, useState} from 'react';
import type {ReactNode} from 'react';
import {Animated, PanResponder, Platform, StyleSheet, View} from 'react-native';
import type {StyleProp, ViewStyle} from 'react-native';

interface CarouselProps {
  count: number;
  renderPage: (index: number) => ReactNode;
  width: number;
  height: number;
  initialIndex?: number;
  /** Milliseconds until it turns by itself; without it, it never does. */
  autoPlay?: number;
  onChange?: (index: number) => void;
  /** The owner's own value, which then follows every move: 1.5 is half-way from the second page to the third. */
  position?: Animated.Value;
  style?: StyleProp<ViewStyle>;
}

/**
 * The second remainder lifts negatives: -1 of 3 pages gives -1, then 2, the last page.
 */
const inRing = (position: number, count: number) => ((position % count) + count) % count;

/** Pages side by side, one page a swipe, by finger or mouse. From two pages on, it goes round. */
export function Carousel({count, renderPage, width, height, initialIndex = 0, autoPlay, onChange, ...props}: CarouselProps) {
  // Taken on the first render alone. An owner's value isn't set to initialIndex, so it must start
  // there itself.
  const position = useRef(props.position ?? new Animated.Value(initialIndex)).current;
  const place = useRef(initialIndex);
  const [centre, setCentre] = useState(initialIndex);
  const [isHeld, setIsHeld] = useState(false);
  // The responder below is built once, so it reads the latest props through this ref.
  const now = useRef({count, width, onChange});
  now.current = {count, width, onChange};

  const moves = useMemo(() => {
    const turnTo = (page: number) => {
      const from = place.current;
      place.current = page;
      Animated.timing(position, {toValue: page, duration: 250, useNativeDriver: Platform.OS !== 'web'}).start(
        ({finished}) => finished && setCentre(page),
      );
      // Reported as the turn starts, and not when a short swipe settles back.
      if (page !== from) now.current.onChange?.(inRing(page, now.current.count));
    };
    let swipedAt = 0;
    const release = (dx: number, vx: number) => {
      swipedAt = Date.now();
      setIsHeld(false);
      // With a width of 300, a drag of -120 passes the limit of 100, and subtracting its sign of
      // -1 turns one page forward.
      const isFar = Math.abs(dx) > now.current.width / 3 || Math.abs(vx) > 0.3;
      turnTo(place.current - (isFar ? Math.sign(dx) : 0));
    };
    return {
      turnTo,
      // A browser reports a click after a swipe with the mouse, and the page would take it for a tap.
      dropClick: (event: Event) => {
        if (Date.now() - swipedAt < 50) event.stopPropagation();
      },
      responder: PanResponder.create({
        onMoveShouldSetPanResponder: (_event, {dx, dy}) =>
          now.current.count > 1 && Math.abs(dx) > 6 && Math.abs(dx) > Math.abs(dy),
        onPanResponderTerminationRequest: () => false,
        onPanResponderGrant: () => {
          setIsHeld(true);
          // Grabbed in mid-turn, place is already the target page, so its neighbours must be
          // mounted before the finger moves on.
          setCentre(place.current);
        },
        onPanResponderMove: (_event, {dx}) => position.setValue(place.current - dx / now.current.width),
        onPanResponderRelease: (_event, {dx, vx}) => release(dx, vx),
        onPanResponderTerminate: () => release(0, 0),
      }),
    };
  }, [position]);

  const frame = useRef<View>(null);
  useEffect(() => {
    if (Platform.OS !== 'web') return;
    const element = frame.current as unknown as HTMLElement;
    // Capturing lets the frame stop the click before it reaches the page.
    element.addEventListener('click', moves.dropClick, true);
    return () => element.removeEventListener('click', moves.dropClick, true);
  }, [moves]);

  useEffect(() => {
    // Holding stops the timer; release starts a full interval again.
    if (!autoPlay || count < 2 || isHeld) return;
    const timer = setInterval(() => moves.turnTo(place.current + 1), autoPlay);
    return () => clearInterval(timer);
  }, [autoPlay, count, isHeld, moves]);

  // With two pages both neighbours show the same index, but their unfolded numbers keep the keys
  // distinct.
  const pages = count > 1 ? [centre - 1, centre, centre + 1] : [centre];
  return (
    <View ref={frame} {...moves.responder.panHandlers} style={[styles.frame, {width, height}, props.style]}>
      <Animated.View style={[styles.strip, {transform: [{translateX: Animated.multiply(position, -width)}]}]}>
        {pages.map((page) => (
          <View
            key={page}
            aria-hidden={page !== centre}
            style={{position: 'absolute', left: page * width, width, height}}>
            {renderPage(inRing(page, count))}
          </View>
        ))}
      </Animated.View>
    </View>
  );
}

const styles = StyleSheet.create({
  // The page beneath still scrolls up and down.
  frame: {overflow: 'hidden', ...(Platform.OS === 'web' ? ({touchAction: 'pan-y', userSelect: 'none'} as ViewStyle) : {})},
  strip: {flex: 1},
});

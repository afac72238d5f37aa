/*
 * Shows banners one at a time, moving on after three seconds and following a sideways swipe. Two
 * numbers hold the position: `turn`, which may run past the number of banners or below zero, and
 * `pull`, the finger's way as a share of the width. `TurningPages` draws their difference, while
 * `Dots` goes by `turn` alone and so moves after the finger lets go. Timed turning stops while the
 * banners are held or out of sight.
 */
import {memo, useMemo, useState} from 'react';
import {PanResponder, Platform, StyleSheet, View, type ViewStyle} from 'react-native';

import {LANAGER_STR} from '../core/registry';
import type {HomeBanner} from '../market/HomeModeState';
import {getImgByName} from '../ui/images/getImgByName';
import {Picture} from '../ui/images/Picture';
import {Button} from '../ui/kit/Button';
import {Text} from '../ui/Text';
import {SlidingBox} from './SlidingBox';
import {TurningPages, useTurns} from './TurningPages';

interface BannersProps {
  banners: readonly HomeBanner[];
  width: number;
  isSeen: boolean;
  /** The same function at each drawing. */
  onPress: (banner: HomeBanner) => void;
}

const HEIGHT = 110;
const TURN_TIME = 3000;

/** Banners that turn by themselves and by a swipe. */
export function Banners({banners, width, isSeen, onPress}: BannersProps) {
  // `undefined` means that nobody is swiping. A pull of 0 still counts as held, hence the
  // comparison instead of a test for truth.
  const [pull, setPull] = useState<number>();
  const isHeld = pull !== undefined;
  const [turn, setTurn] = useTurns(TURN_TIME, isSeen && !isHeld);
  // Stays the same object until the width changes, though each move of the finger draws anew.
  const step = useMemo(() => ({x: width, y: 0}), [width]);
  // A responder keeps the state of its gesture. Since `setPull` draws again at each move, making a
  // new one every time would lose the swipe halfway.
  const swipes = useMemo(() => {
    const release = (dx: number, vx: number) => {
      // At a width of 360 a swipe counts beyond 120 points, or when it is faster than 0.3. Moving
      // left gives a negative `dx`, so subtracting its sign adds 1 to the turn.
      const isFar = Math.abs(dx) > width / 3 || Math.abs(vx) > 0.3;
      setPull(undefined);
      if (isFar) setTurn((now) => now - Math.sign(dx));
    };
    return PanResponder.create({
      // Small movements stay with the button as a tap, and mostly vertical ones with the page that
      // scrolls.
      onMoveShouldSetPanResponder: (_event, {dx, dy}) => Math.abs(dx) > 6 && Math.abs(dx) > Math.abs(dy),
      onPanResponderTerminationRequest: () => false,
      // At a width of 360, a `dx` of -90 is a pull of -0.25, which draws the pages a quarter
      // further on.
      onPanResponderMove: (_event, {dx}) => setPull(dx / width),
      onPanResponderRelease: (_event, {dx, vx}) => release(dx, vx),
      // An interrupted swipe ends without a turn, as the sign of 0 is 0. It still has to clear
      // `pull`, or the banners would count as held from then on.
      onPanResponderTerminate: () => release(0, 0),
    }).panHandlers;
  }, [width, setTurn]);

  return (
    <View {...swipes} style={[styles.frame, {width}]}>
      <TurningPages
        count={banners.length}
        turn={turn - (pull ?? 0)}
        isHeld={isHeld}
        step={step}
        renderPage={(index) => {
          // The `!` relies on `TurningPages` asking for places from 0 to `count - 1`.
          const banner = banners[index]!;
          return (
            <Banner banner={banner} title={LANAGER_STR(banner.title)} note={LANAGER_STR(banner.note)} onPress={onPress} />
          );
        }}
      />
      <Dots count={banners.length} turn={turn} />
    </View>
  );
}

interface BannerProps extends Pick<BannersProps, 'onPress'> {
  banner: HomeBanner;
  title: string;
  note: string;
}

/**
 * Gets ready texts and an unchanging `onPress`, so `memo` can skip it while the finger moves the
 * pages.
 */
const Banner = memo(function Banner({banner, title, note, onPress}: BannerProps) {
  return (
    <Button activeOpacity={0.9} aria-label={title} onPress={() => onPress(banner)} style={styles.banner}>
      <Picture source={getImgByName(banner.name)} style={styles.picture}>
        <View style={styles.words}>
          <Text numberOfLines={2} style={styles.title}>
            {title}
          </Text>
          <Text numberOfLines={2} style={styles.note}>
            {note}
          </Text>
        </View>
      </Picture>
    </Button>
  );
});

/** A white mark goes from dot to dot. */
function Dots({count, turn}: {count: number; turn: number}) {
  // The remainder keeps the sign in JavaScript, so the count is added once more: with 3 banners,
  // turn -1 gives -1, then 2, the last dot.
  const place = ((turn % count) + count) % count;
  return (
    <View style={styles.dots}>
      {Array.from({length: count}, (_, index) => (
        <View key={index} style={styles.dot} />
      ))}
      <SlidingBox x={place * DOT_STEP} y={0} time={200} style={[styles.dot, styles.mark]} />
    </View>
  );
}

const DOT = 5;
/**
 * A dot and the equally wide space after it. The mark for place 2 therefore stands at 20, exactly
 * over the third dot.
 */
const DOT_STEP = 2 * DOT;

const styles = StyleSheet.create({
  // The page beneath still scrolls up and down.
  frame: {height: HEIGHT, overflow: 'hidden', ...(Platform.OS === 'web' && ({touchAction: 'pan-y', userSelect: 'none'} as ViewStyle))},
  banner: {flex: 1},
  picture: {width: '100%', height: '100%'},
  // The right side belongs to the drawing.
  words: {width: '60%', height: '100%', justifyContent: 'center', gap: 4, paddingStart: 16, paddingBottom: 14},
  title: {fontSize: 19, lineHeight: 23, fontWeight: 'bold', color: '#FFFFFF'},
  note: {fontSize: 12, lineHeight: 16, color: '#FFFFFF', opacity: 0.85},
  dots: {position: 'absolute', left: 16, bottom: 10, flexDirection: 'row', gap: DOT_STEP - DOT, pointerEvents: 'none'},
  dot: {width: DOT, height: DOT, borderRadius: DOT / 2, backgroundColor: 'rgba(255, 255, 255, 0.35)'},
  mark: {position: 'absolute', left: 0, backgroundColor: '#FFFFFF'},
});

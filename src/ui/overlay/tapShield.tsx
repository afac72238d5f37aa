/**
 * The second half of a double tap must not press what the first half brought under the finger: "Launch" of the coin
 * panel lies just where "Launch" of the form appears. So when a tap changes the screen or the popups, its spot takes
 * no touch for a moment. Taps that change neither (steppers, ticks, sorting) repeat as fast as people like.
 */
import {useEffect, type ReactNode} from 'react';
import {Platform, Pressable, StyleSheet, View, type GestureResponderEvent, type ViewStyle} from 'react-native';

import {keepsFocus} from '../browserInput';
import {useWatched, Watched} from '../Watched';

/** A change within this time after a tap counts as its result; a slow phone needs long to draw a form. */
const RESULT_TIME = 1000;
const SHIELD_TIME = 400;
/** How far the second tap may stray from the first. */
const REACH = 32;

const isWeb = Platform.OS === 'web';

interface Tap {
  x: number;
  y: number;
  time: number;
}

const shield = new Watched();
let lastTap: Tap | undefined;
let shielded: Tap | undefined;
let timer: ReturnType<typeof setTimeout> | undefined;
/** The time of the newest tap, or press of a key that stands for one. */
let tapTime = 0;
/** Hears of each change of the screen or the popups. */
const changes = new Watched();

function cover(tap: Tap | undefined): void {
  shielded = tap;
  shield.changed();
}

/** Call it when something else comes to lie under the finger. */
export function shieldLastTap(): void {
  changes.changed();
  if (!lastTap || Date.now() - lastTap.time > RESULT_TIME) return;
  cover(lastTap);
  clearTimeout(timer);
  timer = setTimeout(() => cover(undefined), SHIELD_TIME);
}

/** Calls `work` when the screen or the popups have changed after a tap that is newer than `time`. */
export function watchNewOutcome(time: number, work: () => void): () => void {
  let waiting: ReturnType<typeof setTimeout> | undefined;
  const stop = changes.watch(() => {
    // After the change, as the work may be another one.
    if (tapTime > time) waiting ??= setTimeout(work);
  });
  return () => {
    stop();
    clearTimeout(waiting);
  };
}

function noteTouch({nativeEvent}: GestureResponderEvent): void {
  tapTime = Date.now();
  lastTap = {x: nativeEvent.pageX, y: nativeEvent.pageY, time: tapTime};
}

/** A browser finds the target of a click at its end: a shield that came while the finger is down would swallow it. */
function watchClicks(): () => void {
  const forget = () => (lastTap = undefined);
  const note = ({clientX, clientY, detail}: MouseEvent) => {
    tapTime = Date.now();
    // The keyboard's clicks have no place.
    if (detail > 0) lastTap = {x: clientX, y: clientY, time: tapTime};
  };
  addEventListener('pointerdown', forget, {capture: true});
  addEventListener('click', note, {capture: true});
  return () => {
    removeEventListener('pointerdown', forget, {capture: true});
    removeEventListener('click', note, {capture: true});
  };
}

/** Holds the screens and the overlays, and lays the shield above them. */
export function TapShield({children}: {children: ReactNode}) {
  const tap = useWatched(shield, () => shielded);
  useEffect(() => (isWeb ? watchClicks() : undefined), []);
  return (
    <View style={styles.fill} onTouchStart={isWeb ? undefined : noteTouch}>
      {children}
      {tap && (
        <View style={styles.layer}>
          <Pressable
            testID="tapShield"
            {...keepsFocus}
            accessible={false}
            tabIndex={-1}
            aria-hidden
            style={[styles.spot, {left: tap.x - REACH, top: tap.y - REACH}]}
          />
        </View>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  fill: {flex: 1},
  // Taps are measured from the left edge of the window: in any language, and also beside a browser's centred column.
  layer: {
    ...(isWeb ? ({position: 'fixed'} as unknown as ViewStyle) : {position: 'absolute', direction: 'ltr'}),
    inset: 0,
    pointerEvents: 'box-none',
  },
  spot: {position: 'absolute', width: 2 * REACH, height: 2 * REACH, cursor: 'auto'},
});

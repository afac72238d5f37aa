/**
 * A tap means what could be seen as the finger came down. A slow phone tells of it once it has drawn the next screen, and
 * "Launch" of a form lies just where "Launch" of the coin panel was.
 */
import {Platform, type GestureResponderEvent} from 'react-native';

import {Watched} from './Watched';

/** So long it takes at least to see something and to bring a finger down on it. */
const AIMING_TIME = 300;
/** How long something must have stood on the screen to count as read. */
export const READING_TIME = 600;

/** No phone is so slow. */
const LONGEST_DELAY = 10000;

interface Press {
  /** When it began, by `performance.now()`. */
  time: number;
  /** What came later can't have been meant. A mouse is moved to its aim, and keys press what has the focus. */
  aimed: number;
}

/** `reported` is the touch's own time, by the clock of `performance.now()`. */
function byFinger(reported: number): Press {
  const now = performance.now();
  // A device whose touches go by another clock would press nothing at all.
  const time = Math.abs(now - reported) < LONGEST_DELAY ? reported : now;
  return {time, aimed: time - AIMING_TIME};
}

/** The newest one. */
let press: Press = {time: -Infinity, aimed: Infinity};
/** Until it ends. What presses a button then, without a finger, is a phone's screen reader. */
let isFingerDown = false;
/** Since when people see what lies under the finger, and the present screen, sheet or dialog. */
const seenSince = {button: -Infinity, screen: -Infinity};
const lastChange = {button: 0, screen: 0};
/** Hears of each change. */
const changes = new Watched();

/** Properties of the view around all screens and overlays, by which a phone tells of its touches. */
export const notesTouches =
  Platform.OS === 'web'
    ? {}
    : {
        onTouchStart({nativeEvent}: GestureResponderEvent) {
          press = byFinger(nativeEvent.timestamp);
          isFingerDown = true;
        },
        onTouchEnd: () => (isFingerDown = false),
        onTouchCancel: () => (isFingerDown = false),
      };

if (Platform.OS === 'web') {
  let firstClick = 0;
  const note = ({timeStamp: time}: Event) => (press = {time, aimed: Infinity});
  const notePointer = (event: PointerEvent) =>
    event.pointerType === 'mouse' ? note(event) : (press = byFinger(event.timeStamp));
  const noteClick = (event: PointerEvent) => {
    // Keys and screen readers click without a place, or at least without a pointer that has come down.
    if (event.detail === 0 || event.pointerType === '') note(event);
    else if (event.detail === 1) firstClick = event.timeStamp;
    // The further clicks of a mouse in a quick series are aimed together with the first, or not at all.
    else if (press.aimed === Infinity) press.aimed = Math.max(firstClick, event.timeStamp - AIMING_TIME);
  };
  addEventListener('pointerdown', notePointer, true);
  addEventListener('keydown', (event) => (event.key === 'Enter' || event.key === ' ') && note(event), true);
  addEventListener('click', noteClick, true);
}

/** What has caused what happens now. */
const present = (): Press =>
  Platform.OS === 'web' || isFingerDown ? press : {time: performance.now(), aimed: Infinity};

/** When the finger came down, or the key. */
export const pressBegan = (): number => present().time;

/** Runs `work` once people see what has changed by now: the second frame begins when the first one is drawn. */
export function whenDrawn(work: () => void): void {
  requestAnimationFrame(() => requestAnimationFrame(work));
}

function beginAnew(what: keyof typeof seenSince): void {
  seenSince[what] = Infinity;
  lastChange[what] += 1;
  const change = lastChange[what];
  whenDrawn(() => {
    if (change === lastChange[what]) seenSince[what] = performance.now();
  });
}

/** Call it when a button begins to mean something else, such as after a refusal: a double tap mustn't press it again. */
export function newUnderFinger(): void {
  beginAnew('button');
  changes.changed();
}

/** Call it when the screen has figures that the person couldn't see before. */
export const newToRead = (): void => beginAnew('screen');

/** Call it when another screen, sheet or dialog comes to lie under the finger. */
export function newInSight(): void {
  newToRead();
  newUnderFinger();
}

/** How many sheets are sliding away. What lies beneath them can be seen and touched already. */
let leaving = 0;

/** Call it when a sheet begins to slide away, and the function that it gives when the sheet has gone. */
export function giveWay(): () => void {
  leaving += 1;
  return () => whenDrawn(() => (leaving -= 1));
}

/** Call it when something that took touches has been taken away. */
export function uncovered(): void {
  if (leaving === 0) newInSight();
}

/** A button's action, for presses that can have meant the button. */
export const whenMeant =
  <Event>(action: (event: Event) => void) =>
  (event: Event): void => {
    if (present().aimed >= seenSince.button) action(event);
  };

/** Whether what people see had stood there for long enough to be read as the finger came down. */
export const couldRead = (): boolean => pressBegan() >= seenSince.screen + READING_TIME;

/** Whether it was pressed by a mouse or a key, which have to be brought there first. */
export const wasAimed = (): boolean => present().aimed === Infinity;

/** Calls `work` when the screen or the popups have changed after a press that is newer than `time`. */
export function watchNewOutcome(time: number, work: () => void): () => void {
  let waiting: ReturnType<typeof setTimeout> | undefined;
  const stop = changes.watch(() => {
    // After the change, as the work may be another one.
    if (press.time > time) waiting ??= setTimeout(work);
  });
  return () => {
    stop();
    clearTimeout(waiting);
  };
}

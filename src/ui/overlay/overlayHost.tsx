import {Component, memo, useEffect, useSyncExternalStore, type ReactElement, type ReactNode} from 'react';
import {StyleSheet, View} from 'react-native';

import {listenToBackButton} from './backButton';
import {followMotionSetting} from './motion';
import {newInSight, newUnderFinger, uncovered} from '../taps';

/** What was put above the screens, as its owner holds it. */
export interface OverlayHandle {
  /** Removes it. Further calls do nothing. */
  remove(): void;
  /** Shows another element in its place, unless it was removed. With `isAside` it is hidden, but keeps its state. */
  update(element: ReactElement, options?: {isAside?: boolean}): void;
}

interface Entry {
  id: number;
  element: ReactElement;
  /** Short messages stay readable above dialogs that open after them. */
  onTop: boolean;
  /** Its rows lie at the lower edge, where short messages usually stand. */
  isSheet: boolean;
  /** It shows an account's data or acts for it, and goes when the account changes. */
  isPersonal: boolean;
  /** It comes and goes above figures that have been read. What changes beneath it, the forms tell. */
  isMask: boolean;
  isAside?: boolean;
}

let entries: readonly Entry[] = [];
let lastId = 0;
const readers = new Set<() => void>();

const takesTouches = ({onTop, isAside}: Entry) => !onTop && !isAside;

const showsNew = (entry: Entry) => takesTouches(entry) && !entry.isMask;

function publish(next: readonly Entry[]) {
  const topChanges = (isTop: (entry: Entry) => boolean) => next.findLast(isTop)?.id !== entries.findLast(isTop)?.id;
  if (topChanges(showsNew)) {
    if (next.length < entries.length) uncovered();
    else newInSight();
  } else if (topChanges(takesTouches)) newUnderFinger();
  entries = next;
  readers.forEach((read) => read());
}

export function watchOverlays(read: () => void): () => void {
  readers.add(read);
  return () => {
    readers.delete(read);
  };
}

const readEntries = () => entries;
const isShown = (id: number) => entries.some((entry) => entry.id === id);

function takeAway(id: number) {
  if (isShown(id)) publish(entries.filter((entry) => entry.id !== id));
}

export const removePersonalOverlays = (): void => publish(entries.filter(({isPersonal}) => !isPersonal));

/** Whether a dialog, a sheet or a panel is open: nothing should pop up over it unasked. */
export const isDialogOpen = (): boolean => entries.some(takesTouches);

const isSheetOpen = () => entries.some(({isSheet}) => isSheet);
export const useSheetOpen = (): boolean => useSyncExternalStore(watchOverlays, isSheetOpen, isSheetOpen);

/** Shows `element` above every screen and above what was shown before it. */
export function showOverlay(
  element: ReactElement,
  {onTop = false, isSheet = false, isPersonal = false, isMask = false} = {},
): OverlayHandle {
  const id = ++lastId;
  const firstOnTop = onTop ? -1 : entries.findIndex((other) => other.onTop);
  const place = firstOnTop < 0 ? entries.length : firstOnTop;
  publish([...entries.slice(0, place), {id, element, onTop, isSheet, isPersonal, isMask}, ...entries.slice(place)]);
  return {
    remove: () => takeAway(id),
    update(next, {isAside = false} = {}) {
      if (isShown(id)) publish(entries.map((entry) => (entry.id === id ? {...entry, element: next, isAside} : entry)));
    },
  };
}

/** A popup that fails to draw vanishes; the screens and the other popups go on. */
class OverlayBoundary extends Component<{id: number; children: ReactNode}, {failed: boolean}> {
  state = {failed: false};

  static getDerivedStateFromError() {
    return {failed: true};
  }

  componentDidCatch() {
    takeAway(this.props.id);
  }

  render() {
    return this.state.failed ? null : this.props.children;
  }
}

const Layer = memo(function Layer({id, element, isAside}: Entry) {
  return (
    // A phone would dissolve a plain wrapper, and a zIndex inside it would then rise above the later layers.
    <View collapsable={false} style={[styles.layer, isAside && styles.aside]}>
      <OverlayBoundary id={id}>{element}</OverlayBoundary>
    </View>
  );
});

/** Draws the overlays. The root component mounts it once, after (and so above) the navigation container. */
export function OverlayHost() {
  const shown = useSyncExternalStore(watchOverlays, readEntries, readEntries);
  useEffect(listenToBackButton, []);
  useEffect(followMotionSetting, []);
  return (
    <>
      {shown.map((entry) => (
        <Layer key={entry.id} {...entry} />
      ))}
    </>
  );
}

/** Holds the screens. Android's screen reader would walk on into them from an open popup. */
export function BeneathOverlays({children}: {children: ReactNode}) {
  const isCovered = useSyncExternalStore(watchOverlays, isDialogOpen, isDialogOpen);
  return (
    <View
      collapsable={false}
      importantForAccessibility={isCovered ? 'no-hide-descendants' : 'auto'}
      style={styles.fill}>
      {children}
    </View>
  );
}

const styles = StyleSheet.create({
  fill: {flex: 1},
  aside: {display: 'none'},
  layer: {position: 'absolute', top: 0, right: 0, bottom: 0, left: 0, pointerEvents: 'box-none'},
});

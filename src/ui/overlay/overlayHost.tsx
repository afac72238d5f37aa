import {Component, memo, Suspense, useEffect, useSyncExternalStore, type ReactElement, type ReactNode} from 'react';
import {StyleSheet, View} from 'react-native';

import {listenToBackButton} from './backButton';
import {followMotionSetting} from './motion';

/** What was put above the screens, as its owner holds it. */
export interface OverlayHandle {
  /** Takes it away; again does nothing. */
  remove(): void;
  /** Shows another element in its place, unless it is gone. */
  update(element: ReactElement): void;
}

interface Entry {
  id: number;
  element: ReactElement;
  /** Short messages stay readable above dialogs that open after them. */
  onTop: boolean;
}

let entries: readonly Entry[] = [];
let lastId = 0;
const readers = new Set<() => void>();

function publish(next: readonly Entry[]) {
  entries = next;
  readers.forEach((read) => read());
}

function subscribe(read: () => void) {
  readers.add(read);
  return () => {
    readers.delete(read);
  };
}

const readEntries = () => entries;

/** Whether a dialog, a sheet or a panel is open: nothing should pop up over it unasked. */
export const isDialogOpen = (): boolean => entries.some(({onTop}) => !onTop);

/** Shows `element` above every screen and above what was shown before it. */
export function showOverlay(element: ReactElement, {onTop = false} = {}): OverlayHandle {
  const id = ++lastId;
  const firstOnTop = onTop ? -1 : entries.findIndex((other) => other.onTop);
  const place = firstOnTop < 0 ? entries.length : firstOnTop;
  publish([...entries.slice(0, place), {id, element, onTop}, ...entries.slice(place)]);
  const isShown = () => entries.some((entry) => entry.id === id);
  return {
    remove() {
      if (isShown()) publish(entries.filter((entry) => entry.id !== id));
    },
    update(next) {
      if (isShown()) publish(entries.map((entry) => (entry.id === id ? {...entry, element: next} : entry)));
    },
  };
}

/** A popup that fails to draw vanishes; the screens and the other popups go on. */
class OverlayBoundary extends Component<{children: ReactNode}, {failed: boolean}> {
  state = {failed: false};

  static getDerivedStateFromError() {
    return {failed: true};
  }

  render() {
    return this.state.failed ? null : this.props.children;
  }
}

const Layer = memo(function Layer({element}: {element: ReactElement}) {
  return (
    <View style={styles.layer}>
      <OverlayBoundary>
        <Suspense fallback={null}>{element}</Suspense>
      </OverlayBoundary>
    </View>
  );
});

/** Draws the overlays. The root component mounts it once, after (and so above) the navigation container. */
export function OverlayHost() {
  const shown = useSyncExternalStore(subscribe, readEntries, readEntries);
  useEffect(listenToBackButton, []);
  useEffect(followMotionSetting, []);
  return (
    <>
      {shown.map(({id, element}) => (
        <Layer key={id} element={element} />
      ))}
    </>
  );
}

const styles = StyleSheet.create({
  layer: {position: 'absolute', top: 0, right: 0, bottom: 0, left: 0, pointerEvents: 'box-none'},
});

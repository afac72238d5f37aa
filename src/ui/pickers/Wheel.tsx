import {useEffect, useMemo, useRef, useState} from 'react';
import {Animated, PanResponder, Platform, StyleSheet, View} from 'react-native';
import type {ColorValue, ViewStyle} from 'react-native';

import {Text} from '../Text';
import type {WheelValue} from './wheelData';

export const ROW_HEIGHT = 34;
const ROWS_AROUND = 3;
export const WHEEL_HEIGHT = ROW_HEIGHT * (2 * ROWS_AROUND + 1);
const LONGEST_TEXT = 140;

interface WheelProps {
  rows: WheelValue[];
  index: number;
  loop: boolean;
  color: ColorValue;
  /** What the wheel turns, for screen readers. */
  label: string;
  /** A row has come to rest. */
  onPick: (index: number) => void;
}

const inRing = (position: number, length: number) => ((position % length) + length) % length;

/** One wheel: turned by finger, mouse, mouse wheel or arrow keys, it comes to rest on a row. */
export function Wheel({rows, index, loop, color, label, onPick}: WheelProps) {
  const length = rows.length;
  const offset = useRef(new Animated.Value(index * ROW_HEIGHT)).current;
  const place = useRef(index * ROW_HEIGHT);
  const [centre, setCentre] = useState(index);
  const box = useRef<View>(null);

  // The drag and the listeners live as long as the wheel and read what holds now.
  const now = useRef({length, loop, onPick, index});
  now.current = {length, loop, onPick, index};

  const moves = useMemo(() => {
    const rowAt = (position: number) => {
      const row = Math.round(position / ROW_HEIGHT);
      return now.current.loop ? row : Math.min(Math.max(row, 0), now.current.length - 1);
    };
    const rest = (position: number, tell = true) => {
      const row = rowAt(position);
      const distance = Math.abs(row * ROW_HEIGHT - place.current);
      Animated.timing(offset, {
        toValue: row * ROW_HEIGHT,
        duration: Math.min(120 + distance, 500),
        useNativeDriver: false,
      }).start(({finished}) => {
        const picked = inRing(row, now.current.length);
        if (finished && tell && picked !== now.current.index) now.current.onPick(picked);
      });
    };
    let start = 0;
    let top = 0;
    let movedAt = 0;
    const responder = PanResponder.create({
      onStartShouldSetPanResponder: () => true,
      onMoveShouldSetPanResponder: () => true,
      onPanResponderTerminationRequest: () => false,
      onPanResponderGrant: () => {
        offset.stopAnimation();
        start = place.current;
        box.current?.measureInWindow((_x, y) => (top = y));
      },
      onPanResponderMove: (_event, {dy}) => {
        movedAt = Date.now();
        const end = (now.current.length - 1) * ROW_HEIGHT;
        const wanted = start - dy;
        const inside = now.current.loop ? wanted : Math.min(Math.max(wanted, 0), end);
        // Beyond the last row the wheel follows reluctantly.
        offset.setValue(inside + (wanted - inside) / 3);
      },
      onPanResponderRelease: (_event, {dy, vy, y0}) => {
        if (Math.abs(dy) < 4) {
          rest(start + (Math.floor((y0 - top) / ROW_HEIGHT) - ROWS_AROUND) * ROW_HEIGHT);
          return;
        }
        // A finger that stopped before it lifted doesn't throw the wheel.
        const speed = Date.now() - movedAt < 60 ? vy : 0;
        rest(place.current - speed * 140);
      },
      onPanResponderTerminate: () => rest(place.current),
    });
    return {rest, responder};
  }, [offset]);

  useEffect(() => {
    const listener = offset.addListener(({value}) => {
      place.current = value;
      setCentre(Math.round(value / ROW_HEIGHT));
    });
    return () => {
      offset.removeListener(listener);
      offset.stopAnimation();
    };
  }, [offset]);

  // The owner moved the wheel, or gave it other rows.
  useEffect(() => {
    const shown = Math.round(place.current / ROW_HEIGHT);
    if (inRing(shown, length) === index && (loop || shown === index)) return;
    const sameRound = loop ? shown - inRing(shown, length) : 0;
    moves.rest((sameRound + index) * ROW_HEIGHT, false);
  }, [index, length, loop, moves]);

  const turn = (steps: number) => moves.rest((Math.round(place.current / ROW_HEIGHT) + steps) * ROW_HEIGHT);
  const shown = Array.from({length: 2 * ROWS_AROUND + 3}, (_, at) => centre - ROWS_AROUND - 1 + at).filter(
    (row) => loop || (row >= 0 && row < length),
  );
  return (
    <View
      ref={box}
      {...moves.responder.panHandlers}
      {...forBrowser(turn)}
      accessible
      role="slider"
      aria-label={label || undefined}
      aria-valuetext={String(rows[index])}
      accessibilityActions={[{name: 'increment'}, {name: 'decrement'}]}
      onAccessibilityAction={({nativeEvent}) => turn(nativeEvent.actionName === 'increment' ? 1 : -1)}
      style={styles.wheel}>
      <Animated.View style={{transform: [{translateY: Animated.multiply(offset, -1)}]}}>
        {shown.map((row) => (
          <Text
            key={row}
            numberOfLines={1}
            style={[
              styles.row,
              {color, top: (row + ROWS_AROUND) * ROW_HEIGHT, opacity: 1 - Math.min(Math.abs(row - centre), 3) * 0.25},
            ]}>
            {String(rows[inRing(row, length)]).slice(0, LONGEST_TEXT)}
          </Text>
        ))}
      </Animated.View>
    </View>
  );
}

/** Mouse wheel and arrow keys; `View` passes these on in the browser only. */
function forBrowser(turn: (steps: number) => void): object {
  if (Platform.OS !== 'web') return {};
  return {
    tabIndex: 0,
    onWheel: ({deltaY}: WheelEvent) => turn(Math.sign(deltaY)),
    onKeyDown: ({key}: KeyboardEvent) => {
      if (key === 'ArrowDown') turn(1);
      if (key === 'ArrowUp') turn(-1);
    },
  };
}

const styles = StyleSheet.create({
  wheel: {
    flex: 1,
    height: WHEEL_HEIGHT,
    overflow: 'hidden',
    // A finger turns the wheel, not the page beneath; and a mouse marks no text.
    ...(Platform.OS === 'web' ? ({touchAction: 'none', userSelect: 'none', cursor: 'grab'} as unknown as ViewStyle) : {}),
  },
  row: {
    position: 'absolute',
    left: 4,
    right: 4,
    height: ROW_HEIGHT,
    lineHeight: ROW_HEIGHT,
    fontSize: 14,
    textAlign: 'center',
  },
});

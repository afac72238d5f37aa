import {useEffect, useRef, useState} from 'react';
import {Animated, Easing, PanResponder, Platform, StyleSheet, View, type ColorValue} from 'react-native';

import {dragArea, onKeys} from '../browserInput';
import {inRing} from '../carousel/TurningPages';
import {motionTime} from '../overlay/motion';
import {Text} from '../Text';
import {useLatest} from '../useLatest';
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
  /** The row that the wheel will rest on, told as it sets off: a confirmation may come before it has arrived. */
  onPick: (index: number) => void;
}

/** One wheel: turned by finger, mouse, mouse wheel or arrow keys, it comes to rest on a row. */
export function Wheel(props: WheelProps) {
  const {rows, index, loop, color, label} = props;
  const now = useLatest(props);
  const [centre, setCentre] = useState(index);
  const [motion] = useState(() => new WheelMotion(now));
  useEffect(() => motion.watch(setCentre), [motion]);
  // Runs at each drawing: the owner may refuse a turn by giving the same row as before.
  useEffect(() => motion.follow());
  const scrolling = useMouseWheel(motion.turn);

  const shown = Array.from({length: 2 * ROWS_AROUND + 3}, (_, at) => centre - ROWS_AROUND - 1 + at).filter(
    (row) => rows.length > 0 && (loop || (row >= 0 && row < rows.length)),
  );
  return (
    <View
      {...motion.drags}
      {...scrolling}
      {...onKeys({ArrowDown: () => motion.turn(1), ArrowUp: () => motion.turn(-1)})}
      accessible
      tabIndex={0}
      role="slider"
      aria-label={label || undefined}
      aria-valuetext={String(rows[index] ?? '')}
      accessibilityActions={[{name: 'increment'}, {name: 'decrement'}]}
      onAccessibilityAction={({nativeEvent}) => motion.turn(nativeEvent.actionName === 'increment' ? 1 : -1)}
      style={styles.wheel}>
      <Animated.View style={[styles.rows, {transform: [{translateY: motion.shift}]}]}>
        {shown.map((row) => (
          <Text
            key={row}
            numberOfLines={1}
            style={[
              styles.row,
              {color, top: (row + ROWS_AROUND) * ROW_HEIGHT, opacity: 1 - Math.min(Math.abs(row - centre), 3) * 0.25},
            ]}>
            {String(rows[inRing(row, rows.length)]).slice(0, LONGEST_TEXT)}
          </Text>
        ))}
      </Animated.View>
    </View>
  );
}

/** How a wheel moves. Places count in rows, and on a wheel that wraps they count on past its ends. */
class WheelMotion {
  private readonly position: Animated.Value;
  readonly shift: Animated.AnimatedMultiplication<number>;
  private place: number;
  /** The row that it rests on, or is on its way to. */
  private goal: number;
  private drag?: {start: number; touchedRow: number; movedAt: number};

  constructor(private readonly wheel: {readonly current: WheelProps}) {
    this.place = this.goal = wheel.current.index;
    this.position = new Animated.Value(this.place);
    this.shift = Animated.multiply(this.position, -ROW_HEIGHT);
  }

  watch(onCentre: (row: number) => void): () => void {
    const listener = this.position.addListener(({value}) => {
      this.place = value;
      onCentre(Math.round(value));
    });
    return () => {
      this.position.removeListener(listener);
      this.position.stopAnimation();
    };
  }

  /** Goes to the owner's row, by the shorter way. */
  follow() {
    const {index, loop, rows} = this.wheel.current;
    if (this.drag || rows.length === 0) return;
    const row = loop ? index + Math.round((this.goal - index) / rows.length) * rows.length : index;
    if (row !== this.goal) this.goTo(row);
  }

  turn = (steps: number) => this.pick(this.goal + steps);

  readonly drags = PanResponder.create({
    onStartShouldSetPanResponder: () => true,
    onPanResponderTerminationRequest: () => false,
    onPanResponderGrant: ({nativeEvent}) => {
      this.position.stopAnimation();
      const touchedRow = this.place + (nativeEvent.locationY - WHEEL_HEIGHT / 2) / ROW_HEIGHT;
      this.drag = {start: this.place, touchedRow, movedAt: 0};
    },
    onPanResponderMove: (_event, {dy}) => {
      if (!this.drag) return;
      this.drag.movedAt = Date.now();
      const wanted = this.drag.start - dy / ROW_HEIGHT;
      const inside = this.within(wanted);
      // Past the last row the wheel follows the finger only partly.
      this.position.setValue(inside + (wanted - inside) / 3);
    },
    onPanResponderRelease: (_event, {dy, vy}) => {
      if (!this.drag) return;
      // A finger that stopped before it lifted doesn't throw the wheel.
      const speed = Date.now() - this.drag.movedAt < 60 ? vy : 0;
      this.pick(Math.abs(dy) < 4 ? this.drag.touchedRow : this.place - (speed * 140) / ROW_HEIGHT);
    },
    onPanResponderTerminate: () => this.pick(this.place),
  }).panHandlers;

  private within(place: number): number {
    const {loop, rows} = this.wheel.current;
    return loop ? place : Math.max(0, Math.min(place, rows.length - 1));
  }

  private pick(place: number) {
    const {rows, index, onPick} = this.wheel.current;
    this.drag = undefined;
    this.goTo(this.within(Math.round(place)));
    const picked = inRing(this.goal, rows.length);
    if (rows.length > 0 && picked !== index) onPick(picked);
  }

  private goTo(row: number) {
    this.goal = row;
    Animated.timing(this.position, {
      toValue: row,
      duration: motionTime(Math.min(120 + Math.abs(row - this.place) * ROW_HEIGHT, 500)),
      easing: Easing.out(Easing.quad),
      useNativeDriver: false,
    }).start();
  }
}

/** A notch of a mouse wheel turns one row; a touch pad's many small moves add up to one. */
function useMouseWheel(turn: (steps: number) => void): object {
  const way = useRef(0);
  if (Platform.OS !== 'web') return {};
  return {
    onWheel({deltaY}: WheelEvent) {
      way.current += deltaY;
      if (Math.abs(way.current) < ROW_HEIGHT) return;
      turn(Math.sign(way.current));
      way.current = 0;
    },
  };
}

const styles = StyleSheet.create({
  wheel: {flex: 1, height: WHEEL_HEIGHT, overflow: 'hidden', ...dragArea('none')},
  // The rows take no touches, so that a touch's place is measured from the wheel's top.
  rows: {pointerEvents: 'none'},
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

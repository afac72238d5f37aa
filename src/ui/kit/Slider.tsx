import {useMemo, useRef, useState} from 'react';
import {PanResponder, StyleSheet, View, type StyleProp, type ViewProps, type ViewStyle} from 'react-native';

import {round} from '../../core/helpers/decimals';
import {dragArea, onKeys, takesFocusFirst} from '../browserInput';
import {ahead} from '../readingDirection';
import {Text} from '../Text';
import {useColours} from '../theme/useColours';
import {useLatest} from '../useLatest';

interface SliderProps {
  min: number;
  max: number;
  step?: number;
  value: number;
  disabled?: boolean;
  /** A text over the thumb while it is dragged. */
  showLabel?: (value: number) => string;
  /** Each step of a drag. */
  onChange?: (value: number) => void;
  /** The end of a drag, and each step by the keyboard or a screen reader. */
  onComplete?: (value: number) => void;
  label?: string;
  style?: StyleProp<ViewStyle>;
}

const THUMB = 22;

/** A value on a track. Outside its range it shows the nearer end. */
export function Slider({min, max, step = 1, value, disabled = false, label, showLabel, style, ...props}: SliderProps) {
  const colours = useColours();
  const [width, setWidth] = useState(0);
  const [dragged, setDragged] = useState<number>();
  const isFixed = disabled || !(max > min);
  const shown = clamp(dragged ?? value, min, max);
  const share = max > min ? (shown - min) / (max - min) : 0;
  const touch = useRef<Touch>({x: 0, value: 0});

  const snap = (wanted: number) => {
    // The end is in reach also where it is no whole number of steps away.
    if (wanted >= max) return max;
    const steps = Math.round((clamp(wanted, min, max) - min) / step);
    return clamp(round(min + steps * step, 8), min, max);
  };
  const now = useLatest({snap, props, isFixed, width, min, max, shown});
  const {taps, drags} = useMemo(() => {
    const valueAt = (x: number) => {
      const {min: low, max: high, width: length, snap: snapTo} = now.current;
      return snapTo(low + ((x - THUMB / 2) / Math.max(1, length - THUMB)) * (high - low));
    };
    const move = (x: number) => {
      const next = valueAt(x);
      if (next === touch.current.value) return;
      touch.current.value = next;
      setDragged(next);
      now.current.props.onChange?.(next);
    };
    const end = () => {
      setDragged(undefined);
      now.current.props.onComplete?.(touch.current.value);
    };
    // Two responders, as Android's page can't scroll under a pan: it takes over once the finger moves along.
    const taps: ViewProps = {
      onStartShouldSetResponder: () => !now.current.isFixed,
      onResponderGrant({nativeEvent}) {
        const {locationX} = nativeEvent;
        touch.current = {x: ahead() < 0 ? now.current.width - locationX : locationX, value: now.current.shown};
      },
      onResponderRelease() {
        if (touch.current.way) return;
        move(touch.current.x);
        end();
      },
    };
    const pan = PanResponder.create({
      onMoveShouldSetPanResponder(_event, {dx, dy}) {
        if (now.current.isFixed || touch.current.way) return false;
        touch.current.way = wayOf(dx, dy);
        if (touch.current.way !== 'along') return false;
        // A pan counts from where it took over.
        touch.current.x += dx * ahead();
        return true;
      },
      onPanResponderTerminationRequest: () => false,
      onPanResponderGrant: () => move(touch.current.x),
      onPanResponderMove: (_event, {dx}) => move(touch.current.x + dx * ahead()),
      onPanResponderRelease: end,
      onPanResponderTerminate: end,
    });
    return {taps, drags: pan.panHandlers};
  }, [now]);

  const stepBy = (change: number) => {
    if (isFixed) return;
    const next = snap(shown + change * step);
    props.onChange?.(next);
    props.onComplete?.(next);
  };
  const [more, less] = [() => stepBy(1), () => stepBy(-1)];
  const left = share * Math.max(0, width - THUMB);
  return (
    <View
      {...drags}
      {...takesFocusFirst}
      accessible
      role="slider"
      aria-label={label}
      aria-valuemin={min}
      aria-valuemax={max}
      aria-valuenow={shown}
      aria-disabled={isFixed}
      tabIndex={isFixed ? -1 : 0}
      accessibilityActions={[{name: 'increment'}, {name: 'decrement'}]}
      onAccessibilityAction={({nativeEvent}) => stepBy(nativeEvent.actionName === 'increment' ? 1 : -1)}
      {...onKeys({ArrowRight: more, ArrowUp: more, ArrowLeft: less, ArrowDown: less})}
      onLayout={({nativeEvent}) => setWidth(nativeEvent.layout.width)}
      style={[styles.touch, isFixed && styles.fixed, style]}>
      <View style={[styles.track, {backgroundColor: colours.assist_line}]}>
        <View style={[styles.filled, {backgroundColor: colours.searchfor, width: left + THUMB / 2}]} />
      </View>
      <View style={[styles.thumb, {left, borderColor: colours.searchfor}]} />
      {showLabel && dragged !== undefined && (
        <View style={[styles.label, {left: clamp(left - 19, 0, width - 60), backgroundColor: colours.toast_bg}]}>
          <Text numberOfLines={1} style={[styles.labelText, {color: colours.lv1_title}]}>
            {showLabel(shown)}
          </Text>
        </View>
      )}
      <View {...taps} style={StyleSheet.absoluteFill} />
    </View>
  );
}

interface Touch {
  /** Where it began on the track, counted from the end of the lowest value. */
  x: number;
  value: number;
  /** Unknown while it may still be a tap. Whoever scrolls the page from here must not change the value. */
  way?: 'along' | 'across';
}

const SLOP = 4;

function wayOf(dx: number, dy: number): Touch['way'] {
  if (Math.hypot(dx, dy) < SLOP) return undefined;
  return Math.abs(dx) > Math.abs(dy) ? 'along' : 'across';
}

const clamp = (value: number, min: number, max: number) => Math.max(Math.min(value || 0, max), min);

const styles = StyleSheet.create({
  touch: {height: 44, justifyContent: 'center', ...dragArea('pan-y')},
  fixed: {opacity: 0.4},
  track: {height: 4, borderRadius: 2, overflow: 'hidden', pointerEvents: 'none'},
  filled: {height: 4},
  thumb: {
    position: 'absolute',
    width: THUMB,
    height: THUMB,
    borderRadius: THUMB / 2,
    borderWidth: 2,
    backgroundColor: '#FFFFFF',
    pointerEvents: 'none',
  },
  label: {position: 'absolute', top: -18, width: 60, borderRadius: 4, paddingVertical: 2, pointerEvents: 'none'},
  labelText: {fontSize: 12, textAlign: 'center'},
});

import {useEffect, useMemo, useState, type ReactNode} from 'react';
import {
  Animated,
  KeyboardAvoidingView,
  PanResponder,
  Platform,
  Pressable,
  StyleSheet,
  useWindowDimensions,
  type ColorValue,
  type GestureResponderEvent,
  type StyleProp,
  type ViewStyle,
} from 'react-native';

import {useLatest} from '../useLatest';
import {addBackListener} from './backButton';
import {useModalFocus} from './ModalFrame';
import {glide} from './motion';
import {OverlayPortal} from './OverlayPortal';

export interface SheetTimings {
  slideIn: number;
  slideOut: number;
  shadeIn: number;
  shadeOut: number;
}

interface SlidingSheetProps {
  visible: boolean;
  /** Runs for a tap on the backdrop, the back button and, with `swipe`, a pull downwards. */
  onRequestClose: () => void;
  /** Runs when the sheet has slid away. */
  onClosed?: () => void;
  swipe?: boolean;
  /** How far a pull must go to close the sheet. */
  swipeThreshold?: number;
  backdropColor?: ColorValue;
  backdropOpacity?: number;
  timings?: Partial<SheetTimings>;
  /** What a screen reader calls the sheet. */
  label?: string;
  style?: StyleProp<ViewStyle>;
  children: ReactNode;
}

const TIMINGS: SheetTimings = {slideIn: 250, slideOut: 200, shadeIn: 250, shadeOut: 200};

/** A sheet that slides up from the lower edge, above every screen. Its content lives only while it shows. */
export function SlidingSheet({visible, timings, onClosed, ...props}: SlidingSheetProps) {
  const [present, setPresent] = useState(visible);
  const slide = useAnimatedValue();
  const shade = useAnimatedValue();
  const times = useLatest<SheetTimings>({...TIMINGS, ...timings});
  const closed = useLatest(onClosed);
  if (visible && !present) setPresent(true);

  useEffect(() => {
    const {slideIn, slideOut, shadeIn, shadeOut} = times.current;
    if (!present) return;
    glide(shade, visible ? 1 : 0, visible ? shadeIn : shadeOut);
    glide(slide, visible ? 1 : 0, visible ? slideIn : slideOut, () => {
      if (visible) return;
      setPresent(false);
      closed.current?.();
    });
  }, [visible, present, slide, shade, closed, times]);

  if (!present) return null;
  return (
    <OverlayPortal>
      <SheetBody {...props} closing={!visible} slide={slide} shade={shade} />
    </OverlayPortal>
  );
}

interface SheetBodyProps extends Omit<SlidingSheetProps, 'visible' | 'timings' | 'onClosed'> {
  closing: boolean;
  /** From 0, below the screen, to 1, in place. */
  slide: Animated.Value;
  shade: Animated.Value;
}

function SheetBody(props: SheetBodyProps) {
  const {slide, shade, closing, backdropColor = 'black', backdropOpacity = 0.5, onRequestClose} = props;
  const {height: windowHeight} = useWindowDimensions();
  const close = useLatest(onRequestClose);
  const frame = useModalFocus();
  const pull = useAnimatedValue();
  const swipes = usePullToClose(pull, props, close);

  useEffect(() => {
    if (closing) return undefined;
    return addBackListener(() => {
      close.current();
      return true;
    });
  }, [closing, close]);

  const translateY = Animated.add(
    slide.interpolate({inputRange: [0, 1], outputRange: [windowHeight, 0]}),
    pull,
  );
  return (
    <KeyboardAvoidingView
      behavior="padding"
      enabled={Platform.OS !== 'web'}
      style={[styles.frame, closing && styles.untouchable]}>
      <Animated.View
        style={[
          StyleSheet.absoluteFill,
          {backgroundColor: backdropColor},
          {opacity: shade.interpolate({inputRange: [0, 1], outputRange: [0, backdropOpacity]})},
        ]}>
        <Pressable
          style={styles.fill}
          onPress={onRequestClose}
          accessible={false}
          tabIndex={-1}
          aria-hidden
          testID="sheet-backdrop"
        />
      </Animated.View>
      <Animated.View
        ref={frame}
        role="dialog"
        aria-modal
        aria-label={props.label}
        accessibilityViewIsModal
        tabIndex={-1}
        {...swipes}
        style={[styles.sheet, props.style, {transform: [{translateY}]}]}>
        {props.children}
      </Animated.View>
    </KeyboardAvoidingView>
  );
}

/** Lets the sheet follow a downward pull by finger or mouse, and closes it when the pull went far enough. */
function usePullToClose(
  pull: Animated.Value,
  {swipe = true, swipeThreshold = 50}: SheetBodyProps,
  close: {readonly current: () => void},
) {
  const settings = useLatest({swipe, swipeThreshold});
  return useMemo(() => {
    const back = () => glide(pull, 0, 150);
    return PanResponder.create({
      onMoveShouldSetPanResponder: (event, {dx, dy}) =>
        settings.current.swipe && dy > 8 && dy > Math.abs(dx) * 1.5 && !isOnScroller(event),
      onPanResponderMove: (_event, {dy}) => pull.setValue(Math.max(0, dy)),
      onPanResponderRelease: (_event, {dy, vy}) => {
        if (dy >= settings.current.swipeThreshold || (dy > 20 && vy > 0.8)) close.current();
        else back();
      },
      onPanResponderTerminate: back,
    }).panHandlers;
  }, [pull, settings, close]);
}

/** In a browser a pull that starts on scrolling content scrolls it; phones settle this by themselves. */
function isOnScroller(event: GestureResponderEvent): boolean {
  if (Platform.OS !== 'web') return false;
  let element = event.nativeEvent.target as unknown as HTMLElement | null;
  while (element && element.getAttribute?.('role') !== 'dialog') {
    const {overflowY} = getComputedStyle(element);
    if ((overflowY === 'auto' || overflowY === 'scroll') && element.scrollHeight > element.clientHeight) return true;
    element = element.parentElement;
  }
  return false;
}

function useAnimatedValue(): Animated.Value {
  return useState(() => new Animated.Value(0))[0];
}

const styles = StyleSheet.create({
  frame: {flex: 1, justifyContent: 'flex-end'},
  untouchable: {pointerEvents: 'none'},
  fill: {flex: 1},
  sheet: {width: '100%', maxHeight: '100%', overflow: 'hidden', outlineStyle: 'solid', outlineWidth: 0},
});

import {useEffect, useMemo, useState, type ReactNode} from 'react';
import {Animated, PanResponder, Platform, StyleSheet, useWindowDimensions} from 'react-native';
import type {ColorValue, GestureResponderEvent, StyleProp, ViewStyle} from 'react-native';

import {useSafeAreaInsets} from '../../platform/safeArea';
import {dropNextClick} from '../browserInput';
import {AboveKeyboard} from '../kit/AboveKeyboard';
import {useLatest} from '../useLatest';
import {Backdrop} from './Backdrop';
import {DialogView} from './DialogView';
import {glide} from './motion';
import {OverlayPortal} from './OverlayPortal';
import {useBackPress} from './useBackPress';
import {usePresence, type PresenceTimes} from './usePresence';

interface SheetLook {
  /** Runs for a tap on the backdrop, the back button and, with `swipe`, a pull downwards. */
  onRequestClose: () => void;
  swipe?: boolean;
  /** How far a pull must go to close the sheet. */
  swipeThreshold?: number;
  backdropColor?: ColorValue;
  backdropOpacity?: number;
  /** What a screen reader calls the sheet. */
  label?: string;
  style?: StyleProp<ViewStyle>;
  children: ReactNode;
}

interface SlidingSheetProps extends SheetLook {
  visible: boolean;
  /** Runs when the sheet has slid away. */
  onClosed?: () => void;
  slideTimes?: PresenceTimes;
  backdropTimes?: PresenceTimes;
}

const TIMES: PresenceTimes = {enter: 250, leave: 200};

/** A sheet that slides up from the lower edge, above every screen. Its content lives only while it shows. */
export function SlidingSheet({visible, slideTimes, backdropTimes, onClosed, ...look}: SlidingSheetProps) {
  const slide = usePresence(visible, slideTimes ?? TIMES, onClosed);
  const shade = usePresence(visible, backdropTimes ?? TIMES);
  if (!slide.isPresent) return null;
  return (
    <OverlayPortal>
      <SheetBody {...look} isClosing={!visible} slide={slide.progress} shade={shade.progress} />
    </OverlayPortal>
  );
}

interface SheetBodyProps extends SheetLook {
  isClosing: boolean;
  /** From 0, below the screen, to 1, in place. */
  slide: Animated.Value;
  shade: Animated.Value;
}

function SheetBody(props: SheetBodyProps) {
  const {slide, shade, isClosing, backdropColor = 'black', backdropOpacity = 0.5, onRequestClose} = props;
  const {height} = useWindowDimensions();
  // The keyboard pushes a high sheet up: it ends below the status bar.
  const {top} = useSafeAreaInsets();
  const {pull, swipes} = usePullToClose(props);
  useBackPress(onRequestClose, !isClosing);

  const translateY = Animated.add(slide.interpolate({inputRange: [0, 1], outputRange: [height, 0]}), pull);
  return (
    <AboveKeyboard style={[styles.frame, {paddingTop: top}, isClosing && styles.untouchable]}>
      <Backdrop
        color={backdropColor}
        opacity={shade.interpolate({inputRange: [0, 1], outputRange: [0, backdropOpacity]})}
        onPress={onRequestClose}
      />
      <DialogView label={props.label} {...swipes} style={[styles.sheet, props.style, {transform: [{translateY}]}]}>
        {props.children}
      </DialogView>
    </AboveKeyboard>
  );
}

/** Further than a phone's list needs to take a drag for itself. */
const PULL_START = 12;

/** Lets the sheet follow a downward pull by finger or mouse, and closes it when the pull went far enough. */
function usePullToClose({swipe = false, swipeThreshold = 50, isClosing, onRequestClose}: SheetBodyProps) {
  const [pull] = useState(() => new Animated.Value(0));
  const close = useLatest(onRequestClose);
  // It may be opened again while it slides away.
  useEffect(() => {
    if (!isClosing) pull.setValue(0);
  }, [isClosing, pull]);

  const swipes = useMemo(() => {
    if (!swipe) return undefined;
    const back = () => glide(pull, 0, 150);
    return PanResponder.create({
      onMoveShouldSetPanResponder: (event, {dx, dy}) =>
        dy > PULL_START && dy > Math.abs(dx) * 1.5 && !isOnScroller(event),
      onPanResponderTerminationRequest: () => false,
      onPanResponderMove: (_event, {dy}) => pull.setValue(Math.max(0, dy)),
      onPanResponderRelease(_event, {dy}) {
        dropNextClick();
        // `dy` counts from where the sheet took over, which is PULL_START after the touch.
        if (dy + PULL_START >= swipeThreshold) close.current();
        else back();
      },
      onPanResponderTerminate: back,
    }).panHandlers;
  }, [swipe, swipeThreshold, pull, close]);
  return {pull, swipes};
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

const styles = StyleSheet.create({
  frame: {justifyContent: 'flex-end'},
  untouchable: {pointerEvents: 'none'},
  sheet: {width: '100%', flexShrink: 1, overflow: 'hidden'},
});

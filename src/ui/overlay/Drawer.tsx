import {useMemo, type ReactNode} from 'react';
import {Animated, Dimensions, PanResponder, StyleSheet} from 'react-native';
import type {ColorValue, StyleProp, ViewStyle} from 'react-native';

import {viewportWidth} from '../../core/helpers/screen';
import {clipped, dropNextClick} from '../browserInput';
import {ahead} from '../readingDirection';
import {useColours} from '../theme/useColours';
import {useLatest} from '../useLatest';
import {Backdrop} from './Backdrop';
import {DialogView} from './DialogView';
import {glide} from './motion';
import {usePresence} from './usePresence';

export interface DrawerLook {
  /** Runs for a tap beside the drawer and, with `swipe`, for a pan towards its edge. */
  onRequestClose: () => void;
  /** The edge that it comes from, in the reading direction. */
  edge?: 'start' | 'end';
  /** Without it the drawer is as wide as its content. */
  width?: number;
  swipe?: boolean;
  backdropColor?: ColorValue;
  backdropOpacity?: number;
  /** What a screen reader calls the drawer. */
  label?: string;
  style?: StyleProp<ViewStyle>;
  children: ReactNode;
}

export const DRAWER_TIMES = {enter: 250, leave: 200};
/** A pan over this share of the width closes the drawer. */
const CLOSING_PAN = 0.25;

/** Slides in over its parent from one side. Its content lives only while it shows. */
export function Drawer({visible, ...look}: DrawerLook & {visible: boolean}) {
  const {isPresent, progress} = usePresence(visible, DRAWER_TIMES);
  return isPresent ? <DrawerBody {...look} progress={progress} isClosing={!visible} /> : null;
}

export interface DrawerBodyProps extends DrawerLook {
  /** From 0, beside the screen, to 1, in place. */
  progress: Animated.Value;
  isClosing: boolean;
}

export function DrawerBody(props: DrawerBodyProps) {
  const {progress, edge = 'start', width, backdropColor = 'black', backdropOpacity = 0.5} = props;
  const {background} = useColours();
  const away = (edge === 'end' ? 1 : -1) * ahead() * (width ?? viewportWidth);
  const pans = usePanToClose(props, away);
  const translateX = progress.interpolate({inputRange: [0, 1], outputRange: [away, 0]});
  return (
    <Animated.View {...pans} style={[styles.frame, styles[edge], props.isClosing && styles.untouchable]}>
      <Backdrop
        color={backdropColor}
        opacity={progress.interpolate({inputRange: [0, 1], outputRange: [0, backdropOpacity]})}
        onPress={props.onRequestClose}
      />
      <DialogView
        label={props.label}
        style={[{width, backgroundColor: background}, props.style, {transform: [{translateX}]}]}>
        {props.children}
      </DialogView>
    </Animated.View>
  );
}

function usePanToClose({progress, swipe = false, onRequestClose}: DrawerBodyProps, away: number) {
  const close = useLatest(onRequestClose);
  return useMemo(() => {
    if (!swipe) return undefined;
    const share = (dx: number) => Math.max(0, Math.min(dx / away, 1));
    const release = (dx: number) => {
      dropNextClick();
      if (share(dx) > CLOSING_PAN) close.current();
      else glide(progress, 1, DRAWER_TIMES.enter);
    };
    return PanResponder.create({
      onMoveShouldSetPanResponder: (_event, {dx, dy}) => share(dx) > 0.02 && Math.abs(dx) > 2 * Math.abs(dy),
      onPanResponderTerminationRequest: () => false,
      onPanResponderMove: (_event, {dx}) => progress.setValue(1 - share(dx)),
      onPanResponderRelease: (_event, {dx}) => release(dx),
      onPanResponderTerminate: (_event, {dx}) => release(dx),
    }).panHandlers;
  }, [swipe, away, progress, close]);
}

/** A swipe that opens a drawer begins within this share of the width from its edge. */
const EDGE_AREA = 0.2;
const OPENING_PAN = 20;

/** Properties for the page under a drawer at the "end" edge: a swipe inwards from there runs `onOpen`. */
export function useSwipeToOpen(onOpen: () => void) {
  const open = useLatest(onOpen);
  return useMemo(() => {
    const outwards = ahead();
    // Counted from the middle, as in a wide window the app is a centred column.
    const isAtEdge = (x: number) =>
      (x - Dimensions.get('window').width / 2) * outwards > viewportWidth * (0.5 - EDGE_AREA);
    return PanResponder.create({
      onMoveShouldSetPanResponderCapture: (_event, {dx, dy, moveX}) =>
        -dx * outwards > OPENING_PAN && Math.abs(dx) > 2 * Math.abs(dy) && isAtEdge(moveX - dx),
      onPanResponderGrant: () => open.current(),
      onPanResponderRelease: dropNextClick,
    }).panHandlers;
  }, [open]);
}

const styles = StyleSheet.create({
  frame: {...StyleSheet.absoluteFill, flexDirection: 'row', ...clipped, zIndex: 1},
  start: {justifyContent: 'flex-start'},
  end: {justifyContent: 'flex-end'},
  untouchable: {pointerEvents: 'none'},
});

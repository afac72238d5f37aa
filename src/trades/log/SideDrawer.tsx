/*
 * Keeps a drawer mounted while it is open or still gliding out. `isOpen` belongs to the parent:
 * taps and pans merely call `onClose`, and the glide follows once the prop changes. One animated
 * value drives both the shift and the shade.
 */
import {useEffect, useMemo, useState, type ReactNode} from 'react';
import {Animated, I18nManager, PanResponder, Pressable, StyleSheet, View} from 'react-native';

import {LANAGER_STR} from '../../core/registry';
import {glide} from '../../ui/overlay/motion';
import {useColours} from '../../ui/theme/useColours';
import {useLatest} from '../../ui/useLatest';

interface SideDrawerProps {
  isOpen: boolean;
  /** A tap beside the drawer, or a pan towards its edge. */
  onClose: () => void;
  width: number;
  children: ReactNode;
}

const TIME = 250;
/** A pan over this share of the width closes the drawer. */
const CLOSING_PAN = 0.25;

/** Slides in over its screen from the end of the line. Its content exists from the first opening on. */
export function SideDrawer({isOpen, onClose, width, children}: SideDrawerProps) {
  const colours = useColours();
  const [isPresent, setPresent] = useState(isOpen);
  // Runs from 0, fully in, to 1, fully out. It starts at 1 even if the drawer is open at mounting,
  // so that it slides in.
  const [place] = useState(() => new Animated.Value(1));
  if (isOpen && !isPresent) setPresent(true);

  useEffect(() => {
    // Unmounting waits for the end of the glide, or the drawer would vanish at once.
    if (isPresent) glide(place, isOpen ? 0 : 1, TIME, () => !isOpen && setPresent(false));
  }, [isOpen, isPresent, place]);

  const latest = useLatest({onClose, width});
  // Reads the callback and width through `latest`, so a redraw during a pan does not replace the
  // responder.
  const pan = useMemo(() => {
    // At a width of 300 a pan of 90 gives 0.3 and closes, while 60 gives 0.2 and glides back.
    const share = (dx: number) => Math.max(0, (I18nManager.isRTL ? -dx : dx) / latest.current.width);
    const release = (dx: number) => {
      if (share(dx) > CLOSING_PAN) latest.current.onClose();
      else glide(place, 0, TIME);
    };
    return PanResponder.create({
      onMoveShouldSetPanResponder: (_event, {dx, dy}) => share(dx) > 0.02 && Math.abs(dx) > 2 * Math.abs(dy),
      onPanResponderMove: (_event, {dx}) => place.setValue(Math.min(1, share(dx))),
      onPanResponderRelease: (_event, {dx}) => release(dx),
      onPanResponderTerminate: (_event, {dx}) => release(dx),
    }).panHandlers;
  }, [place, latest]);

  if (!isPresent) return null;
  // `end` mirrors itself from right to left, but `translateX` does not.
  const away = I18nManager.isRTL ? -width : width;
  return (
    <View style={styles.frame} {...pan}>
      <Animated.View
        style={[
          StyleSheet.absoluteFill,
          {backgroundColor: colours.block, opacity: place.interpolate({inputRange: [0, 1], outputRange: [0.5, 0]})},
        ]}
      />
      <Pressable aria-label={LANAGER_STR('common_cancel')} onPress={onClose} style={StyleSheet.absoluteFill} />
      <Animated.View
        role="dialog"
        style={[
          styles.drawer,
          {
            width,
            backgroundColor: colours.background,
            transform: [{translateX: place.interpolate({inputRange: [0, 1], outputRange: [0, away]})}],
          },
        ]}>
        {children}
      </Animated.View>
    </View>
  );
}

const styles = StyleSheet.create({
  frame: {...StyleSheet.absoluteFill, overflow: 'hidden', zIndex: 1},
  drawer: {position: 'absolute', top: 0, bottom: 0, end: 0},
});

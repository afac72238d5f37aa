import {useLayoutEffect, useRef, useState, type ReactNode, type RefObject} from 'react';
import {Keyboard, Platform, ScrollView, StyleSheet, View, type LayoutRectangle} from 'react-native';
import {shallowEqual} from 'react-redux';

import {Pressable} from '../kit/Pressable';
import {OverlayPortal} from './OverlayPortal';
import {useColours} from '../theme/useColours';
import {Backdrop} from './Backdrop';
import {menuPlace, ROW_HEIGHT} from './menuPlace';

interface FieldMenuProps {
  /** The field at which the menu opens. */
  anchor: RefObject<View | null>;
  /** With it, a tap beside the menu closes it and reaches nothing else. */
  onClose?: () => void;
  children: ReactNode;
}

/** Nothing tells the menu when the keyboard or a scrolling page moves its field, so it looks that often. */
const FOLLOW_EVERY = 100;

/** The list of proposals at a field, above everything else on the screen. The keyboard stays open. */
export const FieldMenu = (props: FieldMenuProps) => (
  <OverlayPortal>
    <MenuLayer {...props} />
  </OverlayPortal>
);

export function MenuItem({onPress, children}: {onPress: () => void; children: ReactNode}) {
  const {assist_line} = useColours();
  return (
    <Pressable
      role="menuitem"
      onPress={onPress}
      style={({pressed}) => [styles.row, pressed && {backgroundColor: assist_line}]}>
      {children}
    </Pressable>
  );
}

const measure = (view: View | null, take: (box: LayoutRectangle) => void) =>
  view?.measureInWindow((x, y, width, height) => take({x, y, width, height}));

function MenuLayer({anchor, onClose, children}: FieldMenuProps) {
  const colours = useColours();
  const layer = useRef<View>(null);
  const [place, setPlace] = useState<ReturnType<typeof menuPlace>>();
  useLayoutEffect(() => {
    const follow = () =>
      measure(layer.current, (room) =>
        measure(anchor.current, (field) => {
          const next = menuPlace(field, room, Keyboard.isVisible() ? Keyboard.metrics()?.screenY : undefined);
          setPlace((last) => (shallowEqual(last, next) ? last : next));
        }),
      );
    follow();
    const timer = setInterval(follow, FOLLOW_EVERY);
    return () => clearInterval(timer);
  }, [anchor]);

  const look = {backgroundColor: colours.block, borderColor: colours.assist_line};
  return (
    <View ref={layer} collapsable={false} style={styles.layer}>
      {onClose && <Backdrop onPress={onClose} />}
      <View {...keepsFocus} role="menu" style={[styles.menu, place ?? styles.unplaced, look]}>
        <ScrollView keyboardShouldPersistTaps="always">{children}</ScrollView>
      </View>
    </View>
  );
}

/** A browser moves the focus at the press, which would close the menu before the release chooses a row. */
const keepsFocus =
  Platform.OS === 'web' ? {onMouseDown: (event: {preventDefault(): void}) => event.preventDefault()} : {};

const styles = StyleSheet.create({
  layer: {...StyleSheet.absoluteFill, pointerEvents: 'box-none'},
  menu: {
    position: 'absolute',
    borderRadius: 6,
    borderWidth: StyleSheet.hairlineWidth,
    overflow: 'hidden',
    boxShadow: '0 6px 16px rgba(0, 0, 0, 0.25)',
  },
  unplaced: {opacity: 0},
  row: {minHeight: ROW_HEIGHT, paddingHorizontal: 12, flexDirection: 'row', alignItems: 'center', gap: 8},
});

import {useLayoutEffect, useRef, useState, type ReactNode, type RefObject} from 'react';
import {Platform, Pressable, ScrollView, StyleSheet, View} from 'react-native';

import {OverlayPortal} from '../ui/overlay/OverlayPortal';
import {useColours} from '../ui/theme/useColours';

export interface FieldMenuItem {
  key: string;
  label: ReactNode;
  onPress: () => void;
}

interface FieldMenuProps {
  /** The field under which the menu opens. */
  anchor: RefObject<View | null>;
  items: FieldMenuItem[];
}

interface Place {
  left: number;
  top: number;
  width: number;
}

const ROW_HEIGHT = 44;
const ROWS_SHOWN = 5.5;

/** The list of proposals under a field, above everything else on the screen. The keyboard stays open. */
export const FieldMenu = (props: FieldMenuProps) => (
  <OverlayPortal>
    <MenuLayer {...props} />
  </OverlayPortal>
);

function MenuLayer({anchor, items}: FieldMenuProps) {
  const colours = useColours();
  const layer = useRef<View>(null);
  const [place, setPlace] = useState<Place>();
  useLayoutEffect(() => {
    // In a wide window the app is a column: the field's place counts from the column's edge.
    layer.current?.measureInWindow((layerX, layerY) =>
      anchor.current?.measureInWindow((x, y, width, height) =>
        setPlace({left: x - layerX, top: y - layerY + height + 4, width}),
      ),
    );
  }, [anchor]);
  return (
    <View ref={layer} style={styles.layer}>
      <View
        {...keepsFocus}
        role="menu"
        style={[styles.menu, place ?? styles.unplaced, {backgroundColor: colours.block, borderColor: colours.assist_line}]}>
        <ScrollView keyboardShouldPersistTaps="always" style={{maxHeight: ROW_HEIGHT * ROWS_SHOWN}}>
          {items.map(({key, label, onPress}) => (
            <Pressable
              key={key}
              role="menuitem"
              onPress={onPress}
              style={({pressed}) => [styles.row, pressed && {backgroundColor: colours.assist_line}]}>
              {label}
            </Pressable>
          ))}
        </ScrollView>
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

/*
 * Draws a picker's wheels and keeps the chosen row of each one as state. A turn comes in from a
 * Wheel, is translated into values and offered to `onSelect`, whose answer may move the wheels
 * again; the new rows then go back down to the wheels. Confirming hands over the rows held at that
 * moment. Closing is left to the owner, as the panel doesn't remove itself.
 */
import {useState} from 'react';
import {Animated, StyleSheet, View} from 'react-native';

import {useSafeAreaInsets} from '../../platform/safeArea';
import {Touchable} from '../kit/Touchable';
import {Backdrop} from '../overlay/Backdrop';
import {DialogView} from '../overlay/DialogView';
import {useEntrance} from '../overlay/motion';
import {Text} from '../Text';
import type {PickerColour} from '../theme/colourTables';
import {useColours} from '../theme/useColours';
import {ROW_HEIGHT, Wheel, WHEEL_HEIGHT} from './Wheel';
import {pickedRows, rowsOf, wheelsOf} from './wheelData';
import type {PickedRows, PickerData, WheelValue} from './wheelData';

export interface WheelPanelProps {
  data: PickerData;
  /**
   * Read for the first drawing; a later change of this prop doesn't move the wheels.
   */
  selectedValue?: WheelValue[];
  title?: string;
  loop: boolean;
  /** Empty texts leave the buttons out. */
  confirmText: string;
  cancelText: string;
  /**
   * Reached through the confirm button alone, so with an empty `confirmText` the choice is told by
   * `onSelect`.
   */
  onConfirm: (picked: PickedRows) => void;
  onCancel: () => void;
  /** A wheel has turned; an answer moves the wheels to its values. */
  onSelect?: (picked: PickedRows) => WheelValue[] | void;
}

/**
 * The least height of the bar, which a title of two lines may exceed. It also counts in the
 * distance that the panel slides.
 */
const BAR_HEIGHT = 44;

const rgba = ([red, green, blue, opacity]: PickerColour) => `rgba(${red}, ${green}, ${blue}, ${opacity})`;

/** A dimming mask with wheels at the lower edge. A tap on the mask cancels. */
export function WheelPanel(props: WheelPanelProps) {
  const {data, title = '', loop, confirmText, cancelText, onConfirm, onCancel, onSelect} = props;
  // Holds row numbers, not values. When drawn, a row past the end of its wheel becomes the last
  // one: row 30 on a wheel of 28 gives 27, and a missing row gives 0.
  const [rows, setRows] = useState(() => rowsOf(data, props.selectedValue));
  const colours = useColours();
  const {bottom} = useSafeAreaInsets();
  const entrance = useEntrance(250);

  // Replaces the row of one wheel and keeps the others. `onSelect` hears of the turn before the
  // state changes, so its answer replaces the turned rows in the same step.
  const turned = (wheel: number, row: number) => {
    const {pickedIndex} = pickedRows(
      data,
      rows.map((old, at) => (at === wheel ? row : old)),
    );
    const moved = onSelect?.(pickedRows(data, pickedIndex));
    // An answer may lead back to the row held before, as when 29 February becomes 28 again. The
    // Wheel then gets its old index and returns to it by itself.
    setRows(moved ? rowsOf(data, moved) : pickedIndex);
  };
  // Gives false for an empty text, which React draws as nothing, and the title takes up the room.
  const button = (text: string, colour: PickerColour, onPress: () => void) =>
    text !== '' && (
      <Touchable onPress={onPress} style={styles.button}>
        <Text style={[styles.buttonText, {color: rgba(colour)}]}>{text}</Text>
      </Touchable>
    );
  // Starts below the screen's edge by the height of bar, wheels and safe area: 44 + 238 + 34 = 316
  // where the inset is 34.
  const translateY = entrance.interpolate({inputRange: [0, 1], outputRange: [BAR_HEIGHT + WHEEL_HEIGHT + bottom, 0]});
  return (
    <DialogView label={title || undefined} style={styles.screen}>
      <Backdrop color="rgba(0, 0, 0, 0.3)" onPress={onCancel} />
      <Animated.View style={{transform: [{translateY}]}}>
        <View style={[styles.bar, {backgroundColor: rgba(colours.picker_tool_bar_bg)}]}>
          {button(cancelText, colours.picker_cancel_btnColor, onCancel)}
          <Text numberOfLines={2} style={[styles.title, {color: rgba(colours.picker_title_color)}]}>
            {title}
          </Text>
          {button(confirmText, colours.picker_confirm_btnColor, () => onConfirm(pickedRows(data, rows)))}
        </View>
        <View style={[styles.wheels, {backgroundColor: rgba(colours.picker_bg), paddingBottom: bottom}]}>
          <View style={[styles.chosen, {backgroundColor: colours.block}]} />
          {wheelsOf(data, rows).map((wheel, at) => (
            <Wheel
              key={at}
              rows={wheel}
              index={Math.min(rows[at] ?? 0, wheel.length - 1)}
              loop={loop}
              color={rgba(colours.picker_font_color)}
              label={title}
              onPick={(row) => turned(at, row)}
            />
          ))}
        </View>
      </Animated.View>
    </DialogView>
  );
}

/**
 * The `chosen` band lies behind the middle row: (238 - 34) / 2 puts it 102 below the top of the
 * wheels. It is positioned absolutely, so its 12 at the sides repeats the padding of `wheels`, and
 * the two have to change together.
 */
const styles = StyleSheet.create({
  screen: {flex: 1, justifyContent: 'flex-end', overflow: 'hidden'},
  bar: {flexDirection: 'row', alignItems: 'center', minHeight: BAR_HEIGHT},
  button: {minWidth: 72, minHeight: 44, paddingHorizontal: 16, justifyContent: 'center', alignItems: 'center'},
  buttonText: {fontSize: 14},
  title: {flex: 1, fontSize: 14, textAlign: 'center'},
  // A date and its time read from the left in every language.
  wheels: {direction: 'ltr', flexDirection: 'row', paddingHorizontal: 12},
  chosen: {
    position: 'absolute',
    left: 12,
    right: 12,
    top: (WHEEL_HEIGHT - ROW_HEIGHT) / 2,
    height: ROW_HEIGHT,
    borderRadius: 8,
  },
});

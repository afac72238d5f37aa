/*
 * Draws a pressable row from the sheet's shared `config` and its own `index`, which picks its
 * icon, colour and extra content. The row holds no state: whether it is selected comes from the
 * owner, and a press goes back through `onPress`. The cancel row gets the same `config` but shows
 * no icon, check mark or extra content.
 */
import {StyleSheet, View} from 'react-native';

import type {ActionSheetConfig, CloseSheet} from '../ActionSheet';
import {chosenState} from '../browserInput';
import {VectorIcon} from '../images/VectorIcon';
import {Pressable} from '../kit/Pressable';
import {Text} from '../Text';
import {useColours} from '../theme/useColours';

interface SheetRowProps {
  text: string;
  index: number;
  config: ActionSheetConfig;
  isCancel: boolean;
  isFirst: boolean;
  selected: boolean;
  onPress: () => void;
  close: CloseSheet;
}

/** One row of an action sheet. */
export function SheetRow({text, index, config, isCancel, isFirst, selected, onPress, close}: SheetRowProps) {
  const colours = useColours();
  // A custom icon replaces the built-in check mark and is drawn for unselected rows too, which is
  // why it receives `selected`. Such rows start at 35% from the left, so their icons line up
  // whatever the length of the text.
  const drawsIcon = typeof config.renderSelectIcon === 'function' && !isCancel;
  return (
    <Pressable
      role="button"
      {...chosenState(selected)}
      onPress={onPress}
      style={({pressed}) => [
        styles.row,
        isCancel && styles.cancelRow,
        isFirst && styles.firstRow,
        {backgroundColor: pressed ? colours.assist_line : colours.background},
      ]}>
      <View style={[styles.content, drawsIcon && styles.fromThird, config.itemWrapperStyle]}>
        {drawsIcon && config.renderSelectIcon!(index, selected)}
        {selected && !isCancel && !drawsIcon && (
          <VectorIcon iconProp={{source: 'checkbox-marked-circle', size: 18, color: colours.primary}} />
        )}
        <Text numberOfLines={2} style={[styles.text, textStyle()]}>
          {text}
        </Text>
        {!isCancel && config.renderExtraContent?.(index, close)}
      </View>
    </Pressable>
  );

  // The first match wins: a selected destructive row stays red and isn't bold, and the cancel row
  // ignores both states. In the last line `||` lets an empty colour string fall back to the
  // theme's colour as well.
  function textStyle() {
    if (isCancel) return [styles.bold, {color: colours.searchfor}];
    if (index === config.destructiveButtonIndex) return {color: '#d11f1f'};
    if (selected) return [styles.bold, {color: config.selectTextColor ?? colours.searchfor}];
    return {color: config.colorsValues?.[index] || colours.lv1_title};
  }
}

const styles = StyleSheet.create({
  row: {minHeight: 45, justifyContent: 'center', paddingHorizontal: 16},
  cancelRow: {height: 72, justifyContent: 'flex-end', paddingBottom: 20},
  firstRow: {borderTopLeftRadius: 8, borderTopRightRadius: 8},
  content: {flexDirection: 'row', alignItems: 'center', justifyContent: 'center', gap: 6},
  fromThird: {justifyContent: 'flex-start', paddingLeft: '35%'},
  text: {fontSize: 14, textAlign: 'center', flexShrink: 1},
  bold: {fontWeight: 'bold'},
});

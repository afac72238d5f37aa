/** What the panels of the chart screen are built of. */
import type {ReactNode} from 'react';
import {StyleSheet, View} from 'react-native';

import {LANAGER_STR} from '../../i18n/lookup';
import {ScrollView} from '../../ui/kit/ScrollView';
import {Touchable} from '../../ui/kit/Touchable';
import {Text} from '../../ui/Text';
import {useColours} from '../../ui/theme/useColours';

/** A scrolling area above a cancel button. */
export function PanelFrame({onCancel, children}: {onCancel: () => void; children: ReactNode}) {
  const {block, lv1_title} = useColours();
  return (
    <View style={styles.frame}>
      <ScrollView contentContainerStyle={styles.content}>{children}</ScrollView>
      <Touchable onPress={onCancel} style={[styles.cancel, {borderTopColor: block}]}>
        <Text style={[styles.cancelText, {color: lv1_title}]}>{LANAGER_STR('common_cancel')}</Text>
      </Touchable>
    </View>
  );
}

/**
 * One button of `Choices`, which keeps no state: the caller works out what is selected and passes
 * new choices after a press.
 */
export interface Choice {
  /**
   * Also the button's React key, so labels within one list must differ.
   */
  label: string;
  /**
   * Nothing limits this to one button; none may be selected, as when a level has no study.
   */
  isSelected: boolean;
  /**
   * Called for a selected button too, so the caller decides whether a second press does anything.
   */
  onPress: () => void;
}

/** Buttons in wrapped rows. */
export function Choices({choices, columns}: {choices: Choice[]; columns: number}) {
  const colours = useColours();
  // Comes after `styles.choice` in the style list, so its border of 1.4 replaces the one of 1. The
  // height is fixed, so selecting a button moves nothing.
  const selected = {borderWidth: 1.4, borderColor: colours.primary, backgroundColor: colours.chart_type_bgcolor};
  return (
    <View style={styles.choices}>
      {choices.map(({label, isSelected, onPress}) => (
        <View key={label} style={[styles.cell, {width: `${100 / columns}%`}]}>
          <Touchable
            aria-selected={isSelected}
            hitSlop={4}
            onPress={onPress}
            style={[styles.choice, isSelected ? selected : {borderColor: colours.assist_line}]}>
            <Text
              numberOfLines={1}
              style={[styles.label, isSelected ? [styles.bold, {color: colours.primary}] : {color: colours.lv1_title}]}>
              {label}
            </Text>
          </Touchable>
        </View>
      ))}
    </View>
  );
}

/**
 * The margin of -4 takes back the cells' padding at the outer edge, which leaves 8 between buttons
 * and none around them. A button 36 high with a `hitSlop` of 4 on both sides can be touched over
 * 44, and the cell's padding has just the room for it.
 */
const styles = StyleSheet.create({
  frame: {flex: 1},
  content: {padding: 16, gap: 10},
  cancel: {minHeight: 58, alignItems: 'center', justifyContent: 'center', borderTopWidth: 8},
  cancelText: {fontSize: 16},
  choices: {flexDirection: 'row', flexWrap: 'wrap', margin: -4},
  cell: {padding: 4},
  choice: {height: 36, alignItems: 'center', justifyContent: 'center', borderRadius: 6, borderWidth: 1},
  label: {fontSize: 13},
  bold: {fontWeight: 'bold'},
});

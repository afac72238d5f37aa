/*
 * Draws the bar with which a selection is steered: a checkbox for all rows, a way out, and the
 * button that opens the menu. It holds no state; the parent passes in the mark, the count and the
 * waiting sign, and gets each tap back through a callback.
 */
import {StyleSheet, View} from 'react-native';

import {isNarrow} from '../core/helpers/screen';
import {LANAGER_STR} from '../i18n/lookup';
import {getImgByName} from '../ui/images/getImgByName';
import {Picture} from '../ui/images/Picture';
import {KitActivityIndicator} from '../ui/kit/ActivityIndicator';
import {MainButton} from '../ui/kit/MainButton';
import {Touchable} from '../ui/kit/Touchable';
import {Text} from '../ui/Text';
import {useColours} from '../ui/theme/useColours';

interface SelectionBarProps {
  /** Whether none, some or all are selected. */
  mark: 0 | 1 | 2;
  /** How many are selected, where that is told. */
  count?: number;
  onToggleAll: () => void;
  onQuit: () => void;
  onOpenMenu: () => void;
  /** What was chosen in the menu waits for an answer. */
  isWaiting?: boolean;
}

/**
 * Indexed by mark, so the order has to stay none, some, all. A mark of 1 shows 'toggleOn' and is
 * announced as 'mixed'.
 */
const MARKS = ['radioUncheck', 'toggleOn', 'radioAllCheck'] as const;

/** Below the list while bots are being selected. */
export function SelectionBar({mark, count, onToggleAll, onQuit, onOpenMenu, isWaiting}: SelectionBarProps) {
  const colours = useColours();
  const label = [styles.label, {color: colours.lv1_title}];
  // A count of 0 is still written, as "(0)"; only an undefined one leaves the brackets out. While
  // waiting, a spinner replaces the menu button's text, and the aria-label keeps the button's
  // name.
  return (
    <View style={[styles.bar, {backgroundColor: colours.block}]}>
      <Touchable
        role="checkbox"
        aria-checked={mark === 1 ? 'mixed' : mark === 2}
        onPress={onToggleAll}
        style={styles.control}>
        <Picture source={getImgByName(MARKS[mark])} style={styles.icon} />
        <Text style={label}>{LANAGER_STR('common_all') + (count === undefined ? '' : `(${count})`)}</Text>
      </Touchable>
      <Touchable onPress={onQuit} style={[styles.control, styles.whole]}>
        {!isNarrow && <Picture source={getImgByName('delete')} style={styles.icon} />}
        <Text style={label}>{LANAGER_STR('common_quit')}</Text>
      </Touchable>
      <MainButton aria-label={LANAGER_STR('trade_checkbox_use')} onPress={onOpenMenu} style={styles.menu}>
        {isWaiting ? <KitActivityIndicator color={colours.secondary} /> : LANAGER_STR('trade_checkbox_use')}
      </MainButton>
    </View>
  );
}

/**
 * The automatic start margin of the menu takes up the free room and so pushes the button to the
 * end of the bar. When room is short, the first control's label gives way, while the quit control
 * keeps its width.
 */
const styles = StyleSheet.create({
  bar: {
    height: 70,
    flexDirection: 'row',
    alignItems: 'center',
    paddingHorizontal: isNarrow ? 10 : 16,
    gap: isNarrow ? 10 : 16,
  },
  control: {flexShrink: 1, minHeight: 44, flexDirection: 'row', alignItems: 'center', gap: 6},
  // One word can't be divided.
  whole: {flexShrink: 0},
  label: {flexShrink: 1, fontSize: isNarrow ? 13 : 14},
  icon: {width: 20, height: 20},
  menu: {marginStart: 'auto', minWidth: 100, maxWidth: '40%'},
});

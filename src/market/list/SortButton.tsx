/*
 * Draws one pressable column title and keeps no state of its own. The owner passes the key in
 * force and two keys of the column; comparing them picks the text colour and the arrow, and a
 * press is merely handed back to the owner, who works out the next key.
 */
import {StyleSheet, type StyleProp, type ViewStyle} from 'react-native';

import {isNarrow} from '../../core/helpers/screen';
import {LANAGER_STR} from '../../i18n/lookup';
import type {TextKey} from '../../i18n/textKey';
import {SortArrows} from '../../ui/kit/SortArrows';
import {Touchable} from '../../ui/kit/Touchable';
import {Text} from '../../ui/Text';
import type {Colours} from '../../ui/theme/colours';

interface SortButtonProps {
  title: TextKey;
  /** Follows the title. */
  period?: TextKey;
  /** The column's sort keys: smallest first, largest first. */
  keys: readonly [number, number];
  /**
   * The key in force for the whole list. When it belongs to another column, neither arrow is
   * marked here.
   */
  sortType: number;
  colours: Colours;
  activeColour?: string;
  idleColour?: string;
  style?: StyleProp<ViewStyle>;
  /** Without it the column can't be sorted, and has no arrows. */
  onPress?: () => void;
}

/** The title of a column, with the arrows that tell its order. */
export function SortButton({title, keys, sortType, colours, activeColour, idleColour, ...props}: SortButtonProps) {
  const {period = '', style, onPress} = props;
  const [first, second] = keys;
  const isActive = sortType === first || sortType === second;
  const color = isActive ? (activeColour ?? colours.lv1_title) : (idleColour ?? colours.lv2_title);
  // An absent period is an empty string, which short-circuits the lookup and adds nothing to the
  // title.
  const label = LANAGER_STR(title) + (period && LANAGER_STR(period));
  // Without onPress the button is disabled, and aria-selected is undefined rather than false.
  return (
    <Touchable
      style={[styles.button, style]}
      aria-selected={onPress && isActive}
      hitSlop={REACH}
      disabled={!onPress}
      onPress={onPress}>
      <Text numberOfLines={1} style={[styles.title, {color}]}>
        {label}
      </Text>
      {onPress && <SortArrows isUp={sortType === second} isDown={sortType === first} />}
    </Touchable>
  );
}

/**
 * Extends the touch height of the 30 high button to 44, without making the header taller.
 */
const REACH = {top: 7, bottom: 7};

const styles = StyleSheet.create({
  button: {
    height: 30,
    flexShrink: 1,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'flex-end',
    gap: 3,
    paddingHorizontal: isNarrow ? 3 : 5,
  },
  title: {flexShrink: 1, fontSize: isNarrow ? 11 : 12},
});

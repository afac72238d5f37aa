/*
 * Draws a titled section of tags that wrap over several lines, with a button to empty it where the
 * caller passes `onClear`. A section without tags shows a short text in their place.
 */
import {StyleSheet, View} from 'react-native';

import {LANAGER_STR} from '../../i18n/lookup';
import type {TextKey} from '../../i18n/textKey';
import {Touchable} from '../../ui/kit/Touchable';
import {Text} from '../../ui/Text';
import {useColours} from '../../ui/theme/useColours';

interface SearchTagsProps {
  /** Key of the section's title. */
  title: TextKey;
  /**
   * Each text is also the React key of its tag, so the list must not hold duplicates. The order is
   * kept, and the first ones win when there are too many.
   */
  tags: string[];
  onPress: (tag: string) => void;
  /** Empties the section. */
  onClear?: () => void;
}

/**
 * Limits only what is drawn: of 30 earlier searches, newest first, the newest 11 appear and the
 * others stay stored.
 */
const SHOWN = 11;

/** Earlier searches or hot coins, each a tap away. */
export function SearchTags({title, tags, onPress, onClear}: SearchTagsProps) {
  const colours = useColours();
  return (
    <View style={styles.section}>
      <View style={styles.head}>
        <Text role="heading" style={[styles.title, {color: colours.lv1_title}]}>
          {LANAGER_STR(title)}
        </Text>
        {onClear && (
          <Touchable hitSlop={12} onPress={onClear}>
            <Text style={{color: colours.lv3_title}}>{LANAGER_STR('trade_bot_clear_history')}</Text>
          </Touchable>
        )}
      </View>
      <View style={styles.tags}>
        {tags.slice(0, SHOWN).map((tag) => (
          <Touchable
            key={tag}
            hitSlop={5}
            style={[styles.tag, {backgroundColor: colours.block}]}
            onPress={() => onPress(tag)}>
            <Text numberOfLines={1} style={{color: colours.lv2_title}}>
              {tag}
            </Text>
          </Touchable>
        ))}
        {tags.length === 0 && (
          <Text style={{color: colours.lv3_title}}>{LANAGER_STR('trade_bot_symbol_coming_soon')}</Text>
        )}
      </View>
    </View>
  );
}

/**
 * Tags are 10 apart and their touch areas reach out 5 on each side, so neighbours meet without
 * overlapping. A larger `hitSlop` needs a larger gap.
 */
const styles = StyleSheet.create({
  section: {paddingHorizontal: 16, paddingTop: 16, gap: 14},
  head: {flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between'},
  title: {fontSize: 15, fontWeight: 'bold'},
  tags: {flexDirection: 'row', flexWrap: 'wrap', gap: 10},
  tag: {height: 34, maxWidth: '100%', justifyContent: 'center', paddingHorizontal: 14, borderRadius: 17},
});

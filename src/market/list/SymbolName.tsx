import {StyleSheet, View} from 'react-native';

import {LANAGER_STR} from '../../i18n/lookup';
import {Text} from '../../ui/Text';
import {useColours} from '../../ui/theme/useColours';

interface SymbolNameProps {
  name: string;
  /** Follows the name in small letters. */
  unit: string;
  isFuture?: boolean;
}

/** The first line of a price row. Perpetual futures carry a badge. */
export function SymbolName({name, unit, isFuture}: SymbolNameProps) {
  const colours = useColours();
  return (
    <View style={styles.line}>
      <Text numberOfLines={1} style={[styles.name, {color: colours.lv1_title}]}>
        {name}
        <Text style={[styles.unit, {color: colours.lv3_title}]}>{unit}</Text>
      </Text>
      {isFuture && (
        <Text style={[styles.badge, {color: colours.lv2_title, backgroundColor: colours.block}]}>
          {LANAGER_STR('my_permanence')}
        </Text>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  // Where the room is short the badge wraps out of sight, and the name stays whole.
  line: {height: 20, flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: 4, overflow: 'hidden'},
  name: {maxWidth: '100%', fontSize: 15, lineHeight: 20, fontWeight: 'bold'},
  unit: {fontSize: 11, fontWeight: 'normal'},
  badge: {fontSize: 10, lineHeight: 14, paddingHorizontal: 3, borderRadius: 3, overflow: 'hidden'},
});

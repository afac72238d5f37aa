import {StyleSheet, View} from 'react-native';

import {Text} from '../../ui/Text';
import {useColours} from '../../ui/theme/useColours';

export interface Parameter {
  label: string;
  value: string;
}

/** A bot's parameters in three columns, each value under its name. Empty entries are left out. */
export function ParameterGrid({items}: {items: (Parameter | false | undefined)[]}) {
  const colours = useColours();
  return (
    <View style={styles.grid}>
      {items.map(
        (item) =>
          item && (
            <View key={item.label} style={styles.cell}>
              <Text numberOfLines={2} style={[styles.label, {color: colours.lv2_title}]}>
                {item.label}
              </Text>
              <Text style={[styles.value, {color: colours.lv1_title}]}>{item.value}</Text>
            </View>
          ),
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  grid: {flexDirection: 'row', flexWrap: 'wrap', rowGap: 14, paddingBottom: 10},
  cell: {width: '33.33%', paddingRight: 8, gap: 3},
  label: {fontSize: 12},
  value: {fontSize: 14, fontWeight: '500'},
});

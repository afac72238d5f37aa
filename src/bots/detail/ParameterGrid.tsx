/*
 * Lays out label and value pairs as wrapping cells of equal percentage width, with an optional
 * creation time on a full-width line after them. It keeps no state: the cells follow the order of
 * `items`, and the text colours come from the theme.
 */
import {StyleSheet, View} from 'react-native';

import {NIM_UTILSMANAGER} from '../../core/registry';
import {Text} from '../../ui/Text';
import {useColours} from '../../ui/theme/useColours';

export interface Parameter {
  /**
   * Also the React key of its cell, so two items of one grid must not share a label.
   */
  label: string;
  value: string;
}

interface ParameterGridProps {
  items: (Parameter | false | undefined)[];
  /** Long values need two columns. */
  columns?: 2 | 3;
  /** When the bot was made, in seconds. */
  createTime?: number;
}

/** A bot's parameters in columns, each value under its name. Empty entries are left out. */
export function ParameterGrid({items, columns = 3, createTime}: ParameterGridProps) {
  const colours = useColours();
  // Tested against undefined, so a `createTime` of 0 still gets its line.
  return (
    <View style={styles.grid}>
      {items.map(
        (item) =>
          item && (
            <View key={item.label} style={[styles.cell, {width: `${100 / columns}%`}]}>
              <Text numberOfLines={2} style={[styles.label, {color: colours.lv2_title}]}>
                {item.label}
              </Text>
              <Text style={[styles.value, {color: colours.lv1_title}]}>{item.value}</Text>
            </View>
          ),
      )}
      {createTime !== undefined && (
        <Text style={[styles.created, {color: colours.lv2_title}]}>{NIM_UTILSMANAGER.showBotCreatTimeStr(createTime)}</Text>
      )}
    </View>
  );
}

/**
 * Columns are set apart by padding inside each cell: a column gap would push the widths past 100%
 * and wrap the last cell.
 */
const styles = StyleSheet.create({
  grid: {flexDirection: 'row', flexWrap: 'wrap', rowGap: 14, paddingBottom: 10},
  cell: {paddingRight: 8, gap: 3},
  label: {fontSize: 12},
  value: {fontSize: 14, fontWeight: '500'},
  created: {width: '100%', fontSize: 12},
});

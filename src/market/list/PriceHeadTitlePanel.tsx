import {StyleSheet, View} from 'react-native';

import {coloursOf, type ThemeName} from '../../ui/theme/colours';
import {useThemeName} from '../../ui/theme/useColours';
import {headerColumns, randmSort, type HeaderColumn} from './headerColumns';
import {SortButton} from './SortButton';

interface PriceHeadTitleProps {
  pageType: string;
  /** The sort key in force, a value of `enumMarketPriceSort`. */
  sortType: number;
  /** Gets the new key after each press. */
  sortFun?: (key: number) => void;
  /** Above the compact list of a side menu. */
  isSmallMarket?: boolean;
  currentTheme?: ThemeName;
}

/** The column titles of a price list: each press moves a column to its next order. */
export function PriceHeadTitlePanel({pageType, sortType, sortFun, isSmallMarket, currentTheme}: PriceHeadTitleProps) {
  const theme = useThemeName();
  const colours = coloursOf(currentTheme ?? theme);
  const columns = headerColumns(pageType, isSmallMarket);
  if (!columns) return null;

  const draw = (column: HeaderColumn) => (
    <SortButton
      key={column.title}
      title={column.title}
      period={column.period}
      keys={column.keys}
      sortType={sortType}
      colours={colours}
      style={{minWidth: column.minWidth}}
      onPress={column.isFixed ? undefined : () => sortFun?.(randmSort(sortType, column.keys))}
    />
  );
  return (
    <View
      style={[
        styles.panel,
        isSmallMarket && styles.compact,
        {backgroundColor: colours.background, borderBottomColor: colours.assist_line},
      ]}>
      <View style={styles.group}>{columns.left.map(draw)}</View>
      <View style={[styles.group, styles.right]}>{columns.right.map(draw)}</View>
    </View>
  );
}

const styles = StyleSheet.create({
  panel: {
    height: 33,
    flexDirection: 'row',
    justifyContent: 'space-between',
    alignItems: 'center',
    paddingHorizontal: 10,
    borderBottomWidth: 1,
  },
  compact: {paddingHorizontal: 7},
  group: {flexDirection: 'row', flexShrink: 1},
  right: {justifyContent: 'flex-end'},
});

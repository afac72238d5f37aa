/*
 * Draws the four column titles of the board page as sort buttons. It keeps no state: the page
 * passes in the current key, and a press hands the next one back through onSort.
 */
import {StyleSheet, View} from 'react-native';

import {isNarrow} from '../../core/helpers/screen';
import {useColours} from '../../ui/theme/useColours';
import {enumMarketPriceSort as Key} from './boardSort';
import {randmSort} from '../list/headerColumns';
import {SortButton} from '../list/SortButton';

/**
 * The Down key stands first in each pair. In boardSort the names run opposite to the orders:
 * SymbolNameDown leads to ORDERS.symbolUp.
 */
const LEFT = [
  {title: 'common_symbol_name', keys: [Key.SymbolNameDown, Key.SymbolNameUp]},
  {title: 'marke_24h_volume', keys: [Key.VOLUME_TRADINGDOWN, Key.VOLUME_TRADINGUP]},
] as const;
const PRICE = {title: 'trade_latest_price', keys: [Key.NewPriceDown, Key.NewPriceUp]} as const;
const CHANGE = {title: 'home_marke_24h_updown', keys: [Key.OneDayDown, Key.OneDayUp]} as const;

interface BoardSortBarProps {
  sortType: number;
  onSort: (key: number) => void;
}

/** The column titles of the board page. */
export function BoardSortBar({sortType, onSort}: BoardSortBarProps) {
  const colours = useColours();
  // The title is a text key and also serves as the React key, so titles must differ within LEFT.
  const column = ({title, keys}: (typeof LEFT)[number] | typeof PRICE | typeof CHANGE) => (
    <SortButton
      key={title}
      title={title}
      keys={keys}
      sortType={sortType}
      colours={colours}
      activeColour={colours.lv2_title}
      idleColour={colours.lv3_title}
      onPress={() => onSort(randmSort(sortType, keys))}
    />
  );
  return (
    <View style={[styles.bar, {borderBottomColor: colours.assist_line}]}>
      <View style={styles.left}>{LEFT.map(column)}</View>
      <View style={styles.price}>{column(PRICE)}</View>
      <View style={styles.change}>{column(CHANGE)}</View>
    </View>
  );
}

/**
 * The change column has a fixed width and the others share the rest: a bar 355 wide leaves 355 -
 * 20 - 115 = 220, split 120 to 100.
 */
const styles = StyleSheet.create({
  bar: {flexDirection: 'row', paddingHorizontal: 10, borderBottomWidth: StyleSheet.hairlineWidth},
  left: {flex: 1.2, flexDirection: 'row'},
  price: {flex: 1, alignItems: 'flex-end'},
  change: {width: isNarrow ? 80 : 115, alignItems: 'flex-end'},
});

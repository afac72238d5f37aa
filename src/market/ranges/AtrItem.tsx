/*
 * Draws one row of a range tab, redrawn from the feed as its figures change. The row is read by
 * its id from the list's feed, and the list's `hasLevels` decides whether the right side shows the
 * two levels with the place in the range, or the price with the average range. A slash in the
 * symbol marks a pair, whose amounts are in its second coin; everything else is in dollars.
 */
import {StyleSheet, View} from 'react-native';

import {isNarrow} from '../../core/helpers/screen';
import {UtilsEx} from '../../core/helpers/UtilsEx';
import {NIM_COMMONMANAGER} from '../../core/registry';
import {LANAGER_STR} from '../../i18n/lookup';
import type {TextKey} from '../../i18n/textKey';
import {Button} from '../../ui/kit/Button';
import {useRow} from '../../ui/live/RowFeed';
import {Text} from '../../ui/Text';
import {useColours} from '../../ui/theme/useColours';
import {CoinLogos} from '../list/CoinLogos';
import {dollarPrice, pairPrice, symbolName} from '../list/priceTexts';
import {RANGE_ROW_HEIGHT} from './RangeList';
import type {RangeList, RangeRow} from './RangeList';

interface AtrItemProps {
  list: RangeList;
  id: string;
  /** The colour convention: another one redraws the row. */
  currRedGreen: number;
  /** Gets the coin with "USDT", or the pair. */
  onPress: (symbol: string) => void;
}

/**
 * Keyed by the row's `e`. A number outside -1 to 1 finds no key, and the place is then left blank.
 */
const PLACES: Partial<Record<number, TextKey>> = {
  [-1]: 'market_range_bottom',
  0: 'market_range_middle',
  1: 'market_range_top',
};

/** "$5.000", "0.054 BTC" */
const levelText = (symbol: string, value: number): string => {
  const amount = UtilsEx.converToValidFixed(value, 3, true);
  // "ETH/BTC" splits into "ETH" and "BTC", so the amount gets " BTC" behind it. "BTCUSDT" has no
  // slash, which leaves `unit` undefined and puts the dollar sign in front.
  const [, unit] = symbol.split('/');
  return unit ? `${amount} ${unit}` : `${LANAGER_STR('common_dollar_symbol')}${amount}`;
};

/** A coin or a pair with its figures of 7 days. */
export function AtrItem({list, id, onPress}: AtrItemProps) {
  const colours = useColours();
  // The whole record is selected because the name and the two layouts between them use all of its
  // fields.
  const row = useRow(list.feed, id, (record) => record);
  const symbol = row.s.toUpperCase();
  return (
    <Button style={styles.row} onPress={() => onPress(symbol)}>
      <CoinLogos symbol={symbol} />
      <View style={styles.names}>
        <Text numberOfLines={1} style={[styles.name, {color: colours.lv1_title}]}>
          {symbolName(symbol)}
          {!list.isOfPairs && <Text style={[styles.unit, {color: colours.lv3_title}]}> USDT</Text>}
        </Text>
        {list.hasLevels && (
          <Text numberOfLines={1} style={[styles.small, {color: colours.lv2_title}]}>
            {levelText(symbol, row.p)}
          </Text>
        )}
      </View>
      {list.hasLevels ? <Levels row={row} symbol={symbol} /> : <MeanRange row={row} symbol={symbol} />}
    </Button>
  );
}

/**
 * These are functions so that the colour is looked up at each draw; a constant would keep the
 * convention in force when the module was loaded.
 */
const rise = () => NIM_COMMONMANAGER.getUpDownColor(1);
const fall = () => NIM_COMMONMANAGER.getUpDownColor(-1);

interface FiguresProps {
  row: RangeRow;
  symbol: string;
}

/**
 * Only an `e` of -1 gives the falling colour; 0 and 1 both count as rising. An `a` of 2 reads
 * "2.00%".
 */
function MeanRange({row: {p, a, e}, symbol}: FiguresProps) {
  const colours = useColours();
  const price = symbol.includes('/') ? pairPrice(symbol, p) : dollarPrice(p);
  return (
    <>
      <Text numberOfLines={1} style={[styles.figure, {color: e > -1 ? rise() : fall()}]}>
        {price}
      </Text>
      <Text style={[styles.last, {color: colours.lv1_title}]}>{`${a.toFixed(2)}%`}</Text>
    </>
  );
}

function Levels({row: {r, u, e}, symbol}: FiguresProps) {
  const colours = useColours();
  // The middle has `e` 0 but a non-empty key, so the check on `place` below still shows its text.
  const place = PLACES[e];
  return (
    <>
      <View>
        <Text style={[styles.level, {color: rise()}]}>{levelText(symbol, r)}</Text>
        <Text style={[styles.level, {color: fall()}]}>{levelText(symbol, u)}</Text>
      </View>
      <Text style={[styles.last, {color: colours.lv1_title}]}>{place && LANAGER_STR(place)}</Text>
    </>
  );
}

/** The smallest phones have to show the names of pairs beside long prices. */
const fontSize = isNarrow ? 13 : 15;

/**
 * The row's height has to stay `RANGE_ROW_HEIGHT`, since the page reckons the height of the list
 * from it.
 */
const styles = StyleSheet.create({
  row: {height: RANGE_ROW_HEIGHT, flexDirection: 'row', alignItems: 'center', gap: 8, paddingHorizontal: 15},
  names: {flex: 1},
  name: {fontSize, fontWeight: 'bold'},
  unit: {fontSize: 11, fontWeight: 'normal'},
  small: {fontSize: 11},
  figure: {fontSize, fontWeight: 'bold', textAlign: 'right'},
  level: {fontSize: 12, fontWeight: 'bold', textAlign: 'right'},
  last: {minWidth: isNarrow ? 46 : 72, fontSize: 14, textAlign: 'right'},
});

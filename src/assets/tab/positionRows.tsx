/*
 * Draws a single holding or futures position as a row of the lists. The figures come ready written
 * from positionTexts, and the rows add the logo, the layout and the colours. Both kinds share one
 * row style, whose height the list relies on for its offsets.
 */
import {StyleSheet, View} from 'react-native';

import {NIM_COMMONMANAGER} from '../../core/registry';
import {useAppSelector} from '../../core/store/hooks';
import {LANAGER_STR} from '../../i18n/lookup';
import type {Position} from '../../net/positions';
import {CoinLogo} from '../../ui/images/CoinLogo';
import {useColourRule} from '../../ui/screenState';
import {Text} from '../../ui/Text';
import {useColours} from '../../ui/theme/useColours';
import {coinOf, holdingTexts, positionTexts} from './positionTexts';

/**
 * HoldingsPage multiplies this to find where a row starts. A margin around the row would add to
 * its real height and shift the rows after it away from their offsets.
 */
export const ROW_HEIGHT = 90;

/** A coin on the spot account. */
export function HoldingRow({position}: {position: Position}) {
  const colours = useColours();
  // A spot symbol is already the coin, such as "BTC", and is shown as it stands. A futures symbol
  // is a pair such as "BTCUSDT" and goes through coinOf.
  const {quantity, worth} = holdingTexts(position);
  return (
    <View role="article" style={styles.row}>
      <CoinLogo coin={position.symbol} size={32} />
      <Text style={[styles.name, {color: colours.lv1_title}]}>{position.symbol}</Text>
      <View style={styles.figures}>
        <Text style={[styles.first, {color: colours.lv1_title}]}>{quantity}</Text>
        <Text style={[styles.second, {color: colours.lv2_title}]}>{worth}</Text>
      </View>
    </View>
  );
}

/** A futures position. Long is green and short red, whichever colour the user gives to a rise. */
export function PositionRow({position}: {position: Position}) {
  const colours = useColours();
  // Called without using a result. getUpDownColor below is a plain call and cannot make the row
  // render again by itself.
  useColourRule();
  const symbolUnit = useAppSelector((state) => state.common.symbolUnit);
  // Profit here is the written text; the colour is chosen from the number in position.profit.
  const {leverage, size, profit} = positionTexts(position);
  // Every side other than exactly "LONG" is drawn as a short.
  const isLong = position.side === 'LONG';
  const tag = isLong
    ? {color: colours.mode_bgcolor, backgroundColor: colours.typelabel_bgcolor}
    : {color: colours.mode2_bgcolor, backgroundColor: colours.type2label_bgcolor};
  return (
    <View role="article" style={styles.row}>
      <CoinLogo coin={coinOf(position)} size={32} />
      <View style={styles.pair}>
        <Text style={[styles.name, {color: colours.lv1_title}]}>{`${coinOf(position)}/${symbolUnit}`}</Text>
        <View style={styles.terms}>
          <Text style={[styles.tag, tag]}>{LANAGER_STR(isLong ? 'trade_future_side_0' : 'trade_future_side_1')}</Text>
          <Text style={[styles.second, {color: colours.lv2_title}]}>{leverage}</Text>
        </View>
      </View>
      <View style={styles.figures}>
        <Text style={[styles.first, {color: colours.lv1_title}]}>{size}</Text>
        <Text style={[styles.second, {color: NIM_COMMONMANAGER.getUpDownColor(position.profit)}]}>{profit}</Text>
      </View>
    </View>
  );
}

/**
 * Both columns come to 44, 20 + 6 + 18, so their two lines stand level within the row. The tag
 * hides its overflow because iOS otherwise doesn't clip a text's background to the round corners.
 */
const styles = StyleSheet.create({
  row: {height: ROW_HEIGHT, flexDirection: 'row', alignItems: 'center', gap: 10},
  name: {fontSize: 15, lineHeight: 20, fontWeight: 'bold'},
  pair: {gap: 6},
  terms: {flexDirection: 'row', alignItems: 'center', gap: 6},
  tag: {fontSize: 11, lineHeight: 18, paddingHorizontal: 6, borderRadius: 3, overflow: 'hidden'},
  figures: {flex: 1, alignItems: 'flex-end', gap: 6},
  first: {fontSize: 14, lineHeight: 20, textAlign: 'right'},
  second: {fontSize: 13, lineHeight: 18},
});

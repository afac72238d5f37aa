/*
 * Draws the name of a symbol or pair, with its unit and futures label in small print and its board
 * on a second line when it has one. It doesn't subscribe to the feed and shows the record it is
 * given.
 */
import {StyleSheet, View} from 'react-native';

import {useAppSelector} from '../core/store/hooks';
import {getSymbolUnit} from '../core/store/slices/common';
import {LANAGER_STR} from '../i18n/lookup';
import {Text} from '../ui/Text';
import {useColours} from '../ui/theme/useColours';
import {boardName, symbolName} from './priceTexts';
import type {VOMarketPrice} from './VOMarketPrice';

/** "BTC/USDT" or a pair, with the board of the symbol below. */
export function NameBlock({record, isFuture}: {record: VOMarketPrice; isFuture?: boolean}) {
  const colours = useColours();
  const unit = useAppSelector(getSymbolUnit);
  const name = symbolName(record.s);
  // A missing ty gives NaN, which fails the test below just as 0 does, so no board line is drawn.
  // The comparison also keeps a bare 0 from being rendered outside a Text.
  const board = Number(record.ty);
  return (
    <View style={styles.block}>
      <Text numberOfLines={1} style={[styles.name, {color: colours.lv1_title}]}>
        {name}
        <Text style={[styles.small, {color: colours.lv3_title}]}>
          {name === record.s ? '' : `/${unit}`}
          {isFuture ? ` ${LANAGER_STR('my_permanence')}` : ''}
        </Text>
      </Text>
      {board > 0 && (
        <Text numberOfLines={1} style={[styles.small, styles.board, {color: colours.lv3_title}]}>
          {boardName(board)}
        </Text>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  block: {flex: 1},
  name: {fontSize: 15, fontWeight: 'bold'},
  small: {fontSize: 11, fontWeight: 'normal'},
  board: {marginTop: 3},
});

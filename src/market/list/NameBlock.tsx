/*
 * Draws the name cell of a price row: the symbol with its unit on one line and, for a record with
 * a board, the board's name below.
 */
import {StyleSheet, View} from 'react-native';

import {useAppSelector} from '../../core/store/hooks';
import {getSymbolUnit} from '../../core/store/slices/common';
import {Text} from '../../ui/Text';
import {useColours} from '../../ui/theme/useColours';
import {boardName, symbolName} from './priceTexts';
import {SymbolName} from './SymbolName';
import type {VOMarketPrice} from '../../model/VOMarketPrice';

/** "BTC/USDT" or a pair, with the board of the symbol below. */
export function NameBlock({record, isFuture}: {record: VOMarketPrice; isFuture?: boolean}) {
  const colours = useColours();
  const unit = useAppSelector(getSymbolUnit);
  // A symbol that symbolName hands back unchanged gets no unit; any other is followed by a slash
  // and the unit.
  const name = symbolName(record.s);
  // A missing ty becomes NaN, which fails the test above zero as 0 does, so no board line is
  // drawn.
  const board = Number(record.ty);
  return (
    <View style={styles.block}>
      <SymbolName name={name} unit={name === record.s ? '' : `/${unit}`} isFuture={isFuture} />
      {board > 0 && (
        <Text numberOfLines={1} style={[styles.board, {color: colours.lv3_title}]}>
          {boardName(board)}
        </Text>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  block: {flex: 1},
  board: {fontSize: 11, marginTop: 2},
});

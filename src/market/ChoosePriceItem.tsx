/*
 * Draws a row in one of two forms, chosen by `pageType`: a board heading that folds, or a single
 * line with logos, name, price and change. The heading keeps no state of its own: the parent holds
 * the open board in `currSelectboard` and is told of presses through `onMoreChange`. An open board
 * reads its records from `MarketState` while rendering and draws each as the same kind of line.
 */
import {memo} from 'react';
import {StyleSheet, View} from 'react-native';

import {MarketPricePageType} from '../core/tables/markets';
import {NIM_APPMODEL, NIM_COMMONMANAGER} from '../core/registry';
import {getImgByName} from '../ui/images/getImgByName';
import {Picture} from '../ui/images/Picture';
import {Touchable} from '../ui/kit/Touchable';
import {Text} from '../ui/Text';
import {useColours} from '../ui/theme/useColours';
import {CoinLogos} from './CoinLogos';
import {NameBlock} from './NameBlock';
import {isSameRow, ROW_HEIGHT, type PriceRowProps} from './priceRow';
import {boardName, changeText, dollarPrice, priceText, quoteCoin} from './priceTexts';

/** The compact price row of the symbol choosers and the search. */
export const ChoosePriceItem = memo(function ChoosePriceItem(props: PriceRowProps) {
  // `isSameRow` decides whether new props redraw the row, so a prop that this file begins to read
  // must be compared there too.
  return props.pageType === MarketPricePageType.AllBoard ? <FoldableBoard {...props} /> : <Line {...props} />;
}, isSameRow);

/**
 * Takes a long press on a line and does nothing with it.
 */
const ignore = () => {};

function Line({itemInfo, isFuture, onPress}: PriceRowProps) {
  const colours = useColours();
  // The test looks for USDT anywhere in the symbol. BTCUSDT gets the dollar form alone, while
  // ETHBTC gets its price, a space and the text of its quote coin.
  const price = itemInfo.s.includes('USDT')
    ? dollarPrice(itemInfo.c)
    : `${priceText(itemInfo.c)} ${quoteCoin(itemInfo.s)}`;
  return (
    <Touchable style={styles.row} onPress={() => onPress?.(itemInfo)} onLongPress={ignore}>
      <CoinLogos symbol={itemInfo.s} />
      <NameBlock record={itemInfo} isFuture={isFuture} />
      <View style={styles.figures}>
        <Text style={[styles.price, {color: colours.lv1_title}]}>{price}</Text>
        <Text style={[styles.change, {color: NIM_COMMONMANAGER.getUpDownColor(itemInfo.P)}]}>
          {changeText(itemInfo.P)}
        </Text>
      </View>
    </Touchable>
  );
}

/** A board that unfolds to its records. */
function FoldableBoard({itemInfo, currSelectboard, onMoreChange, onPress, isFuture}: PriceRowProps) {
  const colours = useColours();
  // One value names the open board, so opening another one folds this one.
  const isOpen = currSelectboard === itemInfo.board;
  // A folded board doesn't ask the market state for anything.
  const records = isOpen
    ? NIM_APPMODEL.MarketState.getCurrMakePrice(MarketPricePageType.Board, '', itemInfo.board)
    : [];
  // A press on an open board reports `undefined`, which stands for none open; on a folded one it
  // reports the board's record. The lines are keyed by symbol, so a symbol may occur only once
  // within a board.
  return (
    <View>
      <Touchable
        style={styles.row}
        aria-expanded={isOpen}
        onPress={() => onMoreChange?.(isOpen ? undefined : itemInfo)}>
        <Text style={[styles.board, {color: colours.lv1_title}]}>{boardName(itemInfo.board)}</Text>
        <Picture source={getImgByName(isOpen ? 'icon_message_down' : 'icon_message_up')} style={styles.arrow} />
      </Touchable>
      {records.map((record) => (
        <Line key={record.s} itemInfo={record} isFuture={isFuture} onPress={onPress} />
      ))}
    </View>
  );
}

/**
 * Heading and lines share the `row` style, so an open board with three records is four times
 * `ROW_HEIGHT` high.
 */
const styles = StyleSheet.create({
  row: {height: ROW_HEIGHT, flexDirection: 'row', alignItems: 'center', gap: 8, paddingHorizontal: 12},
  figures: {alignItems: 'flex-end'},
  price: {fontSize: 14, fontWeight: 'bold'},
  change: {fontSize: 11, marginTop: 3},
  board: {flex: 1, fontSize: 15, fontWeight: 'bold'},
  arrow: {width: 16, height: 16},
});

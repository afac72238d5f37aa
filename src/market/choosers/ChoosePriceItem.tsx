/*
 * Draws one row of a price list in its compact form: a symbol with price and change, or a board
 * heading that opens its own records beneath it. The row gets a feed and an id instead of a
 * record, and the figures read the feed themselves, so the row around them can stay as it is. An
 * open board builds a second feed from the market state and draws its records from that with the
 * same `Line`.
 */
import {memo, useEffect, useState} from 'react';
import {StyleSheet, View} from 'react-native';

import {MarketPricePageType} from '../../core/tables/markets';
import {NIM_APPMODEL} from '../../core/registry';
import {getImgByName} from '../../ui/images/getImgByName';
import {Picture} from '../../ui/images/Picture';
import {Touchable} from '../../ui/kit/Touchable';
import {useRow, useRowOrder} from '../../ui/live/RowFeed';
import {Text} from '../../ui/Text';
import {useColours} from '../../ui/theme/useColours';
import {CoinLogos} from '../list/CoinLogos';
import {Figure} from '../list/Figure';
import {NameBlock} from '../list/NameBlock';
import {PriceFeed} from '../list/PriceFeed';
import {ROW_HEIGHT, type PriceRowProps} from '../list/priceRow';
import {boardName, changeText, dollarPrice, pairPrice} from '../list/priceTexts';

/** The compact price row of the symbol choosers and the search. Only its figures are drawn at each delivery. */
export const ChoosePriceItem = memo(function ChoosePriceItem(props: PriceRowProps) {
  return props.pageType === MarketPricePageType.AllBoard ? <FoldableBoard {...props} /> : <Line {...props} />;
});

/** With a handler for long presses, letting go after one doesn't choose the symbol. */
const ignore = () => {};

/**
 * The handler reads the feed at the moment of the press, so it gets the record of that moment and
 * not the one from the last drawing.
 */
function Line({feed, id, isFuture, onPress}: PriceRowProps) {
  const colours = useColours();
  const record = feed.get(id);
  // "BTCUSDT" contains "USDT" and goes to `dollarPrice`; a symbol without it goes to `pairPrice`,
  // which needs the symbol as well.
  const price = (value: number) => (record.s.includes('USDT') ? dollarPrice(value) : pairPrice(record.s, value));
  return (
    <Touchable style={styles.row} onPress={() => onPress?.(feed.get(id))} onLongPress={ignore}>
      <CoinLogos symbol={record.s} />
      <NameBlock record={record} isFuture={isFuture} />
      <View style={styles.figures}>
        <Figure feed={feed} id={id} field="c" format={price} color={colours.lv1_title} />
        <Figure feed={feed} id={id} field="P" format={changeText} isSmall />
      </View>
    </Touchable>
  );
}

/** A board that unfolds to its records. */
function FoldableBoard({currSelectboard, ...props}: PriceRowProps) {
  const {feed, id, onMoreChange} = props;
  const colours = useColours();
  // Reads by `useRow`, as the feed skips rows that nothing reads.
  const board = useRow(feed, id, (title) => title.board);
  // The owner holds a single board name, so opening one board folds the one that was open;
  // pressing the open board reports undefined.
  const isOpen = currSelectboard === board;
  return (
    <View>
      <Touchable
        style={styles.row}
        aria-expanded={isOpen}
        onPress={() => onMoreChange?.(isOpen ? undefined : feed.get(id))}>
        <Text style={[styles.board, {color: colours.lv1_title}]}>{boardName(board)}</Text>
        <Picture source={getImgByName(isOpen ? 'icon_message_down' : 'icon_message_up')} style={styles.arrow} />
      </Touchable>
      {isOpen && <BoardLines {...props} />}
    </View>
  );
}

const pricesOfBoard = ({board}: {board: string}) =>
  NIM_APPMODEL.MarketState.getCurrMakePrice(MarketPricePageType.Board, '', board);

function BoardLines({feed, id, ...props}: PriceRowProps) {
  const title = useRow(feed, id, (record) => record);
  // The initialiser runs once, so this feed lasts as long as the board is open and already has its
  // records at the first drawing.
  const [lines] = useState(() => new PriceFeed(pricesOfBoard(title)));
  // Each delivery brings a new title record.
  useEffect(() => lines.show(pricesOfBoard(title)), [title, lines]);
  return useRowOrder(lines).map((line) => <Line key={line} {...props} feed={lines} id={line} />);
}

const styles = StyleSheet.create({
  row: {height: ROW_HEIGHT, flexDirection: 'row', alignItems: 'center', gap: 8, paddingHorizontal: 12},
  figures: {alignItems: 'flex-end'},
  board: {flex: 1, fontSize: 15, fontWeight: 'bold'},
  arrow: {width: 16, height: 16},
});

/*
 * Draws a full-width row in one of three layouts, chosen by the page type: a single symbol, a pair
 * from the hot list or a board with its leading coin. All three take their record from the feed by
 * id and share the long press that offers a change of favourite. Price and change are small
 * components that read the feed on their own, which is why a new delivery needn't redraw the whole
 * row. Presses pass the current record to the owner's handlers.
 */
import {memo, useRef, type Ref} from 'react';
import {StyleSheet, View} from 'react-native';

import {isNarrow, viewportWidth} from '../../core/helpers/screen';
import {useAppSelector} from '../../core/store/hooks';
import {getSymbolUnit} from '../../core/store/slices/common';
import {MarketPricePageType} from '../../core/tables/markets';
import {ALERT_BTN_TYPE} from '../../ui/Alert';
import {AlertEx} from '../../ui/AlertEx';
import {CoinLogo} from '../../ui/images/CoinLogo';
import {Button} from '../../ui/kit/Button';
import {Flash} from '../../ui/live/Flash';
import {LiveText} from '../../ui/live/LiveText';
import {useRow, type FeedRow} from '../../ui/live/RowFeed';
import {Text} from '../../ui/Text';
import {useColours} from '../../ui/theme/useColours';
import {useLongPress} from '../../ui/useLongPress';
import {CoinLogos} from './CoinLogos';
import {isFavourite} from '../prices/favourites';
import type {VOMarketPrice} from '../../model/VOMarketPrice';
import {Figure, trendColour} from './Figure';
import {NameBlock} from './NameBlock';
import {ROW_HEIGHT, type PriceRowProps} from './priceRow';
import {bareVolume, boardName, changeText, dollarPrice, pairPrice, symbolName, volumeText} from './priceTexts';
import {SymbolName} from './SymbolName';

/** The full-width price row of the market tabs and board pages. Only its figures are drawn at each delivery. */
export const MarkPriceItem = memo(function MarkPriceItem(props: PriceRowProps) {
  // The layouts are separate components because each calls different hooks; branching inside one
  // of them would break the fixed order of hooks.
  if (props.pageType === MarketPricePageType.AllBoard) return <BoardSummary {...props} />;
  if (props.pageType === MarketPricePageType.ConvergenceHot) return <HotPair {...props} />;
  return <SymbolRow {...props} />;
});

/** The bubble is drawn below the place that it is given. Lifted by its height, it points at its own row. */
const BUBBLE_HEIGHT = 43;

/** A long press offers to add or remove the favourite, in a bubble over the element of `place`. */
function useFavouriteTip({feed, id, onValueChange}: PriceRowProps) {
  // The caller must attach this ref to an element of its row. Until it is mounted there is nothing
  // to measure, and a long press does nothing.
  const place = useRef<View>(null);
  const offer = useLongPress(() => {
    // Measured at the press and not earlier, since scrolling moves the row within the window.
    place.current?.measureInWindow(async (x, y, width, height) => {
      const isCollection = isFavourite(feed.get(id));
      // A price box at y 300 gives a rectangle at y 257, with width and height unchanged.
      const rectangle = {x, y: y - BUBBLE_HEIGHT, width, height};
      const answer = await AlertEx.ShowAddFavrtTips({rectangle, isCollection});
      // The record is read again because a delivery may have come while the bubble was open. This
      // hook changes nothing itself: it leaves that to `onValueChange`, and any other answer is
      // dropped.
      if (answer === ALERT_BTN_TYPE.OK) onValueChange?.(feed.get(id));
    });
  });
  return {place, offer};
}

/** The list's head names the column. Cut at its end, "$37.60 billion" would lose what it is counted in. */
const shownVolume = isNarrow ? bareVolume : volumeText;

/**
 * The row has two press targets: the symbol side calls `onPressKLine` and the price side
 * `onPress`. A long press on either opens the same bubble, placed by the price box.
 */
function SymbolRow(props: PriceRowProps) {
  const {feed, id, isFuture, onPress, onPressKLine} = props;
  const colours = useColours();
  const unit = useAppSelector(getSymbolUnit);
  const {place, offer} = useFavouriteTip(props);
  // "BTCUSDT" becomes "BTC", which serves both the logo and the name; the unit beside the name
  // comes from the store instead.
  const coin = feed.get(id).s.replace('USDT', '');
  return (
    <View style={styles.row}>
      <Button style={styles.symbolSide} onPress={() => onPressKLine?.(feed.get(id))} {...offer}>
        <CoinLogo coin={coin} size={30} />
        <View style={styles.names}>
          <SymbolName name={coin} unit={` ${unit}`} isFuture={isFuture} />
          <Figure feed={feed} id={id} field="q" format={shownVolume} color={colours.lv3_title} isSmall />
        </View>
      </Button>
      <Button style={styles.priceSide} onPress={() => onPress?.(feed.get(id))} {...offer}>
        <Figures feed={feed} id={id} place={place} price={dollarPrice} />
      </Button>
    </View>
  );
}

function HotPair(props: PriceRowProps) {
  const {feed, id, onPress} = props;
  const {place, offer} = useFavouriteTip(props);
  // Logos, name and the price format use the record of this drawing, while the figures and the
  // press handler go back to the feed.
  const record = feed.get(id);
  return (
    <Button style={[styles.row, styles.pair]} onPress={() => onPress?.(feed.get(id))} {...offer}>
      <CoinLogos symbol={record.s} singleSize={32} />
      <NameBlock record={record} />
      <Figures feed={feed} id={id} place={place} price={(value) => pairPrice(record.s, value)} />
    </Button>
  );
}

/** A board with its leading coin. */
function BoardSummary(props: PriceRowProps) {
  const {feed, id, onPress} = props;
  const {s, board} = feed.get(id);
  const colours = useColours();
  // This layout has no price box, so the bubble is placed by the leading coin's block.
  const {place, offer} = useFavouriteTip(props);
  return (
    <Button style={styles.row} onPress={() => onPress?.(feed.get(id))} {...offer}>
      <Text numberOfLines={1} style={[styles.board, {color: colours.lv1_title}]}>
        {boardName(board)}
      </Text>
      <View ref={place} style={styles.leader}>
        <Text style={[styles.name, {color: colours.lv1_title}]}>{symbolName(s)}</Text>
        <Figure feed={feed} id={id} field="P" format={changeText} isSmall />
      </View>
    </Button>
  );
}

/**
 * `place` ends up on the price box, so the bubble of a long press stands by the price rather than
 * by the whole row.
 */
interface FiguresProps extends FeedRow<VOMarketPrice> {
  place: Ref<View>;
  price: (value: number) => string;
}

/** The price, and the change of the day in a box. */
function Figures({place, price, ...row}: FiguresProps) {
  return (
    <>
      <View ref={place} style={styles.priceBox}>
        <Figure {...row} field="c" format={price} />
      </View>
      <ChangeBox {...row} />
    </>
  );
}

/** Flashes when the change moved. */
function ChangeBox(row: FeedRow<VOMarketPrice>) {
  const colours = useColours();
  // The box takes the colour of the rise or fall as its background, so the text on it needs a
  // colour that doesn't depend on the change.
  const backgroundColor = useRow(row.feed, row.id, trendColour);
  return (
    <Flash {...row} read={({P}) => Number(P).toFixed(4)} style={[styles.change, {backgroundColor}]}>
      <LiveText {...row} read={({P}) => changeText(P)} style={[styles.changeText, {color: colours.secondary}]} />
    </Flash>
  );
}

/**
 * The width of `names` gives way to the price side: a viewport of 375 leaves 137 for it, while one
 * of 320 would leave 82 and so gets the minimum of 94.
 */
const styles = StyleSheet.create({
  row: {height: ROW_HEIGHT, flexDirection: 'row', alignItems: 'center', paddingHorizontal: 15},
  pair: {gap: 8},
  symbolSide: {flex: 1, height: '100%', flexDirection: 'row', alignItems: 'center', gap: 8},
  priceSide: {flex: 2, height: '100%', flexDirection: 'row', alignItems: 'center', justifyContent: 'flex-end'},
  // Long names reach into the price side, as far as a usual price leaves room.
  names: {width: Math.max(94, viewportWidth - 238)},
  name: {fontSize: 15, fontWeight: 'bold'},
  board: {flex: 1, fontSize: 15, fontWeight: 'bold'},
  leader: {alignItems: 'flex-end'},
  priceBox: {flexShrink: 1, alignItems: 'flex-end'},
  change: {width: 78, height: 30, marginStart: 12, borderRadius: 4, alignItems: 'center', justifyContent: 'center'},
  changeText: {fontSize: 13, fontWeight: 'bold'},
});

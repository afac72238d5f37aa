/*
 * Draws a full-width row of a price list in one of three layouts: a symbol, a hot pair, or a board
 * with its leading coin. A row gets a feed and an id instead of a record, and the parts with
 * moving figures subscribe to that id through usePrice, so the logo and name of a symbol or pair
 * stay untouched by a delivery. Press handlers read the record from the feed at the moment of the
 * press. The layouts share a ref with useFavouriteTip, which places its bubble over the figures.
 */
import {memo, useRef, type Ref} from 'react';
import {StyleSheet, View} from 'react-native';

import {useAppSelector} from '../core/store/hooks';
import {getSymbolUnit} from '../core/store/slices/common';
import {MarketPricePageType} from '../core/tables/markets';
import {NIM_COMMONMANAGER} from '../core/registry';
import {LANAGER_STR} from '../i18n/lookup';
import {ALERT_BTN_TYPE} from '../ui/Alert';
import {AlertEx} from '../ui/AlertEx';
import {CoinLogo} from '../ui/images/CoinLogo';
import {Button} from '../ui/kit/Button';
import {Flash} from '../ui/kit/Flash';
import {Text} from '../ui/Text';
import {useColours} from '../ui/theme/useColours';
import {CoinLogos} from './CoinLogos';
import {isFavourite} from './favourites';
import {Figure} from './Figure';
import {NameBlock} from './NameBlock';
import {usePrice} from './PriceFeed';
import {ROW_HEIGHT, type PriceRowProps} from './priceRow';
import {boardName, changeText, dollarPrice, priceText, quoteCoin, symbolName, volumeText} from './priceTexts';

/** The full-width price row of the market tabs and board pages. Only its figures are drawn at each delivery. */
export const MarkPriceItem = memo(function MarkPriceItem(props: PriceRowProps) {
  // The layouts are separate components because they call different hooks: another pageType mounts
  // another component, and the order of hooks within one stays fixed. A new currRedGreen is not
  // read here, but as a changed prop it gets past the memo, so the rows ask for their colours
  // again.
  if (props.pageType === MarketPricePageType.AllBoard) return <BoardSummary {...props} />;
  if (props.pageType === MarketPricePageType.ConvergenceHot) return <HotPair {...props} />;
  return <SymbolRow {...props} />;
});

/** A long press offers to add or remove the favourite, in a bubble over the element of `place`. */
function useFavouriteTip({feed, id, onValueChange}: PriceRowProps) {
  const place = useRef<View>(null);
  const offer = () =>
    place.current?.measureInWindow(async (x, y, width, height) => {
      const isCollection = isFavourite(feed.get(id));
      const answer = await AlertEx.ShowAddFavrtTips({rectangle: {x, y, width, height}, isCollection});
      // The record is read again after the answer, since a delivery may have replaced it while the
      // bubble was open. Any answer but OK changes nothing.
      if (answer === ALERT_BTN_TYPE.OK) onValueChange?.(feed.get(id));
    });
  return {place, offer};
}

function SymbolRow(props: PriceRowProps) {
  const {feed, id, isFuture, onPress, onPressKLine} = props;
  const colours = useColours();
  const unit = useAppSelector(getSymbolUnit);
  const {place, offer} = useFavouriteTip(props);
  // A plain read is enough here: the id contains the symbol, so the name cannot change while the
  // row keeps its id. "BTCUSDT" becomes "BTC", and the unit drawn behind it comes from the store.
  const coin = feed.get(id).s.replace('USDT', '');
  return (
    <View style={styles.row}>
      <Button style={styles.symbolSide} onPress={() => onPressKLine?.(feed.get(id))} onLongPress={offer}>
        <CoinLogo coin={coin} size={30} />
        <View style={styles.names}>
          <Text numberOfLines={1} style={[styles.name, {color: colours.lv1_title}]}>
            {coin}
            <Text style={[styles.unit, {color: colours.lv3_title}]}>
              {` ${unit}${isFuture ? ` ${LANAGER_STR('my_permanence')}` : ''}`}
            </Text>
          </Text>
          <Volume feed={feed} id={id} />
        </View>
      </Button>
      <Button style={styles.priceSide} onPress={() => onPress?.(feed.get(id))} onLongPress={offer}>
        <Figures feed={feed} id={id} place={place} />
      </Button>
    </View>
  );
}

/**
 * Kept apart from SymbolRow so that its subscription redraws this one text. Volume and Figures
 * listen to the same id as two readers.
 */
function Volume({feed, id}: PriceRowProps) {
  return <Figure size="small" text={volumeText(usePrice(feed, id).q)} color={useColours().lv3_title} />;
}

function HotPair(props: PriceRowProps) {
  const {feed, id, onPress} = props;
  const {place, offer} = useFavouriteTip(props);
  const record = feed.get(id);
  return (
    <Button style={[styles.row, styles.pair]} onPress={() => onPress?.(feed.get(id))} onLongPress={offer}>
      <CoinLogos symbol={record.s} />
      <NameBlock record={record} />
      <Figures feed={feed} id={id} place={place} isPair />
    </Button>
  );
}

/** A board with its leading coin. */
function BoardSummary(props: PriceRowProps) {
  const {feed, id, onPress} = props;
  // This subscription redraws the whole row. Another leading coin also means another id, because
  // ids join symbol and board, so it arrives as a new row.
  const {s, P, board} = usePrice(feed, id);
  const colours = useColours();
  const {place, offer} = useFavouriteTip(props);
  return (
    <Button style={styles.row} onPress={() => onPress?.(feed.get(id))} onLongPress={offer}>
      <Text numberOfLines={1} style={[styles.board, {color: colours.lv1_title}]}>
        {boardName(board)}
      </Text>
      <View ref={place} style={styles.leader}>
        <Figure text={symbolName(s)} color={colours.lv1_title} />
        <Figure size="small" text={changeText(P)} color={NIM_COMMONMANAGER.getUpDownColor(P)} />
      </View>
    </Button>
  );
}

interface FiguresProps extends PriceRowProps {
  /**
   * Attached by Figures to its price box and read by the long press of the row around it.
   */
  place: Ref<View>;
  isPair?: boolean;
}

/** The price, and the change of the day in a box. */
function Figures({feed, id, place, isPair}: FiguresProps) {
  const {s, c, P} = usePrice(feed, id);
  const colour = NIM_COMMONMANAGER.getUpDownColor(P);
  return (
    <>
      <View ref={place} style={styles.priceBox}>
        <Figure text={isPair ? `${priceText(c)} ${quoteCoin(s)}` : dollarPrice(c)} color={colour} />
      </View>
      <ChangeBox change={P} colour={colour} />
    </>
  );
}

/** Flashes when the change moved. */
const ChangeBox = memo(function ChangeBox({change, colour}: {change: number; colour: string}) {
  // Both props are plain values, so a delivery that moves the price but neither change nor colour
  // skips this box. Flash gets the change as text with four decimals: 1.23451 and 1.23453 both
  // give "1.2345" and count as the same value.
  const colours = useColours();
  return (
    <Flash value={Number(change).toFixed(4)} style={[styles.change, {backgroundColor: colour}]}>
      <Text numberOfLines={1} style={[styles.changeText, {color: colours.secondary}]}>
        {changeText(change)}
      </Text>
    </Flash>
  );
});

/**
 * Rows must stay exactly ROW_HEIGHT high, because PriceRows computes offsets from it: row 10
 * starts at 10 * ROW_HEIGHT. The change box takes 78 + 12 = 90 of the width, and a long price
 * shrinks beside it.
 */
const styles = StyleSheet.create({
  row: {height: ROW_HEIGHT, flexDirection: 'row', alignItems: 'center', paddingHorizontal: 15},
  pair: {gap: 8},
  symbolSide: {flex: 1.2, height: '100%', flexDirection: 'row', alignItems: 'center', gap: 8},
  priceSide: {flex: 1.3, height: '100%', flexDirection: 'row', alignItems: 'center', justifyContent: 'flex-end'},
  names: {flex: 1},
  name: {fontSize: 15, fontWeight: 'bold'},
  unit: {fontSize: 11, fontWeight: 'normal'},
  board: {flex: 1, fontSize: 15, fontWeight: 'bold'},
  leader: {alignItems: 'flex-end'},
  priceBox: {flexShrink: 1, alignItems: 'flex-end'},
  change: {width: 78, height: 30, marginStart: 12, borderRadius: 4, alignItems: 'center', justifyContent: 'center'},
  changeText: {fontSize: 13, fontWeight: 'bold'},
});

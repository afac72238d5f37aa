import {memo, useRef, type ReactNode, type Ref} from 'react';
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
import {NameBlock} from './NameBlock';
import {isSameRow, ROW_HEIGHT, type PriceRowProps} from './priceRow';
import {boardName, changeText, dollarPrice, priceText, quoteCoin, symbolName, volumeText} from './priceTexts';

/** The full-width price row of the market tabs and board pages. */
export const MarkPriceItem = memo(function MarkPriceItem(props: PriceRowProps) {
  if (props.pageType === MarketPricePageType.AllBoard) return <BoardSummary {...props} />;
  if (props.pageType === MarketPricePageType.ConvergenceHot) return <HotPair {...props} />;
  return <SymbolRow {...props} />;
}, isSameRow);

/** A long press offers to add or remove the favourite, in a bubble over the element of `place`. */
function useFavouriteTip({itemInfo, onValueChange}: PriceRowProps) {
  const place = useRef<View>(null);
  const offer = () =>
    place.current?.measureInWindow(async (x, y, width, height) => {
      const {isCollection} = itemInfo;
      const answer = await AlertEx.ShowAddFavrtTips({rectangle: {x, y, width, height}, isCollection});
      if (answer === ALERT_BTN_TYPE.OK) onValueChange?.(itemInfo);
    });
  return {place, offer};
}

function SymbolRow(props: PriceRowProps) {
  const {itemInfo, isFuture, onPress, onPressKLine} = props;
  const colours = useColours();
  const unit = useAppSelector(getSymbolUnit);
  const {place, offer} = useFavouriteTip(props);
  const coin = itemInfo.s.replace('USDT', '');
  return (
    <View style={styles.row}>
      <Button style={styles.symbolSide} onPress={() => onPressKLine?.(itemInfo)} onLongPress={offer}>
        <CoinLogo coin={coin} size={30} />
        <View style={styles.names}>
          <Text numberOfLines={1} style={[styles.name, {color: colours.lv1_title}]}>
            {coin}
            <Text style={[styles.unit, {color: colours.lv3_title}]}>
              {` ${unit}${isFuture ? ` ${LANAGER_STR('my_permanence')}` : ''}`}
            </Text>
          </Text>
          <Text numberOfLines={1} style={[styles.small, {color: colours.lv3_title}]}>
            {volumeText(itemInfo.q)}
          </Text>
        </View>
      </Button>
      <Button style={styles.priceSide} onPress={() => onPress?.(itemInfo)} onLongPress={offer}>
        <Price place={place} change={itemInfo.P}>
          {dollarPrice(itemInfo.c)}
        </Price>
        <ChangeBox change={itemInfo.P} />
      </Button>
    </View>
  );
}

function HotPair(props: PriceRowProps) {
  const {itemInfo, onPress} = props;
  const {place, offer} = useFavouriteTip(props);
  return (
    <Button style={[styles.row, styles.pair]} onPress={() => onPress?.(itemInfo)} onLongPress={offer}>
      <CoinLogos symbol={itemInfo.s} />
      <NameBlock record={itemInfo} />
      <Price place={place} change={itemInfo.P}>{`${priceText(itemInfo.c)} ${quoteCoin(itemInfo.s)}`}</Price>
      <ChangeBox change={itemInfo.P} />
    </Button>
  );
}

/** A board with its leading coin. */
function BoardSummary(props: PriceRowProps) {
  const {itemInfo, onPress} = props;
  const colours = useColours();
  const {place, offer} = useFavouriteTip(props);
  return (
    <Button style={styles.row} onPress={() => onPress?.(itemInfo)} onLongPress={offer}>
      <Text numberOfLines={1} style={[styles.board, {color: colours.lv1_title}]}>
        {boardName(itemInfo.board)}
      </Text>
      <View ref={place} style={styles.leader}>
        <Text style={[styles.price, {color: colours.lv1_title}]}>{symbolName(itemInfo.s)}</Text>
        <Text style={[styles.small, {color: NIM_COMMONMANAGER.getUpDownColor(itemInfo.P)}]}>
          {changeText(itemInfo.P)}
        </Text>
      </View>
    </Button>
  );
}

function Price({place, change, children}: {place: Ref<View>; change: number; children: ReactNode}) {
  return (
    <View ref={place} style={styles.priceBox}>
      <Text numberOfLines={1} style={[styles.price, {color: NIM_COMMONMANAGER.getUpDownColor(change)}]}>
        {children}
      </Text>
    </View>
  );
}

function ChangeBox({change}: {change: number}) {
  const colours = useColours();
  return (
    <Flash
      value={Number(change).toFixed(4)}
      style={[styles.change, {backgroundColor: NIM_COMMONMANAGER.getUpDownColor(change)}]}>
      <Text numberOfLines={1} style={[styles.changeText, {color: colours.secondary}]}>
        {changeText(change)}
      </Text>
    </Flash>
  );
}

const styles = StyleSheet.create({
  row: {height: ROW_HEIGHT, flexDirection: 'row', alignItems: 'center', paddingHorizontal: 15},
  pair: {gap: 8},
  symbolSide: {flex: 1.2, height: '100%', flexDirection: 'row', alignItems: 'center', gap: 8},
  priceSide: {flex: 1.3, height: '100%', flexDirection: 'row', alignItems: 'center', justifyContent: 'flex-end'},
  names: {flex: 1},
  name: {fontSize: 15, fontWeight: 'bold'},
  unit: {fontSize: 11, fontWeight: 'normal'},
  small: {fontSize: 11, marginTop: 3},
  board: {flex: 1, fontSize: 15, fontWeight: 'bold'},
  leader: {alignItems: 'flex-end'},
  priceBox: {flexShrink: 1, alignItems: 'flex-end'},
  price: {fontSize: 15, fontWeight: 'bold'},
  change: {width: 78, height: 30, marginStart: 12, borderRadius: 4, alignItems: 'center', justifyContent: 'center'},
  changeText: {fontSize: 13, fontWeight: 'bold'},
});

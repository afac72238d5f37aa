/*
 * Draws the head row of a bot form: the coin with its logo on the left and its price on the right,
 * each of them a button. Both values are watched on the form, so the row follows a change of
 * either. A press on the coin only calls `onChoose`; picking and storing another coin happens
 * outside this row. A press on the price hands the coin, the price and the market kind of the
 * latest render to the price page.
 */
import {StyleSheet, View} from 'react-native';

import {NO_FIGURE} from '../../core/helpers/decimals';
import {ownExchange} from '../../core/helpers/userExchange';
import {store} from '../../core/registry';
import {TRADE_TYPE} from '../../core/tables/enums';
import {UtilsManager} from '../../core/UtilsManager';
import {LANAGER_STR} from '../../i18n/lookup';
import {dollarPrice} from '../../market/list/priceTexts';
import type {VOMarketPrice} from '../../model/VOMarketPrice';
import {CoinLogo} from '../../ui/images/CoinLogo';
import {getImgByName} from '../../ui/images/getImgByName';
import {Picture} from '../../ui/images/Picture';
import {SvgImg} from '../../ui/images/SvgImg';
import {Touchable} from '../../ui/kit/Touchable';
import {Text} from '../../ui/Text';
import {useColours} from '../../ui/theme/useColours';
import type {BaseController} from '../BaseController';
import {useWatched} from '../../ui/Watched';

interface SymbolHeaderProps {
  form: BaseController;
  /** Opens the symbol menu; a form whose coin is fixed has none. */
  onChoose?: () => void;
  /** The market's row of a coin picked in the menu, for the price page. */
  marketInfo?: VOMarketPrice;
}

/** The form's coin, which opens the symbol menu, and its price, which opens the price page. */
export function SymbolHeader({form, onChoose, marketInfo}: SymbolHeaderProps) {
  const colours = useColours();
  const coin = useWatched(form, () => form.symbolName);
  const price = useWatched(form, () => form.price);
  const symbolKind = form.record.isSpot ? TRADE_TYPE.SPOT : TRADE_TYPE.FUTURES;
  // The pair is spelled with USDT here, so BTC gives `BTCUSDT` and `BTC/USDT`, while the label in
  // the row takes its unit from the store.
  const openPrices = () =>
    UtilsManager.ins.gotoKLines({
      symbol: `${coin}USDT`,
      title: `${coin}/USDT`,
      price,
      marketInfo,
      symbolKind,
      exchange: ownExchange(),
    });
  // The two buttons are locked separately: the coin without `onChoose`, the price while a bot is
  // edited, when its chart icon goes too. A price of 0 or less shows as `NO_FIGURE`, not as an
  // amount.
  return (
    <View style={styles.row}>
      <Touchable disabled={!onChoose} onPress={onChoose} style={styles.coin}>
        <CoinLogo coin={coin} size={28} />
        <Text numberOfLines={1} style={[styles.name, {color: colours.lv1_title}]}>
          {coin}/{store.getState().common.symbolUnit}
        </Text>
        {onChoose && <Picture source={getImgByName('icon_message_down')} style={styles.arrow} />}
      </Touchable>
      <Touchable aria-label={LANAGER_STR('candle')} disabled={form.isEdit} onPress={openPrices} style={styles.price}>
        <Text style={[styles.name, {color: colours.lv1_title}]}>{price > 0 ? dollarPrice(price) : NO_FIGURE}</Text>
        {!form.isEdit && <SvgImg source="icon_kline" style={styles.icon} />}
      </Touchable>
    </View>
  );
}

const styles = StyleSheet.create({
  row: {flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', minHeight: 48, gap: 12},
  coin: {flexDirection: 'row', alignItems: 'center', gap: 8, minHeight: 44, flexShrink: 1},
  price: {flexDirection: 'row', alignItems: 'center', gap: 8, minHeight: 44},
  name: {fontSize: 17, fontWeight: '600', flexShrink: 1},
  arrow: {width: 16, height: 16},
  icon: {width: 20, height: 20},
});

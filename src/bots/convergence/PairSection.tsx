/*
 * Shows the pair of a convergence form with its prices and curve, and lets the user replace the
 * pair in a side panel. PairSection owns one PairChoice, which loads the prices and reports the
 * chosen pair; the section then closes the panel and passes both coins to the form. The header and
 * the price line read from the form through useWatched. Choosing is possible only while the form
 * neither edits a running bot nor follows another.
 */
import {useEffect, useState} from 'react';
import {StyleSheet, View} from 'react-native';

import {Common} from '../../core/helpers/Common';
import {NO_FIGURE} from '../../core/helpers/decimals';
import {ownExchange} from '../../core/helpers/userExchange';
import {TRADE_TYPE} from '../../core/tables/enums';
import {UtilsManager} from '../../core/UtilsManager';
import {LANAGER_STR} from '../../i18n/lookup';
import {CoinLogos} from '../../market/list/CoinLogos';
import {dollarPrice, pairPrice} from '../../market/list/priceTexts';
import {VOMarketPrice} from '../../model/VOMarketPrice';
import {getImgByName} from '../../ui/images/getImgByName';
import {Picture} from '../../ui/images/Picture';
import {SvgImg} from '../../ui/images/SvgImg';
import {Touchable} from '../../ui/kit/Touchable';
import type {ScreenNavigation} from '../../ui/navigationTypes';
import {SidePanel} from '../../ui/overlay/SidePanel';
import {Text} from '../../ui/Text';
import {useColours} from '../../ui/theme/useColours';
import {useWatched} from '../../ui/Watched';
import {PriceCurve} from '../form/PriceCurve';
import {Section} from '../form/Section';
import {PairChoice} from './PairChoice';
import {TradeChooseSymbolsConvergencePage} from './TradeChooseSymbolsConvergencePage';
import type {TradeConvergenceDCAController} from './TradeConvergenceDCAController';

const FIRST_LOAD_DELAY = 50;

interface PairProps {
  form: TradeConvergenceDCAController;
}

/** The form's pair with its price curve, and the panel that chooses another. A running bot keeps its pair. */
export function PairSection({form, navigation}: PairProps & {navigation: ScreenNavigation}) {
  // The market's row of the last hot pair that was chosen, for the price page. A typed pair brings
  // no row.
  const [marketInfo, setMarketInfo] = useState<VOMarketPrice>();
  const [isOpen, setOpen] = useState(false);
  // The initialiser runs once, so the typed texts and the tab last as long as this section, not
  // just as long as the panel. Its callback keeps the form of the first render.
  const [choice] = useState(
    () =>
      new PairChoice({
        onItemSelected({result, marketInfo: row}) {
          // "ETH/BTC" gives "ETH" and "BTC". The order matters, as the form takes them as its
          // first and second coin.
          const [first = '', second = ''] = result.split('/');
          setOpen(false);
          // The price page shows the second coin.
          if (row) setMarketInfo(Object.assign(row.cloneTo(), {s: `${second}USDT`}));
          form.__onSetParams(first, second);
        },
      }),
  );
  // When this is false the header gets no onChoose, which disables the press and hides the arrow,
  // and no pairs are loaded ahead.
  const canChoose = !form.isEdit && !form.isFollow;
  useEffect(() => {
    if (!canChoose) return undefined;
    // Loads the pairs ahead, so that the panel opens with them.
    const loading = setTimeout(() => void choice.getPricesService(), FIRST_LOAD_DELAY);
    // This only stops a load that hasn't begun; a request already under way goes on.
    return () => clearTimeout(loading);
  }, [choice, canChoose]);
  useEffect(() => {
    // The screen may stay mounted behind another one, so its unmounting can't be relied on to end
    // the polling. The reset stops the timer, drops a choice that is still pending and empties
    // both fields.
    const leaving = navigation.addListener('didBlur', () => {
      choice.reset();
      setOpen(false);
    });
    return () => leaving.remove();
  }, [navigation, choice]);
  const unit = useWatched(form, () => form.coins[1]);
  return (
    <Section>
      <PairHeader form={form} marketInfo={marketInfo} onChoose={canChoose ? () => setOpen(true) : undefined} />
      <LegPrices form={form} />
      <PriceCurve form={form} unit={unit} />
      <SidePanel
        visible={isOpen}
        width={Common.OPEN_MENU_OFFSET_WIDTH()}
        onRequestClose={() => setOpen(false)}
        label={LANAGER_STR('trade_bot_pls_choose_symbols')}>
        <TradeChooseSymbolsConvergencePage choice={choice} />
      </SidePanel>
    </Section>
  );
}

interface HeaderProps extends PairProps {
  /**
   * Left out when the pair can't be changed.
   */
  onChoose?: () => void;
  marketInfo?: VOMarketPrice;
}

/** The pair, which opens the panel, and its price, which opens the price page of the second coin. */
function PairHeader({form, marketInfo, onChoose}: HeaderProps) {
  const colours = useColours();
  const names = useWatched(form, () => form.coins.join(' / '));
  const logos = useWatched(form, () => form.currSymbolName);
  // A price that isn't above 0 counts as unknown and shows as NO_FIGURE.
  const price = useWatched(form, () => form.price);
  // The ticker's symbol is built from currSymbolName, while the label shows form.coins. "ETH/BTC"
  // gives "BTC", and so the symbol "BTCUSDT".
  const [, coin = ''] = logos.split('/');
  // The price is read when the user presses, so the page opens with the latest one, or with
  // undefined if there is no second leg yet.
  const openPrices = () =>
    UtilsManager.ins.gotoKLines({
      symbol: `${coin}USDT`,
      title: `${coin}/USDT`,
      price: form.legs[1]?.price,
      marketInfo,
      symbolKind: TRADE_TYPE.FUTURES,
      exchange: ownExchange(),
    });
  return (
    <View style={styles.row}>
      <Touchable disabled={!onChoose} onPress={onChoose} style={styles.pair}>
        <CoinLogos symbol={logos} />
        <Text numberOfLines={1} style={[styles.name, {color: colours.lv1_title}]}>
          {names}
        </Text>
        {onChoose && <Picture source={getImgByName('icon_message_down')} style={styles.arrow} />}
      </Touchable>
      <Touchable aria-label={LANAGER_STR('candle')} disabled={form.isEdit} onPress={openPrices} style={styles.price}>
        <Text style={[styles.name, {color: colours.lv1_title}]}>
          {price > 0 ? pairPrice(form.coins.join('/'), price) : NO_FIGURE}
        </Text>
        {!form.isEdit && <SvgImg source="icon_kline" style={styles.icon} />}
      </Touchable>
    </View>
  );
}

/** "SOL = $142.3  LINK = $18.41". */
function LegPrices({form}: PairProps) {
  const colours = useColours();
  const text = useWatched(form, () => {
    // Each leg is tested on its own, so a coin without a price doesn't hide the price of the
    // other.
    const prices = form.legs.map(({name, price}) => `${name} = ${price > 0 ? dollarPrice(price) : NO_FIGURE}`);
    return prices.join('  ');
  });
  return <Text style={[styles.prices, {color: colours.lv2_title}]}>{text}</Text>;
}

const styles = StyleSheet.create({
  // Two long names leave no room for the price beside them.
  row: {flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', columnGap: 8},
  pair: {flexDirection: 'row', alignItems: 'center', gap: 8, minHeight: 44, maxWidth: '100%'},
  price: {flexDirection: 'row', alignItems: 'center', gap: 6, minHeight: 44, marginStart: 'auto'},
  name: {fontSize: 15, fontWeight: '600', flexShrink: 1},
  prices: {fontSize: 12},
  arrow: {width: 16, height: 16},
  icon: {width: 20, height: 20},
});

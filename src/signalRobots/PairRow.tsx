/*
 * Draws a trading pair on the left and its price on the right, as two separate touch targets. A
 * tap on the left goes to the row's owner, while one on the right opens the chart directly. Both
 * the shown figure and the chart get the same price, worked out once per drawing.
 */
import {StyleSheet, View} from 'react-native';

import {NO_FIGURE} from '../core/helpers/decimals';
import {ownExchange} from '../core/helpers/userExchange';
import {NIM_COMMONMANAGER, store} from '../core/registry';
import type {TRADE_TYPE} from '../core/tables/enums';
import {UtilsManager} from '../core/UtilsManager';
import {LANAGER_STR} from '../i18n/lookup';
import {dollarPrice} from '../market/list/priceTexts';
import {VOMarketPrice, type Ticker} from '../model/VOMarketPrice';
import {CoinLogo} from '../ui/images/CoinLogo';
import {SvgImg} from '../ui/images/SvgImg';
import {Touchable} from '../ui/kit/Touchable';
import {Text} from '../ui/Text';
import {useColours} from '../ui/theme/useColours';

interface PairRowProps {
  coin: string;
  /** The pair's row of the market, where it is listed. */
  ticker?: Ticker;
  /** Newer than the ticker's, which may date from the last visit to the prices. */
  price?: number;
  symbolKind: TRADE_TYPE;
  /** A tap on the pair; without it the pair is only shown. */
  onPress?: () => void;
  /**
   * Only adds the icon after the name. Whether the pair can be pressed hangs on onPress alone.
   */
  canChoose?: boolean;
}

/** A pair, and its price, which opens the chart. */
export function PairRow({coin, ticker, price = 0, symbolKind, onPress, canChoose = false}: PairRowProps) {
  const colours = useColours();
  // The unit is read without a subscription, so a change of it shows at the next drawing. The
  // chart is opened in USDT whatever the unit is.
  const pair = `${coin}/${store.getState().common.symbolUnit}`;
  // The price given by the owner wins, then the ticker's. With price 0 and a c of 2.5 this gives
  // 2.5; a missing or unreadable c becomes NaN and then 0, which is shown as NO_FIGURE.
  const last = price || Number(ticker?.c) || 0;
  const gotoKLines = () =>
    UtilsManager.ins.gotoKLines({
      symbol: `${coin}USDT`,
      title: `${coin}/USDT`,
      price: last,
      marketInfo: ticker && new VOMarketPrice(ticker),
      symbolKind,
      exchange: ownExchange(),
    });
  // The price takes its colour from the ticker's P, even where the figure itself came from the
  // price prop.
  return (
    <View style={styles.row}>
      <Touchable aria-label={pair} disabled={!onPress} onPress={onPress} style={styles.part}>
        <CoinLogo coin={coin} size={28} />
        <Text numberOfLines={1} style={[styles.name, {color: colours.lv1_title}]}>
          {pair}
        </Text>
        {canChoose && <SvgImg source="binanceapi_icon_authorize" style={styles.toggle} />}
      </Touchable>
      <Touchable aria-label={LANAGER_STR('candle')} onPress={gotoKLines} style={styles.part}>
        <Text
          style={[styles.name, {color: ticker?.P ? NIM_COMMONMANAGER.getUpDownColor(ticker.P) : colours.lv1_title}]}>
          {last > 0 ? dollarPrice(last) : NO_FIGURE}
        </Text>
        <SvgImg source="icon_kline" style={styles.chart} />
      </Touchable>
    </View>
  );
}

/**
 * Both halves and their texts may shrink, so a long pair gets cut to its one line before it pushes
 * the price out.
 */
const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    gap: 12,
    paddingHorizontal: 16,
    paddingVertical: 4,
  },
  part: {flexDirection: 'row', alignItems: 'center', gap: 8, minHeight: 44, flexShrink: 1},
  name: {fontSize: 17, fontWeight: 'bold', flexShrink: 1},
  toggle: {width: 18, height: 18},
  chart: {width: 20, height: 20},
});

/*
 * Draws the top of the signal form and keeps the stored ticker in step with the pair shown there.
 * The ticker that useTicker finds for the symbol is dispatched to the store through the action
 * maker in the props. What the store holds comes back as selectedSymbolInfo, and its symbol is
 * compared with the shown one before its figures are used. A saved or delisted signal locks the
 * pair, and a delisted one also loses its price, exchange and change tag, while PriceInfo is drawn
 * either way.
 */
import {useEffect} from 'react';
import {StyleSheet, View} from 'react-native';

import {NO_FIGURE} from '../../core/helpers/decimals';
import {UtilsEx} from '../../core/helpers/UtilsEx';
import {NIM_COMMONMANAGER, store} from '../../core/registry';
import {Lang, SetManager} from '../../core/SetManager';
import {useAppSelector} from '../../core/store/hooks';
import {getApi} from '../../core/store/slices/user';
import {TRADE_TYPE} from '../../core/tables/enums';
import {PlatformApi} from '../../core/tables/platformApi';
import {LANAGER_STR} from '../../i18n/lookup';
import {exchangeName} from '../../i18n/names';
import {dollarPrice, symbolName} from '../../market/list/priceTexts';
import type {Ticker} from '../../model/VOMarketPrice';
import {CoinLogo} from '../../ui/images/CoinLogo';
import {ExchangeLogo} from '../../ui/images/ExchangeLogo';
import {SvgImg} from '../../ui/images/SvgImg';
import {Tag} from '../../ui/kit/Tag';
import {Touchable} from '../../ui/kit/Touchable';
import {Text} from '../../ui/Text';
import {useColours} from '../../ui/theme/useColours';
import type {SignalRecord} from '../signalLoaders';
import {PriceInfo} from './PriceInfo';
import {useTicker} from './useTicker';

interface SymbolInfoProps {
  symbol: string;
  /** The stored ticker, which may still be another symbol's. */
  selectedSymbolInfo: Ticker;
  /** Makes the action that stores a ticker. */
  setSelectedSymbolInfo: (ticker: Ticker) => {type: string};
  symbolKind: TRADE_TYPE;
  /** A saved signal's symbol can't be changed. */
  selectedSignal: SignalRecord;
  isDelisted: boolean;
  choose: () => void;
}

/** The head of the signal form: the pair with its price, the exchange, and the figures of the last 24 hours. */
export function SymbolInfo(props: SymbolInfoProps) {
  const {symbol, selectedSymbolInfo, setSelectedSymbolInfo, selectedSignal, isDelisted} = props;
  const colours = useColours();
  const listed = useTicker(symbol);
  // Runs after a render in which the ticker or the action maker is a new object, so a maker
  // created inline by the parent would dispatch after each render. While no ticker is found, the
  // store keeps what it has.
  useEffect(() => {
    if (listed) store.dispatch(setSelectedSymbolInfo(listed));
  }, [listed, setSelectedSymbolInfo]);

  // The effect above writes to the store only after the render, so right after a change of pair
  // the store still has the old one. With DOGEUSDT shown and BTCUSDT stored, the found ticker is
  // used, and without one the price reads NO_FIGURE.
  const ticker = selectedSymbolInfo.s === symbol ? selectedSymbolInfo : listed;
  const coin = symbolName(symbol);
  // An id of 0 marks a signal that isn't saved yet.
  const isFixed = isDelisted || selectedSignal.id !== 0;
  // A change of exactly 0 takes the plain title colour here, as does a ticker that hasn't come.
  const priceColour = ticker?.P ? NIM_COMMONMANAGER.getUpDownColor(ticker.P) : colours.lv1_title;
  return (
    <View style={styles.header}>
      <View style={styles.line}>
        <Touchable disabled={isFixed} aria-label={`${coin}/USDT`} onPress={props.choose} style={styles.pair}>
          <CoinLogo coin={coin} size={28} />
          <Text numberOfLines={1} style={[styles.large, {color: colours.lv1_title}]}>
            {`${coin}/USDT${isDelisted ? `   ${LANAGER_STR('trade_stop_history_kind_109')}` : ''}`}
          </Text>
          {!isFixed && <SvgImg source="toggle_btn" style={styles.toggle} />}
        </Touchable>
        {!isDelisted && (
          <Text style={[styles.large, styles.whole, {color: priceColour}]}>
            {ticker ? dollarPrice(ticker.c) : NO_FIGURE}
          </Text>
        )}
      </View>
      {!isDelisted && (
        <View style={styles.line}>
          <Exchange symbolKind={props.symbolKind} />
          {ticker && (
            <Tag
              color={NIM_COMMONMANAGER.getUpDownColor(ticker.P)}
              backgroundColor={NIM_COMMONMANAGER.getUpDownBackgroundColor(ticker.P)}
              text={`${ticker.P > 0 ? '+' : ''}${UtilsEx.converToValidFixed(ticker.P, 2)}%`}
            />
          )}
        </View>
      )}
      <PriceInfo symbol={symbol} selectedSignal={selectedSignal} />
    </View>
  );
}

function Exchange({symbolKind}: {symbolKind: TRADE_TYPE}) {
  const colours = useColours();
  const api = useAppSelector(getApi);
  // Chinese is written without a space between the exchange's name and the market.
  const gap = SetManager.instance.lang === Lang.ZH_HANS || SetManager.instance.lang === Lang.ZH_HANT ? '' : ' ';
  const market = LANAGER_STR(symbolKind === TRADE_TYPE.SPOT ? 'trade_strategy_spot_true' : 'trade_strategy_spot_false');
  return (
    <View style={styles.exchange}>
      <ExchangeLogo exchange={api || 'nimbra'} size={16} />
      <Text style={[styles.small, {color: colours.lv2_title}]}>
        {exchangeName(api || PlatformApi.BINANCE) + gap + market}
      </Text>
    </View>
  );
}

/**
 * A long pair is cut off before the price is: `large` lets a text shrink, and `whole`, which comes
 * after it in the price's style list, takes that back.
 */
const styles = StyleSheet.create({
  header: {paddingHorizontal: 16, paddingTop: 4},
  line: {flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', gap: 12},
  pair: {flexShrink: 1, flexDirection: 'row', alignItems: 'center', gap: 8, minHeight: 44},
  large: {flexShrink: 1, fontSize: 18, fontWeight: 'bold'},
  whole: {flexShrink: 0},
  toggle: {width: 18, height: 18},
  exchange: {flexDirection: 'row', alignItems: 'center', gap: 6, minHeight: 20},
  small: {fontSize: 12},
});

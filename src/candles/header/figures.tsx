/** The figures that both headers show: those of the day, and those of the candle under the crosshair. */
import {StyleSheet, View, type StyleProp, type ViewStyle} from 'react-native';

import {NO_FIGURE} from '../../core/helpers/decimals';
import {UtilsEx} from '../../core/helpers/UtilsEx';
import {UtilTimeEx} from '../../core/helpers/UtilTimeEx';
import {NIM_COMMONMANAGER} from '../../core/registry';
import {useAppSelector} from '../../core/store/hooks';
import {getSymbolUnit} from '../../core/store/slices/common';
import {LANAGER_STR} from '../../i18n/lookup';
import type {TextKey} from '../../i18n/textKey';
import {Text} from '../../ui/Text';
import {useColours} from '../../ui/theme/useColours';
import {useWatched} from '../../ui/Watched';
import {isDated} from '../protocol/intervals';
import {baseCoin} from '../protocol/symbols';
import type {KLineState} from '../state/KLineState';
import {priceAccuracy, showPrice} from '../state/precision';
import {timeZoneUTC} from '../state/timeZones';

export interface OfChart {
  kLine: KLineState;
}

export interface Figure {
  label: string;
  value: string;
  /**
   * Left out, the value takes the theme's main title colour.
   */
  colour?: string;
}

/**
 * A negative number brings its own minus, and zero gets no sign.
 */
const plus = (value: number) => (value > 0 ? '+' : '');
const inDollars = (text: TextKey) => `${LANAGER_STR(text)}($)`;
/**
 * Only a missing figure becomes an empty text; a volume of 0 is still converted and shown.
 */
const vol24h = (value?: number) => (value === undefined ? '' : NIM_COMMONMANAGER.getUnitConvert(value));

/** BTC/USDT, or BTC/USD for an account whose exchange quotes in dollars. */
export function useDisplayPair(kLine: KLineState): string {
  // The unit replaces "USDT" in upper or lower case and brings the slash with it: with the unit
  // "USD", "BTCUSDT" becomes "BTC/USD". A symbol without "USDT" stays as it is.
  const unit = useAppSelector(getSymbolUnit);
  return useWatched(kLine, () => kLine.quotedSymbol).replace(/USDT/gi, `/${unit}`);
}

/**
 * Shared by all the figures, so that the day, the candle and the last price are written alike. The
 * `||` passes over 0 as well as undefined: a last price of 0 counts as not yet come, and the next
 * value in the chain sets the decimals.
 */
function useTerms(kLine: KLineState) {
  const last = useWatched(kLine.day, (day) => day.todayKline.c);
  const opened = useWatched(kLine, () => kLine.price);
  const coin = useWatched(kLine, () => baseCoin(kLine.quotedSymbol));
  // All prices have the decimals of the last one. Until that has come, each has its own.
  const decimals = (value: number) => priceAccuracy(last || opened || value);
  return {coin, price: (value?: number) => (value === undefined ? '' : showPrice(value, decimals(value)))};
}

/**
 * Before the day's data has come the labels are already complete and the values are empty, so the
 * columns keep their shape.
 */
export function useDayFigures(kLine: KLineState) {
  const {h, l, v, q} = useWatched(kLine.day, (day) => day.todayKline);
  const {coin, price} = useTerms(kLine);
  return {
    high: {label: inDollars('kline_24hing'), value: price(h)},
    low: {label: inDollars('kline_24low'), value: price(l)},
    volume: {label: `${LANAGER_STR('kline_24volum')}(${coin})`, value: vol24h(v)},
    turnover: {label: inDollars('kline_24amount'), value: vol24h(q)},
  };
}

/**
 * The selected candle is taken apart at once, so there must be one. The portrait header keeps to
 * this by mounting its candle box only while the crosshair shows a candle.
 */
export function useCandleFigures(kLine: KLineState) {
  const {t, o, h, l, c, v, amount, percent} = useWatched(kLine.crosshair, (crosshair) => crosshair.selecKline);
  const {coin, price} = useTerms(kLine);
  // A dated interval stands for a whole day, so the hour is left out; the others are written to
  // the minute in the chosen time zone.
  const time = isDated(kLine.interval.interval_tv)
    ? UtilTimeEx.getDateTimeToString(t, '', 'DD/MM/YYYY')
    : UtilTimeEx.getDateTimeToString(t, timeZoneUTC(), 'DD/MM/YYYY HH:mm');
  // Sign, number and colour all come from the same value, so they can't contradict each other.
  const signed = (label: string, value: number, unit = '') => ({
    label,
    value: `${plus(value)}${showPrice(value, 1)}${unit}`,
    colour: NIM_COMMONMANAGER.getUpDownColor(value),
  });
  // The time is passed as a label with an empty value, so it has its row to itself and takes the
  // paler label colour.
  return {
    time: {label: time, value: ''},
    open: {label: inDollars('kline_opening'), value: price(o)},
    close: {label: inDollars('kline_closing'), value: price(c)},
    high: {label: inDollars('kline_hing'), value: price(h)},
    low: {label: inDollars('kline_low'), value: price(l)},
    volume: {label: LANAGER_STR('kline_volum'), value: `${vol24h(v)} ${coin}`},
    change: signed(LANAGER_STR('kline_change'), percent, '%'),
    rising: signed(inDollars('kline_rising'), amount),
  };
}

interface FigureColumnsProps {
  columns: Figure[][];
  fontSize: number;
  /** Each label stands above its value, not before it. */
  isStacked?: boolean;
  style?: StyleProp<ViewStyle>;
}

/**
 * In a narrow column the label is cut to one line, while the value never shrinks and so keeps its
 * digits. Positions serve as keys because columns and rows hold their places from one render to
 * the next.
 */
export function FigureColumns({columns, fontSize, isStacked, style}: FigureColumnsProps) {
  const {lv1_title, lv3_title} = useColours();
  // The minimum height keeps the row of an empty text, 14 at font size 10, so the figures below it
  // stay level with those of the next column.
  const size = {fontSize, lineHeight: fontSize + 4, minHeight: fontSize + 4};
  return (
    <View style={[styles.columns, style]}>
      {columns.map((figures, column) => (
        <View key={column} style={styles.column}>
          {figures.map(({label, value, colour = lv1_title}, row) => (
            <View key={row} style={!isStacked && styles.figure}>
              <Text numberOfLines={1} style={[styles.label, size, {color: lv3_title}]}>
                {label}
              </Text>
              <Text style={[styles.value, size, {color: colour}]}>{value}</Text>
            </View>
          ))}
        </View>
      ))}
    </View>
  );
}

/** The last price, and the day's change beside it. */
export function LastPrice({kLine, size = 24, changeSize}: OfChart & {size?: number; changeSize: number}) {
  // The tests on `P` differ on purpose of zero: a change of 0 leaves the price in the neutral
  // colour but still has a badge, which only an undefined change hides.
  const {lv1_title} = useColours();
  const {c, P} = useWatched(kLine.day, (day) => day.todayKline);
  const {price} = useTerms(kLine);
  return (
    <View style={styles.last}>
      <Text style={[styles.price, {fontSize: size, color: P ? NIM_COMMONMANAGER.getUpDownColor(P) : lv1_title}]}>
        {c === undefined ? NO_FIGURE : `$${price(c)}`}
      </Text>
      {P !== undefined && (
        <View style={[styles.badge, {backgroundColor: NIM_COMMONMANAGER.getUpDownBackgroundColor(P)}]}>
          <Text style={[styles.change, {fontSize: changeSize, color: NIM_COMMONMANAGER.getUpDownColor(P)}]}>
            {`${plus(P)}${UtilsEx.converToValidFixed(P, 2)}%`}
          </Text>
        </View>
      )}
    </View>
  );
}

/**
 * Digits of equal width keep prices and values from shifting sideways as they tick.
 */
const styles = StyleSheet.create({
  columns: {flexDirection: 'row'},
  column: {flexGrow: 1, flexShrink: 1, justifyContent: 'space-evenly'},
  figure: {flexDirection: 'row', justifyContent: 'space-between', gap: 4},
  label: {flexShrink: 1},
  value: {flexShrink: 0, fontVariant: ['tabular-nums']},
  last: {flexDirection: 'row', alignItems: 'center', gap: 10},
  price: {lineHeight: 32, fontWeight: 'bold', fontVariant: ['tabular-nums']},
  badge: {minWidth: 60, paddingHorizontal: 6, paddingVertical: 3, borderRadius: 4, alignItems: 'center'},
  change: {fontWeight: 'bold'},
});

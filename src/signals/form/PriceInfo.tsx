/*
 * Shows four 24-hour figures for one pair. Once `useTicker` gives a ticker, an effect calls
 * `get24HPrice`; the figures are read from the store, not from the answer to that call. They
 * appear only if the stored entry is for this pair, and placeholders stand in until then.
 */
import {useEffect} from 'react';
import {StyleSheet, View} from 'react-native';

import {NO_FIGURE} from '../../core/helpers/decimals';
import {NIM_COMMONMANAGER} from '../../core/registry';
import {useAppSelector} from '../../core/store/hooks';
import {LANAGER_STR} from '../../i18n/lookup';
import type {TextKey} from '../../i18n/textKey';
import {priceText, symbolName} from '../../market/list/priceTexts';
import {Text} from '../../ui/Text';
import {useColours} from '../../ui/theme/useColours';
import {underMask} from '../../ui/underMask';
import {get24HPrice, type SignalRecord} from '../signalLoaders';
import {getTodayKline} from '../signalSelectors';
import {useTicker} from './useTicker';

interface PriceInfoProps {
  symbol: string;
  selectedSignal: SignalRecord;
  /** Covers the screen during the request. */
  showLoading?: boolean;
}

/**
 * Zero is treated like a missing value, here and in `vol24h`: both show NO_FIGURE.
 */
const price = (value?: number) => (value ? priceText(value) : NO_FIGURE);
const vol24h = (value?: number) => (value ? NIM_COMMONMANAGER.getUnitConvert(value) : NO_FIGURE);

/** High, low, volume and turnover of a pair over the last 24 hours. */
export function PriceInfo({symbol, selectedSignal, showLoading = false}: PriceInfoProps) {
  // A saved signal keeps to its own pair, whatever `symbol` says. The empty record of a new signal
  // has none, so `symbol` counts.
  const pair = selectedSignal.symbol || symbol;
  const coin = symbolName(pair);
  const ticker = useTicker(pair);
  const stored = useAppSelector(getTodayKline);
  // Nothing is requested before there is a ticker, and a changed ticker asks again. The request
  // takes the coin's name, while the stored entry is matched by the whole pair.
  useEffect(() => {
    if (!ticker) return;
    const loading = get24HPrice({symbol: coin});
    // The request is already under way at this point; the mask only covers the time until it ends.
    void (showLoading ? underMask(loading) : loading);
  }, [coin, ticker, showLoading]);

  // After a change of pair the store can still hold the earlier one's figures, which would
  // otherwise stand under the new coin's name.
  const day = stored.s === pair ? stored : undefined;
  return (
    <View style={styles.block}>
      <View style={styles.column}>
        <Figure label="kline_24hing" unit="$" value={price(day?.h)} />
        <Figure label="kline_24low" unit="$" value={price(day?.l)} />
      </View>
      <View style={styles.column}>
        <Figure label="kline_24volum" unit={coin} value={vol24h(day?.v)} />
        <Figure label="kline_24amount" unit="$" value={vol24h(day?.q)} />
      </View>
    </View>
  );
}

/**
 * When space is short the label gives way and is cut to one line, while the value keeps its full
 * width.
 */
function Figure({label, unit, value}: {label: TextKey; unit: string; value: string}) {
  const colours = useColours();
  return (
    <View style={styles.figure}>
      <Text numberOfLines={1} style={[styles.text, styles.label, {color: colours.lv2_title}]}>
        {`${LANAGER_STR(label)}(${unit})`}
      </Text>
      <Text style={[styles.text, styles.value, {color: colours.lv1_title}]}>{value}</Text>
    </View>
  );
}

const styles = StyleSheet.create({
  block: {flexDirection: 'row', gap: 20, paddingVertical: 12},
  // As wide as their figures need: volumes are long in some languages.
  column: {flexGrow: 1, flexShrink: 1, gap: 6},
  figure: {flexDirection: 'row', justifyContent: 'space-between', gap: 6},
  text: {fontSize: 12, lineHeight: 16},
  label: {flexShrink: 1},
  value: {flexShrink: 0},
});

/*
 * Draws one row of the coin list: the tick, the coin, its movement, and two gauges for fitness and
 * for the balance of traders. The figures are turned into numbers once, then used for the visible
 * texts, the bars and the spoken label alike. The row keeps no state: a tap hands the symbol to
 * the owner, who sends back a new `isChosen`. The measures exported here also lay out the column
 * heads and the list.
 */
import {memo} from 'react';
import {StyleSheet, View} from 'react-native';

import {isNarrow} from '../../core/helpers/screen';
import {UtilsEx} from '../../core/helpers/UtilsEx';
import {NIM_COMMONMANAGER} from '../../core/registry';
import {LANAGER_STR} from '../../i18n/lookup';
import {CoinLogos} from '../../market/list/CoinLogos';
import {symbolName} from '../../market/list/priceTexts';
import {Touchable} from '../../ui/kit/Touchable';
import {Text} from '../../ui/Text';
import {useColours} from '../../ui/theme/useColours';
import {ChoiceRing} from './ChoiceRing';
import type {CoinRow} from './coinRequest';

/**
 * The list computes its offsets from this number, so a row must be exactly this high whatever it
 * contains.
 */
export const ROW_HEIGHT = 38;
// On the smallest phones the gauges make room for the coin's name, which does without its "USDT".
export const GAP = isNarrow ? 4 : 6;
/** Of the columns after the coin. */
export const WIDTHS = {atr: 36, fitness: isNarrow ? 42 : 54, balance: 72} as const;

interface CoinItemProps {
  row: CoinRow;
  /** The field with the coin's fitness for the strategy. */
  fitness: string;
  /**
   * Given as a plain boolean, so that `memo` can skip the rows whose choice hasn't changed.
   */
  isChosen: boolean;
  onPress: (symbol: string) => void;
}

/** A coin with how much it moves, how well it fits the strategy, and which side traders are on. */
export const CoinItem = memo(function CoinItem({row, fitness, isChosen, onPress}: CoinItemProps) {
  const colours = useColours();
  // The sign tells the side and the amount is the percentage. A missing or unreadable figure
  // counts as 0.
  const balance = Number(row.ls) || 0;
  const atr = UtilsEx.converToValidFixed(Number(row.atr), 1);
  const fit = Number(row[fitness]) || 0;
  // 35 takes the text ending in 0 and -35 the one ending in 1, each followed by "35". At 0 neither
  // side is named.
  const side = balance === 0 ? '' : `${LANAGER_STR(`tradeing_feelog_direction${balance > 0 ? 0 : 1}`)} `;
  const traders = side + Math.abs(balance);
  // The row shows bare figures under distant column heads, so the label names the movement and the
  // fitness along with their values.
  const name = [
    row.symbol,
    `${LANAGER_STR('trade_strategy_relative_atr')} ${atr}`,
    `${LANAGER_STR('batch_aist_title')} ${fit}`,
    traders,
  ].join(', ');
  return (
    <Touchable
      role="checkbox"
      aria-label={name}
      aria-checked={isChosen}
      onPress={() => onPress(row.symbol)}
      style={styles.row}>
      <ChoiceRing isOn={isChosen} />
      <View style={styles.coin}>
        <CoinLogos symbol={row.symbol} singleSize={24} />
        <Text numberOfLines={1} style={[styles.name, {color: colours.lv1_title}]}>
          {isNarrow ? symbolName(row.symbol) : row.symbol}
        </Text>
      </View>
      <Text style={[styles.atr, {color: colours.lv1_title}]}>{atr}</Text>
      <Gauge width={WIDTHS.fitness} percent={fit} colour={colours.primary} />
      <Gauge
        width={WIDTHS.balance}
        percent={Math.abs(balance)}
        text={traders}
        colour={NIM_COMMONMANAGER.getUpDownColor(balance)}
      />
    </Touchable>
  );
});

interface GaugeProps {
  width: number;
  percent: number;
  /**
   * Without it the gauge shows the bare percentage.
   */
  text?: string;
  colour: string;
}

/** A figure from 0 to 100 over a bar that is filled to it. */
function Gauge({width, percent, text = String(percent), colour}: GaugeProps) {
  const colours = useColours();
  // Limits the bar alone: 140 fills it completely while the text still says 140. NaN would pass
  // through this, which is why the row replaces it with 0 beforehand.
  const share = Math.min(Math.max(percent, 0), 100);
  return (
    <View style={[styles.gauge, {width, backgroundColor: colours.sliderBackGround}]}>
      <View style={[styles.filled, {width: `${share}%`, backgroundColor: colour}]} />
      <Text numberOfLines={1} style={styles.figure}>
        {text}
      </Text>
    </View>
  );
}

/**
 * `row` and the column heads share the gap, the widths and a side padding of 16; a change to one
 * of them has to be made in both places to keep the columns in line.
 */
const styles = StyleSheet.create({
  row: {flexDirection: 'row', alignItems: 'center', gap: GAP, height: ROW_HEIGHT, paddingHorizontal: 16},
  coin: {flex: 1, flexDirection: 'row', alignItems: 'center', gap: 6},
  name: {flexShrink: 1, fontSize: 13, fontWeight: 'bold'},
  atr: {width: WIDTHS.atr, fontSize: 13, textAlign: 'right'},
  gauge: {height: 12, borderRadius: 6, overflow: 'hidden', justifyContent: 'center'},
  filled: {position: 'absolute', top: 0, bottom: 0, start: 0},
  figure: {fontSize: 10, lineHeight: 12, fontWeight: 'bold', color: 'white', textAlign: 'center'},
});

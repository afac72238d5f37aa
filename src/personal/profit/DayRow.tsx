/*
 * Draws the table of daily profit: DayTitles gives the column heads and DayRow one day, with the
 * spot, futures and total amounts. Both use the same row and cell styles, which keeps heads and
 * figures aligned. The page's list relies on the height exported here to work out where a row
 * lies.
 */
import {memo} from 'react';
import {StyleSheet, View} from 'react-native';

import {UtilsEx} from '../../core/helpers/UtilsEx';
import {UtilTime} from '../../core/helpers/UtilTime';
import {NIM_COMMONMANAGER} from '../../core/registry';
import {LANAGER_STR} from '../../i18n/lookup';
import type {TextKey} from '../../i18n/textKey';
import type {DayProfit} from '../../net/replies';
import {Rule} from '../../ui/kit/Rule';
import {Text} from '../../ui/Text';
import {useColours} from '../../ui/theme/useColours';
import {totalOf} from './profitLog';

export const DAY_HEIGHT = 36;

export const dateTitle = () => `${LANAGER_STR('common_date')}(UTC+0)`;

/**
 * The sign is put on by hand and the absolute amount is rounded, so -1.505 becomes -1.51 and zero
 * reads +0.00.
 */
const signed = (amount: number) => `${amount < 0 ? '-' : '+'}${UtilsEx.roundToFixed(Math.abs(amount), 2)}`;

export function DayTitles() {
  const colours = useColours();
  const text = [styles.cell, {color: colours.lv2_title}];
  const inDollars = (key: TextKey) => (
    <>
      {LANAGER_STR(key)}
      <Text style={[styles.unit, {color: colours.searchfor}]}>($)</Text>
    </>
  );
  return (
    <View style={styles.row}>
      <Text style={text}>{dateTitle()}</Text>
      <Text style={[text, styles.middle]}>{inDollars('trade_strategy_spot_true')}</Text>
      <Text style={[text, styles.middle]}>{inDollars('trade_strategy_spot_false')}</Text>
      <Text style={[text, styles.end]}>{inDollars('common_total')}</Text>
    </View>
  );
}

/**
 * Thanks to memo, a row whose `day` is still the same object isn't drawn again when the page
 * renders, for instance on a new header height.
 */
export const DayRow = memo(function DayRow({day}: {day: DayProfit}) {
  const {lv1_title} = useColours();
  const market = (amount: number) => (
    <Text style={[styles.cell, styles.middle, {color: NIM_COMMONMANAGER.getUpDownColor(amount)}]}>
      {signed(amount)}
    </Text>
  );
  // The total is rounded from the exact sum and not from the cells: 0.004 and 0.004 show as +0.00
  // and +0.00, but their total as +0.01.
  return (
    <View role="article" style={styles.row}>
      <Rule style={styles.rule} />
      <Text style={[styles.cell, {color: lv1_title}]}>{UtilTime.getTimeYearDayFullStrByTimeNum(day.time)}</Text>
      {market(day.spot)}
      {market(day.future)}
      <Text style={[styles.cell, styles.end, styles.bold, {color: lv1_title}]}>{signed(totalOf(day))}</Text>
    </View>
  );
});

/**
 * The rule is positioned absolutely so that it adds nothing to the row, which must stay exactly
 * DAY_HEIGHT high.
 */
const styles = StyleSheet.create({
  row: {height: DAY_HEIGHT, flexDirection: 'row', alignItems: 'center', paddingHorizontal: 15},
  rule: {position: 'absolute', top: 0, left: 15, right: 15},
  cell: {flex: 1, fontSize: 12},
  middle: {textAlign: 'center'},
  end: {textAlign: 'right'},
  bold: {fontWeight: 'bold'},
  unit: {fontSize: 10},
});

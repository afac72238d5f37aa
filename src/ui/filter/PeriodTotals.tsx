/*
 * Shows figures that the caller has already worked out; no orders are loaded or added up here. The
 * period makes a round trip: `days` comes in as a prop, a tap opens the day sheet, and the pick
 * goes out through onDays. The text changes only when the caller passes the new number back.
 * PeriodTotals fixes the offer to LOG_DAYS, while PeriodChoice by itself takes its list from the
 * caller.
 */
import {StyleSheet, View, type ColorValue, type StyleProp, type ViewStyle} from 'react-native';

import {NIM_COMMONMANAGER} from '../../core/registry';
import {LANAGER_STR} from '../../i18n/lookup';
import type {TextKey} from '../../i18n/textKey';
import {getImgByName} from '../images/getImgByName';
import {Picture} from '../images/Picture';
import {Touchable} from '../kit/Touchable';
import {Text} from '../Text';
import {useColours} from '../theme/useColours';
import {LOG_DAYS} from './OrderFilter';

interface PeriodTotalsProps {
  sumLabel: TextKey;
  /**
   * Finished text, drawn as it comes on a single line and cut short when it doesn't fit.
   */
  sum: string;
  sumColour: ColorValue;
  count: number | string;
  days: number;
  /**
   * Goes only into the label in brackets; no time is converted with it.
   */
  timeZone: string;
  onDays: (days: number) => void;
  /**
   * Applied after the row's own style, so it can override the padding.
   */
  style?: StyleProp<ViewStyle>;
}

/** Above a log: the sum and the number of its orders in the chosen days, and the way to choose others. */
export function PeriodTotals({sumLabel, sum, sumColour, count, days, timeZone, onDays, style}: PeriodTotalsProps) {
  const colours = useColours();
  const label = [styles.label, {color: colours.lv2_title}];
  const value = [styles.value, {color: colours.lv1_title}];
  return (
    <View style={[styles.row, style]}>
      <View style={styles.column}>
        <Text style={label}>{LANAGER_STR(sumLabel)}</Text>
        <Text numberOfLines={1} style={[styles.value, {color: sumColour}]}>
          {sum}
        </Text>
      </View>
      <View style={[styles.column, styles.middle]}>
        <Text style={label}>{LANAGER_STR('backtset_total_trades')}</Text>
        <Text style={value}>{count}</Text>
      </View>
      <PeriodChoice choices={LOG_DAYS} {...{days, timeZone, onDays}} />
    </View>
  );
}

/**
 * Picked from the props above, so the three that PeriodTotals spreads into PeriodChoice can't
 * drift apart in type.
 */
interface PeriodChoiceProps extends Pick<PeriodTotalsProps, 'days' | 'timeZone' | 'onDays'> {
  choices: number[];
}

/** How many days the figures beside it cover. A tap offers others. */
export function PeriodChoice({choices, days, timeZone, onDays}: PeriodChoiceProps) {
  const colours = useColours();
  return (
    <Touchable
      onPress={() => NIM_COMMONMANAGER.showDaySheet(choices, days, onDays)}
      style={[styles.column, styles.end]}>
      <View style={styles.days}>
        <Text style={[styles.label, {color: colours.lv2_title}]}>{`${LANAGER_STR('kline_time')}(${timeZone})`}</Text>
        <Picture source={getImgByName('icon_message_down')} style={styles.arrow} />
      </View>
      <Text style={[styles.value, {color: colours.lv1_title}]}>{`${days}${LANAGER_STR('date_day2')}`}</Text>
    </Touchable>
  );
}

/**
 * `middle` comes after `column` in the style list, so its 0.7 replaces the 1: a content width of
 * 270 is split into 100, 70 and 100.
 */
const styles = StyleSheet.create({
  row: {flexDirection: 'row', paddingHorizontal: 14, paddingVertical: 10},
  column: {flex: 1, gap: 4},
  middle: {alignItems: 'center', flex: 0.7},
  end: {alignItems: 'flex-end'},
  days: {flexDirection: 'row', alignItems: 'center', gap: 2},
  arrow: {width: 12, height: 12},
  label: {fontSize: 12, lineHeight: 16},
  value: {fontSize: 15, lineHeight: 20, fontWeight: 'bold'},
});

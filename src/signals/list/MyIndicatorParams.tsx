/*
 * Lays out four of a signal's trade figures in two rows of two, building each text here without
 * rounding. Figure pairs a label, which opens its help, with a value that takes no touches. Only
 * the labels catch taps, so that a button drawn behind the block, as in SignalRow, still gets the
 * others.
 */
import {StyleSheet, View, type StyleProp, type ViewStyle} from 'react-native';

import {LANAGER_STR} from '../../i18n/lookup';
import type {TextKey} from '../../i18n/textKey';
import {AlertEx} from '../../ui/AlertEx';
import {DashedLine} from '../../ui/kit/Rule';
import {Touchable} from '../../ui/kit/Touchable';
import {Text} from '../../ui/Text';
import {useColours} from '../../ui/theme/useColours';
import type {SignalRecord} from '../signalLoaders';

/**
 * The style comes after the row's own, so it can override the top margin of 8, and it leaves the
 * second row as it is.
 */
interface MyIndicatorParamsProps {
  signalItem: SignalRecord;
  /** Of the first row. */
  style?: StyleProp<ViewStyle>;
}

/** A signal's statistics, as the service gave them. Each label opens its help. */
export function MyIndicatorParams({signalItem, style}: MyIndicatorParamsProps) {
  // The figures are shown as they stand in the record: 7 gains of 10 closed trades at 70 read
  // "7/10(70%)", and a record with zeros reads "0/0(0%)".
  const {gainsCount, closeCount, winPercent, roi, maxDrawdownPercent, profitFactor} = signalItem.tradeData;
  return (
    <>
      <View style={[styles.row, style]}>
        <Figure label="win_rate" help="win_rate_desc" value={`${gainsCount}/${closeCount}(${winPercent}%)`} />
        <Figure label="trade_ROI" help="trade_ROI_desc" value={`${roi}%`} />
      </View>
      <View style={styles.row}>
        <Figure label="max_drawdown" help="max_drawdown_desc" value={`${maxDrawdownPercent}%`} />
        <Figure label="backtes_profit_factor" help="indicator_profit_factor_desc" value={`${profitFactor}`} />
      </View>
    </>
  );
}

/**
 * The help text goes to the alert first and the label second, so swapping them would swap the two
 * texts there. Only the label lies inside the Touchable, which is why its dashed line doesn't run
 * on under the value.
 */
function Figure({label, help, value}: {label: TextKey; help: TextKey; value: string}) {
  const colours = useColours();
  return (
    <View style={styles.figure}>
      <Touchable hitSlop={4} onPress={() => void AlertEx.ShowHelpTips(LANAGER_STR(help), LANAGER_STR(label))}>
        <Text style={[styles.text, {color: colours.lv2_title}]}>{`${LANAGER_STR(label)}:`}</Text>
        <DashedLine />
      </Touchable>
      <Text style={[styles.text, styles.value, {color: colours.lv1_title}]}>{value}</Text>
    </View>
  );
}

// Touches beside the labels belong to whatever lies behind the block.
const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    justifyContent: 'space-between',
    columnGap: 12,
    marginTop: 8,
    pointerEvents: 'box-none',
  },
  figure: {flexDirection: 'row', gap: 6, pointerEvents: 'box-none'},
  text: {fontSize: 12, lineHeight: 17},
  value: {fontWeight: '600', pointerEvents: 'none'},
});

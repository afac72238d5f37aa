/*
 * Shows a line of figures, the change and the average range, over a chart of the form's candles.
 * Candles, figures and the current price are watched on the form and turned into a chart option.
 * The chart waits until its box has been measured, and a retry notice takes its place while the
 * form offers `reloadPrices`.
 */
import {useMemo, useState} from 'react';
import {StyleSheet, View} from 'react-native';

import {NO_FIGURE} from '../../core/helpers/decimals';
import {NIM_COMMONMANAGER} from '../../core/registry';
import {LANAGER_STR} from '../../i18n/lookup';
import type {TextKey} from '../../i18n/textKey';
import {AlertEx} from '../../ui/AlertEx';
import {APP} from '../../ui/charts/ChartView';
import {useRevivedChart} from '../../ui/charts/useRevivedChart';
import {SvgImg} from '../../ui/images/SvgImg';
import {Touchable} from '../../ui/kit/Touchable';
import {LoadFailure} from '../../ui/lists/LoadFailure';
import {Text} from '../../ui/Text';
import {useColours, useThemeName} from '../../ui/theme/useColours';
import type {BaseController} from '../BaseController';
import {parseSymbolsPriceOption} from '../priceChart';
import type {CurveLook} from '../priceChart';
import {useWatched} from '../../ui/Watched';

/** Beside its period, how the family's curve differs. */
export interface CurveProps extends CurveLook {
  /** How many days the form's candles cover. */
  days?: number;
  /** The key of the text that names the period. */
  period?: TextKey;
}

/** The coin's price over the last days, with its change and its average range. */
export function PriceCurve({
  form,
  days = 7,
  period = 'trade_strategy_relative_day7',
  unit,
  isTrend,
}: CurveProps & {form: BaseController}) {
  const colours = useColours();
  const theme = useThemeName();
  const prices = useWatched(form, () => form.prices);
  const price = useWatched(form, () => form.price);
  // Doubles as a flag: while it is set, the failure notice replaces the chart and calls it on
  // retry.
  const reload = useWatched(form, () => form.reloadPrices);
  // Stays 0 until the first layout, and the chart isn't mounted before then, as it takes its width
  // as a number.
  const [width, setWidth] = useState(0);
  const chart = useRevivedChart();
  const {candles, chg, atr} = prices;
  // With the default 7 days the third argument is 42; a trend passes 0 whatever its `days`. The
  // theme is among the inputs, so switching it makes a new option.
  const option = useMemo(
    () => parseSymbolsPriceOption(candles, price, isTrend ? 0 : days * 6, chg, theme, {unit, isTrend}),
    [candles, price, days, chg, theme, unit, isTrend],
  );
  // The help text is given the number of days twice. `days` and `period` are separate props, so a
  // caller that changes one has to pass the matching other, or the line of figures and this help
  // name different periods.
  const explain = () => void AlertEx.ShowHelpTips(LANAGER_STR('trade_bot_chg_atr_des', days, days));
  // Prices that haven't come, or didn't, are no change of 0.
  const percent = (value: number | string) => (candles.length > 0 ? `${value}%` : NO_FIGURE);
  return (
    <View>
      <Touchable onPress={explain} hitSlop={8} style={styles.facts}>
        <Text style={[styles.fact, {color: colours.lv2_title}]}>
          {`${LANAGER_STR('trade_strategy_relative_chg')}: `}
          <Text style={{color: NIM_COMMONMANAGER.getUpDownColor(chg)}}>{percent(chg > 0 ? `+${chg}` : chg)}</Text>
          {` , ${LANAGER_STR('trade_strategy_relative_atr')}: ${percent(atr)}${LANAGER_STR(period)}`}
        </Text>
        <SvgImg source="description" style={styles.sign} />
      </Touchable>
      <View onLayout={({nativeEvent}) => setWidth(nativeEvent.layout.width)} style={styles.chart}>
        {reload && <LoadFailure onRetry={reload} />}
        {width > 0 && !reload && (
          <APP
            ref={chart}
            option={option}
            width={width}
            height={180}
            themeName={theme}
            backgroundColor={colours.robot_echart_bgcolor}
            webViewSettings={{scrollEnabled: true, androidLayerType: 'software'}}
          />
        )}
      </View>
    </View>
  );
}

/**
 * The box has the same height of 180 as the chart, so the rows below don't move when the chart
 * appears or the failure notice replaces it.
 */
const styles = StyleSheet.create({
  facts: {alignSelf: 'flex-end', flexDirection: 'row', alignItems: 'center', gap: 4, minHeight: 28},
  sign: {width: 14, height: 14},
  fact: {fontSize: 12},
  // The chart has margins of its own.
  chart: {height: 180, marginHorizontal: -11, justifyContent: 'center'},
});

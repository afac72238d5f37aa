/*
 * Draws a back-test's chart with a legend of two coloured dots laid over its top edge. The caller
 * builds the option and passes it in, and the chart reports back through `tooltipEvent`. The
 * legend does not read the option, so its label and bar colour come as separate props.
 */
import type {Ref} from 'react';
import {StyleSheet, View} from 'react-native';

import {NIM_COMMONMANAGER} from '../../core/registry';
import {LANAGER_STR} from '../../i18n/lookup';
import type {TextKey} from '../../i18n/textKey';
import {APP, type ChartHandle} from '../../ui/charts/ChartView';
import type {ChartOption} from '../../ui/charts/protocol';
import {Text} from '../../ui/Text';
import {useColours} from '../../ui/theme/useColours';

interface ResultChartProps {
  /**
   * Goes straight to the chart, so the caller's handle commands the chart itself.
   */
  ref?: Ref<ChartHandle>;
  option: ChartOption;
  width: number;
  profitLabel: TextKey;
  /**
   * Has to be the colour that `option` gives the bars, or the legend's second dot names the wrong
   * thing.
   */
  barColour: string;
  tooltipEvent?: (data: unknown) => void;
}

/** The chart of a back-test under its legend. */
export function ResultChart({ref, option, width, profitLabel, barColour, tooltipEvent}: ResultChartProps) {
  const {lv1_title} = useColours();
  const text = [styles.text, {color: lv1_title}];
  return (
    <View>
      <View style={styles.legend}>
        <View style={[styles.dot, {backgroundColor: NIM_COMMONMANAGER.getUpDownColor(1)}]} />
        <Text style={text}>{LANAGER_STR(profitLabel)}</Text>
        <Text style={text}>&</Text>
        <View style={[styles.dot, {backgroundColor: barColour}]} />
        <Text style={text}>{LANAGER_STR('backtes_drawdown')}</Text>
      </View>
      <View style={styles.frame}>
        <APP
          ref={ref}
          option={option}
          width={width}
          height={330}
          tooltipEvent={tooltipEvent}
          webViewSettings={{scrollEnabled: true, androidLayerType: 'software'}}
        />
      </View>
    </View>
  );
}

/**
 * The frame's margin of -40 cancels the legend's height of 40, so the two change together.
 * `pointerEvents` lets touches pass through the legend to the chart. The frame shows 280 of the
 * chart's 330 and cuts off the rest.
 */
const styles = StyleSheet.create({
  // As high as the chart's empty top, over which it lies.
  legend: {height: 40, flexDirection: 'row', alignItems: 'center', gap: 6, zIndex: 1, pointerEvents: 'none'},
  text: {fontSize: 12, fontWeight: 'bold'},
  dot: {width: 10, height: 10, borderRadius: 5},
  // It may be wider than the page's text.
  frame: {height: 280, marginTop: -40, marginHorizontal: -16, overflow: 'hidden', alignItems: 'center'},
});

/*
 * Draws a tab for each of the chart's intervals and marks the selected one by colour, weight and a
 * bar. A press hands the interval and its index to kLine, and the change comes back through the
 * two watched values. Only when onMore is given does the tab at MORE_TAB open the longer list
 * instead.
 */
import {StyleSheet, View} from 'react-native';

import {viewportWidth} from '../../core/helpers/screen';
import {LANAGER_STR} from '../../i18n/lookup';
import {Glyph} from '../../ui/kit/Glyph';
import {Touchable} from '../../ui/kit/Touchable';
import {Text} from '../../ui/Text';
import {useColours} from '../../ui/theme/useColours';
import {useWatched} from '../../ui/Watched';
import {MORE_TAB} from '../state/KLineState';
import type {OfChart} from './figures';

/** The five intervals. With `onMore` they have their short labels, and the last one leads to all the others. */
export function IntervalTabs({kLine, onMore}: OfChart & {onMore?: () => void}) {
  const {primary, lv3_title} = useColours();
  const intervals = useWatched(kLine, () => kLine.klineIntervalList);
  const selected = useWatched(kLine, () => kLine.intervalIndex);
  return intervals.map((interval, index) => {
    const isSelected = index === selected;
    // Without onMore the last tab selects its interval like the others. With it, the tab reads
    // "more" until it is selected, then shows the short label of its interval, and a press still
    // opens the list.
    const isMore = onMore !== undefined && index === MORE_TAB;
    const color = isSelected ? primary : lv3_title;
    const label = onMore ? interval.short_label : interval.label;
    return (
      <Touchable
        key={index}
        aria-selected={isSelected}
        onPress={isMore ? onMore : () => kLine.__isSelectCycle(interval, index)}
        style={styles.tab}>
        <Text numberOfLines={1} style={[styles.label, isSelected && styles.bold, {color}]}>
          {isMore && !isSelected ? LANAGER_STR('home_menu_more') : label}
        </Text>
        {isMore && <Glyph name="menu-down" size={12} color={color} />}
        {isSelected && <View style={[styles.bar, {backgroundColor: primary}]} />}
      </Touchable>
    );
  });
}

/**
 * Computed once, when the module loads. A viewport of 370 gives (370 - 20) / 7 = 50, and the bar
 * of 10 starts at 50 / 2 - 5 = 20, the middle of such a tab.
 */
const WIDTH = (viewportWidth - 20) / 7;

const styles = StyleSheet.create({
  tab: {minWidth: WIDTH, alignSelf: 'stretch', flexDirection: 'row', alignItems: 'center', justifyContent: 'center'},
  label: {fontSize: 12},
  bold: {fontWeight: 'bold'},
  bar: {position: 'absolute', bottom: 1, left: WIDTH / 2 - 5, width: 10, height: 4, borderRadius: 2},
});

/*
 * Lays out back-test figures as a table with one line per figure and one column per side. The
 * caller supplies rows whose `cell` function is asked for each side in turn, and the table adds
 * the widths, colours and separators. Header and rows both run through the same column list, which
 * keeps them aligned.
 */
import {Fragment} from 'react';
import {StyleSheet, View} from 'react-native';

import {isNarrow} from '../../core/helpers/screen';
import {LANAGER_STR} from '../../i18n/lookup';
import type {TextKey} from '../../i18n/textKey';
import {Rule} from '../../ui/kit/Rule';
import {Text} from '../../ui/Text';
import {useColours} from '../../ui/theme/useColours';
import {Explained} from './Explained';
import type {Written} from './SummaryGrid';

/** All trades, those of long positions and those of short ones. */
export type Side = 'total' | 'long' | 'short';

/**
 * The label is also the React key of the row, so no two rows of a table may share one.
 */
export interface StatisticsRow {
  label: TextKey;
  help?: TextKey;
  /** The lines of a cell. */
  cell: (side: Side) => Written[];
  /** It ends a group: space follows in place of a line. */
  isLast?: boolean;
}

/**
 * The weights share the width with the name column's 2.6, together 7, so the names get roughly 37
 * percent. The order here is the order on screen; the short side is the one set flush right, which
 * suits the last place.
 */
const COLUMNS: [side: Side, title: TextKey, weight: number][] = [
  ['total', 'backtest_result_all', 1.8],
  ['long', 'backtest_result_long', 1.4],
  ['short', 'backtest_result_short', 1.2],
];

/** The figures of a back-test by side. */
export function StatisticsTable({rows, mark}: {rows: readonly StatisticsRow[]; mark: 'icon' | 'line'}) {
  const colours = useColours();
  const head = [styles.text, {color: colours.lv4_title}];
  return (
    <View>
      <View style={styles.row}>
        <Text style={[styles.name, head]}>{LANAGER_STR('backtest_result_titles')}</Text>
        {COLUMNS.map(([side, title, flex]) => (
          <Text key={side} numberOfLines={2} style={[{flex}, head, side === 'short' && styles.end]}>
            {LANAGER_STR(title)}
          </Text>
        ))}
      </View>
      <Rule />
      {rows.map(({label, help, cell, isLast}) => (
        <Fragment key={label}>
          <View style={styles.row}>
            <Explained label={label} help={help} mark={mark} textStyle={head} style={styles.name} />
            {COLUMNS.map(([side, , flex]) => (
              <View key={side} style={{flex}}>
                {cell(side).map(({text, tone}, line) => (
                  <Text
                    key={line}
                    style={[styles.figure, {color: tone ?? colours.lv1_title}, side === 'short' && styles.end]}>
                    {text}
                  </Text>
                ))}
              </View>
            ))}
          </View>
          {isLast ? <View style={styles.gap} /> : <Rule style={styles.rule} />}
        </Fragment>
      ))}
    </View>
  );
}

/**
 * The name column's weight stands here and not in `COLUMNS`; header and rows both take it from
 * this style.
 */
const styles = StyleSheet.create({
  row: {flexDirection: 'row', alignItems: 'center', gap: 4, paddingVertical: 10},
  name: {flex: 2.6, paddingEnd: 4},
  text: {fontSize: 12, lineHeight: 16},
  figure: {fontSize: isNarrow ? 11 : 12, lineHeight: 16},
  end: {textAlign: 'right'},
  rule: {opacity: 0.6},
  gap: {height: 10},
});

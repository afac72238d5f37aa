import {Fragment} from 'react';
import {StyleSheet, View} from 'react-native';

import {NIM_UTILSMANAGER} from '../../core/registry';
import {Rule} from '../../ui/kit/Rule';
import {Text} from '../../ui/Text';
import {useColours} from '../../ui/theme/useColours';
import {Section} from '../form/Section';
import type {Parameter} from './figures';

/** The widths of the columns before the last one. The first holds the longest names. */
const WIDTHS = {2: ['50%'], 3: ['38%', '32%']} as const;

interface ParameterCardProps {
  /** The last value of a row takes the columns that are left. */
  rows: Parameter[][];
  columns?: keyof typeof WIDTHS;
  /** When the bot was made, in seconds. */
  createTime: number;
}

/** A bot's parameters, each value under its name. */
export function ParameterCard({rows, columns = 3, createTime}: ParameterCardProps) {
  const colours = useColours();
  const created = (
    <Text style={[styles.created, {color: colours.lv2_title}]}>{NIM_UTILSMANAGER.showBotCreatTimeStr(createTime)}</Text>
  );
  return (
    <Section title="trade_bot_action_desc" right={created}>
      {rows.map((row, line) => (
        <Fragment key={line}>
          {line > 0 && <Rule />}
          <View style={styles.row}>
            {row.map(({label, value}, column) => (
              <View
                key={column}
                style={[styles.cell, column < row.length - 1 ? {width: WIDTHS[columns][column]} : styles.last]}>
                <Text style={[styles.label, {color: colours.lv2_title}]}>{label}</Text>
                <Text style={[styles.value, {color: colours.lv1_title}]}>{value}</Text>
              </View>
            ))}
          </View>
        </Fragment>
      ))}
    </Section>
  );
}

const styles = StyleSheet.create({
  created: {flex: 1, fontSize: 11, textAlign: 'right'},
  row: {flexDirection: 'row', paddingVertical: 9},
  // The values keep to one line when a name takes two.
  cell: {justifyContent: 'space-between', paddingEnd: 6, gap: 3},
  last: {flex: 1, paddingEnd: 0},
  label: {fontSize: 12},
  value: {fontSize: 14, fontWeight: '500'},
});

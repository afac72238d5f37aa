import {Fragment, type ReactNode} from 'react';
import {StyleSheet, View} from 'react-native';

import {UtilsManager} from '../../core/UtilsManager';
import {getImgByName} from '../../ui/images/getImgByName';
import {Picture} from '../../ui/images/Picture';
import {Rule} from '../../ui/kit/Rule';
import {Touchable} from '../../ui/kit/Touchable';
import {Text} from '../../ui/Text';
import {useColours} from '../../ui/theme/useColours';
import {Section} from '../form/Section';
import type {Parameter} from './figures';

/** The widths of the columns before the last one. The first holds the longest names. */
const WIDTHS = {2: ['50%'], 3: ['38%', '32%']} as const;

/** The height of a line of a value. */
const LINE = 18;

/** One parameter. Where it has a `fold`, its value must be a text, as it becomes part of the button's name. */
export type Cell = Omit<Parameter, 'value'> & {value: ReactNode; /** For a value that is no text. */ lines?: number};

const linesOf = ({value, lines}: Cell) => lines ?? (typeof value === 'string' ? value.split('\n').length : 1);

interface ParameterCardProps {
  /** The last value of a row takes the columns that are left. */
  rows: Cell[][];
  columns?: keyof typeof WIDTHS;
  /** When the bot was made, in seconds; or a text of the times that belong to it. */
  createTime: number | string;
  /** Stands under the rows. */
  children?: ReactNode;
}

/** A bot's parameters, each value under its name. */
export function ParameterCard({rows, columns = 3, createTime, children}: ParameterCardProps) {
  const colours = useColours();
  const created = (
    <Text style={[styles.created, {color: colours.lv2_title}]}>
      {typeof createTime === 'string' ? createTime : UtilsManager.ins.showBotCreatTimeStr(createTime)}
    </Text>
  );
  return (
    <Section title="trade_bot_action_desc" right={created}>
      {rows.map((row, line) => (
        <Fragment key={line}>
          {line > 0 && <Rule />}
          <View style={styles.row}>
            {row.map((parameter, column) => (
              <View
                key={column}
                style={[styles.cell, column < row.length - 1 ? {width: WIDTHS[columns][column]} : styles.last]}>
                <ParameterCell {...parameter} lines={Math.max(...row.map(linesOf))} />
              </View>
            ))}
          </View>
        </Fragment>
      ))}
      {children}
    </Section>
  );
}

/** `lines` is how many the row's longest value takes. */
function ParameterCell({label, value, fold, lines}: Cell & {lines: number}) {
  const colours = useColours();
  const name = <Text style={[styles.label, {color: colours.lv2_title}]}>{label}</Text>;
  const text = <Text style={[styles.value, {color: colours.lv1_title, minHeight: lines * LINE}]}>{value}</Text>;
  if (!fold) {
    return (
      <>
        {name}
        {text}
      </>
    );
  }
  const arrow = fold.isOpen ? 'icon_message_up' : 'icon_message_down';
  return (
    <Touchable aria-label={`${label}: ${value}`} aria-expanded={fold.isOpen} onPress={fold.toggle} hitSlop={6}>
      <View style={styles.folded}>
        {name}
        <Picture source={getImgByName(arrow)} style={styles.arrow} />
      </View>
      {text}
    </Touchable>
  );
}

const styles = StyleSheet.create({
  created: {flex: 1, fontSize: 11, textAlign: 'right'},
  row: {flexDirection: 'row', paddingVertical: 9},
  // Names end and values begin at the same height, however many lines each of them takes.
  cell: {justifyContent: 'space-between', paddingEnd: 6, gap: 3},
  last: {flex: 1, paddingEnd: 0},
  folded: {flexDirection: 'row', alignItems: 'center', gap: 4},
  arrow: {width: 12, height: 12},
  label: {fontSize: 12},
  value: {fontSize: 14, lineHeight: LINE, fontWeight: '500'},
});

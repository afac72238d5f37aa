import {Fragment, useRef, useState, type ReactNode} from 'react';
import {StyleSheet, View, type LayoutChangeEvent} from 'react-native';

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

/** One parameter. Where it has a `fold`, its value must be a text, as it becomes part of the button's name. */
export type Cell = Omit<Parameter, 'value'> & {value: ReactNode};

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
          <ParameterRow row={row} widths={WIDTHS[columns]} />
        </Fragment>
      ))}
      {children}
    </Section>
  );
}

/** Names end and values begin at one height, however many lines each of them takes. */
function ParameterRow({row, widths}: {row: Cell[]; widths: readonly `${number}%`[]}) {
  const [tallest, setTallest] = useState(0);
  const heights = useRef<number[]>([]);
  const measure = (column: number, height: number) => {
    // In a browser, those of a covered page have none.
    if (height === 0) return;
    heights.current[column] = height;
    const known = Object.values(heights.current.slice(0, row.length));
    // Mostly they are alike, and the row needn't be drawn again.
    setTallest(Math.max(...known) > Math.min(...known) ? Math.max(...known) : 0);
  };
  return (
    <View style={styles.row}>
      {row.map((parameter, column) => (
        <View key={column} style={[styles.cell, column < row.length - 1 ? {width: widths[column]} : styles.last]}>
          <ParameterCell
            {...parameter}
            nameHeight={tallest}
            onNameLayout={({nativeEvent: {layout}}) => measure(column, layout.height)}
          />
        </View>
      ))}
    </View>
  );
}

interface CellProps extends Cell {
  /** The height of the row's tallest name, unless all are alike. */
  nameHeight: number;
  onNameLayout: (event: LayoutChangeEvent) => void;
}

function ParameterCell({label, value, fold, nameHeight, onNameLayout}: CellProps) {
  const colours = useColours();
  const lines = (
    <>
      <View style={[styles.name, {minHeight: nameHeight}]}>
        <View onLayout={onNameLayout} style={styles.folded}>
          <Text style={[styles.label, {color: colours.lv2_title}]}>{label}</Text>
          {fold && (
            <Picture
              source={getImgByName(fold.isOpen ? 'icon_message_up' : 'icon_message_down')}
              style={styles.arrow}
            />
          )}
        </View>
      </View>
      <Text style={[styles.value, {color: colours.lv1_title}]}>{value}</Text>
    </>
  );
  if (!fold) return lines;
  return (
    <Touchable
      aria-label={`${label}: ${value}`}
      aria-expanded={fold.isOpen}
      onPress={fold.toggle}
      hitSlop={6}
      style={styles.button}>
      {lines}
    </Touchable>
  );
}

const styles = StyleSheet.create({
  created: {flex: 1, fontSize: 11, textAlign: 'right'},
  row: {flexDirection: 'row', paddingVertical: 9},
  cell: {paddingEnd: 6, gap: 3},
  last: {flex: 1, paddingEnd: 0},
  button: {gap: 3},
  name: {justifyContent: 'flex-end'},
  folded: {flexDirection: 'row', alignItems: 'center', gap: 4},
  arrow: {width: 12, height: 12},
  label: {flexShrink: 1, fontSize: 12},
  value: {fontSize: 14, lineHeight: 18, fontWeight: '500'},
});

/*
 * Shows one figure of a bot that unfolds into a table of orders. OrderRows turns the robot's
 * orders into rows of finished texts and passes them to FoldedOrders, which knows nothing of
 * robots and can serve other tables of two or three columns. FoldedOrders keeps whether it is
 * open, and Orders lays out the heads and the numbered lines.
 */
import {useState} from 'react';
import {StyleSheet, View} from 'react-native';

import {UtilsEx} from '../../core/helpers/UtilsEx';
import {mul} from '../../core/helpers/decimals';
import {LANAGER_STR} from '../../i18n/lookup';
import type {TextKey} from '../../i18n/textKey';
import type {VORobots} from '../../model/VORobots';
import {getImgByName} from '../../ui/images/getImgByName';
import {Picture} from '../../ui/images/Picture';
import {Touchable} from '../../ui/kit/Touchable';
import {Text} from '../../ui/Text';
import {useColours} from '../../ui/theme/useColours';
import {averageCost} from './figures';
import {FigureRow} from './FigureRow';

const cut = (value: number, decimals: number) => UtilsEx.converToValidFixed(value, decimals);

interface FoldedProps {
  /** What stands in place of the orders while there are none. */
  status: string;
  /** The picture after the figure; without it an arrow that turns. */
  icon?: string;
}

interface OrderRowsProps extends FoldedProps {
  /**
   * Its pcs may be absent, which counts as no orders: the status then stands in the opened box.
   */
  robot: VORobots;
  /** Of the cost. */
  decimals?: number;
}

/** The average cost of what the bot holds, and the orders behind it. */
export function OrderRows({robot, decimals, ...folded}: OrderRowsProps) {
  const inDollars = (key: TextKey) => `${LANAGER_STR(key)}($)`;
  // The amount is multiplied from the full values and shortened afterwards. A price of 8 and a
  // quantity of 0.125 give 1, even though the quantity is shown with two decimals only.
  return (
    <FoldedOrders
      {...folded}
      label="trade_bot_usdtTotal/voume"
      value={averageCost(robot, decimals)}
      heads={[inDollars('trade_final_price'), LANAGER_STR('trade_log_quantity'), inDollars('my_energy_bill_amount')]}
      orders={(robot.pcs ?? []).map(({p, q}) => [cut(p, 3), cut(q, 2), cut(mul(p, q), 3)])}
    />
  );
}

interface OrdersProps {
  /** The names of the columns, of which there are two or three. */
  heads: string[];
  /**
   * One entry per order with as many texts as there are heads. The running number isn't part of
   * it, as Orders adds that.
   */
  orders: string[][];
}

/** A figure of the bot; a tap opens the orders behind it, and a tap on them closes them. */
export function FoldedOrders({
  label,
  value,
  status,
  icon,
  ...table
}: FoldedProps & OrdersProps & {label: TextKey; value: string}) {
  const colours = useColours();
  // Closed at first, and kept by each figure for itself, so opening one leaves others as they are.
  const [showDetailAvage, setShowDetailAvage] = useState(false);
  const toggle = () => setShowDetailAvage(!showDetailAvage);
  // Used only without an icon of the caller's. A given icon stays the same whether the orders are
  // open or not.
  const arrow = showDetailAvage ? 'icon_message_up' : 'icon_message_down';
  // The figure and the opened box share one toggle. The box has an opacity of 1 while pressed, so
  // the table doesn't fade under the finger.
  return (
    <>
      <FigureRow
        label={LANAGER_STR(label)}
        value={value}
        icon={<Picture source={getImgByName(icon ?? arrow)} style={styles.arrow} />}
        onPress={toggle}
      />
      {showDetailAvage && (
        <Touchable activeOpacity={1} onPress={toggle} style={[styles.orders, {backgroundColor: colours.block}]}>
          {table.orders.length > 0 ? (
            <Orders {...table} />
          ) : (
            <Text style={[styles.none, {color: colours.lv2_title}]}>{status}</Text>
          )}
        </Touchable>
      )}
    </>
  );
}

function Orders({heads, orders}: OrdersProps) {
  const colours = useColours();
  const rows = [['', ...heads], ...orders.map((order, index) => [String(index + 1), ...order])];
  // Styles are matched to texts by position. With two heads the middle style drops out, which
  // keeps the last column aligned to the right in both cases.
  const columns = [styles.number, styles.price, ...(heads.length > 2 ? [styles.quantity] : []), styles.amount];
  return rows.map((row, line) => (
    <View key={line} style={styles.line}>
      {row.map((text, column) => (
        <Text
          key={column}
          numberOfLines={1}
          style={[columns[column], {color: line === 0 || column === 0 ? colours.lv2_title : colours.lv1_title}]}>
          {text}
        </Text>
      ))}
    </View>
  ));
}

/**
 * Each line is a row of its own, so the columns line up only because the number has a fixed width
 * and the others share the rest equally.
 */
const styles = StyleSheet.create({
  arrow: {width: 14, height: 14},
  orders: {borderRadius: 8, paddingHorizontal: 10, paddingVertical: 8, marginBottom: 6},
  none: {fontSize: 13, fontWeight: 'bold', paddingVertical: 4, textAlign: 'center'},
  line: {flexDirection: 'row', minHeight: 26, alignItems: 'center', gap: 8},
  number: {width: 22, fontSize: 12},
  price: {flex: 1, fontSize: 12},
  quantity: {flex: 1, fontSize: 12, textAlign: 'center'},
  amount: {flex: 1, fontSize: 12, textAlign: 'right'},
});

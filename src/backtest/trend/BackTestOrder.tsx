/*
 * Lists the orders of a back-test, each with its number, its own and its cumulative profit, and
 * the fills that closed and opened it. The list takes the result from the shared TrendTest and is
 * drawn again when that result is replaced. Each order is handed down with the time zone, which is
 * read once for the whole list, so all times in it are in the same zone. Nothing here changes the
 * test.
 */
import {StyleSheet, View} from 'react-native';

import {UtilTimeEx} from '../../core/helpers/UtilTimeEx';
import {LANAGER_STR} from '../../i18n/lookup';
import type {TextKey} from '../../i18n/textKey';
import type {OVExit, OVOrders} from '../../model/backTestRecords';
import {ServerInterfaceManager} from '../../net/ServerInterfaceManager';
import {Rule} from '../../ui/kit/Rule';
import {NoData} from '../../ui/lists/NoData';
import {RefreshListView, RefreshState} from '../../ui/lists/RefreshListView';
import {useColourRule} from '../../ui/screenState';
import {Text} from '../../ui/Text';
import {useColours} from '../../ui/theme/useColours';
import {useWatched} from '../../ui/Watched';
import {cut, money, roundedPercent, toneOf, type Figure} from '../result/figures';
import type {TrendTest} from './TrendTest';

/** The orders of the shown result, newest first. */
export function BackTestOrder({test}: {test: TrendTest}) {
  // All hooks stand before the early return for an empty list, since React needs the same hooks in
  // the same order on every draw.
  const {oders} = useWatched(test, () => test.result);
  const colourRule = useColourRule();
  const timeZone = ServerInterfaceManager.ins.TimeZone;
  if (oders.length === 0) {
    return <NoData marginTop={60} />;
  }
  // A change of the colour rule leaves the orders themselves as they were, so the list would keep
  // its drawn rows. Passing the rule as extraData makes it draw them again. The ID is the key and
  // has to be unique within one result.
  return (
    <RefreshListView
      data={oders}
      extraData={colourRule}
      refreshState={RefreshState.Idle}
      keyExtractor={({ID}) => String(ID)}
      initialNumToRender={6}
      renderItem={({item}) => <Order order={item} timeZone={timeZone} />}
    />
  );
}

/**
 * Both tables are indexed by the order's side: side 0 opens with direction0 and closes with
 * direction2, side 1 opens with direction1 and closes with direction3. Any other side gives
 * undefined, and Turn then leaves the signal blank.
 */
const OPENING: readonly TextKey[] = ['tradeing_log_direction0', 'tradeing_log_direction1'];
const CLOSING: readonly TextKey[] = ['tradeing_log_direction2', 'tradeing_log_direction3'];

/**
 * The closing fill stands above the opening one. It is drawn only with an exit price above zero:
 * without an exit Number(undefined) is NaN, the comparison is false, and just the entry is shown.
 */
function Order({order, timeZone}: {order: OVOrders; timeZone: string}) {
  const colours = useColours();
  const {side, entry, exit} = order;
  return (
    <View style={styles.order}>
      <Text style={[styles.number, {color: colours.lv1_title}]}>{`#${order.ID}`}</Text>
      <View style={styles.line}>
        <View style={styles.earned}>
          <Earned label="backtest_order_surplus" amount={order.gains} percent={order.gainsPercent} />
          <Earned label="backtest_order_sum_surplus" amount={order.cumProfit} percent={order.cumProfitPercent} />
        </View>
        <Text style={[styles.text, {color: colours.lv4_title}]}>{timeZone}</Text>
      </View>
      {Number(exit?.price) > 0 && <Turn fill={exit} signal={CLOSING[side]} timeZone={timeZone} />}
      <Turn fill={entry} signal={OPENING[side]} timeZone={timeZone} />
      <Rule style={styles.rule} />
    </View>
  );
}

/**
 * Amount and percentage are toned separately, each by its own value. The label keeps the neutral
 * colour of the outer text.
 */
function Earned({label, amount, percent}: {label: TextKey; amount: Figure; percent: Figure}) {
  const {lv4_title} = useColours();
  return (
    <Text style={[styles.text, {color: lv4_title}]}>
      {`${LANAGER_STR(label)}: `}
      <Text style={{color: toneOf(amount)}}>{money(amount)}</Text>
      <Text style={[styles.percent, {color: toneOf(percent)}]}>{` (${roundedPercent(percent)})`}</Text>
    </Text>
  );
}

/** The way into the market, or out of it. */
function Turn({fill, signal, timeZone}: {fill?: OVExit; signal?: TextKey; timeZone: string}) {
  const colours = useColours();
  // The fill's time is in seconds and the helper gets milliseconds, so 1767571200 becomes
  // 1767571200000. A missing time counts as 0.
  const time = UtilTimeEx.getTimeFullStrByTimeNum(
    Number(fill?.time ?? 0) * 1000,
    UtilTimeEx.converTimeZoneUtc(timeZone),
  );
  const value = {color: colours.lv1_title};
  return (
    <View style={styles.line}>
      <Text style={[styles.text, styles.turn, {color: colours.lv4_title}]}>
        {`${LANAGER_STR('backtest_order_letter')}: `}
        <Text style={value}>{signal && LANAGER_STR(signal)}</Text>
        {`   ${LANAGER_STR('backtest_order_price')}: `}
        <Text style={value}>{cut(fill?.price, 3)}</Text>
      </Text>
      <Text style={[styles.text, {color: colours.lv4_title}]}>{time}</Text>
    </View>
  );
}

const styles = StyleSheet.create({
  order: {paddingHorizontal: 16, paddingTop: 12, gap: 6},
  number: {fontSize: 14, fontWeight: 'bold'},
  line: {flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', gap: 8},
  earned: {flexShrink: 1, flexDirection: 'row', flexWrap: 'wrap', columnGap: 10},
  turn: {flexShrink: 1},
  text: {fontSize: 11, lineHeight: 16},
  percent: {fontSize: 10, fontWeight: 'bold'},
  rule: {marginTop: 6},
});

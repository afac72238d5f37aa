/*
 * Lists the entries of the wallet's statement, each with its kind, its signed amount and its time.
 * The page makes one paged list and hands it to `RecordList`, which loads the pages and draws a
 * row for each entry. The head and the rows share the same widths and the same time zone, so the
 * columns line up and the zone named in the head holds for the times below it.
 */
import {memo, useState} from 'react';
import {StyleSheet, View} from 'react-native';

import {UtilTimeEx} from '../../core/helpers/UtilTimeEx';
import {LANAGER_STR, textOr, unknownWord} from '../../i18n/lookup';
import type {VOOrderLog} from '../../model/walletRecords';
import {SvgImg} from '../../ui/images/SvgImg';
import type {ScreenProps} from '../../ui/navigationTypes';
import {useShown} from '../../ui/screenState';
import {Text} from '../../ui/Text';
import {useColours} from '../../ui/theme/useColours';
import {Cell, Columns, RecordList} from './RecordList';
import {orderLogList} from './recordLists';
import {cents, useOpeningZone} from './recordTexts';

/**
 * Used by the head and by each row; with separate widths the titles would drift away from their
 * columns.
 */
const WIDTHS = [1, 1, 1];

/** Deposits, commissions earned and what the system adds. Every other kind carries a minus. */
const INCOMING_KINDS = [0, 5, 8, 11];

/**
 * A kind without an entry, such as 2 or 7, gets an empty source. The box around the icon keeps its
 * 20 by 20, so the names of the kinds still start at the same place.
 */
const ICONS: Record<number, string | undefined> = {
  0: 'icon_recharge',
  1: 'icon_bill_plus',
  3: 'icon_withdraw',
  4: 'icon_buy',
  5: 'icon_bill_plus',
  6: 'icon_unwithdraw',
  8: 'icon_admin_plus',
  9: 'icon_admin_reduce',
  10: 'icon_bill_reduce',
  11: 'icon_bill_plus',
};

/** Every movement of the wallet's balance. */
export default function MyBillingStatementPage({navigation}: ScreenProps<'MyBillingStatement'>) {
  const colours = useColours();
  // The factory itself is passed, not its result: React calls it on the first render only, and the
  // list keeps its pages through later ones.
  const [list] = useState(orderLogList);
  const timeZone = useOpeningZone();
  return (
    <RecordList
      list={list}
      isShown={useShown(navigation)}
      head={
        <Columns widths={WIDTHS} isCentred>
          <Cell isWeak>{LANAGER_STR('my_money_type')}</Cell>
          <Cell isWeak>
            {LANAGER_STR('common_quantity')}
            <Text style={[styles.unit, {color: colours.searchfor}]}>($)</Text>
          </Cell>
          <Cell isWeak isLast>{`${LANAGER_STR('common_date')}(${timeZone})`}</Cell>
        </Columns>
      }
      renderRow={(entry) => <MyWaterBillsItem itemInfo={entry} timeZone={timeZone} />}
    />
  );
}

interface RowProps {
  itemInfo: VOOrderLog;
  timeZone: string;
}

/**
 * `renderRow` makes a new element each time, but with `memo` a row is drawn again only when its
 * entry or the time zone changes, or its own hooks ask for it.
 */
export const MyWaterBillsItem = memo(function MyWaterBillsItem({itemInfo: {kind, money, time}, timeZone}: RowProps) {
  const colours = useColours();
  // The sign comes from the kind alone, as `Math.abs` drops the one in `money`. An entry of kind 3
  // shows a minus whether it holds 20 or -20, and so does a kind that is not known here.
  const isIncoming = INCOMING_KINDS.includes(kind);
  return (
    <Columns widths={WIDTHS} isCentred style={styles.row}>
      <View style={styles.kind}>
        <View style={styles.icon}>
          <SvgImg source={ICONS[kind] ?? ''} style={styles.icon} />
        </View>
        <Cell>{textOr(`my_order_log_kind${kind}`, unknownWord())}</Cell>
      </View>
      <Cell style={[styles.amount, {color: isIncoming ? colours.lv2_title : colours.primary}]}>
        {(isIncoming ? '+' : '-') + cents(Math.abs(money))}
      </Cell>
      <Cell isWeak isLast numberOfLines={2}>
        {UtilTimeEx.showUTCTimeStr(time, timeZone)}
      </Cell>
    </Columns>
  );
});

/**
 * The row has a minimum height, not a fixed one, because the date may take two lines.
 */
const styles = StyleSheet.create({
  unit: {fontSize: 10},
  row: {minHeight: 52},
  kind: {flexDirection: 'row', alignItems: 'center', gap: 6, maxWidth: '100%'},
  icon: {width: 20, height: 20},
  amount: {fontSize: 14, lineHeight: 20, fontWeight: 'bold'},
});

/*
 * Lists either the deposits or the withdrawals of the user, as the `isWithdraw` parameter decides.
 * That one flag chooses the list to load, puts the feedback line above the withdrawals, and
 * travels with a tapped row to the detail page. `RecordList` does the paging, while this page
 * supplies the head, the row and a fixed row height from which positions are computed.
 */
import {memo, useMemo} from 'react';
import {StyleSheet, View} from 'react-native';

import {plainDecimal} from '../../core/helpers/decimals';
import {UtilTimeEx} from '../../core/helpers/UtilTimeEx';
import {rootNavigate} from '../../core/navigation';
import {LANAGER_STR} from '../../i18n/lookup';
import type {withDrawalRecord} from '../../model/walletRecords';
import {Touchable} from '../../ui/kit/Touchable';
import type {ScreenProps} from '../../ui/navigationTypes';
import {useShown} from '../../ui/screenState';
import {Text} from '../../ui/Text';
import {useColours} from '../../ui/theme/useColours';
import {MiddleCut} from '../MiddleCut';
import {Cell, Columns, RecordList} from './RecordList';
import {withDrawalLogList} from './recordLists';
import {useOpeningZone} from './recordTexts';
import {TransferStatus} from './TransferStatus';

/**
 * Relative shares, not pixels: of a total of 4.17 the first column gets 1.65, about 40 per cent of
 * the width left after the gaps.
 */
const WIDTHS = [1.65, 1.2, 1.32];
/**
 * Shared by the row's style and by `layoutOf`. The two must agree, or the list would scroll to
 * wrong places and leave blanks.
 */
const ROW_HEIGHT = 50;

/**
 * Lets the list place a row without measuring it: row 3 starts at 3 * 50 = 150. This holds only
 * while rows have no separators and nothing stands above them inside the list; the head is drawn
 * outside it.
 */
const layoutOf = (_: unknown, index: number) => ({length: ROW_HEIGHT, offset: index * ROW_HEIGHT, index});

/** The user's deposits, or their withdrawals. */
export default function MyWaterBillsPage({navigation}: ScreenProps<'MyWaterBills'>) {
  // Opened without the parameter, the page shows deposits.
  const isWithdraw = navigation.getParam('isWithdraw', false);
  // The list depends on the parameter, so it is kept by `useMemo`: the same list through ordinary
  // renders, and a new one with its own pages when `isWithdraw` changes.
  const list = useMemo(() => withDrawalLogList(isWithdraw ? 'Withdraw' : 'Deposit'), [isWithdraw]);
  const timeZone = useOpeningZone();
  return (
    <>
      {isWithdraw && <FeedbackLine />}
      <RecordList
        list={list}
        isShown={useShown(navigation)}
        initialNumToRender={6}
        getItemLayout={layoutOf}
        head={
          <Columns widths={WIDTHS} isCentred>
            <Cell isWeak>{`${LANAGER_STR('common_symbol_name')}/${LANAGER_STR('timer')}(${timeZone})`}</Cell>
            <Cell isWeak>{`${LANAGER_STR('common_quantity')}/${LANAGER_STR('common_status')}`}</Cell>
            <Cell isWeak isLast>{`${LANAGER_STR('address')}/${LANAGER_STR('txid')}`}</Cell>
          </Columns>
        }
        renderRow={(record) => <MywithdrawRecordList {...{record, timeZone, isWithdraw}} />}
      />
    </>
  );
}

/**
 * Shown above withdrawals only. The link goes through `rootNavigate`, so the line needs no
 * `navigation` from its page.
 */
function FeedbackLine() {
  const colours = useColours();
  return (
    <View style={[styles.feedback, {backgroundColor: colours.block}]}>
      <Text style={[styles.text, {color: colours.lv2_title}]}>{`${LANAGER_STR('withdrawal_has_not_arrived')}? `}</Text>
      <Touchable role="link" onPress={() => rootNavigate('FeedBack')}>
        <Text style={[styles.text, styles.underlined, {color: colours.primary}]}>
          {`${LANAGER_STR('please_feedback')}>`}
        </Text>
      </Touchable>
    </View>
  );
}

interface RowProps {
  record: withDrawalRecord;
  timeZone: string;
  isWithdraw: boolean;
}

/**
 * The page spreads a new object into each row, but `memo` compares the props one by one, so
 * unchanged rows are not drawn again.
 */
const MywithdrawRecordList = memo(function MywithdrawRecordList({record, timeZone, isWithdraw}: RowProps) {
  const colours = useColours();
  // `Columns` takes its children by position, one for each width. The fragments bind two lines
  // into one child; without them there would be six, and only the first three would appear. The
  // whole record goes to the detail page, which shows it as it is.
  return (
    <Touchable role="link" onPress={() => rootNavigate('MyWithdrawDetail', {info: record, isWithdraw})}>
      <Columns widths={WIDTHS} isCentred style={styles.row}>
        <>
          <Cell style={styles.bold}>USDT</Cell>
          <Cell isWeak>{UtilTimeEx.showUTCTimeStr(record.time, timeZone)}</Cell>
        </>
        <>
          <Cell numberOfLines={1} style={styles.bold}>
            {plainDecimal(record.amount)}
          </Cell>
          <TransferStatus record={record} />
        </>
        <>
          <MiddleCut text={record.address} tail={4} style={[styles.bold, {color: colours.lv1_title}]} />
          <MiddleCut
            text={record.txhash}
            tail={4}
            style={[styles.hash, styles.underlined, {color: colours.lv3_title}]}
          />
        </>
      </Columns>
    </Touchable>
  );
});

/**
 * The minimum height of `hash` keeps its line open while a transfer has no hash yet, so the
 * address beside it does not move. Address, gap and hash take 18 + 2 + 16 = 36 of the row's 50.
 */
const styles = StyleSheet.create({
  feedback: {flexDirection: 'row', flexWrap: 'wrap', paddingHorizontal: 15, paddingVertical: 10},
  text: {fontSize: 13, lineHeight: 18},
  underlined: {textDecorationLine: 'underline'},
  row: {height: ROW_HEIGHT},
  bold: {fontSize: 13, lineHeight: 18, fontWeight: 'bold'},
  hash: {fontSize: 12, lineHeight: 16, minHeight: 16},
});

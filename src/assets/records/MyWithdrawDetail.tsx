/*
 * Shows one transfer in full: its amount and status on top, then a line for each further detail.
 * The record arrives as a navigation parameter from the list and is not loaded again, so the page
 * shows it as it was when the row was tapped. `Line` lays out each label with its value and adds a
 * copy button where there is a text to copy. The transaction hash also opens the network's block
 * explorer.
 */
import {useEffect, type ReactNode} from 'react';
import {ScrollView, StyleSheet, View} from 'react-native';

import {plainDecimal} from '../../core/helpers/decimals';
import {UtilTimeEx} from '../../core/helpers/UtilTimeEx';
import {LANAGER_STR} from '../../i18n/lookup';
import type {TextKey} from '../../i18n/textKey';
import {withDrawalRecord} from '../../model/walletRecords';
import {ServerInterfaceManager} from '../../net/ServerInterfaceManager';
import {copyText} from '../../ui/copyText';
import {getImgByName} from '../../ui/images/getImgByName';
import {Picture} from '../../ui/images/Picture';
import {Rule} from '../../ui/kit/Rule';
import {Touchable} from '../../ui/kit/Touchable';
import type {ScreenProps} from '../../ui/navigationTypes';
import {openLink} from '../../ui/panels/openOutside';
import {Text} from '../../ui/Text';
import {useColours} from '../../ui/theme/useColours';
import {transactionUrl} from './explorer';
import {cents} from './recordTexts';
import {confirmationsOf, TransferStatus} from './TransferStatus';

/** One deposit or withdrawal, as its list brought it. */
export default function MyWithdrawDetail({navigation}: ScreenProps<'MyWithdrawDetail'>) {
  const colours = useColours();
  // An empty record stands in when the page is opened without one, so the lines below can still
  // read its fields.
  const info = navigation.getParam('info') ?? new withDrawalRecord();
  // Without the parameter the title is that of a deposit.
  const title = LANAGER_STR(navigation.getParam('isWithdraw') ? 'withdrawal_detail' : 'deposit_detail');
  // The header belongs to the navigator, so its title is set in an effect, after rendering. It is
  // set again when the text changes, for example with the language.
  useEffect(() => navigation.setOptions({title}), [navigation, title]);

  // The link is built on the tap, and only a record with a hash draws the text that can be tapped,
  // so no link is opened for an empty hash. `void` marks that nobody waits for the result.
  const openTransaction = () => void openLink(transactionUrl(info));
  // The common look of the values. Inside the large amount it also brings the unit down from size
  // 28 to 14.
  const value = [styles.value, {color: colours.lv1_title}];
  // An empty `txhash` leaves its line with the label alone: the link is not drawn, and `Line`
  // gives an empty text no copy button.
  return (
    <ScrollView contentContainerStyle={styles.page}>
      <View style={styles.head}>
        <Text style={[styles.label, {color: colours.lv2_title}]}>{LANAGER_STR('common_quantity')}</Text>
        <Text style={[styles.amount, {color: colours.lv1_title}]}>
          {`${cents(info.amount)} `}
          <Text style={value}>USDT</Text>
        </Text>
        <TransferStatus record={info} />
      </View>
      <Rule />
      <Line label="confirmations">
        <Text style={value}>{confirmationsOf(info)}</Text>
      </Line>
      <Line label="network">
        <Text style={value}>{info.type}</Text>
      </Line>
      <Line label="address" copies={info.address}>
        <Text style={value}>{info.address}</Text>
      </Line>
      <Line label="txid" copies={info.txhash}>
        {info.txhash !== '' && (
          <Touchable role="link" onPress={openTransaction}>
            <Text style={[value, styles.hash]}>{info.txhash}</Text>
          </Touchable>
        )}
      </Line>
      <Line label="common_received_withdrawFee">
        <Text style={value}>{`${plainDecimal(info.fee)} USDT`}</Text>
      </Line>
      <Line label="common_date">
        <Text style={value}>{UtilTimeEx.showUTCTimeStr(info.time, ServerInterfaceManager.ins.TimeZone)}</Text>
      </Line>
    </ScrollView>
  );
}

/** With `copies` the line ends in a button that copies that text. */
function Line({label, copies, children}: {label: TextKey; copies?: string; children: ReactNode}) {
  const {lv2_title} = useColours();
  // The choice ends in `null` on purpose. With `copies && ...` an empty text would itself become a
  // child of the `View`, and React Native accepts text only inside a `Text`.
  return (
    <View style={styles.line}>
      <Text style={[styles.label, styles.grow, {color: lv2_title}]}>{LANAGER_STR(label)}</Text>
      <View style={styles.content}>{children}</View>
      {copies ? (
        <Touchable aria-label={LANAGER_STR('wallet_copy', LANAGER_STR(label))} onPress={() => void copyText(copies)}>
          <Picture source={getImgByName('copy_to_clipboard')} style={styles.copy} />
        </Touchable>
      ) : null}
    </View>
  );
}

/**
 * The label takes the spare room, which pushes the value to the right edge. A value gets at most
 * 70 per cent of the line, so a long address wraps and leaves room for its label.
 */
const styles = StyleSheet.create({
  page: {padding: 15, gap: 20},
  head: {alignItems: 'center', gap: 8, paddingVertical: 8},
  amount: {fontSize: 28, lineHeight: 34, fontWeight: 'bold'},
  line: {flexDirection: 'row', gap: 8},
  label: {fontSize: 14, lineHeight: 20},
  grow: {flexGrow: 1},
  content: {maxWidth: '70%', flexShrink: 1},
  value: {fontSize: 14, lineHeight: 20, fontWeight: 'bold', textAlign: 'right'},
  hash: {textDecorationLine: 'underline'},
  copy: {width: 20, height: 20},
});

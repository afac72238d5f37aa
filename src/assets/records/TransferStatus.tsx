import {StyleSheet, View} from 'react-native';

import {LANAGER_STR} from '../../i18n/lookup';
import type {withDrawalRecord} from '../../model/walletRecords';
import {useColours} from '../../ui/theme/useColours';
import {Cell} from './RecordList';

/** The confirmations that a transfer needs, and those that it has. */
export const confirmationsOf = ({confirms}: withDrawalRecord): string => `50/${confirms}`;

/** Whether a deposit or withdrawal is complete, or how far it has come. */
export function TransferStatus({record}: {record: withDrawalRecord}) {
  const colours = useColours();
  const isComplete = record.status === 'Success';
  return (
    <View style={styles.status}>
      <View style={[styles.dot, {backgroundColor: isComplete ? colours.mode_bgcolor : colours.fail_color}]} />
      <Cell isWeak numberOfLines={1}>
        {isComplete ? LANAGER_STR('completed') : confirmationsOf(record)}
      </Cell>
    </View>
  );
}

const styles = StyleSheet.create({
  status: {flexDirection: 'row', alignItems: 'center', gap: 4},
  dot: {width: 6, height: 6, borderRadius: 3},
});

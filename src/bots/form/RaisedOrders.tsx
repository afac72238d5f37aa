import {StyleSheet} from 'react-native';

import {LANAGER_STR} from '../../i18n/lookup';
import {Text} from '../../ui/Text';
import {useColours} from '../../ui/theme/useColours';

/** Names the coins whose smallest order is more than what was typed. */
export function RaisedOrders({coins}: {coins: string}) {
  const colours = useColours();
  if (coins === '') return null;
  return (
    <Text role="alert" style={[styles.note, {color: colours.warm_prompt}]}>
      {LANAGER_STR('trade_batch_raised', coins)}
    </Text>
  );
}

const styles = StyleSheet.create({
  note: {fontSize: 13, lineHeight: 19, marginTop: 4},
});

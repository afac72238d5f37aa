/*
 * Lists the holdings in the order given, one row for each, with the amount and its worth on one
 * side and a bar with the percentage on the other. It keeps no state and sorts nothing.
 */
import {StyleSheet, View} from 'react-native';

import {percentText} from '../bots/detail/figures';
import {Section} from '../bots/form/Section';
import {dollars} from '../core/helpers/amounts';
import {UtilsEx} from '../core/helpers/UtilsEx';
import type {Holding} from '../model/VORobots';
import {CoinLogo} from '../ui/images/CoinLogo';
import {Text} from '../ui/Text';
import {useColours} from '../ui/theme/useColours';

/** The coins that a basket began with, and their shares. */
export function FirstPositions({positions}: {positions: readonly Holding[]}) {
  // The symbol is the key of a row, so a symbol may occur only once among the positions.
  return (
    <Section title="trade_rebalancing_position_first">
      {positions.map((position) => (
        <Position key={position.s} {...position} />
      ))}
    </Section>
  );
}

function Position({s, v, q, r}: Holding) {
  const colours = useColours();
  // ETHUSDT becomes ETH, for the logo as well as the text. A symbol without USDT stays whole.
  const coin = s.replace('USDT', '');
  // The bar stops at full width while the text keeps the real figure: an r of 120 fills 100% but
  // is written as 120.
  return (
    <View style={styles.row}>
      <CoinLogo coin={coin} size={28} />
      <View style={styles.amount}>
        <Text numberOfLines={1} style={[styles.quantity, {color: colours.lv1_title}]}>
          {`${UtilsEx.converToValidFixed(v, 2)} ${coin}`}
        </Text>
        <Text style={[styles.small, {color: colours.lv2_title}]}>{`= ${dollars(q)}`}</Text>
      </View>
      <View style={styles.share}>
        <View style={[styles.bar, {backgroundColor: colours.block}]}>
          <View style={[styles.bar, {width: `${Math.min(100, r)}%`, backgroundColor: colours.primary}]} />
        </View>
        <Text style={[styles.small, {color: colours.lv1_title}]}>{percentText(r)}</Text>
      </View>
    </View>
  );
}

/**
 * Track and fill share the bar style. The fill's own width overrides the stretching.
 */
const styles = StyleSheet.create({
  row: {flexDirection: 'row', alignItems: 'center', gap: 10, minHeight: 50},
  amount: {flex: 1.5},
  quantity: {fontSize: 14, fontWeight: 'bold'},
  small: {fontSize: 12},
  share: {flex: 2, alignItems: 'center', gap: 3},
  bar: {alignSelf: 'stretch', height: 8, borderRadius: 4, overflow: 'hidden'},
});

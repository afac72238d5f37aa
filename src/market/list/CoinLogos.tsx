/*
 * Shows which coins a symbol is made of by drawing their logos, with a layout that depends on how
 * many there are.
 */
import {StyleSheet, View} from 'react-native';

import {CoinLogo} from '../../ui/images/CoinLogo';
import {symbolName} from './priceTexts';

/** The logos of a symbol's coins: one, two side by side, or one beside two stacked. */
export function CoinLogos({symbol, singleSize = 30}: {symbol: string; singleSize?: number}) {
  // Splitting gives at least one part, even without a slash, so the first coin is there in each
  // layout.
  const coins = symbolName(symbol).split('/');
  if (coins.length === 1) return <CoinLogo coin={coins[0]} size={singleSize} />;
  if (coins.length === 2) {
    return (
      <View style={styles.row}>
        <CoinLogo coin={coins[0]} size={24} />
        <CoinLogo coin={coins[1]} size={24} style={styles.second} />
      </View>
    );
  }
  // Three coins or more end here; from the fourth on they aren't drawn.
  return (
    <View style={styles.row}>
      <CoinLogo coin={coins[0]} size={20} />
      <View>
        <CoinLogo coin={coins[1]} size={20} />
        <CoinLogo coin={coins[2]} size={20} />
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  row: {flexDirection: 'row', alignItems: 'center'},
  second: {marginStart: -4},
});

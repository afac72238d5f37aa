/*
 * Turns a bot's symbol text into coin logos, with the layout chosen by how many pairs the text
 * holds.
 */
import {memo} from 'react';
import {StyleSheet, View} from 'react-native';

import {CoinLogo} from '../ui/images/CoinLogo';

/** The logos of a bot's coins: one, two stacked, or one beside two stacked; more don't fit. */
export const BotLogos = memo(function BotLogos({symbol}: {symbol: string}) {
  // 'BTCUSDT/ETHUSDT' gives 'BTC' and 'ETH' and leaves `third` undefined. An empty symbol still
  // gives one empty name, as `split` then returns one empty text.
  const [first = '', second, third] = symbol.split('/').map((pair) => pair.replace('USDT', ''));
  if (second === undefined) return <CoinLogo coin={first} size={28} />;
  if (third === undefined) {
    return (
      <View>
        <CoinLogo coin={first} size={20} />
        <CoinLogo coin={second} size={20} />
      </View>
    );
  }
  return (
    <View style={styles.row}>
      <CoinLogo coin={first} size={20} />
      <View>
        <CoinLogo coin={second} size={20} />
        <CoinLogo coin={third} size={20} />
      </View>
    </View>
  );
});

const styles = StyleSheet.create({
  row: {flexDirection: 'row', alignItems: 'center'},
});

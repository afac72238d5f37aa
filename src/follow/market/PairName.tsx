/*
 * Writes the coins of a bot in bold, cut off after the given number of lines. A bot with one coin
 * gets the unit behind it, nested in the same Text so that both share a line and are cut off
 * together.
 */
import {StyleSheet} from 'react-native';

import {UtilsEx} from '../../core/helpers/UtilsEx';
import {store} from '../../core/registry';
import {coinSeparatorOfKind, severalCoinKinds} from '../../core/tables/strategyKinds';
import {Text} from '../../ui/Text';
import {useColours} from '../../ui/theme/useColours';

interface PairNameProps {
  symbol: string;
  kind: number;
  lines?: number;
  size?: number;
}

/** "BTC/USDT" with the account's own unit; the coins alone of a bot that trades several. */
export function PairName({symbol, kind, lines = 1, size = 16}: PairNameProps) {
  const colours = useColours();
  const hasSeveral = severalCoinKinds.includes(kind);
  // With one coin, USDT is removed in upper or lower case and the unit is added below: 'BTCUSDT'
  // becomes 'BTC', then '/USDT' if that is the unit.
  const coins = hasSeveral
    ? UtilsEx.getSymbolName(symbol).replaceAll('/', coinSeparatorOfKind(kind))
    : symbol.replace(/USDT/gi, '');
  return (
    <Text numberOfLines={lines} style={[styles.coins, {fontSize: size, color: colours.lv1_title}]}>
      {coins}
      {!hasSeveral && (
        <Text
          style={[
            styles.unit,
            {fontSize: size - 3, color: colours.lv2_title},
          ]}>{`/${store.getState().common.symbolUnit}`}</Text>
      )}
    </Text>
  );
}

const styles = StyleSheet.create({
  coins: {flexShrink: 1, fontWeight: 'bold'},
  unit: {fontWeight: 'normal'},
});

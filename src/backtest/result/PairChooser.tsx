/*
 * Draws a row of the coin's logo, the pair's name and an icon that can be tapped as a whole; it
 * keeps no state, so a new pair shows only when the caller passes another `coin` or `unit`.
 */
import {StyleSheet} from 'react-native';

import {getImgByName} from '../../ui/images/getImgByName';
import {CoinLogo} from '../../ui/images/CoinLogo';
import {Picture} from '../../ui/images/Picture';
import {Touchable} from '../../ui/kit/Touchable';
import {Text} from '../../ui/Text';
import {useColours} from '../../ui/theme/useColours';

/** The pair of the next run, which opens the list of pairs. */
export function PairChooser({coin, unit, onPress}: {coin: string; unit: string; onPress: () => void}) {
  // The name is built twice below, for screen readers and for the eye: BTC and USDT give BTC/USDT
  // in both.
  const {lv1_title} = useColours();
  return (
    <Touchable onPress={onPress} aria-label={`${coin}/${unit}`} style={styles.pair}>
      <CoinLogo coin={coin} size={24} />
      <Text numberOfLines={1} style={[styles.text, {color: lv1_title}]}>{`${coin}/${unit}`}</Text>
      <Picture source={getImgByName('binanceapi_icon_authorize')} style={styles.icon} resizeMode="contain" />
    </Touchable>
  );
}

const styles = StyleSheet.create({
  // What stands beside it wraps first.
  pair: {flexDirection: 'row', alignItems: 'center', gap: 6},
  text: {fontSize: 16, fontWeight: 'bold'},
  icon: {width: 16, height: 16},
});

/*
 * Tries the coin's remote image first and falls back to a drawn plate when the coin is empty or
 * the image fails to load. The plate's colour is computed from the name, so a coin keeps the same
 * one wherever it appears.
 */
import {memo, useState} from 'react';
import {Image, StyleSheet, View} from 'react-native';
import type {ImageStyle, StyleProp} from 'react-native';

import {getSymbolImgURL} from '../../core/helpers/utils';
import {Text} from '../Text';

interface CoinLogoProps {
  /** The coin's short name, such as "BTC". */
  coin: string;
  size: number;
  style?: StyleProp<ImageStyle>;
}

const PLATES = ['#4C6FD6', '#1A9E78', '#B0784A', '#7C56C9', '#0F9BB3', '#B83B4B', '#7F93AD'];
/**
 * The character codes of BTC add up to 217, which 7 divides evenly, so it gets the first plate.
 */
const plateOf = (coin: string) => PLATES[[...coin].reduce((sum, sign) => sum + sign.charCodeAt(0), 0) % PLATES.length];

/** A coin's logo from the resource host; its first letter on a coloured plate when there is none. */
export const CoinLogo = memo(function CoinLogo({coin, size, style}: CoinLogoProps) {
  // Holds the coin that failed and not a flag, so another coin in the same place gets its own try.
  const [failed, setFailed] = useState('');
  const box = {width: size, height: size, borderRadius: size / 2};
  if (coin && failed !== coin) {
    return (
      <Image
        source={{uri: getSymbolImgURL(coin)}}
        accessibilityLabel={coin}
        onError={() => setFailed(coin)}
        style={[box, style]}
      />
    );
  }
  return (
    <View role="img" aria-label={coin} style={[box, styles.plate, {backgroundColor: plateOf(coin)}, style]}>
      <Text style={[styles.letter, {fontSize: size * 0.5, lineHeight: size}]}>{coin.charAt(0).toUpperCase()}</Text>
    </View>
  );
});

const styles = StyleSheet.create({
  plate: {alignItems: 'center', justifyContent: 'center'},
  letter: {color: '#FFFFFF', fontWeight: 'bold'},
});

import {memo} from 'react';
import {StyleSheet, View} from 'react-native';
import type {ImageStyle, StyleProp} from 'react-native';

import {CoinLogo} from '../../ui/images/CoinLogo';

interface SymbolLogoProps {
  /** One pair, or several with "/" between them. */
  symbol: string;
  firstImgStyle?: StyleProp<ImageStyle>;
  secondImgStyle?: StyleProp<ImageStyle>;
  thirdmgStyle?: StyleProp<ImageStyle>;
}

/** The coins of a bot: the first one's logo, with those of up to two others over its lower corner. */
export const SymbolLogo = memo(function SymbolLogo(props: SymbolLogoProps) {
  const [first = '', second, third] = props.symbol.split('/').map((pair) => pair.replace('USDT', ''));
  return (
    <View>
      <CoinLogo coin={first} size={28} style={props.firstImgStyle} />
      {second !== undefined && (
        <CoinLogo
          coin={second}
          size={18}
          style={[styles.corner, third !== undefined && styles.inside, props.secondImgStyle]}
        />
      )}
      {third !== undefined && <CoinLogo coin={third} size={18} style={[styles.corner, props.thirdmgStyle]} />}
    </View>
  );
});

const styles = StyleSheet.create({
  corner: {position: 'absolute', right: -3, bottom: -3},
  inside: {right: 8},
});

import qrcode from 'qrcode-generator';
import {memo, useMemo} from 'react';
import {StyleSheet, View} from 'react-native';

import {Path, Svg} from '../../platform/svg';
import {Picture} from '../images/Picture';
import type {PictureProps} from '../images/Picture';
import {bytesOf, fitsCode, type CodeLevel} from './codeLength';

interface QrCodeProps {
  value: string;
  size: number;
  color?: string;
  backgroundColor?: string;
  /** A small picture in the middle; the code stays readable around it. */
  logo?: PictureProps['source'];
  logoSize?: number;
  /** Kept clear around the logo. */
  logoMargin?: number;
  /** What lies in that margin; the code's own background unless given. */
  logoBackgroundColor?: string;
  /** How much of the code may be lost: 15, 25 or 30 in a hundred. A higher level makes its dots smaller. */
  level?: CodeLevel;
}

/** A QR code of a text; empty for one that is too long. */
export const QrCode = memo(function QrCode(props: QrCodeProps) {
  const {value, size, color = '#000', backgroundColor = '#fff', logo, logoSize = size / 5, logoMargin = 0} = props;
  const {level = logo ? 'Q' : 'M'} = props;
  const {path, modules} = useMemo(() => {
    if (!fitsCode(value, level)) return {path: '', modules: 1};
    const code = qrcode(0, level);
    // The library takes one byte a character.
    code.addData(String.fromCharCode(...bytesOf(value)), 'Byte');
    code.make();
    const count = code.getModuleCount();
    let dark = '';
    for (let row = 0; row < count; row++) {
      for (let column = 0; column < count; column++) {
        if (code.isDark(row, column)) dark += `M${column} ${row}h1v1h-1z`;
      }
    }
    return {path: dark, modules: count};
  }, [value, level]);
  const plate = props.logoBackgroundColor ?? backgroundColor;
  const clear = logoSize + 2 * logoMargin;
  return (
    <View role="img" aria-label={value} style={[styles.frame, {width: size, height: size, backgroundColor}]}>
      <Svg width={size} height={size} viewBox={`0 0 ${modules} ${modules}`} style={StyleSheet.absoluteFill}>
        <Path d={path} fill={color} />
      </Svg>
      {logo !== undefined && (
        <View style={[styles.frame, {width: clear, height: clear, backgroundColor: plate}]}>
          <Picture source={logo} resizeMode="contain" style={{width: logoSize, height: logoSize}} />
        </View>
      )}
    </View>
  );
});

const styles = StyleSheet.create({frame: {alignItems: 'center', justifyContent: 'center'}});

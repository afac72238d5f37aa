import {StyleSheet, View} from 'react-native';
import type {ColorValue, StyleProp, ViewStyle} from 'react-native';

import {useThemeName} from '../theme/useColours';
import {getImgByName} from './getImgByName';
import {Picture} from './Picture';
import type {PictureProps} from './Picture';
import {svgObj} from './svgObj';
import {VectorDrawing} from './VectorDrawing';

interface SvgImgProps extends Omit<PictureProps, 'source' | 'style'> {
  /** The base name. */
  source: string;
  /** Whether to take the current theme's variant. */
  distinguishMode?: boolean;
  /** Its width and height size the picture. */
  style?: StyleProp<ViewStyle>;
  /** False draws the bitmap registered under the same key. */
  useSvg?: boolean;
  /** One colour for the whole picture. */
  svgStyle?: {fill?: ColorValue; stroke?: ColorValue};
}

const NATURAL_SIZE = 24;

/** Draws a picture of the vector set, or nothing when the set doesn't know it. */
export function SvgImg({source, distinguishMode = true, style, useSvg = true, svgStyle, ...props}: SvgImgProps) {
  const theme = useThemeName();
  const key = distinguishMode ? `${theme}-${source}` : source;
  if (!Object.hasOwn(svgObj, key)) return null;

  const {width = NATURAL_SIZE, height = NATURAL_SIZE, ...rest} = StyleSheet.flatten(style) ?? {};
  if (!useSvg) {
    return <Picture resizeMode="contain" {...props} source={getImgByName(key)} style={style} />;
  }
  const tint = [svgStyle?.fill, svgStyle?.stroke].find((colour) => colour && colour !== 'none');
  return (
    <View style={[rest, {width, height}]}>
      <VectorDrawing drawing={svgObj[key]} tint={tint} resizeMode="contain" />
    </View>
  );
}

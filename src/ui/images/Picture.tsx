import {memo} from 'react';
import type {ReactNode} from 'react';
import {Image, StyleSheet, View} from 'react-native';
import type {
  ColorValue,
  ImageProps,
  ImageResizeMode,
  ImageSourcePropType,
  ImageStyle,
  StyleProp,
  ViewStyle,
} from 'react-native';

import type {Drawing} from './drawing';
import {VectorDrawing} from './VectorDrawing';

export interface PictureProps extends Omit<ImageProps, 'source' | 'style' | 'children'> {
  /** A registered picture, or any image source (a coin's logo, a user's photo). Nothing leaves an empty box. */
  source?: Drawing | ImageSourcePropType;
  style?: StyleProp<ImageStyle | ViewStyle>;
  resizeMode?: ImageResizeMode;
  /** Draws the whole picture in one colour, as `tintColor` in the style does. */
  tintColor?: ColorValue;
  /** Drawn over the picture, which is then their background. */
  children?: ReactNode;
}

const isDrawing = (source: PictureProps['source']): source is Drawing =>
  typeof source === 'object' && !Array.isArray(source) && !('uri' in source);

/** Draws any picture of the app: use it where other apps use an image element. */
export const Picture = memo(function Picture({source, style, children, resizeMode, tintColor, ...props}: PictureProps) {
  const flat = (StyleSheet.flatten(style) ?? {}) as ImageStyle;
  const {tintColor: styleTint, resizeMode: styleMode, ...box} = flat;
  const tint = tintColor ?? styleTint;
  const mode = resizeMode ?? styleMode ?? 'cover';
  const file = isDrawing(source) ? source.file : source;

  if (file !== undefined && !children) {
    return (
      <Image
        {...props}
        source={file as ImageSourcePropType}
        style={[box, tint ? {tintColor: tint} : null]}
        resizeMode={mode}
      />
    );
  }
  let drawn: ReactNode = null;
  if (file !== undefined) {
    drawn = <Image {...props} source={file as ImageSourcePropType} style={styles.fill} resizeMode={mode} />;
  } else if (isDrawing(source)) {
    drawn = <VectorDrawing drawing={source} tint={tint} resizeMode={mode} />;
  }
  return (
    <View
      style={[styles.frame, box as ViewStyle]}
      accessible={props.accessible}
      accessibilityLabel={props.accessibilityLabel}
      testID={props.testID}>
      <View style={[styles.layer, {borderRadius: box.borderRadius as number | undefined}]}>{drawn}</View>
      {children}
    </View>
  );
});

const styles = StyleSheet.create({
  frame: {position: 'relative'},
  layer: {...StyleSheet.absoluteFill, overflow: 'hidden', pointerEvents: 'none'},
  fill: {width: '100%', height: '100%'},
});

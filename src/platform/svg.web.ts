/** A browser draws SVG itself: sooner than through the library, which would also add 16 kB to the start. */
import {createElement, type SVGProps} from 'react';
import {StyleSheet, type StyleProp, type ViewStyle} from 'react-native';

type SvgProps = Omit<SVGProps<SVGSVGElement>, 'style'> & {style?: StyleProp<ViewStyle>};

export const Svg = ({style, ...props}: SvgProps) => createElement('svg', {...props, style: StyleSheet.flatten(style)});

export const Circle = 'circle';
export const ClipPath = 'clipPath';
export const Defs = 'defs';
export const G = 'g';
export const Line = 'line';
export const LinearGradient = 'linearGradient';
export const Path = 'path';
export const Rect = 'rect';
export const Stop = 'stop';
export const SvgText = 'text';

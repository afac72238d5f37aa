/*
 * Draws a glyph inside a view; the caller's style comes after the transparent background, so a
 * background colour given there wins.
 */
import {View, type ColorValue, type StyleProp, type ViewStyle} from 'react-native';

import {Glyph} from '../kit/Glyph';

interface VectorIconProps {
  style?: StyleProp<ViewStyle>;
  iconProp: {source: string; size: number; color?: ColorValue};
}

/** A glyph in a box of the caller's style. */
export const VectorIcon = ({style, iconProp: {source, size, color}}: VectorIconProps) => (
  <View style={[{backgroundColor: 'transparent'}, style]}>
    <Glyph name={source} size={size} color={color} />
  </View>
);

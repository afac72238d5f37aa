import {View, type ColorValue} from 'react-native';

import {GLYPHS} from '../images/glyphs';
import {VectorDrawing} from '../images/VectorDrawing';

interface GlyphProps {
  /** A glyph's name, or that of a shape. */
  name: string;
  size: number;
  color?: ColorValue;
}

/** An icon of one colour. */
export const Glyph = ({name, size, color}: GlyphProps) => (
  <View style={{width: size, height: size}}>
    <VectorDrawing drawing={{icon: GLYPHS[name] ?? name}} tint={color} />
  </View>
);

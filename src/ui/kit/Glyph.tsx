import {View, type ColorValue} from 'react-native';

import {VectorDrawing} from '../images/VectorDrawing';

/** The signs of the controls, by the names that screens give them. */
const SHAPES: Record<string, string> = {
  'close-circle': 'circle-x-filled',
  close: 'x',
  'eye-outline': 'eye',
  'eye-off-outline': 'eye-off',
  'checkbox-marked-circle': 'circle-check-filled',
  'checkbox-blank-circle': 'circle',
  check: 'check',
  minus: 'minus',
  delete: 'trash',
};

interface GlyphProps {
  name: string;
  size: number;
  color: ColorValue;
}

export const Glyph = ({name, size, color}: GlyphProps) => (
  <View style={{width: size, height: size}}>
    <VectorDrawing drawing={{icon: SHAPES[name] ?? name}} tint={color} />
  </View>
);

import {View} from 'react-native';
import type {ColorValue, StyleProp, ViewStyle} from 'react-native';

import {VectorDrawing} from './VectorDrawing';

/** The glyph names that screens know, and the shapes that draw them. */
const GLYPHS: Record<string, string> = {
  'check-circle': 'circle-check-filled',
  'checkbox-marked-circle': 'circle-check-filled',
  'chat-processing': 'message-dots',
  restore: 'restore',
  'menu-down': 'caret-down-filled',
  'email-check': 'mail-check',
  'email-outline': 'mail',
  'minus-circle': 'circle-minus',
  'plus-circle': 'circle-plus',
  'arrow-right-bold': 'arrow-big-right-filled',
  key: 'key',
  'lock-reset': 'lock-password',
  'account-multiple-outline': 'users',
  'account-remove-outline': 'user-minus',
};

export interface VectorIconProps {
  style?: StyleProp<ViewStyle>;
  iconProp: {source: string; size: number; color?: ColorValue};
}

/** A single-coloured sign by its glyph name. */
export function VectorIcon({style, iconProp: {source, size, color}}: VectorIconProps) {
  const icon = GLYPHS[source];
  return (
    <View style={[{backgroundColor: 'transparent'}, style]}>
      <View style={{width: size, height: size}}>{icon && <VectorDrawing drawing={{icon}} tint={color} />}</View>
    </View>
  );
}

import {memo} from 'react';
import {StyleSheet, type ColorValue, type TextStyle} from 'react-native';

import {Text} from '../ui/Text';

interface FigureProps {
  text: string;
  color: ColorValue;
  size?: 'small' | 'plain';
}

/** A figure of a price row: most deliveries leave some texts as they are, and those aren't drawn again. */
export const Figure = memo(function Figure({text, color, size = 'plain'}: FigureProps) {
  return (
    <Text numberOfLines={1} style={[styles[size], {color}]}>
      {text}
    </Text>
  );
});

const styles = StyleSheet.create<Record<'small' | 'plain', TextStyle>>({
  plain: {fontSize: 15, fontWeight: 'bold'},
  small: {fontSize: 11, marginTop: 3},
});

import {StyleSheet, type ColorValue} from 'react-native';

import {Text} from '../Text';

/** A word or a figure on a small coloured ground. */
export const Tag = ({text, ...look}: {text: string; color: ColorValue; backgroundColor: ColorValue}) => (
  <Text numberOfLines={1} style={[styles.tag, look]}>
    {text}
  </Text>
);

const styles = StyleSheet.create({
  tag: {fontSize: 11, lineHeight: 20, paddingHorizontal: 6, borderRadius: 4, overflow: 'hidden'},
});

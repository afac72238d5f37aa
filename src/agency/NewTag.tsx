/*
 * Draws a small badge with the fixed word "new" in the theme's colours. The caller's `style` comes
 * last, so it can override the badge's own spacing, corners and background.
 */
import {StyleSheet, View, type StyleProp, type ViewStyle} from 'react-native';

import {Text} from '../ui/Text';
import {useColours} from '../ui/theme/useColours';

export function NewTag({style}: {style: StyleProp<ViewStyle>}) {
  const colours = useColours();
  return (
    <View style={[styles.tag, {backgroundColor: colours.mode2_bgcolor}, style]}>
      <Text style={[styles.text, {color: colours.secondary}]}>new</Text>
    </View>
  );
}

const styles = StyleSheet.create({
  tag: {paddingHorizontal: 3, borderRadius: 5},
  text: {fontSize: 8, lineHeight: 11},
});

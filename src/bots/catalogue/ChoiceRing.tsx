import {StyleSheet, View} from 'react-native';

import {Glyph} from '../../ui/kit/Glyph';
import {useColours} from '../../ui/theme/useColours';

/** Shows whether a row is chosen; the row itself takes the taps. */
export function ChoiceRing({isOn}: {isOn: boolean}) {
  const colours = useColours();
  if (isOn) return <Glyph name="checkbox-marked-circle" size={20} color={colours.primary} />;
  return <View style={[styles.ring, {borderColor: colours.lv4_title}]} />;
}

const styles = StyleSheet.create({
  ring: {width: 16, height: 16, margin: 2, borderRadius: 8, borderWidth: 1.5},
});

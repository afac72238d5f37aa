import {Platform, StyleSheet, View, type StyleProp, type ViewStyle} from 'react-native';

import {useColours} from '../theme/useColours';

interface LineProps {
  style?: StyleProp<ViewStyle>;
}

/** A thin line across its parent. */
export function Rule({style}: LineProps) {
  const {assist_line} = useColours();
  return <View style={[styles.rule, {backgroundColor: assist_line}, style]} />;
}

/** A dashed rule under a label or value that can be tapped, most often for its help. */
export function DashedLine({style}: LineProps) {
  const {lv2_title} = useColours();
  return <View style={[styles.dashed, {borderColor: lv2_title}, style]} />;
}

const styles = StyleSheet.create({
  rule: {height: StyleSheet.hairlineWidth, alignSelf: 'stretch'},
  dashed: {
    width: '100%',
    marginTop: 1,
    borderStyle: 'dashed',
    // Phones draw dashes only around a whole box; in a browser that would be two lines.
    ...(Platform.OS === 'web' ? {borderBottomWidth: 0.5} : {height: 0.5, borderWidth: 0.5, borderRadius: 1}),
  },
});

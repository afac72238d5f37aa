/*
 * Draws a rule with a margin of 10 above and below; a passed style comes last and can override
 * that margin.
 */
import {StyleSheet, View, type StyleProp, type ViewStyle} from 'react-native';

import {Rule} from '../../ui/kit/Rule';

/** A hairline with space around it. */
export const SeparateLine = ({opacity = 0.6, style}: {opacity?: number; style?: StyleProp<ViewStyle>}) => (
  <View style={[styles.box, style]}>
    <Rule style={{opacity}} />
  </View>
);

const styles = StyleSheet.create({box: {marginVertical: 10}});

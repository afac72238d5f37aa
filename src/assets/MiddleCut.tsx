import {I18nManager, StyleSheet, View, type StyleProp, type TextStyle} from 'react-native';

import {isOneText} from '../ui/browserInput';
import {Text} from '../ui/Text';

interface MiddleCutProps {
  text: string;
  /** How many of its last characters always show. */
  tail?: number;
  style?: StyleProp<TextStyle>;
}

/** An address or a hash on one line: people know it by its two ends, and a browser can only cut the last. */
export function MiddleCut({text, tail = 6, style}: MiddleCutProps) {
  return (
    <View {...isOneText} accessible aria-label={text} style={styles.line}>
      <Text numberOfLines={1} style={[style, styles.head]}>
        {text.slice(0, -tail)}
      </Text>
      <Text style={[style, styles.tail]}>{text.slice(-tail)}</Text>
    </View>
  );
}

const styles = StyleSheet.create({
  line: {flexDirection: I18nManager.isRTL ? 'row-reverse' : 'row', flexShrink: 1, maxWidth: '100%'},
  head: {flexShrink: 1},
  tail: {flexShrink: 0},
});

import {StyleSheet, type StyleProp, type TextStyle} from 'react-native';

import {NIM_COMMONMANAGER} from '../../core/registry';
import {Text} from '../Text';

interface SideBadgeProps {
  isLong: boolean;
  style?: StyleProp<TextStyle>;
  children: string;
}

/** "Long" in the colour of a rise, "Short" in that of a fall. */
export function SideBadge({isLong, style, children}: SideBadgeProps) {
  const move = isLong ? 1 : -1;
  const color = NIM_COMMONMANAGER.getUpDownColor(move);
  const backgroundColor = NIM_COMMONMANAGER.getUpDownBackgroundColor(move);
  return (
    <Text numberOfLines={1} style={[styles.badge, {color, backgroundColor}, style]}>
      {children}
    </Text>
  );
}

const styles = StyleSheet.create({
  badge: {flexShrink: 0, fontSize: 10, lineHeight: 15, paddingHorizontal: 4, borderRadius: 3, overflow: 'hidden'},
});

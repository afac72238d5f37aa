import {StyleSheet, type StyleProp, type TextStyle} from 'react-native';

import {NIM_COMMONMANAGER} from '../../core/registry';
import {Text} from '../Text';
import {useColours} from '../theme/useColours';

interface SideBadgeProps {
  isLong: boolean;
  /** Long is green and short red, also for those who see rises in red. */
  isFixed?: boolean;
  style?: StyleProp<TextStyle>;
  children: string;
}

/** "Long" in the colour of a rise, "Short" in that of a fall. */
export function SideBadge({isLong, isFixed, style, children}: SideBadgeProps) {
  const colours = useColours();
  const move = isLong ? 1 : -1;
  const fixed = isLong
    ? {color: colours.mode_bgcolor, backgroundColor: colours.typelabel_bgcolor}
    : {color: colours.mode2_bgcolor, backgroundColor: colours.type2label_bgcolor};
  const {color, backgroundColor} = isFixed
    ? fixed
    : {
        color: NIM_COMMONMANAGER.getUpDownColor(move),
        backgroundColor: NIM_COMMONMANAGER.getUpDownBackgroundColor(move),
      };
  return (
    <Text numberOfLines={1} style={[styles.badge, {color, backgroundColor}, style]}>
      {children}
    </Text>
  );
}

const styles = StyleSheet.create({
  badge: {flexShrink: 0, fontSize: 10, lineHeight: 15, paddingHorizontal: 4, borderRadius: 3, overflow: 'hidden'},
});

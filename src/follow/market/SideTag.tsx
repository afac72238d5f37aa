import {StyleSheet} from 'react-native';

import {LANAGER_STR} from '../../i18n/lookup';
import {Text} from '../../ui/Text';
import {useColours} from '../../ui/theme/useColours';
import {follow_market_side_map, type FollowSide} from './tables';

/** "Long" in green, "Short" in red, whichever colours the user has chosen for rises and falls. */
export function SideTag({side}: {side: FollowSide}) {
  const colours = useColours();
  const isLong = side === 'long';
  return (
    <Text
      numberOfLines={1}
      style={[
        styles.tag,
        {
          color: isLong ? colours.mode_bgcolor : colours.mode2_bgcolor,
          backgroundColor: isLong ? colours.typelabel_bgcolor : colours.type2label_bgcolor,
        },
      ]}>
      {LANAGER_STR(`tradeing_feelog_direction${follow_market_side_map[side]}`)}
    </Text>
  );
}

const styles = StyleSheet.create({
  tag: {flexShrink: 0, fontSize: 11, lineHeight: 16, paddingHorizontal: 5, borderRadius: 3, overflow: 'hidden'},
});

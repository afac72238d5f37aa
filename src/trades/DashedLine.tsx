import {View, type StyleProp, type ViewStyle} from 'react-native';

import {useColours} from '../ui/theme/useColours';

/** A dashed rule under a label or value that can be tapped, most often for its help. */
export function DashedLine({style}: {style?: StyleProp<ViewStyle>}) {
  const {lv2_title} = useColours();
  return (
    <View
      style={[
        {
          width: '100%',
          height: 0.5,
          marginTop: 1,
          borderWidth: 0.5,
          borderStyle: 'dashed',
          borderColor: lv2_title,
          borderRadius: 1,
        },
        style,
      ]}
    />
  );
}

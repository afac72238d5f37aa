import {StyleSheet, View, type StyleProp, type ViewStyle} from 'react-native';

import {SvgImg} from '../ui/images/SvgImg';
import {Touchable} from '../ui/kit/Touchable';
import {Text} from '../ui/Text';
import {useColours} from '../ui/theme/useColours';

interface ShortcutButtonProps {
  icon: string;
  text: string;
  onPress: () => void;
  style?: StyleProp<ViewStyle>;
}

/** The sign of another screen on a plate, above its name. */
export function ShortcutButton({icon, text, onPress, style}: ShortcutButtonProps) {
  const colours = useColours();
  return (
    <Touchable onPress={onPress} style={[styles.button, style]}>
      <View style={[styles.plate, {backgroundColor: colours.block}]}>
        <SvgImg source={icon} svgStyle={{stroke: colours.primary}} style={styles.icon} />
      </View>
      <Text numberOfLines={1} style={[styles.text, {color: colours.lv1_title}]}>
        {text}
      </Text>
    </Touchable>
  );
}

const styles = StyleSheet.create({
  button: {alignItems: 'center', gap: 6},
  plate: {width: 40, height: 40, borderRadius: 12, alignItems: 'center', justifyContent: 'center'},
  icon: {width: 22, height: 22},
  text: {fontSize: 12, textAlign: 'center'},
});

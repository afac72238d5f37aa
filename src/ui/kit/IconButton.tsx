import {StyleSheet, type ColorValue} from 'react-native';

import {dimsAtOnce} from '../browserInput';
import {useColours} from '../theme/useColours';
import {Glyph} from './Glyph';
import {Touchable, type TouchableProps} from './Touchable';

interface IconButtonProps extends Omit<TouchableProps, 'children'> {
  icon: string;
  size?: number;
  iconColor?: ColorValue;
  /** What a screen reader calls it. */
  'aria-label': string;
}

/** An icon that can be pressed, with enough room for a finger. */
export function IconButton({icon, size = 24, iconColor, style, ...props}: IconButtonProps) {
  const colours = useColours();
  return (
    <Touchable {...dimsAtOnce} {...props} style={[styles.button, style]}>
      <Glyph name={icon} size={size} color={iconColor ?? colours.lv2_title} />
    </Touchable>
  );
}

const styles = StyleSheet.create({
  button: {minWidth: 44, minHeight: 44, alignItems: 'center', justifyContent: 'center'},
});

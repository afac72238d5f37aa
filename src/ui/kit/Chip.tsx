/*
 * Sets an icon and a text in one row, then picks the element around them by whether `onPress` is
 * given. Frame and content are made before that choice, so both kinds look the same.
 */
import type {ReactNode} from 'react';
import {StyleSheet, View, type StyleProp, type TextStyle} from 'react-native';

import {dimsAtOnce} from '../browserInput';
import {Text} from '../Text';
import {useColours} from '../theme/useColours';
import {Glyph} from './Glyph';
import {Touchable, type TouchableProps} from './Touchable';

interface ChipProps extends Omit<TouchableProps, 'children'> {
  /** An icon's name, or a ready-made view. */
  icon?: string | ReactNode;
  mode?: 'flat' | 'outlined';
  textStyle?: StyleProp<TextStyle>;
  children?: ReactNode;
}

/** A short text in a frame, with an icon before it. Without `onPress` it can't be pressed. */
export function Chip({icon, mode = 'flat', style, textStyle, children, ...props}: ChipProps) {
  const colours = useColours();
  // The caller's style comes last and wins: PasswordInput replaces the flat background this way
  // for its rules.
  const frame = [
    styles.chip,
    mode === 'outlined' ? {borderWidth: 1, borderColor: colours.outline_color} : {backgroundColor: colours.block},
    style,
  ];
  const content = (
    <>
      {typeof icon === 'string' ? <Glyph name={icon} size={18} color={colours.lv2_title} /> : icon}
      <Text style={[styles.text, {color: colours.lv1_title}, textStyle]}>{children}</Text>
    </>
  );
  // Without `onPress` only `testID` and the style reach the View; other props, such as an
  // `aria-label`, are not passed on.
  return props.onPress ? (
    <Touchable {...dimsAtOnce} {...props} style={frame}>
      {content}
    </Touchable>
  ) : (
    <View testID={props.testID} style={frame}>
      {content}
    </View>
  );
}

const styles = StyleSheet.create({
  chip: {flexDirection: 'row', alignItems: 'center', gap: 8, minHeight: 32, paddingHorizontal: 8, borderRadius: 8},
  text: {fontSize: 14, flexShrink: 1},
});

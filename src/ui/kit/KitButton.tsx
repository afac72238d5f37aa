/*
 * Builds a button out of a Touchable and a row that holds an optional spinner and the label. The
 * mode decides the frame, the filling and the colour that label and spinner share, while the
 * caller's styles come last and can replace these.
 */
import type {ReactNode, Ref} from 'react';
import {ActivityIndicator, StyleSheet, View, type StyleProp, type TextStyle, type ViewStyle} from 'react-native';

import {dimsAtOnce} from '../browserInput';
import {Text} from '../Text';
import {FONT_SIZES} from '../theme/colours';
import {useColours} from '../theme/useColours';
import {Touchable, type TouchableProps} from './Touchable';

export interface KitButtonProps extends Omit<TouchableProps, 'children'> {
  ref?: Ref<View>;
  mode?: 'text' | 'outlined' | 'contained';
  labelStyle?: StyleProp<TextStyle>;
  contentStyle?: StyleProp<ViewStyle>;
  loading?: boolean;
  /** The label, or a ready-made view. */
  children?: ReactNode;
}

/** A labelled button. */
export function KitButton({
  mode = 'text',
  style,
  labelStyle,
  contentStyle,
  loading,
  children,
  ...props
}: KitButtonProps) {
  const colours = useColours();
  const color = mode === 'contained' ? colours.secondary : colours.primary;
  // Text with a number in it, such as `Row {n}`, arrives as an array and must stand inside a Text,
  // so arrays count as labels. A null child is an 'object' too and takes the view's way, where it
  // draws nothing.
  const isView = typeof children === 'object' && !Array.isArray(children);
  // A loading button can't be pressed but keeps its full opacity, since only `props.disabled` dims
  // it.
  return (
    <Touchable
      aria-busy={loading}
      {...dimsAtOnce}
      {...props}
      disabled={props.disabled || loading}
      style={[
        styles.button,
        mode === 'outlined' && {borderWidth: 1, borderColor: colours.outline},
        mode === 'contained' && {backgroundColor: colours.primary},
        props.disabled && styles.disabled,
        style,
      ]}>
      <View style={[styles.content, contentStyle]}>
        {loading && <ActivityIndicator size="small" color={color} />}
        {isView ? (
          children
        ) : (
          <Text numberOfLines={2} style={[styles.label, {color}, labelStyle]}>
            {children}
          </Text>
        )}
      </View>
    </Touchable>
  );
}

const styles = StyleSheet.create({
  button: {margin: 0, minHeight: 40, minWidth: 64, borderRadius: 30, justifyContent: 'center'},
  content: {flexDirection: 'row', alignItems: 'center', justifyContent: 'center', gap: 8, paddingHorizontal: 12},
  label: {fontSize: FONT_SIZES.FONT_SIZE_MEDIUM_L, fontWeight: 'normal', textAlign: 'center'},
  disabled: {opacity: 0.5},
});

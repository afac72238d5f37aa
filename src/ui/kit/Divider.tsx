/*
 * Draws a thin grey line, 40 by 1 unless the caller's `style` says otherwise.
 */
import type {Ref} from 'react';
import {StyleSheet, View, type ViewProps} from 'react-native';

export const Divider = ({style, ...props}: ViewProps & {ref?: Ref<View>}) => (
  <View {...props} style={[styles.divider, style]} />
);

const styles = StyleSheet.create({
  divider: {width: 40, height: 1, backgroundColor: '#C6C6C6'},
});

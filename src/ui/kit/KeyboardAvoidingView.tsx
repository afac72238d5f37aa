import type {ReactNode} from 'react';
import {KeyboardAvoidingView as NativeAvoidingView, Platform, StyleSheet, View, type ColorValue} from 'react-native';

import {Common} from '../../core/helpers/Common';
import {useColours} from '../theme/useColours';
import {AboveKeyboard} from './AboveKeyboard';

interface AvoidingProps {
  children?: ReactNode;
  keyboardVerticalOffset?: number;
}

/** Keeps its content above the keyboard. */
export function KeyboardAvoidingView({children, keyboardVerticalOffset}: AvoidingProps) {
  const {background} = useColours();
  return Platform.OS === 'ios' ? (
    <NativeAvoidingView behavior="padding" keyboardVerticalOffset={keyboardVerticalOffset} style={styles.fill}>
      <View style={styles.fill}>{children}</View>
    </NativeAvoidingView>
  ) : (
    <AboveKeyboard style={{backgroundColor: background}}>{children}</AboveKeyboard>
  );
}

interface ExAvoidingProps {
  children?: ReactNode;
  verticalOffset?: number;
  /** Not used on iPhones. */
  backgroundColor?: ColorValue;
}

/** The same for the pages on which bots are made. */
export function ExKeyboardAvoidingView({children, verticalOffset, backgroundColor}: ExAvoidingProps) {
  const {background} = useColours();
  return Platform.OS === 'ios' ? (
    <NativeAvoidingView
      behavior="padding"
      keyboardVerticalOffset={verticalOffset ?? Common.STATUSBARHEIGHT()}
      style={[styles.fill, {backgroundColor: background}]}>
      <View style={styles.fill}>{children}</View>
    </NativeAvoidingView>
  ) : (
    <AboveKeyboard style={{backgroundColor: backgroundColor ?? background}}>{children}</AboveKeyboard>
  );
}

const styles = StyleSheet.create({
  fill: {flex: 1},
});

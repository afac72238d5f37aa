/*
 * Puts its children into AboveKeyboard, which does the work, and fills the space behind them with
 * the theme's background unless the caller names a colour.
 */
import type {ReactNode} from 'react';
import type {ColorValue} from 'react-native';

import {useColours} from '../theme/useColours';
import {AboveKeyboard} from './AboveKeyboard';

interface AvoidingProps {
  children?: ReactNode;
  backgroundColor?: ColorValue;
}

/** Keeps a form and its buttons above the keyboard. */
export function ExKeyboardAvoidingView({children, backgroundColor}: AvoidingProps) {
  const {background} = useColours();
  return <AboveKeyboard style={{backgroundColor: backgroundColor ?? background}}>{children}</AboveKeyboard>;
}

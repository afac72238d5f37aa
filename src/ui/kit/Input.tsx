/*
 * Stacks the kit's input, the caller's anchor and the error line, and gives the input a frame and
 * cursor in the primary colour. The frame keeps that colour when there is an error.
 */
import type {ReactNode} from 'react';
import {View, type StyleProp, type ViewStyle} from 'react-native';

import {useColours} from '../theme/useColours';
import {ClearButton, type ClearProp} from './ClearButton';
import {ErrorLine, KitTextInput, type KitTextInputProps} from './KitTextInput';

interface InputProps extends KitTextInputProps {
  errorMsg?: string;
  containerStyle?: StyleProp<ViewStyle>;
  clearProp?: ClearProp;
  /** Drawn after the input: a list of suggestions, for one. */
  anchor?: ReactNode;
}

/** An outlined input with an error line. */
export function Input({errorMsg, containerStyle, clearProp, anchor, style, ...props}: InputProps) {
  const colours = useColours();
  // The clear button counts as something at the end even while it draws nothing, so the text keeps
  // its distance there. A caller's own `right` replaces it.
  return (
    <View style={containerStyle}>
      <KitTextInput
        cursorColor={colours.primary}
        selectionColor={colours.primary}
        placeholderTextColor="#C5C5C5"
        right={<ClearButton clearProp={clearProp} />}
        {...props}
        style={[{borderWidth: 1, borderRadius: 6, borderColor: colours.primary}, style]}
      />
      {anchor}
      <ErrorLine text={errorMsg} color={colours.error} />
    </View>
  );
}

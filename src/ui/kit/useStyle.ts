/*
 * Builds the styles of the parameter rows from the current colours. Fixed styles come as objects,
 * while those that depend on an error or on read-only come as functions which the caller asks at
 * each drawing. Both kinds of input share one box and differ in size and corners.
 */
import {useMemo} from 'react';
import {StyleSheet, type TextStyle} from 'react-native';

import {wp} from '../../core/helpers/screen';
import {useColours} from '../theme/useColours';

/** The styles of the rows in which bot and signal parameters are edited. */
export function useStyle() {
  const colours = useColours();
  // As long as the colours stay the same object, callers get the same styles and functions back.
  return useMemo(() => {
    const LEFT_RIGHT_W = wp(100) - 32;
    // Slightly more than half the row: if wp(100) is 390, the row is 358 and this is 189.
    const RIGHT_WIDTH = LEFT_RIGHT_W / 2 + 10;
    const tipColour = (isError: boolean) => (isError ? colours.textinput_error_color : colours.text_input_color);
    // An error changes only the border and read-only only the background, so both can show at
    // once.
    const box = (isError: boolean, isReadOnly: boolean): TextStyle => ({
      borderWidth: 1,
      borderColor: isError ? colours.textinput_error_color : colours.input_border,
      backgroundColor: isReadOnly ? colours.max_price_inputcolor : 'transparent',
      color: colours.lv1_title,
      fontSize: 14,
      fontWeight: 'bold',
      textAlign: 'center',
    });
    return {
      LEFT_RIGHT_W,
      RIGHT_WIDTH,
      getTextInputStyleII: (isError = false, isReadOnly = false): TextStyle => ({
        ...box(isError, isReadOnly),
        width: RIGHT_WIDTH,
        height: 32,
        borderRadius: 5,
        marginVertical: 8,
      }),
      getTextInputStyle: (isError = false, isReadOnly = false): TextStyle => ({
        ...box(isError, isReadOnly),
        width: wp(50),
        borderRadius: 8,
      }),
      getInputToastStyle: (isError = false): TextStyle => ({
        fontSize: 12,
        width: RIGHT_WIDTH,
        color: tipColour(isError),
      }),
      getErrorTextStyle: (isError = false): TextStyle => ({
        position: 'absolute',
        left: 5,
        top: -8,
        fontSize: 12,
        color: tipColour(isError),
      }),
      descTextStyle: {
        fontSize: 12,
        fontWeight: 'bold',
        color: colours.lv1_title,
        borderStyle: 'dashed',
        borderBottomWidth: 0.5,
        borderColor: colours.lv2_title,
      } as TextStyle,
      signStyle: {...styles.sign, color: colours.lv2_title} as TextStyle,
    };
  }, [colours]);
}

/**
 * Lying over its surroundings, the sign must let touches through to what is beneath it.
 */
const styles = StyleSheet.create({
  sign: {position: 'absolute', top: 16, fontSize: 12, lineHeight: 16, fontWeight: 'bold', pointerEvents: 'none'},
});

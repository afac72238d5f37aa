import {useState, type ReactNode} from 'react';
import {StyleSheet, View} from 'react-native';

import {holdsInput} from '../../ui/browserInput';
import {Text} from '../../ui/Text';
import {TextInput, type TextInputProps} from '../../ui/TextInput';
import {useColours} from '../../ui/theme/useColours';
import {commaTip} from '../../ui/typedComma';

export interface NumberBoxProps extends TextInputProps {
  /** Stands over the box: the allowed range. */
  message?: string;
  /** The same, but only while the box is typed in or wrong. */
  range?: string;
  isWrong?: boolean;
  /** It shows a value that can't be typed. */
  isFixed?: boolean;
  /** It shows words in place of a number. */
  isText?: boolean;
  /** Before and after the number: "$", "%". */
  prefix?: string;
  unit?: ReactNode;
  /** At the two ends of the box, with the number between them. */
  buttons?: [ReactNode, ReactNode];
}

/** The room that a row leaves over its box for the message. */
export const MESSAGE_HEIGHT = 18;

const FULL_SIZE = 16;
const LEAST_SIZE = 8;
/** How wide a digit is for its height, in the widest of the phones' fonts. */
const DIGIT_WIDTH = 0.62;

/** A long number is drawn smaller in a narrow box: with its last digits cut off it would read as a tenth. */
const sizeFor = (text: string, room: number) =>
  Math.min(FULL_SIZE, Math.max(LEAST_SIZE, room / (text.length * DIGIT_WIDTH)));

/** The framed input of every number on the pages of bots. */
export function NumberBox({
  message,
  range,
  isWrong = false,
  isFixed,
  isText,
  prefix,
  unit,
  buttons,
  ...input
}: NumberBoxProps) {
  const colours = useColours();
  const [isFocused, setFocused] = useState(false);
  const [room, setRoom] = useState(Infinity);
  const over = commaTip(input.value) || message || (isFocused || isWrong ? range : '');
  const frame = isFocused ? colours.searchfor : colours.input_border;
  const sign = [styles.sign, {color: colours.lv2_title}];
  return (
    <View>
      {over ? (
        <Text
          role={isWrong ? 'alert' : undefined}
          numberOfLines={1}
          style={[styles.message, {color: isWrong ? colours.textinput_error_color : colours.lv1_title}]}>
          {over}
        </Text>
      ) : null}
      <View
        {...(!isFixed && holdsInput)}
        style={[
          styles.box,
          !buttons && styles.padded,
          {borderColor: isWrong ? colours.textinput_error_color : frame},
          isFixed ? [styles.fixed, {backgroundColor: colours.block}] : {backgroundColor: colours.background},
        ]}>
        {buttons?.[0]}
        {prefix ? <Text style={sign}>{prefix}</Text> : null}
        <TextInput
          aria-invalid={isWrong}
          isFramed={!isWrong}
          editable={!isFixed}
          tabIndex={isFixed ? -1 : 0}
          placeholderTextColor={colours.lv4_title}
          inputMode="decimal"
          returnKeyType="done"
          autoCorrect={false}
          autoComplete="off"
          {...input}
          onLayout={({nativeEvent}) => setRoom(nativeEvent.layout.width)}
          onFocus={() => setFocused(true)}
          onBlur={(event) => {
            setFocused(false);
            input.onBlur?.(event);
          }}
          style={[
            styles.input,
            {color: isFixed ? colours.lv2_title : colours.lv1_title, textAlign: buttons ? 'center' : 'right'},
            {fontSize: sizeFor(input.value ?? '', room)},
            (!input.value || isText) && styles.words,
          ]}
        />
        {unit ? <Text style={sign}>{unit}</Text> : null}
        {buttons?.[1]}
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  message: {position: 'absolute', top: -MESSAGE_HEIGHT, start: 2, fontSize: 11, lineHeight: MESSAGE_HEIGHT},
  box: {flexDirection: 'row', alignItems: 'center', height: 44, borderWidth: 1, borderRadius: 8, overflow: 'hidden'},
  padded: {paddingHorizontal: 10, gap: 6},
  fixed: {pointerEvents: 'none'},
  input: {flex: 1, minWidth: 0, height: '100%', padding: 0, fontWeight: '600'},
  words: {fontSize: 14, fontWeight: 'normal'},
  sign: {fontSize: 13},
});

import {Platform, StyleSheet, Text as NativeText} from 'react-native';
import type {TextProps as NativeTextProps} from 'react-native';
import type {Ref} from 'react';

import {numbersInOrder} from './numbersInOrder';
import {textDefaults} from './theme/fonts';
import {useInsideText} from './theme/insideText';

export type TextProps = NativeTextProps & {ref?: Ref<NativeText>};

/**
 * A browser cuts a single line at its height, and with it the marks above the letters of Hindi and Vietnamese. Cut this
 * way instead, a text only shrinks beside others if it is told that it may.
 */
const ONE_LINE = Platform.OS === 'web' && ({overflow: 'clip', overflowClipMargin: 4, minWidth: 0} as object);

/** The app's text: the device's font-size setting doesn't enlarge it, and its own style wins over the defaults. */
export function Text({style, children, ...props}: TextProps) {
  const inside = useInsideText();
  const defaults = [styles.text, props.numberOfLines === 1 && ONE_LINE, textDefaults.text];
  return (
    <NativeText allowFontScaling={false} {...props} style={inside ? style : [defaults, style]}>
      {inside ? children : numbersInOrder(children)}
    </NativeText>
  );
}

// Where the layout begins, not where the script does: Arabic labels stay above their figures. Right to left, "left" is right.
const styles = StyleSheet.create({text: {textAlign: 'left'}});

/*
 * Draws a white message on a coloured box, with a check mark above it on success. It has no timer
 * and no close button, so it stays until the caller unmounts it.
 */
import {StyleSheet, View, type ViewStyle} from 'react-native';

import {viewportHeight} from '../../core/helpers/screen';
import {VectorIcon} from '../images/VectorIcon';
import {Text} from '../Text';
import {hairlines} from '../theme/hairlines';
import {NimQSizes} from '../theme/NimQColors';

export const NOTICE_LOOKS = StyleSheet.create({
  light: {backgroundColor: '#717A8B'},
  dark: {backgroundColor: 'rgba(0, 0, 0, 1)', borderWidth: hairlines(5), borderColor: '#F3FCFF'},
});

interface NoticeBoxProps {
  message: string;
  /**
   * Applied after the box's own style, so it can override it. It needs a dark background, as text
   * and icon are white.
   */
  look: ViewStyle;
  succeeded?: boolean;
}

/** The box in the middle of the screen that tells how something went. */
export function NoticeBox({message, look, succeeded = false}: NoticeBoxProps) {
  return (
    <View role="alert" accessibilityLiveRegion="assertive" style={[styles.box, look]}>
      {succeeded && <VectorIcon iconProp={{source: 'check-circle', size: 30, color: 'white'}} />}
      <Text style={styles.text}>{message}</Text>
    </View>
  );
}

/**
 * `top` centres a box of the minimum height: with a height of 800 it is 350, and 100 points end at
 * 450. A taller box grows downwards only.
 */
const styles = StyleSheet.create({
  box: {
    position: 'absolute',
    alignSelf: 'center',
    top: (viewportHeight - 100) / 2,
    minWidth: 140,
    maxWidth: 300,
    minHeight: 100,
    maxHeight: 300,
    borderRadius: 6,
    paddingHorizontal: 20,
    alignItems: 'center',
    justifyContent: 'center',
  },
  text: {color: '#FFFFFF', fontSize: NimQSizes.FONTSIZE_SMALL_XL, lineHeight: 20, textAlign: 'center'},
});

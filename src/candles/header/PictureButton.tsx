/*
 * A touchable picture: a square image of the asked size is centred in a target that is 44 wide and
 * as tall as its row, so a 16-point icon is still easy to hit.
 */
import {StyleSheet} from 'react-native';

import {LANAGER_STR} from '../../i18n/lookup';
import type {TextKey} from '../../i18n/textKey';
import {SvgImg} from '../../ui/images/SvgImg';
import {Touchable} from '../../ui/kit/Touchable';

interface PictureButtonProps {
  picture: string;
  size: number;
  /** What a screen reader calls it. */
  label: TextKey;
  onPress: () => void;
}

export const PictureButton = ({picture, size, label, onPress}: PictureButtonProps) => (
  <Touchable aria-label={LANAGER_STR(label)} onPress={onPress} style={styles.button}>
    <SvgImg source={picture} style={{width: size, height: size}} />
  </Touchable>
);

const styles = StyleSheet.create({
  button: {width: 44, alignSelf: 'stretch', alignItems: 'center', justifyContent: 'center'},
});

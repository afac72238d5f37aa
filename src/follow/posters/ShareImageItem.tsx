/*
 * Draws one banner of the invitation carousel, a named picture with a second one laid over it, and
 * exports the widths that the banner and the carousel's page share.
 */
import {StyleSheet, useWindowDimensions, View} from 'react-native';
import type {StyleProp, ViewStyle} from 'react-native';

import {viewportWidth, wp} from '../../core/helpers/screen';
import {getImgByName} from '../../ui/images/getImgByName';
import {Picture} from '../../ui/images/Picture';

export const sliderWidth = viewportWidth;
/**
 * The banner and the square laid over it both take this width, so a change here resizes the two
 * together.
 */
export const itemWidth = wp(45) + 2 * wp(2);

/** An invitation banner in the carousel. */
export function ShareImageItem({imageName, style}: {imageName: string; style?: StyleProp<ViewStyle>}) {
  // The height follows the window, unlike the widths, which are set once at loading: a window 800
  // high gives a banner of 360.
  const {height} = useWindowDimensions();
  return (
    <View style={[styles.box, style]}>
      <Picture
        source={getImgByName(imageName)}
        resizeMode="cover"
        style={[styles.banner, {height: Math.round(0.45 * height)}]}>
        <Picture source={getImgByName('share_income_bg_2')} resizeMode="contain" style={styles.robot} />
      </Picture>
    </View>
  );
}

const styles = StyleSheet.create({
  banner: {width: itemWidth, justifyContent: 'center'},
  robot: {width: itemWidth, height: itemWidth},
  box: {borderRadius: 8, overflow: 'hidden', alignItems: 'center'},
});

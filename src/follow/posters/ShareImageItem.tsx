import {StyleSheet, useWindowDimensions, View} from 'react-native';
import type {StyleProp, ViewStyle} from 'react-native';

import {viewportWidth, wp} from '../../core/helpers/screen';
import {getImgByName} from '../../ui/images/getImgByName';
import {Picture} from '../../ui/images/Picture';

export const sliderWidth = viewportWidth;
export const itemWidth = wp(45) + 2 * wp(2);

/** An invitation banner in the carousel. */
export function ShareImageItem({imageName, style}: {imageName: string; style?: StyleProp<ViewStyle>}) {
  const {height} = useWindowDimensions();
  return (
    <View style={[styles.box, style]}>
      <Picture
        source={getImgByName(imageName)}
        resizeMode="cover"
        style={{width: itemWidth, height: Math.round(0.45 * height)}}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  box: {borderRadius: 8, overflow: 'hidden', alignItems: 'center'},
});

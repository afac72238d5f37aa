import {useState} from 'react';
import {StyleSheet, View} from 'react-native';

import type {AvatarSource} from '../core/helpers/Common';
import type {Drawing} from '../ui/images/drawing';
import {getImgThemeName} from '../ui/images/getImgByName';
import {Picture} from '../ui/images/Picture';
import {useThemeName} from '../ui/theme/useColours';

interface AvatarProps {
  source: AvatarSource;
  size: number;
  /** In place of the theme's default picture. */
  fallback?: Drawing;
}

/** A person's photo in a circle. The default picture shows while it loads, and stays when it can't be loaded. */
export function Avatar({source, size, fallback}: AvatarProps) {
  const theme = useThemeName();
  const [failed, setFailed] = useState('');
  const uri = source && source.uri;
  const photo = {width: size, height: size};
  return (
    <View style={[styles.circle, photo, {borderRadius: size / 2}]}>
      <Picture source={fallback ?? getImgThemeName('default_user_header', theme)} style={photo} />
      {source !== '' && failed !== uri && (
        <Picture source={source} onError={() => setFailed(uri)} style={[photo, styles.over]} />
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  circle: {overflow: 'hidden'},
  over: {position: 'absolute', top: 0, left: 0},
});

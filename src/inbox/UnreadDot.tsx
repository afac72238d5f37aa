/*
 * Draws the `dot` picture at 12 by 12 under a translated label for screen readers, while the
 * caller's style decides where the dot sits.
 */
import {StyleSheet, View, type StyleProp, type ViewStyle} from 'react-native';

import {LANAGER_STR} from '../i18n/lookup';
import {getImgByName} from '../ui/images/getImgByName';
import {Picture} from '../ui/images/Picture';

export const UnreadDot = ({style}: {style?: StyleProp<ViewStyle>}) => (
  <View role="img" aria-label={LANAGER_STR('info_unread')} style={style}>
    <Picture source={getImgByName('dot')} style={styles.dot} />
  </View>
);

const styles = StyleSheet.create({dot: {width: 12, height: 12}});

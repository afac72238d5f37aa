/*
 * Shows a pattern's picture, looked up under its name and the current theme, above a description
 * whose text key is `cta_factor_desc_` plus that same name. When the lookup gives no picture, the
 * description stands alone.
 */
import {StyleSheet, View} from 'react-native';

import {textOr} from '../../i18n/lookup';
import {getImgThemeName} from '../../ui/images/getImgByName';
import {Picture} from '../../ui/images/Picture';
import {Text} from '../../ui/Text';
import {useColours, useThemeName} from '../../ui/theme/useColours';

/** A candlestick pattern has no parameters: only its picture and its description. */
export function PatternView({name}: {name: string}) {
  const colours = useColours();
  // One name serves both lookups, so callers pass the key itself, not a translated name.
  const picture = getImgThemeName(name, useThemeName());
  return (
    <View style={styles.pattern}>
      {picture && <Picture source={picture} resizeMode="contain" style={styles.picture} />}
      <Text numberOfLines={9} style={[styles.description, {color: colours.lv2_title}]}>
        {textOr(`cta_factor_desc_${name}`, '')}
      </Text>
    </View>
  );
}

const styles = StyleSheet.create({
  pattern: {gap: 8, paddingVertical: 8},
  picture: {width: '100%', height: 200},
  description: {fontSize: 14, lineHeight: 20},
});

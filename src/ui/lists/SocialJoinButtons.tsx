/*
 * Draws two links at the bottom of the page that holds them. One helper builds both from an icon's
 * name, a label and an address out of `NIM_GLOBAL_CFG`, which goes to `openLink` on a press.
 */
import {StyleSheet, View} from 'react-native';

import {NIM_GLOBAL_CFG} from '../../core/config';
import {LANAGER_STR} from '../../i18n/lookup';
import {getImgByName} from '../images/getImgByName';
import {Picture} from '../images/Picture';
import {Touchable} from '../kit/Touchable';
import {openLink} from '../panels/openOutside';
import {Text} from '../Text';
import {useColours} from '../theme/useColours';

/** Two ways to the support, over the lower end of an empty page. */
export function SocialJoinButtons() {
  const colours = useColours();
  // A plain function rather than a component, so it shares the colours read above and must not
  // call hooks of its own.
  const join = (icon: string, label: string, url: string) => (
    <Touchable
      role="link"
      activeOpacity={0.8}
      onPress={() => void openLink(url)}
      style={[styles.button, {backgroundColor: colours.searchfor}]}>
      <Picture source={getImgByName(icon)} style={styles.icon} resizeMode="contain" />
      <Text numberOfLines={2} style={[styles.label, {color: colours.secondary}]}>
        {label}
      </Text>
    </Touchable>
  );
  return (
    <View style={styles.place}>
      <View style={styles.pair}>
        {join('telegram_icon', LANAGER_STR('my_telegram_support'), NIM_GLOBAL_CFG.TELEGRAM_SUPPORT)}
        {join('whatsapp', LANAGER_STR('my_whatsapp_support'), NIM_GLOBAL_CFG.WHATSAPP_SUPPORT)}
      </View>
    </View>
  );
}

/**
 * The outer box lies over the page and takes no room in its layout. With `box-none` on both boxes,
 * touches beside or between the buttons reach what is behind. On a page 360 wide the pair is 216
 * to 324 wide; a longer label shrinks and wraps to a second line.
 */
const styles = StyleSheet.create({
  place: {position: 'absolute', bottom: 10, width: '100%', alignItems: 'center', pointerEvents: 'box-none'},
  // Both grow with the longer label.
  pair: {minWidth: '60%', maxWidth: '90%', gap: 16, pointerEvents: 'box-none'},
  button: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 10,
    minHeight: 42,
    paddingHorizontal: 16,
    borderRadius: 23,
  },
  icon: {width: 30, height: 30, borderRadius: 6},
  label: {fontSize: 16, fontWeight: 'bold', flexShrink: 1},
});

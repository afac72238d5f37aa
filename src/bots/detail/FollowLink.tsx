/*
 * Draws a picture and an underlined text as one button that leaves the explaining to the
 * controller.
 */
import {StyleSheet} from 'react-native';

import {LANAGER_STR} from '../../i18n/lookup';
import {SvgImg} from '../../ui/images/SvgImg';
import {Touchable} from '../../ui/kit/Touchable';
import {Text} from '../../ui/Text';
import {useColours} from '../../ui/theme/useColours';
import type {BaseBotDetail} from '../BaseBotDetail';

/** Marks a copied bot, and explains the commission that its leader gets. */
export function FollowLink({detail}: {detail: BaseBotDetail}) {
  const colours = useColours();
  // Doesn't check whether the bot is a copied one; whoever places the link decides that. The
  // handler is passed without its object and must be bound.
  return (
    <Touchable onPress={detail.explainCommission} style={styles.link}>
      <SvgImg source="follow_icon" style={styles.icon} />
      <Text style={[styles.text, {color: colours.searchfor}]}>{LANAGER_STR('follow_commision')}</Text>
    </Touchable>
  );
}

/**
 * Link and text may both shrink, so a long translation wraps instead of pushing its neighbours
 * away.
 */
const styles = StyleSheet.create({
  link: {flexDirection: 'row', alignItems: 'center', gap: 6, minHeight: 44, flexShrink: 1},
  icon: {width: 18, height: 18},
  text: {flexShrink: 1, fontSize: 12, textDecorationLine: 'underline'},
});

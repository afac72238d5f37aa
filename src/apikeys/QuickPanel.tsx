/*
 * Offers to have the exchange create the key and shows the two parties to the consent, the app and
 * the exchange. A `QuickAuthorisation` does the work: the button starts it, and changes between
 * foreground and background tell it when the person has returned. It reports back only through the
 * loading flag, which the button displays. Leaving the panel stops the watching and closes it.
 */
import {useEffect, useState} from 'react';
import {StyleSheet, View} from 'react-native';

import {EDITION_CFG} from '../core/config';
import type {PlatformApi} from '../core/tables/platformApi';
import {LANAGER_STR} from '../i18n/lookup';
import {exchangeName} from '../i18n/names';
import {watchAppState} from '../platform/appState';
import {getImgByName} from '../ui/images/getImgByName';
import {Picture} from '../ui/images/Picture';
import {MainButton} from '../ui/kit/MainButton';
import {ScrollView} from '../ui/kit/ScrollView';
import {Text} from '../ui/Text';
import {useColours} from '../ui/theme/useColours';
import {ExchangeLogo} from '../ui/images/ExchangeLogo';
import {QuickAuthorisation} from './QuickAuthorisation';

/** Lets the exchange make the key, with the person's consent given there. */
export function QuickPanel({exchange}: {exchange: PlatformApi}) {
  const colours = useColours();
  const [isLoading, setLoading] = useState(false);
  // The initialiser runs once per mounted panel. The object remembers that the person was sent
  // away, and a new one at each render would forget it. It also keeps the exchange of the first
  // render.
  const [authorisation] = useState(() => new QuickAuthorisation(exchange, setLoading));
  useEffect(() => {
    // Watching has to begin before the person leaves, because a return counts only after
    // "background" or "inactive" was heard. After a start, background then active asks for the
    // outcome once; a second return asks nothing.
    const stopWatching = watchAppState((next) => void authorisation.handleAppStateChange(next));
    return () => {
      stopWatching();
      // A reply to a start that arrives after this no longer leads to the exchange.
      authorisation.close();
    };
  }, [authorisation]);

  const name = exchangeName(exchange);
  const caption = LANAGER_STR('my_api_bind_fast_auth');
  // While loading, the caption gives way to an empty view and `aria-label` still names the button.
  // A press in that time is dropped by `doConfirm`.
  return (
    <ScrollView contentContainerStyle={styles.panel}>
      <View style={[styles.card, {backgroundColor: colours.block}]}>
        <Text style={[styles.title, {color: colours.lv1_title}]}>{LANAGER_STR('my_api_bind_auth_title')}</Text>
        <Text style={[styles.text, {color: colours.lv2_title}]}>{LANAGER_STR('my_api_bind_fast_desc', name)}</Text>
      </View>
      <View style={styles.parties}>
        <View style={styles.party}>
          <Picture source={getImgByName('icon')} style={styles.logo} />
          <Text style={[styles.name, {color: colours.lv1_title}]}>{EDITION_CFG.DISPLAY_NAME}</Text>
        </View>
        <Picture source={getImgByName('binanceapi_icon_authorize')} style={styles.link} resizeMode="contain" />
        <View style={styles.party}>
          <ExchangeLogo exchange={exchange} size={56} />
          <Text style={[styles.name, {color: colours.lv1_title}]}>{name}</Text>
        </View>
      </View>
      <MainButton
        loading={isLoading}
        aria-label={caption}
        onPress={() => void authorisation.doConfirm()}
        style={styles.button}>
        {isLoading ? <View /> : caption}
      </MainButton>
    </ScrollView>
  );
}

/**
 * Turned by -90 degrees, the arrow points right, from the app to the exchange. Its bottom margin
 * of 26 lifts it by half of that, 13, above the middle of the row, which brings it level with the
 * 56 high logos rather than with logo and name together.
 */
const styles = StyleSheet.create({
  panel: {padding: 15, paddingBottom: 40},
  card: {borderRadius: 8, padding: 14, gap: 8},
  title: {fontSize: 16, lineHeight: 22, fontWeight: 'bold'},
  text: {fontSize: 13, lineHeight: 19},
  parties: {flexDirection: 'row', alignItems: 'center', justifyContent: 'center', gap: 24, marginVertical: 44},
  party: {width: 96, alignItems: 'center', gap: 10},
  logo: {width: 56, height: 56, borderRadius: 9},
  // The drawing points down.
  link: {width: 36, height: 36, marginBottom: 26, transform: [{rotate: '-90deg'}]},
  name: {fontSize: 14},
  button: {minHeight: 48},
});

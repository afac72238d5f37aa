/*
 * Draws the texts around the key form: a card of safety advice, a strip of addresses with a copy
 * button, and a list of tips. The blocks keep no state and draw from one style sheet. Wording is
 * looked up by key and colours come from the theme, while the addresses, the copy action and the
 * choice of tips arrive as props.
 */
import {StyleSheet, View} from 'react-native';

import {LANAGER_STR} from '../i18n/lookup';
import type {TextKey} from '../i18n/textKey';
import {Touchable} from '../ui/kit/Touchable';
import {Text} from '../ui/Text';
import {useColours} from '../ui/theme/useColours';

export function SafetyCard() {
  const colours = useColours();
  return (
    <View style={[styles.card, {backgroundColor: colours.block}]}>
      <Text style={[styles.cardTitle, {color: colours.lv1_title}]}>{LANAGER_STR('my_api_tip0')}</Text>
      <Text style={[styles.text, {color: colours.lv2_title}]}>{LANAGER_STR('my_api_tip1')}</Text>
    </View>
  );
}

/** The service's own addresses, to be entered at the exchange. */
export function AddressStrip({addresses, onCopy}: {addresses: string; onCopy: () => void}) {
  const colours = useColours();
  // Text and button both call `onCopy`, and the strip copies nothing itself. The zero-width spaces
  // exist only in the drawn string, so the caller has to copy from its own source. Addresses
  // joined by blanks hold no comma and are drawn unchanged.
  return (
    <View style={styles.section}>
      <Text style={[styles.heading, {color: colours.lv1_title}]}>{LANAGER_STR('my_api_bind_ip_title')}</Text>
      <View style={[styles.strip, {backgroundColor: colours.inputcolor, borderColor: colours.input_border}]}>
        <Text numberOfLines={2} onPress={onCopy} style={[styles.addresses, {color: colours.lv2_title}]}>
          {/* Without blanks the line may break after a comma. */}
          {addresses.replaceAll(',', ',\u200b')}
        </Text>
        <Touchable onPress={onCopy} style={styles.copy}>
          <Text style={[styles.copyText, {color: colours.primary}]}>{LANAGER_STR('common_copy')}</Text>
        </Touchable>
      </View>
    </View>
  );
}

/** Advice on the key. Several lines are numbered, and those after the first are warnings. */
export function Tips({keys}: {keys: TextKey[]}) {
  const colours = useColours();
  // `at` counts from 0, so the first line gets the normal colour and later ones the warning
  // colour. Two keys give "1. " and "2. ", a single key gets no number. The text keys also serve
  // as React keys and so must not repeat within the list.
  return (
    <View style={styles.section}>
      <Text style={[styles.heading, {color: colours.lv1_title}]}>{`${LANAGER_STR('common_title_sweet_label')}:`}</Text>
      {keys.map((key, at) => (
        <Text key={key} style={[styles.text, {color: at ? colours.warm_prompt : colours.lv2_title}]}>
          {(keys.length > 1 ? `${at + 1}. ` : '') + LANAGER_STR(key)}
        </Text>
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  card: {borderRadius: 8, padding: 14, gap: 8},
  cardTitle: {fontSize: 14, lineHeight: 20, fontWeight: 'bold'},
  text: {fontSize: 13, lineHeight: 19},
  section: {marginTop: 24, gap: 8},
  heading: {fontSize: 14, fontWeight: 'bold'},
  strip: {
    flexDirection: 'row',
    alignItems: 'center',
    borderRadius: 6,
    borderWidth: StyleSheet.hairlineWidth,
    minHeight: 48,
  },
  addresses: {flex: 1, fontSize: 13, lineHeight: 18, paddingVertical: 6, paddingHorizontal: 12},
  copy: {minWidth: 60, minHeight: 44, alignItems: 'center', justifyContent: 'center', paddingHorizontal: 8},
  copyText: {fontSize: 14},
});

/*
 * Draws a small outlined label whose words and border share one theme colour; alignSelf keeps it
 * as narrow as its words where a column would stretch it.
 */
import {StyleSheet} from 'react-native';

import {LANAGER_STR} from '../../i18n/lookup';
import {Text} from '../../ui/Text';
import {useColours} from '../../ui/theme/useColours';

/** Marks what costs no commission. */
export function FreeTag() {
  const {searchfor} = useColours();
  return <Text style={[styles.tag, {color: searchfor, borderColor: searchfor}]}>{LANAGER_STR('follow_free')}</Text>;
}

const styles = StyleSheet.create({
  tag: {alignSelf: 'flex-start', fontSize: 11, lineHeight: 15, paddingHorizontal: 5, borderWidth: 1, borderRadius: 3},
});

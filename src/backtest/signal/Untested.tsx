/*
 * Shows a short notice and a button that starts a run with the controller's present settings. The
 * promise isn't awaited here: once a run succeeds, the controller has a matching result and the
 * overview puts the figures in this place.
 */
import {StyleSheet, View} from 'react-native';

import {LANAGER_STR} from '../../i18n/lookup';
import {MainButton} from '../../ui/kit/MainButton';
import {Text} from '../../ui/Text';
import {useColours} from '../../ui/theme/useColours';
import type {SignalBackTestController} from './SignalBackTestController';

/** Stands in place of a result that isn't one of the present settings, and offers theirs. */
export function Untested({test}: {test: SignalBackTestController}) {
  const {lv2_title} = useColours();
  return (
    <View style={styles.box}>
      <Text style={[styles.text, {color: lv2_title}]}>{LANAGER_STR('backtest_untested')}</Text>
      <MainButton onPress={() => void test.onBackTest()}>{LANAGER_STR('common_backTest')}</MainButton>
    </View>
  );
}

const styles = StyleSheet.create({
  box: {paddingHorizontal: 24, paddingTop: 72, gap: 24},
  text: {fontSize: 14, lineHeight: 20, textAlign: 'center'},
});

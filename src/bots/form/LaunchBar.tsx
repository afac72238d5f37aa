import {StyleSheet, View} from 'react-native';

import {LANAGER_STR} from '../../i18n/lookup';
import {useSafeAreaInsets} from '../../platform/safeArea';
import {KitButton} from '../../ui/kit/KitButton';
import {useColours} from '../../ui/theme/useColours';
import {useKeyboardShown} from '../../ui/useKeyboardShown';
import type {BaseController} from '../BaseController';
import {useWatched} from '../../ui/Watched';

/** Back-test and launch, or update. A form without suggestions has no back-test, a released strategy no launch. */
export function LaunchBar({form}: {form: BaseController}) {
  const colours = useColours();
  const insets = useSafeAreaInsets();
  const isCovered = useKeyboardShown();
  const isLaunching = useWatched(form, () => form.confirmLoading);
  const isTesting = useWatched(form, () => form.backTestLoading);
  const profit = useWatched(form, () => form.backTestProfit);
  if (isCovered) return null;
  const testLabel =
    profit === undefined ? LANAGER_STR('trade_bot_ai_test') : `${LANAGER_STR('trade_bot_roi_month')}${profit}%`;
  return (
    <View
      style={[
        styles.bar,
        {backgroundColor: colours.robot_echart_bgcolor, borderTopColor: colours.assist_line},
        {paddingBottom: 10 + insets.bottom},
      ]}>
      {form.hasSuggestions && (
        <KitButton
          mode="outlined"
          loading={isTesting}
          onPress={() => void form.backTest()}
          labelStyle={[styles.test, {color: colours.lv1_title}]}
          style={styles.button}>
          {testLabel}
        </KitButton>
      )}
      {!form.isRelease && (
        <KitButton mode="contained" loading={isLaunching} onPress={() => void form.confirm()} style={styles.button}>
          {LANAGER_STR(form.isEdit ? 'trade_bot_save_params' : 'trade_bot_start')}
        </KitButton>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  bar: {flexDirection: 'row', gap: 12, paddingHorizontal: 16, paddingTop: 10, borderTopWidth: StyleSheet.hairlineWidth},
  button: {flex: 1, height: 45, borderRadius: 8},
  test: {fontSize: 14, fontWeight: 'bold'},
});

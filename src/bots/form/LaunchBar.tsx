/*
 * Draws a bar of buttons for one form: what the caller passes as children, then the back-test,
 * then the confirm button. Presses go straight to the form's own methods, and the loading flags
 * and the test's label come back through `useWatched`, so the bar keeps no progress state of its
 * own.
 */
import type {ReactNode} from 'react';
import {StyleSheet, View} from 'react-native';

import {LANAGER_STR} from '../../i18n/lookup';
import {useSafeAreaInsets} from '../../platform/safeArea';
import {KitButton} from '../../ui/kit/KitButton';
import {MainButton} from '../../ui/kit/MainButton';
import {useColours} from '../../ui/theme/useColours';
import {useKeyboardShown} from '../../ui/useKeyboardShown';
import type {BaseController} from '../BaseController';
import {useWatched} from '../../ui/Watched';

/** Back-test and launch, or update, behind a family's own button. A released strategy has no launch. */
export function LaunchBar({form, children}: {form: BaseController; children?: ReactNode}) {
  const colours = useColours();
  const insets = useSafeAreaInsets();
  const isCovered = useKeyboardShown();
  const isLaunching = useWatched(form, () => form.confirmLoading);
  const isTesting = useWatched(form, () => form.backTestLoading);
  const testLabel = useWatched(form, () => form.backTestName);
  // Stands after the hooks, because React needs the same hooks in the same order on each render,
  // also while the bar is hidden. The children go with it: a released form without a back-test
  // shows none of them either.
  if (isCovered || (form.isRelease && !form.hasBackTest)) return null;
  return (
    <View
      style={[
        styles.bar,
        {backgroundColor: colours.robot_echart_bgcolor, borderTopColor: colours.assist_line},
        {paddingBottom: 10 + insets.bottom},
      ]}>
      {children}
      {form.hasBackTest && (
        <KitButton
          mode="outlined"
          loading={isTesting}
          onPress={() => void form.__backTestAIClick()}
          labelStyle={[styles.test, {color: colours.lv1_title}]}
          style={styles.button}>
          {testLabel}
        </KitButton>
      )}
      {!form.isRelease && (
        <MainButton loading={isLaunching} onPress={() => void form.__confirmBtn()} style={styles.button}>
          {LANAGER_STR(form.confirmText)}
        </MainButton>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  bar: {flexDirection: 'row', gap: 12, paddingHorizontal: 16, paddingTop: 10, borderTopWidth: StyleSheet.hairlineWidth},
  button: {flex: 1, height: 45},
  test: {fontSize: 14, fontWeight: 'bold'},
});

/*
 * Shows the back-test and launch buttons under a form and disappears while the keyboard is up. It
 * takes any watched object with the two flags and two actions, so it isn't bound to one form
 * class. A press only starts an action; the form sets the flags, and these disable the buttons and
 * change what they show.
 */
import {useEffect, useState} from 'react';
import {StyleSheet, View} from 'react-native';

import {LANAGER_STR} from '../../i18n/lookup';
import {KitButton} from '../../ui/kit/KitButton';
import {Text} from '../../ui/Text';
import {useColours} from '../../ui/theme/useColours';
import {useKeyboardShown} from '../../ui/useKeyboardShown';
import {useWatched, type Watched} from '../../ui/Watched';
import {useCountDown} from '../backTest/useCountDown';
import {LaunchBtn} from './LaunchBtn';

/** The keyboard's space is given back first, or the bar would show in the middle of the page. */
const AFTER_KEYBOARD = 200;

/**
 * True from the moment the keyboard shows until 200 ms after it has gone.
 */
function useCovered(): boolean {
  const isKeyboardShown = useKeyboardShown();
  const [wasShown, setWasShown] = useState(false);
  useEffect(() => {
    // Showing sets `wasShown` almost at once, so that it is still true when the keyboard hides and
    // bridges the wait.
    const timer = setTimeout(() => setWasShown(isKeyboardShown), isKeyboardShown ? 0 : AFTER_KEYBOARD);
    // If the keyboard returns within the 200 ms, the waiting timer is dropped and can't bring the
    // bar back over it.
    return () => clearTimeout(timer);
  }, [isKeyboardShown]);
  // The first operand hides the bar in the same render, before any timer has fired.
  return isKeyboardShown || wasShown;
}

interface SignalBarProps {
  form: Watched & {
    isLaunching: boolean;
    isTesting: boolean;
    onBackTestSelectTime: () => void;
    onEditOrCreate: () => Promise<void>;
  };
  launchText: string;
  hasBackTest?: boolean;
  hasLaunch?: boolean;
}

/** The form's two actions: the back-test, and what `launchText` names. */
export function SignalBar({form, launchText, hasBackTest = true, hasLaunch = true}: SignalBarProps) {
  const colours = useColours();
  const isLaunching = useWatched(form, () => form.isLaunching);
  const isTesting = useWatched(form, () => form.isTesting);
  const count = useCountDown(isTesting);
  // This return has to stay below the other hooks, as React needs the same hooks in each render.
  // The component remains mounted while it draws nothing, so the countdown's state survives the
  // keyboard.
  if (useCovered()) return null;
  const text = [styles.text, {color: colours.lv1_title}];
  return (
    <View style={[styles.bar, {borderTopColor: colours.assist_line}]}>
      {hasBackTest && (
        <KitButton mode="outlined" disabled={isTesting} onPress={form.onBackTestSelectTime} style={styles.button}>
          <View>
            <Text style={text}>
              {isTesting ? `${LANAGER_STR('on_backtesting')}...` : LANAGER_STR('common_backTest')}
            </Text>
            {isTesting && <Text style={[text, styles.count]}>{`(${count})`}</Text>}
          </View>
        </KitButton>
      )}
      {hasLaunch && (
        <LaunchBtn
          confirmText={launchText}
          confirmLoading={isLaunching}
          disabled={isLaunching}
          onPress={() => void form.onEditOrCreate()}
          style={styles.button}
        />
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  bar: {
    flexDirection: 'row',
    gap: 12,
    paddingHorizontal: 16,
    paddingVertical: 10,
    borderTopWidth: StyleSheet.hairlineWidth,
  },
  // The countdown stays readable while the button is disabled.
  button: {flex: 1, height: 45, opacity: 1},
  text: {fontSize: 14, lineHeight: 18, fontWeight: 'bold', textAlign: 'center'},
  count: {fontSize: 11, lineHeight: 14},
});

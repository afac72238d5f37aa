/*
 * Lets the user pick the light or dark theme, or have the app follow the device. The rows read the
 * theme slice of the store, and a press changes it, through followDevice here or through
 * chooseTheme. At most one row is checked at a time: while the device is followed, neither light
 * nor dark is, whatever theme is in force.
 */
import {Appearance, StyleSheet} from 'react-native';

import {store} from '../../core/registry';
import {useAppSelector} from '../../core/store/hooks';
import {setIsFollowSystem, toggleTheme} from '../../core/store/slices/theme';
import {LANAGER_STR} from '../../i18n/lookup';
import type {TextKey} from '../../i18n/textKey';
import {Layout} from '../../ui/kit/Layout';
import {Radio} from '../../ui/kit/Radio';
import {Text} from '../../ui/Text';
import {useColours} from '../../ui/theme/useColours';
import {RowLine} from '../menu/MenuRow';
import {chooseTheme} from './themeChoice';

/**
 * Switching it on also takes over the device's present theme at once. Switching it off changes
 * only the flag, so the theme on screen stays as it was.
 */
function followDevice(follow: boolean): void {
  store.dispatch(setIsFollowSystem(follow));
  const appearance = Appearance.getColorScheme();
  // The device may report no scheme; the current theme then stays.
  if (follow && (appearance === 'light' || appearance === 'dark')) store.dispatch(toggleTheme(appearance));
}

/** Light, dark, or as the device has it. */
export default function AppearanceToggler() {
  const colours = useColours();
  const {currentTheme, isFollowSystem} = useAppSelector(({theme}) => theme);
  return (
    <Layout style={styles.page}>
      <Row text="use_device_settings" bold isOn={isFollowSystem} onPress={() => followDevice(!isFollowSystem)} />
      <Text style={[styles.tip, {color: colours.lv2_title}]}>{LANAGER_STR('system_mode_tip')}</Text>
      <RowLine />
      <Row text="light_mode" isOn={!isFollowSystem && currentTheme === 'light'} onPress={() => chooseTheme('light')} />
      <RowLine />
      <Row text="dark_mode" isOn={!isFollowSystem && currentTheme === 'dark'} onPress={() => chooseTheme('dark')} />
    </Layout>
  );
}

interface RowProps {
  text: TextKey;
  bold?: boolean;
  isOn: boolean;
  onPress: () => void;
}

/**
 * A radio with a translated label. It keeps no state of its own: the check mark follows `isOn`, so
 * it moves only when the store has changed.
 */
function Row({text, bold = false, isOn, onPress}: RowProps) {
  const colours = useColours();
  return (
    <Radio status={isOn ? 'checked' : 'unchecked'} onPress={onPress} style={styles.row}>
      <Text style={[styles.label, {color: colours.lv1_title}, bold && styles.bold]}>{LANAGER_STR(text)}</Text>
    </Radio>
  );
}

const styles = StyleSheet.create({
  page: {paddingTop: 8},
  row: {minHeight: 52, paddingHorizontal: 16},
  label: {flex: 1, fontSize: 15},
  bold: {fontWeight: 'bold'},
  tip: {fontSize: 13, lineHeight: 19, paddingHorizontal: 16, paddingBottom: 10, paddingRight: 60},
});

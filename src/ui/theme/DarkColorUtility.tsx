import {StyleSheet, View} from 'react-native';
import type {StyleProp, ViewStyle} from 'react-native';

import {SetManager} from '../../core/SetManager';
import {NimQStylesDark, NimQStylesLight} from './legacyStyles';
import {NimQColors, NimQColorsDark} from './NimQColors';

const pick =
  <Light, Dark>(light: Light, dark: Dark) =>
  (isDark = false): Light | Dark =>
    isDark ? dark : light;

/** The older screens' colours: each picker takes the dark flag and answers the value for that theme. */
export const DarkColorUtility = {
  color_F7F7F7: pick('#F7F7F7', '#0D0D0D'),
  color_FFFFFF: pick('#FFFFFF', '#121F30'),
  color_262626: pick('#262626', '#F2F2F2'),
  color_8C8C8C: pick('#8C8C8C', '#BBBBBB'),
  color_333333: pick('#333333', '#E6E6E8'),
  color_55555: pick('#555555', '#ABB4C3'),
  color_666666: pick('#666666', '#ABB4C3'),
  color_B4B4B4: pick('#B4B4B4', '#67738B'),
  color_time: pick('#999999', '#8991A4'),
  color_line: pick('#EEEEEE', '#29384D'),
  color_switch: pick('#EEEEEE', '#181C25'),
  color_mask: pick('rgba(102, 102, 102, .3)', 'rgba(7, 18, 12, .3)'),
  color_statusBar: pick('dark-content' as const, 'light-content' as const),
  /** Sliders (`track`, `thumb`) exist in the light sheet only. */
  NimQStyles: pick(NimQStylesLight, NimQStylesDark),
  /** The dark table holds only the colours that differ. */
  NimQColors: pick(NimQColors, NimQColorsDark),

  /** The given flag, else whether the app is dark at this moment. */
  getDarkMode: (isDark?: boolean): boolean => isDark ?? SetManager.instance.currentTheme === 'dark',

  /** A separator: a hairline on a light strip. */
  NimbraLine: (outerStyle?: StyleProp<ViewStyle>, lineStyle?: StyleProp<ViewStyle>) => (
    <View style={[styles.strip, outerStyle]}>
      <View style={[styles.line, lineStyle]} />
    </View>
  ),
};

const hairline = StyleSheet.hairlineWidth;
const styles = StyleSheet.create({
  strip: {width: '100%', backgroundColor: '#EEEEEE'},
  line: {height: hairline, borderTopWidth: hairline, borderTopColor: '#EEEEEE', opacity: 1, margin: hairline},
});

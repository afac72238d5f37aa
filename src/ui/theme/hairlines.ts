import {Platform, StyleSheet} from 'react-native';

/** What a phone's thinnest line measures. Browsers call a whole point a hairline, which makes several look heavy. */
const PHONE_HAIRLINE = 0.4;

/** The width of a line that is so many hairlines thick. */
export const hairlines = (count: number): number =>
  Platform.OS === 'web' ? Math.max(1, count * PHONE_HAIRLINE) : count * StyleSheet.hairlineWidth;

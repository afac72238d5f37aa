import {StyleSheet} from 'react-native';

const FLOATING_WIDTH = 74;

/**
 * What the heads share with the rows below them: each head ends where the figures of its column do. The realised profit
 * takes only the room that its figures need, so a further column stands to its right, with a width of its own here.
 */
export const COLUMNS = StyleSheet.create({
  line: {flexDirection: 'row', paddingHorizontal: 12, gap: 4},
  floating: {width: FLOATING_WIDTH},
  /** A long word gets more room. */
  floatingHead: {minWidth: FLOATING_WIDTH},
});

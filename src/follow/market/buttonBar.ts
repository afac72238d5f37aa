import {StyleSheet} from 'react-native';

/** Buttons side by side below a page. One whose words don't fit beside the others goes to the next line. */
export const buttonBar = StyleSheet.create({
  bar: {flexDirection: 'row', flexWrap: 'wrap', gap: 10, padding: 12},
  button: {flexGrow: 1, minWidth: '30%', minHeight: 44},
});

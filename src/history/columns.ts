import {StyleSheet} from 'react-native';

const {cause, amount, rate} = StyleSheet.create({
  cause: {flex: 1.6, paddingEnd: 6},
  amount: {flex: 1.5, paddingEnd: 6},
  // Wide enough for a long word in its head.
  rate: {width: 76, alignItems: 'flex-end'},
});

/** The widths that the heads share with the figures below them. */
export const COLUMNS = [cause, amount, amount, rate];

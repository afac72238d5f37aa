import {StyleSheet} from 'react-native';

const {cause, amount, rate} = StyleSheet.create({
  cause: {flex: 1.8, paddingEnd: 6},
  amount: {flex: 1.5, paddingEnd: 6},
  rate: {flex: 1, minWidth: 58, alignItems: 'flex-end'},
});

/** The widths that the heads share with the figures below them. */
export const COLUMNS = [cause, amount, amount, rate];

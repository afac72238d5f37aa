import {StyleSheet, View} from 'react-native';

import {useColours} from '../../ui/theme/useColours';

/** The line between two signals, or two entries of their log. */
export function ListSeparator() {
  return <View style={[styles.line, {backgroundColor: useColours().separator_bg}]} />;
}

const styles = StyleSheet.create({line: {height: 1, marginHorizontal: 16}});

import {StyleSheet, View} from 'react-native';

import {useColours} from '../ui/theme/useColours';

/** A thin line across its parent. */
export function Rule() {
  const {assist_line} = useColours();
  return <View style={{height: StyleSheet.hairlineWidth, alignSelf: 'stretch', backgroundColor: assist_line}} />;
}

import {StyleSheet, View} from 'react-native';

import {viewportWidth} from '../../core/helpers/screen';
import {Text} from '../Text';

/** A red strip for the top of a screen. Without a text it takes no space. */
export function NetTipView({tipString = 'test tipString'}: {tipString?: string}) {
  return tipString ? (
    <View role="status" style={styles.strip}>
      <Text numberOfLines={1} style={styles.text}>
        {tipString}
      </Text>
    </View>
  ) : (
    <View style={styles.none} />
  );
}

const styles = StyleSheet.create({
  strip: {width: viewportWidth, height: 25, backgroundColor: 'red', alignItems: 'center', justifyContent: 'center'},
  none: {width: 0, height: 0},
  text: {color: 'white', fontSize: 18},
});

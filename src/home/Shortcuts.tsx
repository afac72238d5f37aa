import {StyleSheet, View} from 'react-native';

import {homeMenus} from '../market/homeMenus';
import {__topMenuClick} from './openShortcut';
import {ShortcutButton} from './ShortcutButton';

/** The ways to other screens, which change with what the user has already done. */
export const Shortcuts = () => (
  <View style={styles.row}>
    {homeMenus().map((menu) => (
      <ShortcutButton
        key={menu.key}
        icon={menu.imageName}
        text={menu.showName}
        hasPlate
        onPress={() => __topMenuClick(menu)}
        style={styles.entry}
      />
    ))}
  </View>
);

const styles = StyleSheet.create({
  row: {flexDirection: 'row', justifyContent: 'space-between', paddingHorizontal: 6, paddingTop: 12},
  entry: {width: 82, flexShrink: 1},
});

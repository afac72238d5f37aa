import {useEffect, useState, type ComponentType} from 'react';
import {StyleSheet, View} from 'react-native';

import {installRuntimePatches} from '../core/helpers/runtimePatches';
import {assertReleaseSettings} from '../core/settings';
import {prepareLanguage} from '../i18n/prepareLanguage';
import {loadUniqueId} from '../platform/appInfo';

assertReleaseSettings();
installRuntimePatches();

/** Loads the language, then the app: texts are looked up while its modules load. */
export function Shell() {
  const [Root, setRoot] = useState<ComponentType | null>(null);
  useEffect(() => {
    void Promise.all([prepareLanguage(), loadUniqueId()])
      .then(() => import('./Root'))
      .then(({default: Loaded}) => setRoot(() => Loaded));
  }, []);
  return (
    <View style={styles.window}>
      <View style={styles.phone}>{Root && <Root />}</View>
    </View>
  );
}

/** In a wide window the app stands in a centred column of a phone's width. */
const styles = StyleSheet.create({
  window: {flex: 1, alignItems: 'center', backgroundColor: '#171e26'},
  phone: {flex: 1, width: '100%', maxWidth: 480, overflow: 'hidden', backgroundColor: '#1f2630'},
});

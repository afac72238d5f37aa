import {useEffect, useState, type ComponentType} from 'react';
import {ActivityIndicator, StyleSheet, View} from 'react-native';

import {ExStorage} from '../core/ExStorage';
import {installRuntimePatches} from '../core/helpers/runtimePatches';
import {MAX_COLUMN_WIDTH} from '../core/helpers/screen';
import {assertSettings} from '../platform/settings';
import {prepareLanguage} from '../i18n/prepareLanguage';
import {isWeb, loadUniqueId} from '../platform/appInfo';
import {restartApp} from '../platform/updates';
import {Touchable} from '../ui/kit/Touchable';
import {Text} from '../ui/Text';
import {startAnew} from './startAnew';

assertSettings();
installRuntimePatches();

/** Begins before anything is drawn. */
const loadingRoot = Promise.all([prepareLanguage(), loadUniqueId()]).then(() => import('./Root'));

/** After this time the failure is shown. A script that arrives later still starts the app. */
const LONGEST_WAIT = 20000;

/** Loads the language, then the app: texts are looked up while its modules load. */
export function Shell() {
  const [Root, setRoot] = useState<ComponentType | null>(null);
  const [hasFailed, setFailed] = useState(false);
  const [isOver, setOver] = useState(false);
  useEffect(() => {
    void ExStorage.instance.signedIn.whenPersonChanged.then(() => {
      setOver(true);
      return startAnew();
    });
  }, []);
  useEffect(() => {
    const limit = setTimeout(() => setFailed(true), LONGEST_WAIT);
    loadingRoot
      .then(({default: Loaded}) => setRoot(() => Loaded))
      .catch((error: unknown) => {
        console.error('The app was not loaded:', error);
        setFailed(true);
      })
      .finally(() => clearTimeout(limit));
  }, []);
  return (
    <View style={styles.window}>
      <View id="column" style={styles.phone}>
        {isOver ? <ActivityIndicator style={styles.notLoaded} /> : Root ? <Root /> : hasFailed && <NotLoaded />}
      </View>
    </View>
  );
}

/** The texts aren't in the language tables, which may not have loaded. Only a restart fetches a lost script again. */
function NotLoaded() {
  return (
    <View style={styles.notLoaded}>
      <Text style={styles.text}>
        {'The app couldn’t be loaded. Please check your network.\n应用加载失败，请检查网络。'}
      </Text>
      <Touchable style={styles.again} onPress={() => void restartApp()}>
        <Text style={styles.label}>Try again / 重试</Text>
      </Touchable>
    </View>
  );
}

/** In a wide browser window the app stands in a centred column of a phone's width, unless `platform/orientation` turns it. */
const styles = StyleSheet.create({
  window: {flex: 1, alignItems: 'center', backgroundColor: '#171e26'},
  phone: {
    flex: 1,
    width: '100%',
    maxWidth: isWeb ? MAX_COLUMN_WIDTH : undefined,
    overflow: 'hidden',
    backgroundColor: '#1f2630',
  },
  notLoaded: {flex: 1, alignItems: 'center', justifyContent: 'center', padding: 32, gap: 16},
  text: {fontSize: 16, lineHeight: 26, textAlign: 'center', color: '#ccd5e0'},
  again: {height: 44, borderRadius: 22, paddingHorizontal: 32, justifyContent: 'center', backgroundColor: '#6c6aeb'},
  label: {fontSize: 14, color: '#ffffff'},
});

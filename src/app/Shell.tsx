import {useEffect, useState, type ComponentType} from 'react';
import {StyleSheet, View} from 'react-native';

import {installRuntimePatches} from '../core/helpers/runtimePatches';
import {MAX_COLUMN_WIDTH} from '../core/helpers/screen';
import {assertReleaseSettings} from '../core/settings';
import {prepareLanguage} from '../i18n/prepareLanguage';
import {isWeb, loadUniqueId} from '../platform/appInfo';
import {Touchable} from '../ui/kit/Touchable';
import {Text} from '../ui/Text';

assertReleaseSettings();
installRuntimePatches();

/** What the first try waits for begins before anything is drawn. */
const prepare = (): Promise<unknown> => Promise.all([prepareLanguage(), loadUniqueId()]);
let prepared: Promise<unknown> | null = prepare();

/** Loads the language, then the app: texts are looked up while its modules load. */
export function Shell() {
  const [Root, setRoot] = useState<ComponentType | null>(null);
  const [tries, setTries] = useState(1);
  const [failed, setFailed] = useState(0);
  useEffect(() => {
    const ready = prepared ?? prepare();
    prepared = null;
    ready
      .then(() => import('./Root'))
      .then(({default: Loaded}) => setRoot(() => Loaded))
      .catch((error: unknown) => {
        console.error('The app was not loaded:', error);
        setFailed(tries);
      });
  }, [tries]);
  return (
    <View style={styles.window}>
      <View style={styles.phone}>
        {Root && <Root />}
        {!Root && failed === tries && <NotLoaded tryAgain={() => setTries(tries + 1)} />}
      </View>
    </View>
  );
}

/** Its texts stand here, as the tables of texts may be what is missing. */
function NotLoaded({tryAgain}: {tryAgain: () => void}) {
  return (
    <View style={styles.notLoaded}>
      <Text style={styles.text}>
        {'The app couldn’t be loaded. Please check your network.\n应用加载失败，请检查网络。'}
      </Text>
      <Touchable style={styles.again} onPress={tryAgain}>
        <Text style={styles.label}>Try again / 重试</Text>
      </Touchable>
    </View>
  );
}

/** In a wide browser window the app stands in a centred column of a phone's width. */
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

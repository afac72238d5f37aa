import {useEffect, useState} from 'react';
import {StyleSheet, View} from 'react-native';

import {isVESPRA} from '../core/config';
import {store} from '../core/store/store';
import {isAndroid} from '../platform/appInfo';
import {AppStatusBar} from '../platform/statusBar';
import {getImgByName} from '../ui/images/getImgByName';
import {Picture} from '../ui/images/Picture';
import {Text} from '../ui/Text';
import {useColours} from '../ui/theme/useColours';
import {StartUp} from './StartUp';

/** The screen of every launch. It shows the download of a hot update; otherwise one hardly sees it. */
export function AppUpdateView() {
  const colours = useColours();
  const [{netProgress, loadResource, updateDesc}, setState] = useState({
    netProgress: 0,
    loadResource: false,
    updateDesc: '',
  });

  useEffect(() => {
    const startUp = new StartUp({
      setState: (change) => setState((state) => ({...state, ...change})),
      pushToken: () => store.getState().user.fcmToken,
    });
    void startUp.start();
  }, []);

  return (
    <View style={[styles.screen, {backgroundColor: colours.background}]}>
      <AppStatusBar light />
      {!isAndroid && (
        <Picture source={getImgByName(isVESPRA() ? 'splash_nimvespra' : 'splash')} resizeMode="cover" style={StyleSheet.absoluteFill} />
      )}
      {loadResource && (
        <View style={styles.content}>
          {netProgress > 0 && (
            <>
              <Text style={styles.percent}>{`${Math.round(netProgress * 100)}%`}</Text>
              <View
                role="progressbar"
                aria-valuenow={Math.round(netProgress * 100)}
                style={[styles.bar, {backgroundColor: colours.primary}]}>
                <View
                  style={[styles.filled, {backgroundColor: colours.updateProgressBarColor, width: `${netProgress * 100}%`}]}
                />
              </View>
            </>
          )}
          <Text style={styles.description}>{updateDesc}</Text>
        </View>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  screen: {flex: 1, justifyContent: 'flex-end'},
  content: {marginBottom: 112, alignItems: 'center', paddingHorizontal: 30},
  percent: {color: '#fff', fontWeight: 'bold', fontSize: 14},
  bar: {height: 14, borderRadius: 7, marginTop: 12, alignSelf: 'stretch', overflow: 'hidden'},
  filled: {height: 14, borderRadius: 7},
  description: {color: '#fff', fontSize: 16, marginTop: 12, textAlign: 'center'},
});

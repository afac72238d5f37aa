/*
 * Draws the launch screen while a StartUp object does the actual work of launching. StartUp
 * reports back through a callback that changes this component's state, and the state decides
 * whether only the mark and name appear or the download details as well.
 */
import {useEffect, useState} from 'react';
import {StyleSheet, View} from 'react-native';

import {EDITION_CFG} from '../core/config';
import {store} from '../core/store/store';
import {AppStatusBar} from '../platform/statusBar';
import {getImgByName} from '../ui/images/getImgByName';
import {Picture} from '../ui/images/Picture';
import {Text} from '../ui/Text';
import {useColours} from '../ui/theme/useColours';
import {StartUp} from './StartUp';

/** The screen of every launch. It shows the edition's mark, and the download of a hot update. */
export function AppUpdateView() {
  const colours = useColours();
  // Progress is a fraction from 0 to 1: 0.426 is written as 43% and fills 42.6% of the bar. At 0
  // the bar and percentage stay hidden, though the description can already show once loadResource
  // is true.
  const [{netProgress, loadResource, updateDesc}, setState] = useState({
    netProgress: 0,
    loadResource: false,
    updateDesc: '',
  });

  // The empty dependency list starts the launch once per mount; a redraw for new progress must not
  // start it again.
  useEffect(() => {
    // StartUp may send just the fields that change, as they are merged into the latest state: a
    // new netProgress leaves updateDesc alone. The push token is passed as a function, so it is
    // read from the store when asked for, not when the screen mounts.
    const startUp = new StartUp({
      setState: (change) => setState((state) => ({...state, ...change})),
      pushToken: () => store.getState().user.fcmToken,
    });
    void startUp.start();
  }, []);

  return (
    <View style={styles.screen}>
      <AppStatusBar light />
      <View style={styles.splash}>
        <Picture source={getImgByName('icon')} style={styles.mark} />
        <Text style={styles.name}>{EDITION_CFG.DISPLAY_NAME}</Text>
      </View>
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
                  style={[
                    styles.filled,
                    {backgroundColor: colours.updateProgressBarColor, width: `${netProgress * 100}%`},
                  ]}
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
  // The colour of the launch window in every theme: the texts on it are white.
  screen: {flex: 1, justifyContent: 'flex-end', backgroundColor: '#1f2630'},
  splash: {...StyleSheet.absoluteFill, alignItems: 'center', justifyContent: 'center', gap: 16},
  mark: {width: 88, height: 88},
  name: {color: '#fff', fontSize: 22, fontWeight: 'bold'},
  content: {marginBottom: 112, alignItems: 'center', paddingHorizontal: 30},
  percent: {color: '#fff', fontWeight: 'bold', fontSize: 14},
  bar: {height: 14, borderRadius: 7, marginTop: 12, alignSelf: 'stretch', overflow: 'hidden'},
  filled: {height: 14, borderRadius: 7},
  description: {color: '#fff', fontSize: 16, marginTop: 12, textAlign: 'center'},
});

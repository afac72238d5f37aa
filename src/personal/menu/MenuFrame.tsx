/*
 * Gives both forms of the menu their ground and their top bar. MenuFrame fills its host and keeps
 * its children inside the safe area; MenuBar, placed within it, passes a back press to its caller
 * but changes the theme itself through switchTheme.
 */
import type {ReactNode} from 'react';
import {StyleSheet, View} from 'react-native';

import {isNIMBRA} from '../../core/config';
import {LANAGER_STR} from '../../i18n/lookup';
import {useSafeAreaInsets} from '../../platform/safeArea';
import {SvgImg} from '../../ui/images/SvgImg';
import {Touchable} from '../../ui/kit/Touchable';
import {useColours} from '../../ui/theme/useColours';
import {switchTheme} from '../settings/themeChoice';

/** The menu's ground: as large as its host, clear of the upper edge. */
export function MenuFrame({children}: {children: ReactNode}) {
  const {background} = useColours();
  // Both insets become padding, not margin, so the background colour also covers the strips they
  // keep free.
  const {top, bottom} = useSafeAreaInsets();
  return (
    <View style={[styles.frame, {backgroundColor: background, paddingTop: top, paddingBottom: bottom}]}>
      {children}
    </View>
  );
}

/** The way back, and the switch of the theme in the edition that has two. */
export function MenuBar({onClose}: {onClose: () => void}) {
  // The back area takes all the width that is left: on a bar 360 wide it gets 308 beside the 52 of
  // the theme switch, and the full 360 without it.
  return (
    <View style={styles.bar}>
      <Touchable aria-label={LANAGER_STR('common_back')} onPress={onClose} style={styles.back}>
        <SvgImg source="goback" style={styles.icon} />
      </Touchable>
      {isNIMBRA() && (
        <Touchable aria-label={LANAGER_STR('mode_appearance')} onPress={switchTheme} style={styles.theme}>
          <SvgImg source="mode_switcher" style={styles.icon} />
        </Touchable>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  frame: {flex: 1, alignSelf: 'stretch'},
  bar: {height: 52, flexDirection: 'row'},
  back: {flex: 1, justifyContent: 'center', paddingLeft: 16},
  theme: {width: 52, alignItems: 'center', justifyContent: 'center'},
  icon: {width: 20, height: 20},
});

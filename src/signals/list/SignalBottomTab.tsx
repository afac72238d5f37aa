/*
 * Draws its own header, with the title and SignalButtons, above the same list that the stacked
 * screen MySignal uses. The list loads when the tab comes to be shown, while the market prices are
 * asked for here, apart from the list.
 */
import {useEffect} from 'react';
import {StyleSheet, View} from 'react-native';

import {Common} from '../../core/helpers/Common';
import {ownExchange} from '../../core/helpers/userExchange';
import {useAppSelector} from '../../core/store/hooks';
import {getApi} from '../../core/store/slices/user';
import {LANAGER_STR} from '../../i18n/lookup';
import {useSafeAreaInsets} from '../../platform/safeArea';
import type {ScreenProps} from '../../ui/navigationTypes';
import {useFocused, useShown, useTabBack} from '../../ui/screenState';
import {Text} from '../../ui/Text';
import {useColours} from '../../ui/theme/useColours';
import {get_v2_nas_auth_market_prices} from '../signalLoaders';
import {MyIndicatorSignal} from './MyIndicatorSignal';
import {SignalButtons} from './SignalButtons';

/** The Signals tab: the user's signals under a header of its own. */
export default function SignalBottomTab({navigation}: ScreenProps<'Signal'>) {
  const colours = useColours();
  // The header is part of the screen's content, so the screen itself has to keep it below the
  // status bar or notch.
  const {top} = useSafeAreaInsets();
  const api = useAppSelector(getApi);
  useTabBack(useFocused(navigation), 'SignalBottomTab', () => false);
  // The effect doesn't read `api`; it is listed so that a change of it runs the effect again and
  // asks ownExchange() anew, whose result React can't watch.
  useEffect(() => void get_v2_nas_auth_market_prices({exchange: ownExchange(), future: true}), [api]);
  return (
    <View style={[styles.screen, {paddingTop: top}]}>
      <View style={styles.header}>
        <Text role="heading" numberOfLines={1} style={[styles.title, {color: colours.lv1_title}]}>
          {LANAGER_STR('my_indicator')}
        </Text>
        <SignalButtons navigation={navigation} />
      </View>
      <MyIndicatorSignal isShown={useShown(navigation)} />
    </View>
  );
}

/**
 * The header's height is asked for once, when the module loads, and is not computed again on
 * render.
 */
const styles = StyleSheet.create({
  screen: {flex: 1},
  header: {
    height: Common.TAB_BAROPTIONS_HEIGHT(),
    flexDirection: 'row',
    alignItems: 'center',
    paddingStart: 16,
    paddingEnd: 6,
  },
  title: {flex: 1, fontSize: 18, fontWeight: 'bold'},
});

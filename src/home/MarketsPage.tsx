/*
 * Shows the market tabs as pages that fill the screen, with one MarketsScene holding the chosen
 * tab and the state of loading. Swipes and taps go to the scene, which asks for prices and passes
 * them to the list on show through its ref. A notification can choose the tab by a navigation
 * parameter, which is used once and then cleared.
 */
import {useEffect, useMemo, useState} from 'react';
import {StyleSheet, View} from 'react-native';

import {onAccountChange} from '../core/accountGuard';
import {RouteName} from '../core/SetManager';
import type {MarketTab} from '../core/store/slices/home';
import {LANAGER_STR} from '../i18n/lookup';
import {MarketPricePage} from '../market/list/MarketPricePage';
import {OWN_ROW_TAPS} from '../market/list/priceTaps';
import {useSafeAreaInsets} from '../platform/safeArea';
import {useVisits} from '../ui/screenState';
import {TabPage} from '../ui/kit/TabPage';
import type {ScreenProps} from '../ui/navigationTypes';
import {useColours} from '../ui/theme/useColours';
import {useFinishWork} from '../ui/useFinishWork';
import {useWatched} from '../ui/Watched';
import {hasOwnPage, MarketTabPage} from './MarketTabPage';
import {MarketsScene} from './MarketsScene';
import {listsPrices, useMakets} from './marketTabs';
import {PricesLoading} from './PricesLoading';
import {useLauncher} from './useLauncher';

export default function Markets({navigation}: ScreenProps<'Markets'>) {
  const wanted = navigation.getParam('initialRouteName');
  // Effects of a child run before those of its parent, so MarketsPage has already selected the tab
  // when the parameter is cleared here.
  useEffect(() => {
    // Removed once it was followed, so that the next notification may ask for the same tab.
    if (wanted) navigation.setParams({initialRouteName: undefined});
  }, [wanted, navigation]);
  return <MarketsPage tabs={useMakets().data} wanted={wanted} navigation={navigation} />;
}

interface Props extends ScreenProps {
  /**
   * Must hold at least one tab, as the scene reads the key of the one on show without a check.
   */
  tabs: MarketTab[];
  /** The market tab that a notification asks for. */
  wanted?: string;
}

/** The Markets tab: the market tabs at full size. */
export function MarketsPage({tabs, wanted, navigation}: Props) {
  const colours = useColours();
  const {top} = useSafeAreaInsets();
  const [scene] = useState(() => new MarketsScene(tabs));
  const {_enterAtrInfo, openLauncher, popup} = useLauncher(navigation, RouteName.Markets);
  useFinishWork(navigation);
  // Stands before the selection below, so that a wanted tab is looked up in the newest list.
  useEffect(() => scene.updateDynamicTabs(tabs), [scene, tabs]);
  // Without a wanted tab, or with an unknown one, findIndex gives -1, which select ignores. That
  // also covers the second run, after the parameter was cleared, so the chosen tab stays.
  useEffect(() => scene.select(scene.tabs.findIndex(({key}) => key === wanted)), [scene, wanted]);
  // onAccountChange gives the function that stops it, which the effect returns as its cleanup.
  useEffect(() => onAccountChange(scene.forgetPrices), [scene]);
  useEffect(() => () => scene.dispose(), [scene]);
  useVisits(navigation, scene.visit);

  // The scene sets tabs and pageIndex before it tells its watchers, so the index fits the list.
  const routes = useWatched(scene, () => scene.tabs);
  const index = useWatched(scene, () => scene.pageIndex);
  const isLoading = useWatched(scene, () => scene.initLoading);
  const hasFailed = useWatched(scene, () => scene.hasFailed);
  // Stays the same object until the index or the tabs change, so other news from the scene, such
  // as the end of loading, doesn't give TabPage a new state.
  const navigationState = useMemo(
    () => ({index, routes: routes.map(({key, name}) => ({key, title: LANAGER_STR(name)}))}),
    [index, routes],
  );
  // The start of a swipe ends the wait of the tab that is left; the index that follows goes
  // through select, which begins the wait of the next one and asks for its prices. A failure is
  // held back on tabs that don't list prices.
  return (
    <View style={[styles.screen, {paddingTop: top, backgroundColor: colours.background}]}>
      <TabPage
        lazy
        animationEnabled={false}
        navigationState={navigationState}
        onIndexChange={(next) => scene.select(next)}
        onSwipeStart={() => scene.hideInitLoading(routes[index]!.key)}
        endAddPlusOffset={58}
        renderScene={({route: {key}}) =>
          hasOwnPage(key) ? (
            <MarketTabPage
              ref={scene.lists.ref(key)}
              pageType={key}
              isOnTop={key === routes[index]!.key}
              isScrollEnabled
              routeName={RouteName.Markets}
              navigation={navigation}
              openLauncher={openLauncher}
              initFinish={scene.hideInitLoading}
            />
          ) : (
            <MarketPricePage
              ref={scene.lists.ref(key)}
              pageType={key}
              isFuture
              isPreventingGoingBack
              navigation={navigation}
              onChoose={OWN_ROW_TAPS[key] ?? _enterAtrInfo}
              initFinish={scene.hideInitLoading}
            />
          )
        }
      />
      <PricesLoading
        isLoading={isLoading}
        hasFailed={hasFailed && listsPrices(routes[index]!.key)}
        onAskAgain={scene.askAgain}
        style={{top: top + LOADING_PLACE}}
      />
      {popup}
    </View>
  );
}

/** Under the tabs and the titles of the columns. */
const LOADING_PLACE = 140;

const styles = StyleSheet.create({
  screen: {flex: 1},
});

/*
 * Draws the home screen around one HomeScene, which holds the chosen tab, the sorting, the heights
 * and the scroll place. The components read it through useWatched and hand gestures back to it.
 * Header, tab bar and lists share a single scroller, and the lists don't scroll themselves, so the
 * scene turns each scroll event into the part of the list that is in sight. The tab bar is
 * separate from its pages: they report their position to the scene, and the bar reads it there.
 */
import {useCallback, useEffect, useMemo, useRef, useState} from 'react';
import {StyleSheet, View, type ScrollView} from 'react-native';

import {ExEventEmitter} from '../core/ExEventEmitter';
import {viewportWidth} from '../core/helpers/screen';
import {NIM_APPMODEL} from '../core/registry';
import {RouteName} from '../core/SetManager';
import type {MarketTab} from '../core/store/slices/home';
import {EVENT_CHANGE_EMAIL, EVENT_USER_INFO, Localization_Change} from '../core/tables/eventNames';
import {LANAGER_STR} from '../i18n/lookup';
import {HomeController} from '../market/prices/HomeController';
import {MarketPricePage} from '../market/list/MarketPricePage';
import {PriceHeadTitlePanel} from '../market/list/PriceHeadTitlePanel';
import {OWN_ROW_TAPS} from '../market/list/priceTaps';
import {enumMarketPriceSort} from '../market/list/sortKeys';
import {useSafeAreaInsets} from '../platform/safeArea';
import {useVisits} from '../ui/screenState';
import {TabPage, TabPageBar} from '../ui/kit/TabPage';
import {PullScrollView} from '../ui/lists/PullScrollView';
import type {ScreenNavigation, ScreenProps} from '../ui/navigationTypes';
import {useColours} from '../ui/theme/useColours';
import {useFinishWork} from '../ui/useFinishWork';
import {useScan} from '../ui/useScan';
import {useWatched} from '../ui/Watched';
import {HomeHeader} from './HomeHeader';
import {HomeScene, type PagePosition} from './HomeScene';
import {hasOwnPage, MarketTabPage} from './MarketTabPage';
import {listsPrices} from './marketTabs';
import {PricesLoading} from './PricesLoading';
import {SlideMenu} from './SlideMenu';
import {useLauncher, type Launcher} from './useLauncher';
import {refreshControl} from '../ui/lists/refreshControl';

/** The Home tab: what the app offers, and the market below it. All of it scrolls as one. */
export function HomeScreen({tabs, navigation}: ScreenProps & {tabs: MarketTab[]}) {
  const colours = useColours();
  const {top} = useSafeAreaInsets();
  // Made once and kept for the life of the screen. It needs at least one tab, as it reads the
  // first one at once; later choices of tabs reach it through updateDynamicTabs.
  const [scene] = useState(() => new HomeScene(tabs));
  const [isMenuOpen, setMenuOpen] = useState(false);
  const launcher = useLauncher(navigation, RouteName.Home);
  const {__scan, spinner} = useScan(navigation);
  // Stands before useVisits because opening sets up the controller that a visit loads with, and
  // effects run in the order of their hooks.
  useScene(scene);
  useVisits(navigation, scene.visit);
  useFinishWork(navigation);
  useEffect(() => scene.updateDynamicTabs(tabs), [scene, tabs]);

  const guideStep = useWatched(scene, HomeController.checkGuideStep);
  const headerHeight = scene.controller.getCollapsableBarHeight(guideStep);
  // The scene subtracts this height from the scroll place to find where the list stands, so it has
  // to match the height given to HomeHeader. With a header of 300, a scroll of 3000 means 2700
  // into the list.
  useEffect(() => scene.setHeights({header: headerHeight}), [scene, headerHeight]);

  const scroller = useRef<ScrollView>(null);
  // Until this has run, scrollTo in the scene is an empty function. The jump isn't animated, so
  // another list or order is at its beginning at once.
  useEffect(() => {
    scene.scrollTo = (y) => scroller.current?.scrollTo({y, animated: false});
  }, [scene]);
  const refreshing = useWatched(scene, () => scene.state.refreshing);

  // The sticky index 1 counts the children of the scroller from 0 and means MarketBar. A child put
  // before it would stick in its place.
  return (
    <View style={[styles.screen, {paddingTop: top, backgroundColor: colours.background}]}>
      <PullScrollView
        ref={scroller}
        stickyHeaderIndices={[1]}
        scrollEventThrottle={16}
        onScroll={({nativeEvent}) => scene.scrolled(nativeEvent.contentOffset.y)}
        onLayout={({nativeEvent}) => scene.setHeights({view: nativeEvent.layout.height})}
        refreshControl={refreshControl(colours, {refreshing, onRefresh: () => scene.controller.refreshData()})}>
        <HomeHeader
          scene={scene}
          height={headerHeight}
          guideStep={guideStep}
          onOpenMenu={() => setMenuOpen(true)}
          onScan={__scan}
        />
        <MarketBar scene={scene} />
        <MarketLists scene={scene} navigation={navigation} launcher={launcher} />
      </PullScrollView>
      {spinner}
      {launcher.popup}
      <SlideMenu navigation={navigation} isOpen={isMenuOpen} onClose={() => setMenuOpen(false)} />
    </View>
  );
}

/**
 * Keeps the scene open while the screen is mounted, and turns events of the app into loads or new
 * draws.
 */
function useScene(scene: HomeScene): void {
  useEffect(() => {
    const close = scene.open();
    const subscriptions = [
      ExEventEmitter.addListener(Localization_Change, () => scene.controller.loadData()),
      ExEventEmitter.addListener(EVENT_USER_INFO, scene.changed),
      ExEventEmitter.addListener(EVENT_CHANGE_EMAIL, (unread: number) => {
        // The count lives outside the scene, so it is stored first; the watchers called by changed
        // then read the new number.
        NIM_APPMODEL.InfoModelState.sumUnRead = unread;
        scene.changed();
      }),
    ];
    // The listeners go first, as they use the controller that close disposes of.
    return () => {
      subscriptions.forEach((subscription) => subscription.remove());
      close();
    };
  }, [scene]);
}

/** The titles of the market tabs, and of the columns under them. They stay in sight. */
function MarketBar({scene}: {scene: HomeScene}) {
  const colours = useColours();
  // The scene replaces routes and tabIndex in one change, so that the index fits the list it is
  // used with below.
  const routes = useWatched(scene, () => scene.state.routes);
  const index = useWatched(scene, () => scene.state.tabIndex);
  const sortType = useWatched(scene, () => scene.sortTypeid);
  const height = useWatched(scene, () => scene.state.tabBarHeight);
  // Comes from the pages in MarketLists, by way of Follow and scene.follow. This is how the bar
  // moves along with a swipe although it isn't inside TabPage.
  const position = useWatched(scene, () => scene.position);
  return (
    <View style={{height, backgroundColor: colours.background}}>
      <TabPageBar
        navigationState={{index, routes: titled(routes)}}
        position={position}
        layout={LAYOUT}
        jumpTo={(key) => scene.select(routes.findIndex((tab) => tab.key === key))}
      />
      <PriceHeadTitlePanel pageType={routes[index]!.key} sortType={sortType} sortFun={scene.sort} />
    </View>
  );
}

/** Tells the place of the pages, which moves with the finger. */
function Follow({position, onChange}: {position: PagePosition; onChange: (position: PagePosition) => void}) {
  // Reports after drawing, because the scene then calls its watchers, and a component must not
  // update others while it is drawn itself. It runs again when the position object is replaced,
  // not for each step of the finger.
  useEffect(() => onChange(position), [position, onChange]);
  return null;
}

const LAYOUT = {width: viewportWidth, height: 0};
/**
 * Looks the names up at each call, so a new draw shows them in the present language.
 */
const titled = (tabs: readonly MarketTab[]) => tabs.map(({key, name}) => ({key, title: LANAGER_STR(name)}));

interface MarketListsProps {
  scene: HomeScene;
  navigation: ScreenNavigation;
  launcher: Launcher;
}

function MarketLists({scene, navigation, launcher}: MarketListsProps) {
  const routes = useWatched(scene, () => scene.state.routes);
  const index = useWatched(scene, () => scene.state.tabIndex);
  // Follows the rows of the tab on show, but is at least the view less the tab bar. The lists
  // don't scroll, so this height decides how far the screen can.
  const height = useWatched(scene, () => scene.pageHeight);
  // The orders of all tabs are needed, since neighbouring pages are drawn too and each takes its
  // own.
  const sortTypes = useWatched(scene, () => scene.state.sortTypes);
  const isLoading = useWatched(scene, () => scene.state.initLoading);
  const hasFailed = useWatched(scene, () => scene.state.hasFailed);
  // Pushes the neighbours down by what is hidden of the list on show. Scrolled to 3000 under a
  // header of 300, they begin at 2700 and so appear from their first row.
  const neighboursTop = useWatched(scene, () => scene.state.neighboursTop);
  // Keeps its identity between draws. MarketTabPage has it among the dependencies of an effect,
  // which would otherwise run again at every draw.
  const finishInit = useCallback((tab: string) => scene.controller.hideInitLoading(tab), [scene]);
  const navigationState = useMemo(() => ({index, routes}), [index, routes]);
  return (
    <View style={{height}}>
      <TabPage
        lazy
        animationEnabled={false}
        navigationState={navigationState}
        initialLayout={LAYOUT}
        // The bar stands above, where it sticks. It only needs to know how far the pages have moved.
        renderTabBar={({position}) => <Follow position={position} onChange={scene.follow} />}
        onSwipeStart={scene.alignNeighbours}
        onIndexChange={(next) => scene.select(next)}
        renderScene={({route: {key}}) => (
          <View style={key !== routes[index]!.key && {paddingTop: neighboursTop}}>
            {hasOwnPage(key) ? (
              <MarketTabPage
                ref={scene.lists.ref(key)}
                pageType={key}
                isOnTop={key === routes[index]!.key}
                isScrollEnabled={false}
                sortType={sortTypes[key] ?? enumMarketPriceSort.InitValue}
                routeName={RouteName.Home}
                navigation={navigation}
                openLauncher={launcher.openLauncher}
                initFinish={finishInit}
                onLayout={scene.updateTabContentHeight}
              />
            ) : (
              <MarketPricePage
                ref={scene.lists.ref(key)}
                pageType={key}
                isFuture
                isNoRenderHeader
                isScrollEnabled={false}
                initialTop={key === routes[index]!.key ? scene.listTop : 0}
                isPreventingGoingBack
                sortType={sortTypes[key] ?? null}
                navigation={navigation}
                onChoose={OWN_ROW_TAPS[key] ?? launcher._enterAtrInfo}
                initFinish={finishInit}
                onLayout={scene.updateTabContentHeight}
              />
            )}
          </View>
        )}
      />
      <PricesLoading
        isLoading={isLoading}
        hasFailed={hasFailed && listsPrices(routes[index]!.key)}
        onAskAgain={() => scene.controller.getPricesService()}
        style={styles.loading}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  screen: {flex: 1},
  loading: {top: 56},
});

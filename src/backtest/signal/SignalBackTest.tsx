/*
 * Puts together the screen of a signal's back-test: the pair menu, the two tabs and the cover
 * shown during a run. One controller, made from the route's parameters, holds the settings and the
 * result; the components here watch it and call its methods. Choosing a pair goes from the
 * overview through `choose` to the menu, and from there to the controller. A tap on an order in
 * the chart leads to the second tab, with the list opened at that order.
 */
import {useEffect, useRef, useState} from 'react';
import {StyleSheet, View} from 'react-native';

import {LANAGER_STR} from '../../i18n/lookup';
import {SlideSymbolsMenu, type SlideSymbolsHandle} from '../../market/choosers/SlideSymbolsMenu';
import {COUNTDOWN_TYPE, CountDownModal} from '../../signals/backTest/CountDownModal';
import {genIndicatorNames} from '../../signals/indicatorNames';
import {getImgThemeName} from '../../ui/images/getImgByName';
import {Picture} from '../../ui/images/Picture';
import {SvgImg} from '../../ui/images/SvgImg';
import {HeaderIcon} from '../../ui/kit/HeaderIcon';
import {TabPage, TabPageBar} from '../../ui/kit/TabPage';
import {Touchable} from '../../ui/kit/Touchable';
import type {ScreenProps} from '../../ui/navigationTypes';
import {useFocused} from '../../ui/screenState';
import {useColours} from '../../ui/theme/useColours';
import {useWatched} from '../../ui/Watched';
import {BackTestOrder, type OrderListHandle} from './BackTestOrder';
import {BackTestOverview} from './BackTestOverview';
import {SignalBackTestController} from './SignalBackTestController';

/**
 * The order counts: the code below takes index 0 for the overview and 1 for the orders.
 */
const TABS = [
  {key: 'Overview', label: 'backtest_overview'},
  {key: 'Order', label: 'backtest_order'},
] as const;

const ANALYSIS_COUNT = 9;

/** The result of a signal's back-test, which can be run again with other settings. */
export default function SignalBackTest({navigation}: ScreenProps<'SignalBackTest'>) {
  const {background} = useColours();
  // The initialiser runs once, so a single controller lives as long as the screen and keeps its
  // settings through renders. Parameters that change later aren't taken up.
  const [test] = useState(
    () =>
      new SignalBackTestController({
        info: navigation.getParam('info'),
        entryFactorIds: navigation.getParam('entryFactorIds'),
        callBack: navigation.getParam('callBack'),
        quantityFor: navigation.getParam('quantityFor'),
      }),
  );
  // open returns its own counterpart, which the effect uses as cleanup: when the screen goes, a
  // running analysis is ended and late answers are dropped. Opening again makes the same
  // controller usable once more.
  useEffect(() => test.open(), [test]);
  const menu = useRef<SlideSymbolsHandle>(null);
  const isFocused = useFocused(navigation);

  const symbol = useWatched(test, () => test.symbol);
  // With hidden parameters the indicators stay out of the title, just as the period stays hidden
  // in the overview.
  const names = test.entryFactorIds && !test.isHideParams ? ` (${genIndicatorNames(test.entryFactorIds)})` : '';
  const title = `${LANAGER_STR('common_backTest')} ${symbol.replace('USDT', '')}${names}`;
  // Runs again when the title changes, so the header follows a newly chosen pair.
  useEffect(() => {
    const openGuide = () => navigation.navigate('MyAgencyRules', {content: LANAGER_STR('backtest_signal_readme_desc')});
    navigation.setOptions({
      title,
      backgroundColor: background,
      headerRight: <HeaderIcon icon="description" label="common_title_sweet_label" onPress={openGuide} />,
    });
  }, [navigation, title, background]);

  return (
    <View style={[styles.screen, {backgroundColor: background}]}>
      <SlideSymbolsMenu
        ref={menu}
        navigation={navigation}
        kind={navigation.getParam('kind')}
        selectedSymbol={symbol}
        isHidden={!isFocused}
        onMenuItemSelected={test.onMenuItemSelected}
      />
      <Tabs test={test} choose={() => menu.current?.__choose()} />
      <CountDown test={test} />
    </View>
  );
}

function Tabs({test, choose}: {test: SignalBackTestController; choose: () => void}) {
  const colours = useColours();
  const [index, setIndex] = useState(0);
  // Null until the order tab is first created, since the tabs are lazy. Hence the optional calls
  // below.
  const orders = useRef<OrderListHandle>(null);
  /** The order at which the list opens, when a tap on the chart is what creates it. */
  const [firstOrder, setFirstOrder] = useState(-1);

  const change = (next: number) => {
    // Going back to the overview hands the list -1, the value that firstOrder has before an order
    // is tapped.
    if (next === 0) orders.current?.orderClickJumpTo(-1);
    setIndex(next);
  };
  // Serves two cases. If the list doesn't exist yet, the call through the ref does nothing and the
  // list is created with firstOrder. If it does, the call moves it. The index is set directly, as
  // `change` deals with the return to the overview.
  const orderClick = (order: number) => {
    setFirstOrder(order);
    setIndex(1);
    orders.current?.orderClickJumpTo(order);
  };
  return (
    <TabPage
      lazy
      // Within the chart a swipe moves its window.
      swipeEnabled={false}
      navigationState={{index, routes: TABS.map(({key, label}) => ({key, title: LANAGER_STR(label)}))}}
      onIndexChange={change}
      renderTabBar={(bar) => (
        <View style={styles.bar}>
          <View style={styles.tabs}>
            <TabPageBar {...bar} tabBarProp={{activeColor: colours.primary}} />
          </View>
          {index === 0 && <Actions test={test} />}
        </View>
      )}
      renderScene={({route}) =>
        route.key === 'Overview' ? (
          <BackTestOverview test={test} choose={choose} orderClick={orderClick} isShown={index === 0} />
        ) : (
          <BackTestOrder ref={orders} test={test} firstOrder={firstOrder} />
        )
      }
    />
  );
}

/**
 * Left and right are half of the gap of 16 between the two icons: 8 + 8 = 16, so their touch areas
 * meet without overlapping. A smaller gap needs smaller values here.
 */
const SLOP = {top: 10, bottom: 10, left: 8, right: 8};

/**
 * Neither promise is awaited. The controller reports by toast or through its watched state, and
 * refuses an analysis while the shown settings are untested.
 */
function Actions({test}: {test: SignalBackTestController}) {
  return (
    <View style={styles.actions}>
      <Touchable hitSlop={SLOP} aria-label={LANAGER_STR('common_backTest')} onPress={() => void test.onBackTest()}>
        <SvgImg source="signal_backtest_square" style={styles.run} />
      </Touchable>
      <Touchable hitSlop={SLOP} aria-label={LANAGER_STR('backtest_ai_analysis')} onPress={() => void test.onAIAnazay()}>
        <Picture source={getImgThemeName('ai_analysis', 'dark')} style={styles.analyse} />
      </Touchable>
    </View>
  );
}

function CountDown({test}: {test: SignalBackTestController}) {
  // The controller sets the kind before it calls showLoading on the modal.
  const kind = useWatched(test, () => test.countDownType);
  // An analysis passes its own count of 9; a back-test passes undefined and leaves the number to
  // the modal.
  const delayNum = kind === COUNTDOWN_TYPE.ANALISIS_AI ? ANALYSIS_COUNT : undefined;
  // The ref belongs to the controller, which shows and hides the modal through it. `cancel` is an
  // arrow property, so it can be handed over without binding.
  return (
    <CountDownModal ref={test.countDown} kind={kind} delayNum={delayNum} callBack={test.cancel} onBack={test.cancel} />
  );
}

const styles = StyleSheet.create({
  screen: {flex: 1},
  bar: {flexDirection: 'row', alignItems: 'center'},
  tabs: {flex: 1},
  actions: {flexDirection: 'row', alignItems: 'center', gap: 16, paddingEnd: 16},
  run: {width: 25, height: 25},
  analyse: {width: 28, height: 28},
});

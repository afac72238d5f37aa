/*
 * Shows a trend back-test in two tabs, overview and orders, under a header with the guide and the
 * explanations. Both tabs and the pair menu work on one TrendTest, which is made once per screen,
 * so a new run started in the overview also changes the list of orders. The menu lies outside the
 * tabs; the overview opens it through a ref, and the chosen pair goes straight to the test.
 */
import {useEffect, useRef, useState} from 'react';
import {StyleSheet, View} from 'react-native';

import {isVESPRA} from '../../core/config';
import {NIM_COMMONMANAGER} from '../../core/registry';
import {LANAGER_STR} from '../../i18n/lookup';
import {strategyName} from '../../i18n/names';
import {SlideSymbolsMenu, type SlideSymbolsHandle} from '../../market/choosers/SlideSymbolsMenu';
import type {VOStrategy} from '../../model/VOStrategy';
import {HeaderIcon} from '../../ui/kit/HeaderIcon';
import {TabPage} from '../../ui/kit/TabPage';
import type {ScreenProps} from '../../ui/navigationTypes';
import {openGuidePage} from '../../ui/openGuidePage';
import {useFocused} from '../../ui/screenState';
import {useColours} from '../../ui/theme/useColours';
import {useBackWithout} from '../../ui/useBackWithout';
import {useWatched} from '../../ui/Watched';
import {BackTestOrder} from './BackTestOrder';
import {BackTestOverview} from './BackTestOverview';
import {TrendTest} from './TrendTest';

/**
 * The labels are text keys that are looked up at each draw. renderScene compares with 'Overview'
 * only, so a further tab would show the orders until it gets a branch of its own.
 */
const TABS = [
  {key: 'Overview', label: 'backtest_overview'},
  {key: 'Order', label: 'backtest_order'},
] as const;

/** How to read a back-test. Nimvespra's menu has no entry for the exchange's fees. */
const readme = () => LANAGER_STR('backtest_readme_desc', isVESPRA() ? '' : LANAGER_STR('backtest_readme_fee_rate'));

/** The result of a trend strategy's back-test, which can be run again with other settings. */
export default function TrandingViewBackTest({navigation}: ScreenProps<'TrandingViewBackTest'>) {
  const info = navigation.getParam('info');
  useBackWithout(info, navigation);
  // Result is mounted only with a strategy, so its hooks can rely on one being there.
  return info ? <Result navigation={navigation} info={info} /> : null;
}

function Result({navigation, info}: ScreenProps<'TrandingViewBackTest'> & {info: VOStrategy}) {
  const {background, primary} = useColours();
  // The initialiser runs once, so later draws keep the same test along with its result and
  // settings. Route parameters that change afterwards are not taken over.
  const [test] = useState(() => new TrendTest(info, navigation.getParam('backTestParms')));
  // Whatever open returns becomes the effect's clean-up, which React runs when the screen goes
  // away.
  useEffect(() => test.open(), [test]);
  const symbol = useWatched(test, () => test.symbolName);
  const menu = useRef<SlideSymbolsHandle>(null);
  const isFocused = useFocused(navigation);
  const [index, setIndex] = useState(0);

  const {kind, kindId} = test.info;
  // The header belongs to the navigator and is set in an effect, again whenever the strategy's
  // kindId or the background changes. The readme text is put together only at the tap.
  useEffect(() => {
    const openTutorial = () =>
      openGuidePage('trade_strategy_help', NIM_COMMONMANAGER.getStrategyGuideURL(Number(kindId)));
    const openReadme = () => navigation.navigate('MyAgencyRules', {content: readme()});
    navigation.setOptions({
      title: strategyName(kindId),
      backgroundColor: background,
      headerRight: (
        <View style={styles.icons}>
          <HeaderIcon icon="tutorial" label="trade_strategy_help" onPress={openTutorial} />
          <HeaderIcon icon="description" label="common_title_sweet_label" onPress={openReadme} />
        </View>
      ),
    });
  }, [navigation, kindId, background]);

  // The menu is given pairs without a slash: BTC/USDT becomes BTCUSDT, and a name without one
  // stays as it is. It is hidden while another screen has the focus. With lazy, the orders are not
  // drawn before their tab is first opened.
  return (
    <View style={[styles.screen, {backgroundColor: background}]}>
      <SlideSymbolsMenu
        ref={menu}
        navigation={navigation}
        kind={kind}
        selectedSymbol={symbol.replace('/USDT', 'USDT')}
        isHidden={!isFocused}
        onMenuItemSelected={(chosen) => void test.onMenuItemSelected(chosen)}
      />
      <TabPage
        lazy
        // Within the chart a swipe moves its window.
        swipeEnabled={false}
        navigationState={{index, routes: TABS.map(({key, label}) => ({key, title: LANAGER_STR(label)}))}}
        onIndexChange={setIndex}
        tabBarProp={{activeColor: primary}}
        renderScene={({route}) =>
          route.key === 'Overview' ? (
            <BackTestOverview test={test} choose={() => menu.current?.__choose()} />
          ) : (
            <BackTestOrder test={test} />
          )
        }
      />
    </View>
  );
}

const styles = StyleSheet.create({
  screen: {flex: 1},
  icons: {flexDirection: 'row'},
});

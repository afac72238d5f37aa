import {useCallback, useEffect, useState} from 'react';
import {StyleSheet, View} from 'react-native';

import {TradeRobotPage} from '../bots/catalogue/TradeRobotPage';
import {followKey} from '../bots/keyCheck';
import {onAccountChange} from '../core/accountGuard';
import type {PlainRoute} from '../core/routeParams';
import {LANAGER_STR} from '../i18n/lookup';
import {showLoginRegisterPanel} from '../ui/panels/showLoginRegisterPanel';
import {useWatched} from '../ui/Watched';
import {Common} from '../core/helpers/Common';
import {knownUser} from '../core/helpers/userExchange';
import {rootNavigate} from '../core/navigation';
import {NIM_APPMODEL, NIM_COMMONMANAGER} from '../core/registry';
import {RouteName} from '../core/SetManager';
import {TradeStatus} from '../core/tables/enums';
import {WebInterfaceManager} from '../net/WebInterfaceManager';
import {useSafeAreaInsets} from '../platform/safeArea';
import {TabPage} from '../ui/kit/TabPage';
import type {ScreenNavigation, ScreenProps} from '../ui/navigationTypes';
import {useColours} from '../ui/theme/useColours';
import {useFinishWork} from '../ui/useFinishWork';
import {useLatest} from '../ui/useLatest';
import {useScan} from '../ui/useScan';
import {CornerButton, FilterButton} from '../ui/kit/CornerButton';
import {TradeLog} from './log/TradeLog';
import {TradeStrategyLogPage} from './log/TradeStrategyLogPage';
import {useFocused, useShown, useTabBack} from '../ui/screenState';
import {TradeSpotController} from './TradeSpotController';
import {TradeStrategyRuningPage} from './TradeStrategyRuningPage';

const {STRATEGY_ROBOT, STRATEGY_RUNNING, STRATEGY_LOG} = TradeStatus;
const PAGES: TradeStatus[] = [STRATEGY_ROBOT, STRATEGY_RUNNING, STRATEGY_LOG];

/** The Trades tab: the strategies that bots are made from, the running bots, and what they traded. */
export default function TradeView({navigation}: ScreenProps<'Trades'>) {
  const colours = useColours();
  const {top} = useSafeAreaInsets();
  const isFocused = useFocused(navigation);
  const [list] = useState(() => new TradeSpotController());
  const [log] = useState(() => new TradeLog());
  const [page, setPage] = useTopTab(navigation, isFocused);
  const [isFilterOpen, setFilterOpen] = useState(false);
  const closeFilter = useCallback(() => setFilterOpen(false), []);
  useEffect(() => list.connect(), [list]);
  useEffect(() => onAccountChange(log.__logout), [log]);
  const count = useWatched(list, () => list.listTradeSpot.length);
  const {__scan, spinner} = useScan(navigation);
  useAssets(useShown(navigation), page);
  useFinishWork(navigation);

  const shows = (name: string) => isFocused && page === name;
  useBindingCheck(shows(STRATEGY_RUNNING));
  if (isFilterOpen && !shows(STRATEGY_LOG)) setFilterOpen(false);
  useTabBack(shows(STRATEGY_ROBOT), 'TradeView', () => false);
  useTabBack(shows(STRATEGY_LOG), 'TradeStrategyLogPage', () => {
    setFilterOpen(false);
    return isFilterOpen;
  });
  const toggleFilter = () => setFilterOpen((isOpen) => !isOpen);

  const labels: Record<string, string> = {
    [STRATEGY_ROBOT]: LANAGER_STR('trade_bot_strategy'),
    [STRATEGY_RUNNING]: LANAGER_STR('trade_bot_name') + (count > 0 ? `(${count})` : ''),
    [STRATEGY_LOG]: LANAGER_STR('info_log'),
  };
  return (
    <View style={[styles.screen, {paddingTop: top, backgroundColor: colours.background}]}>
      <TabPage
        lazy
        // A screen that covers the tab keeps the keyboard that it opened.
        keyboardDismissMode="none"
        // A pan over the open filter closes it, and turns no page.
        swipeEnabled={!isFilterOpen}
        navigationState={{index: PAGES.indexOf(page), routes: PAGES.map((key) => ({key, title: labels[key]}))}}
        onIndexChange={(index) => setPage(PAGES[index]!)}
        endAddPlusOffset={page === STRATEGY_RUNNING ? 96 : 52}
        renderScene={({route}) => {
          if (route.key === STRATEGY_RUNNING)
            return <TradeStrategyRuningPage list={list} isFocused={shows(STRATEGY_RUNNING)} />;
          if (route.key === STRATEGY_ROBOT)
            return <TradeRobotPage navigation={navigation} isOnTop={page === STRATEGY_ROBOT} />;
          return (
            <TradeStrategyLogPage
              log={log}
              isFocused={shows(STRATEGY_LOG)}
              isFilterOpen={isFilterOpen}
              onCloseFilter={closeFilter}
            />
          );
        }}
      />
      <View style={[styles.corner, {top, backgroundColor: colours.background}]}>
        <CornerButtons page={page} onFilter={toggleFilter} onScan={__scan} />
      </View>
      {spinner}
    </View>
  );
}

/** The page on top: people with bots see them first, and other screens may ask for one by its name. */
function useTopTab(navigation: ScreenNavigation<'Trades'>, isFocused: boolean) {
  const wanted = navigation.getParam('initialRouteName');
  const [page, setPage] = useState(() => {
    const first = wanted ?? navigation.getParam('tab');
    if (first && PAGES.includes(first)) return first;
    // As the start page the tab opens before the stored session is answered: the saved record knows of the bots.
    return (knownUser()?.robots ?? 0) > 0 ? STRATEGY_RUNNING : STRATEGY_ROBOT;
  });
  const [taken, setTaken] = useState(wanted);
  if (wanted !== taken) {
    setTaken(wanted);
    if (wanted && PAGES.includes(wanted)) setPage(wanted);
  }
  // Once followed, the wish is gone: the next one may be for the same page.
  useEffect(() => {
    if (isFocused && wanted) navigation.setParams({initialRouteName: undefined});
  }, [isFocused, wanted, navigation]);
  return [page, setPage] as const;
}

/** The forms that open from here reckon with the user's funds. The list of bots asks for them by itself. */
function useAssets(isShown: boolean, page: string): void {
  const latest = useLatest(page);
  useEffect(() => {
    if (isShown && latest.current !== STRATEGY_RUNNING) void WebInterfaceManager.getAssets();
  }, [isShown, latest]);
}

/** People who come to their bots learn whether these rest because of a refused exchange key. */
function useBindingCheck(isShown: boolean): void {
  useEffect(() => {
    if (!isShown) return undefined;
    const isFromOtherTab = NIM_COMMONMANAGER.lastRouteName !== '';
    NIM_COMMONMANAGER.lastRouteName = '';
    return followKey(isFromOtherTab);
  }, [isShown]);
}

interface CornerButtonsProps {
  page: string;
  onFilter: () => void;
  onScan: () => void;
}

/** What belongs to the page on top. Visitors are asked to sign in first. */
function CornerButtons({page, onFilter, onScan}: CornerButtonsProps) {
  const open = (route: PlainRoute) => () => {
    if (NIM_APPMODEL.isLogin) rootNavigate(route);
    else void showLoginRegisterPanel(route);
  };
  if (page === STRATEGY_RUNNING) {
    return (
      <>
        <CornerButton icon="Income_statistics" label="home_income_statistics" onPress={open('ProfitLossLog')} />
        <CornerButton icon="strategy" size={24} label="trade_history_withedraw" onPress={open('HistroyRobots')} />
      </>
    );
  }
  if (page === STRATEGY_LOG) {
    return (
      <FilterButton
        onPress={() => (NIM_APPMODEL.isLogin ? onFilter() : void showLoginRegisterPanel(RouteName.Trades, onFilter))}
      />
    );
  }
  return <CornerButton icon="withdraw_scan_share" label="my_scan_name" onPress={onScan} />;
}

const styles = StyleSheet.create({
  screen: {flex: 1},
  // Tabs that are too long for the bar scroll beneath it.
  corner: {
    position: 'absolute',
    end: 0,
    paddingEnd: 6,
    height: Common.TABINDICATOR_HEIGHT,
    flexDirection: 'row',
    alignItems: 'center',
  },
});

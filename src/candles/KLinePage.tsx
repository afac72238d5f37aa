/*
 * Puts the chart screen together: a header for upright or sideways use, the chart panel below it,
 * a button for the robot launcher and two pop-ups for settings. The state comes from useKLine as
 * one kLine object, which the headers, the panel and the pop-ups read and change, while choices is
 * built on top of it. Messages of the chart panel go first to kLine and then to choices. The
 * pop-ups are shown and hidden through refs, so opening one doesn't render this screen anew.
 */
import {useRef} from 'react';
import {StyleSheet, View} from 'react-native';

import {AccountsManage} from '../core/AccountsManage';
import {isVESPRA} from '../core/config';
import {NIM_APPMODEL} from '../core/registry';
import {LANAGER_STR} from '../i18n/lookup';
import {useSafeAreaInsets} from '../platform/safeArea';
import {AppStatusBar} from '../platform/statusBar';
import {KitButton} from '../ui/kit/KitButton';
import type {ScreenProps} from '../ui/navigationTypes';
import {PopuPanel, type PopuPanelHandle} from '../ui/overlay/PopuPanel';
import {useAccountTurn} from '../ui/screenState';
import {useColours, useThemeName} from '../ui/theme/useColours';
import {useWatched} from '../ui/Watched';
import {LandscapeHeader} from './header/LandscapeHeader';
import {PortraitHeader} from './header/PortraitHeader';
import {KLinePanel} from './host/KLinePanel';
import {baseCoin, QUOTE} from './protocol/symbols';
import {KlineModalRobotPanel} from './settings/KlineModalRobotPanel';
import {KlineSetIntervalPanel} from './settings/KlineSetIntervalPanel';
import {KLineSetPanel} from './settings/KLineSetPanel';
import {useKlineChart} from './settings/useKlineChart';
import type {KLineState} from './state/KLineState';
import {useKLine, type ChartNavigation} from './state/useKLine';
import {TurnedFrame} from './TurnedFrame';

/** The live chart of a pair. `isTOP` is set where it is a bottom tab. */
export default function KLinePage({navigation, isTOP = false}: ScreenProps<'Candlestick'> & {isTOP?: boolean}) {
  const {block} = useColours();
  // Themes other than 'light' get the light status bar. The bar is rendered only while the screen
  // has the focus, so a chart that stays mounted under another screen doesn't set it.
  const theme = useThemeName();
  const {top, right, bottom, left} = useSafeAreaInsets();
  // As a bottom tab the upright header gets neither leave nor the turn: spreading false adds no
  // props.
  const {kLine, isFocused, isPORTRAIT, __landscapePortrait, leave} = useKLine(navigation);
  const choices = useKlineChart(kLine);
  // The interval panel lies outside the header, so the present interval is watched here and handed
  // down to it.
  const interval = useWatched(kLine, () => kLine.interval.interval);
  const popupSet = useRef<PopuPanelHandle>(null);
  const popupInteralSet = useRef<PopuPanelHandle>(null);
  // The insets are padding outside TurnedFrame, which therefore measures only the room within
  // them. A window of 400 by 800 with a top inset of 40 leaves 400 by 760, and a turned header and
  // chart are laid out 760 wide and 400 high.
  const edges = {paddingTop: top, paddingRight: right, paddingBottom: bottom, paddingLeft: left};
  return (
    <View style={[styles.screen, edges, {backgroundColor: block}]}>
      {isFocused && <AppStatusBar light={theme !== 'light'} hidden={!isPORTRAIT} />}
      <TurnedFrame isOnSide={!isPORTRAIT}>
        {isPORTRAIT ? (
          <PortraitHeader
            kLine={kLine}
            navigation={navigation}
            choices={choices}
            onMore={() => popupInteralSet.current?.show()}
            onSettings={() => popupSet.current?.show()}
            {...(!isTOP && {onBack: leave, onTurn: __landscapePortrait})}
          />
        ) : (
          <LandscapeHeader kLine={kLine} onTurn={__landscapePortrait} />
        )}
        <KLinePanel
          actionRef={kLine.kLineRefRef}
          reload={() => kLine.updateKlineChart()}
          __message={(message) => {
            // The order matters to whoever extends either handler: kLine has dealt with the
            // message by the time choices gets it.
            kLine.__message(message);
            choices.__message(message);
          }}
        />
        {isPORTRAIT && !isVESPRA() && <StartRobot kLine={kLine} navigation={navigation} />}
      </TurnedFrame>
      <PopuPanel ref={popupSet} height={0.9} title={LANAGER_STR('chart_settings')} onAutoHideNavigation={navigation}>
        <KLineSetPanel
          onChange={(settings, apply) =>
            apply ? kLine.updateCandlestickSet(settings) : kLine.saveCandlestickSetCfg(settings)
          }
          onCancel={() => popupSet.current?.hide()}
        />
      </PopuPanel>
      <PopuPanel
        ref={popupInteralSet}
        height={0.5}
        title={LANAGER_STR('home_menu_more')}
        onAutoHideNavigation={navigation}>
        <KlineSetIntervalPanel
          interval={interval}
          onChoose={(chosen) => {
            // Choosing passes the interval on and then closes the panel; cancelling only closes
            // it.
            choices.updateKlineIntervalList(chosen);
            popupInteralSet.current?.hide();
          }}
          onCancel={() => popupInteralSet.current?.hide()}
        />
      </PopuPanel>
    </View>
  );
}

/** Opens the launcher for the pair. A visitor signs in first, and comes back to it. */
function StartRobot({kLine, navigation}: {kLine: KLineState; navigation: ChartNavigation}) {
  // The ref is read when showPopuBot is called, not when it is made. The sign-in route can
  // therefore hold the callback for a while, and calling it once the panel is gone does nothing.
  const popupBot = useRef<PopuPanelHandle>(null);
  // The launcher gets this coin with QUOTE put behind it, not the chart's own symbol.
  const coin = useWatched(kLine, () => baseCoin(kLine.symbol));
  useAccountTurn();
  const showPopuBot = () => popupBot.current?.show();
  // With an account already known the visitor goes to the list of accounts, else to the login
  // form. Both routes get the same two parameters: where to go next, and the callback that opens
  // the launcher.
  const signIn = () =>
    navigation.navigate(AccountsManage.getAccounts().length > 0 ? 'Account' : 'Login', {
      nextRouteName: 'Candlestick',
      handleFinishFun: showPopuBot,
    });
  // This is a plain read, with no useWatched around it: the label and the action of the button are
  // those of the last render.
  const {isLogin} = NIM_APPMODEL;
  return (
    <>
      <KitButton onPress={isLogin ? showPopuBot : signIn} style={styles.start} labelStyle={styles.startLabel}>
        {LANAGER_STR(isLogin ? 'quantization' : 'auth_login_register')}
      </KitButton>
      <PopuPanel ref={popupBot} height={0.8} title={LANAGER_STR('quantization')} onAutoHideNavigation={navigation}>
        <KlineModalRobotPanel symbol={coin + QUOTE} showModlehandle={() => popupBot.current?.hide()} />
      </PopuPanel>
    </>
  );
}

const styles = StyleSheet.create({
  screen: {flex: 1},
  start: {height: 42, borderRadius: 0},
  startLabel: {fontSize: 14, fontWeight: 'bold'},
});

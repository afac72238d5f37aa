/*
 * Lists the strategies for one symbol and turns a tap into a new bot's page or a test on the past.
 * `useStrategies` supplies the rows along with the state of loading, and `Launcher` draws them
 * between an optional row for binding an API and the buttons below. A tap goes through
 * `withSymbols` before `quickLaunch` takes over. Rows are there from the start, since the usual
 * strategies fill the list until both requests have answered.
 */
import {useCallback, useEffect, useMemo, useState} from 'react';
import {FlatList, StyleSheet, View} from 'react-native';

import {TradeRobotItem} from '../bots/catalogue/TradeRobotItem';
import {UnBindAPIPnl} from '../bots/catalogue/UnBindAPIPnl';
import {viewportWidth} from '../core/helpers/screen';
import {rootNavigate} from '../core/navigation';
import {NIM_COMMONMANAGER} from '../core/registry';
import {ErrorCode} from '../core/tables/errorCodes';
import {LANAGER_STR} from '../i18n/lookup';
import type {TextKey} from '../i18n/textKey';
import {HomeModeState} from '../market/prices/HomeModeState';
import {ensureSymbols, withSymbols} from '../market/symbolList';
import type {VOBotStrategy} from '../model/VOBotStrategy';
import {WebInterfaceManager} from '../net/WebInterfaceManager';
import {KitButton} from '../ui/kit/KitButton';
import {MainButton} from '../ui/kit/MainButton';
import {NoData} from '../ui/lists/NoData';
import {LoadFailure} from '../ui/lists/LoadFailure';
import type {ThemeName} from '../ui/theme/colours';
import {DarkLightContext, useColours, useThemeName} from '../ui/theme/useColours';
import {__backTestClick, __laucherClick, strategiesFor, type BackTester} from './quickLaunch';

interface BeginnerLauncherProps {
  /** Such as BTCUSDT; futures may carry the prefix 1000. */
  symbol: string;
  /** With it a tap tries the strategy on the past, else it opens the page that creates a bot. */
  isBackTest?: boolean;
  /**
   * Needed together with `isBackTest`: in that mode a tap without it does nothing.
   */
  backTester?: BackTester;
  /** Closes the popup around the panel. */
  showModlehandle: () => void;
  /**
   * Leaves out the candle button, and with it the use of `clickKline`.
   */
  isHiddenKline?: boolean;
  clickKline?: () => void;
  /**
   * Overrides the app's theme for this panel and what is drawn inside it.
   */
  currentTheme?: ThemeName;
}

/** The strategies that can run on one symbol, each a tap away from its bot. */
export function BeginnerLauncherPnl({currentTheme, ...props}: BeginnerLauncherProps) {
  const theme = useThemeName();
  return (
    <DarkLightContext value={currentTheme ?? theme}>
      <Launcher {...props} />
    </DarkLightContext>
  );
}

/**
 * Separate from the exported component because a context reaches just the components beneath its
 * provider. `useColours` called one level higher would miss `currentTheme`.
 */
function Launcher({symbol, isBackTest = false, backTester, showModlehandle: close, ...props}: BeginnerLauncherProps) {
  const colours = useColours();
  const {entries, isLoaded, failure, tryAgain} = useStrategies(symbol, isBackTest);
  // Keeps one function for all rows until the symbol, the mode or a handler changes.
  const press = useCallback(
    (entry: VOBotStrategy) =>
      withSymbols(() => {
        if (!isBackTest) {
          __laucherClick(symbol, entry, close);
        } else if (backTester) {
          // Here the popup closes first and the test starts without being waited for. An ordinary
          // launch hands `close` on instead, and `__laucherClick` decides when to call it.
          close();
          void __backTestClick(symbol, entry, backTester);
        }
      }),
    [symbol, isBackTest, backTester, close],
  );
  const isKeyMissing = NIM_COMMONMANAGER.is_account_not_set_yet;
  const bind = () => {
    rootNavigate('APIManagered');
    close();
  };
  return (
    <View style={[styles.panel, {backgroundColor: colours.background}]}>
      {isKeyMissing && (
        <View style={styles.bind}>
          <UnBindAPIPnl isUnBind text={LANAGER_STR('my_api_manager')} width={viewportWidth - 16} onPress={bind} />
        </View>
      )}
      <FlatList
        data={entries}
        keyExtractor={idOf}
        renderItem={({item}) => <TradeRobotItem itemInfo={item} onPress={press} />}
        showsVerticalScrollIndicator={false}
        contentContainerStyle={!isKeyMissing && styles.list}
        ListEmptyComponent={
          failure ? (
            <View style={styles.failure}>
              <LoadFailure text={failure} onRetry={tryAgain} />
            </View>
          ) : isLoaded ? (
            <NoData marginTop={60} />
          ) : null
        }
      />
      <View style={[styles.buttons, {borderTopColor: colours.block}]}>
        <KitButton
          onPress={close}
          style={[styles.button, {backgroundColor: colours.block}]}
          labelStyle={{color: colours.lv1_title}}>
          {LANAGER_STR('common_cancel')}
        </KitButton>
        {!props.isHiddenKline && (
          <MainButton onPress={props.clickKline} style={styles.button}>
            {LANAGER_STR('candle')}
          </MainButton>
        )}
      </View>
    </View>
  );
}

/**
 * The list needs keys that are strings, and the ids must differ between rows.
 */
const idOf = ({id}: VOBotStrategy) => String(id);

/**
 * Asked for at each opening. Until the answer, and without one, the usual strategies stand in. Without the symbol
 * list nothing can be offered: `failure` tells so.
 */
function useStrategies(symbol: string, isBackTest: boolean) {
  // The number itself isn't shown anywhere; raising it makes the effect run again.
  const [tries, setTries] = useState(0);
  // `undefined` stands for a request still under way, which is why an empty list shows nothing
  // then, and `NoData` or the failure later.
  const [outcome, setOutcome] = useState<{entries: VOBotStrategy[]; failure?: TextKey}>();
  // The effect depends on this array. Were it made anew at each drawing, every outcome would start
  // the requests again.
  const usual = useMemo(() => HomeModeState.mockStrategyData(isBackTest), [isBackTest]);
  useEffect(() => {
    // Belongs to one run of the effect, so each pair of requests has its own flag.
    let isOpen = true;
    void Promise.all([WebInterfaceManager.getStrategies(), ensureSymbols()]).then(([{code}, hasSymbols]) => {
      if (!isOpen) return;
      // The missing symbol list is checked first, as it rules out any offer, even if the
      // strategies arrived. A failed strategy request keeps the usual rows. `failure` is drawn in
      // place of an empty list, so its text doesn't appear above those rows.
      if (!hasSymbols) setOutcome({entries: [], failure: 'common_symbols_not_loaded'});
      else if (code !== ErrorCode.OK) setOutcome({entries: usual, failure: 'home_webview_loading_fail'});
      else setOutcome({entries: strategiesFor(symbol, isBackTest)});
    });
    // Runs when the panel goes away and before the next request. Without it a late answer for the
    // previous symbol could replace the rows of the current one.
    return () => {
      isOpen = false;
    };
  }, [symbol, isBackTest, usual, tries]);
  // Clearing the outcome brings back the state of loading, so the failure disappears while the new
  // requests run.
  const tryAgain = () => {
    setOutcome(undefined);
    setTries(tries + 1);
  };
  return {entries: outcome?.entries ?? usual, isLoaded: outcome !== undefined, failure: outcome?.failure, tryAgain};
}

const styles = StyleSheet.create({
  panel: {flex: 1},
  list: {paddingTop: 15},
  failure: {paddingTop: 80},
  bind: {paddingTop: 10, paddingBottom: 6},
  buttons: {flexDirection: 'row', gap: 12, paddingHorizontal: 16, paddingVertical: 10, borderTopWidth: 10},
  button: {flex: 1, minHeight: 44},
});

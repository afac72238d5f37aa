import {useCallback, useEffect, useState} from 'react';
import {FlatList, StyleSheet, View} from 'react-native';

import {TradeRobotItem} from '../bots/catalogue/TradeRobotItem';
import {UnBindAPIPnl} from '../bots/catalogue/UnBindAPIPnl';
import {viewportWidth} from '../core/helpers/screen';
import {rootNavigate} from '../core/navigation';
import {NIM_COMMONMANAGER} from '../core/registry';
import {ErrorCode} from '../core/tables/errorCodes';
import {LANAGER_STR} from '../i18n/lookup';
import {HomeModeState} from '../market/prices/HomeModeState';
import type {VOBotStrategy} from '../model/VOBotStrategy';
import {WebInterfaceManager} from '../net/WebInterfaceManager';
import {KitButton} from '../ui/kit/KitButton';
import {MainButton} from '../ui/kit/MainButton';
import {ListEmptyComponent} from '../ui/lists/ListEmptyComponent';
import type {ThemeName} from '../ui/theme/colours';
import {DarkLightContext, useColours, useThemeName} from '../ui/theme/useColours';
import {__backTestClick, __laucherClick, strategiesFor, type BackTester} from './quickLaunch';

export interface BeginnerLauncherProps {
  /** Such as BTCUSDT; futures may carry the prefix 1000. */
  symbol: string;
  /** With it a tap tries the strategy on the past, else it opens the page that creates a bot. */
  isBackTest?: boolean;
  backTester?: BackTester;
  /** Closes the popup around the panel. */
  showModlehandle: () => void;
  isHiddenKline?: boolean;
  clickKline?: () => void;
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

function Launcher({symbol, isBackTest = false, backTester, showModlehandle: close, ...props}: BeginnerLauncherProps) {
  const colours = useColours();
  const {entries, isLoaded} = useStrategies(symbol, isBackTest);
  const press = useCallback(
    (entry: VOBotStrategy) => {
      if (!isBackTest) {
        __laucherClick(symbol, entry, close);
      } else if (backTester) {
        close();
        void __backTestClick(symbol, entry, backTester);
      }
    },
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
        ListEmptyComponent={isLoaded ? NoStrategies : null}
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

function NoStrategies() {
  const {lv3_title} = useColours();
  return <ListEmptyComponent isImage marginTop={60} fontColor={lv3_title} msgTip={LANAGER_STR('common_nodata_more')} />;
}

const idOf = ({id}: VOBotStrategy) => String(id);

/** Asked for at each opening. Until the answer, and without one, the usual strategies stand in. */
function useStrategies(symbol: string, isBackTest: boolean) {
  const [entries, setEntries] = useState(() => HomeModeState.mockStrategyData(isBackTest));
  const [isLoaded, setLoaded] = useState(false);
  useEffect(() => {
    let isOpen = true;
    void WebInterfaceManager.getStrategies().then(({code}) => {
      if (!isOpen) return;
      if (code === ErrorCode.OK) setEntries(strategiesFor(symbol, isBackTest));
      setLoaded(true);
    });
    return () => {
      isOpen = false;
    };
  }, [symbol, isBackTest]);
  return {entries, isLoaded};
}

const styles = StyleSheet.create({
  panel: {flex: 1},
  list: {paddingTop: 15},
  bind: {paddingTop: 10, paddingBottom: 6},
  buttons: {flexDirection: 'row', gap: 12, paddingHorizontal: 16, paddingVertical: 10, borderTopWidth: 10},
  button: {flex: 1, minHeight: 44},
});

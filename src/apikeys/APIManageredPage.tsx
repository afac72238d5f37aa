import {useEffect, useRef, useState} from 'react';
import {RefreshControl, StyleSheet} from 'react-native';

import {boundExchange} from '../core/helpers/userExchange';
import {rootNavigate} from '../core/navigation';
import {NIM_APPMODEL, ZIVERI} from '../core/registry';
import {ErrorCode} from '../core/tables/errorCodes';
import {PlatformApi} from '../core/tables/platformApi';
import {LANAGER_STR} from '../i18n/lookup';
import type {API} from '../model/VOApiKey';
import {NetManager} from '../net/NetManager';
import {ReqAction} from '../net/ReqAction';
import {WebInterfaceManager} from '../net/WebInterfaceManager';
import {Layout} from '../ui/kit/Layout';
import {GestureListView} from '../ui/lists/GestureListView';
import {NotYetLoaded} from '../ui/lists/NotYetLoaded';
import {ErrorHandleManager} from '../ui/managers/ErrorHandleManager';
import type {ScreenNavigation, ScreenProps} from '../ui/navigationTypes';
import {useShown} from '../ui/screenState';
import {useColours} from '../ui/theme/useColours';
import {Toast} from '../ui/Toast';
import {useLatest} from '../ui/useLatest';
import {keyChanges, takeKeyInUse} from './boundExchange';
import {delKey} from './delKey';
import {isBound, keyRows} from './keyRows';
import {KeyRow} from './KeyRow';
import {OpenRow} from './SwipeRow';

/** The person's exchange keys, and the exchanges that can be bound. */
export default function APIManageredPage({navigation}: ScreenProps) {
  const colours = useColours();
  const {rows, showRows, load, isKnown, hasFailed, isRefreshing, refresh} = useKeyRows(navigation);
  const [openRow] = useState(() => new OpenRow());

  const press = (key: API) => (isBound(key) ? replace(key) : bind(key.api));
  const remove = async (key: API) => {
    if (!(await ErrorHandleManager.instance.DEL_API()).isdel) return;
    let isGone = false;
    await delKey(key, () => {
      isGone = true;
      ZIVERI.SYNC_USERINFO(NIM_APPMODEL.AuthState.userInfo);
      showRows();
    });
    // The deletion may have gone through unheard, and Kraken's other market may still have a key in use.
    // After a deletion that succeeded the rows are right anyway, so a failed load mustn't cover the good news.
    void load(!isGone);
  };
  if (!isKnown) return <NotYetLoaded hasFailed={hasFailed} reload={refresh} />;
  return (
    <Layout>
      <GestureListView
        data={rows}
        keyExtractor={({id, api}) => `${id} ${api}`}
        showsVerticalScrollIndicator={false}
        contentContainerStyle={styles.rows}
        refreshControl={<RefreshControl refreshing={isRefreshing} onRefresh={refresh} colors={[colours.primary]} />}
        renderItem={({item}) => (
          <KeyRow row={item} openRow={openRow} onPress={() => press(item)} onDelete={() => void remove(item)} />
        )}
      />
    </Layout>
  );
}

function replace(key: API): void {
  const route = NIM_APPMODEL.MyModelState.getAPIEditPageName(key.api);
  if (route) ErrorHandleManager.instance.REPLACE_API(route, key);
}

/** One exchange at a time: another one's key must go first. The markets of Kraken may be bound side by side. */
function bind(exchange: string): void {
  const {AuthState, MyModelState} = NIM_APPMODEL;
  const route = MyModelState.getAPIEditPageName(exchange);
  // Without a key and without running bots there is nothing that would have to go first.
  const own = MyModelState.APIList.length > 0 || AuthState.userInfo.robots > 0 ? boundExchange() : '';
  if (!route) Toast.show(LANAGER_STR('common_noopen'));
  else if (!own || own === exchange || (own === PlatformApi.KRAKEN && exchange.startsWith(own))) rootNavigate(route);
  else ErrorHandleManager.instance.__EXCHANGE_CHANGE_GUIDE();
}

/** Loads the keys whenever people come to see them. After a failed load the last known keys stay. */
function useKeyRows(navigation: ScreenNavigation) {
  const currentRows = () => keyRows(NIM_APPMODEL.MyModelState.APIList, boundExchange());
  const [rows, setRows] = useState(currentRows);
  // Before the first answer nobody knows whether the person has a key.
  const [isKnown, setKnown] = useState(() => NIM_APPMODEL.MyModelState.APIList.length > 0);
  const [hasFailed, setFailed] = useState(false);
  const [isRefreshing, setRefreshing] = useState(false);
  const guard = useRef<ReturnType<typeof setTimeout>>(undefined);
  const showRows = () => setRows(currentRows());

  const load = async (showError = true) => {
    // An answer to an older question may lack the newest key.
    NetManager.removeReqActions([ReqAction.ApiKeys], true);
    const {code} = await WebInterfaceManager.getApiKeys(showError);
    clearTimeout(guard.current);
    setRefreshing(false);
    setFailed(code !== ErrorCode.OK);
    if (code === ErrorCode.OK) {
      setKnown(true);
      takeKeyInUse();
    }
    showRows();
  };
  const refresh = () => {
    setFailed(false);
    setRefreshing(true);
    clearTimeout(guard.current);
    guard.current = setTimeout(() => setRefreshing(false), NetManager.TIME_OUT);
    void load();
  };
  const isShown = useShown(navigation);
  const latestLoad = useLatest(load);
  useEffect(() => {
    if (!isShown) return undefined;
    void latestLoad.current();
    return () => {
      clearTimeout(guard.current);
      // A deletion under way goes on: its outcome must reach the person's record.
      NetManager.removeReqActions([ReqAction.ApiKeys], true);
    };
  }, [isShown, latestLoad]);
  // The form above the list loads it by closing.
  useEffect(() => keyChanges.watch(() => void (navigation.isFocused() && load())), [navigation]);
  return {rows, showRows, load, isKnown, hasFailed, isRefreshing, refresh};
}

const styles = StyleSheet.create({
  rows: {padding: 15, gap: 15, paddingBottom: 40},
});

/*
 * Runs the app's one-time set-up while the module loads, and exports the component that wraps the
 * app in its providers. The store provider stands outermost, because the component inside it reads
 * the user's exchange from the store and dispatches to it. That component turns a changed exchange
 * and an emitted user record into store actions.
 */
import {useEffect} from 'react';
import {InteractionManager, Platform} from 'react-native';
import {Provider, useDispatch} from 'react-redux';
import {PersistGate} from 'redux-persist/integration/react';

import {keepSavedPasswords} from '../auth/passwords/savedPasswords';
import {isKORVEX} from '../core/config';
import {ExEventEmitter} from '../core/ExEventEmitter';
import {fillAppRegistry} from './fillAppRegistry';
import {SYNC_NIM_DATA} from '../core/registry';
import {useAppSelector} from '../core/store/hooks';
import {setSymbolUnit} from '../core/store/slices/common';
import {getApi, updateUser} from '../core/store/slices/user';
import {persistor, store} from '../core/store/store';
import {UNIT} from '../core/tables/enums';
import {PlatformApi} from '../core/tables/platformApi';
import {SafeAreaProvider} from '../platform/safeArea';
import {korvex_dark_theme, korvex_light_theme} from '../ui/theme/colours';
import {PaperProviderWrapper} from '../ui/theme/ThemeProvider';
import {App} from './App';
import {registerPanels} from './registerPanels';

// Without a deadline a browser's lists draw further rows only when it is idle, and can stay blank for seconds.
if (Platform.OS === 'web') InteractionManager.setDeadline(8);

// These calls run on import, so they come before the first render and aren't repeated when the
// components mount anew.
fillAppRegistry();
registerPanels();
void keepSavedPasswords();
if (__DEV__) void import('./developmentHooks').then(({installDevelopmentHooks}) => installDevelopmentHooks());

/** Keeps the store in step with the user's exchange and with the model's user record. */
function RootStackRouter() {
  const dispatch = useDispatch();
  const api = useAppSelector(getApi);
  useEffect(() => {
    // Any exchange but Kraken gives USDT, also when none is set.
    dispatch(setSymbolUnit(api === PlatformApi.KRAKEN ? UNIT.USD : UNIT.USDT));
  }, [api, dispatch]);
  useEffect(() => {
    const subscription = ExEventEmitter.addListener(
      SYNC_NIM_DATA.UPDATE,
      (event: {name?: string; userInfo?: object}) => {
        // Other names sent under the same event, and an update without a record, leave the store
        // as it is.
        if (event.name === SYNC_NIM_DATA.updateUser && event.userInfo) dispatch(updateUser({userInfo: event.userInfo}));
      },
    );
    return () => ExEventEmitter.removeListener(subscription);
  }, [dispatch]);
  return <App />;
}

export default function Root() {
  // PersistGate draws nothing until the saved state is back in the store, so the effects below
  // first see the restored exchange.
  return (
    <Provider store={store}>
      <PersistGate persistor={persistor}>
        <SafeAreaProvider>
          <PaperProviderWrapper
            combinedTheme={isKORVEX() ? korvex_light_theme : undefined}
            combinedDarkTheme={isKORVEX() ? korvex_dark_theme : undefined}>
            <RootStackRouter />
          </PaperProviderWrapper>
        </SafeAreaProvider>
      </PersistGate>
    </Provider>
  );
}

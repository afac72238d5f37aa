import {Component, type ReactNode} from 'react';
import {StyleSheet, View} from 'react-native';

import {renewExchange} from '../apikeys/boundExchange';
import {unattended} from '../core/helpers/unattended';
import {getCurrentRouteName, rootNavigation} from '../core/navigation';
import {NIM_APPMODEL, NIM_COMMONMANAGER} from '../core/registry';
import {SetManager} from '../core/SetManager';
import {useAppSelector} from '../core/store/hooks';
import {getCurrentTheme} from '../core/store/slices/theme';
import {persistor} from '../core/store/store';
import type {ThemeName} from '../core/tables/themeNames';
import {enableAnalytics} from '../platform/analytics';
import {isIOS, isWeb} from '../platform/appInfo';
import {watchAppState, type ForegroundState} from '../platform/appState';
import {watchBrowserBack} from '../platform/browserBack';
import {watchNetwork} from '../platform/network';
import {lockToPortrait} from '../platform/orientation';
import {AppStatusBar} from '../platform/statusBar';
import {ErrorHandleManager} from '../ui/managers/ErrorHandleManager';
import {addBackListener, pressBack} from '../ui/overlay/backButton';
import {BeneathOverlays, OverlayHost} from '../ui/overlay/overlayHost';
import {notesTouches} from '../ui/taps';
import {ManualDarkLightProvider} from '../ui/theme/ThemeProvider';
import {checkUpdate} from './configRecheck';
import {ErrorBoundary} from './ErrorBoundary';
import {MCodePush} from './MCodePush';
import {registerPushMessages} from './pushMessages';
import {RootNavigator} from './RootNavigator';

/** What the back button does when no screen and no popup answers: back one screen, or to the first tab. */
function answerBack(): boolean {
  const navigation = rootNavigation();
  if (navigation?.canGoBack()) {
    navigation.goBack();
    return true;
  }
  if (isWeb) return false;
  NIM_COMMONMANAGER.onBackAndroid();
  return true;
}

const NETWORK_QUIET = 200;
const AFTER_RETURN = 500;
const SYMBOLS_AFTER_RETURN = 9000;

/** The app above its screens: it watches the network and the app's state, and holds the overlays. */
class AppComponent extends Component<{currentTheme: ThemeName}> {
  private timer: ReturnType<typeof setTimeout> | undefined = undefined;
  /** The app is in the background, or has just returned: a lost network isn't told. */
  private _isBackGroudNetError = false;
  private _isBackGroud = false;
  private _appState = '';
  private stops: (() => void)[] = [];

  constructor(props: {currentTheme: ThemeName}) {
    super(props);
    // An installed update may not restart the app while its tree mounts.
    MCodePush.disallowRestart();
  }

  componentDidMount(): void {
    this.stops = [
      watchNetwork(({connected}) => this.checkNetwork(connected)),
      watchAppState((state) => this._handleAppStateChange(state)),
      addBackListener(answerBack),
      watchBrowserBack(pressBack),
    ];
    unattended(enableAnalytics());
    void registerPushMessages();
    MCodePush.allowResatrt();
    unattended(lockToPortrait());
  }

  componentWillUnmount(): void {
    this.stops.forEach((stop) => stop());
    clearTimeout(this.timer);
  }

  /** Reports a lost network once it has been lost for a while. */
  private checkNetwork(connected: boolean): void {
    clearTimeout(this.timer);
    if (connected || isIOS) return;
    this.timer = setTimeout(() => unattended(this.reportLostNetwork()), NETWORK_QUIET);
  }

  private async reportLostNetwork(): Promise<void> {
    if (!this._isBackGroudNetError) await ErrorHandleManager.instance.__NET_ERROR();
    else if (getCurrentRouteName(rootNavigation()?.state) === 'Initialling') MCodePush.allowResatrt();
  }

  _handleAppStateChange(state: ForegroundState): void {
    if (this._appState.includes('background') && state === 'active') {
      if (this._isBackGroud) checkUpdate();
      unattended(renewExchange());
      setTimeout(() => {
        this._isBackGroudNetError = false;
        setTimeout(() => unattended(NIM_APPMODEL.getSymbols()), SYMBOLS_AFTER_RETURN);
      }, AFTER_RETURN);
    } else {
      this._isBackGroud = true;
      this._isBackGroudNetError = true;
      // The system may end the app in the background.
      unattended(persistor.flush());
    }
    this._appState = state;
  }

  render(): ReactNode {
    const {currentTheme} = this.props;
    SetManager.instance.currentTheme = currentTheme;
    return (
      <ManualDarkLightProvider theme={currentTheme}>
        <AppStatusBar light={currentTheme === 'dark'} />
        <View {...notesTouches} style={styles.fill}>
          <BeneathOverlays>
            <ErrorBoundary>
              <RootNavigator />
            </ErrorBoundary>
          </BeneathOverlays>
          <OverlayHost />
        </View>
      </ManualDarkLightProvider>
    );
  }
}

/** A hook, as `connect` takes Jest for a server and then passes no change of the store on to the screens. */
export const App = () => <AppComponent currentTheme={useAppSelector(getCurrentTheme)} />;

const styles = StyleSheet.create({fill: {flex: 1}});

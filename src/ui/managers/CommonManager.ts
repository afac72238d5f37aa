import {changeAccount, forThisAccount} from '../../core/accountGuard';
import {AccountsManage} from '../../core/AccountsManage';
import {EDITION_CFG, NIM_CFG} from '../../core/config';
import {ConfigServiceInfo} from '../../core/ConfigServiceInfo';
import {ExEventEmitter} from '../../core/ExEventEmitter';
import {ExStorage} from '../../core/ExStorage';
import {Common} from '../../core/helpers/Common';
import {Logger} from '../../core/helpers/Logger';
import {UtilsEx} from '../../core/helpers/UtilsEx';
import {boundExchange} from '../../core/helpers/userExchange';
import {
  getCurrentRouteName,
  getCurrentRoutes,
  rootNavigate,
  rootNavigation,
  type RootNavigation,
} from '../../core/navigation';
import {NIM_APPMODEL, store, ZIVERI} from '../../core/registry';
import type {PlainRoute} from '../../core/routeParams';
import {RedGreen, SetManager} from '../../core/SetManager';
import {LOGIN_TYPE} from '../../core/tables/enums';
import {PlatformApi} from '../../core/tables/platformApi';
import {LANAGER_STR} from '../../i18n/lookup';
import type {TextKey} from '../../i18n/textKey';
import {NetManager} from '../../net/NetManager';
import {
  buildNumber,
  deviceBrand,
  deviceModel,
  isWeb,
  systemName,
  systemVersion,
  uniqueId,
  version,
} from '../../platform/appInfo';
import {passOnBrowserBack} from '../../platform/browserBack';
import {closeApp} from '../../platform/closeApp';
import {AlertEx} from '../AlertEx';
import {coloursOf} from '../theme/colours';
import {NimQColors} from '../theme/NimQColors';
import {Toast} from '../Toast';
import {CommonMedia} from './CommonMedia';
import {ErrorHandleManager} from './ErrorHandleManager';

/** Pale: on white it could hardly be read. */
const NO_CHANGE = '#BAC2CF';
const GREEN_BACKGROUND = 'rgba(44, 189, 130, 0.1)';
const RED_BACKGROUND = 'rgba(245, 71, 92, 0.1)';

/** Shared services of the screens that belong to no single one. */
export class CommonManager extends CommonMedia {
  private static _instance: CommonManager | null = null;

  static get instance(): CommonManager {
    CommonManager._instance ??= new CommonManager();
    return CommonManager._instance;
  }

  /** For pushing and popping screens from outside one. */
  get navigation(): RootNavigation | null {
    return rootNavigation();
  }
  /** The last tab shown other than "Trades". */
  lastRouteName = '';
  private lastBackPressed = 0;
  private lastRouterName = '';

  // The hardware back key at the root of the screen stack

  onBackAndroid(routeKey?: string): boolean {
    try {
      this.goBackOrQuit(routeKey);
    } catch (error) {
      Logger.Error(`CommonManager onBackAndroid: ${String(error)}`);
    }
    return false;
  }

  private goBackOrQuit(routeKey?: string): void {
    const navigation = rootNavigation();
    if (!navigation) return;
    const routes = getCurrentRoutes(navigation.state);
    if (routes.length > 1) {
      navigation.goBack();
      return;
    }
    // A browser's page is closed by its user: there the way back ends at the first tab.
    if (isWeb) {
      if (navigation.canGoBack()) navigation.goBack();
      else passOnBrowserBack();
      return;
    }
    const key = routeKey ?? getCurrentRouteName(navigation.state);
    if (key !== this.lastRouterName) this.lastBackPressed = 0;
    if (this.lastBackPressed && Date.now() <= this.lastBackPressed + 2000) {
      closeApp();
      return;
    }
    this.lastBackPressed = Date.now();
    this.lastRouterName = key;
    this.exitAppTips();
  }

  // Sign-out and the session

  /** Signs the user out everywhere and opens the route. */
  exitLoginSceen(route?: PlainRoute): void {
    this.clearLoginInfo();
    void this.logout(route ?? this.getAuthInitRouteName());
    ZIVERI.SYNC_USERINFO({});
  }

  async logout(route: PlainRoute): Promise<void> {
    // A provider may take its time. The member's pages don't wait for it, and whoever signs in meanwhile stays.
    rootNavigation()?.popToTop();
    const channel = ExStorage.instance.getSSDValue('loginChannel');
    if (channel === LOGIN_TYPE.GOOGLE) {
      const leaving = import('../../platform/googleSignIn').then(({signOutOfGoogle}) => signOutOfGoogle());
      await forThisAccount(leaving.catch((error) => Logger.Warn(`google sigout failed: ${String(error)}`)));
    } else if (channel === LOGIN_TYPE.APPLE) {
      const leaving = import('../../platform/appleSignIn').then(({signOutOfApple}) => signOutOfApple());
      await forThisAccount(leaving.catch((error) => Logger.Warn(`apple sigout failed: ${String(error)}`)));
    }
    rootNavigate(route);
    NIM_APPMODEL.enterAsVisitor();
    ExEventEmitter.emit(LOGIN_TYPE.LOGIN_OUT, {});
  }

  clearLoginInfo(): void {
    // After a failed start the stored one is that of the other tabs.
    const {signedIn} = ExStorage.instance;
    if (!signedIn.hasLeftSession) signedIn.endSession();
    NetManager.setCookie('');
    changeAccount();
  }

  /** Drops the user from the saved accounts. At a failed start the model is still blank: the store knows who. */
  deleAccountData(): void {
    const ownInvite = NIM_APPMODEL.AuthState.userInfo?.ownInvite || store.getState().user.userInfo?.ownInvite;
    if (ownInvite) AccountsManage.deleteByID(ownInvite);
  }

  getAuthInitRouteName(): 'Login' {
    return 'Login';
  }

  // The exchange key

  /** True while no exchange is bound; with `alert` it says so and offers to bind one. */
  account_not_set_yet(alert = false, onBind?: () => void): boolean {
    if (!this.is_account_not_set_yet) return false;
    if (alert) void ErrorHandleManager.instance.__ACCOUNT_NOT_SET_YET(LANAGER_STR('my_api_not_set'), onBind);
    return true;
  }

  get is_account_not_set_yet(): boolean {
    return boundExchange() === PlatformApi.EMPTY;
  }

  // What the service hears of the device

  getSystem(): string {
    return `${deviceModel} ${deviceBrand} ${systemName} ${systemVersion}`;
  }

  getUUID(): string {
    return uniqueId();
  }

  /** Version, build number and the running hot update, as in 3.1.0(45_12). */
  getFullVersion(): string {
    return `${version}(${buildNumber}_${ConfigServiceInfo.appLabel.slice(1)})`;
  }

  get isReleashChannel(): boolean {
    return NIM_CFG.CHANNEL !== 'dev';
  }

  get isNoHotUpdate(): boolean {
    const refused = ConfigServiceInfo.appCfgVO.hotupdate !== 1;
    return this.isReleashChannel ? refused : refused || Boolean(ExStorage.instance.getSSDValue('noHotUpdate'));
  }

  // Display

  getUpDownColor(change: number): string {
    if (Number(change) === 0) {
      const {currentTheme} = SetManager.instance;
      return currentTheme === 'light' ? coloursOf(currentTheme).lv2_title : NO_CHANGE;
    }
    return change > 0 === this.risesGreen ? NimQColors.KLINE_GREEN : NimQColors.KLINE_RED;
  }

  getUpDownBackgroundColor(change: number): string {
    return change > 0 === this.risesGreen ? GREEN_BACKGROUND : RED_BACKGROUND;
  }

  private get risesGreen(): boolean {
    return SetManager.instance.currRedGreen === RedGreen.GreenRed;
  }

  getUnitConvert(value: number, decimals = 2, withUnit = true): string {
    return SetManager.instance.countsTenThousands
      ? UtilsEx.unitConvert(value, decimals, withUnit)
      : UtilsEx.unitConvertEn(value, decimals, withUnit);
  }

  /** Uploaded pictures lie in folders made of their name, four characters each. */
  parseImagePath(fileName: string, folder: string): string {
    const name = fileName.replace(/\.[^.]*$/, '');
    const folders = name.match(/.{1,4}/g) ?? [];
    return [NIM_CFG.staticResource, folder, ...folders, fileName].join('/');
  }

  getQueryParam(address: string): Record<string, string>;
  getQueryParam(address: string, name: string): string | undefined;
  getQueryParam(address: string, name?: string): Record<string, string> | string | undefined {
    const query = address.split('#')[0]!.split('?').slice(1).join('?');
    const values = Object.fromEntries(new URLSearchParams(query));
    return name === undefined ? values : values[name];
  }

  // Short calls of dialogs and toasts

  __help(message: string, title?: string) {
    return AlertEx.ShowHelpTips(message, title);
  }

  __helpStr(messageKey: TextKey, titleKey?: TextKey) {
    return this.__help(LANAGER_STR(messageKey), titleKey && LANAGER_STR(titleKey));
  }

  delayShow(text: string): void {
    Toast.show(text);
  }

  delaybot_start_succ(text = LANAGER_STR('trade_bot_start_succ')): void {
    Toast.show(text);
  }

  exitAppTips(): void {
    Toast.show(Common.format(LANAGER_STR('app_exit_tips'), EDITION_CFG.DISPLAY_NAME));
  }

  __SHOW_APP_UPDATE(info: Parameters<typeof AlertEx.AppUpdateShow>[0]): void {
    void AlertEx.AppUpdateShow(info);
  }
}

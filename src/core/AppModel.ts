import {DualGridModelState} from '../bots/dualGrid/DualGridModelState';
import {GridModelState} from '../bots/grid/GridModelState';
import {RebalancingState} from '../bots/rebalancing/RebalancingState';
import {HomeModeState} from '../market/prices/HomeModeState';
import {MarketModelState} from '../market/prices/MarketModelState';
import {errorText} from '../i18n/lookup';
import {InfoModelState} from '../inbox/InfoModelState';
import {MyFeedBackStateState} from '../inbox/feedback/MyFeedBackStateState';
import {AuthModelState} from '../model/AuthModelState';
import {BotModelState} from '../model/BotModelState';
import {CommonState} from '../model/CommonState';
import {MyModelState} from '../model/MyModelState';
import {V2_AUTH_VISITOR} from '../net/post';
import {ReqAction} from '../net/ReqAction';
import {askForReview} from '../platform/review';
import {setAccountTimeout} from './accountGuard';
import {BaseModel} from './BaseModel';
import {V2_AS_AUTH_ACCOUNT_SYMBOLS_REQUEST, V2_NAS_AUTH_COMMON_CFG_REQUEST} from './commonRequests';
import {isVESPRA, NIM_GLOBAL_CFG} from './config';
import {ExStorage} from './ExStorage';
import {Logger} from './helpers/Logger';
import {unattended} from './helpers/unattended';
import {ownExchange} from './helpers/userExchange';
import {getCurrentRoutes, rootNavigate, rootNavigation} from './navigation';
import {
  AlertEx,
  FEATURES,
  LANAGER_STR,
  NIM_SERVERINTERFACEMANAGER,
  NIM_WEBINTERFACEMANAGER,
  store,
  Toast,
  ZIVERI,
} from './registry';
import type {EnterOptions} from './routeParams';
import {KEY_DEBUGSET_CFG, KEY_SHOWStoreReview, SetManager} from './SetManager';
import {accountChanged} from './store/accountChanged';
import {setAllSymbolsInfo, setGlobalConfig} from './store/slices/global';
import {ChangeDataAction} from './tables/platformApi';
import {symbolsByExchange, takeConfiguration} from './takeConfiguration';

/** What the service wants to know of the device at each start. */
export interface DeviceInformation {
  device: string;
  ver: string;
  system: string;
  channel: string;
  push?: string | null;
}

/** The server address chosen on the debug page; `isConfig` 1 means the build's own. */
export class DebugSetCfgVO {
  httpUrl = '';
  isConfig = 1;
}

export interface PushMessage {
  data?: Record<string, string | undefined>;
}

interface PopupSubject {
  id: number;
  content: string;
}

const NEXT_ROUTE_DELAY = 250;

/** The tabs count as one. */
const openScreens = (): number => Math.max(1, getCurrentRoutes(rootNavigation()?.state).length);

/** The one central model: the areas' states, the service's address, and what runs at each entry. */
export class AppModel extends BaseModel {
  private static _instance: AppModel | null = null;

  static get instance(): AppModel {
    AppModel._instance ??= new AppModel();
    return AppModel._instance;
  }

  /** The push message that opened the app and waits until the start-up can route it. */
  onNotificationOpenedAppmessage: PushMessage | undefined = undefined;
  /** Resolves once a sign-in has led to its screen, which would close a push message's screen opened earlier. */
  private arrival = Promise.resolve();

  readonly AuthState = new AuthModelState();
  readonly HomeState = new HomeModeState();
  readonly MarketState = new MarketModelState();
  readonly InfoModelState = new InfoModelState();
  readonly MyModelState = new MyModelState();
  readonly CommonState = new CommonState();
  readonly BotModelState = new BotModelState();
  readonly GridModelState = new GridModelState();
  readonly DualGridModelState = new DualGridModelState();
  readonly RebalancingState = new RebalancingState();
  readonly MyFeedBackModelState = new MyFeedBackStateState();

  private hasEntered = false;
  /** The warning that is on screen or about to be. */
  private poppingNotice: number | undefined = undefined;
  private _apiUrl = '';

  get apiUrl(): string {
    return this._apiUrl;
  }
  setApiUrl(address: string): void {
    this._apiUrl = address;
  }

  get isLogin(): boolean {
    return (this.AuthState.userInfo?.id ?? 0) > 0;
  }

  get debugSetCfg(): DebugSetCfgVO | undefined {
    return ExStorage.instance.getSSDValue(KEY_DEBUGSET_CFG) as DebugSetCfgVO | undefined;
  }

  setDebugSetCfg(address: string, isConfig: number): void {
    const record = new DebugSetCfgVO();
    if (address) record.httpUrl = address;
    record.isConfig = isConfig;
    ExStorage.instance.setSSDValue(KEY_DEBUGSET_CFG, {...record});
  }

  changeData(action: string, parameter?: unknown): boolean {
    if (action === ChangeDataAction.updateUserInfo) {
      if (parameter) this.AuthState.setUserInfo(parameter as never);
      return true;
    }
    Logger.Debug(`数据修改动作遗失,acType,param: ${String(action)} ${String(parameter)}`);
    return false;
  }

  /** Makes the own exchange's list the current one, or none: the last account's may be of another exchange. */
  private takeKnownSymbols(): boolean {
    this.CommonState.allSymbols = this.CommonState._allExchangeSymbols[ownExchange()] ?? [];
    return this.CommonState.allSymbols.length > 0;
  }

  /** Loads the symbols of an exchange, or of all; without one, of the exchange the user has bound. */
  async getSymbols(exchange?: string, all?: boolean, done?: () => void): Promise<void> {
    const wanted = exchange || ownExchange();
    try {
      const reply = await V2_AS_AUTH_ACCOUNT_SYMBOLS_REQUEST(all ? {} : {exchange: wanted});
      if (reply.code !== 0) return;
      this.CommonState.parseSymbols(reply.data);
      store.dispatch(setAllSymbolsInfo(symbolsByExchange(reply.data)));
      // A sign-in or a new key may have changed the exchange while the answer was on its way.
      if (exchange || wanted === ownExchange()) this.CommonState.updateSymbolsByExchange(wanted);
      if (all) this.CommonState.isAllLoadingSymbol = true;
      done?.();
    } catch (error) {
      Logger.Warn(`The symbols were not loaded: ${String(error)}`);
    }
  }

  /** What follows a sign-in: the screen that asked for it, or the start tab, and the user's data. */
  __handleLoginAfter(message?: string, options?: EnterOptions): void {
    const nextRouteName = options?.nextRouteName;
    if (nextRouteName) {
      setAccountTimeout(() => {
        if (options.handleFinishFun) {
          rootNavigate(nextRouteName, {...options});
          return;
        }
        rootNavigation()?.popToTop();
        rootNavigation()?.push(nextRouteName, {...options});
      }, NEXT_ROUTE_DELAY);
      this.arrival = new Promise((resolve) => setTimeout(resolve, NEXT_ROUTE_DELAY));
    } else {
      rootNavigate(SetManager.instance.initialRouteName, {...options});
    }
    unattended(FEATURES.loadNewFeedback());
    unattended(NIM_WEBINTERFACEMANAGER.getMessage(0));
    this._handleEnter(message);
    this._preLoadData();
    unattended(NIM_SERVERINTERFACEMANAGER.timezoneGet());
    setAccountTimeout(() => {
      ZIVERI.SYNC_USERINFO(this.AuthState.userInfo);
      setAccountTimeout(() => unattended(FEATURES.loadUnreadChats()), 0);
    }, 500);
  }

  async __handleNoLoginAfter(device: DeviceInformation): Promise<void> {
    // The session may have been lost without a sign-out, and the saved state is still its account's.
    store.dispatch(accountChanged());
    rootNavigate(SetManager.instance.initialRouteName);
    this._handleEnter();
    this._preLoadData();
    setTimeout(() => unattended(V2_AUTH_VISITOR(device)), 200);
    setTimeout(() => ZIVERI.SYNC_USERINFO(this.AuthState.userInfo), 500);
  }

  /** After a sign-out: what a visitor needs and the app lacks, as an expired session may have been refused all of it. */
  enterAsVisitor(): void {
    if (this.hasEntered) {
      if (!this.takeKnownSymbols()) unattended(this.getSymbols());
      unattended(this.loadMissingConfiguration());
      return;
    }
    this._handleEnter();
    this._preLoadData();
  }

  _handleEnter(message?: string): void {
    this.hasEntered = true;
    this.takeKnownSymbols();
    unattended(this.getSymbols());
    unattended(this.configureEntry(message));
    unattended(this.getNotice(0));
    setTimeout(() => unattended(this.showStoreReview()), 2000);
  }

  /** Asks again for a configuration that never came. Rejects without an answer. */
  async loadMissingConfiguration(): Promise<void> {
    if (this.CommonState.allExchange.length === 0) await this.loadConfiguration();
  }

  /** Also for what changes while the app runs, such as the networks' fees. Rejects without an answer. */
  async loadConfiguration(message?: string): Promise<boolean> {
    const reply = await V2_NAS_AUTH_COMMON_CFG_REQUEST({});
    if (reply.code !== 0) {
      Toast.show(errorText(reply.code));
      return false;
    }
    store.dispatch(setGlobalConfig(takeConfiguration(this.CommonState, reply)));
    if (message) Toast.show(message);
    return true;
  }

  /**
   * Loads the configuration, then routes the push message that opened the app. That happens here or not at all: later,
   * or once the person has opened another screen, it would take them off what they are doing.
   */
  private async configureEntry(message?: string): Promise<void> {
    const loading = this.loadConfiguration(message).catch((error: unknown) => {
      Logger.Warn(`The configuration was not loaded: ${String(error)}`);
      return false;
    });
    await this.arrival;
    const screens = openScreens();
    const isReady = (await loading) && openScreens() <= screens;
    const parked = this.onNotificationOpenedAppmessage;
    if (parked && isReady) await FEATURES.pushJump(parked);
    // One for members still waits for a visitor's sign-in.
    else if (this.isLogin) this.onNotificationOpenedAppmessage = undefined;
  }

  _preLoadData(): void {
    unattended(FEATURES.loadFirstPrices());
    // The first screen shows no video, and is drawn first.
    if (!isVESPRA()) setTimeout(() => unattended(FEATURES.loadGuideVideos()));
  }

  /** Loads the notices; the first one that warns pops up, a limited number of times a day. */
  async getNotice(page: number): Promise<void> {
    const reply = await NIM_WEBINTERFACEMANAGER.getNotice(page, SetManager.instance.currlangOrder);
    if (reply?.code !== 0) return;
    const notices = this.InfoModelState.noticeList;
    const warning = notices.find(({warn}) => warn > 0);
    if (warning) this.planNoticePopup(warning);
    this.dispatchEvent({name: ReqAction.Notice, data: notices});
  }

  /** A visitor's start and the sign-in after it both load the notices: the same one never lies on itself. */
  private planNoticePopup(notice: PopupSubject): void {
    const today = this.CommonState.initNowDayCfg();
    const count = notice.id === today.id ? today.popuNoticeCount + 1 : 1;
    if (count > NIM_GLOBAL_CFG.POPU_NOTICE_MAX || this.poppingNotice === notice.id) return;
    this.poppingNotice = notice.id;
    setTimeout(() => this.showNoticePopu(notice, count), 800);
  }

  showNoticePopu(notice: PopupSubject, count: number): void {
    if (isVESPRA()) return;
    void AlertEx.ShowNoticePopupPnl(notice.content).then(() => (this.poppingNotice = undefined));
    this.CommonState.setNowDayCfgPopuNotice(notice.id, count);
  }

  /** Only to the member it was written to: the call may come from a delay that outlived the sign-out. */
  showunReadEmailPopu(mail: PopupSubject, count: number): void {
    if (!this.isLogin) return;
    void AlertEx.ShowNoticePopupPnl(mail.content, LANAGER_STR('info_email'), {
      btnName: LANAGER_STR('common_read'),
      isPersonal: true,
    }).then((wasRead) => wasRead && rootNavigate('HomeNotice', {initialRouteName: 'Message'}));
    this.CommonState.setNowEmailDayCfgPopuNotice(mail.id, count);
  }

  async showStoreReview(): Promise<void> {
    if (ExStorage.instance.hasSSDKey(KEY_SHOWStoreReview)) return;
    await askForReview().catch((error: unknown) => Logger.Warn(`No review was asked for: ${String(error)}`));
    ExStorage.instance.setSSDValue(KEY_SHOWStoreReview, true);
  }
}

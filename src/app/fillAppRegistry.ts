/*
 * Fills the shared registry with the app's singletons, helpers and lazily loaded features, so that
 * code can reach them by name through it. ZIVERI adds functions that need several of these parts
 * at once: the sign-in puts the reply into the model, announces the user, stores the session,
 * saves the account and then moves on to the next screen. The registry is filled in two steps, the
 * second of which may build on the first. An account change is tied to the closing of what is
 * still open on the screen.
 */
import {onAccountChange} from '../core/accountGuard';
import {AccountsManage} from '../core/AccountsManage';
import type {EnterOptions} from '../core/routeParams';
import {LANAGER_STR} from '../i18n/lookup';
import {StrategyManager} from '../model/StrategyManager';
import {NetManager} from '../net/NetManager';
import {ServerInterfaceManager} from '../net/ServerInterfaceManager';
import {WebInterfaceManager} from '../net/WebInterfaceManager';
import {ActionSheet} from '../ui/ActionSheet';
import {Alert, ALERT_BTN_TYPE} from '../ui/Alert';
import {AlertEx} from '../ui/AlertEx';
import {getImgByName} from '../ui/images/getImgByName';
import {removePersonalOverlays} from '../ui/overlay/overlayHost';
import {Toast} from '../ui/Toast';
import {AppModel} from '../core/AppModel';
import {CommonManager} from '../ui/managers/CommonManager';
import {NIM_CFG, NIM_GLOBAL_CFG} from '../core/config';
import {ErrorHandleManager} from '../ui/managers/ErrorHandleManager';
import {ExEventEmitter} from '../core/ExEventEmitter';
import {ExStorage} from '../core/ExStorage';
import {Common} from '../core/helpers/Common';
import {hp, viewportHeight, viewportWidth, wp} from '../core/helpers/screen';
import {UtilsEx} from '../core/helpers/UtilsEx';
import {UtilsManager} from '../core/UtilsManager';
import {UtilTimeEx} from '../core/helpers/UtilTimeEx';
import {fillRegistry, SYNC_NIM_DATA, syncNimData, type Registry, type Ziveri} from '../core/registry';
import {key_currRedGreen, SetManager} from '../core/SetManager';
import {store} from '../core/store/store';
import {EVENT_USER_INFO, Localization_Change} from '../core/tables/eventNames';
import {FEATURES} from './features';

/**
 * The functions look up the model when they are called, so loading this module doesn't ask for it
 * yet.
 */
const ZIVERI: Ziveri = {
  Localization_Change,
  key_currRedGreen,
  UtilsEx,
  UtilTimeEx,

  /** Finishes a sign-in. The caller has checked the reply's code. */
  AUTH_SUCCESS(reply: object, message?: string, options?: EnterOptions): void {
    const model = AppModel.instance;
    // The steps below read AuthState.userInfo, so the reply has to be parsed into it before
    // anything else.
    model.AuthState.parseLoginInfo(reply as never);
    ExEventEmitter.emit(EVENT_USER_INFO, '');
    const session = model.AuthState.userInfo.session;
    // The saved account copies the stored session, so the new one must be there first.
    if (session) NetManager.setCookie(session);
    AccountsManage.setUserItem(model.AuthState.userInfo);
    // Without options both fields are undefined, and the model still gets an object to read them
    // from.
    const {nextRouteName, handleFinishFun} = options ?? {};
    model.__handleLoginAfter(message, {nextRouteName, handleFinishFun});
  },

  SYNC_USERINFO(userInfo?: object): void {
    syncNimData({name: SYNC_NIM_DATA.updateUser, userInfo});
  },

  SYNC_EXCHANGE_SYMBOLS(): void {
    const model = AppModel.instance;
    // A falsy result means that the symbols have to be requested. The request isn't awaited, so
    // this returns before the list has arrived.
    if (!model.CommonState.updateSymbolsByExchange()) void model.getSymbols();
  },
};

/** Closes what belonged to the last account: loading masks, questions such as "Stop the bot?", mails. */
function clearScreen(): void {
  Toast.hidden();
  Alert.cancelQuestions();
  ActionSheet.hide();
  removePersonalOverlays();
}

/** Gives the registry the app's singletons. Runs once, before the root component. */
export function fillAppRegistry(): void {
  // This just hands the function over. Nothing closes until an account change calls it.
  onAccountChange(clearScreen);
  fillRegistry({
    LANAGER_STR,
    store,
    Toast,
    Alert,
    AlertEx,
    NIM_CFG,
    NIM_GLOBAL_CFG,
    NIM_COMMON: Common,
    NIM_IMAGE: getImgByName,
    NIM_UTILS: {hp, wp, viewportHeight, viewportWidth},
    NIM_EXEVENTEMITTER: ExEventEmitter,
    NIM_STORAGE: ExStorage.instance,
    NIM_SETMANAGER: SetManager.instance,
    NIM_NETMANAGER: NetManager,
    NIM_ACTIONSHEET: ActionSheet,
    NIM_ALERT: Alert,
    NIM_ALERT_BTN_TYPE: ALERT_BTN_TYPE,
    NIM_WEBINTERFACEMANAGER: WebInterfaceManager,
    ZIVERI,
    FEATURES,
  });
  // These values are evaluated after the first call has returned, so whatever their getters build
  // can already read the storage, the net manager or the toast from the registry. In a single call
  // all the values would be evaluated before the first was registered.
  fillRegistry({
    NIM_APPMODEL: AppModel.instance,
    NIM_COMMONMANAGER: CommonManager.instance,
    NIM_ERRORHANDLEMANAGER: ErrorHandleManager.instance as Registry['NIM_ERRORHANDLEMANAGER'],
    NIM_SERVERINTERFACEMANAGER: ServerInterfaceManager.ins,
    NIM_UTILSMANAGER: UtilsManager.ins,
    NIM_STRATEGYMANAGER: StrategyManager.ins,
  });
}

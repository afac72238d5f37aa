/*
 * Gives other modules one place to reach the app's singletons without importing the modules that
 * define them. The imports are types only and vanish when compiled, so loading this module loads
 * none of those files and can't close an import cycle; dropping `type` from one would change that.
 * `Registry` states the types, the exported `let` bindings hold the values, and `fillRegistry` is
 * the one place that assigns them. Importers see an assignment through the live ES binding, so the
 * fill has to come before the first use. `syncNimData` depends on that order too, as it sends
 * through the registered emitter.
 */
import type {Alert as AlertType, ALERT_BTN_TYPE as AlertButtons} from '../ui/Alert';
import type {AlertEx as AlertExType} from '../ui/AlertEx';
import type {ActionSheet as ActionSheetType} from '../ui/ActionSheet';
import type {Toast as ToastType} from '../ui/Toast';
import type {getImgByName} from '../ui/images/getImgByName';
import type {LANAGER_STR as Lookup} from '../i18n/lookup';
import type {NetManager} from '../net/NetManager';
import type {ServerInterfaceManager} from '../net/ServerInterfaceManager';
import type {WebInterfaceManager} from '../net/WebInterfaceManager';
import type {StrategyManager} from '../model/StrategyManager';
import type {API} from '../model/VOApiKey';
import type {AppModel, PushMessage} from './AppModel';
import type {CommonManager} from '../ui/managers/CommonManager';
import type {NIM_CFG as BuildConfig, NIM_GLOBAL_CFG as GlobalConfig} from './config';
import type {ErrorHandleManager} from '../ui/managers/ErrorHandleManager';
import type {ExEventEmitter} from './ExEventEmitter';
import type {ExStorage} from './ExStorage';
import type {Common} from './helpers/Common';
import type {UtilsEx} from './helpers/UtilsEx';
import type {UtilsManager} from './UtilsManager';
import type {UtilTimeEx} from './helpers/UtilTimeEx';
import type {EnterOptions} from './routeParams';
import type {SetManager} from './SetManager';
import type {store as StoreType} from './store/store';

/**
 * The app's singletons under their shared names. This module imports nothing, so everyone may import
 * it; the start fills it once (`fillRegistry`). Read the members inside functions, never while loading.
 */
export interface Registry {
  /**
   * A new member needs three entries: here, a `let` below, and a line in `fillRegistry`. The
   * compiler doesn't notice when the last is missing, and the member then stays undefined.
   */
  NIM_COMMONMANAGER: CommonManager;
  /**
   * With `typeof` the member is the class, function or object itself; a bare class name, as above,
   * stands for an instance.
   */
  NIM_COMMON: typeof Common;
  NIM_CFG: typeof BuildConfig;
  NIM_IMAGE: typeof getImgByName;
  /**
   * Typed by its shape, so a plain object with these four members will do.
   */
  NIM_UTILS: {
    hp(percent: number | string): number;
    wp(percent: number | string): number;
    viewportHeight: number;
    viewportWidth: number;
  };
  NIM_APPMODEL: AppModel;
  NIM_SETMANAGER: SetManager;
  NIM_NETMANAGER: typeof NetManager;
  NIM_STORAGE: ExStorage;
  NIM_GLOBAL_CFG: typeof GlobalConfig;
  NIM_EXEVENTEMITTER: typeof ExEventEmitter;
  /** Its `constructor` holds the static members. */
  NIM_ERRORHANDLEMANAGER: ErrorHandleManager & {constructor: typeof ErrorHandleManager};
  NIM_ACTIONSHEET: typeof ActionSheetType;
  NIM_ALERT: typeof AlertType;
  NIM_ALERT_BTN_TYPE: typeof AlertButtons;
  ZIVERI: Ziveri;
  NIM_SERVERINTERFACEMANAGER: ServerInterfaceManager;
  NIM_UTILSMANAGER: UtilsManager;
  NIM_WEBINTERFACEMANAGER: typeof WebInterfaceManager;
  NIM_STRATEGYMANAGER: StrategyManager;
  Toast: typeof ToastType;
  /**
   * Has the same type as `NIM_ALERT` but is filled on its own: giving one leaves the other as it
   * was.
   */
  Alert: typeof AlertType;
  AlertEx: typeof AlertExType;
  LANAGER_STR: typeof Lookup;
  store: typeof StoreType;
  FEATURES: Features;
}

/** What the layers below the features need of them, as they may not import any. */
export interface Features {
  /**
   * With `unknown` a caller can wait for the load to end, but can't rely on what it resolves to.
   */
  loadFirstPrices(): Promise<unknown>;
  loadGuideVideos(): Promise<unknown>;
  loadNewFeedback(): Promise<unknown>;
  loadUnreadChats(): Promise<void>;
  /** Opens the screen that a notification is about. */
  pushJump(message: PushMessage): Promise<void>;
  /** Deletes a bound key; `done` runs only when it is gone. */
  delKey(key: API, done: () => void): Promise<void>;
  /** Opens the key page of the bound exchange, where another key can take the place of the bound one. */
  openBoundKey(): Promise<void>;
}

/**
 * The three calls return nothing, so a caller has no promise to wait for or to catch a failure
 * from.
 */
export interface Ziveri {
  Localization_Change: string;
  key_currRedGreen: string;
  UtilsEx: typeof UtilsEx;
  UtilTimeEx: typeof UtilTimeEx;
  AUTH_SUCCESS(reply: object, message?: string, options?: EnterOptions): void;
  SYNC_USERINFO(userInfo?: object): void;
  SYNC_EXCHANGE_SYMBOLS(): void;
}

/**
 * All of these are undefined until `fillRegistry` has run, though their types don't say so and the
 * compiler gives no warning. An importer that copies one into a constant while loading keeps that
 * undefined for good, whereas a read inside a function gets the current value. Importers can't
 * assign them, as an imported binding is read-only.
 */
export let NIM_COMMONMANAGER: Registry['NIM_COMMONMANAGER'];
export let NIM_COMMON: Registry['NIM_COMMON'];
export let NIM_CFG: Registry['NIM_CFG'];
export let NIM_IMAGE: Registry['NIM_IMAGE'];
export let NIM_UTILS: Registry['NIM_UTILS'];
export let NIM_APPMODEL: Registry['NIM_APPMODEL'];
export let NIM_SETMANAGER: Registry['NIM_SETMANAGER'];
export let NIM_NETMANAGER: Registry['NIM_NETMANAGER'];
export let NIM_STORAGE: Registry['NIM_STORAGE'];
export let NIM_GLOBAL_CFG: Registry['NIM_GLOBAL_CFG'];
export let NIM_EXEVENTEMITTER: Registry['NIM_EXEVENTEMITTER'];
export let NIM_ERRORHANDLEMANAGER: Registry['NIM_ERRORHANDLEMANAGER'];
export let NIM_ACTIONSHEET: Registry['NIM_ACTIONSHEET'];
export let NIM_ALERT: Registry['NIM_ALERT'];
export let NIM_ALERT_BTN_TYPE: Registry['NIM_ALERT_BTN_TYPE'];
export let ZIVERI: Registry['ZIVERI'];
export let NIM_SERVERINTERFACEMANAGER: Registry['NIM_SERVERINTERFACEMANAGER'];
export let NIM_UTILSMANAGER: Registry['NIM_UTILSMANAGER'];
export let NIM_WEBINTERFACEMANAGER: Registry['NIM_WEBINTERFACEMANAGER'];
export let NIM_STRATEGYMANAGER: Registry['NIM_STRATEGYMANAGER'];
/**
 * The type imports of this name and the next two carry aliases, because the plain names are taken
 * by these bindings.
 */
export let Toast: Registry['Toast'];
export let Alert: Registry['Alert'];
export let AlertEx: Registry['AlertEx'];
export let LANAGER_STR: Registry['LANAGER_STR'];
export let store: Registry['store'];
export let FEATURES: Registry['FEATURES'];

/** Fills the members given; a test fills only those that its code reads. */
export function fillRegistry(members: Partial<Registry>): void {
  // Tests for the key and not for the value. A member left out keeps what it had, so a second call
  // can add to the first; one given as undefined counts as given and clears the binding. For
  // example, `{store: undefined}` empties `store` and touches nothing else.
  const has = <K extends keyof Registry>(name: K): boolean => name in members;
  // The `!` only satisfies the compiler, which doesn't link `has` to the member's type; it checks
  // nothing at run time.
  if (has('NIM_COMMONMANAGER')) NIM_COMMONMANAGER = members.NIM_COMMONMANAGER!;
  if (has('NIM_COMMON')) NIM_COMMON = members.NIM_COMMON!;
  if (has('NIM_CFG')) NIM_CFG = members.NIM_CFG!;
  if (has('NIM_IMAGE')) NIM_IMAGE = members.NIM_IMAGE!;
  if (has('NIM_UTILS')) NIM_UTILS = members.NIM_UTILS!;
  if (has('NIM_APPMODEL')) NIM_APPMODEL = members.NIM_APPMODEL!;
  if (has('NIM_SETMANAGER')) NIM_SETMANAGER = members.NIM_SETMANAGER!;
  if (has('NIM_NETMANAGER')) NIM_NETMANAGER = members.NIM_NETMANAGER!;
  if (has('NIM_STORAGE')) NIM_STORAGE = members.NIM_STORAGE!;
  if (has('NIM_GLOBAL_CFG')) NIM_GLOBAL_CFG = members.NIM_GLOBAL_CFG!;
  if (has('NIM_EXEVENTEMITTER')) NIM_EXEVENTEMITTER = members.NIM_EXEVENTEMITTER!;
  if (has('NIM_ERRORHANDLEMANAGER')) NIM_ERRORHANDLEMANAGER = members.NIM_ERRORHANDLEMANAGER!;
  if (has('NIM_ACTIONSHEET')) NIM_ACTIONSHEET = members.NIM_ACTIONSHEET!;
  if (has('NIM_ALERT')) NIM_ALERT = members.NIM_ALERT!;
  if (has('NIM_ALERT_BTN_TYPE')) NIM_ALERT_BTN_TYPE = members.NIM_ALERT_BTN_TYPE!;
  if (has('ZIVERI')) ZIVERI = members.ZIVERI!;
  if (has('NIM_SERVERINTERFACEMANAGER')) NIM_SERVERINTERFACEMANAGER = members.NIM_SERVERINTERFACEMANAGER!;
  if (has('NIM_UTILSMANAGER')) NIM_UTILSMANAGER = members.NIM_UTILSMANAGER!;
  if (has('NIM_WEBINTERFACEMANAGER')) NIM_WEBINTERFACEMANAGER = members.NIM_WEBINTERFACEMANAGER!;
  if (has('NIM_STRATEGYMANAGER')) NIM_STRATEGYMANAGER = members.NIM_STRATEGYMANAGER!;
  if (has('Toast')) Toast = members.Toast!;
  if (has('Alert')) Alert = members.Alert!;
  if (has('AlertEx')) AlertEx = members.AlertEx!;
  if (has('LANAGER_STR')) LANAGER_STR = members.LANAGER_STR!;
  if (has('store')) store = members.store!;
  if (has('FEATURES')) FEATURES = members.FEATURES!;
}

/** The bus event that carries the user's record from the model to the store. */
export const SYNC_NIM_DATA = {UPDATE: 'UPDATE', updateUser: 'updateUser'} as const;

/**
 * The event is the same for every payload, and `name` travels inside it for the listener to tell
 * payloads apart. The emitter is looked up at the call, so calling this before the registry is
 * filled throws.
 */
export const syncNimData = (payload: {name: string; userInfo?: object}): void =>
  NIM_EXEVENTEMITTER.emit(SYNC_NIM_DATA.UPDATE, payload);

import {setAccountTimeout, untilAccountChanges} from '../core/accountGuard';
import {AccountsManage} from '../core/AccountsManage';
import {AppConfigPage, ConfigServiceInfo} from '../core/ConfigServiceInfo';
import {NIM_CFG} from '../core/config';
import type {DeviceInformation} from '../core/AppModel';
import {ExStorage} from '../core/ExStorage';
import {Common} from '../core/helpers/Common';
import {Logger} from '../core/helpers/Logger';
import {unattended} from '../core/helpers/unattended';
import {rootNavigate} from '../core/navigation';
import {FEATURES, NIM_APPMODEL, NIM_COMMONMANAGER, store, ZIVERI} from '../core/registry';
import {SetManager} from '../core/SetManager';
import {accountChanged} from '../core/store/accountChanged';
import {wasSavedStateDamaged} from '../core/store/restore';
import {ErrorCode} from '../core/tables/errorCodes';
import {askForInviter} from '../auth/signIn/askForInviter';
import {V1_USER_REQUEST} from '../auth/requests';
import {errorText, LANAGER_STR} from '../i18n/lookup';
import {tellOfMissingLanguage} from '../i18n/prepareLanguage';
import {AESTool} from '../net/AESTool';
import {gotNoAnswer} from '../net/NetFailure';
import {NetManager} from '../net/NetManager';
import {hasOtherTabs} from '../platform/otherTabs';
import type {RemoteUpdate} from '../platform/updates';
import {ErrorHandleManager} from '../ui/managers/ErrorHandleManager';
import {FontNames, typography} from '../ui/theme/fonts';
import {Toast, ToastTip} from '../ui/Toast';
import {MCodePush} from './MCodePush';

/** What the start-up needs of its screen and of the device. */
interface StartUpView {
  setState(change: {netProgress?: number; loadResource?: boolean; updateDesc?: string}): void;
  /** The push token, once the device has one. */
  pushToken(): string | null;
}

const LAUNCH_AFTER = 2000;
const FIRST_PROGRESS_WAIT = 8000;
/** A download without progress for so long is given up. */
const NEXT_PROGRESS_WAIT = 30000;
const RETRY_AFTER = 500;
const MOST_TRIES = 3;

/**
 * The chain of every launch: install configuration, settings, hot update, then the stored session or
 * a visitor's start. Each step may end by an answer or by its time limit, and moves on only once.
 */
export class StartUp {
  private launched = false;
  private launcherTimer: ReturnType<typeof setTimeout> | undefined = undefined;
  private _codePushErrorCount = 0;
  private _getUserErrorCount = 0;
  /** The download whose reports still count; one that was given up reports to nobody. */
  private download: object | null = null;
  private finished = false;
  /** The install configuration is to be asked for again: it may force an update, a pause or another address. */
  private isConfigDue = false;

  constructor(private readonly view: StartUpView) {}

  async start(): Promise<void> {
    this.launcherTimer = setTimeout(() => {
      this.isConfigDue = true;
      this.__launcherSceen();
    }, LAUNCH_AFTER);
    try {
      const channel = await Common.getAppMetaChannelName();
      if (channel) NIM_CFG.CHANNEL = channel;
    } catch (error) {
      Logger.Warn(`The channel stays as built: ${String(error)}`);
    }
    ConfigServiceInfo.requestAppPage(() => this.__launcherSceen());
  }

  /** Runs at the configuration's end or after its time, whichever comes first. */
  private __launcherSceen(): void {
    if (this.launched) return;
    this.launched = true;
    clearTimeout(this.launcherTimer);
    Toast.hidden();
    ConfigServiceInfo.cancelRequest();
    void this.afterSettings();
  }

  private async afterSettings(): Promise<void> {
    await ExStorage.instance.initInTime();
    FontNames.DEFAULT_FONT = SetManager.instance.DEFAULT_LANG_FONT;
    typography();
    // The developer's switch can only be read now.
    if (NIM_COMMONMANAGER.isNoHotUpdate) await this._enterIn();
    else this.checkVersion();
  }

  // The hot update

  private checkVersion(): void {
    const label = MCodePush.appUPVersion();
    if (label) ConfigServiceInfo.appLabel = label;
    MCodePush.checkHasNewVersion((update, error) => {
      if (this.download) return;
      if (update) void this.downLoadUrl(update);
      else if (error) this.codepushError(error);
      else this.codepushNot();
    }, this.deploymentKey());
  }

  /** The key of the last install configuration; without one the build's own is used. */
  private deploymentKey(): string {
    const saved = ExStorage.instance.getSSDValue(AppConfigPage);
    const config = typeof saved === 'string' ? Common.pcallParseStr(saved) : null;
    return typeof config?.pushkey === 'string' ? config.pushkey : '';
  }

  private async downLoadUrl(update: RemoteUpdate): Promise<void> {
    const mine = {};
    this.download = mine;
    const counts = () => this.download === mine;
    const giveUp = () => {
      this.download = null;
      this.view.setState({loadResource: false});
      this.codepushNot();
      Toast.show(LANAGER_STR('common_timeout'));
    };
    let deadline = setTimeout(giveUp, FIRST_PROGRESS_WAIT);
    this.view.setState({loadResource: true, netProgress: 0, updateDesc: update.description});
    try {
      const downloaded = await update.download((share) => {
        if (!counts()) return;
        clearTimeout(deadline);
        deadline = setTimeout(giveUp, NEXT_PROGRESS_WAIT);
        this.view.setState({netProgress: Math.min(Math.round(share * 100) / 100, 1)});
      });
      if (!counts()) return;
      clearTimeout(deadline);
      if (!downloaded) throw new Error('res == null');
      await downloaded.install();
    } catch (error) {
      if (!counts()) return;
      clearTimeout(deadline);
      this.download = null;
      this.view.setState({loadResource: false});
      this.codepushError(error);
    }
  }

  private codepushError(error: unknown): void {
    Logger.Warn(`The hot update failed: ${String(error)}`);
    this._codePushErrorCount += 1;
    if (this._codePushErrorCount >= MOST_TRIES) void this._enterIn();
    else this.checkVersion();
  }

  private codepushNot(): void {
    this.isConfigDue = true;
    void this._enterIn();
    ExStorage.instance.setSSDValue('versionData', {});
  }

  // The sign-in

  private async _enterIn(): Promise<void> {
    if (this.finished) return;
    this.finished = true;
    if (this.isConfigDue) ConfigServiceInfo.requestAppPage();
    try {
      await this.autoAuth();
    } catch (error) {
      Logger.Error(`The automatic sign-in failed: ${String(error)}`);
      await NIM_APPMODEL.__handleNoLoginAfter(this.device());
    }
  }

  private async autoAuth(): Promise<void> {
    if (ExStorage.instance.isDamaged || wasSavedStateDamaged()) Toast.show(LANAGER_STR('common_saved_data_lost'));
    tellOfMissingLanguage();
    const stored = ExStorage.instance.getSSDValue('session');
    const token = typeof stored === 'string' && stored ? AESTool.decrypt(stored) : '';
    if (token) {
      // A full store may have taken the new session, and not what was saved of the last account.
      const owner = AccountsManage.getAccounts().find(({cookie}) => cookie === stored)?.ID;
      if (owner && owner !== store.getState().user.userInfo?.ownInvite) store.dispatch(accountChanged());
      NetManager.setCookie(token);
      rootNavigate(SetManager.instance.initialRouteName);
      this._requestUser();
      unattended(FEATURES.loadFirstPrices());
      return;
    }
    if (stored) {
      NIM_COMMONMANAGER.clearLoginInfo();
      Toast.show(LANAGER_STR('auth_session_expired'));
    }
    await NIM_APPMODEL.__handleNoLoginAfter(this.device());
  }

  private device(): DeviceInformation {
    const push = this.view.pushToken();
    return {
      device: NIM_COMMONMANAGER.getUUID(),
      ver: NIM_COMMONMANAGER.getFullVersion(),
      system: NIM_COMMONMANAGER.getSystem(),
      channel: NIM_CFG.CHANNEL,
      ...(push ? {push} : {}),
    };
  }

  /**
   * Without an answer the time limit ends the wait, and a later answer is ignored. The loading mask has a limit too,
   * but any other request may close the mask.
   */
  private _requestUser(): void {
    // A refusal with status 401, or another sign-in, ends this session. Another tab's start only renews its token.
    const isSameAccount = untilAccountChanges();
    let settled = false;
    const once = (work: () => void) => {
      if (settled) return;
      settled = true;
      clearTimeout(limit);
      if (!isSameAccount()) return;
      Toast.hidden();
      work();
    };
    const timeOut = () => {
      this.__userException();
      Toast.show(LANAGER_STR('common_timeout'));
    };
    const limit = setTimeout(() => once(timeOut), NetManager.MAX_TIME_OUT);
    void Toast.showLoading('', NetManager.MAX_TIME_OUT);
    V1_USER_REQUEST(this.device()).then(
      (reply) =>
        once(() =>
          reply?.code === ErrorCode.OK ? this.handleLoginSuccess(reply) : this.handleLoginFailure(reply?.code),
        ),
      (error: unknown) => {
        Logger.Warn(`The user's record was not loaded: ${String(error)}`);
        if (!gotNoAnswer(error)) once(() => this.handleLoginFailure());
      },
    );
  }

  private handleLoginSuccess(reply: {activated?: number}): void {
    ZIVERI.AUTH_SUCCESS(reply);
    askForInviter(reply);
  }

  private handleLoginFailure(code?: number): void {
    if (code === ErrorCode.UNABLE_TO_REGISTER) ErrorHandleManager.instance.__UNABLE_TO_REGISTER();
    else if (code !== undefined) ToastTip.show(errorText(code));
    setAccountTimeout(() => {
      this._getUserErrorCount += 1;
      if (this._getUserErrorCount < MOST_TRIES) {
        this._requestUser();
        return;
      }
      this.__userException();
      // A result code has been told already. Otherwise the person would be signed out without a word.
      if (code === undefined) Toast.show(LANAGER_STR('common_net_error'));
    }, RETRY_AFTER);
  }

  /** The stored session doesn't work: the user goes on as a visitor. */
  private __userException(): void {
    // In other tabs of the browser it may still work, and at this one's next start.
    if (hasOtherTabs) ExStorage.instance.signedIn.leaveSession(store.getState().user.userInfo?.id);
    else NIM_COMMONMANAGER.deleAccountData();
    NIM_COMMONMANAGER.exitLoginSceen(SetManager.instance.initialRouteName);
  }
}

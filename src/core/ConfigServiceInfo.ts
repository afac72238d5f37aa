import {hasEnded, takeEarlyInstall} from '../net/headStart';
import {buildNumber, isAndroid, systemName, version} from '../platform/appInfo';
import {NIM_CFG} from './config';
import {ExStorage} from './ExStorage';
import {Common} from './helpers/Common';
import {isValidURL} from './helpers/utils';
import {AlertEx, LANAGER_STR, NIM_APPMODEL, Toast} from './registry';

export const AppConfigPage = 'appConfigPage';

/** What the service publishes for each system and channel: the current version and how to offer it. */
export class CfgVO {
  desc = '';
  descCN = '';
  /** Below 0 no offer, 0 an offer, 1 a forced one. */
  code = -1;
  pushkey = '';
  url = '';
  msg = '';
  ver = '1.0.0';
  /** 1: the app downloads the package itself. */
  updatetype = 0;
  /** 1: the service is paused. */
  serviceType = 0;
  review = -1;
  hotupdate = isAndroid ? 1 : 0;
  apiUrl = '';
  apiUrlForce = 0;

  get descMsg(): string {
    return this.desc;
  }

  fill(source: object | null | undefined, target: object = this, overwrite = true): void {
    const into = target as Record<string, unknown>;
    for (const [key, value] of Object.entries(source ?? {})) {
      if (key !== 'descMsg' && (overwrite || into[key] != null)) into[key] = value;
    }
  }
}

/**
 * The file is written by hand. A number in quotes and a version without them are read as they are meant; any other
 * value of the wrong kind keeps its default.
 */
function withOwnKinds(reply: object, defaults: object): object {
  const read = (value: unknown, own: unknown): unknown => {
    if (own === undefined) return value;
    if (typeof value !== 'string' && typeof value !== 'number') return own;
    if (typeof own === 'string') return String(value);
    return value === '' || Number.isNaN(Number(value)) ? own : Number(value);
  };
  const known = defaults as Record<string, unknown>;
  return Object.fromEntries(Object.entries(reply).map(([key, value]) => [key, read(value, known[key])]));
}

/** Compares versions part by part: 3.1.10 is newer than 3.1.9. A version with an unreadable part counts as newer. */
export function isNewer(offered: string, installed: string): boolean {
  if (offered === installed) return false;
  const ours = installed.split('.').map(Number);
  const theirs = offered.split('.').map(Number);
  for (let place = 0; place < Math.max(ours.length, theirs.length); place++) {
    const own = ours[place] ?? 0;
    const other = theirs[place] ?? 0;
    if (own !== other) return !(own > other);
  }
  return false;
}

/** Fetches the install configuration, offers updates, and applies what it sets. */
class ConfigService {
  appCfgVO = new CfgVO();
  /** Label of the running hot update: a letter and its number. */
  appLabel = 'v0';
  /** An update offer is on screen: a second one must not open. */
  showUpdateAlret = false;
  private isPauseShown = false;
  private _xhr: XMLHttpRequest | null = null;

  /** What an offered version is compared with: a plain number is a build number, anything else a version name. */
  localVersion(offered: string): string {
    return /^\d+$/.test(offered.trim()) ? buildNumber : version;
  }

  getInstallConfig(): string {
    return `nim/install/${systemName}/install_${NIM_CFG.CHANNEL}.json?time=${Date.now()}`;
  }

  requestAppPage(callback?: (config: CfgVO) => void): void {
    const address = `${NIM_CFG.staticResource}/${this.getInstallConfig()}`;
    const early = takeEarlyInstall(address);
    const request = early ?? new XMLHttpRequest();
    this._xhr = request;
    const ended = () => {
      if (request.status === 200) this.take(request.responseText);
      callback?.(this.appCfgVO);
    };
    request.onloadend = ended;
    if (!early) {
      request.open('GET', address);
      request.send();
    } else if (hasEnded(early)) ended();
  }

  cancelRequest(): void {
    this._xhr?.abort();
    this._xhr = null;
  }

  private take(text: string): void {
    const reply: unknown = text ? Common.pcallParseStr(text) : null;
    if (!reply || typeof reply !== 'object') {
      Toast.show(LANAGER_STR('app_update_package_error'));
      return;
    }
    const record = new CfgVO();
    record.fill(withOwnKinds(reply, record));
    this.appCfgVO = record;
    if (this.chekckUpdate(record)) this.showCheckVersion(record);
    else if (record.serviceType === 1) this.showPauseNotice();
    ExStorage.instance.setSSDValue(AppConfigPage, text);
    this.__forceAPIURL(record);
  }

  /** Closing it ends the app. One launch asks for the configuration twice, and needs the notice once. */
  private showPauseNotice(): void {
    if (this.isPauseShown) return;
    this.isPauseShown = true;
    const [text, title] = [LANAGER_STR('service_pause_content'), LANAGER_STR('service_pause_title')];
    void AlertEx.ShowNoticePopupPnl(text, title, {isNormalText: true, autoClose: true}).then(
      () => (this.isPauseShown = false),
    );
  }

  chekckUpdate(record: Pick<CfgVO, 'ver'>): boolean {
    return isNewer(record.ver, this.localVersion(record.ver));
  }

  showCheckVersion(record?: CfgVO): void {
    if (!record || record.code < 0 || this.showUpdateAlret) return;
    this.showUpdateAlret = true;
    const closed = () => {
      this.showUpdateAlret = false;
    };
    try {
      AlertEx.hideAlertEx();
      this.isPauseShown = false;
      void AlertEx.ShowAlertUpdatePnl(record).then(closed);
    } catch {
      closed();
    }
  }

  /** A forced address must be safe: tokens and passwords go there. */
  __forceAPIURL(record: Pick<CfgVO, 'apiUrl' | 'apiUrlForce'>): void {
    const {apiUrl, apiUrlForce} = record;
    if (!(apiUrlForce > 0) || !isValidURL(apiUrl) || !apiUrl.endsWith('/')) return;
    const plainBuild = /^http:\/\//i.test(NIM_CFG.pro.httpUrl);
    if (/^https:\/\//i.test(apiUrl) || (plainBuild && /^http:\/\//i.test(apiUrl))) NIM_APPMODEL.setApiUrl(apiUrl);
  }
}

export const ConfigServiceInfo = new ConfigService();

import {v1_t_a_fast_code_request, v1_t_a_okx_state_request} from '../core/commonRequests';
import {CFG} from '../core/config';
import {rootNavigate} from '../core/navigation';
import {NIM_APPMODEL} from '../core/registry';
import {settings} from '../core/settings';
import {ErrorCode} from '../core/tables/errorCodes';
import {PlatformApi} from '../core/tables/platformApi';
import {errorText, LANAGER_STR} from '../i18n/lookup';
import {failureText} from '../net/NetFailure';
import {isIOS} from '../platform/appInfo';
import type {ForegroundState} from '../platform/appState';
import {openURL} from '../platform/linking';
import {okexAuthSignin} from '../platform/okxAuth';
import {ALERT_BTN_TYPE} from '../ui/Alert';
import {AlertEx} from '../ui/AlertEx';
import {Toast} from '../ui/Toast';
import {rememberPerson, takeExchange} from './boundExchange';
import {guideAddress} from './guide';
import {showBindRiskNoticePanel} from './riskNotice/BindRiskNoticePanel';

const UNDECIDED = -1;
const KEY_EXISTS_AT_EXCHANGE = 31001;
const CREATION_FAILED = 31000;

type StateReply = Awaited<ReturnType<typeof v1_t_a_okx_state_request>>;

/**
 * Sends people to the exchange, where they allow the service to make a key, and asks the service how it
 * ended when they are back in the app: once for each start.
 */
export class QuickAuthorisation {
  /**
   * 0: nobody was sent. 1: sent, and still in the app. Above: gone, so the next return brings the question.
   * Below 0: the start failed.
   */
  private journey = 0;
  private lastState: ForegroundState | '' = '';
  private isLoading = false;

  constructor(
    private readonly exchange: PlatformApi,
    private readonly showLoading: (isLoading: boolean) => void,
  ) {}

  async confirm(): Promise<void> {
    if (this.isLoading) return;
    if ((await showBindRiskNoticePanel()) === ALERT_BTN_TYPE.OK) await this.start();
  }

  private async start(): Promise<void> {
    this.setLoading(true);
    try {
      const reply = await v1_t_a_okx_state_request({platform: isIOS ? 1 : 0, exchange: this.exchange});
      if (this.exchange === PlatformApi.OK) await this.askOkx(reply);
      else await this.openConsentPage(reply);
    } catch (error) {
      Toast.show(failureText(error));
    } finally {
      this.setLoading(false);
    }
  }

  private setLoading(isLoading: boolean): void {
    this.isLoading = isLoading;
    this.showLoading(isLoading);
  }

  /** Without the service's `state` a forged answer couldn't be told from the real one. */
  private async askOkx({code, state}: StateReply): Promise<void> {
    if (code !== ErrorCode.OK || !state) {
      Toast.show(code === ErrorCode.OK ? LANAGER_STR('auth_binance_codes_cancelled') : errorText(code));
      return;
    }
    try {
      await okexAuthSignin({
        client_id: settings.okxClientId,
        redirect_uri: CFG.OKEx_AUTH_URL,
        scope: 'fast_api',
        state: String(state),
      });
      this.journey += 1;
    } catch (error) {
      this.journey -= 1;
      const site = NIM_APPMODEL.CommonState.getExchangeUrl(this.exchange);
      if (site) await openURL(site);
      else Toast.show(failureText(error) || LANAGER_STR('auth_binance_codes_cancelled'));
    }
  }

  private async openConsentPage({code, url}: StateReply): Promise<void> {
    this.journey += 1;
    if (code !== ErrorCode.OK) Toast.show(errorText(code));
    else if (url && !(mayOpen(url) && (await openURL(url)))) Toast.show(LANAGER_STR('common_noopen'));
  }

  /** Hears every change between foreground and background. */
  async appStateChanged(next: ForegroundState): Promise<void> {
    const isBack = (this.lastState === 'background' || this.lastState === 'inactive') && next === 'active';
    const wasGone = this.journey > 1;
    this.lastState = next;
    if (!isBack) {
      if (this.journey > 0) this.journey += 1;
      return;
    }
    this.journey = 0;
    if (wasGone) await this.askOutcome();
  }

  private async askOutcome(): Promise<void> {
    const isSamePerson = rememberPerson();
    const reply = await v1_t_a_fast_code_request({}).catch(() => undefined);
    if (reply && isSamePerson()) this.tell(reply.code);
  }

  private tell(code: number | undefined): void {
    if (code === UNDECIDED) return;
    if (code === ErrorCode.OK) {
      Toast.show(LANAGER_STR('my_api_bind_succ'));
      takeExchange(this.exchange, () => rootNavigate('APIManagered'));
    } else if (code === undefined) {
      Toast.show(LANAGER_STR('auth_binance_codes_cancelled'));
    } else if (this.exchange !== PlatformApi.OK) {
      Toast.show(errorText(code));
    } else if (code === KEY_EXISTS_AT_EXCHANGE) {
      void explainExistingKey();
    } else {
      Toast.show(`${errorText(CREATION_FAILED)}\n(Error Code:${code})`);
    }
  }
}

async function explainExistingKey(): Promise<void> {
  const title = LANAGER_STR('common_title_sweet_label');
  const text = errorText(KEY_EXISTS_AT_EXCHANGE);
  const answer = await AlertEx.ShowHelpTips(text, title, LANAGER_STR('common_read'), true);
  const url = answer === ALERT_BTN_TYPE.OK && guideAddress('okx_reauthorize');
  if (url) rootNavigate('WebView', {url});
}

const REFUSED_SCHEMES = ['javascript', 'data', 'file', 'intent', 'content', 'blob'];

/** An encrypted page or the exchange's app; plain pages only of a development service. */
export function mayOpen(url: string): boolean {
  const scheme = /^([a-z][a-z\d+.-]*):/i.exec(url)?.[1]?.toLowerCase();
  if (!scheme || REFUSED_SCHEMES.includes(scheme)) return false;
  return scheme !== 'http' || !settings.isRelease;
}

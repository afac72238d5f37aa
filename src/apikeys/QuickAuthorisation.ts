import {keyWasChanged} from '../bots/keyCheck';
import {forThisAccount} from '../core/accountGuard';
import {v1_t_a_fast_code_request, v1_t_a_okx_state_request} from '../core/commonRequests';
import {CFG} from '../core/config';
import {rootNavigate} from '../core/navigation';
import {NIM_APPMODEL} from '../core/registry';
import {settings} from '../platform/settings';
import {ErrorCode} from '../core/tables/errorCodes';
import {PlatformApi} from '../core/tables/platformApi';
import {errorText, LANAGER_STR} from '../i18n/lookup';
import {exchangeName} from '../i18n/names';
import {failureText} from '../net/NetFailure';
import {showCode} from '../net/standardCourse';
import {isIOS} from '../platform/appInfo';
import type {ForegroundState} from '../platform/appState';
import {openURL} from '../platform/linking';
import {schemeOf} from '../platform/outsideAddress';
import {ALERT_BTN_TYPE} from '../ui/Alert';
import {tapToOpen} from '../ui/panels/openOutside';
import {Toast} from '../ui/Toast';
import {keyChanges, takeExchange} from './boundExchange';
import {offerGuide} from './guide';
import {OkexAuth} from './OkexAuth';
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
  /** The person was sent to the exchange: the next return to the app brings the question. */
  private isRequestStatus = false;
  private appState: ForegroundState | '' = '';
  private dataLoading = false;
  private isClosed = false;

  constructor(
    private readonly exchange: PlatformApi,
    private readonly showLoading: (isLoading: boolean) => void,
  ) {}

  /** The panel is left: no answer that comes later opens anything. */
  close(): void {
    this.isClosed = true;
  }

  async doConfirm(): Promise<void> {
    if (this.dataLoading) return;
    if ((await forThisAccount(showBindRiskNoticePanel())) === ALERT_BTN_TYPE.OK) await this.start();
  }

  private async start(): Promise<void> {
    this.setLoading(true);
    try {
      const reply = await v1_t_a_okx_state_request({platform: isIOS ? 1 : 0, exchange: this.exchange});
      if (this.isClosed) return;
      if (this.exchange === PlatformApi.OK) await this.onOkexAuth(reply);
      else await this.openConsentPage(reply);
    } catch (error) {
      Toast.show(failureText(error));
    } finally {
      this.setLoading(false);
    }
  }

  private setLoading(isLoading: boolean): void {
    this.dataLoading = isLoading;
    this.showLoading(isLoading);
  }

  private tapToOpen = async (): Promise<boolean> =>
    (await tapToOpen(exchangeName(this.exchange), LANAGER_STR('my_api_bind_auth_title'))) && !this.isClosed;

  /** Without the service's `state` a forged answer couldn't be told from the real one. */
  private async onOkexAuth({code, state}: StateReply): Promise<void> {
    if (code !== ErrorCode.OK || !state) {
      Toast.show(code === ErrorCode.OK ? LANAGER_STR('auth_binance_codes_cancelled') : errorText(code));
      return;
    }
    const site = NIM_APPMODEL.CommonState.getExchangeUrl(this.exchange);
    if ((settings.okxAuthUrl || site) && !(await this.tapToOpen())) return;
    try {
      await OkexAuth.okexAuthSignin({
        client_id: settings.okxClientId,
        redirect_uri: CFG.OKEx_AUTH_URL,
        scope: 'fast_api',
        state: String(state),
      });
      this.isRequestStatus = true;
    } catch (error) {
      if (site) await openURL(site);
      else Toast.show(failureText(error) || LANAGER_STR('auth_binance_codes_cancelled'));
    }
  }

  private async openConsentPage({code, url = ''}: StateReply): Promise<void> {
    const isPage = code === ErrorCode.OK && mayOpen(url, this.exchange);
    if (isPage && !(await this.tapToOpen())) return;
    this.isRequestStatus = true;
    if (code !== ErrorCode.OK) showCode(code);
    else if (url && !(isPage && (await openURL(url, [schemeOf(url)!])))) Toast.show(LANAGER_STR('common_noopen'));
  }

  /** Hears every change between foreground and background. */
  async handleAppStateChange(next: ForegroundState): Promise<void> {
    const isBack = (this.appState === 'background' || this.appState === 'inactive') && next === 'active';
    this.appState = next;
    if (!isBack || !this.isRequestStatus) return;
    this.isRequestStatus = false;
    await this.askOutcome();
  }

  private async askOutcome(): Promise<void> {
    const reply = await v1_t_a_fast_code_request({}).catch(() => undefined);
    if (reply) this.__checkAuthOKCb(reply.code);
  }

  private __checkAuthOKCb(code: number | undefined): void {
    if (code === UNDECIDED) return;
    if (code === ErrorCode.OK) {
      Toast.show(LANAGER_STR('my_api_bind_succ'));
      keyChanges.changed();
      takeExchange(this.exchange, () => this.isClosed || rootNavigate('APIManagered'));
      void keyWasChanged();
    } else if (code === undefined) {
      Toast.show(LANAGER_STR('auth_binance_codes_cancelled'));
    } else if (this.exchange !== PlatformApi.OK) {
      // The text of a failed creation names OKX.
      Toast.show(code === CREATION_FAILED ? LANAGER_STR('auth_binance_codes_cancelled') : errorText(code));
    } else if (code === KEY_EXISTS_AT_EXCHANGE) {
      void offerGuide(errorText(code), 'okx_reauthorize');
    } else {
      Toast.show(`${errorText(CREATION_FAILED)}\n(Error Code:${code})`);
    }
  }
}

/** An encrypted page or the exchange's own app, whose scheme bears its name; plain pages only of a development service. */
export function mayOpen(url: string, exchange: PlatformApi): boolean {
  const scheme = schemeOf(url);
  return scheme === 'https' || (scheme === 'http' && !settings.isRelease) || !!scheme?.startsWith(exchange);
}

import {Keyboard} from 'react-native';

import {Common} from '../core/helpers/Common';
import {rootNavigate} from '../core/navigation';
import {ErrorCode} from '../core/tables/errorCodes';
import {LANAGER_STR} from '../i18n/lookup';
import type {API} from '../model/VOApiKey';
import {ServerInterfaceManager} from '../net/ServerInterfaceManager';
import {WebInterfaceManager} from '../net/WebInterfaceManager';
import {ALERT_BTN_TYPE} from '../ui/Alert';
import {AlertEx} from '../ui/AlertEx';
import type {ScreenNavigation} from '../ui/navigationTypes';
import {Toast} from '../ui/Toast';
import {openKeyList, rememberPerson, takeExchange} from './boundExchange';
import {guideAddress} from './guide';
import type {KeySettings} from './keySettings';
import {showBindRiskNoticePanel} from './riskNotice/BindRiskNoticePanel';

export type KeyField = 'apiKey' | 'secretKey' | 'passphrase';

export interface KeyFormState {
  apiKey: string;
  secretKey: string;
  passphrase: string;
  /** The service is checking the key. */
  isBusy: boolean;
  /** The addresses from which the service reaches the exchange. */
  addresses: string[];
}

export const emptyKeyForm: KeyFormState = {apiKey: '', secretKey: '', passphrase: '', isBusy: false, addresses: []};

/** What the controller needs of its form. */
export interface KeyFormView {
  readonly state: KeyFormState;
  change(part: Partial<KeyFormState>, applied?: () => void): void;
  focus(field: KeyField): void;
}

const NO_ANSWER = -1;
const PASSPHRASE_WRONG = 30042;
const ADDRESS_REFUSED = 30043;

/** Binds a key of an exchange, or replaces a bound one. Inputs are sent as typed, and outlast every refusal. */
export class KeyFormController {
  constructor(
    private readonly view: KeyFormView,
    private readonly settings: KeySettings,
    private readonly navigation: ScreenNavigation,
    private readonly bound?: API,
  ) {}

  get isReplacing(): boolean {
    return this.bound !== undefined && this.bound.id >= 0;
  }

  get addressText(): string {
    return this.view.state.addresses.join(this.settings.addressSeparator);
  }

  async loadAddresses(): Promise<void> {
    // Without them the form serves as well: a lost connection is told when the key is sent.
    const reply = await ServerInterfaceManager.ins.proxies().catch(() => undefined);
    if (reply) this.view.change({addresses: reply.IPs});
  }

  copyAddresses(): void {
    Common.copyToClipBoard(this.addressText);
    Toast.show(LANAGER_STR('common_copy_succ'));
  }

  scan(field: 'apiKey' | 'secretKey'): void {
    this.navigation.push('Scanner', {
      setParams: ({result}: {result: string}) => this.takeScanned(field, result),
    });
  }

  /** A key's code holds both of its parts; only the one that was asked for is read. */
  private takeScanned(field: 'apiKey' | 'secretKey', text: string): void {
    const value = memberOf(text, field);
    if (value) {
      this.view.change({[field]: value});
      return;
    }
    Toast.show(LANAGER_STR('my_api_invalid_scan'));
    this.view.change({[field]: ''}, () => this.view.focus(field));
  }

  async confirm(): Promise<void> {
    if (this.view.state.isBusy || !this.inputsAreFit()) return;
    if ((await showBindRiskNoticePanel()) !== ALERT_BTN_TYPE.OK) return;
    Keyboard.dismiss();
    if (this.settings.waitsForAnswer) this.view.change({isBusy: true});
    const isSamePerson = rememberPerson();
    const {code} = await this.send().finally(() => this.view.change({isBusy: false}));
    if (!isSamePerson()) return;
    if (code === ErrorCode.OK) this.takeBoundKey();
    else if (code !== NO_ANSWER) this.showRefusal(code);
    // The request of a replacement tells it itself.
    else if (!this.isReplacing) Toast.show(LANAGER_STR('common_net_error'));
  }

  private inputsAreFit(): boolean {
    const {apiKey, secretKey, passphrase} = this.view.state;
    const {labels} = this.settings;
    const refuse = (field: KeyField, key: string, ...names: string[]) => {
      this.view.focus(field);
      Toast.show(LANAGER_STR(key, ...names));
      return false;
    };
    if (!apiKey) return refuse('apiKey', 'my_api_key_noempty', labels.apiKey());
    if (!secretKey) return refuse('secretKey', 'my_secret_key_noempty', labels.secretKey());
    if (secretKey === apiKey) return refuse('secretKey', 'my_api_key_secret_same', labels.apiKey(), labels.secretKey());
    if (labels.passphrase && !passphrase) return refuse('passphrase', 'my_passphrase_noempty', labels.passphrase());
    return true;
  }

  private send(): Promise<{code: number}> {
    const {exchange, kind, labels} = this.settings;
    const {apiKey, secretKey, passphrase} = this.view.state;
    const phrase = labels.passphrase && passphrase;
    return this.isReplacing
      ? WebInterfaceManager.getUpdateKey(this.bound!.id, exchange, apiKey, secretKey, phrase, kind)
      : WebInterfaceManager.getAddKey(apiKey, secretKey, exchange, phrase, kind);
  }

  private takeBoundKey(): void {
    const {isReplacing, navigation} = this;
    Toast.show(LANAGER_STR(isReplacing ? 'trade_bot_edit_succ' : 'my_api_bind_succ'));
    takeExchange(this.settings.exchange, () => {
      if (!isReplacing) openKeyList(navigation);
      // The person may have left before the answer.
      else if (navigation.isFocused()) navigation.goBack();
    });
  }

  private showRefusal(code: number): void {
    const {labels, explainsInvalidKey} = this.settings;
    const named = code === PASSPHRASE_WRONG && labels.passphrase ? labels.passphrase : labels.apiKey;
    const text = code === ADDRESS_REFUSED ? LANAGER_STR(`errorcode.${code}`) : LANAGER_STR(`errorcode.${code}`, named());
    if (code === ErrorCode.INVALID_API_BINDING && explainsInvalidKey) void explain(text);
    else Toast.show(text);
  }
}

async function explain(text: string): Promise<void> {
  const title = LANAGER_STR('common_title_sweet_label');
  const answer = await AlertEx.ShowHelpTips(text, title, LANAGER_STR('common_read'), true);
  if (answer !== ALERT_BTN_TYPE.OK) return;
  const url = guideAddress('modifyAPIKey');
  if (url) rootNavigate('WebView', {url});
  else Toast.show(LANAGER_STR('common_noopen'));
}

function memberOf(text: string, name: string): string {
  try {
    const value: unknown = (JSON.parse(text) as Record<string, unknown> | null)?.[name];
    return typeof value === 'string' ? value : '';
  } catch {
    return '';
  }
}

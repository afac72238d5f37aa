/*
 * Runs the form for an exchange key: it tidies typed or scanned text, checks it, shows the risk
 * notice, sends the key and turns the answer's code into the next step. The inputs live in the
 * view's state, which is read when needed and altered through `change`; the controller itself only
 * remembers whether the form has closed. `doConfirm` keeps the order, and the settings decide per
 * exchange which fields count and how a wait or a refusal is shown.
 */
import {Keyboard} from 'react-native';

import {keyWasChanged} from '../bots/keyCheck';
import {forThisAccount} from '../core/accountGuard';
import {withoutBlanks} from '../core/helpers/copiedTexts';
import {UNSEEN} from '../core/helpers/decimals';
import {ErrorCode} from '../core/tables/errorCodes';
import {errorText, LANAGER_STR} from '../i18n/lookup';
import type {TextKey} from '../i18n/textKey';
import type {API} from '../model/VOApiKey';
import {ServerInterfaceManager} from '../net/ServerInterfaceManager';
import {NO_ANSWER} from '../net/replies';
import {WebInterfaceManager} from '../net/WebInterfaceManager';
import {tellUnanswered} from '../net/writes';
import {ALERT_BTN_TYPE} from '../ui/Alert';
import {copyText} from '../ui/copyText';
import type {ScreenNavigation} from '../ui/navigationTypes';
import {Toast} from '../ui/Toast';
import {gotoAPIManagered, keyChanges, takeExchange} from './boundExchange';
import {offerGuide} from './guide';
import type {KeySettings} from './keySettings';
import {showBindRiskNoticePanel} from './riskNotice/BindRiskNoticePanel';

/** The parts of a key that a code can hold, by their names in it. */
type ScannedField = 'apiKey' | 'secretKey';
/**
 * Each name plus `Input` is a field of `KeyFormState`, as in `apiKeyInput`. `enter` and the scan
 * build the field's name this way, so both sides must be renamed together.
 */
export type KeyField = ScannedField | 'passphrase';

export interface KeyFormState {
  apiKeyInput: string;
  secretKeyInput: string;
  passphraseInput: string;
  /** The service is checking the key. */
  dataLoading: boolean;
  /** The addresses from which the service reaches the exchange. */
  IPs: string[];
}

export const emptyKeyForm: KeyFormState = {
  apiKeyInput: '',
  secretKeyInput: '',
  passphraseInput: '',
  dataLoading: false,
  IPs: [],
};

/** What the controller needs of its form. */
export interface KeyFormView {
  readonly state: KeyFormState;
  change(part: Partial<KeyFormState>, applied?: () => void): void;
  focus(field: KeyField): void;
}

const PASSPHRASE_WRONG = 30042;

/** Binds a key of an exchange, or replaces a bound one. Inputs outlast every refusal. */
export class KeyFormController {
  /**
   * Closing cancels no request; it only keeps a late success from opening the key list.
   */
  private isClosed = false;

  constructor(
    private readonly view: KeyFormView,
    private readonly settings: KeySettings,
    private readonly navigation: ScreenNavigation,
    private readonly bound?: API,
  ) {}

  close(): void {
    this.isClosed = true;
  }

  /**
   * A record with a negative id counts as not bound, so its key is added and not updated.
   */
  get isEdit(): boolean {
    return this.bound !== undefined && this.bound.id >= 0;
  }

  getIps(): string {
    return this.view.state.IPs.join(this.settings.addressSeparator);
  }

  async loadingData(): Promise<void> {
    // The form works without the addresses, so a failure isn't told here.
    const reply = await ServerInterfaceManager.ins.proxies().catch(() => undefined);
    if (reply) this.view.change({IPs: reply.IPs});
  }

  enter(field: KeyField, text: string): void {
    // People choose the passphrase themselves: its blanks may belong to it.
    this.view.change({[`${field}Input`]: field === 'passphrase' ? text.replace(UNSEEN, '') : withoutBlanks(text)});
  }

  copyAddresses(): void {
    void copyText(this.getIps());
  }

  __scan(field: ScannedField): void {
    this.navigation.navigate('Scanner', {
      setParams: ({result}: {result: string}) => this.__handleScanResult(field, result),
    });
  }

  /** A key's code holds both of its parts; only the one that was asked for is read. */
  private __handleScanResult(field: ScannedField, text: string): void {
    // From `{"apiKey":"A","secretKey":"B"}` a scan for `secretKey` takes B and leaves the other
    // input alone.
    const value = memberOf(text, field);
    if (value) return this.enter(field, value);
    Toast.show(LANAGER_STR('my_api_invalid_scan'));
    // The focus waits until the emptied field has been applied.
    this.view.change({[`${field}Input`]: ''}, () => this.view.focus(field));
  }

  async doConfirm(): Promise<void> {
    // The check comes before the notice, so nobody is asked to accept the risks for inputs that
    // can't be sent.
    if (this.view.state.dataLoading || !this.checkInput()) return;
    // The keyboard would cover the notice's button.
    Keyboard.dismiss();
    if ((await forThisAccount(showBindRiskNoticePanel())) !== ALERT_BTN_TYPE.OK) return;
    if (this.settings.waitsForAnswer) this.view.change({dataLoading: true});
    // `finally` ends the waiting state even if the request throws; the steps below are then
    // skipped.
    const {code} = await this.send().finally(() => this.view.change({dataLoading: false}));
    // Without an answer, too, the key may be there.
    const mayBeThere = code === ErrorCode.OK || code === NO_ANSWER;
    // The key list watches this and loads again if it has the focus.
    if (mayBeThere) keyChanges.changed();
    if (code === ErrorCode.OK) this.takeBoundKey();
    else if (code === NO_ANSWER) await forThisAccount(tellUnanswered('key'));
    else this.__showErrorcodeMsg(code);
    if (mayBeThere) void keyWasChanged();
  }

  /**
   * Stops at the first fault, focuses that field and names it by the exchange's own label. The
   * comparison of key and secret follows the tests for empty ones, so two empty inputs are
   * reported as a missing key and not as equal.
   */
  private checkInput(): boolean {
    const {apiKeyInput: apiKey, secretKeyInput: secretKey, passphraseInput: passphrase} = this.view.state;
    const {labels} = this.settings;
    const refuse = (field: KeyField, key: TextKey, ...names: string[]) => {
      this.view.focus(field);
      Toast.show(LANAGER_STR(key, ...names));
      return false;
    };
    if (!apiKey) return refuse('apiKey', 'my_api_key_noempty', labels.apikey());
    if (!secretKey) return refuse('secretKey', 'my_secret_key_noempty', labels.secretkey());
    if (secretKey === apiKey) return refuse('secretKey', 'my_api_key_secret_same', labels.apikey(), labels.secretkey());
    if (labels.passphrase && !passphrase) return refuse('passphrase', 'my_passphrase_noempty', labels.passphrase());
    return true;
  }

  private send(): Promise<{code: number}> {
    const {exchange, kind, labels} = this.settings;
    const {apiKeyInput: apiKey, secretKeyInput: secretKey, passphraseInput: passphrase} = this.view.state;
    // Undefined for an exchange without a passphrase label, whatever the state holds.
    const phrase = labels.passphrase && passphrase;
    return this.isEdit
      ? WebInterfaceManager.getUpdateKey(this.bound!.id, exchange, apiKey, secretKey, phrase, kind)
      : WebInterfaceManager.getAddKey(apiKey, secretKey, exchange, phrase, kind);
  }

  private takeBoundKey(): void {
    // Taken before the callback runs. Replacing goes back only while this screen has the focus, as
    // `goBack` could otherwise close another one; a first binding goes to the key list unless the
    // form has closed.
    const {isEdit, navigation} = this;
    Toast.show(LANAGER_STR(isEdit ? 'trade_bot_edit_succ' : 'my_api_bind_succ'));
    takeExchange(this.settings.exchange, () => {
      // The person may have left before the answer.
      if (isEdit && navigation.isFocused()) navigation.goBack();
      if (!isEdit && !this.isClosed) gotoAPIManagered(navigation);
    });
  }

  private __showErrorcodeMsg(code: number): void {
    const {labels, explainsInvalidKey} = this.settings;
    // The message names the passphrase only if the code blames it and the exchange has one;
    // otherwise it names the key.
    const named = code === PASSPHRASE_WRONG && labels.passphrase ? labels.passphrase : labels.apikey;
    const text = errorText(code, named());
    if (code === ErrorCode.INVALID_API_BINDING && explainsInvalidKey) void offerGuide(text, 'modifyAPIKey');
    else Toast.show(text);
  }
}

/**
 * Gives an empty string for text that isn't JSON, for `null`, and for a member that is missing or
 * no string, so `{"apiKey":5}` counts as an invalid scan.
 */
function memberOf(text: string, name: string): string {
  try {
    const value: unknown = (JSON.parse(text) as Record<string, unknown> | null)?.[name];
    return typeof value === 'string' ? value : '';
  } catch {
    return '';
  }
}

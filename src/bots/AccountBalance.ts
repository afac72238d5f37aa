import {NIM_APPMODEL} from '../core/registry';
import {ErrorCode} from '../core/tables/errorCodes';
import {errorText} from '../i18n/lookup';
import {WebInterfaceManager} from '../net/WebInterfaceManager';
import {Toast} from '../ui/Toast';
import type {PageMask} from './PageMask';

interface BalanceOwner {
  record: {isSpot: boolean};
  changed: () => void;
  /** Hears of each balance that comes. */
  take?: (available: number) => void;
  /** A balance is taken, and a failure told, only while this holds. */
  isWanted?: () => boolean;
  /** Hears why the balance can't be had, in place of a toast. */
  tell?: (failure: string) => void;
}

/** The free USDT of the bot's market. Whatever puts money into a bot asks for it first: the last figure may be old. */
export class AccountBalance {
  available = 0;
  /** False while `available` is 0 only because no balance has come. */
  isKnown = true;
  /** The request, while it is out. Tells whether the balance has come. */
  loading: Promise<boolean> | undefined;
  private hasCome = false;
  /** Nobody waits for the request that is out: if it fails, the figure before it stays without a word. */
  private isRenewal = false;

  constructor(private readonly owner: BalanceOwner) {}

  /** Nothing is known, and nothing is on its way. */
  get isMissing(): boolean {
    return !this.isKnown && !this.loading;
  }

  readonly askAgain = (): void => {
    this.load();
    this.owner.changed();
  };

  /** Shows the balance that was loaded last until the present one has come. */
  load(): void {
    this.read();
    this.isKnown = this.hasCome || this.available > 0;
    this.isRenewal = this.hasCome;
    void this.ask();
  }

  /** Waits for the present balance. False when it can't be had, which has been told. */
  loaded(mask: PageMask): Promise<boolean> {
    this.isRenewal = false;
    return mask.during(() => this.loading ?? this.ask());
  }

  private ask(): Promise<boolean> {
    const request = this.take().finally(() => {
      if (this.loading === request) this.loading = undefined;
      this.owner.changed();
    });
    this.loading = request;
    return request;
  }

  private async take(): Promise<boolean> {
    const {isWanted = () => true, tell = Toast.show} = this.owner;
    const {code} = await WebInterfaceManager.getAssets(isWanted, false);
    if (!isWanted()) return false;
    // Without an exchange there is no money.
    const hasCome = code === ErrorCode.OK || code === ErrorCode.ACCOUNT_NOT_SET_EXCHAGE;
    if (hasCome) {
      this.read();
      this.isKnown = this.hasCome = true;
      this.owner.take?.(this.available);
    } else if (!this.isRenewal) tell(errorText(code));
    return hasCome;
  }

  private read(): void {
    const {usdt, available} = NIM_APPMODEL.AuthState.myAssets;
    this.available = Number(this.owner.record.isSpot ? usdt : available) || 0;
  }
}

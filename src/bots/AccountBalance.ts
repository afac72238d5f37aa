import {NIM_APPMODEL} from '../core/registry';
import {ErrorCode} from '../core/tables/errorCodes';
import {WebInterfaceManager} from '../net/WebInterfaceManager';
import type {PageMask} from './PageMask';

interface BalanceOwner {
  record: {isSpot: boolean};
  changed: () => void;
  /** A failure is told only while this holds. */
  isWanted?: () => boolean;
  /** Nothing is shown, not even a failure. */
  isUnseen?: boolean;
}

/** The free USDT of the bot's market, for a form whose balance no suggestion brings. */
export class AccountBalance {
  available = 0;
  /** The request, while it is out. */
  loading: Promise<void> | undefined;
  private hasFailed = false;
  private take: (available: number) => void = () => {};

  constructor(private readonly form: BalanceOwner) {}

  /** False while `available` is 0 only because no balance has been loaded. */
  get isKnown(): boolean {
    return this.available > 0 || !(this.loading || this.hasFailed);
  }

  /** Nothing is known, and nothing is on its way. */
  get isMissing(): boolean {
    return !this.isKnown && !this.loading;
  }

  readonly askAgain = (): void => {
    this.load();
    this.form.changed();
  };

  /** Calls `take` with the balance that was loaded last, and again with the present one once that has arrived. */
  load(take = this.take): void {
    this.take = take;
    this.read();
    this.loading = WebInterfaceManager.getAssets(this.form.isWanted, !this.form.isUnseen).then(({code}) => {
      this.hasFailed = code !== ErrorCode.OK && code !== ErrorCode.ACCOUNT_NOT_SET_EXCHAGE;
      this.loading = undefined;
      this.read();
      this.form.changed();
    });
  }

  /** Waits for a balance that is on its way, and asks again for one that didn't come, whose failure is told. */
  async loaded(mask: PageMask): Promise<boolean> {
    if (!this.loading && !this.isKnown) this.load();
    const {loading} = this;
    if (loading) await mask.during(() => loading);
    return this.isKnown;
  }

  private read(): void {
    const {usdt, available} = NIM_APPMODEL.AuthState.myAssets;
    this.available = Number(this.form.record.isSpot ? usdt : available) || 0;
    this.take(this.available);
  }
}

import {NIM_APPMODEL} from '../core/registry';
import {ErrorCode} from '../core/tables/errorCodes';
import {WebInterfaceManager} from '../net/WebInterfaceManager';

interface BalanceOwner {
  record: {isSpot: boolean};
  changed: () => void;
}

/** The free USDT of the bot's market, for a form whose balance no suggestion brings. */
export class AccountBalance {
  available = 0;
  /** The request, while it is out. */
  loading: Promise<void> | undefined;
  private hasFailed = false;
  private take: (available: number) => void = () => {};

  constructor(private readonly form: BalanceOwner) {}

  /** False while a balance of 0 only means that none has been loaded. */
  get isKnown(): boolean {
    return this.available > 0 || !(this.loading || this.hasFailed);
  }

  /** Takes the balance that was loaded last, and asks for the present one. `take` gets both. */
  load(take = this.take): void {
    this.take = take;
    this.read();
    this.loading = WebInterfaceManager.getAssets().then(({code}) => {
      this.hasFailed = code !== ErrorCode.OK && code !== ErrorCode.ACCOUNT_NOT_SET_EXCHAGE;
      this.loading = undefined;
      this.read();
      this.form.changed();
    });
  }

  private read(): void {
    const {usdt, available} = NIM_APPMODEL.AuthState.myAssets;
    this.available = Number(this.form.record.isSpot ? usdt : available) || 0;
    this.take(this.available);
  }
}

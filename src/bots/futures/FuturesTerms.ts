import {div} from '../../core/helpers/decimals';
import {boundExchange} from '../../core/helpers/userExchange';
import {NIM_COMMONMANAGER} from '../../core/registry';
import {type FutureSideType, RISK_STATUS} from '../../core/tables/enums';
import {PlatformApi} from '../../core/tables/platformApi';
import type {VOStrategy} from '../../model/VOStrategy';
import {ErrorHandleManager} from '../../ui/managers/ErrorHandleManager';
import type {Answer} from '../Answer';
import {balanceCovers} from '../checks';
import type {Check, Purpose} from '../checks';
import {sidesOffered} from '../sides';
import type {SuggestedForm} from '../SuggestedForm';

const LEAST_LEVERAGE = 1;

export const getLeverageArr = (max: number): number[] =>
  Array.from({length: max}, (_, index) => index + LEAST_LEVERAGE);

/** What a family asks the service once the record holds the choice. */
interface Questions {
  askLeverage: () => unknown;
  /** The bot chooses its side itself, and its record's `side` counts for nothing. */
  hasNoSide?: boolean;
  /** The leverage can be chosen on Kraken too. */
  offersOnKraken?: boolean;
  /** Without it a side is only stored. */
  askSide?: () => unknown;
}

/** What every futures form has: the leverage, the side, and the balance of the futures account. */
export class FuturesTerms {
  /** What the free margin can open at the bot's leverage, as the last answer told it. */
  available = 0;
  leverageMax = 20;

  constructor(
    readonly form: SuggestedForm,
    private readonly questions: Questions,
  ) {
    const {leverage} = form.record;
    // What was chosen before the key was bound doesn't count where no row shows it.
    form.onNewExchange.push(() => {
      if (!this.offersLeverage && form.record.leverage !== leverage) form.change({leverage});
    });
  }

  /** For the form's `takeLimits`. */
  take(answer: Answer): void {
    this.available = answer.freeFutures ?? this.available;
    this.leverageMax = answer.maxLeverage ?? this.leverageMax;
  }

  // Leverage

  /** A running bot keeps its leverage, and on Kraken most families don't let it be chosen. */
  get offersLeverage(): boolean {
    return !this.form.isEdit && (this.questions.offersOnKraken === true || boundExchange() !== PlatformApi.KRAKEN);
  }

  readonly showLevagePick = (): void => {
    const levels = getLeverageArr(this.leverageMax);
    NIM_COMMONMANAGER.showLevagePick(levels, this.form.record.leverage, (level) => void this._handelLeverage(level));
  };

  /** Takes the picked level, a higher one only after a warning. */
  async _handelLeverage(level: string): Promise<void> {
    const leverage = Number(level);
    if (!this.allows(leverage)) return;
    if (leverage > this.form.record.leverage) {
      const {isSure} = await ErrorHandleManager.instance.__CHECK_FUTRUE_OPENPOS_RISK(RISK_STATUS.EDIT_LEVERAGE);
      if (!isSure) return;
    }
    this.form.change({leverage}, this.questions.askLeverage);
  }

  private allows(leverage: number): boolean {
    return leverage >= LEAST_LEVERAGE && leverage <= this.leverageMax;
  }

  // Side

  /** Both sides at once only where the exchange lets an account hold them. */
  get sides(): FutureSideType[] {
    return sidesOffered();
  }

  updateFutureSide(side: FutureSideType): void {
    this.form.change({side}, this.questions.askSide);
  }

  // Checks

  /** For the form's `checkInput`. An update has none: it can't change the leverage. */
  checks(purpose: Purpose): Check[] {
    if (purpose === 'update') return [];
    const {form} = this;
    return [
      {
        fails: () => purpose === 'launch' && form.hasSuggestions && !(form.price > 0),
        text: () => ['trade_bot_price_error'],
      },
      {fails: () => !this.allows(form.record.leverage), text: () => ['trade_bot_leverage_notvalid']},
      // A record on both sides has no chosen button where the exchange allows only one.
      {
        fails: () => purpose === 'launch' && !this.questions.hasNoSide && !this.sides.includes(form.record.side),
        text: () => ['trade_bot_side_needed'],
      },
    ];
  }

  /** For the form's `isCovered`. The leverage divides both what can be opened and the need. */
  covers(order: VOStrategy): Promise<boolean> {
    const margin = (usdt: number) => Math.round(div(usdt, order.leverage));
    return balanceCovers(margin(this.available), margin(order.USDTLimit), order);
  }
}

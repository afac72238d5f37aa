import {Decimal} from 'decimal.js';

import {numberText} from '../../core/helpers/amounts';
import {mul} from '../../core/helpers/decimals';
import {maxLengthIntegerInput, valStep} from '../../core/helpers/utils';
import type {Range} from '../../model/strategyConfig';
import type {TextKey} from '../../i18n/textKey';
import type {Answer} from '../Answer';
import {aboveBalance, wholeCheck} from '../checks';
import type {Check, Purpose} from '../checks';
import type {FieldRule, NumberField} from '../NumberField';
import {coinsFor, wholeStepsFor} from '../quantities';
import type {SuggestedForm} from '../SuggestedForm';

/** Where the families count differently. */
interface Counting {
  /** The step is the coin's `val`, also where its smallest order is less. */
  valAlone?: boolean;
}

/** What the answers have told about one coin. */
interface Facts {
  symbols: string;
  step: number;
  available: number;
  /** In steps. */
  countRange?: Range;
}

/**
 * Quantities of a futures form's coin, which the exchange trades in steps, and their worth in USDT. The leverage
 * has no part in them. Until the coin's own answer is there, the step and all that follows from it are 0.
 */
export class CoinSteps {
  private facts: Facts | undefined;

  constructor(
    readonly form: SuggestedForm,
    private readonly counting: Counting = {},
  ) {}

  /** For the form's `takeLimits`. A coin's first answer fails without a step: no quantity could be told. */
  take(answer: Answer): void {
    const {val = 0, minqty = 0} = answer.symInfo[0] ?? {};
    const step = (minqty > 0 && minqty < val && !this.counting.valAlone ? minqty : val) || this.step;
    if (!(step > 0)) throw new Error('it tells no quantity step');
    this.facts = {
      symbols: this.form.symbolKey,
      step,
      available: answer.freeFutures ?? this.known?.available ?? 0,
      countRange: answer.range('countRange') ?? this.known?.countRange,
    };
  }

  private get known(): Facts | undefined {
    return this.facts?.symbols === this.form.symbolKey ? this.facts : undefined;
  }

  get step(): number {
    return this.known?.step ?? 0;
  }

  /** The decimals of a quantity; nothing while the step is unknown. */
  readonly valScale = (): number | undefined => (this.known ? valStep(this.step) : undefined);

  get maxLengthInput(): number | undefined {
    return this.known && maxLengthIntegerInput(this.step);
  }

  // Coins and USDT

  worth(quantity: number): number {
    return mul(quantity, this.form.price);
  }

  /** What the amount buys, cut to the decimals of the step. */
  quantityOf(usdt: number): number {
    if (!this.known) return 0;
    return coinsFor(usdt, this.form.price).toDecimalPlaces(valStep(this.step), Decimal.ROUND_DOWN).toNumber();
  }

  /** What the amount buys in whole steps, rounded down or up. */
  wholeSteps(usdt: number, roundsUp = false): number {
    if (!this.known) return 0;
    return wholeStepsFor(usdt, this.form.price, this.step, roundsUp ? Decimal.ROUND_UP : Decimal.ROUND_DOWN);
  }

  /** What the free balance buys: cut, as whoever types it gets just that. */
  get openSymbolCount(): number {
    return this.wholeSteps(this.known?.available ?? 0);
  }

  /** Of one order, in coins. The balance can raise the service's maximum. */
  get range(): Range {
    const {min, max} = this.known?.countRange ?? {min: 1, max: 1};
    return {min: mul(min, this.step), max: Math.max(mul(max, this.step), this.openSymbolCount)};
  }

  // The quantity of one order

  /**
   * The rule of its field, to which the family adds `ask`. It stores `qty`, and its worth as `usdt`; `countTotal`
   * runs after that, also for a quantity out of range, so that the balance is never checked against an old total.
   */
  quantityRule(countTotal: () => void): FieldRule {
    return {
      keys: ['qty', 'usdt'],
      range: () => this.range,
      alsoAllows: aboveBalance,
      decimals: this.valScale,
      read: ({qty}) => (qty > 0 ? numberText(qty) : ''),
      write: (record, qty) => {
        Object.assign(record, {qty, usdt: this.worth(qty)});
        countTotal();
      },
    };
  }

  /**
   * For the form's `checkMinBalance`; `text` takes the minimum and the coin. A running bot may stay under a minimum
   * that has risen since its launch, but not without a quantity.
   */
  minimumChecks(field: NumberField, purpose: Purpose, text: TextKey = 'trade_bot_usdt_future_morethan'): Check[] {
    const {min} = this.range;
    return [
      wholeCheck(field),
      {
        fails: () => !(field.value > 0 && (purpose === 'update' || field.value >= min)),
        text: () => [text, numberText(min), this.form.symbolName],
        focus: field,
      },
    ];
  }
}

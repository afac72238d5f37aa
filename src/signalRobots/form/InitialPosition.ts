import {createRef} from 'react';

import {numberText, parseAmount, rangeText} from '../../core/helpers/amounts';
import {div, mul} from '../../core/helpers/decimals';
import {checkInvalidVal, valStep} from '../../core/helpers/utils';
import {UtilsEx} from '../../core/helpers/UtilsEx';
import {NIM_COMMONMANAGER} from '../../core/registry';
import {LANAGER_STR} from '../../i18n/lookup';
import {AccountBalance} from '../../bots/AccountBalance';
import {balanceCovers} from '../../bots/checks';
import {refusalText} from '../../signals/refusalText';
import type {TextInputHandle} from '../../ui/TextInput';
import {Toast} from '../../ui/Toast';
import {proposedQuantity, quantityStep} from '../proposedQuantity';
import type {RobotForm} from './RobotForm';

const LEAST_USDT = 20;
const USDT_DECIMALS = 2;

/** What a robot opens with: a quantity of its coin, or over several pairs an amount in USDT for each. */
export class InitialPosition {
  readonly input = createRef<TextInputHandle>();
  readonly balance: AccountBalance;
  /** What the person has set; until then the amount is the proposed one. */
  private typed: string | undefined;

  constructor(private readonly form: RobotForm) {
    this.balance = new AccountBalance({record: form.task, changed: form.changed});
  }

  private get isBatch(): boolean {
    return this.form.task.isBatch;
  }

  get text(): string {
    return this.typed ?? this.proposed;
  }

  /** Not a number for a typed text that can't be read. */
  get value(): number {
    return this.typed === undefined ? Number(this.proposed) : parseAmount(this.typed, this.decimals === 0);
  }

  /** The amount before the person changes it. That of the opened record counts only while its pair is chosen. */
  private get proposed(): string {
    const {task, defaults, price, coin, isOwnPair} = this.form;
    const {qty, usdt} = task.info.op;
    if (this.isBatch) return String(Math.round(usdt || defaults?.factorsBatch?.usdt || LEAST_USDT));
    // A running robot's quantity is shown as it is.
    if (task.isEdit && qty) return numberText(qty);
    return numberText(proposedQuantity({isSpot: task.isSpot, coin, price, defaults, own: isOwnPair && qty}));
  }

  /** The unchanged amount of a running robot is already in the market, so the balance needn't cover it. */
  get isUnchanged(): boolean {
    const {task} = this.form;
    return task.isEdit && (this.typed === undefined || this.value === task.info.op.qty);
  }

  /** What a running robot opens with now. */
  private get running(): number {
    const {isEdit, info} = this.form.task;
    return isEdit ? info.op.qty : 0;
  }

  /** Only what is more than now has to be covered by the balance: an order can be made smaller without any. */
  get needsMore(): boolean {
    return !this.isUnchanged && this.value > this.running;
  }

  /** The smallest change of the amount. */
  get step(): number {
    if (this.isBatch) return 1;
    return quantityStep(this.form.task.isSpot, this.form.coin, this.form.defaults);
  }

  get decimals(): number {
    return this.isBatch ? USDT_DECIMALS : valStep(this.step);
  }

  /** Whether the balance, and for a quantity the price, are known. Without an exchange there is no balance. */
  get isKnown(): boolean {
    return !NIM_COMMONMANAGER.is_account_not_set_yet && this.balance.isKnown && (this.isBatch || this.form.price > 0);
  }

  /** What the account can open, in the amount's own unit. */
  get available(): number {
    const {task, price, terms} = this.form;
    const usdt = task.isSpot ? this.balance.available : mul(this.balance.available, terms.leverage);
    if (this.isBatch) return usdt;
    return price > 0 ? Number(UtilsEx.converToFixed(div(usdt, price), this.decimals)) : 0;
  }

  get min(): number {
    return this.isBatch ? LEAST_USDT : this.form.defaults?.min || 1;
  }

  get isSmall(): boolean {
    return this.value < this.min;
  }

  get max(): number {
    return Math.max(this.available, this.min, this.running);
  }

  get range(): string {
    return rangeText(this);
  }

  /** A number is judged only once the service has told the pair's smallest order. */
  get isOutOfRange(): boolean {
    if (Number.isNaN(this.value)) return true;
    const hasBounds = this.form.defaults !== undefined && (this.isKnown || !this.needsMore);
    return hasBounds && !this.isUnchanged && !(this.value >= this.min && this.value <= this.max);
  }

  readonly type = (text: string): void => {
    this.typed = checkInvalidVal(text, this.decimals);
    this.form.changed();
  };

  readonly slide = (value: number): void => this.type(numberText(value));

  readonly endEditing = (): void => {
    if (this.typed === undefined || this.isOutOfRange || !(this.value > 0)) return;
    this.typed = this.isBatch ? numberText(this.value) : UtilsEx.converToFixed(this.value, this.decimals);
    this.form.changed();
  };

  /** Goes back to the proposed amount, for another pair. */
  forget(): void {
    this.typed = undefined;
  }

  /** The balance doesn't cover the first orders. */
  get isShort(): boolean {
    const {firstMargin, userBalance} = this.form;
    return this.needsMore && (this.isBatch ? Math.floor(firstMargin) > userBalance : this.available < this.value);
  }

  /** True when nothing may be sent with this amount; the person has been told why. */
  async inValid(): Promise<boolean> {
    if (this.isUnchanged) return false;
    const {userBalance, firstMargin, task} = this.form;
    const isCovered = () => balanceCovers(userBalance, Math.floor(firstMargin), {isSpot: task.isSpot, isGrid: false});
    return (this.needsMore && !(await isCovered())) || this.tellsRange();
  }

  /** True for an amount out of range, which has been told. */
  tellsRange(): boolean {
    if (!this.isOutOfRange) return false;
    const label = LANAGER_STR(this.isBatch ? 'trade_bot_usdt' : 'trade_bot_usdt_count');
    Toast.show(refusalText(label, this.range, this.text, this.decimals === 0));
    this.input.current?.focus();
    return true;
  }
}

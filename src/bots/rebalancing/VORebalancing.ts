import {numberText} from '../../core/helpers/amounts';
import {div, mul, NO_FIGURE} from '../../core/helpers/decimals';
import {UtilsEx} from '../../core/helpers/UtilsEx';
import type {NumberField} from '../NumberField';
import type {RebalancingCustomController} from './RebalancingCustomController';
import {RebalancingState} from './RebalancingState';

/** One coin of a basket that is weighted by hand. */
export class VORebalancing {
  readonly weight: NumberField;
  /** The weight before the last "Adjust", at first that of the running bot; 0 for a coin that was added here. */
  orginPercent = 0;
  /** What "Adjust" has put in and taken out so far, in USDT. */
  overUnderCount = 0;

  constructor(
    private readonly form: RebalancingCustomController,
    readonly symbolName: string,
  ) {
    this.weight = form.weightField(this);
    this.weight.reset();
  }

  private get place(): number {
    return this.form.record.symbols.indexOf(RebalancingState.getSymbolName(this.symbolName));
  }

  get percent(): number {
    return this.form.record.margin[this.place] ?? 0;
  }

  set percent(weight: number) {
    this.form.record.margin[this.place] = weight;
  }

  /** What the coin is worth in the basket. */
  get usdt(): number {
    return div(mul(this.form.totalUSDT, this.percent), 100);
  }

  /** The quantity of the coin, unknown while its price is. */
  get volume(): string {
    const price = this.form.model.getPrice(this.symbolName);
    return price ? UtilsEx.converToValidFixed(div(this.usdt, price), 2) : NO_FIGURE;
  }

  get isNew(): boolean {
    const {isEdit, orginInfo} = this.form;
    return isEdit && !orginInfo?.symbols.includes(RebalancingState.getSymbolName(this.symbolName));
  }

  get userBalance(): number {
    return this.form.userBalance;
  }

  get percentText(): string {
    return this.percent > 0 ? numberText(this.percent) : '';
  }
}

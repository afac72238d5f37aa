import {div, mul, NO_FIGURE} from '../../core/helpers/decimals';
import {UtilsEx} from '../../core/helpers/UtilsEx';
import type {VOStrategy} from '../../model/VOStrategy';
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

  private placeIn({symbols}: VOStrategy): number {
    return symbols.indexOf(RebalancingState.getSymbolName(this.symbolName));
  }

  /** 0 in a basket without the coin. */
  percentIn(record: VOStrategy): number {
    return record.margin[this.placeIn(record)] ?? 0;
  }

  get percent(): number {
    return this.percentIn(this.form.record);
  }

  set percent(weight: number) {
    const {record} = this.form;
    record.margin[this.placeIn(record)] = weight;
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
}

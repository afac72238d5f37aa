import {StrategyManager} from '../../model/StrategyManager';
import type {Range} from '../../model/strategyConfig';
import type {VOStrategy} from '../../model/VOStrategy';
import {optionalText} from '../amounts';
import type {Answer} from '../Answer';
import {BaseController} from '../BaseController';
import {allHold, wholeCheck} from '../checks';
import type {Purpose} from '../checks';
import {CoinSteps} from '../futures/CoinSteps';
import {FuturesTerms} from '../futures/FuturesTerms';
import type {NumberField} from '../NumberField';

/** What a question carries besides the first order or the total, and what an answer suggests. */
const PARAMETERS = [
  'side',
  'smart',
  'leverage',
  'partiality',
  'orderCount',
  'first',
  'filter',
  'multiply',
  'margin',
  'marginCall',
  'profit',
  'profitCall',
  'high',
  'low',
  'free',
] as const;

/** The form of a futures martingale. Its first order and its total are quantities of the coin; each follows the other. */
export class TradeBotFutureController extends BaseController {
  readonly terms = new FuturesTerms(this, {askLeverage: () => this.askWithQuantity()});
  readonly steps = new CoinSteps(this);
  /** The range of Max Positions, in USDT. */
  private totalContRange: Range | undefined;

  /** Initial Positions: the first order. */
  readonly quantity: NumberField = this.field({
    ...this.steps.quantityRule(() => this.countTotal()),
    ask: () => this.askWithQuantity(),
  });

  /** Max Positions: what the bot holds when its last order has been filled. */
  readonly total: NumberField = this.field({
    keys: ['USDTLimit'],
    range: () => this.totalRange,
    decimals: this.steps.valScale,
    read: ({USDTLimit}) => optionalText(this.steps.quantityOf(USDTLimit)),
    write: (record, total) => {
      record.USDTLimit = this.steps.worth(total);
      if (total < this.totalRange.max) this.countQuantity();
    },
    ask: () => this.editBot(this.pick('USDTLimit', 'state', ...PARAMETERS)),
  });

  private get totalRange(): Range {
    const {steps, totalContRange: usdt} = this;
    return usdt ? {min: steps.wholeSteps(usdt.min, true), max: steps.quantityOf(usdt.max)} : steps.range;
  }

  // Questions and answers

  private askWithQuantity(): Promise<void> {
    return this.editBot(this.pick('usdt', 'qty', 'state', ...PARAMETERS));
  }

  protected takeLimits(answer: Answer): void {
    this.steps.take(answer);
    this.terms.take(answer);
    this.totalContRange = answer.range('totalContRange') ?? this.totalContRange;
  }

  protected takeValues(answer: Answer): void {
    const {steps, total, record} = this;
    answer.put('usdt', Math.round);
    answer.fill('qty', 'direction', ...PARAMETERS);
    // A total that the service has left alone keeps its quantity, though the price has moved.
    answer.put('USDTLimit', (usdt) =>
      steps.worth((usdt === record.USDTLimit && total.value) || steps.quantityOf(usdt)),
    );
  }

  protected _getSymbolsPrice(): Promise<void> {
    return this.getSymbolsPrice(undefined, true);
  }

  // Formulas

  /** Max Positions of the whole series, in coins. */
  calcFutureTotalUsdt(orderCount = this.record.orderCount): number {
    const {first, usdt, multiply} = this.record;
    return this.steps.quantityOf(StrategyManager.caclUSDTLimitByUSDT(first, orderCount, usdt, multiply));
  }

  private countTotal(): void {
    if (this.record.qty === 0) return;
    this.record.USDTLimit = this.steps.worth(this.calcFutureTotalUsdt());
    this.total.derived();
  }

  private countQuantity(): void {
    const {record, steps} = this;
    const {first, orderCount, USDTLimit, multiply} = record;
    const qty = steps.quantityOf(StrategyManager.caclUSDTByLimit(first, orderCount, USDTLimit, multiply));
    if (qty < steps.range.min) return;
    Object.assign(record, {qty, usdt: steps.worth(qty)});
    this.quantity.derived();
  }

  // Checks

  protected checkInput(purpose: Purpose): boolean {
    const {total} = this;
    return (
      super.checkInput(purpose) &&
      allHold([
        ...this.terms.checks(purpose),
        {fails: () => total.value === 0, text: () => ['trade_bot_totalusdt_noinput'], focus: total},
      ])
    );
  }

  protected checkMinBalance(purpose: Purpose): boolean {
    return allHold(this.steps.minimumChecks(this.quantity, purpose));
  }

  protected checkInputParams(): boolean {
    return allHold([wholeCheck(this.total)]);
  }

  protected isCovered(order: VOStrategy): Promise<boolean> {
    return this.terms.covers(order);
  }
}

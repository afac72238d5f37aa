import {optionalText} from '../../core/helpers/amounts';
import {add, replaceDigitalKeyboard} from '../../core/helpers/decimals';
import type {TextKey} from '../../i18n/textKey';
import type {Range} from '../../model/strategyConfig';
import type {VOStrategy} from '../../model/VOStrategy';
import type {Answer} from '../Answer';
import {aboveBalance} from '../checks';
import type {Purpose} from '../checks';
import {CoinSteps} from '../futures/CoinSteps';
import {FuturesTerms} from '../futures/FuturesTerms';
import type {NumberField} from '../NumberField';
import {totalInCoins} from '../quantities';
import {PARAMETERS, TradeBotController} from './TradeBotController';

/** The form of a futures martingale. Its first order and its total are quantities of the coin; each follows the other. */
export class TradeBotFutureController extends TradeBotController {
  readonly terms = new FuturesTerms(this, {askLeverage: () => this.editBot()});
  readonly steps = new CoinSteps(this);
  /** The range of Max Positions, in USDT. */
  private totalContRange: Range | undefined;

  /** Initial Positions: the first order. */
  readonly quantity: NumberField = this.field({
    ...this.steps.quantityRule(() => this.followFirst()),
    marksAlways: () => this.keepsTotal,
    ask: () => this.editBot(),
  });

  /** Max Positions: what the bot holds when its last order has been filled. */
  readonly total: NumberField = this.field({
    keys: ['USDTLimit'],
    range: () => this.totalRange,
    alsoAllows: aboveBalance,
    decimals: (typed = this.total.text) => this.totalDecimals(typed),
    read: ({USDTLimit}) => {
      const {text, value} = this.total;
      // Cut for the screen, but never what was typed.
      return value > 0 && this.steps.worth(value) === USDTLimit ? text : optionalText(this.totalOf(USDTLimit));
    },
    write: (record, total) => {
      record.USDTLimit = this.steps.worth(total);
      if (total > 0) this.followTotal();
    },
    ask: () => this.editBot(this.pick('USDTLimit', 'leverage', ...PARAMETERS)),
  });

  private get totalRange(): Range {
    const {steps, totalContRange: usdt} = this;
    return usdt ? {min: steps.wholeSteps(usdt.min, true), max: steps.quantityOf(usdt.max)} : steps.range;
  }

  // Questions and answers

  protected takeLimits(answer: Answer): void {
    this.steps.take(answer);
    this.terms.take(answer);
    super.takeLimits(answer);
    this.totalContRange = answer.range('totalContRange') ?? this.totalContRange;
  }

  protected takeAmounts(answer: Answer): void {
    const {edits, steps, total, record} = this;
    answer.fill('side', 'leverage');
    if (!edits.has('USDTLimit')) {
      // A typed quantity stays, and so does its worth: the service may suggest a smaller order.
      const isTyped = edits.has('qty');
      answer.put('usdt', (usdt) => Math.round(isTyped ? steps.worth(record.qty) : usdt));
      if (!isTyped) answer.fill('qty');
    } else if (this.keepsTotal) {
      // A typed total stays as it is in coins: the question has named its worth at an older price.
      record.USDTLimit = steps.worth(total.value);
    }
    // The service rounds the orders and their total to dollars.
    this.countTotal();
  }

  protected _getSymbolsPrice(): Promise<void> {
    return this.getSymbolsPrice(undefined, true);
  }

  // Formulas

  /** Max Positions of the whole series, in coins. It counts from the quantity, as an answer's `usdt` is rounded. */
  calcFutureTotalUsdt(qty = this.record.qty): number {
    return this.totalOf(this.seriesTotal(this.steps.worth(qty)));
  }

  /** What a total comes to in coins, as the bot's page writes it. */
  private totalOf(usdt: number): number {
    return totalInCoins(usdt, this.price, this.steps.valScale() ?? 0);
  }

  /** As many as can stand there. */
  private totalDecimals(typed: string): number | undefined {
    const scale = this.steps.valScale();
    const [, zeros = ''] = /^0*\.(0*)/.exec(replaceDigitalKeyboard(typed)) ?? [];
    return scale && scale + zeros.length;
  }

  /** A running bot's record has its total in dollars of the launch day, but the bot goes by coins. */
  protected refreshFigures(): void {
    const {record, orginInfo} = this;
    if (!this.isEdit || !this.isReady || this.edits.has('USDTLimit')) return;
    this.countTotal();
    if (this.hasOwnSize(record)) orginInfo!.USDTLimit = record.USDTLimit;
  }

  protected followFirst(): void {
    if (this.record.qty > 0) this.record.USDTLimit = this.steps.worth(this.calcFutureTotalUsdt());
    this.total.derived();
  }

  /** The largest first order whose series stays within the total, however small: the checks tell if it is too small. */
  protected followTotal(): void {
    const {record, steps} = this;
    const within = steps.wholeSteps(this.firstOfTotal);
    const next = add(within, steps.step);
    // Whoever types what the screen has shown of a series means that one, though less than a step was cut off.
    const qty = this.calcFutureTotalUsdt(next) <= this.total.value ? next : within;
    Object.assign(record, {qty, usdt: steps.worth(qty)});
    this.quantity.derived();
  }

  // Checks

  /** Of a series of the smallest orders, in coins. */
  private get leastTotal(): number {
    const {steps, orginInfo} = this;
    const least = Math.min(steps.range.min, (this.isEdit && orginInfo?.qty) || Infinity);
    return this.calcFutureTotalUsdt(least);
  }

  /** A back-test tells of too small an order first, a launch last. */
  protected checkMinBalance(purpose: Purpose): boolean {
    const {steps} = this;
    const minimum = steps.minimumChecks(this.quantity, purpose);
    const inputs = [
      ...this.terms.checks(purpose),
      ...this.totalChecks(purpose, this.total, this.leastTotal, this.symbolName),
    ];
    return this.allHold(purpose === 'backTest' ? [...minimum, ...inputs] : [...inputs, ...minimum]);
  }

  /** A typed total may lie between two steps of the coin: what is sent and checked is what the orders come to. */
  protected prepareOrder(order: VOStrategy, purpose: Purpose): void {
    super.prepareOrder(order, purpose);
    if (this.keepsTotal) order.USDTLimit = this.steps.worth(this.calcFutureTotalUsdt());
  }

  /** Another total stands there, but it lies between the same two steps of the coin. */
  protected get unchangedText(): TextKey {
    return this.keepsTotal ? 'trade_bot_total_same_orders' : super.unchangedText;
  }

  protected get shownTotal(): number {
    return this.steps.worth(this.total.value);
  }

  protected isCovered(order: VOStrategy): Promise<boolean> {
    return this.terms.covers(order);
  }
}

import {mul} from '../../core/helpers/decimals';
import type {VOStrategy} from '../../model/VOStrategy';
import type {Answer} from '../Answer';
import type {Purpose} from '../checks';
import {CoinSteps} from '../futures/CoinSteps';
import {FuturesTerms} from '../futures/FuturesTerms';
import {EDITS, TrendController} from '../indicators/TrendController';
import type {NumberField} from '../NumberField';
import type {RecordKey} from '../recordKeys';

/** A pause in which people tap on, before the service is asked about the number of orders. */
const COUNT_PAUSE = 1000;

/** The form of a futures bot that follows a trend. An order is a quantity of the coin. */
export class TradeBotBetaController extends TrendController {
  readonly terms = new FuturesTerms(this, {
    askLeverage: () => this.editBot(),
    hasNoSide: true,
    offersOnKraken: true,
  });
  readonly steps = new CoinSteps(this, {valAlone: true});
  protected readonly questionKeys: readonly RecordKey[] = ['qty', ...EDITS];

  /** Initial Positions: each order. */
  readonly quantity: NumberField = this.field({
    ...this.steps.quantityRule(() => this.countTotal()),
    ask: () => this.editBot(),
  });

  /** Max Positions: what the bot holds when its last order has been filled, in coins. */
  get total(): number {
    return mul(this.record.qty, this.record.orderCount);
  }

  protected get shownTotal(): number {
    return this.steps.worth(this.total);
  }

  /** Here the service means one order by it. */
  protected countTotal(): void {
    this.record.USDTLimit = this.record.usdt;
  }

  /** Each committed number asks by itself. A launch waits for that, but the buttons don't. */
  protected askForCount(): void {
    this.waitFor(this.askAfterPause());
  }

  private async askAfterPause(): Promise<void> {
    const symbols = this.symbolKey;
    if (!this.isUnseen) await new Promise((resolve) => setTimeout(resolve, COUNT_PAUSE));
    if (symbols === this.symbolKey) await this.editBot();
  }

  protected takeLimits(answer: Answer): void {
    super.takeLimits(answer);
    this.steps.take(answer);
    this.terms.take(answer);
  }

  protected takeValues(answer: Answer): void {
    super.takeValues(answer);
    answer.fill('qty', 'leverage');
  }

  protected checkMinBalance(purpose: Purpose): boolean {
    return this.allHold([
      ...this.steps.minimumChecks(this.quantity, purpose),
      ...(purpose === 'launch' ? this.terms.checks(purpose) : []),
    ]);
  }

  protected isCovered(order: VOStrategy): Promise<boolean> {
    return this.terms.covers(order);
  }
}

import {numberText} from '../../core/helpers/amounts';
import {div, mul} from '../../core/helpers/decimals';
import type {Range} from '../../model/strategyConfig';
import type {VOStrategy} from '../../model/VOStrategy';
import type {Answer} from '../Answer';
import {aboveBalance, wholeCheck} from '../checks';
import type {Purpose} from '../checks';
import {TrendController} from '../indicators/TrendController';
import {minimumCheck, usdtRule} from '../martingale/usdtOrder';
import type {NumberField} from '../NumberField';

/** The form of a spot bot that follows a trend. An order is an amount in USDT. */
export class TradeBotCTASpotController extends TrendController {
  /** Free USDT in the spot account. */
  available = 0;
  private amountRange: Range = {min: 16, max: 100_000};

  /** Initial Positions: each order. */
  readonly usdt: NumberField = this.field({
    ...usdtRule(() => this.countTotal()),
    whole: true,
    range: () => this.amountRange,
    alsoAllows: aboveBalance,
    ask: () => this.editBot(),
  });

  /** Max Positions: what the bot has spent when its last order has been filled. */
  get total(): number {
    return mul(this.record.usdt, this.record.orderCount);
  }

  protected get shownTotal(): number {
    return this.total;
  }

  protected countTotal(): void {
    this.record.USDTLimit = this.total;
  }

  /** The slider's share of the balance, which runs from 1 to 100 percent. */
  get percent(): number {
    if (!this.isReady) return 0;
    return this.available > 0 ? Math.min(100, (this.record.usdt / this.available) * 100) : 100;
  }

  /** Spends a share of the balance. For an amount out of range the service suggests one that it allows. */
  readonly spend = (percent: number): void => {
    this.usdt.commit(
      numberText(Math.min(Math.ceil(mul(div(percent, 100), this.available)), Math.floor(this.available))),
    );
    if (this.usdt.isInRange) return;
    // Nobody has typed it, so the answer may replace it.
    this.usdt.reset();
    void this.editBot();
  };

  /** With the indicators, as the service tunes the number of orders to them. */
  protected askForCount(): Promise<void> {
    return this.editBot({...this.toAsk, trendStrategy: {...this.record.trend}});
  }

  protected takeLimits(answer: Answer): void {
    super.takeLimits(answer);
    this.available = answer.freeSpot ?? this.available;
    this.amountRange = answer.range('countRange') ?? this.amountRange;
  }

  protected checkMinBalance(purpose: Purpose): boolean {
    return this.allHold([
      {fails: () => purpose === 'launch' && !(this.price > 0), text: () => ['trade_bot_price_error']},
      wholeCheck(this.usdt),
      minimumCheck(this.usdt, purpose),
    ]);
  }

  protected prepareOrder(order: VOStrategy, purpose: Purpose): void {
    super.prepareOrder(order, purpose);
    if (purpose === 'launch') order.USDTLimit = this.total;
  }

  protected isCovered(order: VOStrategy): Promise<boolean> {
    return this.hasBalance(this.available, order);
  }
}

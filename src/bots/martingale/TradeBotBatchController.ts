import type {VOStrategy} from '../../model/VOStrategy';
import {aboveBalance, allHold, balanceCovers} from '../checks';
import type {Purpose} from '../checks';
import {FuturesTerms} from '../futures/FuturesTerms';
import type {NumberField} from '../NumberField';
import {TradeBotController} from './TradeBotController';
import {minimumCheck, usdtRule} from './usdtOrder';

/**
 * One martingale for each of several coins, all with the same parameters and without a suggestion. The first order is
 * an amount in USDT on futures too: the service works out each coin's quantity.
 */
export class TradeBotBatchController extends TradeBotController {
  readonly terms = this.record.isSpot ? undefined : new FuturesTerms(this, {askLeverage: () => {}});

  readonly usdt: NumberField = this.field({
    ...usdtRule(() => this.countTotal()),
    range: () => ({
      min: this.record.isSpot ? this.model.USDTSpotMin : this.model.USDTFutureMin,
      max: this.model.USDTMax,
    }),
    alsoAllows: aboveBalance,
  });

  get userBalance(): number {
    return Math.round(this.balance.available);
  }

  protected initzationBatch(): void {
    this.balance.load((available) => {
      if (this.terms) this.terms.available = available;
    });
    this.countTotal();
  }

  protected countTotal(): void {
    this.record.USDTLimit = this.calcTotalUsdt();
  }

  protected checkMinBalance(purpose: Purpose): boolean {
    return allHold([minimumCheck(this.usdt, purpose), ...(this.terms?.checks(purpose) ?? [])]);
  }

  /** There is no price that a limit could be compared with. */
  protected checkInputParams2(): boolean {
    return true;
  }

  /** The balance has to cover the bot of one coin, not those of all. */
  protected isCovered(order: VOStrategy): Promise<boolean> {
    return this.terms?.covers(order) ?? balanceCovers(this.userBalance, Math.round(order.USDTLimit), order);
  }
}

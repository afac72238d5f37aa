import {NIM_APPMODEL} from '../../core/registry';
import {StrategyGainLostType} from '../../core/tables/enums';
import {BotModelState} from '../../model/BotModelState';
import type {VOStrategy} from '../../model/VOStrategy';
import {FirstOrders} from '../batch/FirstOrders';
import {aboveBalance} from '../checks';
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
  protected readonly model = BotModelState.forSeveral;
  readonly terms = this.record.isSpot ? undefined : new FuturesTerms(this, {askLeverage: () => {}});

  /** It has no row. */
  readonly total = undefined;

  readonly usdt: NumberField = this.field({
    ...usdtRule(() => this.countTotal()),
    range: () => ({
      min: this.record.isSpot
        ? Math.max(this.model.USDTSpotMin, this.firstOrders.leastForAll)
        : this.model.USDTFutureMin,
      max: this.model.USDTMax,
    }),
    alsoAllows: aboveBalance,
  });

  protected readonly firstOrders = new FirstOrders({
    form: this,
    record: this.record,
    order: this.usdt,
    least: () => this.model.USDTFutureMin,
    total: (usdt) => this.calcTotalUsdt(usdt),
  });

  get userBalance(): number {
    return Math.floor(this.balance.available);
  }

  protected initzationBatch(): void {
    this.balance.load();
    this.firstOrders.load();
    this.countTotal();
  }

  protected followFirst(): void {
    this.record.USDTLimit = this.calcTotalUsdt();
  }

  protected checkMinBalance(purpose: Purpose): boolean {
    const checks = [minimumCheck(this.usdt, purpose), ...(this.terms?.checks(purpose) ?? [])];
    return this.allHold(checks) && this.firstOrders.arePriced();
  }

  /** Several coins have no common price, and their form takes none. */
  protected checkInputParams2(purpose: Purpose): boolean {
    const [symbol = '', ...others] = this.openSymbols;
    if (others.length > 0) return true;
    this.price = NIM_APPMODEL.MarketState.priceOf(symbol, !this.record.isSpot);
    const isPriced = this.heldLossType !== StrategyGainLostType.PRICE2 || this.firstOrders.arePriced(true);
    return isPriced && super.checkInputParams2(purpose);
  }

  /** Futures share one margin, which has to cover them all. The spot balance has to cover the bot of one coin. */
  protected isCovered(order: VOStrategy): Promise<boolean> {
    return this.hasBalance(this.userBalance, order, order.isSpot ? order.USDTLimit : this.marginOfAll);
  }
}

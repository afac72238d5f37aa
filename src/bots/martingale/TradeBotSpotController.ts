import {optionalText} from '../../core/helpers/amounts';
import {round} from '../../core/helpers/decimals';
import {store} from '../../core/registry';
import type {VOStrategy} from '../../model/VOStrategy';
import type {Answer} from '../Answer';
import {aboveBalance} from '../checks';
import type {Purpose} from '../checks';
import {takeAmount} from '../grid/gridRules';
import type {NumberField} from '../NumberField';
import {takeSpotLimits} from './martingaleLimits';
import {PARAMETERS, TradeBotController} from './TradeBotController';
import {minimumCheck, usdtRule} from './usdtOrder';

/** The form of a spot martingale. Its first order and its total are amounts in USDT; each follows the other. */
export class TradeBotSpotController extends TradeBotController {
  /** Initial Positions: the first order. */
  readonly usdt: NumberField = this.field({
    ...usdtRule(() => this.countTotal()),
    range: () => ({min: this.model.USDTSpotMin, max: this.model.USDTMax}),
    alsoAllows: aboveBalance,
    ask: () => this.editBot(this.pick('usdt', ...PARAMETERS)),
  });

  /** Max Positions: what the bot has spent when its last order has been filled. */
  readonly total: NumberField = this.field({
    keys: ['USDTLimit'],
    whole: true,
    range: () => ({min: this.model.totalUSDTMin, max: this.model.totalUSDTMax}),
    alsoAllows: aboveBalance,
    read: ({USDTLimit}) => optionalText(Math.round(USDTLimit)),
    write: (record, total) => {
      record.USDTLimit = total;
      if (total < this.model.totalUSDTMax) this.countUsdt();
    },
    ask: () => this.editBot(this.pick('USDTLimit', 'leverage', ...PARAMETERS)),
  });

  get userBalance(): number {
    return this.model.userBalance;
  }

  protected takeLimits(answer: Answer): void {
    super.takeLimits(answer);
    takeSpotLimits(this.model, answer);
  }

  protected takeAmounts(answer: Answer): void {
    takeAmount(answer, this.record.usdt);
    if (!this.keepsTotal(this.total)) answer.fill('USDTLimit');
  }

  protected countTotal(): void {
    if (this.record.usdt === 0) return;
    this.record.USDTLimit = this.calcTotalUsdt();
    this.total.derived();
  }

  /** In whole dollars, and rounded as the service's answer will be. */
  private countUsdt(): void {
    const usdt = Math.round(round(this.firstOfTotal, 2));
    if (usdt < this.model.USDTSpotMin) return;
    this.record.usdt = usdt;
    this.usdt.derived();
  }

  protected checkMinBalance(purpose: Purpose): boolean {
    const least = this.calcTotalUsdt(Math.min(this.record.usdt, this.model.USDTSpotMin));
    return this.allHold([
      minimumCheck(this.usdt, purpose),
      ...this.totalChecks(purpose, this.total, least, store.getState().common.symbolUnit, this.model.totalUSDTMax),
    ]);
  }

  protected isCovered(order: VOStrategy): Promise<boolean> {
    return this.hasBalance(this.userBalance, order);
  }
}

import {optionalText} from '../../core/helpers/amounts';
import {minus} from '../../core/helpers/decimals';
import {UtilsEx} from '../../core/helpers/UtilsEx';
import {store} from '../../core/registry';
import type {VOStrategy} from '../../model/VOStrategy';
import type {Answer} from '../Answer';
import {aboveBalance} from '../checks';
import type {Purpose} from '../checks';
import type {NumberField} from '../NumberField';
import {takeSpotLimits} from './martingaleLimits';
import {PARAMETERS, TradeBotController} from './TradeBotController';
import {minimumCheck, usdtRule} from './usdtOrder';

/** The form of a spot martingale. Its first order and its total are amounts in USDT; each follows the other. */
export class TradeBotSpotController extends TradeBotController {
  /** Initial Positions: the first order. */
  readonly usdt: NumberField = this.field({
    ...usdtRule(() => this.followFirst()),
    range: () => ({min: this.model.USDTSpotMin, max: this.model.USDTMax}),
    alsoAllows: aboveBalance,
    marksAlways: () => this.keepsTotal,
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
      if (total > 0) this.followTotal();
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
    const {edits, record} = this;
    // A suggested amount is taken in whole dollars. One that people set keeps its cents, however the service rounds them.
    const {usdt: own} = record;
    if (!edits.has('usdt') && !edits.has('USDTLimit')) {
      answer.put('usdt', (usdt) => (Math.abs(minus(usdt, own)) <= 0.01 ? own : Math.round(usdt)));
    }
    this.countTotal();
  }

  protected followFirst(): void {
    if (this.record.usdt > 0) this.record.USDTLimit = this.calcTotalUsdt();
    this.total.derived();
  }

  /** The largest first order whose series stays within the total, however small: the checks tell if it is too small. */
  protected followTotal(): void {
    this.record.usdt = Number(UtilsEx.converToFixed(this.firstOfTotal, 2));
    this.usdt.derived();
  }

  protected checkMinBalance(purpose: Purpose): boolean {
    const {model, total} = this;
    const least = this.calcTotalUsdt(Math.min(model.USDTSpotMin, (this.isEdit && this.orginInfo?.usdt) || Infinity));
    const first = minimumCheck(this.usdt, purpose);
    const ofTotal = this.totalChecks(purpose, total, least, store.getState().common.symbolUnit);
    // Whoever has typed the total reads what is wrong with that.
    return this.allHold(this.keepsTotal ? [...ofTotal, first] : [first, ...ofTotal]);
  }

  protected isCovered(order: VOStrategy): Promise<boolean> {
    return this.hasBalance(this.userBalance, order);
  }
}

import {round} from '../../core/helpers/decimals';
import type {TextKey} from '../../i18n/textKey';
import type {VOStrategy} from '../../model/VOStrategy';
import {WebInterfaceManager} from '../../net/WebInterfaceManager';
import type {RespWrite} from '../../net/writes';
import {BaseController} from '../BaseController';
import {Basket} from '../Basket';
import type {Check, Purpose} from '../checks';
import type {RecordKey} from '../recordKeys';
import {LEAST_WEIGHT, sumOf} from './weights';

/** The weights are rounded one by one. */
const MOST_MISSING = 0.5;

/** The form of a basket of coins at target weights, however it is built. The service suggests no parameters for it. */
export abstract class RebalancingController extends BaseController {
  readonly basket = new Basket(this);
  protected readonly updateKeys: RecordKey[] = ['symbols', 'threshold'];

  get hasSuggestions(): boolean {
    return false;
  }

  /** Nobody sets the parameters but the user, or the leader whom he follows. */
  get lock(): TextKey | undefined {
    return this.isFollow ? 'follow_bot_noedit' : undefined;
  }

  /** Why the basket can't be launched, as a text's key and values. One without coins says nothing yet. */
  get basketFault(): ReturnType<Check['text']> | undefined {
    const {symbols, margin} = this.record;
    if (symbols.length === 0) return undefined;
    if (symbols.length === 1) return this.basket.hasEnough.text();
    const weights = symbols.map((_, place) => margin[place] ?? 0);
    if (weights.some((weight) => weight < LEAST_WEIGHT)) {
      return ['trade_rebalancing_lessthan_percent', `${LEAST_WEIGHT}%`];
    }
    const missing = Math.abs(100 - sumOf(weights.map((weight) => round(weight, 1))));
    return missing < MOST_MISSING ? undefined : ['trade_rebalancing_full_percent'];
  }

  /** Changed weights are those of the coins that stand beside them. */
  protected changesTo(edited: VOStrategy | undefined): RecordKey[] {
    const changes = super.changesTo(edited);
    return changes.includes('margin') && !changes.includes('symbols') ? [...changes, 'symbols'] : changes;
  }

  protected checkInput(): boolean {
    return this.allHold([
      this.basket.hasEnough,
      {fails: () => this.basketFault !== undefined, text: () => this.basketFault!, of: ['symbols', 'margin']},
    ]);
  }

  protected checkInputParams(_purpose: Purpose): boolean {
    return true;
  }

  /** A basket has no price for a take-profit or a stop-loss to lie beside. */
  protected checkInputParams2(): boolean {
    return true;
  }

  /** One bot on all coins. */
  protected create(order: VOStrategy): Promise<RespWrite> {
    return WebInterfaceManager.getCreateRobot(order);
  }

  protected takeLimits(): void {}
  protected takeValues(): void {}
}

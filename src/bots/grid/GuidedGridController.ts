import {mul} from '../../core/helpers/decimals';
import type {VOStrategy} from '../../model/VOStrategy';
import {WebInterfaceManager} from '../../net/WebInterfaceManager';
import {BaseController} from '../BaseController';
import type {Check, FormNavigation} from '../BaseController';
import type {NumberField} from '../NumberField';
import {create_robot_new} from '../robotRequests';

/** The form of a grid that takes its start values from the service, for several coins too. */
export abstract class GuidedGridController extends BaseController {
  constructor(navigation: FormNavigation) {
    super(navigation);
    // The form shows one coin, and each of the record's coins would get a bot.
    if (!this.isBatch) this.record.symbols.splice(1);
    if (this.isForSeveral) Object.assign(this.record, {high: 0, low: 0, gainPrice2: 0, lostPrice2: 0});
  }

  /** Free USDT of the spot account. */
  abstract get balance(): number;

  get hasSuggestions(): boolean {
    return true;
  }

  /** One bot for each of several coins: nothing on the form may hang on the price of the first one. */
  get isForSeveral(): boolean {
    return this.isBatch && this.record.symbols.length > 1;
  }

  /** What the bots of all coins hold at most, in USDT. */
  get needOfAll(): number {
    return mul(this.record.USDTLimit, this.record.symbols.length);
  }

  protected create(order: VOStrategy): Promise<{code: number}> {
    return this.isBatch ? create_robot_new(order) : WebInterfaceManager.getCreateRobot(order);
  }

  protected coinChosen(): void {
    Object.assign(this.record, {high: 0, low: 0});
  }

  /** The record keeps its last interval when none is typed, so an empty one fails whatever the range says. */
  protected intervalChecks(interval: NumberField, keys: {below: string; above: string}): Check[] {
    return [
      {fails: () => interval.value === 0, text: () => [keys.below, interval.rule.range!().min], focus: interval},
      ...this.rangeChecks(interval, keys),
    ];
  }
}

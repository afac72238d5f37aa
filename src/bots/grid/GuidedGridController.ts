import type {VOStrategy} from '../../model/VOStrategy';
import {WebInterfaceManager} from '../../net/WebInterfaceManager';
import {BaseController} from '../BaseController';
import {create_robot_new} from '../robotRequests';

/** The form of a grid that takes its start values from the service, for several coins too. */
export abstract class GuidedGridController extends BaseController {
  get hasSuggestions(): boolean {
    return true;
  }

  /** One bot for each of several coins: nothing on the form may hang on the price of the first one. */
  get isForSeveral(): boolean {
    return this.isBatch && this.record.symbols.length > 1;
  }

  protected create(order: VOStrategy): Promise<{code: number}> {
    return this.isBatch ? create_robot_new(order) : WebInterfaceManager.getCreateRobot(order);
  }

  protected coinChosen(): void {
    Object.assign(this.record, {high: 0, low: 0});
  }
}

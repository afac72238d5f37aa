import {mul} from '../../core/helpers/decimals';
import {BaseController} from '../BaseController';
import type {FormNavigation} from '../BaseController';

/** The form of a grid that takes its start values from the service, for several coins too. */
export abstract class GuidedGridController extends BaseController {
  constructor(navigation: FormNavigation) {
    super(navigation);
    // The form shows one coin, and each of the record's coins would get a bot.
    if (!this.isBatch) this.record.symbols.splice(1);
    if (this.isForSeveral) this.forgetPrices();
  }

  /** Free USDT of the spot account. */
  abstract get userBalance(): number;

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
}

import {NIM_COMMONMANAGER} from '../../core/registry';
import type {VOStrategy} from '../../model/VOStrategy';
import {WebInterfaceManager} from '../../net/WebInterfaceManager';
import type {RespWrite} from '../../net/writes';
import {Answer} from '../Answer';
import {BaseController} from '../BaseController';
import type {FormNavigation} from '../BaseController';
import type {Check} from '../checks';
import type {RecordPart} from '../recordKeys';
import {launchEachCoin} from './launchEachCoin';

/** The form of a grid that takes its start values from the service, for several coins too. */
export abstract class GuidedGridController extends BaseController {
  /** The coins whose bots have started, or may have: another tap launches only the rest. */
  private readonly sent = new Set<string>();

  constructor(navigation: FormNavigation) {
    super(navigation);
    // The form shows one coin, and each of the record's coins would get a bot.
    if (!this.isBatch) this.record.symbols.splice(1);
    if (this.isForSeveral) this.forgetPrices();
  }

  /** Free USDT of the spot account. */
  abstract get userBalance(): number;

  /** The values on the screen that hold for every coin. */
  protected abstract get sharedValues(): RecordPart;
  /** Puts what hangs on one coin's price into its order, and gives the checks that the order must pass. */
  protected abstract fitToCoin(order: VOStrategy, answer: Answer): Check[];

  get hasSuggestions(): boolean {
    return true;
  }

  /** A back-test is of one coin in its band. */
  get hasBackTest(): boolean {
    return !this.isForSeveral;
  }

  /** One bot for each of several coins: nothing on the form may hang on the price of the first one. */
  get isForSeveral(): boolean {
    return this.isBatch && this.record.symbols.length > 1;
  }

  /** For the form's `takeLimits`. Of several coins each launch keeps to the ranges of its own. */
  protected limitsOf(answer: Answer): Answer {
    if (!this.isForSeveral) return answer;
    return new Answer({...answer.data, rangeParam: {}, defaultConfig: {}}, this.record, answer.isOutdated);
  }

  get openSymbols(): string[] {
    return this.record.symbols.filter((symbol) => !this.sent.has(symbol));
  }

  /** A suggestion is about one coin: the first one stands for all of them. */
  protected requestAIStrategy(params: object, extra: RecordPart = {}, showLoading = false): Promise<void> {
    return super.requestAIStrategy(params, {...extra, symbols: this.record.symbols.slice(0, 1)}, showLoading);
  }

  /** The form for several coins has no chart. */
  protected async getSymbolsPrice(count?: number, future?: boolean): Promise<void> {
    if (!this.isForSeveral) await super.getSymbolsPrice(count, future);
  }

  protected create(order: VOStrategy): Promise<RespWrite> {
    return WebInterfaceManager.getCreateRobot(order);
  }

  protected async launch(order: VOStrategy): Promise<boolean> {
    if (!this.isForSeveral) return super.launch(order);
    const sentBefore = this.sent.size;
    const isComplete = await launchEachCoin(this.openSymbols, {
      order,
      question: this.sharedValues,
      fit: (own, answer) => this.fitToCoin(own, answer),
      sent: this.sent,
    });
    if (isComplete) NIM_COMMONMANAGER.delaybot_start_succ();
    if (this.openSymbols.length === 0) return true;
    // The bots that have started hold a part of it.
    if (this.isShown && this.sent.size > sentBefore) this.balance.load();
    return false;
  }
}

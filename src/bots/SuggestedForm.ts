import {NIM_APPMODEL, NIM_STRATEGYMANAGER} from '../core/registry';
import {StrategyWindowType} from '../core/tables/enums';
import {PlatformApi} from '../core/tables/platformApi';
import {LANAGER_STR} from '../i18n/lookup';
import type {StrategyConfig} from '../model/strategyConfig';
import type {VOStrategy} from '../model/VOStrategy';
import {boundExchange} from '../net/standardCourse';
import {Toast} from '../ui/Toast';
import {Answer} from './Answer';
import {BotForm} from './BotForm';
import type {RecordKey} from './NumberField';
import {PageMask} from './PageMask';
import {loadPrices} from './priceChart';
import type {Prices} from './priceChart';
import {SuggestionQueue} from './SuggestionQueue';
import type {Question} from './SuggestionQueue';

/** A form whose parameters the service suggests: at the start, for another coin, and after each committed edit. */
export abstract class SuggestedForm extends BotForm {
  /** The record as it was opened, before the first answer. */
  orginInfo: VOStrategy | undefined;
  /** The coin's latest price. It is the form's own: a shared model holds that of whichever form was answered last. */
  price = 0;
  prices: Prices = {candles: [], chg: 0, atr: 0};
  /** The last question has failed: the form offers to ask again. */
  suggestionFailed = false;

  protected readonly queue = new SuggestionQueue({
    isCurrent: ({symbols}) => !this.isClosed && symbols === this.symbolKey,
    send: (body) => NIM_STRATEGYMANAGER.AIStrategy(body as never),
    apply: (answer, question) => this.__respAIStrategySucc(answer, question),
    failed: (question) => this.__respAIStrategyFail(question),
    changed: this.changed,
  });
  protected readonly mask = new PageMask();
  private isClosed = false;
  private markClosed = () => {};
  private readonly closed = new Promise<void>((resolve) => (this.markClosed = resolve));
  private exchange = boundExchange();
  /** The coins whose figures the form shows. */
  private answeredSymbols: string | undefined;
  private lastAnswer: StrategyConfig | undefined;
  private failedQuestion: Question | undefined;

  // What a family of bots adds

  /** Takes the market's facts and the allowed ranges out of an answer. Runs again when the screen comes back. */
  protected abstract takeLimits(answer: Answer): void;
  /** Takes the suggested values, through `answer.fill` and `answer.put`. */
  protected abstract takeValues(answer: Answer): void;
  /** The figures that follow from the record, after an answer or a reset. */
  protected refreshFigures(): void {}
  /** Loads the candles of the price chart. */
  protected _getSymbolsPrice(): Promise<void> {
    return this.getSymbolsPrice();
  }
  /** What a form for several coins knows without asking the service. */
  protected initzationBatch(): void {}

  // Opening

  /** Call it once, when the screen shows: loads what the way of opening calls for. */
  initzation(): void {
    const {NEW, NEW_AI} = StrategyWindowType;
    if (!this.hasSuggestions) this.initzationBatch();
    else if (this.windowType === NEW || this.windowType === NEW_AI) this.initzationNew();
    else this.initzationEdit();
    this.resetByInfo();
  }

  protected initzationNew(): void {
    // Parameters that someone chose before are edits like those made here: the service must know them all.
    if (this.navigation.getParam('isCopyInfo')) this.editParams = this.record.cloneTo();
    this.newBot();
  }

  /** A running, a followed or a released bot: every question carries its whole record. */
  protected initzationEdit(): void {
    this.orginInfo = this.record.cloneTo();
    this.editParams = this.record.cloneTo();
    void this.editBot();
    void this._getSymbolsPrice();
  }

  /** The screen comes back: another form may have put its own limits into the shared model. */
  focused(): void {
    this.takeOwnLimits();
    if (this.exchange !== boundExchange()) {
      // Its user has bound a key in between, and has a balance now.
      this.exchange = boundExchange();
      if (this.hasSuggestions) void this.editBot();
      else this.initzationBatch();
    }
    this.changed();
  }

  protected takeOwnLimits(): void {
    if (this.lastAnswer) this.takeLimits(this.answerOf(this.lastAnswer, 0));
  }

  dispose(): void {
    this.isClosed = true;
    this.markClosed();
    this.mask.close();
  }

  /** The user still has this form before him. */
  protected get isShown(): boolean {
    return !this.isClosed && this.navigation.isFocused();
  }

  /** Another coin, by its name without "USDT": nothing typed for the old one stays. */
  __onSetParams(coin: string): void {
    this.record.symbols = [`${coin}USDT`];
    this.editParams = {};
    this.editCount += 1;
    this.lastEdits.clear();
    this.answeredSymbols = undefined;
    this.lastAnswer = undefined;
    this.price = 0;
    this.prices = {candles: [], chg: 0, atr: 0};
    this.afterEdit();
    NIM_APPMODEL.BotModelState.initSymbols = [];
    this.forgetPrices();
    this.coinChosen();
    this.resetByInfo();
    this.newBot();
  }

  /** Empties what else of a family belongs to the old coin. */
  protected coinChosen(): void {}

  /** One coin's prices mean nothing for another. */
  protected forgetPrices(): void {
    Object.assign(this.record, {price: 0, high: 0, low: 0, gainPrice2: 0, lostPrice2: 0});
  }

  /** A question is waiting for its answer. */
  get isSuggesting(): boolean {
    return this.queue.isBusy;
  }

  /** The service suggests the parameters. Without that a form launches what it shows, and has no back-test. */
  get hasSuggestions(): boolean {
    return !this.isBatch;
  }

  /** The form shows figures of its own coins. */
  get isReady(): boolean {
    return !this.hasSuggestions || this.answeredSymbols === this.symbolKey;
  }

  // Suggestions

  /** The first question about a coin, under the mask, and its chart. */
  protected newBot(): void {
    void this.requestAIStrategy(this.editParams, {}, true);
    void this._getSymbolsPrice();
  }

  /** Asks again after an edit, by default with all committed ones. */
  protected async editBot(body: object = this.editParams, extra?: Partial<VOStrategy>): Promise<void> {
    if (this.hasSuggestions) await this.requestAIStrategy(body, extra);
  }

  /**
   * Asks for suggestions for the record's kind and coins. Questions go out one at a time, in the order of the calls.
   * `extra` is laid over `params`: a key of it without a value leaves the field out, to be suggested afresh.
   */
  protected requestAIStrategy(params: object, extra: Partial<VOStrategy> = {}, showLoading = false): Promise<void> {
    const {kind, symbols} = this.record;
    const exchange = boundExchange() || PlatformApi.BINANCE;
    const body: object = JSON.parse(JSON.stringify({...params, kind, symbols, ...extra, exchange}));
    const without = (Object.keys(extra) as RecordKey[]).filter((key) => !(key in body));
    return this.put({symbols: this.symbolKey, edits: this.editCount, body, without}, showLoading);
  }

  /** Some fields of the record as they stand, for a question that names its own. */
  protected pick(...keys: RecordKey[]): Partial<VOStrategy> {
    return Object.fromEntries(keys.map((key) => [key, this.record[key]]));
  }

  /** Asks the failed question again. What was edited since stays, as with every answer. */
  readonly askAgain = (): void => {
    if (this.failedQuestion) void this.put(this.failedQuestion, !this.isReady);
  };

  /**
   * Ends the edit in progress, and asks a failed question again. Tells whether the record still lacks an answer:
   * what the service derives from an edit, such as the quantity from the amount, is outdated until then.
   */
  protected askForLastEdit(): boolean {
    for (const field of this.fields) if (field.isPending) field.commit();
    if (this.suggestionFailed && !this.isSuggesting) this.askAgain();
    return this.isSuggesting;
  }

  /**
   * Waits for the open questions. False when what waited must not go on: the last one has failed, which is told, or
   * the user has meanwhile edited again, left the page or changed the account.
   */
  protected async lastEditAnswered(): Promise<boolean> {
    const {editCount} = this;
    const account = NIM_APPMODEL.AuthState.userInfo.id;
    while (this.isSuggesting && !this.isClosed) {
      await Promise.race([this.closed, Promise.all([this.queue.ended, ...this.fields.map(({asked}) => asked)])]);
    }
    if (!this.isShown || account !== NIM_APPMODEL.AuthState.userInfo.id || editCount !== this.editCount) return false;
    if (this.suggestionFailed) Toast.show(LANAGER_STR('trade_bot_suggestion_needed'));
    return !this.suggestionFailed;
  }

  private async put(question: Question, withMask: boolean): Promise<void> {
    this.suggestionFailed = false;
    const asked = () => this.queue.ask(question);
    await (withMask ? this.mask.during(asked) : asked());
  }

  protected __respAIStrategySucc(data: StrategyConfig, question: Question): void {
    const answer = this.answerOf(data, question.edits);
    if (!this.isReady && !answer.lastPrice) throw new Error('it tells no price');
    this.price = answer.lastPrice ?? this.price;
    this.takeLimits(answer);
    this.takeValues(answer);
    // Later questions carry what was suggested afresh, not what it took the place of.
    for (const key of question.without) if (key in this.editParams && !answer.isOutdated(key)) this.keepEdit(key);
    this.lastAnswer = data;
    // It knows of the edits whose own question has failed before it.
    this.suggestionFailed = false;
    this.afterEdit();
    this.answeredSymbols = question.symbols;
    this.resetByInfo(answer);
  }

  protected __respAIStrategyFail(question: Question): void {
    this.suggestionFailed = true;
    this.failedQuestion = question;
  }

  private answerOf(data: StrategyConfig, edits: number): Answer {
    const isPending = (key: RecordKey) => this.fields.some((field) => field.isPending && field.rule.keys.includes(key));
    return new Answer(data, this.record, (key) => (this.lastEdits.get(key) ?? 0) > edits || isPending(key));
  }

  /**
   * Shows the record's values again. After an answer, what was edited since its question stays, and so does a
   * text that was refused: people mend it, it doesn't vanish.
   */
  protected resetByInfo(answer?: Answer): void {
    const newer = answer ? this.fields.filter(({rule}) => rule.keys.some(answer.isOutdated)) : [];
    // A form of limit that nobody has filled gives way to the usual one.
    if (!newer.includes(this.gain)) this.gainType = this.record.gainLimitType;
    if (!newer.includes(this.lost)) this.lostType = this.record.lostLimitType;
    for (const field of this.fields) {
      if (!answer || (field.isStored && !newer.includes(field))) field.reset();
    }
    this.refreshFigures();
    // The answer's totals know nothing of the newer edits.
    for (const field of newer) field.follow();
    this.changed();
  }

  protected async getSymbolsPrice(count?: number, future = false): Promise<void> {
    const symbols = this.symbolKey;
    const prices = await loadPrices([...this.record.symbols, 'USDT'], count, future);
    if (!prices || this.isClosed || symbols !== this.symbolKey) return;
    this.prices = prices;
    this.changed();
  }
}

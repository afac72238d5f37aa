import {untilAccountChanges} from '../core/accountGuard';
import {mul} from '../core/helpers/decimals';
import {boundExchange, ownExchange} from '../core/helpers/userExchange';
import {NIM_APPMODEL} from '../core/registry';
import {StrategyGainLostType, StrategyWindowType} from '../core/tables/enums';
import {FITTED_BAND} from '../core/tables/strategyKinds';
import {errorText, LANAGER_STR} from '../i18n/lookup';
import type {TextKey} from '../i18n/textKey';
import {isRecord} from '../model/fitting';
import type {StrategyConfig} from '../model/strategyConfig';
import {StrategyManager} from '../model/StrategyManager';
import type {VOStrategy} from '../model/VOStrategy';
import {Answer, numberOf} from './Answer';
import {isSameReading} from './Edits';
import type {Step} from './Edits';
import {fieldsWith, means} from './fieldMeanings';
import type {NumberField} from './NumberField';
import {PageMask} from './PageMask';
import {loadPrices} from './priceChart';
import type {Prices} from './priceChart';
import {changedKeys, copyValue, valueAt, withFirst} from './recordKeys';
import type {RecordKey, RecordPart} from './recordKeys';
import {lacks, RunningBotForm} from './RunningBotForm';
import {SuggestionQueue} from './SuggestionQueue';
import type {Question} from './SuggestionQueue';

/** What people choose for a bot on any coin. It isn't fitted to one, as amounts, prices and intervals are. */
const FOR_ANY_COIN: readonly RecordKey[] = [
  'side',
  'direction',
  'leverage',
  'state',
  'smart',
  'partiality',
  'first',
  'free',
];

/**
 * A form whose parameters the service suggests: at the start, for another coin, and after each committed edit.
 *
 * Answers come late, and must not undo what was typed meanwhile. So edits are counted, and a question notes the count.
 * A grid shows an interval of 0.8 and an amount of 20, as the answer to its first question (count 0) suggested:
 *
 * 1. The user changes the interval to 1.6. That is edit 1: `edits` has 1 for the interval.
 *    Question A goes out with the count 1.
 * 2. He changes the amount to 200, which is edit 2. Question B, with the count 2, waits for the end of A.
 * 3. The answer to A suggests 2 orders, for an amount of 20. The form takes the orders, and puts them into B, which
 *    hasn't gone out yet. The amount stays 200: its edit is newer than A.
 * 4. The answer to B finds no newer edit, so the form takes all of it.
 *
 * If A fails instead (`failedQuestion`), the answer to B may put the interval back to 0.8, though no answer has ever
 * reckoned with 1.6. That edit is lost (`lostEdits`), so a launch that was waiting for the answers isn't sent.
 */
export abstract class SuggestedForm extends RunningBotForm {
  prices: Prices = {candles: [], chg: 0, atr: 0};
  /** Loads them again, once that has failed. */
  reloadPrices: (() => void) | undefined;
  /** Loads the same candles again, up to now. */
  private renewPrices = (): void => {};

  protected readonly queue = new SuggestionQueue({
    isCurrent: ({symbols, edits}) => !this.mask.isClosed && symbols === this.symbolKey && edits >= this.begun,
    send: (question) =>
      StrategyManager.ins.AIStrategy(question.body as never, undefined, (code) => {
        // The form offers to ask again, and then the reason is told.
        if (question !== this.renewal) this.tell(errorText(code));
      }),
    apply: (answer, question) => this.__respAIStrategySucc(answer, question),
    failed: (question) => this.__respAIStrategyFail(question),
    changed: this.changed,
  });
  protected readonly mask = new PageMask(this.isUnseen);
  /** The user's exchange when the form was last at the front. */
  private exchange = boundExchange();
  /** Run when a key has been bound meanwhile, before the form asks anew. */
  readonly onNewExchange: (() => void)[] = [];
  /** The last answer and its question. None after a change of coins: the form doesn't have their figures yet. */
  private answered: {data: StrategyConfig; question: Question} | undefined;
  /** The question that was asked last, which a return to the screen repeats. */
  protected latest: Question | undefined;
  /** The latest question that was repeated without anybody's asking. */
  private renewal: Question | undefined;
  /** The latest question that has failed since the last answer. */
  private failedQuestion: Question | undefined;
  /** The count of edits when the form last began with the running bot. Older questions tell nothing any more. */
  private begun = 0;
  /** The count of edits of the question about the bot as it is; none while an edit has asked since. */
  private ownQuestion: number | undefined = 0;
  /** Counts the answers that replaced a typed value whose own question had failed. */
  private lostEdits = 0;

  // What a family of bots adds

  /** What stays as it was set when another coin is chosen. */
  protected get forAnyCoin(): readonly RecordKey[] {
    return FOR_ANY_COIN;
  }
  /** What an answer suggests, though the form shows it nowhere. */
  protected readonly withoutRow: readonly RecordKey[] = [];
  /** Takes the market's facts and the allowed ranges out of an answer. Runs again when the screen comes back. */
  protected abstract takeLimits(answer: Answer): void;
  /** Takes the suggested values, through `answer.fill` and `answer.put`. */
  protected abstract takeValues(answer: Answer): void;
  /** Works out the figures that follow from the record, after an answer or a reset. */
  protected refreshFigures(): void {}
  /** The market has changed the record, and nobody has edited it. */
  protected afterRenewal(): void {}
  /** Loads the candles of the price chart. */
  protected _getSymbolsPrice(): Promise<void> {
    return this.getSymbolsPrice();
  }
  /** Loads what a form without suggestions needs, such as the balance. Runs again whenever the screen comes back. */
  protected initzationBatch(): void {}

  // Opening

  /** Call it once, when the screen shows: asks for the first suggestion and the chart. */
  initzation(): void {
    const {NEW, NEW_AI} = StrategyWindowType;
    const isNew = this.windowType === NEW || this.windowType === NEW_AI;
    if (!isNew) this.orginInfo = this.record.cloneTo();
    this.showOwnLimits();
    if (!this.hasSuggestions) this.initzationBatch();
    else if (isNew) this.initzationNew();
    else this.initzationEdit();
    this.resetByInfo();
  }

  protected initzationNew(): void {
    // A copy asks with all its parameters, or the answer would replace them by the defaults.
    if (this.navigation.getParam('isCopyInfo')) this.keepWholeRecord();
    this.newBot();
  }

  /** A new bot's floor and ceiling that no input can move lie around today's price, not around that of a copied day. */
  private keepWholeRecord(): void {
    this.editParams = this.record.cloneTo();
    if (this.isEdit || !FITTED_BAND.includes(this.record.kind)) return;
    Object.assign(this.editParams, {high: undefined, low: undefined});
  }

  /** A running, a followed or a released bot: every question carries its whole record. */
  protected initzationEdit(): void {
    this.keepWholeRecord();
    void this.editBot();
    void this._getSymbolsPrice();
  }

  /**
   * People see the screen again: another form may have put its own limits into the shared model, and the market and the
   * account have moved on. The form asks anew, and shows what it has until the answer comes.
   */
  focused(): void {
    this.takeOwnLimits();
    if (this.exchange !== boundExchange()) {
      // A key was bound meanwhile, so there is a balance to ask for.
      this.exchange = boundExchange();
      for (const follow of this.onNewExchange) follow();
      if (this.hasSuggestions) void this.editBot();
      else this.initzationBatch();
    } else this.renew();
    this.renewPrices();
    this.changed();
  }

  /**
   * What the latest question carries when it is repeated: the same fields, with the amounts of now. A family leaves out
   * what nobody has set and what moves with the price, so that the service suggests it afresh.
   */
  protected repeated(body: RecordPart): RecordPart {
    const amounts = fieldsWith('amount').filter((key) => key in body);
    return {...body, ...this.pick(...amounts)};
  }

  /**
   * What AI Mode keeps from being edited, and today's range refuses: the service has to suggest it anew. A bot that runs
   * or is shared stays as it is.
   */
  protected get outdatedByAI(): RecordKey[] {
    if (!this.isAI || this.isFollow || this.orginInfo) return [];
    const locked = this.fields.filter(({rule}) => rule.keys.some((key) => this.setByAI.includes(key)));
    return locked.filter(({isInRange}) => !isInRange).flatMap(({rule}) => rule.keys);
  }

  /** Repeats the latest question for the market of now. What was edited since stays. */
  protected renew(withMask = false): void {
    if (!this.hasSuggestions) return this.initzationBatch();
    const {latest} = this;
    // A coin that was chosen just now has its first answer on the way.
    if (!latest || (!this.isReady && this.isSuggesting)) return;
    // Whoever comes and goes on a slow line waits for one more answer, not for one a return.
    if (latest === this.renewal && this.queue.waiting.includes(latest)) return;
    const typeOn = this.setDraftAside();
    const body = this.repeated(latest.body);
    typeOn();
    for (const key of this.outdatedByAI) delete body[key as keyof RecordPart];
    const leftOut = (Object.keys(latest.body) as RecordKey[]).filter((key) => !(key in body));
    // While it waits, the answer to the first one brings each of the two up to date.
    this.renewal = {...latest, body, asked: latest.asked.cloneTo(), without: [...latest.without, ...leftOut]};
    void this.put(this.renewal, withMask);
  }

  protected takeOwnLimits(): void {
    if (this.answered) this.takeLimits(new Answer(this.answered.data, this.record, () => true));
  }

  /** The free USDT of the bot's market now. It bounds the form as if the last answer had told it. */
  protected takeBalance(usdt: number): void {
    if (!this.answered) return;
    const {isSpot, leverage} = this.record;
    const {data, question} = this.answered;
    const {systemParam} = data;
    const free = isSpot ? {freeSpot: usdt} : {freeFutures: mul(usdt, Math.max(1, leverage))};
    const asset = {...systemParam.asset, ...free};
    this.answered = {data: {...data, systemParam: {...systemParam, asset}}, question};
    this.takeOwnLimits();
    this.changed();
  }

  dispose(): void {
    this.mask.close();
  }

  /** The form is open and at the front. */
  protected get isShown(): boolean {
    return !this.mask.isClosed && this.navigation.isFocused();
  }

  /**
   * Another coin, or another pair of coins, by their names without "USDT". Nothing typed for the old ones stays, but what
   * was chosen for any coin does.
   */
  __onSetParams(...coins: string[]): void {
    // Whoever taps the coin that stands there has only closed the list. One without an answer yet is asked about again.
    if (this.isReady && coins.join() === this.coins.join()) return;
    const chosen = this.forAnyCoin.filter((key) => valueAt(this.editParams, key) !== undefined || this.edits.has(key));
    // Of a pair, a side names the coin that is bought: turned round, it would be the other one.
    const kept = this.leastCoins > 1 ? chosen.filter((key) => key !== 'side') : chosen;
    this.leaveCoins(coins);
    this.editParams = {};
    for (const key of kept) this.keepEdit(key);
    this.coinChosen();
    this.resetByInfo();
    this.newBot();
  }

  /** Other coins for the same parameters: like a copy's, its questions carry them all. */
  protected keepParametersFor(...coins: string[]): void {
    this.leaveCoins(coins);
    this.editParams = this.record.cloneTo();
    // A quantity of the old coin is gone: the service shall suggest one, not be sent 0.
    delete this.editParams.qty;
    this.resetByInfo();
    this.newBot();
  }

  private leaveCoins(coins: string[]): void {
    this.keepDraft();
    this.record.symbols = coins.map((coin) => `${coin}USDT`);
    this.edits.forget();
    this.answered = this.failedQuestion = undefined;
    this.price = 0;
    this.prices = {candles: [], chg: 0, atr: 0};
    this.reloadPrices = undefined;
    this.renewPrices = () => {};
    this.afterEdit();
    NIM_APPMODEL.BotModelState.initSymbols = [];
    this.lowerLeverage();
    this.tellLostLimits();
    this.forgetPrices();
  }

  /** The new coin, or one of a pair, may allow less than what was chosen. The row may be out of sight, and a launch would be refused. */
  private lowerLeverage(): void {
    const most = Math.min(
      ...this.coins.map((coin) => NIM_APPMODEL.CommonState.getBySymbol(coin)?.leverage || Infinity),
    );
    if (this.record.leverage <= most) return;
    this.record.leverage = most;
    this.tell(`${LANAGER_STR('trade_bot_leverage_maximum')} ${most}X`);
  }

  /** The rows of these limits may be folded away: nobody shall count on a stop-loss that has gone with the old coin. */
  private tellLostLimits(): void {
    const {editParams} = this;
    const {isGrid, gainPrice2, lostPrice2} = this.record;
    // A grid always works in a band, which follows the new coin, and elsewhere the service may have chosen the range.
    const {high, low} = isGrid || this.isAI ? {} : editParams;
    const limits: [TextKey, unknown][] = [
      ['trade_bot_high', high],
      ['trade_bot_low', low],
      ['trade_bot_profit', gainPrice2],
      ['trade_bot_lost', lostPrice2],
    ];
    const lost = limits.filter(([, price]) => Number(price) > 0).map(([name]) => LANAGER_STR(name));
    if (lost.length > 0) this.tell(LANAGER_STR('trade_bot_limit_price_gone', lost.join(', '), this.coinNames));
  }

  /** Lets a family empty its own values of the old coin. */
  protected coinChosen(): void {}

  /** One coin's prices and quantities mean nothing for another. */
  protected forgetPrices(): void {
    const {PRICE2} = StrategyGainLostType;
    for (const left of [this.leftGains, this.leftLosses]) left.delete(PRICE2);
    if (this.oldGain?.[1] === PRICE2) this.oldGain = undefined;
    if (this.oldLoss?.[1] === PRICE2) this.oldLoss = undefined;
    Object.assign(this.record, {price: 0, high: 0, low: 0, gainPrice2: 0, lostPrice2: 0, qty: 0, qtys: []});
  }

  /** A question is waiting for its answer, or is about to go out. */
  get isSuggesting(): boolean {
    return this.queue.isBusy || this.asks.size > 0;
  }

  /** How many questions a launch may have to wait for. */
  protected get questions(): number {
    return 1 + this.queue.waiting.length + this.asks.size;
  }

  /** The last question has failed: the form offers to ask again. */
  get suggestionFailed(): boolean {
    return this.failedQuestion !== undefined && !this.queue.isBusy;
  }

  /** The service suggests the parameters. Without that a form launches what it shows, and has no back-test. */
  get hasSuggestions(): boolean {
    return !this.isBatch;
  }

  /** The form began with the parameters of a bot, not with those that the service suggests. */
  get hasGivenValues(): boolean {
    return this.orginInfo !== undefined || this.navigation.getParam('isCopyInfo') === true;
  }

  /** The figures on the form are those of its present coins, not of the ones chosen before. */
  get isReady(): boolean {
    return !this.hasSuggestions || this.answered?.question.symbols === this.symbolKey;
  }

  // Suggestions

  /** The first question about a coin, under the mask, and its chart. */
  protected newBot(): void {
    if (!this.hasSuggestions || !this.hasCoins) return;
    // A hedge takes the side against the running bot, not the suggested one, in later questions too.
    if (this.navigation.getParam('isHedge')) this.keepEdit('side');
    void this.requestAIStrategy(this.toBeginWith, {}, true);
    void this._getSymbolsPrice();
  }

  /** What the first question about a coin carries. */
  protected get toBeginWith(): RecordPart {
    return this.editParams;
  }

  /** Asks again after an edit, by default with all committed ones. */
  protected async editBot(body: object = this.editParams, extra?: RecordPart): Promise<void> {
    if (this.hasSuggestions) await this.requestAIStrategy(body, extra);
  }

  /**
   * Asks for suggestions for the record's kind and coins. Questions go out one at a time, in the order of the calls.
   * `extra` is laid over `params`: a key of it without a value leaves the field out, to be suggested afresh.
   */
  protected requestAIStrategy(params: object, extra: RecordPart = {}, showLoading = false): Promise<void> {
    const typeOn = this.setDraftAside();
    const {kind, symbols} = this.record;
    const exchange = ownExchange();
    const body: RecordPart = JSON.parse(JSON.stringify({...params, kind, symbols, ...extra, exchange}));
    const without = (Object.keys(extra) as RecordKey[]).filter((key) => !(key in body));
    const question = {symbols: this.symbolKey, edits: this.edits.count, asked: this.record.cloneTo(), body, without};
    typeOn();
    return this.put(question, showLoading);
  }

  /** Copies of these fields of the record, for a question that sends them in place of `editParams`. */
  protected pick(...keys: RecordKey[]): RecordPart {
    const picked: RecordPart = {};
    for (const key of keys) copyValue(this.record, picked, key);
    return picked;
  }

  /** Asks the failed question again. What was edited since stays, as with every answer. */
  readonly askAgain = (): void => {
    if (!this.failedQuestion || this.isSuggesting) return;
    this.renewal = undefined;
    void this.put(this.failedQuestion, !this.isReady);
  };

  /** The figures that belong to the choice may be missing still. */
  protected chosenAgain(): void {
    this.askAgain();
  }

  /**
   * Ends the edit in progress, and asks a failed question again. Tells whether the record still lacks an answer:
   * what the service derives from an edit, such as the quantity from the amount, is outdated until then.
   */
  protected askForLastEdit(): boolean {
    for (const field of this.fields) if (field.isPending) field.commit();
    this.askAgain();
    return this.isSuggesting;
  }

  /**
   * Waits for the open questions. False when what waited must not go on: the last one has failed or a failure has cost
   * an edit, which is told, or the user has meanwhile edited again, left the page or changed the account.
   */
  protected async lastEditAnswered(): Promise<boolean> {
    const {lostEdits, edits} = this;
    const {count} = edits;
    const isSameAccount = untilAccountChanges();
    while (this.isSuggesting && !this.mask.isClosed) {
      await Promise.race([this.mask.closed, Promise.all([this.queue.ended, ...this.asks])]);
    }
    if (!this.isShown || !isSameAccount() || count !== edits.count) return false;
    const hasFailed = this.suggestionFailed || lostEdits !== this.lostEdits;
    if (hasFailed) this.tell(LANAGER_STR('trade_bot_suggestion_needed'));
    return !hasFailed;
  }

  private async put(question: Question, withMask: boolean): Promise<void> {
    this.latest = question;
    const asked = () => this.queue.ask(question);
    await (withMask ? this.mask.during(asked) : asked());
  }

  protected __respAIStrategySucc(data: StrategyConfig, question: Question): void {
    const typed = this.failedQuestion ? this.typedSince(this.answered?.question.edits ?? 0) : [];
    const typeOn = this.setDraftAside();
    try {
      this.takeAnswer(data, question);
    } finally {
      typeOn();
    }
    if (typed.some(({field, value}) => !Object.is(field.value, value))) this.lostEdits += 1;
    // A copied bot's are of its own day: the form shows others before anybody can tap.
    if (this.outdatedByAI.some((key) => key in (this.latest?.body ?? {}))) this.renew(true);
  }

  private takeAnswer(answered: StrategyConfig, question: Question): void {
    if (!isRecord(answered.swicthParam)) throw new Error('it tells no parameters');
    const data = withTold(answered, question);
    const price = numberOf(data.systemParam?.lastPrice);
    if (!this.isReady && !price) throw new Error('it tells no price');
    this.price = price ?? this.price;
    const before = this.record.cloneTo();
    const answer = new Answer(
      data,
      this.record,
      (key) => this.isKeptUnseen(key) || this.isChangedSince(key, question, before),
      (key) => this.hasSameRest(key, question, before),
    );
    this.takeLimits(answer);
    this.takeValues(answer);
    // Nobody has edited anything that the answer could follow.
    if (this.isEdit && question.edits === this.ownQuestion) this.keepRunning(before);
    else this.edits.answered(question.edits, (key) => this.suggestedReading(key, data));
    // A field that was left out has a new suggestion: later questions must not carry its old value.
    for (const key of question.without) if (!answer.isOutdated(key)) this.renewEdit(key);
    this.answered = {data, question};
    this.failedQuestion = undefined;
    if (question !== this.renewal) this.afterEdit();
    else if (changedKeys(before, this.record).length > 0) this.afterRenewal();
    this.resetByInfo(question);
    this.renewQuestions(before, question);
  }

  /** What the field would read by the answer alone. Nothing suggests an amount that people have set. */
  private suggestedReading(key: RecordKey, data: StrategyConfig): unknown {
    const suggested = this.record.cloneTo();
    const answer = new Answer(data, suggested, () => false);
    if (means(key, 'amount') || answer.value(key) === undefined) return undefined;
    answer.fill(key);
    return this.readingOf(key, suggested);
  }

  protected showBot(own: VOStrategy): void {
    super.showBot(own);
    // Nothing has been asked but about the bot as it is.
    if (this.latest?.edits === this.ownQuestion) return;
    this.begun = this.edits.count;
    this.ownQuestion = undefined;
    this.failedQuestion = undefined;
  }

  protected isAwaited({count, keys}: Step): boolean {
    const suggested = keys.filter((key) => !means(key, 'amount'));
    return this.queue.open.some(
      ({edits, body}) =>
        edits >= this.begun &&
        edits !== this.ownQuestion &&
        edits < count &&
        suggested.some((key) => valueAt(body, key) === undefined),
    );
  }

  protected askForOthers(): void {
    const hasAsked = this.latest !== undefined && this.latest.edits >= this.begun;
    if (this.ownQuestion !== undefined || hasAsked || this.asks.size > 0) return;
    this.ownQuestion = this.edits.count;
    void this.requestAIStrategy(this.record.cloneTo());
  }

  private typedSince(edits: number): {field: NumberField; value: number}[] {
    const typed = this.fields.filter(({rule}) => rule.keys.some((key) => this.isEditedSince(key, edits)));
    return typed.map((field) => ({field, value: field.value}));
  }

  /** Questions that wait take what an answer has changed: with the old values, their answers would undo it. */
  private renewQuestions(before: VOStrategy, answered: Question): void {
    const {waiting} = this.queue;
    for (const key of changedKeys(before, this.record)) {
      for (const question of [answered, ...waiting]) {
        const {asked, body} = question;
        // Edited since it was asked: what the record has now is no part of that question.
        if (!isSameReading(valueAt(asked, key), valueAt(before, key))) continue;
        copyValue(this.record, asked, key);
        if (question !== answered && key in body) copyValue(this.record, body, key);
      }
    }
  }

  /** Nobody could read that the service has replaced it: a copy and a running bot keep their own. */
  private isKeptUnseen(key: RecordKey): boolean {
    return this.hasGivenValues && this.withoutRow.includes(key);
  }

  /** Edited after the question went out, or worked out of such an edit: the answer knows nothing of it. */
  private isChangedSince(key: RecordKey, {edits, asked}: Question, now: VOStrategy): boolean {
    return this.isEditedSince(key, edits) || !isSameReading(valueAt(asked, key), valueAt(now, key));
  }

  /** Of a list, at most its input has been typed in since: the answer's entries belong to it, as if it had come before. */
  private hasSameRest(key: RecordKey, {asked}: Question, now: VOStrategy): boolean {
    const [then, current] = [valueAt(asked, key), valueAt(now, key)];
    const isTyped = this.fields.some(({rule}) => rule.keys[0] === key);
    return (
      isTyped && Array.isArray(then) && Array.isArray(current) && isSameReading(withFirst(then, current[0]), current)
    );
  }

  protected __respAIStrategyFail(question: Question): void {
    this.failedQuestion = question;
  }

  /**
   * Shows the record's values again. After an answer, what was edited since its question stays, and so does a
   * refused text, for the user to correct.
   */
  protected resetByInfo(answered?: Question): void {
    const newer = answered ? this.typedSince(answered.edits).map(({field}) => field) : [];
    for (const field of this.fields) {
      if (!answered || (field.isStored && !newer.includes(field))) field.reset();
    }
    this.refreshFigures();
    for (const field of this.fields) if (answered && !field.isPending) field.tryAgain();
    this.followAgain(newer);
    this.changed();
  }

  /**
   * The answer's totals don't include the newer edits, so their formulas run again. Each edit stays what it is: a formula
   * of one before it gives way, as it did when the person made them.
   */
  private followAgain(newer: NumberField[]): void {
    const {edits} = this;
    const keepEdits = edits.remember();
    const inOrder = newer.sort((one, other) => edits.lastOf(one.rule.keys) - edits.lastOf(other.rule.keys));
    for (const {field, typed} of inOrder.map((each) => ({field: each, typed: each.remember()}))) {
      typed();
      field.followAgain();
    }
    keepEdits();
  }

  /** Loads the chart's candles: the price of a coin in USDT, or of a pair's first coin in its second. */
  protected async getSymbolsPrice(count?: number, future = false): Promise<void> {
    if (this.isUnseen) return;
    this.renewPrices = () => void this.getSymbolsPrice(count, future);
    const symbols = this.symbolKey;
    const unit = this.leastCoins > 1 ? [] : ['USDT'];
    const prices = await loadPrices([...this.record.symbols, ...unit], count, future);
    if (this.mask.isClosed || symbols !== this.symbolKey) return;
    this.prices = prices ?? this.prices;
    // Candles that can't be renewed stay in sight.
    this.reloadPrices = prices || this.prices.candles.length > 0 ? undefined : this.renewPrices;
    this.changed();
  }
}

/**
 * What the service was told, and its answer lacks, is as it was told. The usual value of the kind, which stands in
 * elsewhere, would undo what a person has set.
 */
function withTold(data: StrategyConfig, {asked, body}: Question): StrategyConfig {
  const {trend} = data.swicthParam;
  const hasIndicators = isRecord(trend);
  const swicthParam: RecordPart = {...data.swicthParam, ...(hasIndicators && {trend: {...trend}})};
  const indicators = hasIndicators ? Object.keys(body.trend ?? {}).map((name) => `trend.${name}`) : [];
  const told = [...Object.keys(body).filter((name) => name !== 'trend'), ...indicators] as RecordKey[];
  for (const key of told) {
    if ((valueAt(swicthParam, key) ?? null) === null && !lacks(asked, key)) copyValue(body, swicthParam, key);
  }
  return {...data, swicthParam};
}

import {rootNavigate} from '../core/navigation';
import {LANAGER_STR, NIM_APPMODEL, NIM_COMMONMANAGER, NIM_STRATEGYMANAGER, Toast} from '../core/registry';
import {GainLostName, RISK_STATUS, SMART_TYPE, StrategyWindowType, TradeStatus} from '../core/tables/enums';
import {RouteName} from '../core/SetManager';
import {ErrorCode} from '../core/tables/errorCodes';
import {PlatformApi} from '../core/tables/platformApi';
import {changedFields} from '../model/strategyChanges';
import type {StrategyConfig} from '../model/strategyConfig';
import type {VOBotStrategy} from '../model/VOBotStrategy';
import type {VORobots} from '../model/VORobots';
import {VOStrategy} from '../model/VOStrategy';
import {WebInterfaceManager} from '../net/WebInterfaceManager';
import type {ScreenNavigation} from '../ui/navigationTypes';
import {Answer} from './Answer';
import {NumberField, numberText} from './NumberField';
import type {FieldOwner, FieldRule, RecordKey} from './NumberField';
import {loadPrices} from './priceChart';
import type {Prices} from './priceChart';
import {create_robot_new} from './robotRequests';
import {SuggestionQueue} from './SuggestionQueue';
import type {Question} from './SuggestionQueue';
import {Watched} from './Watched';

export type FormNavigation = Pick<ScreenNavigation, 'getParam' | 'goBack' | 'popToTop'>;

/** One rule that a launch must pass. The first broken one shows its text and takes the focus to its field. */
export interface Check {
  fails: () => boolean;
  /** A text key and its values; without it, `fails` has spoken itself. */
  text?: () => [key: string, ...values: unknown[]];
  focus?: NumberField;
}

/** What an edit of a running bot sends: the fields that differ from the record as it was opened. */
export function diffOf(opened: VOStrategy, now: VOStrategy): Record<string, unknown> | undefined {
  const before = opened as unknown as Record<string, unknown>;
  // Nested records are copies and never the same object, whatever they hold.
  const changes = Object.entries(changedFields(opened, now) ?? {}).filter(
    ([key, value]) => JSON.stringify(value) !== JSON.stringify(before[key]),
  );
  return changes.length > 0 ? Object.fromEntries(changes) : undefined;
}

/**
 * The rules of a form that creates or edits a bot. A family of bots adds its fields, its formulas, its checks and
 * what it takes from an answer; the order of suggestions, the launch, the edit and the back-test are the same for all.
 */
export abstract class BaseController extends Watched implements FieldOwner {
  /** The form's own copy of the record that the screen was opened with. */
  readonly record: VOStrategy;
  readonly windowType: StrategyWindowType;
  /** One form that launches a bot for each of its coins. */
  readonly isBatch: boolean;
  /** The running bot of an edit. */
  readonly robot: VORobots | undefined;
  /** The catalogue entry of a batch. */
  readonly botStrategy: VOBotStrategy | undefined;

  /** What the user has committed: the body of every further question. A new coin empties it. */
  edits: Partial<VOStrategy> = {};
  /** The record as it was opened, before the first answer. */
  opened: VOStrategy | undefined;

  prices: Prices = {candles: [], chg: 0, atr: 0};
  confirmLoading = false;
  backTestLoading = false;
  /** The result of the last back-test in percent. */
  backTestProfit: number | undefined;
  /** The last question has failed: the form offers to ask again. */
  suggestionFailed = false;

  gainType: number;
  lostType: number;
  /** Take-profit and stop-loss, in the form that `gainType` and `lostType` name. */
  readonly gain: NumberField;
  readonly lost: NumberField;

  private readonly fields: NumberField[] = [];
  private readonly queue = new SuggestionQueue({
    isCurrent: ({symbols}) => !this.isClosed && symbols === this.symbolKey,
    send: (body) => NIM_STRATEGYMANAGER.AIStrategy(body as never),
    apply: (answer, question) => this.apply(answer, question),
    failed: (question) => this.fail(question),
    changed: this.changed,
  });
  private isClosed = false;
  /** Questions that cover the screen until they are answered. */
  private masks = 0;
  private editCount = 0;
  private readonly lastEdits = new Map<RecordKey, number>();
  /** The coins whose figures the form shows. */
  private answeredSymbols: string | undefined;
  private lastAnswer: StrategyConfig | undefined;
  private failedQuestion: Question | undefined;

  constructor(protected readonly navigation: FormNavigation) {
    super();
    this.record = recordOf(navigation.getParam('info'));
    this.windowType = navigation.getParam('type', StrategyWindowType.NEW);
    this.isBatch = Boolean(navigation.getParam('isBatch'));
    this.robot = navigation.getParam('detailInfo');
    this.botStrategy = navigation.getParam('botStrategy');
    this.gainType = this.record.gainLimitType;
    this.lostType = this.record.lostLimitType;
    this.gain = this.field({
      keys: ['gainLimit', 'gainPrice', 'gainPrice2'],
      optional: true,
      read: (record) => optionalText(record.getGainValueType(this.gainType)),
      write: (record, value) => void NIM_COMMONMANAGER.gainLimitChange(value, this.gainType, record),
    });
    this.lost = this.field({
      keys: ['lostLimit', 'lostPrice', 'lostPrice2'],
      optional: true,
      read: (record) => optionalText(record.getLostValueType(this.lostType)),
      write: (record, value) => void NIM_COMMONMANAGER.lostLimitChange(value, this.lostType, record),
    });
  }

  // What a family of bots adds

  /** Takes the market's facts and the allowed ranges out of an answer. Runs again when the screen comes back. */
  protected abstract takeLimits(answer: Answer): void;
  /** Takes the suggested values, through `answer.fill` and `answer.put`. */
  protected abstract takeValues(answer: Answer): void;
  /** The figures that follow from the record, after an answer or a reset. */
  protected abstract refreshFigures(): void;
  /** What a launch, an update and a back-test must pass; the checks that all forms share come by themselves. */
  protected abstract checks(purpose: 'launch' | 'update' | 'backTest'): Check[];
  /** The latest price, with which take-profit and stop-loss prices are compared. */
  abstract get price(): number;
  /** Whether the balance covers the bot; else a dialog has said so. */
  protected async isCovered(_order: VOStrategy): Promise<boolean> {
    return true;
  }
  /** What `isCovered` answers for a bot that must not need more than the balance. */
  protected async hasBalance(balance: number, {USDTLimit, isSpot, isGrid}: VOStrategy): Promise<boolean> {
    const {value, isSure} = await NIM_STRATEGYMANAGER.checkRiskStatus(balance, Math.round(USDTLimit), !isSpot, isGrid);
    return value === RISK_STATUS.NORMAL && isSure;
  }
  /** The last touches to the copy that is launched. */
  protected prepareOrder(_order: VOStrategy): void {}
  /** Sends the launch. It shows a refusal itself and never rejects. */
  protected create(order: VOStrategy): Promise<{code: number}> {
    return create_robot_new(order);
  }
  /** Loads the candles of the price chart. */
  protected loadChart(): Promise<void> {
    return this.loadPrices();
  }
  /** What a form for several coins knows without asking the service. */
  protected openBatch(): void {}

  // Opening

  /** Call it once, when the screen shows: loads what the way of opening calls for. */
  open(): void {
    if (!this.hasSuggestions) {
      this.openBatch();
      this.refresh();
      return;
    }
    const isNew = this.windowType === StrategyWindowType.NEW || this.windowType === StrategyWindowType.NEW_AI;
    if (!isNew) this.opened = this.record.cloneTo();
    // Parameters that someone chose before are edits like those made here: the service must know them all.
    if (!isNew || this.navigation.getParam('isCopyInfo')) this.edits = this.record.cloneTo();
    this.refresh();
    void this.suggest(this.edits, {withMask: isNew});
    void this.loadChart();
  }

  /** The screen comes back: another form may have put its own limits into the shared model. */
  focused(): void {
    if (this.lastAnswer) this.takeLimits(this.answerOf(this.lastAnswer, 0));
    this.changed();
  }

  close(): void {
    this.isClosed = true;
    this.masks = Math.min(this.masks, 1);
    this.dropMask();
  }

  /** Another coin, by its name without "USDT": nothing typed for the old one stays. */
  chooseCoin(coin: string): void {
    this.record.symbols = [`${coin}USDT`];
    this.edits = {};
    this.lastEdits.clear();
    this.answeredSymbols = undefined;
    this.lastAnswer = undefined;
    this.prices = {candles: [], chg: 0, atr: 0};
    this.backTestProfit = undefined;
    NIM_APPMODEL.BotModelState.initSymbols = [];
    this.coinChosen();
    this.refresh();
    void this.suggest({}, {withMask: true});
    void this.loadChart();
  }
  /** Empties what a family keeps beside the record. */
  protected coinChosen(): void {}

  // Reading

  get symbolKey(): string {
    return this.record.symbols.join();
  }

  /** The coin, without "USDT". */
  get symbolName(): string {
    return (this.record.symbols[0] ?? '').replace('USDT', '');
  }

  get isAI(): boolean {
    return this.record.smart === SMART_TYPE.AI;
  }

  /** A copy of another user's bot: its parameters stay as they are. */
  get isFollow(): boolean {
    return this.record.followId > 0 || this.windowType === StrategyWindowType.FOLLOW;
  }

  /** The copied bot's owner keeps the parameters private. */
  get isHideParams(): boolean {
    return this.isFollow && this.record.display === 2;
  }

  get isEdit(): boolean {
    return this.windowType === StrategyWindowType.EDIT;
  }

  get isRelease(): boolean {
    return this.windowType === StrategyWindowType.RELEASE;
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

  /** Why a parameter that the service or a copied bot sets can't be edited: the key of a text, or nothing. */
  get lock(): string | undefined {
    if (this.isFollow) return 'follow_bot_noedit';
    return this.isAI ? 'trade_bot_ai_noedit' : undefined;
  }

  // Fields

  /** Makes a typed number of the form. */
  protected field(rule: FieldRule): NumberField {
    const field = new NumberField(this, rule);
    this.fields.push(field);
    return field;
  }

  edited(keys: RecordKey[], committed: boolean): void {
    this.editCount += 1;
    for (const key of keys) {
      this.lastEdits.set(key, this.editCount);
      if (committed) this.keepEdit(key);
    }
    this.backTestProfit = undefined;
  }

  /** Changes the record by a choice, a switch or a slider, and keeps it as an edit. */
  change(values: Partial<VOStrategy>): void {
    Object.assign(this.record, values);
    this.edited(Object.keys(values) as RecordKey[], true);
    this.changed();
  }

  private keepEdit(key: RecordKey): void {
    const value = this.record[key];
    (this.edits as Record<string, unknown>)[key] = Array.isArray(value) ? [...value] : value;
  }

  /** The take-profit by price, by amount or in percent: the record keeps the value of the new form only. */
  chooseGainType(type: number): void {
    NIM_COMMONMANAGER.setGainType(type, this.record);
    this.gainType = type;
    this.edited(this.gain.rule.keys, true);
    this.gain.reset();
    this.changed();
  }

  chooseLostType(type: number): void {
    NIM_COMMONMANAGER.setLostType(type, this.record);
    this.lostType = type;
    this.edited(this.lost.rule.keys, true);
    this.lost.reset();
    this.changed();
  }

  // Suggestions

  /**
   * Asks for suggestions with these fields, by default all committed edits. Questions go out one at a time, in
   * the order of the calls. `without` leaves fields out, so that the service suggests them afresh.
   */
  async suggest(
    fields: object = this.edits,
    {without = [], withMask = false}: {without?: RecordKey[]; withMask?: boolean} = {},
  ): Promise<void> {
    if (!this.hasSuggestions) return;
    const {kind, symbols} = this.record;
    const body: Record<string, unknown> = {...JSON.parse(JSON.stringify(fields)), kind, symbols: [...symbols]};
    for (const key of without) delete body[key];
    body.exchange = NIM_APPMODEL.AuthState.userInfo.api || PlatformApi.BINANCE;
    await this.put({symbols: this.symbolKey, edits: this.editCount, body}, withMask);
    // Later questions carry what was suggested afresh, not what it took the place of.
    for (const key of without) if (key in this.edits) this.keepEdit(key);
  }

  /** Some fields of the record as they stand, for a question that names its own. */
  protected pick(...keys: RecordKey[]): Partial<VOStrategy> {
    return Object.fromEntries(keys.map((key) => [key, this.record[key]]));
  }

  /** Asks the failed question again. What was edited since stays, as with every answer. */
  readonly askAgain = (): void => {
    if (this.failedQuestion) void this.put(this.failedQuestion, !this.isReady);
  };

  private async put(question: Question, withMask: boolean): Promise<void> {
    this.suggestionFailed = false;
    if (withMask) this.showMask();
    await this.queue.ask(question);
    if (withMask) this.dropMask();
  }

  private showMask(): void {
    this.masks += 1;
    void Toast.showLoading('');
  }

  private dropMask(): void {
    if (this.masks > 0 && --this.masks === 0) Toast.hidden();
  }

  private apply(data: StrategyConfig, question: Question): void {
    const answer = this.answerOf(data, question.edits);
    this.takeLimits(answer);
    this.takeValues(answer);
    this.lastAnswer = data;
    this.backTestProfit = undefined;
    this.answeredSymbols = question.symbols;
    this.refresh(answer);
  }

  private fail(question: Question): void {
    this.suggestionFailed = true;
    this.failedQuestion = question;
  }

  private answerOf(data: StrategyConfig, edits: number): Answer {
    return new Answer(data, this.record, (key) => (this.lastEdits.get(key) ?? 0) > edits);
  }

  /**
   * Shows the record's values again. After an answer, what was edited since its question stays, and so does a
   * text that was refused: people mend it, it doesn't vanish.
   */
  protected refresh(answer?: Answer): void {
    const newer = answer ? this.fields.filter(({rule}) => rule.keys.some(answer.isOutdated)) : [];
    for (const field of this.fields) {
      if (!answer || (field.isStored && !newer.includes(field))) field.reset();
    }
    this.refreshFigures();
    // The answer's totals know nothing of the newer edits.
    for (const field of newer) field.follow();
    this.changed();
  }

  protected async loadPrices(count?: number, future = false): Promise<void> {
    const symbols = this.symbolKey;
    const prices = await loadPrices([...this.record.symbols, 'USDT'], count, future);
    if (!prices || this.isClosed || symbols !== this.symbolKey) return;
    this.prices = prices;
    this.changed();
  }

  // Launch, update and back-test

  /** The confirm button. */
  readonly confirm = async (): Promise<void> => {
    if (this.confirmLoading || NIM_COMMONMANAGER.account_not_set_yet(true)) return;
    await (this.isEdit ? this.update() : this.launch());
  };

  private async launch(): Promise<void> {
    if (!this.passes('launch')) return;
    // An answer may still change the form while the balance is checked: what the user saw is launched.
    const order = this.record.cloneTo();
    this.prepareOrder(order);
    await this.whileBusy('confirmLoading', async () => {
      if (!(await this.isCovered(order))) return;
      void Toast.showLoading('');
      const {code} = await this.create(order).finally(() => Toast.hidden());
      if (code === ErrorCode.OK) this.leaveAfterLaunch();
    });
  }

  private leaveAfterLaunch(): void {
    const setParams = this.navigation.getParam<((params: object) => void) | undefined>('setParams');
    let initialRouteName: TradeStatus = TradeStatus.STRATEGY_ROBOT;
    if (this.isFollow) {
      initialRouteName = TradeStatus.STRATEGY_RUNNING;
      this.navigation.popToTop();
      rootNavigate(RouteName.Trades, {initialRouteName});
    } else {
      this.navigation.goBack();
    }
    setParams?.({initialRouteName});
    NIM_COMMONMANAGER.delaybot_start_succ();
  }

  private async update(): Promise<void> {
    const {robot, opened, record} = this;
    if (!robot || !opened || !this.passes('update')) return;
    const edited = record.cloneTo();
    this.prepareUpdate(edited);
    const changes = diffOf(opened, edited);
    if (!changes) {
      Toast.show(LANAGER_STR('trade_strategy_mutiplie_must_op'));
      return;
    }
    const body = {...changes, id: robot.id, symbols: edited.symbols, ids: [robot.id]};
    await this.whileBusy('confirmLoading', async () => {
      void Toast.showLoading('');
      const {code} = await WebInterfaceManager.getUpdateStrategy(JSON.stringify(body)).finally(() => Toast.hidden());
      if (code !== ErrorCode.OK) return;
      Toast.show(LANAGER_STR('trade_bot_edit_succ'));
      const callback = this.navigation.getParam<((result: {info: VOStrategy}) => void) | undefined>('callback');
      this.navigation.goBack();
      callback?.({info: edited});
    });
  }
  /** The last touches to the copy whose differences are sent. */
  protected prepareUpdate(_edited: VOStrategy): void {}

  /** The back-test button: its label then shows the result. */
  readonly backTest = async (): Promise<void> => {
    if (this.backTestLoading || !this.passes('backTest')) return;
    const order = this.record.cloneTo();
    this.prepareOrder(order);
    await this.whileBusy('backTestLoading', async () => {
      const {code, profit} = await WebInterfaceManager.getSimulate(order);
      this.backTestProfit = code === ErrorCode.OK ? Number(profit) : undefined;
    });
  };

  /** Holds a busy flag for as long as the work takes, however it ends. */
  protected async whileBusy(flag: 'confirmLoading' | 'backTestLoading', work: () => Promise<void>): Promise<void> {
    this[flag] = true;
    this.changed();
    try {
      await work();
    } finally {
      this[flag] = false;
      this.changed();
    }
  }

  // Checks

  private passes(purpose: 'launch' | 'update' | 'backTest'): boolean {
    return this.firstBroken([
      {fails: () => this.record.symbols.length === 0, text: () => ['trade_bot_pls_choose_symbols']},
      {fails: () => this.mustWait()},
      ...this.checks(purpose),
      ...this.fields.map((field) => this.refusalOf(field)),
      {fails: () => !this.limitsHold()},
    ]);
  }

  private firstBroken(checks: Check[]): boolean {
    const broken = checks.find(({fails}) => fails());
    if (!broken) return true;
    if (broken.text) Toast.show(LANAGER_STR(...broken.text()));
    broken.focus?.focus();
    return false;
  }

  /** Nothing is launched on another coin's figures: a failed question is asked again. */
  private mustWait(): boolean {
    if (this.isReady) return false;
    Toast.show(LANAGER_STR('trade_bot_parameters_missing', this.symbolName));
    if (!this.isSuggesting) this.askAgain();
    return true;
  }

  /** The two checks of a field's range; what is no number counts as below it. */
  protected rangeChecks(field: NumberField, keys: {below: string; above?: string}): Check[] {
    const {below, above} = keys;
    const range = () => field.rule.range!();
    const checks: Check[] = [{fails: () => !(field.value >= range().min), text: () => [below, range().min], focus: field}];
    if (above) checks.push({fails: () => field.value > range().max, text: () => [above, range().max], focus: field});
    return checks;
  }

  /** A launch has no place for a value that stands on the screen and not in the record. */
  private refusalOf(field: NumberField): Check {
    return {
      fails: () => !field.isStored,
      text: () => (field.hint ? ['trade_bot_value_range', field.hint] : ['trade_bot_value_number']),
      focus: field,
    };
  }

  /** Take-profit and stop-loss lie on their side of the price. Checked last, unless a family checks it earlier. */
  protected limitsHold(): boolean {
    const {gain, lost, gainType, lostType} = this;
    const wrong = NIM_COMMONMANAGER.checkGainLostLimit(gainType, gain.value, lostType, lost.value, this.price);
    if (wrong === GainLostName.NULL) return true;
    (wrong === GainLostName.GAIN_LIMIT ? gain : lost).focus();
    return false;
  }
}

/** The form's own record: what the user types must not reach the bot or the list that it came from. */
function recordOf(info: unknown): VOStrategy {
  if (info instanceof VOStrategy) return info.cloneTo();
  const record = new VOStrategy();
  if (info) record.clone(info);
  return record;
}

/** The text of an optional value: nothing for none. */
export const optionalText = (value: number): string => (value > 0 ? numberText(value) : '');

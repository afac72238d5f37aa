import {FirstOrders} from '../../bots/batch/FirstOrders';
import type {ManyBots} from '../../bots/form/ChosenCoins';
import type {ShownKey} from '../../bots/form/Place';
import {changedSince} from '../../bots/changedSince';
import {PageMask} from '../../bots/PageMask';
import {getRobotsById} from '../../bots/runningBots';
import {FirstFigures, Unread} from '../../ui/Unread';
import {forThisAccount} from '../../core/accountGuard';
import {div, mul} from '../../core/helpers/decimals';
import {boundExchange} from '../../core/helpers/userExchange';
import {NIM_APPMODEL, NIM_COMMONMANAGER, store} from '../../core/registry';
import {updateSignalBackTestData} from '../../core/store/slices/signalBackTest';
import {ErrorCode} from '../../core/tables/errorCodes';
import {LANAGER_STR} from '../../i18n/lookup';
import type {TextKey} from '../../i18n/textKey';
import {ensureSymbols} from '../../market/symbolList';
import {cloneDataParams} from '../../model/cloneDataParams';
import {shapedLike} from '../../model/fitting';
import type {VORobots} from '../../model/VORobots';
import type {Ticker} from '../../model/VOMarketPrice';
import {showCode, showFailure} from '../../net/standardCourse';
import {changedParts} from '../../signals/changedParts';
import {newNodeKey} from '../../signals/conditionTree';
import {nextTurn} from '../../signals/editors/EditorPair';
import {OpenQuestion, type Answer} from '../../signals/OpenQuestion';
import type {SignalRobotParams} from '../../signals/signalRobotParams';
import {v2_nas_auth_signal_ind_default, type SignalDefaults, type SignalSetup} from '../../signals/signalRequests';
import {DelaySlot} from '../../signals/useSignalTools';
import {hasBeenRead} from '../../ui/hasBeenRead';
import {newUnderFinger} from '../../ui/taps';
import {Toast} from '../../ui/Toast';
import {Watched} from '../../ui/Watched';
import {conditionsOf} from '../conditionsOf';
import {InitialPosition} from './InitialPosition';
import {RobotBackTest} from './RobotBackTest';
import {RobotConditions} from './RobotConditions';
import {RobotTask, type RobotNavigation} from './RobotTask';
import {ORDER_COUNTS, RobotTerms, type RobotSettings} from './RobotTerms';
import {hasReadTips, launchRobot, modifyRobot} from './robotWrites';

const PAUSE = 500;

/**
 * What somebody has changed of the robot since. All that its form shows lies in `op`, where the service's figures move with
 * the market, as the rest of the record does.
 */
function otherChoices({id, strategy}: VORobots): string[] {
  const newest = getRobotsById(id)?.strategy.op;
  return changedParts({...strategy.op} as Partial<SignalSetup>, {...newest} as Partial<SignalSetup>);
}

/** A follower's robot takes this over from its leader's. */
const isLeaders = (part: string): boolean => /^(period|orderCount|openSide|(enter|exit)(Expr|Params))(\.|$)/.test(part);

/** Whoever follows a private robot reads a cover in place of these. */
const isPrivate = (part: string): boolean => /^(period|openSide|(enter|exit)Params)(\.|$)/.test(part);

/** With another number of orders, the service fits them to the follower's money. */
const isSize = (part: string): boolean => part === 'qty' || part === 'usdt';

/** The rules of the page on which a signal robot is set up, changed, copied or followed. */
export class RobotForm extends Watched implements ManyBots {
  /** A key for React: the open page may be led to another robot, which gets a new form. */
  readonly id = newNodeKey();
  readonly task: RobotTask;
  readonly amount: InitialPosition;
  readonly terms: RobotTerms;
  readonly conditions: RobotConditions;
  readonly backTest: RobotBackTest;
  readonly firstOrders: FirstOrders;
  readonly mask = new PageMask();
  /** The pairs whose robots have started, or may have: another tap launches only the rest. */
  readonly sent = new Set<string>();

  symbol: string;
  /** The pair's row of the market, where it is listed. */
  ticker: Ticker | undefined;
  /** What the service proposes for this pair; nothing until it has come. */
  defaults: SignalDefaults | undefined;
  follow: {followClose: boolean; followUpdate: boolean};
  isLaunching = false;
  isOpen = false;
  /** What a tap hasn't sent, as it was unread. Replaced each time: the page then brings the first of it into sight. */
  followed: readonly ShownKey[] = [];
  /** What the form would have sent as it opened. */
  private opened: Partial<SignalSetup> = {};
  /** What a leader has changed since then. */
  private leaders: Partial<SignalSetup> = {};
  /** What the first answers bring is read as a whole: nobody has decided anything yet. */
  isOpening = true;
  private readonly unread = new Unread(changedParts);
  readonly opening = new FirstFigures();

  /** The user's exchange when the form was last at the front. */
  private exchange = boundExchange();
  /** The newest one, while it is out. */
  private defaultsRequest: object | undefined;
  /** The form keeps its parameters, in place of the service's suggestions, until another pair is chosen. */
  private keepsParameters: boolean;
  /** The question for all parameters: until its answer those of another pair or timeframe may stand here. */
  readonly suggestion = new OpenQuestion();
  /** What stood here when a launch was told that the service has no suggestion for it. */
  private refused: SignalSetup | undefined;
  /** A running robot only gets the figures of now, for which nobody waits. */
  private readonly renewal = new DelaySlot();

  constructor(readonly navigation: RobotNavigation) {
    super();
    this.task = new RobotTask(navigation);
    const {info, remembered} = this.task;
    this.symbol = info.symbols[0] ?? remembered.symbol;
    this.keepsParameters = this.task.isCopy || (this.task.isFollow && !this.task.isEdit);
    this.terms = new RobotTerms(this);
    this.follow = {followClose: info.op.followClose, followUpdate: info.op.followUpdate};
    this.conditions = new RobotConditions(this);
    this.amount = new InitialPosition(this);
    this.backTest = new RobotBackTest(this);
    this.firstOrders = new FirstOrders({
      form: this,
      record: info,
      order: this.amount,
      total: (usdt) => mul(usdt, this.settings.orderCount),
    });
    this.readTicker();
  }

  /** Returns the function that closes the form. */
  open(): () => void {
    this.isOpen = true;
    this.opened = this.robotBody();
    this.load();
    return () => {
      this.isOpen = false;
      this.suggestion.hold();
      this.renewal.clear();
      this.terms.close();
      this.mask.close();
      if (!this.navigation.getParam('notClearData')) store.dispatch(updateSignalBackTestData({backTestOrders: []}));
    };
  }

  private load(): void {
    this.amount.balance.load();
    // Quantities go in the steps of the coin, which the exchange's list of symbols tells.
    if (this.task.isBatch) this.firstOrders.load();
    else void ensureSymbols().then(this.changed);
    void this.get_v2_nas_auth_signal_ind_default();
  }

  /**
   * People see the form again. Balance and prices are asked for anew, and the rest stays as it is. A key that was bound
   * meanwhile brings another market.
   */
  readonly focused = (): void => {
    const isOtherExchange = this.exchange !== boundExchange();
    // The first answers are still on their way.
    if (!isOtherExchange && ((!this.defaults && this.defaultsRequest) || this.suggestion.isWaiting)) return;
    this.exchange = boundExchange();
    this.isOpening = false;
    this.keepsParameters ||= this.defaults !== undefined;
    if (isOtherExchange) this.defaults = undefined;
    this.changed();
    this.load();
  };

  /** The person still has the form before him. */
  get isShown(): boolean {
    return this.isOpen && this.navigation.isFocused();
  }

  readonly setCovered = (isCovered: boolean): void => {
    this.unread.setCovered(isCovered);
    this.opening.setCovered(isCovered);
    this.conditions.setCovered(isCovered);
  };

  get settings(): RobotSettings {
    return this.terms.settings;
  }

  get isTesting(): boolean {
    return this.backTest.isTesting;
  }

  readonly onBackTestSelectTime = (): void => void this.backTest.onBackTestSelectTime();

  /** Gives a check that an answer still belongs to the pair and the period that it was asked for. */
  whileSame(): () => boolean {
    const {symbol, settings} = this;
    return () => this.isOpen && this.symbol === symbol && this.settings.period === settings.period;
  }

  // The pair

  get coin(): string {
    return this.symbol.replace('USDT', '');
  }

  /** The record that the form was opened with is about this pair. */
  get isOwnPair(): boolean {
    return (this.task.info.symbols[0] ?? this.symbol) === this.symbol;
  }

  /** 0 while it isn't known. */
  get price(): number {
    return Number(this.defaults?.price || this.ticker?.c) || 0;
  }

  private readTicker(): void {
    const row = NIM_APPMODEL.MarketState.getMarketPriceBySymbol(this.symbol);
    this.ticker = row && {...row};
  }

  readonly chooseSymbol = (marketInfo: Ticker): void => {
    this.task.updateStore({symbol: marketInfo.s});
    this.backTest.asksLength = true;
    this.setSymbol(marketInfo.s, marketInfo);
  };

  setSymbol(symbol: string, marketInfo?: Ticker): void {
    if (symbol === this.symbol) return;
    this.symbol = symbol;
    this.keepsParameters = this.isOpening = false;
    this.defaults = undefined;
    this.amount.forget();
    if (marketInfo) this.ticker = {...marketInfo};
    else this.readTicker();
    this.changed();
    void this.get_v2_nas_auth_signal_ind_default();
  }

  /** Loads what the service proposes for the pair, and then its parameters for the conditions. */
  private async get_v2_nas_auth_signal_ind_default(): Promise<void> {
    const {exName, isBatch, info} = this.task;
    const request = v2_nas_auth_signal_ind_default(
      isBatch ? {exName, symbols: info.symbols} : {exName, symbol: this.symbol},
    );
    const isWanted = () => this.isOpen && this.defaultsRequest === request;
    this.defaultsRequest = request;
    this.suggestion.hold();
    this.renewal.clear();
    try {
      // The result page of a back-test may lie above, and has changed the pair. And what is only renewed can be read on.
      const isAwaited = this.isShown && !this.defaults;
      const {code, defaults} = await (isAwaited ? this.mask.during(() => request) : request);
      if (!isWanted()) return;
      if (code === ErrorCode.OK && defaults) this.takeAnswer(() => this.takeDefaults(defaults), this.isOpening);
      else if (!this.defaults) showCode(code);
      if (this.keepsParameters) return;
      if (this.task.isEdit) this.renewal.run(() => void this.suggest(), PAUSE);
      else if (this.isOpening && this.isShown) await this.mask.during(this.suggestFirst);
      else this.suggestion.put(this.suggest, PAUSE);
    } catch (error) {
      // Whoever has the figures before it needs no word every few minutes.
      if (isWanted() && !this.defaults) showFailure(error);
    } finally {
      if (isWanted()) this.defaultsRequest = undefined;
    }
  }

  private readonly suggest = async (): Promise<Answer> => {
    const answer = await this.conditions.__getAIParameters(undefined, true);
    this.isOpening = false;
    return answer;
  };

  /** The form opens with what the service suggests: figures that change again would have to be read twice. */
  private readonly suggestFirst = async (): Promise<void> => {
    // The editors take over what they are handed once they are drawn.
    await nextTurn();
    await this.suggestion.send(this.suggest);
    await nextTurn();
    this.unread.forget();
    this.conditions.forget();
    this.opening.come();
  };

  /** Changes what the form shows at a moment that the person hasn't chosen, as an answer has come. */
  takeAnswer(change: () => void, isOpening = false): void {
    const before = this.robotBody();
    change();
    if (isOpening) return this.opening.come();
    const now = this.robotBody();
    const {enterParams, exitParams} = this.conditions.sets;
    // An editor has changed its parameters itself, or takes over what it is handed once it is drawn.
    this.unread.note(before, now);
    this.unread.note(before, {...now, enterParams, exitParams});
  }

  private takeDefaults(defaults: SignalDefaults): void {
    const isRenewed = this.defaults !== undefined;
    const orderCountLimit = shapedLike(ORDER_COUNTS, defaults.orderCountLimit);
    this.defaults = {...defaults, orderCountLimit};
    this.changed();
    if (isRenewed) return;
    // They tell what is launched, whoever has tapped before.
    this.opening.come();
    const batch = this.task.isBatch && !this.keepsParameters ? defaults.factorsBatch : undefined;
    if (batch) {
      this.terms.take(batch);
      if (!this.conditions.isEdited) this.conditions.adoptSuggested(batch);
    }
    this.terms.fitCount();
    this.amount.endEditing();
    this.changed();
  }

  // One robot for each of several pairs

  get isReady(): boolean {
    return this.defaults !== undefined;
  }

  get openSymbols(): string[] {
    return this.task.isBatch ? this.task.info.symbols.filter((symbol) => !this.sent.has(symbol)) : [this.symbol];
  }

  /** A launch is over, and some of the pairs are still open. Those that have started hold a part of the balance. */
  coinsLeft(): void {
    if (!this.isShown || this.sent.size === 0) return;
    this.changed();
    this.amount.balance.load();
  }

  get needOfAll(): number {
    return this.firstOrders.needOfAll;
  }

  get marginOfAll(): number {
    return this.marginFor(this.needOfAll);
  }

  private marginFor(usdt: number): number {
    return div(usdt, this.terms.leverage);
  }

  /**
   * What the first orders need of the balance. Futures share one margin, which has to cover those of all pairs; the spot
   * balance has to cover one.
   */
  get firstMargin(): number {
    const {task, amount, settings} = this;
    if (task.isBatch && !task.isSpot) return div(this.marginOfAll, settings.orderCount);
    return this.marginFor(task.isBatch ? amount.value : mul(amount.value, this.price));
  }

  get raised(): string {
    return this.firstOrders.raised;
  }

  get userBalance(): number {
    return Math.floor(this.amount.balance.available);
  }

  get balance(): ManyBots['balance'] {
    return this.amount;
  }

  readonly setFollow = (changes: Partial<RobotForm['follow']>): void => {
    this.follow = {...this.follow, ...changes};
    this.changed();
  };

  // Launch and change

  /** What the next new robot starts with. */
  choices(): Partial<SignalRobotParams> {
    return {...this.terms.choices(), ...this.conditions.choices()};
  }

  /** What is sent: the screen as it stands. */
  robotBody(followId = this.task.followId): SignalSetup & Record<'enterParams' | 'exitParams', object> {
    const {task, settings, amount} = this;
    return cloneDataParams({
      leverage: task.isSpot ? 0 : this.terms.leverage,
      kind: task.info.kind,
      period: settings.period,
      ...(task.isBatch ? {usdt: amount.value || 0} : {qty: amount.value || 0}),
      state: settings.state,
      assets: this.openSymbols.map((symbol) => ({exName: task.exName, symbol})),
      orderCount: settings.orderCount,
      openSide: settings.openSide,
      followId,
      ...this.conditions.getInfo(),
      ...(task.isFollow && this.follow),
    });
  }

  readonly onEditOrCreate = async (): Promise<void> => {
    if (this.isLaunching || !this.isShown) return;
    this.unread.tapped();
    this.opening.tapped();
    this.conditions.tapped();
    if (!hasBeenRead(LANAGER_STR(this.confirmText)) || this.hasOnlyOpened()) return;
    // Whoever taps before the first answer has read what stands here.
    this.isOpening = false;
    this.setLaunching(true);
    try {
      await this.conditions.endEdit();
      if (!this.isShown || !this.conditions.checkEntryExitValid()) return;
      const tapped = this.robotBody();
      if ((await this.check_input_inValid()) || !(await this.lastEditAnswered())) return;
      const {isEdit, isCopy, isFollow, followId, robot} = this.task;
      const hasFollowed = isEdit && robot ? await this.followsLeader(robot) : false;
      if (hasFollowed === undefined) return;
      const body = {...this.robotBody(isCopy && !isFollow ? 0 : followId), ...this.leaders};
      if (this.hasUnread(tapped, hasFollowed ? 'trade_bot_changed_check' : undefined)) return;
      if (isEdit && changedParts(this.opened, body).length === 0) {
        Toast.show(LANAGER_STR('trade_strategy_mutiplie_must_op'));
      } else if (isEdit) {
        await modifyRobot(this, body);
      } else if ((await hasReadTips(this)) && !this.hasUnread(tapped)) {
        // The notice may have stood there for a night.
        await launchRobot(this, body);
      }
    } finally {
      this.setLaunching(false);
    }
  };

  /**
   * Compares the form with the robot of now; nothing when the update must not go out. What a leader has changed holds for
   * those who follow him: nobody is asked whether to undo it, but the form shows it, beside what the person has set.
   */
  private async followsLeader(robot: VORobots): Promise<boolean | undefined> {
    const {isFollow, info} = this.task;
    let parts: string[] = [];
    const hasLed = () => isFollow && parts.some(isLeaders);
    const isQuestion = () => {
      parts = otherChoices(robot);
      return parts.some((part) => !hasLed() || !(isLeaders(part) || isSize(part)));
    };
    if (!(await changedSince(robot, this.mask, isQuestion))) return undefined;
    // Also what reads as it did then is a change now.
    if (parts.length > 0) this.opened = {};
    const newest = getRobotsById(robot.id)?.strategy;
    if (!hasLed() || !newest) return false;
    robot.strategy = newest.cloneTo();
    const {op} = newest;
    this.leaders = cloneDataParams({period: op.period, ...conditionsOf(op)});
    this.takeAnswer(() => {
      this.terms.follow(op);
      this.conditions.adopt(this.leaders);
      if (this.amount.isUnchanged) this.amount.forget();
      info.op.qty = op.qty;
      this.changed();
    });
    // The editors take over what they are handed once they are drawn.
    await nextTurn();
    return true;
  }

  /** Waits for the suggestions that are still out. */
  suggested(): Promise<Answer> {
    const {mask, conditions, suggestion} = this;
    return conditions.answered((answers) => Promise.race([mask.during(answers), mask.closed]), suggestion);
  }

  /**
   * False when a suggestion that is still out can't be had, which is told. The next tap asks again. Where the service has
   * none for these conditions, that goes out as it stands then.
   */
  private async lastEditAnswered(): Promise<boolean> {
    const answer = await this.suggested();
    if (!this.isShown) return false;
    const shown = this.robotBody();
    const isTold = answer === false && this.refused && changedParts(this.refused, shown).length === 0;
    if (answer || isTold) return true;
    this.refused = answer === false ? shown : undefined;
    const reason = this.refused ? [LANAGER_STR('trade_bot_suggestion_failed')] : [];
    Toast.show([...reason, LANAGER_STR('trade_bot_suggestion_needed')].join(' '));
    return false;
  }

  /** Nobody has agreed to what he can't have read, be it that an answer came just before the tap or during its checks. */
  private hasUnread(tapped: SignalSetup, text: TextKey = 'trade_bot_parameters_followed'): boolean {
    // The first figures may have come since the tap.
    if (this.hasOnlyOpened()) return true;
    const now = this.robotBody();
    const changed = [...changedParts(tapped, now), ...this.unread.keys(now), ...this.conditions.unseen];
    const parts = changed.filter((part) => !this.task.isHideParams || !isPrivate(part));
    if (parts.length === 0) return false;
    this.conditions.select(parts);
    this.followed = parts.map((part) => part.split('.')[0] as ShownKey);
    this.changed();
    Toast.show(LANAGER_STR(text, LANAGER_STR(this.confirmText)));
    newUnderFinger();
    return true;
  }

  /** Nobody can have read the first figures yet, which is told. */
  private hasOnlyOpened(): boolean {
    if (!this.opening.areUnread) return false;
    this.tellMissing();
    newUnderFinger();
    return true;
  }

  /** The key of what stands on the confirm button. */
  get confirmText(): TextKey {
    return this.task.isEdit ? 'trade_bot_save_params' : 'trade_bot_start';
  }

  private setLaunching(isLaunching: boolean): void {
    this.isLaunching = isLaunching;
    this.changed();
  }

  /** True when nothing may be sent; the first part that is wrong has said so itself. */
  private async check_input_inValid(): Promise<boolean> {
    if (NIM_COMMONMANAGER.account_not_set_yet(true)) return true;
    if (!this.amount.isUnchanged && !(await this.hasFigures())) return true;
    if (await forThisAccount(this.amount.inValid())) return true;
    // Leaving the page calls the launch off.
    return !this.isShown || this.settingsInValid();
  }

  private tellMissing(): void {
    const coins = this.openSymbols.map((symbol) => symbol.replace('USDT', ''));
    Toast.show(LANAGER_STR('trade_bot_parameters_missing', coins.join(', ')));
  }

  askAgain(): void {
    this.tellMissing();
    void this.get_v2_nas_auth_signal_ind_default();
  }

  /** An amount is judged by the pair's own figures and the balance. What is missing is asked for again. */
  private async hasFigures(): Promise<boolean> {
    if (!this.defaults) {
      this.askAgain();
      return false;
    }
    if (this.task.isBatch && !this.firstOrders.arePriced()) return false;
    if (!this.amount.needsMore) return true;
    // Whoever has typed nonsense reads so at once: only too large an amount has to wait for the balance.
    if ((this.amount.isSmall && this.amount.tellsRange()) || this.settingsInValid()) return false;
    return (await this.amount.balance.loaded(this.mask)) && this.isShown;
  }

  /** The same without the account and the amount, which a back-test doesn't need. */
  settingsInValid(): boolean {
    const {entry, exit} = this.conditions;
    return this.terms.inValid() || entry.current!.inValid() || exit.current!.inValid();
  }
}

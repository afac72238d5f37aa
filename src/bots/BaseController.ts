import {forThisAccount} from '../core/accountGuard';
import {rootNavigate} from '../core/navigation';
import {NIM_COMMONMANAGER} from '../core/registry';
import {RouteName} from '../core/SetManager';
import {GainLostName, StrategyGainLostType, TradeStatus} from '../core/tables/enums';
import {ErrorCode} from '../core/tables/errorCodes';
import {LANAGER_STR} from '../i18n/lookup';
import type {TextKey} from '../i18n/textKey';
import type {StrategyConfig} from '../model/strategyConfig';
import type {VORobots} from '../model/VORobots';
import type {VOStrategy} from '../model/VOStrategy';
import {WebInterfaceManager} from '../net/WebInterfaceManager';
import {RespWrite} from '../net/writes';
import {hasBeenRead} from '../ui/hasBeenRead';
import {newUnderFinger} from '../ui/taps';
import {Toast} from '../ui/Toast';
import {AccountBalance} from './AccountBalance';
import {numberOf} from './Answer';
import {changedSince, isMovedForHim} from './changedSince';
import {balanceCovers, fieldCheck} from './checks';
import type {Check, Purpose} from './checks';
import {fieldsWith, means} from './fieldMeanings';
import {followedKeys, looksSame} from './followed';
import type {Shown} from './followed';
import {tellLaunch} from './launchOutcome';
import {reachedLimits} from './reachedLimits';
import {changedKeys, copyValue} from './recordKeys';
import type {RecordKey, RecordPart} from './recordKeys';
import {create_robot_new} from './robotRequests';
import {getRobotsById, runningBots} from './runningBots';
import type {CoinSteps} from './futures/CoinSteps';
import {refusalOfSize} from './lastLook';
import type {NumberField} from './NumberField';
import type {PricedCoin} from './orderSize';
import {SuggestedForm} from './SuggestedForm';
import type {Question} from './SuggestionQueue';
import {FirstFigures, Unread} from '../ui/Unread';

export type {FormNavigation} from './BotForm';

/** An amount above its range, which the balance may raise. */
const isMuch = ({value, rule}: NumberField): boolean =>
  rule.keys.some((key) => means(key, 'amount')) && value > (rule.range?.().max ?? Infinity);

/** The update goes by it: all orders together are larger or smaller by it, or reach more or less far. */
const isSize = (key: RecordKey): boolean => means(key, 'size', 'reach');

/** A follower's amounts, limits and terms are his own. */
const isLeaders = (key: RecordKey): boolean =>
  means(key, 'adjusted') || !means(key, 'moving', 'own', 'terms', 'amount', 'bought', 'limit');

/** What an update sends, and the record that the bot then has. */
interface Update {
  body: RecordPart & {id: number};
  edited: VOStrategy;
}

/** A change of a running bot that hasn't been sent yet; empty when the bot is as wished already. */
interface WorkedOut {
  /** The record that the bot will have. */
  edited?: VOStrategy;
  /** Gives nothing when the form refuses, such as for the balance. */
  send?: () => Promise<RespWrite | undefined>;
}

/**
 * The rules of a form that creates or edits a bot. A family of bots adds its fields, its formulas, its checks and
 * what it takes from an answer; the order of suggestions, the launch, the edit and the back-test are the same for all.
 */
export abstract class BaseController extends SuggestedForm {
  confirmLoading = false;
  backTestLoading = false;
  /** A form without suggestions loads it in `initzationBatch`, and the others have it from them. */
  readonly balance = new AccountBalance({
    record: this.record,
    changed: this.changed,
    take: (available) => this.takeBalance(available),
    isWanted: () => !this.mask.isClosed,
    tell: this.tell,
  });
  /** The result of the last back-test in percent. */
  private backTestProfit: number | undefined;
  /** The key of what the mask says during a launch. */
  protected readonly launchText: TextKey = '';
  /** The key of what an update says that changes nothing. */
  protected get unchangedText(): TextKey {
    return 'trade_strategy_mutiplie_must_op';
  }
  /** What no row of the form shows: the service works it out of the figures that are shown. */
  protected get unseen(): readonly RecordKey[] {
    return this.otherSizes;
  }
  /** What the last update would have changed. Without an answer, it may have done so. */
  private tried: readonly RecordKey[] = [];
  /** What an update carries beside its differences, changed or not. */
  protected readonly updateKeys: RecordKey[] = ['symbols'];
  /** Replaced at each edit, so that a back-test can tell that its result is outdated. */
  private parameters = {};
  private readonly unread = new Unread<Shown, RecordKey>((before, now) => followedKeys(before, now, this.unseen));
  /** The first figures of a coin, or what the bots of several hold together. */
  readonly opening = new FirstFigures();
  readonly setCovered = (isCovered: boolean): void => {
    this.unread.setCovered(isCovered);
    this.opening.setCovered(isCovered);
  };
  /** What a tap hasn't sent, as it was unread. Replaced each time: the page then brings the first of it into sight. */
  followed: readonly RecordKey[] = [];

  // What a family of bots adds

  /** The smallest amount that the bot can work with is reached. */
  protected checkMinBalance(_purpose: Purpose): boolean {
    return true;
  }
  /** Every parameter lies in its range. */
  protected abstract checkInputParams(purpose: Purpose): boolean;
  /** Whether the balance covers the bot; else a dialog has said so. */
  protected async isCovered(_order: VOStrategy): Promise<boolean> {
    return true;
  }
  /** The same for what an update puts into the running bot. */
  protected async isUpdateCovered(): Promise<boolean> {
    return true;
  }
  /** What `isCovered` answers where the need, in USDT, must not be more than the balance. */
  protected hasBalance(
    balance: number,
    order: VOStrategy,
    need = order.USDTLimit,
    ...savings: TextKey[]
  ): Promise<boolean> {
    return balanceCovers(balance, Math.floor(need), order, ...savings);
  }
  /** The last touches to the copy that is launched, tested, or compared with the running bot. */
  protected prepareOrder(_order: VOStrategy, _purpose: Purpose): void {}
  /**
   * For fields of which people change only a part: puts the other parts into the edited record as the running bot has them
   * now. Gives the changes, with whatever has to be sent beside them.
   */
  protected withParts(changes: RecordKey[], _edited: VOStrategy, _newest: VOStrategy): RecordKey[] {
    return changes;
  }
  /** Sends the launch. It shows a refusal itself and never rejects. */
  protected create(order: VOStrategy): Promise<RespWrite> {
    return create_robot_new(order);
  }
  /**
   * Tests the checked order, with the button busy until it ends. It tells a failure itself and never rejects.
   * This one puts the result on the button; one that opens a screen does so only while the form `isShown`.
   */
  protected async backTest(order: VOStrategy): Promise<void> {
    const {parameters} = this;
    const {code, profit} = await WebInterfaceManager.getSimulate(order);
    if (parameters === this.parameters) this.backTestProfit = code === ErrorCode.OK ? numberOf(profit) : undefined;
  }
  /** The result of a back-test holds only for the parameters that were tested. */
  protected afterEdit(): void {
    this.backTestProfit = undefined;
    this.parameters = {};
  }
  /** Whoever waits for a back-test reads its result. */
  protected afterRenewal(): void {
    if (!this.backTestLoading) this.afterEdit();
  }

  /** Where an order is a quantity. */
  readonly steps: CoinSteps | undefined;
  /** All that the bot may hold as the screen says it, in USDT. */
  protected get shownTotal(): number {
    return this.record.USDTLimit;
  }
  /** What the last look reckons with: the coins of one bot, at the form's own prices. */
  protected get pricedCoins(): PricedCoin[] {
    const {coins, price, steps} = this;
    return coins.length === 1 ? [{coin: this.symbolName, price, step: steps?.step}] : [];
  }

  // Launch, update and back-test

  /** The confirm button. A tap may still arrive while the page leaves after its launch. */
  readonly __confirmBtn = async (): Promise<void> => {
    if (this.confirmLoading || !this.isShown || NIM_COMMONMANAGER.account_not_set_yet(true)) return;
    this.unread.tapped();
    this.opening.tapped();
    if (!hasBeenRead(LANAGER_STR(this.confirmText)) || this.hasOnlyOpened()) return;
    await this.onceSound(this.purpose, async () => {
      const changes = this.isEdit ? await this.botChanges() : [];
      if (!changes) return;
      // Whoever has put all his edits back sends nothing, and so has nothing to read first.
      const isUnchanged = this.isEdit && changes.length === 0 && !this.update;
      if (!isUnchanged && this.hasUnread()) return;
      await (this.isEdit ? this.__update(changes.length > 0) : this.__start());
    });
  };

  /** Whatever is sent has passed the checks, and passes them anew as the answer to the last edit has left the record. */
  private async onceSound<T>(purpose: Purpose, send: () => Promise<T>): Promise<T | undefined> {
    const isTest = purpose === 'backTest';
    return this.whileBusy(isTest ? 'backTestLoading' : 'confirmLoading', async () => {
      if (this.spends(purpose) && !this.hasNonsense(purpose) && !(await this.knowsBalance())) return undefined;
      if (!this.passes(purpose)) return undefined;
      if (this.askForLastEdit()) {
        const isAnswered = await (isTest ? this.lastEditAnswered() : this.hasAnswers());
        if (!isAnswered || !this.passes(purpose)) return undefined;
      }
      return send();
    });
  }

  /** Whoever leaves an input for the confirm button hasn't read what the form shows once that edit is put back. */
  editEnded(): boolean {
    const {shown} = this;
    const isPutBack = super.editEnded();
    if (isPutBack) this.unread.note(shown, this.shown);
    return isPutBack;
  }

  /** The last edit may have put back another one, and the form then shows what nobody has read yet. */
  protected askForLastEdit(): boolean {
    const {shown} = this;
    const isAsking = super.askForLastEdit();
    this.unread.note(shown, this.shown);
    return isAsking;
  }

  /** `lastEditAnswered`, under the mask. */
  private hasAnswers(): Promise<boolean> {
    return this.mask.during(() => this.lastEditAnswered(), '', this.questions);
  }

  /** The checks refuse a number whatever the balance is: whoever typed it reads so at once. */
  private hasNonsense(purpose: Purpose): boolean {
    return this.fieldChecks(purpose).some((check) => check.fails() && !this.isGranted(check) && !isMuch(check.focus!));
  }

  /** The checks go by the balance that the account has now. What is edited until it has come is unread. */
  private async knowsBalance(): Promise<boolean> {
    // Without a coin or its figures the checks refuse whatever the balance is.
    if (!this.hasCoins || !this.isReady) return true;
    const {shown} = this;
    const {count} = this.edits;
    const hasCome = await this.balanceLoaded();
    if (count !== this.edits.count) this.unread.note(shown, this.shown);
    return hasCome;
  }

  /** It may take more from the account than now: any other update needs no balance. */
  protected spends(purpose: Purpose): boolean {
    if (purpose !== 'update') return purpose === 'launch';
    const {orginInfo: own, update} = this;
    if (!own || !update) return false;
    return fieldsWith('costs').some((key) => update.edited[key] > own[key]);
  }

  private get purpose(): Purpose {
    return this.isEdit ? 'update' : 'launch';
  }

  private get shown(): Shown {
    return {order: this.orderFor(this.purpose), typed: new Map(this.fields.map((field) => [field, field.value]))};
  }

  protected __respAIStrategySucc(data: StrategyConfig, question: Question): void {
    const take = () => super.__respAIStrategySucc(data, question);
    if (this.isReady) this.takeLate(take);
    else this.takeFirst(take);
  }

  /** Shows the first figures, such as those of another coin. */
  protected takeFirst(show: () => void): void {
    show();
    this.opening.come();
  }

  /** Changes what the form shows at a moment that the person hasn't chosen, as an answer has come. */
  protected takeLate(change: () => void): void {
    const before = this.shown;
    change();
    this.unread.note(before, this.shown);
  }

  /** Nobody has agreed to figures that he can't have read: the form shows them, and waits for another tap. */
  private hasUnread(text: TextKey = 'trade_bot_parameters_followed'): boolean {
    // The first ones may have come since the tap.
    if (this.hasOnlyOpened()) return true;
    const keys = this.unread.keys(this.shown);
    if (keys.length === 0) return false;
    this.followed = keys;
    this.changed();
    Toast.show(LANAGER_STR(text, LANAGER_STR(this.confirmText)));
    newUnderFinger();
    return true;
  }

  /** Nobody can have read the first figures yet, which is told. */
  private hasOnlyOpened(): boolean {
    if (!this.opening.areUnread) return false;
    this.tell(LANAGER_STR('trade_bot_parameters_missing', this.coins.join('/')));
    newUnderFinger();
    return true;
  }

  /** The key of what stands on the confirm button. */
  get confirmText(): TextKey {
    return this.isEdit ? 'trade_bot_save_params' : 'trade_bot_start';
  }

  private async __start(): Promise<void> {
    // An answer may still change the form while the balance is checked: what the user saw is launched.
    await this._launcerBot(this.orderFor('launch'));
  }

  private async _launcerBot(order: VOStrategy): Promise<void> {
    if (!(await forThisAccount(this.isCovered(order)))) return;
    // A notice may have stood there for a night: only what the form still shows is launched.
    if ((this.askForLastEdit() && !(await this.hasAnswers())) || this.hasUnread() || !this.isAsRead(order)) return;
    // Whoever has left before the answer stays where he is now.
    if ((await this.launch(order)) && this.isShown) this.leaveAfterLaunch();
  }

  /** The last look before anything is sent: the orders come to no more than the person has read. */
  private isAsRead(order: VOStrategy): boolean {
    const refusal = refusalOfSize(order, this.shownTotal, this.pricedCoins);
    if (refusal) this.tell(refusal);
    return !refusal;
  }

  /** The same for an update. A running bot whose size nobody changes keeps it, wherever its price has gone. */
  private isUpdateAsRead({edited}: Update): boolean {
    const isSized = this.changesTo(edited).some((key) => means(key, 'size'));
    return !isSized || this.isAsRead(edited);
  }

  /** False when the present balance can't be had, which has been told, and for whoever has left meanwhile. */
  protected async balanceLoaded(): Promise<boolean> {
    return (await this.balance.loaded(this.mask)) && this.isShown;
  }

  /** Sends the order and tells what became of it. Gives whether the form has done its work. */
  protected async launch(order: VOStrategy): Promise<boolean> {
    const text = LANAGER_STR(this.launchText);
    return tellLaunch(await this.mask.sending(() => this.create(order), 'trade_launch_goes_on', text));
  }

  private leaveAfterLaunch(): void {
    const setParams = this.navigation.getParam('setParams');
    let initialRouteName: TradeStatus = TradeStatus.STRATEGY_ROBOT;
    if (this.isFollow) {
      initialRouteName = TradeStatus.STRATEGY_RUNNING;
      this.navigation.popToTop();
      rootNavigate(RouteName.Trades, {initialRouteName});
    } else {
      this.navigation.goBack();
    }
    setParams?.({initialRouteName});
  }

  /** What `changedSince` gives. From then on the form is compared with the bot as it is now. */
  private async botChanges(): Promise<RecordKey[] | undefined> {
    const {robot, orginInfo} = this;
    if (!robot || !orginInfo) return undefined;
    let hasFollowed = false;
    const isQuestion = (keys: RecordKey[]) => {
      hasFollowed = this.followsLeader(robot, keys) || (!this.meets(keys) && this.followsAI(robot));
      return !hasFollowed && this.meets(keys);
    };
    const changes = await changedSince(robot, this.mask, isQuestion, this.tried);
    if (hasFollowed && this.hasUnread('trade_bot_changed_check')) return undefined;
    if (!changes?.length) return changes;
    for (const key of changes) copyValue(robot.strategy, orginInfo, key);
    return changes;
  }

  /**
   * What a leader has changed for his followers holds for this bot, too: nobody is asked whether to undo it. An update
   * that reckons with it goes by the bot as it is now, and waits for another tap if the form reads otherwise then.
   */
  private followsLeader(robot: VORobots, changes: RecordKey[]): boolean {
    const newest = getRobotsById(robot.id)?.strategy;
    if (!this.isFollow || !newest) return false;
    const isSet = (key: RecordKey) => this.edits.has(key) || this.tried.includes(key);
    const leaders = changedKeys(robot.strategy, newest).filter(
      (key) => isLeaders(key) && !isSet(key) && !looksSame(key, robot.strategy, newest),
    );
    const isSized = this.changesTo(this.update?.edited).some(isSize);
    // Whoever agrees to what the form shows would send its old total, too.
    const isAsked = leaders.some((key) => means(key, 'size')) && this.meets(changes);
    if (leaders.length === 0 || !(isSized || isAsked)) return false;
    this.takeOver(robot, newest);
    return true;
  }

  /**
   * The same for what AI Mode has fitted: the update would put it back, has reckoned the band of a grid with it, or ends
   * AI Mode, so that the bot goes on with it.
   */
  private followsAI(robot: VORobots): boolean {
    const newest = getRobotsById(robot.id)?.strategy;
    const edited = this.update?.edited;
    if (!newest || !edited) return false;
    const own = this.changesTo(edited);
    // Another risk brings parameters of its own.
    if (own.includes('partiality')) return false;
    const goesByAI = own.some((key) => means(key, 'goesByAI'));
    const isSent = (key: RecordKey) => own.includes(key) || (goesByAI && this.setByAI.includes(key));
    const isFitted = (key: RecordKey) =>
      isMovedForHim(key, robot.strategy, newest) && !means(key, 'workedOut') && !this.tried.includes(key);
    const isOld = (key: RecordKey) => looksSame(key, robot.strategy, edited) && !looksSame(key, robot.strategy, newest);
    if (!changedKeys(robot.strategy, newest).some((key) => isFitted(key) && isSent(key) && isOld(key))) return false;
    this.takeOver(robot, newest);
    return true;
  }

  private takeOver(robot: VORobots, newest: VOStrategy): void {
    robot.strategy = newest.cloneTo();
    this.takeLate(() => this.takeNewest(newest));
  }

  /** The form has changed the same, or has reckoned with it. What it doesn't send stays as the other phone has left it. */
  private meets(changes: RecordKey[]): boolean {
    const own = this.changesTo(this.update?.edited);
    const isSized = own.some(isSize);
    return changes
      .filter((key) => !this.otherSizes.includes(key))
      .some((key) => {
        const isOwn = this.edits.isSince(key, 0) || own.includes(key) || this.tried.includes(key);
        return isOwn || (isSized && isSize(key));
      });
  }

  /** In what an update changes the running bot. */
  protected changesTo(edited: VOStrategy | undefined): RecordKey[] {
    return changedKeys(this.orginInfo, edited);
  }

  /** Nothing while the form and the running bot say the same. */
  private get update(): Update | undefined {
    const {robot, orginInfo} = this;
    if (!robot || !orginInfo) return undefined;
    const edited = this.orderFor('update');
    // The price has moved since the launch, but not the size of the bot's orders.
    if (this.hasOwnSize(edited)) for (const key of this.otherSizes) copyValue(orginInfo, edited, key);
    else if (edited.qty === orginInfo.qty) for (const key of this.worthOfOrder) copyValue(orginInfo, edited, key);
    const newest = getRobotsById(robot.id)?.strategy ?? orginInfo;
    const changes = this.withParts(this.changesTo(edited), edited, newest);
    if (changes.length === 0) return undefined;
    // What it carries without changing it is the bot's own, as another phone may have left it.
    for (const key of this.updateKeys) if (!changes.includes(key)) copyValue(newest, edited, key);
    const body = {id: robot.id};
    for (const key of [...changes, ...this.updateKeys]) copyValue(edited, body, key);
    return {body, edited};
  }

  private async __update(hasChanged: boolean): Promise<void> {
    const {update} = this;
    if (!update) {
      // An update whose answer was lost may have made the bot as it is wished.
      Toast.show(LANAGER_STR(hasChanged ? 'trade_bot_edit_succ' : this.unchangedText));
      if (hasChanged && this.isShown) this.navigation.goBack();
      return;
    }
    if (!this.isUpdateAsRead(update)) return;
    // By the time of the answer the page may have been led to another bot.
    const callback = this.navigation.getParam('callback');
    this.tried = this.changesTo(update.edited);
    const result = await this.updateStrategy(update.body);
    if (result?.code !== ErrorCode.OK) return;
    Toast.show(LANAGER_STR('trade_bot_edit_succ'));
    if (this.isShown) this.navigation.goBack();
    callback?.({info: update.edited});
  }

  /** The orders are those of the running bot: what only states their worth, or their quantity, stays as it is. */
  protected hasOwnSize(order: VOStrategy): boolean {
    const isSize = (key: RecordKey) => (order.isSpot ? key === 'usdt' : means(key, 'size'));
    const isSized = this.changesTo(order).some((key) => isSize(key) && !this.otherSizes.includes(key));
    // On futures a typed total has no size but that of the orders.
    return !isSized && !(order.isSpot && this.edits.has('USDTLimit'));
  }

  /** What only states the worth of one order, which is a quantity. A trend bot's total means one order, too. */
  private get worthOfOrder(): readonly RecordKey[] {
    return this.otherSizes.filter((key) => key === 'usdt' || (key === 'USDTLimit' && this.record.isCTA));
  }

  /** Sends the changes, unless the balance doesn't cover them. A failure has been shown, or is in the result. */
  private async updateStrategy(changes: {id: number}): Promise<RespWrite | undefined> {
    const bot = getRobotsById(changes.id);
    if (bot && !this.allHold(this.limitChecks(bot))) return undefined;
    if (!(await forThisAccount(this.isUpdateCovered()))) return undefined;
    const body = JSON.stringify({...changes, ids: [changes.id]});
    const result = await this.mask.during(() => WebInterfaceManager.getUpdateStrategy(body, !this.isUnseen));
    if (!this.isUnseen) void runningBots.renew();
    return result;
  }

  hasInput(key: RecordKey): boolean {
    return this.fields.some(({rule}) => rule.keys.some((typed) => typed === key));
  }

  /**
   * For an unseen form, once it has been opened: `enter` puts a wish into its fields. Gives what an update would make of
   * the bot, and sends just that; nothing when the form refuses.
   */
  async workOut(enter: () => void): Promise<WorkedOut | undefined> {
    if (!(await this.lastEditAnswered())) return undefined;
    enter();
    return this.onceSound('update', async () => {
      const {update} = this;
      if (!update) return {};
      return this.isUpdateAsRead(update)
        ? {edited: update.edited, send: () => this.updateStrategy(update.body)}
        : undefined;
    });
  }

  /** For an unseen form of a new bot: what it would launch by the service's answer; nothing when that fails. */
  async proposeLaunch(): Promise<VOStrategy | undefined> {
    return (await this.lastEditAnswered()) && this.isReady ? this.orderFor('launch') : undefined;
  }

  get hasBackTest(): boolean {
    return this.hasSuggestions;
  }

  /** The label of the back-test button, which shows the result once there is one. */
  get backTestName(): string {
    const profit = this.backTestProfit;
    return profit === undefined ? LANAGER_STR('trade_bot_ai_test') : `${LANAGER_STR('trade_bot_roi_month')} ${profit}%`;
  }

  readonly __backTestAIClick = async (): Promise<void> => {
    if (!this.backTestLoading) await this.onceSound('backTest', () => this.backTest(this.orderFor('backTest')));
  };

  private orderFor(purpose: Purpose): VOStrategy {
    const order = this.record.cloneTo();
    this.prepareOrder(order, purpose);
    return order;
  }

  /** Holds a busy flag for as long as the work takes, however it ends. */
  private async whileBusy<T>(flag: 'confirmLoading' | 'backTestLoading', work: () => Promise<T>): Promise<T> {
    this[flag] = true;
    this.changed();
    try {
      return await work();
    } finally {
      this[flag] = false;
      this.changed();
    }
  }

  // Checks: the one that fails says why, and takes the focus to its field

  private passes(purpose: Purpose): boolean {
    // A late answer of another page may have put its coin's limits into the shared model.
    this.takeOwnLimits();
    return (
      this.checkInput(purpose) &&
      this.checkMinBalance(purpose) &&
      this.checkInputParams(purpose) &&
      this.checkInputParams2(purpose) &&
      this.allHold(this.fieldChecks(purpose))
    );
  }

  private fieldChecks(purpose: Purpose): Check[] {
    return this.fields.map((field) => fieldCheck(field, purpose, this.isEdit ? undefined : this.orginInfo));
  }

  /** A coin is chosen, and the figures are its own: a failed question is asked again. */
  protected checkInput(_purpose: Purpose): boolean {
    if (!this.hasCoins) {
      this.tell(LANAGER_STR('trade_bot_pls_choose_symbols'));
      return false;
    }
    if (this.isReady) return true;
    const text = this.suggestionFailed ? 'trade_bot_parameters_again' : 'trade_bot_parameters_missing';
    this.tell(LANAGER_STR(text, this.coinNames));
    this.askAgain();
    return false;
  }

  /** Take-profit and stop-loss lie ahead of what the running bot has earned by now. */
  protected limitChecks(bot: VORobots): Check[] {
    return reachedLimits(this, bot);
  }

  /** Take-profit and stop-loss lie on their side of the price. */
  protected checkInputParams2(_purpose: Purpose): boolean {
    const {gain, lost, price, record, tell} = this;
    // An amount has no side to keep to, and neither has what a running bot has already.
    const [gainType, lostType] = [
      this.isGranted({of: gain.rule.keys}) ? StrategyGainLostType.LIMIT : this.heldGainType,
      this.isGranted({of: lost.rule.keys}) ? StrategyGainLostType.LIMIT : this.heldLossType,
    ];
    const wrong = NIM_COMMONMANAGER.checkGainLostLimit(
      gainType,
      record.getGainValueType(gainType),
      lostType,
      record.getLostValueType(lostType),
      price,
      tell,
    );
    if (wrong === GainLostName.NULL) return true;
    (wrong === GainLostName.GAIN_LIMIT ? gain : lost).focus();
    return false;
  }
}

import {forThisAccount} from '../core/accountGuard';
import {ActionSheet} from '../ui/ActionSheet';
import {Alert, ALERT_BTN_TYPE} from '../ui/Alert';
import {AlertEx} from '../ui/AlertEx';
import {ErrorHandleManager} from '../ui/managers/ErrorHandleManager';
import {rootNavigate} from '../core/navigation';
import {NIM_COMMONMANAGER} from '../core/registry';
import type {BotFormRoute, RouteParams} from '../core/routeParams';
import {RobotsStopKind, StrategyWindowType} from '../core/tables/enums';
import {ErrorCode} from '../core/tables/errorCodes';
import {errorText, LANAGER_STR} from '../i18n/lookup';
import type {TextKey} from '../i18n/textKey';
import {ensureSymbols} from '../market/symbolList';
import {CommonState} from '../model/CommonState';
import type {VORobots} from '../model/VORobots';
import type {VOStrategy} from '../model/VOStrategy';
import {failureText} from '../net/NetFailure';
import {resultOfWrite, tellFailure, type RespWrite} from '../net/writes';
import {isDialogOpen} from '../ui/overlay/overlayHost';
import {newUnderFinger} from '../ui/taps';
import {Toast} from '../ui/Toast';
import {closePositions, pauseBots, resumeBots, stopBots} from './botActions';
import {ShownBot} from './detail/ShownBot';
import {showHedgePanel} from './hedge';
import {PageMask} from './PageMask';
import {getFollowCommission, getFollowPay} from './robotRequests';
import {getRobotsById, runningBots} from './runningBots';
import {Unread} from '../ui/Unread';
import {Watched} from '../ui/Watched';

/** Kept from the tap on: the bot's state may change while the user pays the commission that comes first. */
type PauseAction = 'pause' | 'resume';

/** How often the market's change in 24 hours follows the price beside it. */
const DAY_TIME = 30000;

/**
 * The page of one running bot, with what can be done with it. It shows the bot as the list told it last. A family of
 * bots adds its figures and parameters.
 */
export class BaseBotDetail extends ShownBot {
  /** What a copied bot owes, as it was asked last. */
  followUnPay = 0;
  /** An action is under way. */
  isBusy = false;
  /** The button whose tap waits for the bot's newest record. All others work meanwhile. */
  waiting: TextKey | undefined;
  /** Tells of `waiting`, which only the buttons show: the page isn't drawn again as a tap begins and ends. */
  readonly waits = new Watched();
  /** The list has told this bot. A shared bot may run on an exchange that its list isn't about. */
  private isListed = false;
  private stopWatching = () => {};
  /** The button that pauses the bot resumes it as soon as the service, or another phone, has paused it. */
  private readonly unread = new Unread((before: boolean, now: boolean) => (before === now ? [] : ['isPaused']));
  private readonly mask = new PageMask();
  /** The key of the button that agrees to a stop. */
  protected readonly stopLabel: TextKey = 'tradeing_sell_title';

  // Loading

  /** Call it once, when the page shows. */
  open(): void {
    // Quantities are written in the coin's steps, which the exchange's list of symbols tells.
    if (!this.strategy.isSpot) void ensureSymbols().then(this.changed);
    if (this.isRead) return;
    this.stopWatching = runningBots.watch(this.take);
    this.take();
  }

  close(): void {
    this.mask.close();
    this.stopWatching();
  }

  /** Keeps the figures up to date while the page is in sight. Gives the function that ends it. */
  readonly follow = (): (() => void) | undefined => {
    const loadDay = () => void this.load24HOLC(!this.strategy.isSpot);
    loadDay();
    if (this.isRead) return undefined;
    const timer = setInterval(loadDay, DAY_TIME);
    const stopFollowing = runningBots.follow();
    return () => {
      clearInterval(timer);
      stopFollowing();
    };
  };

  /** A bot that the list no longer holds has stopped, and its page goes. */
  private readonly take = (): void => {
    if (this.isBusy || !runningBots.isLoaded) return;
    const robot = getRobotsById(this.robot.id);
    if (robot) {
      this.isListed = true;
      if (robot === this.robot) return;
      this.answered(() => (this.robot = robot));
    } else if (this.isListed && this.isShown) {
      // A dialog or a sheet may still be asking what to do with the bot.
      Alert.cancelQuestions();
      ActionSheet.hide();
      Toast.show(LANAGER_STR('trade_bot_gone'));
      this.navigation.goBack();
    }
  };

  private answered(change: () => void): void {
    const {isPaused} = this;
    change();
    this.unread.note(isPaused, this.isPaused);
    // The second half of a double tap isn't worth a word.
    if (isPaused !== this.isPaused) newUnderFinger();
    this.changed();
  }

  /** For a button that opens what reckons with the bot: it begins with the bot as it is now, or says that it can't. */
  private async withNewest(button: TextKey, open: () => unknown): Promise<void> {
    if (!this.canAct || this.waiting === button) return;
    this.waiting = button;
    this.waits.changed();
    const isAnswered = await forThisAccount(runningBots.renew());
    // Another such button was tapped since.
    if (this.waiting !== button) return;
    this.waiting = undefined;
    this.waits.changed();
    if (!this.isShown || !this.canAct) return;
    if (isAnswered && getRobotsById(this.robot.id)) await open();
    else Toast.show(LANAGER_STR('trade_bot_not_loaded'));
  }

  /** Loads the commission that the bot owes, and shows nothing. Gives the text of a failure. */
  private async getFollowCommission(): Promise<string | undefined> {
    try {
      const {code, pay} = await getFollowCommission({id: this.robot.id});
      if (code !== ErrorCode.OK) return code === undefined ? LANAGER_STR('common_net_error') : errorText(code);
      this.followUnPay = Number(pay) || 0;
      return undefined;
    } catch (error) {
      return failureText(error);
    }
  }

  /** Explains the state, and leads to what mends it. */
  showHelpMsg(): void {
    if (!this.canAct) return;
    const help = this.helpMsg;
    if (!help) Toast.show(LANAGER_STR('common_noopen'));
    else if (CommonState.isOutRiskControl(this.robot)) {
      // There is no page to adjust futures positions on: both buttons close the dialog.
      void AlertEx.ShowHelpTips(help, this.hintMsg, LANAGER_STR('home_space_adjust'), true);
    } else if (this.isInvalidApi()) void ErrorHandleManager.showInvalidAPIBinding();
    else if (this.isNotInSymbolWhiteList()) void ErrorHandleManager.showNotInSymbolWhiteList();
    else if (this.isFollowPause()) void this.payCommission();
    else void AlertEx.ShowHelpTips(help, this.hintMsg);
  }

  // What can be done with the bot

  /** The page is open and still shows this bot: navigation can hand an open page another one. */
  protected get isShown(): boolean {
    return !this.mask.isClosed && this.navigation.isFocused();
  }

  /** A second tap may arrive before the first one's dialog is drawn. */
  protected get canAct(): boolean {
    return !this.isBusy && !isDialogOpen();
  }

  /** The button that pauses the bot and lets it run again. */
  readonly __pauseRun = async (): Promise<void> => {
    if (!this.canAct) return;
    this.unread.tapped();
    // Who taps as the button changes may want what has just come about.
    if (this.unread.keys(this.isPaused).length > 0) {
      const label = this.isPaused ? 'trade_strategy_coninue' : 'trade_strategy_pause';
      Toast.show(LANAGER_STR('common_just_shown', LANAGER_STR(label)));
      return;
    }
    const action = this.isPaused ? 'resume' : 'pause';
    await (this.isFollowPause() ? this.payCommission(action) : this.pauseOrResume(action));
  };

  private async pauseOrResume(action: PauseAction, hasPaid = false): Promise<void> {
    const resumes = action === 'resume';
    const {id} = this.robot;
    const result = await this.whileBusy(() => (resumes ? resumeBots([id]) : pauseBots([id])));
    if (result.code === ErrorCode.OK) {
      const state = resumes ? RobotsStopKind.StopKindOK : RobotsStopKind.StopKindPauseNoManual;
      this.answered(() => (this.robot.state = state));
      void runningBots.renew();
      Toast.show(LANAGER_STR('trade_bot_edit_succ'));
    } else if (result.code === ErrorCode.USER_UN_FOLLOW_PAY && !hasPaid) {
      await this.payCommission(action);
    } else {
      await this.failed(result);
    }
  }

  /**
   * Settles the commission that a copied bot owes, and goes on with `next`. The service takes what is owed at that
   * moment, and that may have grown, or have been paid on another phone: only what the last dialog told, `agreed`, is
   * paid.
   */
  private async payCommission(next?: PauseAction, agreed?: number): Promise<void> {
    const failure = await this.whileBusy(() => this.getFollowCommission());
    const due = this.followUnPay;
    if (failure) Toast.show(failure);
    else if (!this.isShown) return;
    else if (!due) await this.commissionPaid(next);
    else if (due === agreed) await this.getFollowPay(next);
    else await ErrorHandleManager.showPauseFollow(due, () => void this.payCommission(next, due));
  }

  private async getFollowPay(next?: PauseAction): Promise<void> {
    const result = await this.whileBusy(() => resultOfWrite('payment', getFollowPay({id: this.robot.id})));
    if (result.code === ErrorCode.OK) await this.commissionPaid(next);
    else await this.failed(result);
  }

  private async commissionPaid(next?: PauseAction): Promise<void> {
    if (next) await this.pauseOrResume(next, true);
    else Toast.show(LANAGER_STR('follow_pay_succ'));
  }

  /** Raises or lowers what the bot holds, by hand. An accepted change leads back to the list, which shows it. */
  readonly changePosition = (): Promise<void> =>
    this.withNewest('trade_over_under_weight_manual', async () => {
      const reply = await forThisAccount(AlertEx.ShowOverUnderWeightPnl(this.robot));
      if (reply?.code === ErrorCode.OK && this.isShown) this.navigation.goBack();
    });

  /** A bot that is only read can be hedged by one of the reader's own. */
  readonly _showHedgePanel = async (): Promise<void> => {
    if (this.isRead) showHedgePanel(this.robot);
    else await this.withNewest('trade_hedge', () => showHedgePanel(this.robot));
  };

  /** Opens the creation page of the bot's kind with its parameters. */
  readonly __updateSetting = (): Promise<void> => this.withNewest('trade_bot_edit_params', this.edit);

  private readonly edit = (): void => {
    const page = NIM_COMMONMANAGER.getKindNewEditPage(this.strategy.kind);
    if (!page) {
      Toast.show(LANAGER_STR('common_noopen'));
      return;
    }
    const copy = this.robot.cloneTo();
    const side = this.sideName && `(${this.sideName})`;
    rootNavigate(page, {
      callback: this.__editCallback,
      detailInfo: copy,
      info: copy.strategy,
      title: LANAGER_STR('bot_modify_title', BaseBotDetail.getSymbolTitle(copy) + side),
      type: StrategyWindowType.EDIT,
      setParams: (params: object) => this.navigation.setParams(params as never),
      ...this.editParams(copy),
    });
  };

  /** What a family passes to its creation page in another way. The copy of the bot is the page's own. */
  protected editParams(_copy: VORobots): Partial<RouteParams<BotFormRoute>> {
    return {};
  }

  private readonly __editCallback = ({info}: {info?: VOStrategy}): void => {
    if (!info) return;
    this.takeEdit(info);
    this.changed();
  };

  /** Shows what the creation page has sent, and the service has taken. */
  protected takeEdit(info: VOStrategy): void {
    this.robot.strategy = info.cloneTo();
  }

  /** Sells what the bot holds, once the user has agreed; the bot runs on. A short futures position is closed by buying. */
  readonly closePosition = (): Promise<void> =>
    this.__sell(closePositions, {
      title: 'common_title_sweet_label',
      message: this.strategy.isSpot ? 'tradeing_sell_any_content' : 'futures_close_content',
      confirm: 'trade_bot_any_sell',
      done: this.strategy.isSpot ? 'trade_bot_sell_succ' : 'futures_close_succ',
    });

  /** Ends the bot and sells what it holds, once the user has agreed. */
  readonly stop: () => Promise<void> = () =>
    this.__sell(stopBots, {
      title: 'tradeing_sell_title',
      message: this.strategy.isSpot ? 'tradeing_sell_content' : 'futures_stop_content',
      confirm: this.stopLabel,
      done: 'trade_bot_stop_succ',
    });

  private async __sell(
    action: (ids: number[]) => Promise<RespWrite>,
    texts: {title: TextKey; message: TextKey; confirm: TextKey; done: TextKey},
  ): Promise<void> {
    if (!this.canAct) return;
    const question = Alert.alert({
      title: LANAGER_STR(texts.title),
      message: LANAGER_STR(texts.message, this.symbolName),
      confirmText: LANAGER_STR(texts.confirm),
      cancelText: LANAGER_STR('common_cancel'),
      movesMoney: true,
    });
    if ((await forThisAccount(question)) === ALERT_BTN_TYPE.OK) await this.sell(action, texts.done);
  }

  /** Carries out a stop or a sale that the user has agreed to, tells how it went, and leaves the page. */
  protected async sell(action: (ids: number[]) => Promise<RespWrite>, done: TextKey): Promise<void> {
    const result = await this.whileBusy(() => action([this.robot.id]));
    if (result.code === ErrorCode.OK) {
      Toast.show(LANAGER_STR(done));
      // Whoever has left before the answer stays where he is now.
      if (this.isShown) this.navigation.goBack();
      void runningBots.renew();
    } else {
      await this.failed(result);
    }
  }

  private async failed(result: RespWrite): Promise<void> {
    await forThisAccount(tellFailure(result));
    // It may have been carried out, or the bot has ended by itself.
    void runningBots.renew();
  }

  protected async whileBusy<T>(work: () => Promise<T>): Promise<T> {
    this.isBusy = true;
    this.changed();
    try {
      return await this.mask.during(work);
    } finally {
      this.isBusy = false;
      this.changed();
    }
  }
}

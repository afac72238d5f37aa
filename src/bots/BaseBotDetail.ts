import {ErrorHandleManager} from '../core/ErrorHandleManager';
import {mul} from '../core/helpers/decimals';
import {getHintKey} from '../core/helpers/utils';
import {UtilsEx} from '../core/helpers/UtilsEx';
import {rootNavigate} from '../core/navigation';
import {
  Alert,
  AlertEx,
  LANAGER_STR,
  NIM_ALERT_BTN_TYPE,
  NIM_APPMODEL,
  NIM_COMMONMANAGER,
  NIM_UTILSMANAGER,
  Toast,
} from '../core/registry';
import {RobotsStopKind, StrategyWindowType} from '../core/tables/enums';
import {ErrorCode} from '../core/tables/errorCodes';
import {PlatformApi} from '../core/tables/platformApi';
import {CommonState} from '../model/CommonState';
import {VORobots} from '../model/VORobots';
import type {VOStrategy} from '../model/VOStrategy';
import {failureText} from '../net/NetFailure';
import {V2_NAS_AUTH_MARKET_24HR_REQ} from '../net/post';
import type {ScreenNavigation} from '../ui/navigationTypes';
import {isDialogOpen} from '../ui/overlay/overlayHost';
import {closePositions, failureOf, pauseBots, resumeBots, stopBots} from './botActions';
import type {ActionResult} from './botActions';
import {PageMask} from './PageMask';
import {getFollowCommission, getFollowPay, v1_robots} from './robotRequests';
import {Watched} from './Watched';

/** States of a robot that need something of its user. */
const NOT_IN_WHITELIST = 113;
const COMMISSION_UNPAID = 115;

export type DetailNavigation = Pick<ScreenNavigation, 'getParam' | 'goBack' | 'setParams' | 'isFocused'>;

/** A running robot by its id, out of the list that the model holds. */
export const getRobotsById = (id: unknown): VORobots | undefined =>
  NIM_APPMODEL.BotModelState.myRobots.find((robot) => robot.id === id);

/** The list's own record, so that both show the same state; any other record as a new one. */
function robotOf(info: unknown): VORobots {
  if (info instanceof VORobots) return info;
  const robot = new VORobots();
  if (info) robot.clone(info);
  return robot;
}

/**
 * The page of one running bot: what it tells of the bot, and what can be done with it. A family of bots adds its
 * figures and parameters.
 */
export class BaseBotDetail extends Watched {
  robot: VORobots;
  /** A team member's bot: it can be looked at and no more. */
  readonly isRead: boolean;
  /** The market's change in the last 24 hours, in percent. */
  change24h = 0;
  /** What a copied bot owes, once it is known. */
  followUnPay: number | undefined;
  /** An action is under way. */
  isBusy = false;
  private readonly mask = new PageMask();
  /** Counts the actions: a list asked for before one of them shows the bot as it was. */
  private actions = 0;
  /** The service has refused the list: it would say so at every turn. */
  private isRefused = false;

  constructor(protected readonly navigation: DetailNavigation) {
    super();
    this.robot = robotOf(navigation.getParam('info'));
    this.isRead = navigation.getParam('isRead') !== undefined && navigation.getParam('isRead') !== null;
  }

  get strategy(): VOStrategy {
    return this.robot.strategy;
  }

  /** The coin of the first pair. */
  get coin(): string {
    return (this.strategy.symbols[0] ?? '').replace('USDT', '');
  }

  /** Another user's published bot, copied. */
  get isFollow(): boolean {
    return this.strategy.followId > 0 || this.strategy.op?.followId > 0;
  }

  /** The leader keeps the parameters private. */
  get isHideParams(): boolean {
    return this.isFollow && this.strategy.display === 2;
  }

  get isPaused(): boolean {
    return this.robot.state > 0;
  }

  isFollowPause(): boolean {
    return this.robot.state === COMMISSION_UNPAID;
  }

  isInvalidApi(): boolean {
    return this.robot.state === RobotsStopKind.StopKindPauseNoAPI;
  }

  isNotInSymbolWhiteList(): boolean {
    return this.robot.state === NOT_IN_WHITELIST;
  }

  get kindName(): string {
    return NIM_COMMONMANAGER.getKindName(this.strategy.kind, this.strategy.smart);
  }

  /** The leverage as a label. */
  getRobotName(leverage: number, _side?: number): string {
    return leverage > 0 ? `${leverage}X` : '';
  }

  // Loading

  /** Call it once, when the page shows. */
  open(): void {
    void this.load24HOLC(!this.strategy.isSpot);
    if (this.isFollowPause()) void this.getFollowCommission();
  }

  close(): void {
    this.mask.close();
  }

  async load24HOLC(future: boolean): Promise<void> {
    const exchange = NIM_APPMODEL.AuthState.userInfo.api || PlatformApi.BINANCE;
    const symbol = this.strategy.symbols[0] ?? '';
    const reply = await V2_NAS_AUTH_MARKET_24HR_REQ({exchange, future, symbol}).catch(() => undefined);
    if (reply?.code !== ErrorCode.OK) return;
    this.change24h = Number(reply.data?.P) || 0;
    this.changed();
  }

  /** Brings the figures up to date; a bot that runs no more keeps its last ones. */
  async refresh(): Promise<void> {
    if (this.isRead || this.isBusy || this.isRefused) return;
    const {actions} = this;
    const {code} = await v1_robots();
    this.isRefused = code > ErrorCode.OK;
    const robot = code === ErrorCode.OK ? getRobotsById(this.robot.id) : undefined;
    if (!robot || actions !== this.actions) return;
    this.robot = robot;
    this.changed();
  }

  /** Whether the commission that the bot owes is known now. */
  async getFollowCommission(): Promise<boolean> {
    const reply = await getFollowCommission({id: this.robot.id}).catch(() => undefined);
    if (reply?.code !== ErrorCode.OK) return false;
    this.followUnPay = Number(reply.pay) || 0;
    this.changed();
    return true;
  }

  // The robot's state

  private textOf(hintKey: string, stopKey: string): string {
    const {state, hint} = this.robot;
    const key = state === RobotsStopKind.StopKindOK ? `${hintKey}${hint}` : `${stopKey}${state}`;
    return LANAGER_STR(this.stateKey(key));
  }

  /** Some kinds have their own texts for a state. */
  protected stateKey(key: string): string {
    return getHintKey(key, this.strategy.kind);
  }

  get hintMsg(): string {
    return this.textOf('trade_strategy_hint_', 'trade_stop_history_kind_');
  }

  /** Explains the state, and leads to what mends it. */
  showHelpMsg(): void {
    const help = this.textOf('trade_strategy_hint_help_', 'trade_stop_history_kind_help_');
    if (!help) Toast.show(LANAGER_STR('common_noopen'));
    else if (CommonState.isOutRiskControl(this.robot)) {
      // There is no page to adjust futures positions on: both buttons close the dialog.
      void AlertEx.ShowHelpTips(help, this.hintMsg, LANAGER_STR('home_space_adjust'), true);
    } else if (this.isInvalidApi()) void ErrorHandleManager.showInvalidAPIBinding();
    else if (this.isNotInSymbolWhiteList()) void ErrorHandleManager.showNotInSymbolWhiteList();
    else if (this.isFollowPause()) void this.payCommission(false);
    else void AlertEx.ShowHelpTips(help, this.hintMsg);
  }

  // What can be done with the bot

  /** A second tap may arrive before the first one's dialog is drawn. */
  private get canAct(): boolean {
    return !this.isBusy && !isDialogOpen();
  }

  /** The button that pauses the bot and lets it run again. */
  readonly togglePause = async (): Promise<void> => {
    if (!this.canAct) return;
    if (this.isFollowPause()) await this.payCommission(true);
    else await this.pauseOrResume();
  };

  private async pauseOrResume(hasPaid = false): Promise<void> {
    const resumes = this.isPaused;
    const {id} = this.robot;
    const result = await this.whileBusy(() => (resumes ? resumeBots([id]) : pauseBots([id])));
    if (result.code === ErrorCode.OK) {
      this.robot.state = resumes ? RobotsStopKind.StopKindOK : RobotsStopKind.StopKindPauseNoManual;
      this.changed();
      Toast.show(LANAGER_STR('trade_bot_edit_succ'));
    } else if (result.code === ErrorCode.USER_UN_FOLLOW_PAY && !hasPaid) {
      this.followUnPay = undefined;
      await this.payCommission(true);
    } else {
      Toast.show(failureOf(result));
    }
  }

  /** Asks for the commission that a copied bot owes; `thenResume` lets it run again once it is paid. */
  private async payCommission(thenResume: boolean): Promise<void> {
    if (this.followUnPay === undefined && !(await this.whileBusy(() => this.getFollowCommission()))) {
      Toast.show(LANAGER_STR('common_net_error'));
      return;
    }
    await ErrorHandleManager.showPauseFollow(this.followUnPay ?? 0, () => void this.pay(thenResume));
  }

  private async pay(thenResume: boolean): Promise<void> {
    const result = await this.whileBusy(() =>
      getFollowPay({id: this.robot.id}).then(
        ({code}): ActionResult => ({code}),
        (error): ActionResult => ({code: ErrorCode.NET_ERROR, failure: failureText(error)}),
      ),
    );
    // Also a payment without an answer may have arrived.
    this.followUnPay = undefined;
    if (result.code !== ErrorCode.OK) Toast.show(failureOf(result));
    else if (thenResume) await this.pauseOrResume(true);
    else Toast.show(LANAGER_STR('follow_pay_succ'));
  }

  /** Opens the creation page of the bot's kind with its parameters. */
  readonly edit = (): void => {
    const page = NIM_COMMONMANAGER.getKindNewEditPage(this.strategy.kind);
    if (!page) {
      Toast.show(LANAGER_STR('common_noopen'));
      return;
    }
    const copy = this.robot.cloneTo();
    rootNavigate(page, {
      callback: ({info}: {info: VOStrategy}) => this.takeEdit(info),
      detailInfo: copy,
      info: copy.strategy,
      title: `${LANAGER_STR('my_edit')} ${this.kindName}`,
      type: StrategyWindowType.EDIT,
      setParams: (params: object) => this.navigation.setParams(params as never),
    });
  };

  private takeEdit(edited: VOStrategy): void {
    this.robot.strategy = edited.cloneTo();
    this.changed();
  }

  /** Sells what the bot holds, once the user has agreed; the bot runs on. */
  readonly closePosition = (): Promise<void> =>
    this.sell(closePositions, {
      title: 'common_title_sweet_label',
      message: 'tradeing_sell_any_content',
      confirm: 'trade_bot_any_sell',
      done: 'trade_bot_sell_succ',
    });

  /** Ends the bot and sells what it holds, once the user has agreed. */
  readonly stop = (): Promise<void> =>
    this.sell(stopBots, {
      title: 'tradeing_sell_title',
      message: 'tradeing_sell_content',
      confirm: 'tradeing_sell_title',
      done: 'trade_bot_stop_succ',
    });

  private async sell(
    action: (ids: number[]) => Promise<ActionResult>,
    texts: {title: string; message: string; confirm: string; done: string},
  ): Promise<void> {
    if (!this.canAct) return;
    const answer = await Alert.alert({
      title: LANAGER_STR(texts.title),
      message: LANAGER_STR(texts.message, this.coin),
      confirmText: LANAGER_STR(texts.confirm),
      cancelText: LANAGER_STR('common_cancel'),
    });
    if (answer !== NIM_ALERT_BTN_TYPE.OK) return;
    const result = await this.whileBusy(() => action([this.robot.id]));
    if (result.code === ErrorCode.OK) {
      Toast.show(LANAGER_STR(texts.done));
      // Whoever has left before the answer stays where he is now.
      if (this.navigation.isFocused()) this.navigation.goBack();
    } else {
      Toast.show(failureOf(result));
    }
  }

  private async whileBusy<T>(work: () => Promise<T>): Promise<T> {
    this.isBusy = true;
    this.actions += 1;
    this.changed();
    try {
      return await this.mask.during(work);
    } finally {
      this.isBusy = false;
      this.changed();
    }
  }

  // Ways out of the page

  readonly openLog = (): void =>
    rootNavigate('TradeLog', {
      symbol: this.strategy.symbols[0],
      strategy: this.robot.id,
      kind: this.strategy.kindId,
      info: this.strategy,
      title: `${LANAGER_STR('trade_history_log')}(${this.kindName})`,
    });

  readonly share = (): void => rootNavigate(NIM_UTILSMANAGER.getSharePageName(), {info: this.robot});

  readonly openPrices = (): void => {
    const {symbol, c: price} = this.robot;
    NIM_UTILSMANAGER.gotoKLines({symbol: symbol.replace('/', ''), title: symbol, price, marketInfo: this.robot});
  };

  readonly explainCommission = (): void => {
    const percent = `${UtilsEx.converToValidFixed(mul(this.strategy.commission_rate, 100), 2)}%`;
    void AlertEx.ShowHelpTips(
      LANAGER_STR('follow_commision_help', percent),
      LANAGER_STR('follow_commision'),
      LANAGER_STR('common_iknow'),
    );
  };
}

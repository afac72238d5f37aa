import {rootNavigate} from '../core/navigation';
import {LANAGER_STR, NIM_COMMONMANAGER, NIM_STRATEGYMANAGER, Toast} from '../core/registry';
import {RouteName} from '../core/SetManager';
import {GainLostName, RISK_STATUS, TradeStatus} from '../core/tables/enums';
import {ErrorCode} from '../core/tables/errorCodes';
import {changedFields} from '../model/strategyChanges';
import type {VOStrategy} from '../model/VOStrategy';
import {WebInterfaceManager} from '../net/WebInterfaceManager';
import {numberOf} from './Answer';
import {firstBroken, isStoredCheck} from './checks';
import type {Check, Purpose} from './checks';
import {create_robot_new} from './robotRequests';
import {SuggestedForm} from './SuggestedForm';

export type {FormNavigation} from './BotForm';

/**
 * The rules of a form that creates or edits a bot. A family of bots adds its fields, its formulas, its checks and
 * what it takes from an answer; the order of suggestions, the launch, the edit and the back-test are the same for all.
 */
export abstract class BaseController extends SuggestedForm {
  confirmLoading = false;
  backTestLoading = false;
  /** The result of the last back-test in percent. */
  backTestProfit: number | undefined;
  /** The key of what the mask says during a launch. */
  protected readonly launchText: string = '';
  /** Stands for the parameters as they are now. */
  private parameters = {};

  // What a family of bots adds

  /** What a launch, an update and a back-test must pass; the checks that all forms share come by themselves. */
  protected abstract checks(purpose: Purpose): Check[];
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
  /** The last touches to the copy whose differences are sent. */
  protected prepareUpdate(_edited: VOStrategy): void {}
  /** Sends the launch. It shows a refusal itself and never rejects. */
  protected create(order: VOStrategy): Promise<{code: number}> {
    return create_robot_new(order);
  }
  /** A back-test tells nothing of other parameters. */
  protected afterEdit(): void {
    this.backTestProfit = undefined;
    this.parameters = {};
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
      const {code} = await this.mask.during(() => this.create(order), LANAGER_STR(this.launchText));
      if (code === ErrorCode.OK) this.leaveAfterLaunch();
    });
  }

  private leaveAfterLaunch(): void {
    NIM_COMMONMANAGER.delaybot_start_succ();
    // Whoever has left before the answer stays where he is now.
    if (!this.navigation.isFocused()) return;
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
  }

  private async update(): Promise<void> {
    const {robot, orginInfo, record} = this;
    if (!robot || !orginInfo || !this.passes('update')) return;
    const edited = record.cloneTo();
    this.prepareUpdate(edited);
    const changes = changedFields(orginInfo, edited);
    if (!changes) {
      Toast.show(LANAGER_STR('trade_strategy_mutiplie_must_op'));
      return;
    }
    const body = {...changes, id: robot.id, symbols: edited.symbols, ids: [robot.id]};
    await this.whileBusy('confirmLoading', async () => {
      const {code} = await this.mask.during(() => WebInterfaceManager.getUpdateStrategy(JSON.stringify(body)));
      if (code !== ErrorCode.OK) return;
      Toast.show(LANAGER_STR('trade_bot_edit_succ'));
      const callback = this.navigation.getParam<((result: {info: VOStrategy}) => void) | undefined>('callback');
      if (this.navigation.isFocused()) this.navigation.goBack();
      callback?.({info: edited});
    });
  }

  /** The back-test button: its label then shows the result. */
  readonly backTest = async (): Promise<void> => {
    if (this.backTestLoading || !this.passes('backTest')) return;
    await this.whileBusy('backTestLoading', async () => {
      // The tap has often just ended an edit, whose answer would outdate the result as it arrives.
      if (this.isSuggesting) {
        await this.queue.ended;
        if (!this.navigation.isFocused() || !this.passes('backTest')) return;
      }
      const order = this.record.cloneTo();
      this.prepareOrder(order);
      const {parameters} = this;
      const {code, profit} = await WebInterfaceManager.getSimulate(order);
      if (parameters === this.parameters) this.backTestProfit = code === ErrorCode.OK ? numberOf(profit) : undefined;
    });
  };

  /** Holds a busy flag for as long as the work takes, however it ends. */
  private async whileBusy(flag: 'confirmLoading' | 'backTestLoading', work: () => Promise<void>): Promise<void> {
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

  private passes(purpose: Purpose): boolean {
    // A late answer of another page may have put its coin's limits into the shared model.
    this.takeOwnLimits();
    return !firstBroken([
      {fails: () => this.record.symbols.length === 0, text: () => ['trade_bot_pls_choose_symbols']},
      {fails: () => this.mustWait()},
      ...this.checks(purpose),
      ...this.fields.map(isStoredCheck),
      {fails: () => !this.limitsHold()},
    ]);
  }

  /** Nothing is launched on another coin's figures: a failed question is asked again. */
  private mustWait(): boolean {
    if (this.isReady) return false;
    Toast.show(LANAGER_STR('trade_bot_parameters_missing', this.symbolName));
    if (!this.isSuggesting) this.askAgain();
    return true;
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

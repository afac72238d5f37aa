import {rootNavigate} from '../core/navigation';
import {LANAGER_STR, NIM_COMMONMANAGER, NIM_STRATEGYMANAGER, Toast} from '../core/registry';
import {RouteName} from '../core/SetManager';
import {GainLostName, RISK_STATUS, TradeStatus} from '../core/tables/enums';
import {ErrorCode} from '../core/tables/errorCodes';
import {changedFields} from '../model/strategyChanges';
import type {VOStrategy} from '../model/VOStrategy';
import {WebInterfaceManager} from '../net/WebInterfaceManager';
import type {NumberField} from './NumberField';
import {create_robot_new} from './robotRequests';
import {SuggestedForm} from './SuggestedForm';

export {optionalText} from './BotForm';
export type {FormNavigation} from './BotForm';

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
export abstract class BaseController extends SuggestedForm {
  confirmLoading = false;
  backTestLoading = false;
  /** The result of the last back-test in percent. */
  backTestProfit: number | undefined;
  /** Stands for the parameters as they are now. */
  private parameters = {};

  // What a family of bots adds

  /** What a launch, an update and a back-test must pass; the checks that all forms share come by themselves. */
  protected abstract checks(purpose: 'launch' | 'update' | 'backTest'): Check[];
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
      const {code} = await this.mask.during(() => this.create(order));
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
      const {code} = await this.mask.during(() => WebInterfaceManager.getUpdateStrategy(JSON.stringify(body)));
      if (code !== ErrorCode.OK) return;
      Toast.show(LANAGER_STR('trade_bot_edit_succ'));
      const callback = this.navigation.getParam<((result: {info: VOStrategy}) => void) | undefined>('callback');
      if (this.navigation.isFocused()) this.navigation.goBack();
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
    const {parameters} = this;
    await this.whileBusy('backTestLoading', async () => {
      const {code, profit} = await WebInterfaceManager.getSimulate(order);
      if (parameters === this.parameters) this.backTestProfit = code === ErrorCode.OK ? Number(profit) : undefined;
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
    // A late answer of another page may have put its coin's limits into the shared model.
    this.takeOwnLimits();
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

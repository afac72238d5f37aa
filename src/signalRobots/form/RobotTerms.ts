import {createRef} from 'react';

import {forThisAccount} from '../../core/accountGuard';
import {boundExchange} from '../../core/helpers/userExchange';
import {NIM_APPMODEL} from '../../core/registry';
import {RISK_STATUS, type TradeStrategyState} from '../../core/tables/enums';
import {PlatformApi} from '../../core/tables/platformApi';
import {LANAGER_STR} from '../../i18n/lookup';
import {BotModelState} from '../../model/BotModelState';
import type {SignalSetup} from '../../signals/signalRequests';
import {DelaySlot} from '../../signals/useSignalTools';
import type {StepRange} from '../../ui/kit/stepRules';
import {ErrorHandleManager} from '../../ui/managers/ErrorHandleManager';
import type {StepperEvent, StepperHandle} from '../../ui/ParameterStepper';
import {Toast} from '../../ui/Toast';
import {chooseOpenSide, keptSides} from './openSide';
import type {RobotForm} from './RobotForm';
import type {RobotTask} from './RobotTask';

const PAUSE = 500;
const ORDER_COUNTS = {min: 1, max: 3, step: 1};

/** How the robot trades once its conditions hold. */
export interface RobotSettings {
  period: string;
  leverage: number;
  state: TradeStrategyState;
  orderCount: number;
  /** Passed on as it came. */
  open: unknown;
  openSide: string[];
}

function startOf({info: {op}, remembered}: RobotTask): RobotSettings {
  return {
    period: op.period || remembered.period,
    leverage: op.leverage || remembered.leverage,
    state: op.state || remembered.state,
    orderCount: op.orderCount || remembered.orderCount,
    open: op.open || remembered.open,
    // A record with conditions but without directions opens automatically, whatever was chosen last.
    openSide: op.openSide ?? (op.enterExpr ? [] : remembered.openSide),
  };
}

/** The settings of a robot, with the rules for changing them. */
export class RobotTerms {
  readonly countInput = createRef<StepperHandle>();
  settings: RobotSettings;
  /** The order count's input holds a refused text, while the settings keep the last good one. */
  private hasWrongCount = false;
  private readonly remembering = new DelaySlot();

  constructor(private readonly form: RobotForm) {
    this.settings = startOf(form.task);
  }

  /** 1 on the spot market. */
  get leverage(): number {
    return this.form.task.isSpot ? 1 : this.settings.leverage || BotModelState.DEFAULT_LEVERAGE;
  }

  /** A running robot keeps its leverage, and Kraken doesn't let it be chosen. */
  get offersLeverage(): boolean {
    return !this.form.task.isSpot && !this.form.task.isEdit && boundExchange() !== PlatformApi.KRAKEN;
  }

  get maxLeverage(): number {
    return NIM_APPMODEL.CommonState.getBySymbol(this.form.coin)?.leverage || 20;
  }

  get orderCounts(): StepRange {
    return this.form.defaults?.orderCountLimit ?? ORDER_COUNTS;
  }

  readonly change = (changes: Partial<RobotSettings>): void => {
    if (!this.form.isOpen) return;
    const {period} = this.settings;
    this.settings = {...this.settings, ...changes};
    this.form.changed();
    this.remember();
    if (this.settings.period !== period) void this.form.conditions.__resetAIParameters('all');
  };

  /** Keeps the settings for the next new robot, once they have settled. */
  remember(): void {
    this.remembering.run(() => this.updateStoreSignalRobotParams(), PAUSE);
  }

  /** Saves only what still waits: a back-test's result page may have stored a newer period since. */
  close(): void {
    if (this.remembering.isWaiting) this.updateStoreSignalRobotParams();
  }

  private updateStoreSignalRobotParams(): void {
    this.remembering.clear();
    const {open, ...settings} = this.settings;
    this.form.task.updateStore({...settings, open: Boolean(open)});
  }

  readonly takeCount = (event: StepperEvent): void => {
    if (event.type === 'countError') this.hasWrongCount = event.value;
    else this.change({orderCount: Number(event.value)});
  };

  /** A higher leverage is taken only after a warning. */
  readonly handleLeverage = async (leverage: number): Promise<void> => {
    if (leverage > this.settings.leverage) {
      const question = ErrorHandleManager.instance.__CHECK_FUTRUE_OPENPOS_RISK(RISK_STATUS.EDIT_LEVERAGE);
      if (!(await forThisAccount(question)).isSure) return;
    }
    this.change({leverage});
  };

  readonly chooseOpenSide = (): void =>
    chooseOpenSide(this.form.conditions.entryTree, this.settings.openSide, (openSide) => this.change({openSide}));

  /** Takes what the service proposes for several pairs. */
  take({period, leverage, orderCount}: Partial<SignalSetup>): void {
    const own = this.settings;
    this.settings = {...own, period: period || own.period, leverage: leverage || own.leverage};
    if (orderCount) this.setCount(orderCount);
    this.remember();
  }

  /** The entry condition was edited. One that sets several price levels places an order at each. */
  entryChanged(levels: number): void {
    const before = this.settings;
    const openSide = keptSides(before.openSide, this.form.conditions.entryTree);
    if (openSide !== before.openSide) this.settings = {...before, openSide};
    if (levels) this.setCount(levels);
    if (this.settings !== before) this.remember();
    this.form.changed();
  }

  /** Takes the place of what was typed, also of a refused text. */
  private setCount(orderCount: number): void {
    if (orderCount === this.settings.orderCount) return;
    this.settings = {...this.settings, orderCount};
    this.hasWrongCount = false;
    this.countInput.current?.clearValid();
  }

  /** True when a setting is wrong; the person has been told which. */
  inValid(): boolean {
    return this.countInValid() || this.leverageInValid();
  }

  private countInValid(): boolean {
    if (!this.hasWrongCount) return false;
    const {min, max} = this.orderCounts;
    Toast.show(LANAGER_STR('signal_params_range_invalid', LANAGER_STR('trade_bot_ordercount'), `${min}~${max}`));
    this.countInput.current?.focus();
    return true;
  }

  /** The leverage of another pair may be more than this one allows. */
  private leverageInValid(): boolean {
    const isWrong = this.offersLeverage && this.settings.leverage > this.maxLeverage;
    if (isWrong) Toast.show(LANAGER_STR('trade_bot_leverage_notvalid'));
    return isWrong;
  }
}

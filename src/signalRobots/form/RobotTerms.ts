import {createRef} from 'react';

import {forThisAccount} from '../../core/accountGuard';
import {boundExchange} from '../../core/helpers/userExchange';
import {NIM_APPMODEL} from '../../core/registry';
import {RISK_STATUS, type TradeStrategyState} from '../../core/tables/enums';
import {PlatformApi} from '../../core/tables/platformApi';
import {LANAGER_STR} from '../../i18n/lookup';
import {BotModelState} from '../../model/BotModelState';
import type {Op} from '../../model/Op';
import {refusalText} from '../../signals/refusalText';
import type {SignalRobotParams} from '../../signals/signalRobotParams';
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
export const ORDER_COUNTS = {min: 1, max: 3, step: 1};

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

function startOf({info: {op}, initial}: RobotTask): RobotSettings {
  return {
    period: op.period || initial.period,
    leverage: op.leverage || initial.leverage,
    state: op.state || initial.state,
    orderCount: op.orderCount || initial.orderCount,
    open: op.open || initial.open,
    // A record with conditions but without directions opens automatically, whatever was chosen last.
    openSide: op.openSide ?? (op.enterExpr ? [] : initial.openSide),
  };
}

/** The settings of a robot, with the rules for changing them. */
export class RobotTerms {
  readonly countInput = createRef<StepperHandle>();
  settings: RobotSettings;
  /** What the order count's input holds when that is refused, while the settings keep the last good one. */
  private wrongCount: string | undefined;
  /** How many price levels the entry condition sets, once its editor has opened. */
  private levels: number | undefined;
  /** The order count as the levels have set it, and the one before. Nothing once the person has typed one. */
  private counted: {before: number; now: number} | undefined;
  /** What the person has set here: only that is kept for the next new robot, unless this one is launched. */
  private chosen: Partial<RobotSettings> = {};
  /** All that he has set since the form was opened. */
  private own: Partial<RobotSettings> = {};
  private readonly remembering = new DelaySlot();

  constructor(private readonly form: RobotForm) {
    this.settings = startOf(form.task);
  }

  /** 1 on the spot market. Where no row shows it, nothing counts that was chosen for another robot or exchange. */
  get leverage(): number {
    const {task, defaults} = this.form;
    if (task.isSpot) return 1;
    const proposed = task.isEdit ? 0 : (task.isBatch && defaults?.factorsBatch?.leverage) || defaults?.leverage;
    const leverage = this.offersLeverage ? this.settings.leverage : task.info.op.leverage || proposed;
    return leverage || BotModelState.DEFAULT_LEVERAGE;
  }

  /** A running robot keeps its leverage, and Kraken doesn't let it be chosen. */
  get offersLeverage(): boolean {
    return !this.form.task.isSpot && !this.form.task.isEdit && boundExchange() !== PlatformApi.KRAKEN;
  }

  /** That of the pair, or the lowest among several. */
  get maxLeverage(): number {
    const limits = this.form.openSymbols.map(
      (symbol) => NIM_APPMODEL.CommonState.getBySymbol(symbol.replace('USDT', ''))?.leverage || 20,
    );
    return Math.min(...limits);
  }

  get orderCounts(): StepRange {
    return this.form.defaults?.orderCountLimit ?? ORDER_COUNTS;
  }

  readonly change = (changes: Partial<RobotSettings>): void => {
    if (!this.form.isOpen) return;
    const {period} = this.settings;
    this.settings = {...this.settings, ...changes};
    Object.assign(this.chosen, changes);
    Object.assign(this.own, changes);
    this.form.changed();
    this.remembering.run(this.remember, PAUSE);
    if (this.settings.period !== period) this.form.conditions.periodChanged(period);
  };

  private readonly remember = (): void => {
    this.remembering.clear();
    this.form.task.updateStore(this.choices(this.chosen));
    this.chosen = {};
  };

  /** Saves only what still waits: a back-test's result page may have stored a newer period since. */
  close(): void {
    if (this.remembering.isWaiting) this.remember();
  }

  /** What the next new robot starts with, once this one has been launched or tested. */
  choices({open, leverage, ...others}: Partial<RobotSettings> = this.settings): Partial<SignalRobotParams> {
    return {
      ...others,
      ...(open !== undefined && {open: Boolean(open)}),
      ...(this.offersLeverage && {leverage}),
    };
  }

  readonly takeCount = (event: StepperEvent): void => {
    this.counted = undefined;
    if (event.type === 'countError') this.wrongCount = event.value ? event.text : undefined;
    else if (Number(event.value) !== this.settings.orderCount) this.change({orderCount: Number(event.value)});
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

  /** Takes what the service proposes for several pairs, but for what people have set before it came. */
  take({period, leverage, orderCount}: Partial<SignalSetup>): void {
    const {settings, own} = this;
    this.settings = {
      ...settings,
      period: own.period || period || settings.period,
      leverage: own.leverage || Number(leverage) || settings.leverage,
    };
    if (Number(orderCount) && own.orderCount === undefined) this.setCount(Number(orderCount));
  }

  /** Takes over what its leader has made of a running robot. */
  follow({period, orderCount, openSide = []}: Op): void {
    this.take({period, orderCount});
    this.settings = {...this.settings, openSide};
    // The new conditions open in their editors.
    this.levels = undefined;
  }

  /** A count that was chosen for another pair gives way to the range, which may not even let it be changed. */
  fitCount(): void {
    const {task, isOwnPair} = this.form;
    const hasOwnCount = isOwnPair && task.info.op.orderCount > 0;
    if (hasOwnCount || (this.levels && this.levels === this.settings.orderCount)) return;
    const [min, max] = [Number(this.orderCounts.min), Number(this.orderCounts.max)];
    const count = Math.max(min, Math.min(max, this.settings.orderCount));
    if (count !== this.settings.orderCount || min === max) this.setCount(count);
  }

  /**
   * The entry condition was edited, or its editor has opened. The order count follows the number of its price levels when
   * that changes, and goes back once there are none. Beside the levels that a robot was saved with, its own count holds.
   */
  entryChanged(levels: number): void {
    const {isNew, info} = this.form.task;
    const isKept = this.levels === undefined ? isNew || info.op.orderCount > 0 : levels === this.levels;
    const before = this.settings;
    const openSide = keptSides(before.openSide, this.form.conditions.entryTree);
    if (openSide !== before.openSide) this.settings = {...before, openSide};
    this.levels = levels;
    if (!isKept) this.countLevels(levels);
    this.form.changed();
  }

  private countLevels(levels: number): void {
    const {counted} = this;
    const {orderCount} = this.settings;
    const before = counted?.now === orderCount ? counted.before : orderCount;
    this.counted = levels ? {before, now: levels} : undefined;
    if (levels) return this.setCount(levels);
    if (before === orderCount) return;
    this.setCount(before);
    this.fitCount();
  }

  /** Takes the place of what was typed, also of a refused text. */
  private setCount(orderCount: number): void {
    if (orderCount === this.settings.orderCount && this.wrongCount === undefined) return;
    this.settings = {...this.settings, orderCount};
    this.wrongCount = undefined;
    this.countInput.current?.show(orderCount);
  }

  /** True when a setting is wrong; the person has been told which. */
  inValid(): boolean {
    return this.countInValid() || this.leverageInValid();
  }

  private countInValid(): boolean {
    if (this.wrongCount === undefined) return false;
    const range = `${this.orderCounts.min}~${this.orderCounts.max}`;
    Toast.show(refusalText(LANAGER_STR('trade_bot_ordercount'), range, this.wrongCount, true));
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

import {createRef} from 'react';

import {getSetupGlobalStrategy, type getGlobalStrategyGet} from '../../bots/robotRequests';
import {hasDecimals} from '../../core/helpers/amounts';
import {UtilsManager} from '../../core/UtilsManager';
import {ErrorCode} from '../../core/tables/errorCodes';
import {STRATEGY_ACTION, type STRATEGY_TYPEACTION} from '../../core/tables/markets';
import {LANAGER_STR} from '../../i18n/lookup';
import {isRecord} from '../../model/fitting';
import {initialPeriod} from '../../model/signals/indicatorTables';
import type {ParamsMap} from '../../model/signals/signalRecords';
import {resultOfWrite, tellFailure} from '../../net/writes';
import {OpenCloseType, type SignalValueId} from '../../signals/conditionTree';
import type {EntryIndicatorHandle} from '../../signals/editors/EntryIndicator';
import type {HookName, Suggestions} from '../../signals/editors/editorInputs';
import {isSameJson} from '../../signals/editors/ParameterSets';
import {keepsRules} from '../../signals/parameterRules';
import {signal_ai_parameters} from '../../signals/signalRequests';
import {isOutOfRange, type StepRange} from '../../ui/kit/stepRules';
import type {StepperEvent, StepperHandle} from '../../ui/ParameterStepper';
import {Toast} from '../../ui/Toast';
import {Watched} from '../../ui/Watched';
import {marketCode, marketOf} from '../form/RobotTask';
import {readCondition, type HandedCondition} from '../handedCondition';

type Reply = Awaited<ReturnType<typeof getGlobalStrategyGet>>;

const {ActionMultiplier, ActionTarget, ActionPause, ActionRestart, ActionNone} = STRATEGY_ACTION;

const ACTIONS = [ActionMultiplier, ActionTarget, ActionPause, ActionRestart, ActionNone];

/** The actions that need a value. */
const VALUES: Partial<Record<STRATEGY_ACTION, StepRange>> = {
  [ActionMultiplier]: {min: 0.1, max: 500, step: 0.1},
  [ActionTarget]: {min: 10, max: 5000, step: 1},
};

const RESET_LIMIT = 1000;

export interface GlobalQuery {
  kind: number;
  type_action: STRATEGY_TYPEACTION;
}

/** The side whose tab isn't shown; without a setting until it has been loaded. */
export interface OtherSide {
  title: string;
  setting: GlobalSetting | undefined;
}

/** What was saved; a text that can't be read counts as none. */
function savedIn(text: string | undefined): {period?: string; enterExpr?: string; enterParams?: ParamsMap} {
  try {
    const saved: unknown = JSON.parse(text || '{}');
    return isRecord(saved) ? saved : {};
  } catch {
    return {};
  }
}

/** What all signal robots of a kind do once a condition on BTC holds, for signals of one side. */
export class GlobalSetting extends Watched {
  readonly editor = createRef<EntryIndicatorHandle>();
  readonly valueInput = createRef<StepperHandle>();
  /** With which the editor starts. */
  readonly condition: HandedCondition;
  action: STRATEGY_ACTION;
  value: number;
  period: string;
  /** The editor's parameter sets, which take over what is changed here. */
  sets: ParamsMap;
  isSaving = false;
  isResetting = false;
  /** Beside the condition, as the page found it. */
  private readonly opened: object;
  /** What was saved here last. */
  private saved: object | undefined;
  /** What the value's input holds when that is refused, while `value` keeps the last good one. */
  private wrongText: string | undefined;

  constructor(
    private readonly query: GlobalQuery,
    {strategy, action, action_value}: Reply,
  ) {
    super();
    const {period, enterExpr, enterParams} = savedIn(strategy);
    this.condition = readCondition(enterExpr ?? '');
    this.sets = enterParams ?? {};
    this.period = period || initialPeriod;
    this.action = ACTIONS.find((known) => known === action) ?? ActionNone;
    this.value = this.isOff ? 0 : Number(action_value) || 0;
    this.opened = this.terms;
  }

  private get terms() {
    return {period: this.period, action: this.action, action_value: this.value};
  }

  /** Leaving the page would lose something that a person has set. */
  get isUnsaved(): boolean {
    const editor = this.editor.current;
    if (!editor) return false;
    if (this.wrongText !== undefined) return true;
    if (this.saved) return !isSameJson(this.saved, this.body());
    return editor.isEdited || !isSameJson(this.opened, this.terms);
  }

  /** Only signal robots can change the size of their positions. */
  get strategyActionList(): STRATEGY_ACTION[] {
    return ACTIONS.filter((action) => !VALUES[action] || UtilsManager.ins.isNewCTA(this.query.kind));
  }

  get isOff(): boolean {
    return this.action === ActionNone;
  }

  /** Nothing for an action without a value. */
  get range(): StepRange | undefined {
    return VALUES[this.action];
  }

  get isWrong(): boolean {
    return this.range !== undefined && (this.wrongText !== undefined || isOutOfRange(this.value, this.range));
  }

  readonly setAction = (action: STRATEGY_ACTION): void => {
    // The input isn't drawn anew, so a refused text stays refused.
    if (action === this.action) return;
    this.action = action;
    this.wrongText = undefined;
    // Pausing and restarting need no value, but keep it in case the person goes back.
    if (action === ActionNone) this.value = 0;
    this.changed();
  };

  readonly takeValue = (event: StepperEvent): void => {
    if (event.type === 'countError') this.wrongText = event.value ? event.text : undefined;
    else this.value = Number(event.value);
    this.changed();
  };

  readonly setPeriod = (period: string): void => {
    this.period = period;
    this.changed();
  };

  // The editor

  readonly callFunction = (): void => {
    if (this.editor.current) this.take(this.editor.current.getInfo().enterParams);
  };

  private take(sets: ParamsMap | undefined): void {
    if (!sets) return;
    this.sets = sets;
    this.changed();
  }

  private suggest(body: ReturnType<GlobalSetting['body']>, resets?: SignalValueId[]) {
    const unedited = this.editor.current!.guardEdits(resets);
    const {period} = this;
    return signal_ai_parameters(body, this).then(({code, data}) =>
      // Without an editor the page has been closed.
      code === ErrorCode.OK && data?.enterParams && this.editor.current && period === this.period
        ? {...data, enterParams: unedited(data.enterParams)}
        : undefined,
    );
  }

  readonly aiParameters = async (onData: (data: Suggestions) => void): Promise<void> => {
    if (!this.editor.current) return;
    const data = await this.suggest(this.body()).catch(() => undefined);
    if (data) onData(data);
  };

  readonly resetParameters = async (_hookName: HookName, sets: ParamsMap, done: () => void): Promise<void> => {
    const body = this.body();
    Object.assign(body.enterParams, sets);
    // Without a suggestion the catalogue's own values are the reset.
    const data = await this.suggest(body, Object.keys(sets)).catch(() => undefined);
    this.take(data?.enterParams ?? body.enterParams);
    done();
  };

  // Save and reset

  private body() {
    const {kind, type_action} = this.query;
    const {enterParams, enterExpr} = this.editor.current!.getInfo();
    return {
      enterParams,
      enterExpr,
      period: this.period,
      leverage: 5,
      kind,
      qty: 0.1,
      assets: [{exName: marketCode(marketOf(kind)), symbol: 'BTCUSDT'}],
      orderCount: 1,
      state: 1,
      usdt: 1000,
      type_action,
      action: this.action,
      action_value: this.value,
    };
  }

  /** Saves this side alone, and says so when that leaves changes of the `other` one. */
  readonly save = async (other: OtherSide): Promise<void> => {
    const body = this.isSaving ? undefined : this.getInfo();
    if (!body) return;
    this.setBusy({isSaving: true});
    const result = await resultOfWrite('setting', getSetupGlobalStrategy(body));
    this.setBusy({isSaving: false});
    if (result.code !== ErrorCode.OK) return void tellFailure(result);
    this.saved = body;
    if (other.setting?.isUnsaved) Toast.show(LANAGER_STR('signal_saved_one_side', other.title));
    else Toast.show(LANAGER_STR('common_save_succ'));
  };

  private setBusy(flags: {isSaving: boolean} | {isResetting: boolean}): void {
    Object.assign(this, flags);
    this.changed();
  }

  /** What is saved, or nothing when a part is wrong, which has said so itself. */
  private getInfo(): object | undefined {
    const editor = this.editor.current!;
    if (this.isWrong) {
      const {min, max, step} = this.range!;
      // Such a number can lie between the bounds, which are all that the input shows.
      if (step === 1 && hasDecimals(this.wrongText ?? ''))
        Toast.show(LANAGER_STR('trade_bot_value_whole', `${min}~${max}`));
      else Toast.show(LANAGER_STR('common_invalid_input'));
      this.valueInput.current?.focus();
      return undefined;
    }
    const isRight = keepsRules(editor, editor.entryFactorIds, OpenCloseType.OPEN) && !editor.inValid();
    return isRight ? this.body() : undefined;
  }

  /** Back to the defaults. The indicator stays, with its usual parameters. */
  readonly handleParameters = (): void => {
    if (this.isResetting) return;
    const end = () => this.setBusy({isResetting: false});
    this.setBusy({isResetting: true});
    // Without an indicator, the editor never reports the end.
    setTimeout(end, RESET_LIMIT);
    this.setAction(ActionNone);
    this.setPeriod(initialPeriod);
    this.editor.current!.handleParameters(end);
  };
}

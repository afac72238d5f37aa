import {store} from '../../core/registry';
import {getDefaultParams} from '../../core/store/slices/indicatorFactor';
import {ErrorCode} from '../../core/tables/errorCodes';
import type {ParamsMap} from '../../model/signals/signalRecords';
import {showCode, showFailure} from '../../net/standardCourse';
import {filterDataEmpty, type ConditionTree, type SignalValueId} from '../../signals/conditionTree';
import type {HookName, Suggestions} from '../../signals/editors/editorInputs';
import {EditorPair} from '../../signals/editors/EditorPair';
import {keptLimits} from '../../signals/editors/ParameterSets';
import {saveIndParams} from '../../signals/indicatorParams';
import type {Answer} from '../../signals/OpenQuestion';
import {withNewFigures} from '../../signals/shownFigures';
import type {SignalRobotParams} from '../../signals/signalRobotParams';
import {signal_ai_parameters, type SignalSetup} from '../../signals/signalRequests';
import {readCondition, type HandedCondition} from '../handedCondition';
import type {RobotForm} from './RobotForm';

const setsOf = (own: object, initial: string): ParamsMap =>
  (filterDataEmpty(own) ? JSON.parse(initial) : own) as ParamsMap;

const withFigures = (own: ParamsMap, suggested: ParamsMap): ParamsMap =>
  withNewFigures(own, suggested, getDefaultParams(store.getState()));

/** The entry and the exit condition of the form, between their editors and the service's suggestions. */
export class RobotConditions extends EditorPair {
  handedEntry: HandedCondition;
  handedExit: HandedCondition;
  /** The parameter sets of both editors, which take over what is changed here. */
  sets: Record<HookName, ParamsMap>;
  /** As it stands in the editor. */
  entryTree: ConditionTree;
  /** Those that a running robot had at each timeframe until another one was chosen. */
  private readonly setsBefore = new Map<string, Suggestions>();
  /** Whether the newest question is still about this pair and timeframe. The older ones get the same answer. */
  private isWanted = () => true;

  constructor(private readonly form: RobotForm) {
    super();
    const {info, initial} = form.task;
    const {enterExpr, exitExpr, enterParams, exitParams} = info.op;
    this.handedEntry = readCondition(enterExpr || initial.enterExpr);
    this.handedExit = readCondition(exitExpr || initial.exitExpr);
    this.entryTree = this.handedEntry.tree;
    this.sets = {
      enterParams: setsOf(enterParams, initial.entryParams),
      exitParams: setsOf(exitParams, initial.exitParams),
    };
  }

  // From the editors

  readonly entryIndicatorCallBack = (): void => {
    const entry = this.entry.current;
    if (!entry) return;
    const {enterParams} = entry.getInfo();
    this.entryTree = entry.entryFactorIds;
    this.sets = {...this.sets, enterParams};
    const levels = Object.values(enterParams).find(({des}) => des === 'PriceSwing')?.price_swing;
    this.form.terms.entryChanged(Array.isArray(levels) ? levels.length : 0);
  };

  readonly exitIndicatorCallBack = (): void => {
    if (!this.exit.current) return;
    this.sets = {...this.sets, exitParams: this.exit.current.currIndicatorSignal};
    this.form.changed();
  };

  /** What the next new robot starts with. */
  choices(): Partial<SignalRobotParams> {
    const {enterParams, enterExpr, exitParams, exitExpr} = this.getInfo();
    const {saveEntryParams, saveExitParams} = this.form.task.remembered;
    return {
      pricedFor: this.form.openSymbols.join(),
      ownParams: JSON.stringify({enterParams: this.entry.current!.own, exitParams: this.exit.current!.own}),
      exitParams: JSON.stringify(exitParams),
      exitExpr,
      selectedExitTabIndex: this.exit.current!.selectedIndex,
      saveExitParams: JSON.stringify(saveIndParams(exitParams, saveExitParams)),
      entryParams: JSON.stringify(enterParams),
      enterExpr,
      selectedEntryTabIndex: this.entry.current!.selectedIndex,
      saveEntryParams: JSON.stringify(saveIndParams(enterParams, saveEntryParams)),
    };
  }

  // To the editors

  /** Takes these conditions in the place of those that stand in the editors. */
  adopt({enterExpr, enterParams, exitExpr, exitParams}: Partial<SignalSetup>): void {
    this.take({enterParams, exitParams});
    if (enterExpr) {
      this.entry.current?.resetEntryFactorIds(this.form.isOpening);
      this.handedEntry = readCondition(enterExpr);
    }
    if (exitExpr) {
      this.exit.current?.resetEntryFactorIds(this.form.isOpening);
      this.handedExit = readCondition(exitExpr);
    }
  }

  /** The same with what the service suggests for several pairs, but for what people have set. */
  adoptSuggested(suggested: Partial<SignalSetup>): void {
    this.adopt({...suggested, ...this.guardEdits()(suggested)});
  }

  private take({enterParams, exitParams}: Suggestions): void {
    this.sets = {
      enterParams: {...this.sets.enterParams, ...enterParams},
      exitParams: {...this.sets.exitParams, ...exitParams},
    };
    this.form.changed();
  }

  /**
   * Call it as a request leaves. The function that it gives puts back into the answer what people have set, but for the
   * rows that they reset.
   */
  private guardEdits(resets: Partial<Record<string, SignalValueId[]>> = {}): (suggested: Suggestions) => Suggestions {
    const entry = this.entry.current?.guardEdits(resets.enterParams);
    const exit = this.exit.current?.guardEdits(resets.exitParams);
    return ({enterParams, exitParams}) => ({
      enterParams: enterParams && entry?.(enterParams),
      exitParams: exitParams && exit?.(exitParams),
    });
  }

  /** A running robot's form starts from its own sets, a followed one's from its limits. */
  private withOwnExits(suggested: ParamsMap): ParamsMap {
    const {isEdit, isBound} = this.form.task;
    const own = this.exit.current?.currIndicatorSignal ?? {};
    return {...suggested, ...(isEdit && withFigures(own, suggested)), ...(isBound && keptLimits(own, suggested))};
  }

  private withOwnEntries(suggested: ParamsMap): ParamsMap {
    return this.form.task.isEdit ? {...suggested, ...withFigures(this.sets.enterParams, suggested)} : suggested;
  }

  /** Asks for suggestions. With `apply` they go into both editors, else an editor takes them from `onData`. */
  readonly __getAIParameters = async (onData?: (data: Suggestions) => void, apply = false): Promise<Answer> => {
    if (!this.form.isOpen) return undefined;
    const unedited = this.guardEdits();
    this.isWanted = this.form.whileSame();
    const reply = await signal_ai_parameters(this.form.robotBody(), this).catch(() => undefined);
    if (!reply || !this.isWanted()) return undefined;
    if (reply.code !== ErrorCode.OK || !reply.data) return false;
    const {enterParams, exitParams} = reply.data;
    this.form.takeAnswer(() => {
      onData?.(reply.data);
      if (!apply) return;
      this.take(
        unedited({
          enterParams: enterParams && this.withOwnEntries(enterParams),
          exitParams: exitParams && this.withOwnExits(exitParams),
        }),
      );
    });
    return true;
  };

  /**
   * Each timeframe has parameters of its own, but a running robot keeps its limits. Whoever puts its timeframe back gets
   * the parameters that he had with it.
   */
  periodChanged(before: string): void {
    const {task, settings} = this.form;
    const had = this.setsBefore.get(settings.period);
    if (task.isEdit) this.setsBefore.set(before, this.getInfo());
    if (had) this.take(this.guardEdits()(had));
    const present = this.getInfo();
    const isNew = (hookName: HookName) => Object.keys(present[hookName]).some((id) => !had?.[hookName]?.[id]);
    if (isNew('enterParams') || isNew('exitParams')) {
      void this.form.suggestion.send(() => this.__resetAIParameters('all'));
    }
  }

  /** Asks for suggestions: for these rows with these sets, or for all. The person waits for them. */
  readonly __resetAIParameters = async (
    hookName: HookName | 'all',
    sets: ParamsMap = {},
    done?: () => void,
  ): Promise<Answer> => {
    const {form} = this;
    const body = form.robotBody();
    if (hookName !== 'all') Object.assign(body[hookName], sets);
    // These percentages were suggested for the old settings.
    for (const set of Object.values(body.exitParams)) delete set.percentage2;
    const rows = Object.keys(sets);
    const unedited = this.guardEdits({[hookName]: rows});
    const isWanted = (this.isWanted = form.whileSame());
    try {
      const reply = await form.mask.during(() => signal_ai_parameters(body, this));
      if (!isWanted()) return undefined;
      if (reply.code !== ErrorCode.OK) {
        showCode(reply.code);
        return false;
      }
      const {enterParams, exitParams} = reply.data;
      const had = this.setsBefore.get(form.settings.period);
      const limits = form.task.isEdit && keptLimits(this.exit.current!.currIndicatorSignal, exitParams);
      const suggested: Suggestions =
        hookName === 'all'
          ? {
              enterParams: {...enterParams, ...had?.enterParams},
              exitParams: {...exitParams, ...had?.exitParams, ...limits},
            }
          : {[hookName]: Object.fromEntries(rows.map((id) => [id, reply.data[hookName]?.[id] ?? sets[id]]))};
      form.takeAnswer(() => this.take(unedited(suggested)));
      done?.();
      return true;
    } catch (error) {
      if (isWanted()) showFailure(error);
      return undefined;
    }
  };
}

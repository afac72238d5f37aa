import {rootNavigate} from '../../core/navigation';
import {StrategyWindowType, TRADE_TYPE} from '../../core/tables/enums';
import {LANAGER_STR} from '../../i18n/lookup';
import type {ParamsMap} from '../../model/signals/signalRecords';
import {Toast} from '../../ui/Toast';
import {Unread} from '../../ui/Unread';
import {Watched} from '../../ui/Watched';
import {getLogicSymbolLeftRightValue, updateIndicatoContition} from '../conditionEdits';
import {showConditionOp, showMultiContitionOp} from '../conditionSheets';
import {
  filterDataEmpty,
  MAX_COUNT_INDICATORID,
  OpenCloseType,
  parseCondition2,
  parseIndicatorArr,
  REVER_ROW_PERMISSION_RELATION_TEXT,
  ROW_PERMISSION_RELATION,
  uniqueSignalChildID,
  type ConditionRow,
  type SignalValueId,
} from '../conditionTree';
import {parseLogicConditionEx} from '../conditionWriter';
import {get_online_factor_list} from '../factorCatalogue';
import type {DefaultParamsMap, Factor} from '../factors';
import {getIndicatorNameStr, isNoIndicatorid} from '../indicatorNames';
import {fixedPricesOf, type ParamSet} from '../params/descriptors';
import type {ParamsHandle} from '../params/MultiIndicatorParams';
import {ParamsForm, type RefusedTexts} from '../params/ParamsForm';
import {
  showIndicatorMultiRightValue,
  showIndicatorRightValue,
  showIndicatorRightValueEx,
  type RightValueChoice,
} from '../rightValueChoosers';
import {OpenQuestion, type Answer} from '../OpenQuestion';
import {choicesIn} from '../shownFigures';
import {DelaySlot} from '../useSignalTools';
import {newRow, withComparison, withJoiner, withoutRow, withRow, type Condition} from './conditionChanges';
import type {EditorInputs} from './editorInputs';
import {isSameJson, keptLimits, nameOfRow, ParameterSets, type OwnParams} from './ParameterSets';

const SCENES = {
  [OpenCloseType.OPEN]: {
    hookName: 'enterParams',
    title: 'entry_conditions',
    whenEmpty: 'errorcode.20219',
    joiner: ROW_PERMISSION_RELATION.AND,
    removalPause: 200,
  },
  [OpenCloseType.CLOSE]: {
    hookName: 'exitParams',
    title: 'exit_conditions',
    whenEmpty: 'errorcode.20220',
    joiner: ROW_PERMISSION_RELATION.OR,
    removalPause: 500,
  },
  [OpenCloseType.GLOBAL]: {
    hookName: 'enterParams',
    title: 'backtest_order_letter',
    whenEmpty: 'signal_must_one',
    joiner: ROW_PERMISSION_RELATION.AND,
    removalPause: 200,
  },
} as const;

const SUGGESTION_DELAY = 100;
const MARKS_DELAY = 1500;

const conditionOf = ({tree, details}: EditorInputs): Condition => ({tree: tree ?? {}, details: details ?? {}});

/** An entry or exit condition while it is edited: its rows, their parameters, and the selected row. */
export class ConditionEditor extends Watched {
  readonly scene: (typeof SCENES)[keyof typeof SCENES];
  condition: Condition;
  rows: ConditionRow[];
  /** -1 without rows. */
  selectedIndex: number;
  readonly sets: ParameterSets;
  /** The set that the parameter view shows. The view's own edits don't change it, as that would replace typed text. */
  shownSet: ParamSet | undefined;
  view: ParamsHandle | null = null;

  isEdited = false;
  private isOpen = true;
  private adopts = false;
  /** The condition that is adopted is the one that the form opens with. */
  private isOpening = false;
  private newestRequest = 0;
  /** The parameters of the running robot that is changed. */
  private readonly running: ParamsMap;
  private readonly delisted = new Set<SignalValueId>();
  private isRemoving = false;
  /** Refused texts of rows that aren't selected any more, until the row gets another set. */
  private readonly refused = new WeakMap<ParamSet, RefusedTexts>();
  private readonly naming = new DelaySlot();
  private readonly notice = new DelaySlot();
  private readonly question = new OpenQuestion();
  private readonly marks = new DelaySlot();
  private readonly removal = new DelaySlot();
  /** The pairs that the fixed prices among the parameters are for. */
  private pricedFor: string | undefined;
  /** Rows that have changed, or are new, and wait for their suggestions: with the request for them, once it is out. */
  private readonly waiting = new Map<SignalValueId, number | undefined>();
  /** What answers have changed in a row that wasn't selected, or under a list that covered the form. */
  readonly unread = new Unread<ParamsMap, SignalValueId>(
    (before, now) => this.ids.filter((id) => !this.isSameChoice(id, before[id], now[id])),
    (id) => id === this.selectedRow?.leftValue.id,
  );

  constructor(
    private inputs: EditorInputs,
    private defaults: DefaultParamsMap,
  ) {
    super();
    this.scene = SCENES[inputs.scene];
    this.condition = conditionOf(inputs);
    this.rows = parseIndicatorArr(inputs.tree);
    this.selectedIndex = inputs.selected && this.rows[inputs.selected] ? inputs.selected : 0;
    this.sets = new ParameterSets(defaults, inputs.own);
    this.pricedFor = inputs.pricedFor ?? inputs.symbols?.join();
    this.sets.take(inputs.currIndicatorSignal);
    this.sets.fillMissing(this.ids, inputs.remembered);
    this.shownSet = this.selectedSet;
    this.running = inputs.windowType === StrategyWindowType.EDIT ? this.sets.map : {};
  }

  /** Returns the function that closes the editor and stops its timers. */
  open(): () => void {
    this.isOpen = true;
    this.notify();
    return () => {
      this.isOpen = this.isRemoving = false;
      for (const slot of [this.naming, this.notice, this.marks, this.removal]) slot.clear();
      this.question.hold();
    };
  }

  /** Takes over what the screen hands in at each drawing. */
  follow(inputs: EditorInputs, defaults: DefaultParamsMap): void {
    const before = this.inputs;
    const {params} = this;
    this.inputs = inputs;
    this.changeSets(() => this.sets.take(inputs.currIndicatorSignal));
    if (defaults !== this.defaults) {
      this.defaults = defaults;
      this.sets.setDefaults(defaults);
      this.sets.fillMissing(this.ids, inputs.remembered);
      this.show();
    }
    // Only the catalogue tells which parameters are prices.
    if (this.hasOldPrices && !filterDataEmpty(defaults)) {
      this.pricedFor = inputs.symbols?.join();
      this.changeSets(() => this.sets.emptyPrices());
      this.notify();
    }
    if (this.adopts && ![before.tree, this.condition.tree].some((tree) => isSameJson(tree, inputs.tree))) {
      this.adopts = false;
      this.setCondition(conditionOf(inputs));
      if (this.isOpening) this.unread.forget();
      else this.unread.note(params, this.sets.map);
    }
    for (const id of inputs.delistedIndIds ?? []) if (this.ids.includes(id)) this.delisted.add(id);
    if (!this.isRemoving) this.removeDelisted();
  }

  private get hasOldPrices(): boolean {
    return this.pricedFor !== this.inputs.symbols?.join();
  }

  /** Lets the screen's next new tree replace the editor's. A waiting report would make it hand the old one back. */
  resetEntryFactorIds = (isOpening = false): void => {
    this.adopts = true;
    this.isOpening = isOpening;
    this.notice.clear();
    this.sets.told();
  };

  private get ids(): SignalValueId[] {
    return this.rows.map(({leftValue}) => leftValue.id);
  }

  get selectedRow(): ConditionRow | undefined {
    return this.rows[this.selectedIndex];
  }

  /** What people have set among them. */
  get own(): OwnParams {
    return this.sets.ownOf(this.ids);
  }

  private get selectedSet(): ParamSet | undefined {
    return this.sets.map[this.selectedRow?.leftValue.id ?? ''];
  }

  get params(): ParamsMap {
    return this.sets.of(this.ids);
  }

  get expression(): string {
    const {tree, details} = this.condition;
    return parseLogicConditionEx(tree, details, this.inputs.scene !== OpenCloseType.CLOSE);
  }

  /** A running robot keeps the parameters that it has, wherever their ranges and rules have gone since. */
  hasOwnSet = (id: SignalValueId): boolean =>
    this.running[id] !== undefined && this.isSameChoice(id, this.running[id], this.sets.map[id]);

  private isSameChoice(id: SignalValueId, one: ParamSet | undefined, other: ParamSet | undefined): boolean {
    return choicesIn(id, one, this.defaults) === choicesIn(id, other, this.defaults);
  }

  /** The rows with parameters that nobody can have read, as they have changed out of sight. */
  get unseen(): SignalValueId[] {
    return this.unread.keys(this.sets.map);
  }

  /** Selects the row with the wrong value; its parameter view names the value once it is drawn. */
  inValid = (): boolean => {
    if (this.rows.length === 0) {
      Toast.show(LANAGER_STR(this.scene.whenEmpty));
      return true;
    }
    const priced = this.ids.findIndex((id) => this.refusesPrice(id));
    if (priced >= 0) {
      this.select(priced);
      return true;
    }
    const {view, selectedRow} = this;
    const isKept = !view?.refused.size && selectedRow !== undefined && this.hasOwnSet(selectedRow.leftValue.id);
    if (this.awaitsCatalogue() || (!isKept && view?.inValid())) return true;
    const wrong = this.rows.findIndex((row) => row !== this.selectedRow && this.holdsWrongValue(row));
    if (wrong < 0) return false;
    this.select(wrong);
    this.naming.run(() => this.view?.inValid(), 0);
    return true;
  };

  /** Without the catalogue a new row has no parameters to send. The screen's request for it may have failed. */
  private awaitsCatalogue(): boolean {
    const lacksSet = ({leftValue}: ConditionRow) => !this.sets.map[leftValue.id] || this.hasOldPrices;
    const bare = filterDataEmpty(this.defaults) && this.rows.find(lacksSet);
    if (!bare) return false;
    get_online_factor_list();
    Toast.show(LANAGER_STR('trade_bot_parameters_missing', getIndicatorNameStr(bare.leftValue.value)));
    return true;
  }

  /** No price suits several coins: the positions of some would open or close at once. */
  private refusesPrice(id: SignalValueId): boolean {
    const isShared = (this.inputs.symbols?.length ?? 0) > 1;
    const isRefused = isShared && fixedPricesOf(this.defaults, nameOfRow(id)).length > 0;
    if (isRefused) Toast.show(LANAGER_STR('signal_price_one_pair'));
    return isRefused;
  }

  private holdsWrongValue({leftValue: {id, value}}: ConditionRow): boolean {
    if (!this.refusedTextsOf(id)?.size && this.hasOwnSet(id)) return false;
    const {windowType, isFollow, isHideParams, isRead, selectedSymbolInfo} = this.inputs;
    const {wrongParam} = new ParamsForm({
      ...{windowType, isFollow, isHideParams, isRead, selectedSymbolInfo},
      indicatorName: nameOfRow(id) ?? '',
      indicatorID: Number(value),
      defaultParams: this.defaults,
      info: this.sets.map[id],
      refusedTexts: this.refusedTextsOf(id),
      openClose: this.paramsScene,
      isRefresh: true,
    });
    return wrongParam !== undefined;
  }

  refusedTextsOf(id: SignalValueId): RefusedTexts | undefined {
    const set = this.sets.map[id];
    return set && this.refused.get(set);
  }

  private notify(): void {
    if (!this.isOpen) return;
    this.notice.run(() => {
      this.sets.told();
      this.inputs.onChange?.();
    }, 0);
  }

  /** Has the parameter view load the selected row's set. */
  private show(): void {
    this.shownSet = this.selectedSet && {...this.selectedSet};
    this.unread.look();
    this.changed();
  }

  private changeSets(change: () => void): void {
    const {selectedSet} = this;
    const {map} = this.sets;
    change();
    if (this.sets.map !== map) this.unread.note(map, this.sets.map);
    if (this.selectedSet !== selectedSet) this.show();
  }

  /** A change that the person makes. */
  private change(condition: Condition, select?: SignalValueId): void {
    this.isEdited = true;
    this.setCondition(condition, select);
  }

  private setCondition(condition: Condition, select?: SignalValueId): void {
    if (!this.isOpen || condition === this.condition) return;
    const before = this.selectedRow?.leftValue.id;
    this.condition = condition;
    this.rows = parseIndicatorArr(condition.tree);
    this.selectedIndex = select
      ? this.ids.indexOf(select)
      : Math.min(Math.max(this.selectedIndex, 0), this.rows.length - 1);
    this.sets.fillMissing(this.ids, this.inputs.remembered);
    if (this.selectedRow?.leftValue.id === before) this.changed();
    else this.show();
    this.notify();
  }

  get isGlobal(): boolean {
    return this.inputs.scene === OpenCloseType.GLOBAL;
  }

  /** The scene whose parameters the indicators have here. */
  get paramsScene(): OpenCloseType {
    return this.isGlobal ? OpenCloseType.OPEN : this.inputs.scene;
  }

  /** Whether the condition may be changed; else the person is told why not. */
  mayEdit = (): boolean => {
    const isOff = this.isGlobal && this.inputs.isRead;
    if (this.inputs.isFollow) Toast.show(LANAGER_STR('follow_bot_noedit'));
    else if (isOff) Toast.show(LANAGER_STR('signal_signal_none'));
    return !this.inputs.isFollow && !isOff;
  };

  private get isFull(): boolean {
    return !this.isGlobal && this.rows.length >= MAX_COUNT_INDICATORID;
  }

  SetSelectedIndex = (index: number): void => {
    if (index === this.selectedIndex) return;
    this.selectedIndex = index;
    this.show();
  };

  select = (index: number): void => {
    if (index === this.selectedIndex) return;
    this.SetSelectedIndex(index);
    this.notify();
    this.inputs.onSelect?.();
  };

  add = (): void => {
    if (!this.mayEdit()) return;
    if (this.isFull) return void Toast.show(LANAGER_STR('signal_max_count'));
    rootNavigate('IndicatorMenuPanel', {
      openClose: this.inputs.scene,
      title: LANAGER_STR(this.scene.title),
      factorIds: this.inputs.scene === OpenCloseType.CLOSE ? this.rows : undefined,
      setParams: (factor) => this.addFactor(factor),
    });
  };

  private addFactor(factor: Pick<Factor, 'signal_id' | 'des'>): void {
    if (!this.isOpen || this.isFull) return;
    const row = newRow(factor, this.rows);
    if (this.refusesPrice(row.leftValue.id)) return;
    this.sets.start(row.leftValue.id, this.inputs.remembered);
    // A global condition has one indicator, and each pick takes the place of what was there.
    const before = this.isGlobal ? {tree: {}, details: {}} : this.condition;
    this.change(withRow(before, row, this.scene.joiner), row.leftValue.id);
    this.waiting.set(row.leftValue.id, undefined);
    this.question.put(this.askForRows, SUGGESTION_DELAY);
  }

  deleteSelected = (): void => {
    if (!this.mayEdit() || !this.selectedRow) return;
    this.isEdited = true;
    this.delete(this.selectedRow.leftValue.id);
  };

  private delete(id: SignalValueId): void {
    this.sets.remove(id);
    this.waiting.delete(id);
    this.setCondition(
      withoutRow(this.condition, id),
      this.ids.findLast((other) => other !== id),
    );
  }

  private removeDelisted(): void {
    const [id] = this.delisted;
    this.isRemoving = id !== undefined;
    if (id === undefined) return;
    this.delisted.delete(id);
    if (this.ids.includes(id)) this.delete(id);
    this.removal.run(() => this.removeDelisted(), this.scene.removalPause);
  }

  /** A tap on the AND or OR at this place among the chips. */
  changeJoiner = (place: number): void => {
    if (!this.isGlobal && !this.mayEdit()) return;
    const tokens = parseCondition2(this.condition.tree);
    const {id, value} = tokens[place]!.leftValue;
    const current = REVER_ROW_PERMISSION_RELATION_TEXT[value]!;
    if (this.rows.length <= 2) {
      return showConditionOp(current, (type) => this.change(withJoiner(this.condition, id, type)));
    }
    const joiner = getLogicSymbolLeftRightValue(place, tokens);
    showMultiContitionOp(current, joiner, (choice) => {
      const tree = updateIndicatoContition(this.condition.tree, joiner, choice);
      if (tree) this.change({...this.condition, tree});
    });
  };

  /** Only entries on a futures pair have sides to choose from; the others need a second indicator. */
  canCompare({scene, symbolKind}: EditorInputs): boolean {
    if (scene === OpenCloseType.OPEN) return symbolKind !== TRADE_TYPE.SPOT || this.rows.length > 1;
    return this.rows.filter(({leftValue}) => !isNoIndicatorid(leftValue.value)).length > 1;
  }

  changeComparison = (): void => {
    const row = this.selectedRow;
    if (!this.mayEdit() || !row || !this.canCompare(this.inputs)) return;
    const {scene, symbolKind} = this.inputs;
    const {id} = row.leftValue;
    const rows = uniqueSignalChildID(this.rows);
    const apply = (choices: RightValueChoice[]) => this.change(withComparison(this.condition, id, choices));
    if (scene === OpenCloseType.CLOSE || symbolKind === TRADE_TYPE.SPOT) {
      showIndicatorRightValueEx(row, rows, scene, apply);
    } else if (rows.length > 1) {
      showIndicatorMultiRightValue(row, rows, this.condition.details[id], scene, (kind, choices) => {
        this.marks.clear();
        if (kind === 'change') this.marks.run(() => apply(choices), MARKS_DELAY);
        else apply(choices);
      });
    } else {
      const {tree, details} = this.condition;
      if (details[id]?.length) this.change({tree, details: {...details, [id]: []}});
      showIndicatorRightValue(row, rows, (choice) => apply([choice]));
    }
  };

  /** The parameter view of this row came on the screen, or leaves it. */
  holdView(id: SignalValueId, view: ParamsHandle | null): void {
    const set = this.sets.map[id];
    if (!view && this.view && set) this.refused.set(set, new Map(this.view.refused));
    this.view = view;
  }

  /** The parameter view of this row reports an edit. */
  edit(id: SignalValueId, set: ParamSet, name?: string): void {
    if (!this.ids.includes(id)) return;
    this.isEdited = true;
    this.sets.edit(id, set, name);
    this.notify();
  }

  /** Like that of the sets. A row with a refused text stays as it is, or the text would be gone unseen. */
  guardEdits = (resets: readonly SignalValueId[] = []): ((suggested: ParamsMap) => ParamsMap) => {
    const unedited = this.sets.guardEdits(resets);
    const isRefused = (id: SignalValueId) =>
      !resets.includes(id) &&
      Boolean((id === this.selectedRow?.leftValue.id ? this.view?.refused : this.refusedTextsOf(id))?.size);
    return (suggested) =>
      Object.fromEntries(
        Object.entries(unedited(suggested)).map(([id, set]) => [id, (isRefused(id) && this.sets.map[id]) || set]),
      );
  };

  /** Asks for suggestions after a change in this row, or for a new one. The other rows stay as they are. */
  __aiParameters = async (id: SignalValueId): Promise<void> => {
    if (!this.isOpen) return;
    this.waiting.set(id, undefined);
    await this.question.send(this.askForRows);
  };

  /** The pair or the timeframe has changed: asks anew for the percentages that the service works out. */
  askForPercentages = (): void => {
    const isWorkedOut = (id: SignalValueId) =>
      this.defaults[nameOfRow(id) ?? '']?.range?.some(({type}) => type === 'complexpercent');
    for (const id of this.ids) if (isWorkedOut(id)) this.waiting.set(id, undefined);
    void this.question.send(this.askForRows);
  };

  private readonly askForRows = async (): Promise<Answer> => {
    const {scene, windowType, isFollow, aiParameters} = this.inputs;
    if (!aiParameters || this.waiting.size === 0) return true;
    const request = ++this.newestRequest;
    for (const id of this.waiting.keys()) this.waiting.set(id, request);
    const unedited = this.guardEdits();
    const keepsExits = scene === OpenCloseType.CLOSE && (windowType === StrategyWindowType.EDIT || Boolean(isFollow));
    let isAnswered = false;
    const answer = await aiParameters((data) => {
      if (request !== this.newestRequest) return;
      isAnswered = true;
      const suggested = Object.entries(data?.[this.scene.hookName] ?? {});
      const wanted = Object.fromEntries(suggested.filter(([row]) => this.waiting.get(row) === request));
      // A row that was added since has a question of its own.
      for (const [id, asked] of this.waiting) if (asked === request) this.waiting.delete(id);
      const limits = keepsExits ? keptLimits(this.sets.map, wanted) : {};
      this.changeSets(() => this.sets.suggest(unedited({...wanted, ...limits})));
      this.notify();
    });
    if (isAnswered) return true;
    return answer === false ? false : undefined;
  };

  /** Has a finished edit ask at once. Gives the question for suggestions, which may be open then. */
  endEdit = (): OpenQuestion => {
    this.view?.askNow();
    return this.question;
  };

  handleParameters = (done?: () => void): void => this.view?.handleResetParameters(done);

  __resetParameters = (name: string, done: () => void): void => {
    if (!this.selectedRow || this.selectedSet?.des !== name) return;
    const {id} = this.selectedRow.leftValue;
    // An answer that is still on its way was made for the old values.
    this.newestRequest += 1;
    this.waiting.delete(id);
    this.view?.clearValid();
    this.inputs.resetParameters?.(this.scene.hookName, {[id]: this.sets.usualSet(id)}, done);
  };
}

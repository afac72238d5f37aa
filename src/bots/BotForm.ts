import {optionalText, twoDecimalsText} from '../core/helpers/amounts';
import {div, mul} from '../core/helpers/decimals';
import {NIM_COMMONMANAGER} from '../core/registry';
import type {BotFormRoute} from '../core/routeParams';
import {SMART_TYPE, StrategyGainLostType, StrategyWindowType} from '../core/tables/enums';
import {LANAGER_STR} from '../i18n/lookup';
import type {TextKey} from '../i18n/textKey';
import {cloneDataParams} from '../model/cloneDataParams';
import {VOBotStrategy} from '../model/VOBotStrategy';
import type {VORobots} from '../model/VORobots';
import {VOStrategy} from '../model/VOStrategy';
import type {ScreenNavigation} from '../ui/navigationTypes';
import {Toast} from '../ui/Toast';
import {commaTip} from '../ui/typedComma';
import {Watched} from '../ui/Watched';
import type {FirstOrders} from './batch/FirstOrders';
import type {Check} from './checks';
import {Edits} from './Edits';
import type {Repeat} from './Edits';
import {means} from './fieldMeanings';
import {NumberField} from './NumberField';
import type {FieldOwner, FieldRule} from './NumberField';
import {copyOf, copyValue, overlaps, setValue, valueAt} from './recordKeys';
import type {RecordKey, RecordPart, RecordValues} from './recordKeys';

export type FormNavigation = Pick<ScreenNavigation<BotFormRoute>, 'getParam' | 'goBack' | 'popToTop' | 'isFocused'> & {
  /** For a form without a screen, which shows nothing: hears in its place why the form refuses. */
  refused?: (reason: string) => void;
};

type Limit = [value: number, type: number];

/** The record that a form edits, how the form was opened, and what its user has changed. */
export abstract class BotForm extends Watched implements FieldOwner {
  /** The form's own copy of the record that the screen was opened with. */
  readonly record: VOStrategy;
  readonly windowType: StrategyWindowType;
  /** One form that launches a bot for each of its coins. */
  readonly isBatch: boolean;
  /** The running bot of an edit. */
  readonly robot: VORobots | undefined;
  /** The catalogue entry of a batch. */
  readonly botStrategy: VOBotStrategy | undefined;

  /** The coin's latest price. Each form keeps its own, as a shared model holds that of the form answered last. */
  price = 0;
  /** What the user has committed: the body of every further question. A new coin empties it. */
  editParams: RecordPart = {};

  gainType: number = StrategyGainLostType.LIMIT;
  lostType: number = StrategyGainLostType.LIMIT;
  /** What stood there in the types that were left for another one. */
  protected readonly leftGains = new Map<number, number>();
  protected readonly leftLosses = new Map<number, number>();
  /** The limit that held when the type was chosen: it goes on as long as the new type has no value. */
  protected oldGain: Limit | undefined;
  protected oldLoss: Limit | undefined;
  /** Take-profit and stop-loss, as a price, an amount or a percentage: `gainType` and `lostType` say which. */
  readonly gain: NumberField;
  readonly lost: NumberField;

  /** What a launch for several coins starts, where one request names the amount for all of them. */
  protected readonly firstOrders: FirstOrders | undefined;

  faulty: NumberField | undefined;
  protected fields: NumberField[] = [];
  /** What the person has set. */
  protected readonly edits = new Edits((key) => this.readingOf(key));
  /** What the fields' `ask` rules have begun and not yet ended. */
  protected readonly asks = new Set<Promise<unknown>>();
  /** The edit in progress: its field, and what puts the form back as it stood before. */
  private draft: {field: NumberField; undo: () => void} | undefined;
  /** How many coins one bot needs. */
  protected readonly leastCoins: number = 1;

  constructor(protected readonly navigation: FormNavigation) {
    super();
    this.record = recordOf(navigation.getParam('info'));
    this.windowType = navigation.getParam('type', StrategyWindowType.NEW);
    this.isBatch = Boolean(navigation.getParam('isBatch'));
    const detail = navigation.getParam('detailInfo');
    this.robot = detail instanceof VOBotStrategy ? undefined : detail;
    this.botStrategy = navigation.getParam('botStrategy');
    this.gain = this.field({
      keys: ['gainLimit', 'gainPrice', 'gainPrice2'],
      optional: true,
      isLocal: true,
      most: () => this.mostFor(this.gainType),
      read: (record) => twoDecimalsText(record.getGainValueType(this.gainType)),
      write: (record, value) => {
        const limit: Limit = value > 0 || !this.oldGain ? [value, this.gainType] : this.oldGain;
        NIM_COMMONMANAGER.gainLimitChange(...limit, record);
      },
    });
    this.lost = this.field({
      keys: ['lostLimit', 'lostPrice', 'lostPrice2'],
      optional: true,
      isLocal: true,
      most: () => this.mostFor(this.lostType),
      read: (record) => twoDecimalsText(record.getLostValueType(this.lostType)),
      write: (record, value) => {
        const limit: Limit = value > 0 || !this.oldLoss ? [value, this.lostType] : this.oldLoss;
        NIM_COMMONMANAGER.lostLimitChange(...limit, record);
      },
    });
  }

  // A form without a screen: a change of several bots uses each bot's own one

  get isUnseen(): boolean {
    return this.navigation.refused !== undefined;
  }

  /** Says in passing why something isn't done. */
  readonly tell = (text: string): void => {
    if (this.navigation.refused) this.navigation.refused(text);
    else Toast.show(text);
  };

  /** The first broken check says why, and takes the focus to its field. */
  allHold(checks: Check[]): boolean {
    const broken = checks.find((check) => check.fails() && !this.isGranted(check));
    if (broken) this.tell(commaTip(broken.focus?.text) || LANAGER_STR(...broken.text()));
    broken?.focus?.focus();
    return !broken;
  }

  /** Whether a broken check doesn't count. */
  protected isGranted(_check: Pick<Check, 'focus' | 'of' | 'isRange'>): boolean {
    return false;
  }

  /** A model that all forms share. An unseen form writes into a layer of its own, and disturbs no open one. */
  protected shared<Model extends object>(model: Model): Model {
    return this.isUnseen ? (Object.create(model) as Model) : model;
  }

  // Reading

  get symbolKey(): string {
    return this.record.symbols.join();
  }

  /** The coins, without "USDT". */
  get coins(): string[] {
    return this.record.symbols.map((symbol) => symbol.replace('USDT', ''));
  }

  /** The coin or the pair of one bot: "BTC/ETH". */
  get coinNames(): string {
    return this.coins.slice(0, this.leastCoins).join('/');
  }

  /** The first coin. */
  get symbolName(): string {
    return this.coins[0] ?? '';
  }

  /** The coins that a launch is for. */
  get openSymbols(): string[] {
    return this.record.symbols;
  }

  /** What the bots of all these coins hold at most, in USDT. */
  get needOfAll(): number {
    return this.firstOrders?.needOfAll ?? mul(this.record.USDTLimit, this.openSymbols.length);
  }

  /** What they need of the balance: on futures their margin. */
  get marginOfAll(): number {
    const {isSpot, leverage} = this.record;
    return isSpot ? this.needOfAll : div(this.needOfAll, leverage);
  }

  /** The coins that start with more than was typed. */
  get raised(): string {
    return this.firstOrders?.raised ?? '';
  }

  protected get hasCoins(): boolean {
    return this.coins.filter(Boolean).length >= this.leastCoins;
  }

  get isAI(): boolean {
    return this.record.smart === SMART_TYPE.AI;
  }

  /** A copy of another user's bot: its parameters stay as they are. */
  get isFollow(): boolean {
    return this.record.followId > 0 || this.windowType === StrategyWindowType.FOLLOW;
  }

  /** Whoever launches the bot would follow its leader; the copies of a package follow nobody. */
  get hasFollowTerms(): boolean {
    return this.isFollow && !this.navigation.getParam('isPackage');
  }

  /** The copied bot's owner keeps the parameters private. */
  get isHideParams(): boolean {
    return this.isFollow && this.record.display === 2;
  }

  /** What stands in place of a private parameter. */
  get cover(): string | undefined {
    return this.isHideParams ? LANAGER_STR('follow_param_unpublic') : undefined;
  }

  get isEdit(): boolean {
    return this.windowType === StrategyWindowType.EDIT;
  }

  get isRelease(): boolean {
    return this.windowType === StrategyWindowType.RELEASE;
  }

  /** Why a parameter that the service or a copied bot sets can't be edited: the key of a text, or nothing. */
  get lock(): TextKey | undefined {
    if (this.isFollow) return 'follow_bot_noedit';
    return this.isAI ? 'trade_bot_ai_noedit' : undefined;
  }

  // Fields

  /** Adds a number input to the form. */
  protected field(rule: FieldRule): NumberField {
    const field = new NumberField(this, rule);
    this.fields.push(field);
    return field;
  }

  /** Takes away the input of a row that goes: a text that it refused must not hold up a launch. */
  protected dropField(field: NumberField): void {
    this.keepDraft();
    this.fields = this.fields.filter((other) => other !== field);
  }

  allowsNearer(_field: NumberField): boolean {
    return false;
  }

  begin(field: NumberField): void {
    this.beforeEdit();
    this.draft = {field, undo: this.remember()};
  }

  takeBack(field: NumberField): boolean {
    if (this.draft?.field !== field) return false;
    this.draft.undo();
    return true;
  }

  /** Call it at the end of an edit, and for all that changes the form by itself. */
  keepDraft(): void {
    this.draft = undefined;
  }

  /** Takes the edit in progress back for a while. What it gives types its text again. */
  protected setDraftAside(): () => void {
    const field = this.draft?.field;
    if (!field?.isPending) return () => {};
    const {text} = field;
    this.takeBack(field);
    return () => field.type(text);
  }

  /** Gives what puts the form back as it stands now. A family adds what its formulas change beside the record. */
  protected remember(): () => void {
    const {record, gainType, lostType} = this;
    const [own, editParams] = [record.cloneTo(), cloneDataParams(this.editParams)];
    const undoes = [this.edits, ...this.fields].map((part) => part.remember());
    return () => {
      // An edit in progress is taken back at each letter, and the next one changes what stands here then.
      Object.assign(record, own.cloneTo());
      Object.assign(this, {gainType, lostType});
      this.editParams = cloneDataParams(editParams);
      for (const undo of undoes) undo();
    };
  }

  /** Call it before the first change of each edit. */
  beforeEdit(): void {}

  /** Runs at the end of each edit, before its question goes out. True if it has put back what was edited before. */
  editEnded(): boolean {
    return false;
  }

  /** The fields whose text the record hasn't taken. */
  protected get unstoredFields(): NumberField[] {
    return this.fields.filter(({isStored}) => !isStored);
  }

  /** What a field reads: the number in its input, where that isn't the record's own, or a text that isn't stored. */
  protected readingOf(key: RecordKey, record = this.record): unknown {
    const unstored = this.unstoredFields.filter(({rule}) => rule.keys.some((each) => each === key));
    if (record === this.record && unstored.length > 0) {
      return [valueAt(record, key), ...unstored.map(({text}) => text)].join(' ');
    }
    const input = means(key, 'shownOtherwise') && this.fields.find(({rule}) => rule.keys.some((each) => each === key));
    const value = copyOf(valueAt(record, key));
    if (!input) return value;
    const shown = record === this.record ? input.value : input.valueIn(record);
    return Array.isArray(value) && key !== 'qtys' ? [shown, ...value.slice(1)] : shown;
  }

  edited(keys: RecordKey[], isKept: boolean, repeat?: Repeat): void {
    if (keys !== this.draft?.field.rule.keys) this.keepDraft();
    this.edits.note(keys, repeat);
    if (isKept) for (const key of keys) this.keepEdit(key);
    this.afterEdit();
  }

  derived(keys: RecordKey[]): void {
    this.edits.follow(keys);
    for (const key of keys) this.renewEdit(key);
  }

  waitFor(work: Promise<unknown>): void {
    const ended: Promise<unknown> = work.finally(() => this.asks.delete(ended));
    this.asks.add(ended);
  }

  /** Whether the field was edited after the given count of edits, or holds a text that isn't committed yet or was refused. */
  protected isEditedSince(key: RecordKey, edits: number): boolean {
    const isOwn = ({isPending, isRefused, rule}: NumberField) =>
      (isPending || isRefused) && rule.keys.some((typed) => overlaps(typed, key));
    return this.edits.isSince(key, edits) || this.fields.some(isOwn);
  }

  /** Runs after each edit and each answer, to drop what held only for the parameters before. */
  protected afterEdit(): void {}

  /**
   * Changes the record by a choice, a switch or a slider, and keeps it as an edit. `follow` does what follows from it:
   * formulas and the question. Whoever chooses what the record has already has changed nothing.
   */
  change(values: Partial<RecordValues>, follow?: () => unknown): void {
    const keys = Object.keys(values) as RecordKey[];
    if (keys.some((key) => !Object.is(values[key], valueAt(this.record, key)))) this.carryOut(values, follow);
    else this.chosenAgain();
  }

  /** What was chosen stands there already. */
  protected chosenAgain(): void {}

  private carryOut(values: Partial<RecordValues>, follow?: () => unknown): void {
    this.beforeEdit();
    const keys = Object.keys(values) as RecordKey[];
    for (const key of keys) setValue(this.record, key, copyOf(values[key]));
    this.edited(keys, true, {source: keys.join(), again: () => this.carryOut(values, follow)});
    if (!this.editEnded()) follow?.();
    this.changed();
  }

  /** Puts the record's value into `editParams`. */
  protected keepEdit(key: RecordKey): void {
    copyValue(this.record, this.editParams, key);
  }

  /** The same, if `editParams` has a value for the key already. */
  protected renewEdit(key: RecordKey): void {
    if (valueAt(this.editParams, key) !== undefined) this.keepEdit(key);
  }

  /** The largest price of the coin that makes sense in an input; 0 while its latest one isn't known. */
  get mostPrice(): number {
    return mul(this.price, 10);
  }

  /** The same for a take-profit or a stop-loss of that type. A percentage never goes into the thousands. */
  private mostFor(type: number): number {
    if (type === StrategyGainLostType.PRICE2) return this.mostPrice;
    return type === StrategyGainLostType.LIMIT ? this.record.USDTLimit : 0;
  }

  /** Shows the limits in the types in which the record has them. */
  protected showOwnLimits(): void {
    this.gainType = this.record.gainLimitType;
    this.lostType = this.record.lostLimitType;
    this.leftGains.clear();
    this.leftLosses.clear();
    this.oldGain = this.oldLoss = undefined;
  }

  /** The type of the limit that holds: the chosen one, unless only another one has a value. */
  get heldGainType(): number {
    const {gainLimitType: type} = this.record;
    return this.record.getGainValueType(type) > 0 ? type : this.gainType;
  }

  get heldLossType(): number {
    const {lostLimitType: type} = this.record;
    return this.record.getLostValueType(type) > 0 ? type : this.lostType;
  }

  /**
   * The take-profit by price, by amount or in percent. Whoever has just looked at another type finds his value again, and
   * until the new type has one, the old limit holds.
   */
  chooseGainType(type: number): void {
    if (type === this.gainType) return;
    this.beforeEdit();
    const {record, leftGains, heldGainType: held} = this;
    leftGains.set(this.gainType, record.getGainValueType(this.gainType));
    this.gainType = type;
    const value = record.getGainValueType(type) || (leftGains.get(type) ?? 0);
    this.oldGain = value > 0 ? undefined : [record.getGainValueType(held), held];
    this.showLimit(this.gain, value);
  }

  chooseLostType(type: number): void {
    if (type === this.lostType) return;
    this.beforeEdit();
    const {record, leftLosses, heldLossType: held} = this;
    leftLosses.set(this.lostType, record.getLostValueType(this.lostType));
    this.lostType = type;
    const value = record.getLostValueType(type) || (leftLosses.get(type) ?? 0);
    this.oldLoss = value > 0 ? undefined : [record.getLostValueType(held), held];
    this.showLimit(this.lost, value);
  }

  private showLimit(field: NumberField, value: number): void {
    field.rule.write!(this.record, value);
    this.edited(field.rule.keys, false);
    field.reset(optionalText(value));
    this.changed();
  }
}

/** The form's own record: what the user types must not reach the bot or the list that it came from. */
function recordOf(info: unknown): VOStrategy {
  if (info instanceof VOStrategy) return info.cloneTo();
  const record = new VOStrategy();
  if (info) record.clone(info);
  return record;
}

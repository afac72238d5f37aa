import {numberText, parseAmount, rangeText} from '../core/helpers/amounts';
import {add} from '../core/helpers/decimals';
import {checkInvalidVal} from '../core/helpers/utils';
import {hasSameEntries} from '../model/strategyChanges';
import type {Range} from '../model/strategyConfig';
import type {VOStrategy} from '../model/VOStrategy';
import type {TextInputHandle} from '../ui/TextInput';
import {mostBeside} from '../ui/typedComma';
import {isNearer} from './checks';
import type {Purpose} from './checks';
import type {Repeat} from './Edits';
import {copyOf, setValue, valueAt, withFirst} from './recordKeys';
import type {NumberKey, RecordKey} from './recordKeys';

export interface FieldRule {
  /**
   * The record's fields that the input stands for, such as "usdt" or "trend.fastPeriod". Of a list, such as "multiply",
   * it shows the first entry, and changes that with all that are the same. An answer leaves them alone while they hold a
   * newer edit.
   */
  keys: NumberKey[];
  /**
   * The allowed range, read at each use: answers move it. Both bounds are allowed. Nothing out of it is launched, saved
   * or tested, whether or not the family has a check of its own.
   */
  range?: () => Range;
  /** Other fields on which the range or the bound hangs: a change of theirs has the value judged anew. */
  judgedBy?: readonly RecordKey[];
  /** In place of a range, one bound that isn't allowed itself: `['>', 0]` is shown as ">0". Read at each use. */
  bound?: () => [sign: '>' | '<', bound: number];
  /** What is sent although it lies out of the range, which then only advises. The field says why. */
  alsoAllows?: (value: number, purpose: Purpose, range: Range) => boolean;
  /** What people are told of the range, where that isn't its two bounds. */
  hint?: () => string;
  /** The largest number that makes sense, where no range tells it. */
  most?: () => number;
  /** No decimals. */
  whole?: boolean;
  /** What the number is measured in, where people choose it: typed for another unit, it isn't typed anew for this one. */
  unit?: () => unknown;
  /**
   * How many decimals can be typed, read at each use; nothing for any number of them. 0 is the same as `whole`. They may
   * hang on what is being typed.
   */
  decimals?: (typed?: string) => number | undefined;
  /** The text of the record's value; without it, the first key's number in its shortest form. */
  read?: (record: VOStrategy) => string;
  /** Stores a number in the record; without it, under the first key. */
  write?: (record: VOStrategy, value: number) => void;
  /** The record keeps its last value in place of what is out of range, or emptied without being `optional`. */
  inRangeOnly?: boolean;
  /** The record keeps its last value when the field is emptied. */
  keepsIfEmpty?: boolean;
  /** Minus or plus at a bound marks the field as wrong, where else it only shows the range. */
  marksBound?: boolean;
  /** May be left empty, which stands for 0. */
  optional?: boolean;
  /** Marked as wrong when it is empty and 0 isn't in range. */
  required?: boolean;
  /** Marked as wrong also when it is empty, or nobody has typed it. Read at each use. */
  marksAlways?: () => boolean;
  /** The formulas that follow from the value. Run after each change in range. */
  formulas?: () => void;
  /**
   * Asks the service for suggestions once an edit in range is committed; `editParams` holds the new value by then.
   * Launch, update and back-test wait for a promise that it returns, so it may delay its question.
   */
  ask?: () => unknown;
  /** Asks with any number, and with an emptied field: the service answers with a value that it allows. */
  asksAnyway?: boolean;
  /** Nothing hangs on it: it isn't put into `editParams`, and stays whatever else is put back. */
  isLocal?: boolean;
}

/** What a field needs of its form. */
export interface FieldOwner {
  readonly record: VOStrategy;
  /** Whether a running bot may get the field's number although it lies out of its range. */
  allowsNearer(field: NumberField): boolean;
  /** Call it before the first change of a committed text. */
  begin(field: NumberField): void;
  /** Puts the form back as it stood at `begin`. False when something else has changed it since. */
  takeBack(field: NumberField): boolean;
  /** It can't be taken back any more. */
  keepDraft(): void;
  /**
   * Notes that the user has changed these fields, so that no answer under way undoes it. `isKept`: for `editParams`.
   * `repeat` tells how the same edit is made once more.
   */
  edited(keys: RecordKey[], isKept: boolean, repeat?: Repeat): void;
  /** Notes that these fields hold the result of a formula in place of the user's own edit. */
  derived(keys: RecordKey[]): void;
  /** Call it once a text is committed. True if that has put an edit back: then the form has asked what it needs. */
  editEnded(): boolean;
  /** Keeps launch, update and back-test waiting until the work has ended. */
  waitFor(work: Promise<unknown>): void;
  changed(): void;
  /** The field that took the focus after the last failed check. */
  faulty?: NumberField;
}

/** A range that no answer has told yet goes from 0 to 0. */
const isTold = ({min, max}: Range): boolean => min !== 0 || max !== 0;

/**
 * A typed number. The text is what the user sees; the record only ever gets numbers. Whether it is wrong is
 * worked out at each reading, so it stays right when an answer moves the range.
 */
export class NumberField {
  text = '';
  /** False while the record hasn't taken the text on the screen; nothing is launched then. */
  isStored = true;
  /** A tap on minus or plus is waiting for its suggestion. */
  addOrderLoading = false;
  /** The input on the screen, for the focus after a failed check. */
  readonly input: {current: TextInputHandle | null} = {current: null};
  private isTouched = false;
  /** It is being typed in, and shows its range meanwhile. */
  private isEditing = false;
  /** The last tap on minus or plus would have left the range. */
  private isAtBound = false;
  /** What a tap on minus or plus has led to from further out: it counts though it isn't in range yet. */
  private approached: string | undefined;
  /** The text at the last commit or answer: leaving a field that didn't change asks nothing. */
  private committed: string | undefined = '';
  /** It was out of range when it was committed, so no formula or question has reckoned with it. */
  private wasRefused = false;
  /** A list as it was before anything was typed for it, and what it has become by that. */
  private orders: {before: number[]; after: number[]} = {before: [], after: []};

  constructor(
    private readonly owner: FieldOwner,
    readonly rule: FieldRule,
  ) {}

  /** The number on the screen: 0 for an empty text, not-a-number for an unreadable one. */
  get value(): number {
    return parseAmount(this.text, this.isWhole);
  }

  get isWhole(): boolean {
    return this.rule.whole === true || this.rule.decimals?.() === 0;
  }

  /** Typed and not committed: no question has carried it yet. */
  get isPending(): boolean {
    return this.text !== this.committed;
  }

  /** For its input: the largest number that makes sense. */
  get most(): number | undefined {
    const {most, range, decimals} = this.rule;
    return mostBeside(decimals?.(), most?.() ?? range?.().max);
  }

  /** The range as a text. */
  get hint(): string {
    if (this.rule.hint) return this.rule.hint();
    const bound = this.rule.bound?.();
    if (bound) return `${bound[0]}${numberText(bound[1])}`;
    const range = this.rule.range?.();
    return range && isTold(range) ? rangeText(range) : '';
  }

  /** What stands over the input: the range, while it is typed in and while it is wrong. */
  get message(): string {
    return this.isWrong || (this.isEditing && this.text !== '') ? this.hint : '';
  }

  get isInRange(): boolean {
    return this.accepts(this.value);
  }

  /** Marked as wrong: what the user has put there isn't a number in range. */
  get isWrong(): boolean {
    if (this.isAtBound && this.rule.marksBound) return true;
    const isMarked = this.isTouched && (this.text !== '' || this.rule.required === true);
    return (isMarked || this.rule.marksAlways?.() === true) && !this.isInRange;
  }

  /** What the person has put there neither counts nor may be sent: no question had it, so no answer may replace it. */
  get isRefused(): boolean {
    const isAllowed = this.maySend('launch') && this.maySend('update');
    return this.isTouched && this.text !== '' && !this.counts && !isAllowed;
  }

  /** Whether the value may be sent, whatever a running bot has. */
  maySend(purpose: Purpose): boolean {
    const {value, rule, bounds} = this;
    if (!rule.range && !rule.bound) return true;
    return (this.isInRange && this.isFilled) || rule.alsoAllows?.(value, purpose, bounds) === true;
  }

  /** Whether it is that bot's own value, or one nearer to the range. */
  mends(bot: VOStrategy): boolean {
    return isNearer(this.value, this.bounds, this.valueIn(bot));
  }

  /** The number that it would show of this record. */
  valueIn(record: VOStrategy): number {
    return Number(this.textOf(record));
  }

  private get bounds(): Range {
    const [sign, bound] = this.rule.bound?.() ?? [];
    const {min = -Infinity, max = Infinity} = this.rule.range?.() ?? {};
    return {min: sign === '>' ? bound! : min, max: sign === '<' ? bound! : max};
  }

  accepts(value: number): boolean {
    if (this.rule.optional && value === 0) return true;
    const bound = this.rule.bound?.();
    if (bound) return bound[0] === '>' ? value > bound[1] : value < bound[1];
    const range = this.rule.range?.();
    if (!range || !Number.isFinite(value)) return Number.isFinite(value);
    return isTold(range) ? value >= range.min && value <= range.max : value > 0;
  }

  /** Each keystroke, and each move of a slider. */
  readonly type = (text: string): void => void this.take(text, false);

  /** The end of an edit: of typing, or of a slider's drag. Asks the service when the value changed. */
  readonly commit = (text: string = this.text): void => void this.take(text, true);

  /** The minus and the plus button. At a bound they only show the range. */
  async addOrderCount(change: number): Promise<void> {
    if (this.addOrderLoading) return;
    const next = this.stepBy(change);
    if (next === undefined) {
      this.isEditing = this.isAtBound = true;
      this.owner.changed();
      return;
    }
    this.addOrderLoading = true;
    try {
      await this.take(next, true);
    } finally {
      this.addOrderLoading = false;
      this.owner.changed();
    }
  }

  /** A tick of a held minus or plus. It counts as typing, so it asks nothing, and it stops at a bound. */
  orderCountPress(change: number): void {
    const next = this.stepBy(change);
    if (next !== undefined) this.type(next);
  }

  /** The text of the next step; nothing for one that leads out of the range. */
  private stepBy(change: number): string | undefined {
    const before = Number(this.recordedText);
    const next = add(before, change);
    if (this.accepts(next)) return numberText(next);
    if (!isNearer(next, this.bounds, before)) return undefined;
    this.approached = numberText(next);
    return this.approached;
  }

  /** Shows the record's value again. */
  reset(text = this.recordedText): void {
    this.text = this.committed = text;
    this.isStored = true;
    this.isTouched = this.isEditing = this.isAtBound = this.wasRefused = false;
    this.approached = undefined;
  }

  /** Shows a value that a formula has put into the record. It replaces what was typed here, and runs no formulas. */
  derived(): void {
    this.reset();
    this.owner.derived(this.rule.keys);
  }

  /** Takes what something else has put into the record as a committed edit, also when the text stays the same. */
  commitRecord(): void {
    this.reset();
    this.committed = undefined;
    const {record} = this.owner;
    const values = this.rule.keys.map((key) => [key, copyOf(valueAt(record, key))] as const);
    void this.take(this.text, true, () => {
      this.owner.begin(this);
      for (const [key, value] of values) setValue(record, key, copyOf(value));
      this.commitRecord();
    });
  }

  focus(): void {
    this.owner.faulty = this;
    this.input.current?.focus();
  }

  private get recordedText(): string {
    return this.textOf(this.owner.record);
  }

  private textOf(record: VOStrategy): string {
    const value = valueAt(record, this.rule.keys[0]!);
    return this.rule.read?.(record) ?? numberText(Number(Array.isArray(value) ? value[0] : value));
  }

  /** Gives what puts the field back as it is now. */
  remember(): () => void {
    const {text, committed, isStored, isTouched, isEditing, isAtBound, wasRefused, approached, orders} = this;
    const state = {text, committed, isStored, isTouched, isEditing, isAtBound, wasRefused, approached, orders};
    return () => void Object.assign(this, state);
  }

  /** Gives what the rule's `ask` gave, when it ran. */
  private take(typed: string, committed: boolean, again?: () => void): unknown {
    const {keys, isLocal, asksAnyway, ask} = this.rule;
    const text = typed === this.text ? typed : this.cut(typed);
    let asked: unknown;
    const isChanged = text !== this.text || this.isPending;
    const isOldText = this.isPending && text === this.committed;
    const isPutBack = isChanged && !again && this.begin();
    // This field's own text was put back with the form: typing the same again is no edit.
    const isUndone = isPutBack && isOldText && text === this.text;
    this.isEditing = !committed;
    this.isAtBound = false;
    if (isChanged && !isUndone) {
      this.text = text;
      // What else has changed was worked out with another text: the service has to hear of this one.
      if (isOldText) this.committed = undefined;
      this.isTouched = true;
      this.follow();
      const isPartial = !again && Array.isArray(valueAt(this.owner.record, keys[0]!));
      const repeat = isLocal ? undefined : {source: this, again: again ?? this.again, isPartial};
      this.owner.edited(keys, committed && this.counts && !isLocal, repeat);
      if (committed) {
        this.committed = text;
        this.wasRefused = !this.counts;
        this.owner.keepDraft();
        const isReturned = this.owner.editEnded();
        if (!isReturned && (this.counts || (asksAnyway && Number.isFinite(this.value)))) asked = ask?.();
        if (asked instanceof Promise) this.owner.waitFor(asked);
      }
    }
    this.owner.changed();
    return asked;
  }

  /**
   * Each letter reckons from the form as it stood before the first one: what a half-typed number has led to would stay
   * otherwise. True if the form was put back: not at the first letter, nor where something else has changed it since.
   */
  private begin(): boolean {
    const {approached} = this;
    const isBack = this.isPending && this.owner.takeBack(this);
    this.approached = approached;
    if (!isBack) this.owner.begin(this);
    return isBack;
  }

  /** What counts now will count again, also where the range has gone since. */
  private get again(): () => void {
    const {text, counts, rule} = this;
    const unit = rule.unit?.();
    return () => {
      if (unit !== rule.unit?.()) return;
      if (counts) this.approached = text;
      // What it was typed in place of may only come with the answer to an edit before it.
      if (text === this.text && !this.isPending) {
        this.owner.begin(this);
        this.committed = undefined;
      }
      this.commit(text);
    };
  }

  /**
   * The range may allow what was refused before: then it counts as if it had been typed only now. Tells whether it was
   * refused, and nothing else may take its place.
   */
  tryAgain(): boolean {
    const isOwn = this.text !== '' && (this.wasRefused || this.isRefused);
    if (this.isPending) return isOwn;
    const text = this.cut(this.text);
    // It was typed before the coin's step was known.
    if (this.isTouched && text !== this.text) this.commit(text);
    else if (isOwn && this.counts) this.again();
    return isOwn;
  }

  /** Without the decimals that can't be typed there. */
  private cut(typed: string): string {
    return checkInvalidVal(typed, this.rule.decimals?.(typed));
  }

  /** After an answer. What nobody has typed, such as the empty text of a type that was only looked at, sets nothing. */
  followAgain(): void {
    if (this.isTouched) this.follow();
  }

  /** Puts the number into the record, and what follows from it. */
  private follow(): void {
    this.store();
    if (this.counts) this.rule.formulas?.();
  }

  /** The text is a usable value: in range or on the way to it, and empty only where that is allowed. */
  private get counts(): boolean {
    const isOnItsWay = this.text === this.approached || this.owner.allowsNearer(this);
    return (this.isInRange || isOnItsWay) && this.isFilled;
  }

  private get isFilled(): boolean {
    return this.text !== '' || this.rule.optional === true;
  }

  private store(): void {
    const {keys, write, inRangeOnly, keepsIfEmpty} = this.rule;
    const keepsLast = (inRangeOnly && !this.counts) || (keepsIfEmpty && this.text === '');
    this.isStored = Number.isFinite(this.value) && !keepsLast;
    if (!this.isStored) return;
    const {record} = this.owner;
    const old = valueAt(record, keys[0]!);
    if (write) write(record, this.value);
    else setValue(record, keys[0]!, Array.isArray(old) ? this.ordersFrom(old) : this.value);
  }

  /** Whoever types on, or corrects himself, still types over the list that he began with. */
  private ordersFrom(now: number[]): number[] {
    if (now[0] === this.value) return now;
    const before = hasSameEntries(now, this.orders.after) ? this.orders.before : now;
    this.orders = {before, after: withFirst(before, this.value)};
    return [...this.orders.after];
  }
}

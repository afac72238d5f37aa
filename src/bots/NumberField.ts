import type {TextInputHandle} from '../ui/TextInput';
import {plainDecimal} from '../core/helpers/decimals';
import type {Range} from '../model/strategyConfig';
import type {VOStrategy} from '../model/VOStrategy';
import {cleanAmount, parseAmount} from './amounts';

/** The fields of a bot's record. */
export type RecordKey = Exclude<keyof VOStrategy, 'toString'>;

export interface FieldRule {
  /** The record's fields that the input stands for. An answer leaves them alone while they hold a newer edit. */
  keys: RecordKey[];
  /** The allowed range, read at each use: answers move it. Both bounds are allowed. */
  range?: () => Range;
  /** Takes the place of "min~max" as the hint. */
  hint?: () => string;
  /** No decimals. */
  whole?: boolean;
  /** The text of the record's value; without it, the first key's number in its shortest form. */
  read?: (record: VOStrategy) => string;
  /** Stores a number in the record; without it, under the first key. */
  write?: (record: VOStrategy, value: number) => void;
  /** The record takes only what is in range, and keeps its last value otherwise. */
  inRangeOnly?: boolean;
  /** May be left empty, which stands for 0. */
  optional?: boolean;
  /** Marked as wrong when it is empty and 0 isn't in range. */
  required?: boolean;
  /** The formulas that follow from the value. Run after each change in range. */
  formulas?: () => void;
  /**
   * What asks the service for suggestions once an edit in range is committed. The edits then hold the field's
   * keys already.
   */
  ask?: () => unknown;
  /** Asks with any number, and with an emptied field: the service answers with a value that it allows. */
  asksAnyway?: boolean;
}

/** What a field needs of its form. */
export interface FieldOwner {
  readonly record: VOStrategy;
  /** Notes that the user has changed these fields, from now on newer than any answer under way. */
  edited(keys: RecordKey[], committed: boolean): void;
  changed(): void;
}

/**
 * A typed number. The text is what the user sees; the record only ever gets numbers. The look follows from the
 * text and the range, so nothing has to be set after an answer moved the range.
 */
export class NumberField {
  text = '';
  /** The record holds the number on the screen. Anything else can't be launched. */
  isStored = true;
  /** The input on the screen, for the focus after a failed check. */
  readonly input: {current: TextInputHandle | null} = {current: null};

  constructor(
    private readonly owner: FieldOwner,
    readonly rule: FieldRule,
  ) {}

  /** The number on the screen: 0 for an empty text, not-a-number for an unreadable one. */
  get value(): number {
    return parseAmount(this.text, this.rule.whole);
  }

  /** Typed and not committed: no question has carried it yet. */
  get isPending(): boolean {
    return this.text !== this.committed;
  }

  get hint(): string {
    const {hint, range} = this.rule;
    if (hint) return hint();
    return range ? rangeText(range()) : '';
  }

  get isInRange(): boolean {
    return this.accepts(this.value);
  }

  /** Marked as wrong: what the user has put there isn't a number in range. */
  get isWrong(): boolean {
    return this.isTouched && (this.text !== '' || this.rule.required === true) && !this.isInRange;
  }

  accepts(value: number): boolean {
    const range = this.rule.range?.();
    return Number.isFinite(value) && (!range || (value >= range.min && value <= range.max));
  }

  /** Each keystroke, and each move of a slider. */
  readonly type = (text: string): void => this.take(text, false);

  /** The end of an edit: of typing, of a slider's drag, or a step. Asks the service when the value changed. */
  readonly commit = (text: string = this.text): void => this.take(text, true);

  /** Shows the record's value again. */
  readonly reset = (): void => {
    const {read, keys} = this.rule;
    this.text = read ? read(this.owner.record) : numberText(this.owner.record[keys[0]!] as number);
    this.committed = this.text;
    this.isStored = true;
    this.isTouched = false;
  };

  readonly focus = (): void => this.input.current?.focus();

  private isTouched = false;
  /** The text at the last commit or answer: leaving a field that didn't change asks nothing. */
  private committed = '';

  private take(typed: string, committed: boolean): void {
    const text = cleanAmount(typed, this.rule.whole);
    if (text !== this.text || this.isPending) {
      this.text = text;
      this.isTouched = true;
      this.follow();
      this.owner.edited(this.rule.keys, committed && this.counts);
      if (committed) {
        this.committed = text;
        if (this.counts || (this.rule.asksAnyway && Number.isFinite(this.value))) this.rule.ask?.();
      }
    }
    this.owner.changed();
  }

  /** Puts the number into the record, and what follows from it. */
  readonly follow = (): void => {
    this.store();
    if (this.counts) this.rule.formulas?.();
  };

  private get counts(): boolean {
    return this.isInRange && (this.text !== '' || this.rule.optional === true);
  }

  private store(): void {
    const {keys, write, inRangeOnly} = this.rule;
    this.isStored = Number.isFinite(this.value) && (this.counts || !inRangeOnly);
    if (!this.isStored) return;
    if (write) write(this.owner.record, this.value);
    else (this.owner.record as unknown as Record<string, number>)[keys[0]!] = this.value;
  }
}

export const rangeText = ({min, max}: Range): string => `${numberText(min)}~${numberText(max)}`;

/** The shortest text of a number; nothing for what is no number. */
export const numberText = (value: number): string => (Number.isFinite(Number(value)) ? plainDecimal(value) : '');

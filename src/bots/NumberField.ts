import type {Range} from '../model/strategyConfig';
import type {VOStrategy} from '../model/VOStrategy';
import type {TextInputHandle} from '../ui/TextInput';
import {cleanAmount, numberText, parseAmount, rangeText} from './amounts';

/** The fields of a bot's record. */
export type RecordKey = Exclude<keyof VOStrategy, 'toString'>;

export interface FieldRule {
  /** The record's fields that the input stands for. An answer leaves them alone while they hold a newer edit. */
  keys: RecordKey[];
  /** The allowed range, read at each use: answers move it. Both bounds are allowed. */
  range?: () => Range;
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
  /** No question carries it. */
  isLocal?: boolean;
}

/** What a field needs of its form. */
export interface FieldOwner {
  readonly record: VOStrategy;
  /** Notes that the user has changed these fields, from now on newer than any answer under way. */
  edited(keys: RecordKey[], isKept: boolean): void;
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
  /** A step is waiting for its suggestion. */
  addOrderLoading = false;
  /** The input on the screen, for the focus after a failed check. */
  readonly input: {current: TextInputHandle | null} = {current: null};
  /** What the rule's `ask` gave last. A family may go on working on the record after the answer. */
  asked: unknown;
  private isTouched = false;
  /** Its user is at work on it, and is told the range. */
  private isEditing = false;
  /** The text at the last commit or answer: leaving a field that didn't change asks nothing. */
  private committed = '';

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
    const {range} = this.rule;
    return range ? rangeText(range()) : '';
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
    return this.isTouched && (this.text !== '' || this.rule.required === true) && !this.isInRange;
  }

  accepts(value: number): boolean {
    const range = this.rule.range?.();
    return Number.isFinite(value) && (!range || (value >= range.min && value <= range.max));
  }

  /** Each keystroke, and each move of a slider. */
  readonly type = (text: string): void => void this.take(text, false);

  /** The end of an edit: of typing, or of a slider's drag. Asks the service when the value changed. */
  readonly commit = (text: string = this.text): void => void this.take(text, true);

  /** The minus and the plus button. At a bound they only show the range. */
  async addOrderCount(change: number): Promise<void> {
    if (this.addOrderLoading) return;
    const next = this.recorded + change;
    if (!this.accepts(next)) {
      this.isEditing = true;
      this.owner.changed();
      return;
    }
    this.addOrderLoading = true;
    try {
      await this.take(String(next), true);
    } finally {
      this.addOrderLoading = false;
      this.owner.changed();
    }
  }

  /** Shows the record's value again. */
  reset(text = this.rule.read?.(this.owner.record) ?? numberText(this.recorded)): void {
    this.text = this.committed = text;
    this.isStored = true;
    this.isTouched = this.isEditing = false;
  }

  focus(): void {
    this.input.current?.focus();
  }

  private get recorded(): number {
    return Number(this.owner.record[this.rule.keys[0]!]);
  }

  /** Gives what the rule's `ask` gave, when it ran. */
  private take(typed: string, committed: boolean): unknown {
    const {keys, isLocal, asksAnyway, ask} = this.rule;
    const text = cleanAmount(typed);
    let asked: unknown;
    this.isEditing = !committed;
    if (text !== this.text || this.isPending) {
      this.text = text;
      this.isTouched = true;
      this.follow();
      this.owner.edited(keys, committed && this.counts && !isLocal);
      if (committed) {
        this.committed = text;
        if (this.counts || (asksAnyway && Number.isFinite(this.value))) asked = this.asked = ask?.();
      }
    }
    this.owner.changed();
    return asked;
  }

  /** Puts the number into the record, and what follows from it. */
  follow(): void {
    this.store();
    if (this.counts) this.rule.formulas?.();
  }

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

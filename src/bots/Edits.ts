import {hasSameOrders} from './followed';
import {overlaps} from './recordKeys';
import type {RecordKey} from './recordKeys';

interface Edit {
  /** The count of edits with this one, the latest of the field. */
  count: number;
  /** A formula has replaced what was set, so answers may do that, too. */
  isFollowed: boolean;
}

type Reading = (key: RecordKey) => unknown;

/** How an edit is made once more. */
export interface Repeat {
  /** The input or the choice. */
  readonly source: unknown;
  readonly again: () => void;
  /** It leaves some of what the one before it has set, so that one is made first. */
  readonly isPartial?: boolean;
}

/** Where the edits of one input or choice have begun. */
interface Begun {
  readonly keys: readonly RecordKey[];
  /** The count of the first of them. */
  readonly first: number;
  /** What these fields read before it. */
  readonly before: readonly unknown[];
}

/** One edit of a running bot's form, as long as it isn't put back. */
export interface Step extends Repeat, Begun {
  readonly count: number;
  readonly after: readonly unknown[];
  /** What they have read since a formula replaced that. */
  readonly followed?: readonly unknown[];
  /** The latest edit of the same source that set all of it. */
  readonly whole?: () => void;
  /** What was read before the edit began: each further letter belongs to the same one. */
  readonly start: Reading;
}

/** The edits of one input or choice that follow one another: where they have begun, and what had been set by then. */
interface Look extends Begun {
  readonly source: unknown;
  readonly steps: readonly Step[];
}

/**
 * What a person has set on a form: which fields, in which order, and what they read then. What formulas and answers have
 * put there is none of it.
 *
 * Whoever puts an edit back on a running bot's form gets the form that he would have without it. A grid runs with an
 * amount of 20, an interval of 2 and a low risk:
 *
 * 1. The user changes the amount to 40. That is edit 1.
 * 2. He chooses a high risk, which is edit 2. The answer to its question suggests an interval of 1.
 * 3. He types an interval of 2. That is the bot's own, but he has set it in place of 1: it is edit 3.
 * 4. He puts the amount back to 20. The form begins anew with the bot's own values, and makes edits 2 and 3 once more,
 *    in their order and with their questions. It shows a high risk and an interval of 2.
 * 5. He puts the risk back, too. Now all reads as the bot has it, so no edit is left, and there is nothing to update.
 *
 * If he goes back to the low risk right after step 2, he has only looked at the other one (`look`): edit 1 is left.
 */
export class Edits {
  /** Counts the edits. A question notes the count, which later tells the edits that were made after it. */
  count = 0;
  private latest: ReadonlyMap<RecordKey, Edit> = new Map();
  private steps: readonly Step[] = [];
  private start: Reading | undefined;
  private look: Look | undefined;

  constructor(private readonly readingOf: Reading) {}

  /** With a `repeat` it can be made once more, on a form where others have been put back. */
  note(keys: readonly RecordKey[], repeat?: Repeat): void {
    this.count += 1;
    const {count} = this;
    this.latest = new Map([...this.latest, ...keys.map((key) => [key, {count, isFollowed: false}] as const)]);
    if (repeat && this.start) this.log(keys, repeat, this.start);
  }

  private log(keys: readonly RecordKey[], repeat: Repeat, start: Reading): void {
    if (this.look?.source !== repeat.source) {
      this.look = {source: repeat.source, keys, first: this.count, before: keys.map(start), steps: this.steps};
    }
    const last = this.steps.findLast(({source}) => source === repeat.source);
    const isContinued =
      last !== undefined &&
      (last.start === start || last.keys.every((key, place) => isSameReading(last.after[place], start(key))));
    const {first, before} = isContinued ? last : {first: this.count, before: keys.map(start)};
    const whole = repeat.isPartial ? (isContinued ? last.whole : undefined) : repeat.again;
    const again = () => {
      if (repeat.isPartial) whole?.();
      repeat.again();
    };
    const after = keys.map(this.readingOf);
    const step = {...repeat, again, whole, keys, count: this.count, first, before, after, start};
    this.steps = [...this.steps.filter((other) => !isContinued || other !== last), step];
  }

  /** A formula has put its result into these fields. */
  follow(keys: readonly RecordKey[]): void {
    const followed = keys.flatMap((key) => {
      const edit = this.latest.get(key);
      return edit ? [[key, {...edit, isFollowed: true}] as const] : [];
    });
    this.latest = new Map([...this.latest, ...followed]);
    this.steps = this.steps.map((step) =>
      step.keys.some((key) => keys.includes(key)) ? {...step, followed: step.keys.map(this.readingOf)} : step,
    );
  }

  /**
   * For another coin, and for a form that begins anew with its bot: then the edits that are left are made once more, and
   * these fields are `kept` as they were set.
   */
  forget(kept: readonly RecordKey[] = []): void {
    this.count += 1;
    this.latest = new Map([...this.latest].filter(([key]) => kept.includes(key)));
    this.steps = [];
  }

  /** Gives what puts the edits back. The count goes on: whoever types another letter has edited anew. */
  remember(): () => void {
    const {latest, steps, look} = this;
    return () => void Object.assign(this, {latest, steps, look});
  }

  /** Whether the field was edited after the given count of edits. */
  isSince(key: RecordKey, count: number): boolean {
    return [...this.latest].some(([edited, edit]) => !edit.isFollowed && edit.count > count && overlaps(edited, key));
  }

  /** All that aren't put back, in their order. */
  get all(): readonly Step[] {
    return this.steps;
  }

  /** The count of edits with the latest of these fields. */
  lastOf(keys: readonly RecordKey[]): number {
    return Math.max(0, ...keys.map((key) => this.latest.get(key)?.count ?? 0));
  }

  /** Whether the field holds what the person has set there. */
  has(key: RecordKey): boolean {
    const edit = this.latest.get(key);
    return edit !== undefined && !edit.isFollowed;
  }

  /** An edit of a running bot's form begins, with what is read there now. */
  begin(start: Reading): void {
    this.start = start;
  }

  /**
   * The answer to a question of that count tells what the edits begun since have replaced; nothing for what it doesn't
   * suggest. One that was begun earlier finds only its own number there.
   */
  answered(count: number, suggested: Reading): void {
    const {steps, look} = this;
    const replaced = ({first, keys, before}: Begun, earlier: readonly Step[]) => {
      if (first <= count) return before;
      const isKnown = (key: RecordKey) => earlier.some((step) => step.count > count && step.keys.includes(key));
      return keys.map((key, place) => (isKnown(key) ? undefined : suggested(key)) ?? before[place]);
    };
    this.steps = steps.map((step, at) => ({...step, before: replaced(step, steps.slice(0, at))}));
    this.look = look && {...look, before: replaced(look, look.steps)};
  }

  /** What is made once more in between is no further look. */
  keepLook(work: () => void): void {
    const {look} = this;
    work();
    this.look = look;
  }

  /**
   * If the latest edit has put back what it or one before it had changed: the edits that are left, in their order. None
   * is left once all that was changed reads as the running bot has it, and all of them after a mere look elsewhere. One
   * that still `awaits` what it is set in place of is left, too.
   */
  othersThanReturned(own: Reading, awaits: (step: Step) => boolean): readonly Step[] | undefined {
    const {steps, look} = this;
    const last = steps.at(-1);
    if (last?.count !== this.count) return undefined;
    const isOwn = ({keys, after, followed = after}: Step) =>
      keys.every((key, place) => isSameReading(followed[place], own(key)));
    const isReplaced = ({keys}: Step, at: number) =>
      steps.slice(at + 1).some((later) => keys.every((key) => later.keys.includes(key)));
    if (steps.every((step, at) => isOwn(step) || isReplaced(step, at))) return [];
    const kept = awaits(last) ? [last] : [];
    if (look?.before.every((reading, place) => isSameReading(reading, this.readingOf(look.keys[place]!))))
      return [...look.steps, ...kept];
    const isBack = last.before.every((reading, place) => isSameReading(reading, last.after[place]));
    return isBack ? [...steps.slice(0, -1), ...kept] : undefined;
  }
}

/** The last entry of a list stands for all further ones. */
export const isSameReading = (now: unknown, then: unknown): boolean =>
  Array.isArray(now) && Array.isArray(then)
    ? hasSameOrders(Math.max(now.length, then.length), now, then)
    : Object.is(now, then);

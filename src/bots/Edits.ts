import type {VOStrategy} from '../model/VOStrategy';
import {hasSameOrders} from './followed';
import {overlaps} from './recordKeys';
import type {RecordKey} from './recordKeys';

interface Edit {
  /** The count of edits with this one, the latest of the field. */
  count: number;
  /** What the field read after it, and after a formula had replaced that. It is put back once either is the old one. */
  readings: readonly unknown[];
  /** A formula has replaced what was set, so answers may do that, too. */
  isFollowed: boolean;
}

/** What a running bot's form held before an edit. */
export interface Moment {
  readonly record: VOStrategy;
  /** The coin's price then; none for the bot itself. */
  readonly price?: number;
  readingOf(key: RecordKey): unknown;
}

interface Kept {
  moment: Moment;
  count: number;
  edits: ReadonlyMap<RecordKey, Edit>;
}

/**
 * What a person has set on a form: which fields, in which order, and what they read then. What formulas and answers have
 * put there is none of it.
 */
export class Edits {
  /** Counts the edits. A question notes the count, which later tells the edits that were made after it. */
  count = 0;
  private latest: ReadonlyMap<RecordKey, Edit> = new Map();
  private moments: readonly Kept[] = [];

  constructor(private readonly readingOf: (key: RecordKey) => unknown) {}

  note(keys: readonly RecordKey[]): void {
    this.count += 1;
    const {count} = this;
    this.latest = new Map([
      ...this.latest,
      ...keys.map((key) => [key, {count, readings: [this.readingOf(key)], isFollowed: false}] as const),
    ]);
  }

  /** A formula has put its result into these fields. */
  follow(keys: readonly RecordKey[]): void {
    const followed = keys.flatMap((key) => {
      const edit = this.latest.get(key);
      if (!edit) return [];
      return [[key, {...edit, readings: [edit.readings[0], this.readingOf(key)], isFollowed: true}] as const];
    });
    this.latest = new Map([...this.latest, ...followed]);
  }

  /** Nothing of it means anything for another coin. */
  forget(): void {
    this.count += 1;
    this.latest = new Map();
    this.moments = [];
  }

  /** Gives what puts the edits back. The moments stay. */
  remember(): () => void {
    const {count, latest} = this;
    return () => void Object.assign(this, {count, latest});
  }

  /** Whether the field was edited after the given count of edits. */
  isSince(key: RecordKey, count: number): boolean {
    return [...this.latest].some(([edited, edit]) => !edit.isFollowed && edit.count > count && overlaps(edited, key));
  }

  /** The count of edits with the latest of these fields. */
  lastOf(keys: readonly RecordKey[]): number {
    return Math.max(0, ...keys.map((key) => this.latest.get(key)?.count ?? 0));
  }

  /** Whether the field holds what the person has set there. One that he has put back is as it was before. */
  has(key: RecordKey): boolean {
    const edit = (this.returned?.edits ?? this.latest).get(key);
    return edit !== undefined && !edit.isFollowed;
  }

  /** The running bot itself, as the form opens and when another phone has changed it. */
  begin(bot: Moment): void {
    this.moments = [{moment: bot, count: 0, edits: new Map()}];
  }

  /** Keeps what the person may come back to. */
  keep(moment: Moment): void {
    const {count} = this;
    const edits = this.returned?.edits ?? this.latest;
    const others = this.moments.filter((kept) => kept.count !== count);
    this.moments = [...others, {moment, count, edits}].sort((one, other) => one.count - other.count);
  }

  /**
   * The bot, or else the latest moment, if all that was changed since then read as it does now. Whoever has put back
   * what he had changed gets the form that he had before, whatever formulas and answers have done meanwhile.
   */
  get earlier(): Moment | undefined {
    return this.returned?.moment;
  }

  private get returned(): Kept | undefined {
    const [bot, ...later] = this.moments;
    return [...(bot ? [bot] : []), ...later.reverse()].find(({moment, count}) => {
      const since = [...this.latest].filter(([, edit]) => edit.count > count);
      const isBack = ([key, {readings}]: (typeof since)[number]) =>
        readings.some((reading) => isSameReading(reading, moment.readingOf(key)));
      return since.length > 0 && since.every(isBack);
    });
  }
}

/** The last entry of a list stands for all further ones. */
export const isSameReading = (now: unknown, then: unknown): boolean =>
  Array.isArray(now) && Array.isArray(then)
    ? hasSameOrders(Math.max(now.length, then.length), now, then)
    : Object.is(now, then);

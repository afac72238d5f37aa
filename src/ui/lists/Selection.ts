import {Watched} from '../Watched';

/** Whether none, some or all rows are chosen: the mark beside "Select all". */
export enum SelectionMark {
  NONE = 0,
  SOME = 1,
  ALL = 2,
}

/** The rows that a person has chosen in a list, each by its key. */
export class Selection<Key> extends Watched {
  /** In the order in which they were chosen; another set after each change. */
  keys: ReadonlySet<Key> = new Set();

  /** `listed` gives the keys of all rows. */
  constructor(private readonly listed: () => readonly Key[]) {
    super();
  }

  get size(): number {
    return this.keys.size;
  }

  get mark(): SelectionMark {
    if (this.size === 0) return SelectionMark.NONE;
    return this.size < this.listed().length ? SelectionMark.SOME : SelectionMark.ALL;
  }

  /** Chooses these rows and no others. */
  choose(keys: Iterable<Key>): void {
    this.keys = new Set(keys);
    this.changed();
  }

  readonly toggle = (key: Key): void => {
    const keys = new Set(this.keys);
    if (!keys.delete(key)) keys.add(key);
    this.choose(keys);
  };

  /** Chooses every row, or when some are chosen none. */
  readonly toggleAll = (): void => this.choose(this.size > 0 ? [] : this.listed());

  /** After a change of the list: what it has lost isn't chosen any more. */
  keepListed(): void {
    const listed = new Set(this.listed());
    const kept = [...this.keys].filter((key) => listed.has(key));
    if (kept.length < this.size) this.choose(kept);
  }
}

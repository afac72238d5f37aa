import {pressBegan, READING_TIME, whenDrawn} from './taps';

interface Change<Shown, Key> {
  before: Shown;
  /** What it has changed, and from when on that counts as read. */
  keys: Map<Key, number>;
}

/**
 * What the service's answers have changed on a form too late for the person who taps to have read it, or while something
 * covered it. Nobody has agreed to that: the form says so, and waits for another tap.
 */
export class Unread<Shown, Key> {
  private changes: Change<Shown, Key>[] = [];
  private isCovered = false;

  /**
   * `differences` names what reads otherwise on the later of two states of the form. Of what is shown in turn, `isChosen`
   * tells whether its turn is now; call `look` whenever that changes.
   */
  constructor(
    private readonly differences: (before: Shown, after: Shown) => Key[],
    private readonly isChosen: (key: Key) => boolean = () => true,
  ) {}

  /** Call it for each answer that the person may not have read yet. */
  note(before: Shown, after: Shown): void {
    const keys = this.differences(before, after);
    if (keys.length === 0) return;
    this.changes.push({before, keys: new Map(keys.map((key) => [key, Infinity]))});
    whenDrawn(this.look);
  }

  /** What a person sets himself, he has read. */
  forget(): void {
    this.changes = [];
  }

  /** What goes out of sight before it could be read has to be read anew. */
  readonly look = (): void => {
    const now = performance.now();
    for (const {keys} of this.changes) {
      for (const [key, readAt] of keys) {
        const isInSight = !this.isCovered && this.isChosen(key);
        if (readAt > now) keys.set(key, isInSight ? Math.min(readAt, now + READING_TIME) : Infinity);
      }
    }
  };

  /** A screen, a popup or a mask has come to cover the form, or has gone. */
  readonly setCovered = (isCovered: boolean): void => {
    this.isCovered = isCovered;
    if (isCovered) this.look();
    else whenDrawn(this.look);
  };

  /** Call it first of all when a tap has ended: what had been there long enough as the finger came down counts as read. */
  tapped(): void {
    // Whoever can tap the form sees it.
    this.isCovered = false;
    this.look();
    const began = pressBegan();
    for (const {keys} of this.changes) {
      for (const [key, readAt] of keys) if (readAt <= began) keys.delete(key);
    }
    this.changes = this.changes.filter(({keys}) => keys.size > 0);
  }

  /** What differs from the screen that the last tap meant, also through answers since. A change and its undoing don't. */
  keys(now: Shown): Key[] {
    const judged = new Set<Key>();
    return this.changes.flatMap(({before, keys}) => {
      const first = [...keys.keys()].filter((key) => !judged.has(key));
      for (const key of first) judged.add(key);
      return first.length > 0 ? this.differences(before, now).filter((key) => first.includes(key)) : [];
    });
  }
}

/** The first figures of a form. Until they could be read, it counts as still loading. */
export class FirstFigures extends Unread<boolean, 'figures'> {
  constructor() {
    super((before, now) => (before === now ? [] : ['figures']));
  }

  /** Call it when they show. */
  come(): void {
    this.note(false, true);
  }

  get areUnread(): boolean {
    return this.keys(true).length > 0;
  }
}

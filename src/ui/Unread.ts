/** How long a figure must have stood on the screen before a tap can mean it, in milliseconds. */
const READING_TIME = 600;

interface Change<Shown, Key> {
  before: Shown;
  keys: Key[];
  /** When it was drawn. */
  time: number;
}

/**
 * What the service's answers have changed on a form too late for the person who taps to have read it. Nobody has agreed
 * to that: the form says so, and waits for another tap.
 */
export class Unread<Shown, Key> {
  private changes: Change<Shown, Key>[] = [];

  /** `differences` names what reads otherwise on the later of two states of the form. */
  constructor(private readonly differences: (before: Shown, after: Shown) => Key[]) {}

  /** Call it for each answer but the one that the form opened with, at which nobody has decided anything. */
  note(before: Shown, after: Shown): void {
    const keys = this.differences(before, after);
    if (keys.length === 0) return;
    const change = {before, keys, time: Infinity};
    this.changes.push(change);
    // A slow phone draws for longer than a tap takes. The next task runs after that.
    setTimeout(() => void (change.time = performance.now()));
  }

  /** What a person sets himself, he has read. */
  forget(): void {
    this.changes = [];
  }

  /** Call it first of all when a tap has ended: what has been there long enough counts as read. */
  tapped(): void {
    const latest = performance.now() - READING_TIME;
    this.changes = this.changes.filter(({time}) => time > latest);
  }

  /** What differs from the screen that the last tap meant, also through answers since. A change and its undoing don't. */
  keys(now: Shown): Key[] {
    const [oldest] = this.changes;
    if (!oldest) return [];
    return this.differences(oldest.before, now).filter((key) => this.changes.some(({keys}) => keys.includes(key)));
  }
}

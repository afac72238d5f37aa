import {DelaySlot} from './useSignalTools';

/** Whether the service has suggested something. `false` says that it refuses to, and `undefined` that it hasn't answered. */
export type Answer = boolean | undefined;

type Ask = () => Promise<Answer>;

/** The question for suggestions that a form has asked last. A launch waits for its answer. */
export class OpenQuestion {
  private readonly pause = new DelaySlot();
  /** Nothing once it has been answered. */
  private ask: Ask | undefined;
  private out: Promise<void> | undefined;
  private isRefused = false;

  /** Takes the place of the question before it. */
  put(ask: Ask, delay: number): void {
    this.ask = ask;
    this.pause.run(() => void this.send(), delay);
  }

  /** Asks at once. Resolves when that has ended, with an answer or without. */
  async send(ask = this.ask): Promise<void> {
    this.pause.clear();
    if (!ask) return;
    this.ask = ask;
    const out = ask().then((answer) => {
      if (this.ask === ask) this.isRefused = answer === false;
      // The same may wait to be asked again, for what has been added since.
      if (answer && this.ask === ask && !this.isWaiting) this.ask = undefined;
      if (this.out === out) this.out = undefined;
    });
    this.out = out;
    await out;
  }

  /** It hasn't gone out yet. */
  get isWaiting(): boolean {
    return this.pause.isWaiting;
  }

  get isOpen(): boolean {
    return this.ask !== undefined;
  }

  /** Waits for the answer, and asks again after a failure. */
  async answered(): Promise<Answer> {
    if (!this.out || this.isWaiting) void this.send();
    while (this.out) await this.out;
    if (!this.isOpen) return true;
    return this.isRefused ? false : undefined;
  }

  /** Keeps a question that waits from going out by itself. */
  hold(): void {
    this.pause.clear();
  }
}

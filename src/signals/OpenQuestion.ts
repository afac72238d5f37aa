import {DelaySlot} from './useSignalTools';

/** Asks, and tells whether there was an answer. */
type Ask = () => Promise<boolean>;

/** The question for suggestions that a form has asked last. A launch waits for its answer. */
export class OpenQuestion {
  private readonly pause = new DelaySlot();
  /** Nothing once it has been answered. */
  private ask: Ask | undefined;
  private out: Promise<void> | undefined;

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
    const out = ask().then((isAnswered) => {
      if (isAnswered && this.ask === ask) this.ask = undefined;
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

  /** Waits for the answer, and asks again after a failure. False when there is none this time either. */
  async answered(): Promise<boolean> {
    if (!this.out || this.isWaiting) void this.send();
    while (this.out) await this.out;
    return !this.isOpen;
  }

  /** Keeps a question that waits from going out by itself. */
  hold(): void {
    this.pause.clear();
  }
}

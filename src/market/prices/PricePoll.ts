const PRICE_POLL = 5000;

/** Repeats a request while a screen shows prices; starting again begins a new interval. */
export class PricePoll {
  private timer: ReturnType<typeof setInterval> | undefined;

  constructor(private readonly ask: () => unknown) {}

  start(): void {
    this.stop();
    this.timer = setInterval(() => void this.ask(), PRICE_POLL);
  }

  stop(): void {
    clearInterval(this.timer);
    this.timer = undefined;
  }
}

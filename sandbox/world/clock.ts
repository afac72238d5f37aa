/** The world's time, which is that of the device. */
export class Clock {
  /** Second at which the world began; prices count from here, so that each start sees the same walk. */
  readonly start: number;

  constructor(private readonly source: () => number = Date.now) {
    this.start = this.seconds;
  }

  get milliseconds(): number {
    return this.source();
  }

  get seconds(): number {
    return Math.floor(this.milliseconds / 1000);
  }
}

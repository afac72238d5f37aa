/** The world's own time. Tests move it ahead to see days of trading at once. */
export class Clock {
  private skipped = 0;
  /** Second at which the world began; prices count from here, so that each start sees the same walk. */
  readonly start: number;

  constructor(private readonly source: () => number = Date.now) {
    this.start = Math.floor(source() / 1000);
  }

  get milliseconds(): number {
    return this.source() + this.skipped * 1000;
  }

  get seconds(): number {
    return Math.floor(this.milliseconds / 1000);
  }

  skip(seconds: number): void {
    this.skipped += seconds;
  }
}

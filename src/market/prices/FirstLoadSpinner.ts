interface SpinnerView {
  isCurrent(tab: string): boolean;
  /** `applied` runs once the screen has drawn it. */
  show(isLoading: boolean, applied?: () => void): void;
}

const LONGEST = 15000;

/** The spinner of a tab until its first data, once for each account and for a limited time. */
export class FirstLoadSpinner {
  private readonly finished = new Set<string>();
  private timer: ReturnType<typeof setTimeout> | undefined;

  constructor(private readonly view: SpinnerView) {}

  isFinished(tab: string): boolean {
    return this.finished.has(tab);
  }

  start(tab: string): void {
    this.stop();
    if (this.isFinished(tab)) {
      // The tab that was left may still have been loading.
      this.view.show(false);
      return;
    }
    this.view.show(true, () => {
      if (this.isFinished(tab)) this.finish(tab);
      else this.timer = setTimeout(() => this.finish(tab), LONGEST);
    });
  }

  finish(tab: string): void {
    this.finished.add(tab);
    if (!this.view.isCurrent(tab)) return;
    this.stop();
    this.view.show(false);
  }

  /** Every tab waits for its first data again. */
  reset(): void {
    this.stop();
    this.finished.clear();
  }

  stop(): void {
    clearTimeout(this.timer);
  }
}

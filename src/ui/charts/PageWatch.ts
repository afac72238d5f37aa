import {tellLostPart} from '../../core/helpers/loadOrTell';
import {Watched} from '../Watched';

/** A slow page still shows when it comes later. */
const LONGEST_LOAD = 10000;
/** The page speaks up before its load ends, but may be heard a little later. */
const LONGEST_SILENCE = 2000;
const RETRY_DELAY = 100;

/**
 * Watches a page that is shipped with the app until it says that it is ready. Whatever else a host gives at its address,
 * such as a "not found" page or the app's own start, never says so, and never shows.
 */
export class PageWatch extends Watched {
  phase: 'loading' | 'ready' | 'failed' = 'loading';
  /** Each load has a web view of its own, so that nothing of an earlier page is heard. */
  load = 0;
  /** Something else came in place of the page, or nothing. */
  isLost = false;
  private hasSpoken = false;
  private hasRetried = false;
  private readySince = Infinity;
  private timer: ReturnType<typeof setTimeout> | undefined = undefined;

  /** `reload` must lead to `begin`. */
  constructor(private readonly reload: () => void) {
    super();
  }

  begin(): void {
    this.load += 1;
    this.isLost = false;
    this.hasSpoken = false;
    this.readySince = Infinity;
    this.enter('loading');
    this.wait(LONGEST_LOAD, () => this.enter('failed'));
  }

  /** It is the page, though it may need a while to get ready: each word gives it more time. */
  heard(): void {
    if (this.phase === 'ready' || this.isLost) return;
    this.hasSpoken = true;
    this.wait(LONGEST_LOAD, () => this.enter('failed'));
  }

  ready(): void {
    this.hasSpoken = true;
    this.readySince = Date.now();
    clearTimeout(this.timer);
    this.enter('ready');
  }

  readonly loadEnded = (): void => {
    if (!this.hasSpoken && !this.isLost) this.wait(LONGEST_SILENCE, this.lose);
  };

  /** The first time the page is loaded again without a word. */
  readonly lose = (): void => {
    this.isLost = true;
    // A phone may end a page that works as often as the app is out of sight.
    if (Date.now() - this.readySince > LONGEST_LOAD) this.hasRetried = false;
    if (this.hasRetried) {
      clearTimeout(this.timer);
      this.enter('failed');
      void tellLostPart();
      return;
    }
    this.hasRetried = true;
    this.wait(RETRY_DELAY, this.reload);
    this.enter('loading');
  };

  readonly tryAgain = (): void => this.reload();

  close(): void {
    clearTimeout(this.timer);
  }

  private enter(phase: PageWatch['phase']): void {
    this.phase = phase;
    this.changed();
  }

  private wait(time: number, work: () => void): void {
    clearTimeout(this.timer);
    this.timer = setTimeout(work, time);
  }
}

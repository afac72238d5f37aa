import type {Candle} from '../studies/series';
import {UnknownPair, type AskCandles} from './candleService';

export type Trouble = 'failed' | 'unknown' | 'empty';

interface FeedListener {
  /** Replaces all candles given before. */
  first(candles: Candle[]): void;
  /** An update of the newest candle, or the candle that follows it. */
  live(candle: Candle): void;
  /** What went wrong, or nothing once it works again. */
  trouble(trouble?: Trouble): void;
}

const PAGE_SIZE = 300;
const LIVE_SIZE = 3;
const POLL_TIME = 2000;
/** A service may go on with candles without a price where the coin didn't exist yet. */
const MOST_QUIET_PAGES = 50;

interface OlderWish {
  before: number;
  give: (candles: Candle[]) => void;
  quietPages: number;
}

/** Keeps the candles of one market coming, and tries again until they do. Once closed, it tells nothing more. */
export class CandleFeed {
  private newest: number | undefined;
  private wish: OlderWish | undefined;
  private readonly busy = {newest: false, older: false};
  private readonly troubles: {newest?: Trouble; older?: Trouble} = {};
  private timer: ReturnType<typeof setInterval> | undefined;
  private isClosed = false;

  constructor(
    private readonly ask: AskCandles,
    private readonly listener: FeedListener,
  ) {}

  /** Begins, or catches up after a pause. */
  resume(): void {
    if (this.timer !== undefined) return;
    this.timer = setInterval(() => this.tick(), POLL_TIME);
    this.tick();
  }

  pause(): void {
    clearInterval(this.timer);
    this.timer = undefined;
  }

  close(): void {
    this.pause();
    this.isClosed = true;
  }

  /** Gives the page of candles before that time, which is empty where the history begins. */
  older(before: number, give: OlderWish['give']): void {
    this.wish = {before, give, quietPages: 0};
    if (this.timer !== undefined) void this.attempt('older', () => this.loadOlder());
  }

  private tick(): void {
    void this.attempt('newest', () => this.loadNewest());
    if (this.wish) void this.attempt('older', () => this.loadOlder());
  }

  private async attempt(end: 'newest' | 'older', load: () => Promise<Trouble | void>): Promise<void> {
    if (this.busy[end]) return;
    this.busy[end] = true;
    const trouble = await load().catch((error): Trouble => (error instanceof UnknownPair ? 'unknown' : 'failed'));
    this.busy[end] = false;
    this.troubles[end] = trouble ?? undefined;
    if (!this.isClosed) this.listener.trouble(this.troubles.newest ?? this.troubles.older);
  }

  /** Asks for enough candles to include the newest known one: it gets its final values, and no gap is left. */
  private async loadNewest(): Promise<Trouble | void> {
    const known = this.newest;
    const joins = (candles: Candle[]) => known !== undefined && candles[0]?.timestamp <= known;
    let candles = known === undefined ? [] : (await this.ask(LIVE_SIZE)).candles;
    if (!this.isClosed && !joins(candles)) ({candles} = await this.ask(PAGE_SIZE));
    if (this.isClosed) return undefined;
    if (candles.length === 0) return known === undefined ? 'empty' : 'failed';
    this.newest = Math.max(known ?? 0, candles[candles.length - 1].timestamp);
    if (known !== undefined && joins(candles)) {
      for (const candle of candles) if (candle.timestamp >= known) this.listener.live(candle);
    } else {
      this.wish = undefined;
      this.troubles.older = undefined;
      this.listener.first(candles);
    }
    return undefined;
  }

  private async loadOlder(): Promise<void> {
    const {wish} = this;
    if (!wish) return;
    const {candles, start} = await this.ask(PAGE_SIZE, wish.before);
    if (this.isClosed || wish !== this.wish) return;
    // Nobody has traded in all that time. The next tick asks for what lies before it.
    if (candles.length === 0 && start < wish.before && wish.quietPages < MOST_QUIET_PAGES) {
      wish.quietPages += 1;
      wish.before = start;
      return;
    }
    this.wish = undefined;
    wish.give(candles.filter(({timestamp}) => timestamp < wish.before));
  }
}

import {untilAccountChanges} from '../core/accountGuard';
import {LANAGER_STR} from '../i18n/lookup';
import type {TextKey} from '../i18n/textKey';
import {NetManager} from '../net/NetManager';
import {Toast} from '../ui/Toast';

/** The mask outlasts a request's own time limit, or its message would stand beside the request's. */
const SPARE_TIME = 1000;

/** The loading mask of one page: up while a request needs it, and gone with the page. */
export class PageMask {
  /** The page is gone. */
  isClosed = false;
  private end = () => {};
  /** Resolves as the page closes. */
  readonly closed = new Promise<void>((resolve) => (this.end = resolve));
  private running = 0;

  /** `isUnseen`: there is no page to cover. */
  constructor(private readonly isUnseen = false) {}

  private get covers(): boolean {
    return !this.isClosed && !this.isUnseen;
  }

  /** `requests` tells how many the work may wait for, one after the other. */
  async during<T>(work: () => Promise<T>, text = '', requests = 1): Promise<T> {
    this.running += 1;
    const limit = requests * NetManager.TIME_OUT + SPARE_TIME;
    if (this.covers) void Toast.showLoading(text, limit, undefined, {canLeave: true});
    try {
      return await work();
    } finally {
      this.running -= 1;
      if (this.running === 0 && this.covers) Toast.hidden();
    }
  }

  /**
   * `during` for a launch, or whatever else counts twice if it is sent twice. Whoever goes back meanwhile would take it for
   * cancelled, and send it again: he reads that it `goesOn`.
   */
  async sending<T>(work: () => Promise<T>, goesOn: TextKey, text?: string): Promise<T> {
    const isSameAccount = untilAccountChanges();
    let isUnderWay = true;
    void this.closed.then(() => {
      if (isUnderWay && isSameAccount()) Toast.show(LANAGER_STR(goesOn));
    });
    try {
      return await this.during(work, text);
    } finally {
      isUnderWay = false;
    }
  }

  /** For a page that closes. A request that ends later must not hide the mask of another page. */
  close(): void {
    if (this.running > 0 && this.covers) Toast.hidden();
    this.isClosed = true;
    this.end();
  }
}

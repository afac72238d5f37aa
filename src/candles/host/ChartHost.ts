/*
 * Runs the charting page in a web view and carries messages between it and the owner. A load
 * begins with `updateKlineChart`, which sets a new source and an empty queue; messages wait there
 * until the page reports its chart ready, and then go out in order. `PageWatch` follows the load
 * and can ask the owner for another one.
 */
import {RESORCEMODEL_CHARTTYPE} from '../../core/tables/markets';
import type {WebSource, WebViewHandle} from '../../platform/webview.types';
import {PageWatch} from '../../ui/charts/PageWatch';
import {readMessage, type FromPage, type ToPage} from '../protocol/messages';
import {removeStudyScript} from '../protocol/scripts';
import {symbolInfoOf} from '../protocol/symbols';
import {pageSource, type KLineChartOptions} from './pageAddress';

export interface ChartHandle {
  updateKlineChart(load: {options: KLineChartOptions; isreload: boolean}): void;
  sendMessage(message: ToPage): void;
  removeAllStudies(): void;
}

export interface ChartOwner {
  /** Gets every message of the page, after the host. */
  __message(message: FromPage): void;
  /** Must call `updateKlineChart` with the values that the screen has by then. */
  reload(): void;
}

/**
 * Milliseconds from sending the queue to calling the page ready, which leaves the page time to act
 * on it.
 */
const SHOW_DELAY = 200;

/** Loads the charting page, and carries the messages both ways. */
export class ChartHost implements ChartHandle {
  readonly view: {current: WebViewHandle | null} = {current: null};
  readonly page = new PageWatch(() => this.owner.reload());
  source: WebSource | undefined;

  private chartInitOption: KLineChartOptions | undefined;
  /**
   * Never cleared: after one reload on iOS each later 'onload' is answered too.
   */
  private wasReloadedOnIOS = false;
  private studyIds: string[] = [];
  /** What was sent before the page could hear it; nothing once it is ready. */
  private waiting: ToPage[] | undefined = [];
  private showing: ReturnType<typeof setTimeout> | undefined = undefined;

  constructor(
    private readonly owner: ChartOwner,
    private readonly mode = RESORCEMODEL_CHARTTYPE.LOCAL,
  ) {}

  /**
   * The old timer goes first, or it could call the new page ready too early. `source` is set
   * before `begin`, since the panel reads it when the watch reports a change. Messages still
   * waiting from the former load are dropped.
   */
  updateKlineChart({options, isreload}: {options: KLineChartOptions; isreload: boolean}): void {
    clearTimeout(this.showing);
    this.chartInitOption = options;
    this.wasReloadedOnIOS ||= isreload && options.platform === 'ios';
    this.studyIds = [];
    this.waiting = [];
    this.source = pageSource(options, this.mode);
    this.page.begin();
  }

  sendMessage(message: ToPage): void {
    if (this.waiting) this.waiting.push(message);
    else this.deliver(message);
  }

  /**
   * `splice(0)` empties the list as it hands out the ids, so a second call sends nothing.
   */
  removeAllStudies(): void {
    for (const id of this.studyIds.splice(0)) this.sendMessage({type: 'eval', params: removeStudyScript(id)});
  }

  /**
   * An arrow field, so it can be passed as a prop without losing `this`. Unreadable text is
   * dropped before `heard` and doesn't count as a sign of life.
   */
  readonly onMessage = (text: string): void => {
    const message = readMessage<FromPage>(text);
    if (!message) return;
    this.page.heard();
    if (message.type === 'onload') this.answerLoad();
    else if (message.type === 'onChartReady') this.chartIsReady();
    else if (message.type === 'STUDY_EVENT') {
      const {id, event} = message.params;
      if (event === 'add') this.studyIds.push(id);
      if (event === 'remove') this.studyIds = this.studyIds.filter((other) => other !== id);
    }
    this.owner.__message(message);
  };

  close(): void {
    clearTimeout(this.showing);
    this.page.close();
  }

  /**
   * Without a mounted view the message is lost, not queued.
   */
  private deliver(message: ToPage): void {
    const view = this.view.current;
    const text = JSON.stringify(message);
    if (view?.injectJavaScript) view.injectJavaScript(`webviewCallback(${text});true;`);
    else view?.postMessage(text);
  }

  /**
   * Bypasses the queue, which would hold the data back until 'onChartReady'.
   */
  private answerLoad(): void {
    if (!this.wasReloadedOnIOS || !this.chartInitOption) return;
    const {pricescale, minmov, symbol, exchange, interval, timezone, utcoffset} = this.chartInitOption;
    const symbolinfo = symbolInfoOf(symbol, exchange);
    this.deliver({
      type: 'RELOAD_DATA',
      params: {pricescale, minmov, symbolinfo, symbol, interval: interval.interval_tv, timezone, utcoffset},
    });
  }

  /**
   * The queue is taken away before it is delivered, so anything sent from now on goes straight to
   * the page.
   */
  private chartIsReady(): void {
    const {waiting = []} = this;
    this.waiting = undefined;
    waiting.forEach((message) => this.deliver(message));
    this.showing = setTimeout(() => this.page.ready(), SHOW_DELAY);
  }
}

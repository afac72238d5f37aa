import {RESORCEMODEL_CHARTTYPE} from '../../core/tables/markets';
import {NetManager} from '../../net/NetManager';
import type {WebSource, WebViewHandle} from '../../platform/webview.types';
import {Watched} from '../../ui/Watched';
import {readMessage, type FromPage, type ToPage} from '../protocol/messages';
import {removeStudyScript} from '../protocol/scripts';
import {symbolInfoOf} from '../protocol/symbols';
import {Timers} from '../Timers';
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

const SHOW_DELAY = 200;
const RETRY_DELAY = 100;
const RETRIES = 3;

/** Loads the charting page, watches that it gets ready, and carries the messages both ways. */
export class ChartHost extends Watched implements ChartHandle {
  readonly view: {current: WebViewHandle | null} = {current: null};
  /** Each load has a web view of its own, so that nothing of an earlier page is heard. */
  load: {number: number; source: WebSource} | undefined;
  phase: 'loading' | 'ready' | 'failed' = 'loading';

  private chartInitOption: KLineChartOptions | undefined;
  private wasReloadedOnIOS = false;
  private retries = 0;
  private studyIds: string[] = [];
  /** What was sent before the page could hear it; nothing once it is ready. */
  private waiting: ToPage[] | undefined = [];
  private readonly timers = new Timers<'watchdog' | 'show' | 'retry'>();

  constructor(
    private readonly owner: ChartOwner,
    private readonly mode = RESORCEMODEL_CHARTTYPE.LOCAL,
  ) {
    super();
  }

  updateKlineChart({options, isreload}: {options: KLineChartOptions; isreload: boolean}): void {
    this.timers.stopAll();
    this.chartInitOption = options;
    this.wasReloadedOnIOS ||= isreload && options.platform === 'ios';
    this.studyIds = [];
    this.waiting = [];
    this.load = {number: (this.load?.number ?? 0) + 1, source: pageSource(options, this.mode)};
    this.enter('loading');
    // A document that never arrives reports no end of its load.
    this.startWatchdog();
  }

  sendMessage(message: ToPage): void {
    if (this.waiting) this.waiting.push(message);
    else this.deliver(message);
  }

  removeAllStudies(): void {
    for (const id of this.studyIds.splice(0)) this.sendMessage({type: 'eval', params: removeStudyScript(id)});
  }

  readonly reload = (): void => this.owner.reload();

  readonly onLoadEnd = (): void => {
    if (this.phase === 'loading' && this.waiting) this.startWatchdog();
  };

  readonly onError = (): void => {
    if (this.phase === 'failed') return;
    this.timers.stopAll();
    this.enter('failed');
    if (this.retries > RETRIES) return;
    this.timers.start('retry', RETRY_DELAY, () => {
      this.retries++;
      this.reload();
    });
  };

  readonly onMessage = (text: string): void => {
    const message = readMessage<FromPage>(text);
    if (!message) return;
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
    this.timers.stopAll();
  }

  private enter(phase: ChartHost['phase']): void {
    this.phase = phase;
    this.changed();
  }

  private startWatchdog(): void {
    this.timers.start('watchdog', NetManager.MAX_TIME_OUT, this.onError);
  }

  private deliver(message: ToPage): void {
    const view = this.view.current;
    const text = JSON.stringify(message);
    if (view?.injectJavaScript) view.injectJavaScript(`webviewCallback(${text});true;`);
    else view?.postMessage(text);
  }

  private answerLoad(): void {
    if (!this.wasReloadedOnIOS || !this.chartInitOption) return;
    const {pricescale, minmov, symbol, exchange, interval, timezone, utcoffset} = this.chartInitOption;
    const symbolinfo = symbolInfoOf(symbol, exchange);
    this.deliver({
      type: 'RELOAD_DATA',
      params: {pricescale, minmov, symbolinfo, symbol, interval: interval.interval_tv, timezone, utcoffset},
    });
  }

  private chartIsReady(): void {
    const {waiting = []} = this;
    this.waiting = undefined;
    waiting.forEach((message) => this.deliver(message));
    this.timers.stop('watchdog');
    this.timers.start('show', SHOW_DELAY, () => {
      this.retries += RETRIES;
      this.enter('ready');
    });
  }
}

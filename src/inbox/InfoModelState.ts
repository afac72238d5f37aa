/*
 * Holds what the info pages show and takes service replies into it. The parse methods turn raw
 * records into typed ones, and `joinPage` either starts a list anew or appends to it, so pages
 * must be taken in order and once each. The warning getters derive their lists from the stored
 * subscriptions and the constants of `marketWarnings`. The static requests store nothing; their
 * callers pass the reply on. A change of account clears what belongs to the user.
 */
import {onAccountChange} from '../core/accountGuard';
import {ExStorage} from '../core/ExStorage';
import {ownExchange} from '../core/helpers/userExchange';
import {InfoType, periodOfResolution} from '../core/tables/enums';
import {PlatformApi} from '../core/tables/platformApi';
import {fitted} from '../model/fitting';
import {toRecords} from '../model/parsing';
import {Action} from '../net/Action';
import type {Reply} from '../net/NetManager';
import {post} from '../net/post';
import {showCode} from '../net/standardCourse';
import {applicationName} from '../platform/appInfo';
import {
  VOMessage,
  VONews,
  VONotice,
  VOSubscribeWarning,
  WarningType,
  type VideoMeta,
  type VOVideo,
} from '../model/infoRecords';
import {
  INTERVAL_WARNINGS,
  namedWarnings,
  SHAPE_WARNINGS,
  UP_DOWN_COINS,
  upDownWarnings,
  WARNING_CHART_PERIODS,
  WARNING_COINS,
  WARNING_INDICATORS,
  WARNING_PERIODS,
  type IntervalWarning,
  type ShapeWarning,
} from './marketWarnings';

/** The list after a page of it arrived: page 0 replaces what is held. */
const joinPage = <T>(held: T[], page: T[], pageNum: number): T[] => (pageNum === 0 ? page : [...held, ...page]);

/** Notices, mails, news and videos. The lists given out are the state's own. */
export class InfoModelState {
  private _infoPage: string = InfoType.News;
  private _noticeList: VONotice[] = [];
  private _messageList: VOMessage[] = [];
  private _sum = 0;
  private _isMessageFinishLoaded = false;
  private _newsList: VONews[] = [];
  private _isNewsFinishLoaded = false;
  /**
   * Finish flags for lists that have no field of their own, under keys the callers choose.
   */
  private _finished: Record<string, boolean> = {};
  private _subscribeWarningList: VOSubscribeWarning[] = [];
  private _youtubeMetaVideos: Record<string, VideoMeta> = {};

  /** Unread mails, as the service or the mail list last told. */
  sumUnRead = 0;
  videosNews: VOVideo[] = [];
  videosStudy: VOVideo[] = [];

  /**
   * The listener is registered once for each instance and keeps it reachable.
   */
  constructor() {
    onAccountChange(() => this.forgetAccount());
  }

  get infoPage(): string {
    return this._infoPage;
  }
  setInfoPage(page: string): void {
    this._infoPage = page;
  }

  get noticeList(): VONotice[] {
    return this._noticeList;
  }

  parseNotice(records: unknown, pageNum: number): void {
    // Missing records leave the list as it was, even for page 0; an empty array for page 0 clears
    // it.
    if (!records) return;
    this._noticeList = joinPage(this._noticeList, toRecords(records, VONotice), pageNum);
  }

  get messageList(): VOMessage[] {
    return this._messageList;
  }
  /** For the mail list, which marks and deletes. */
  setMessageList(mails: readonly VOMessage[]): void {
    // Copies the array, so later changes to the caller's own don't reach the state; the mails
    // themselves are shared.
    this._messageList = [...mails];
  }
  /** All mails, read or not. */
  get sum(): number {
    return this._sum;
  }
  get isMessageFinishLoaded(): boolean {
    return this._isMessageFinishLoaded;
  }
  setIsMessageFinishLoaded(finished: boolean): void {
    this._isMessageFinishLoaded = finished;
  }

  /** Takes a whole mail reply. One without a list changes the counts only. */
  parseMessage(reply: {sumUnRead?: unknown; sum?: unknown; data?: unknown} | null | undefined, pageNum: number): void {
    if (!reply) return;
    // The counts are taken before the list is looked at, so a reply that carries only counts still
    // updates them.
    this.sumUnRead = fitted(0, reply.sumUnRead);
    this._sum = fitted(0, reply.sum);
    if (!reply.data) return;
    const page = toRecords(reply.data, VOMessage);
    // Only an empty page ends the list. A short last page doesn't, so one more request is needed
    // to find the end.
    this._isMessageFinishLoaded = page.length === 0;
    this._messageList = joinPage(this._messageList, page, pageNum);
  }

  get newsList(): VONews[] {
    return this._newsList;
  }
  get isNewsFinishLoaded(): boolean {
    return this._isNewsFinishLoaded;
  }
  setIsNewsFinishLoaded(finished: boolean): void {
    this._isNewsFinishLoaded = finished;
  }

  parseNews(records: unknown, pageNum: number): void {
    if (!records) return;
    const page = toRecords(records, VONews);
    // As with mails, the end shows only when a page comes back without records.
    this._isNewsFinishLoaded = page.length === 0;
    this._newsList = joinPage(this._newsList, page, pageNum);
  }

  /**
   * Undefined means that nothing was noted for the key since the start or the last change of
   * account.
   */
  getIsFinishLoaded(key: string): boolean | undefined {
    return this._finished[key];
  }
  setIsFinishLoaded(key: string, finished: boolean): void {
    this._finished[key] = finished;
  }

  getStudyVideoInfoByKey(key: string): VOVideo | undefined {
    // An empty key finds nothing, even if a video carries an empty one.
    return key ? this.videosStudy.find((video) => video.key === key) : undefined;
  }

  get youtubeMetaVideos(): Record<string, VideoMeta> {
    return this._youtubeMetaVideos;
  }
  setYoutubeMetaVideos(videoId: string, meta?: VideoMeta | null): void {
    // Answers of another type, or none, are dropped and leave an earlier entry in place. The
    // record is changed in place, so comparing references won't reveal a new entry.
    if (meta?.type === 'video') this._youtubeMetaVideos[videoId] = meta;
  }

  get subscribeWarningList(): VOSubscribeWarning[] {
    return this._subscribeWarningList;
  }
  parseSubscribeWarning(reply?: {data?: unknown} | null): void {
    // A reply replaces the whole list, as warnings don't come in pages here; without a reply the
    // old list stays.
    if (reply) this._subscribeWarningList = toRecords(reply.data, VOSubscribeWarning);
  }
  getPriceWarningList(type: WarningType): VOSubscribeWarning[] {
    return this._subscribeWarningList.filter((warning) => warning.type === type);
  }

  get symbols_updown(): VOSubscribeWarning[] {
    return upDownWarnings(this._subscribeWarningList);
  }
  get interval_warning(): VOSubscribeWarning[] {
    return namedWarnings(INTERVAL_WARNINGS, WarningType.Interval, this._subscribeWarningList);
  }
  get shape_warning(): VOSubscribeWarning[] {
    return namedWarnings(SHAPE_WARNINGS, WarningType.Shape, this._subscribeWarningList);
  }

  get symbols_warning(): string[] {
    // A copy, so that a caller who sorts or edits it leaves the constant alone.
    return [...WARNING_COINS];
  }
  get symbols_warning_default(): string[] {
    return WARNING_COINS.slice(0, 2);
  }
  get inds_warning(): string[] {
    return [...WARNING_INDICATORS];
  }
  get inds_default(): string[] {
    return WARNING_INDICATORS.slice(0, 2);
  }
  get init_symbols_updown(): string[] {
    return [...UP_DOWN_COINS];
  }
  get Interval_warning(): string[] {
    return [...WARNING_PERIODS];
  }
  get period_warning(): string[] {
    return [...WARNING_CHART_PERIODS];
  }
  get init_interval_warning(): IntervalWarning[] {
    // Copies each entry too, because a caller may switch fields on its own set; nested values
    // would still be shared.
    return INTERVAL_WARNINGS.map((each) => ({...each}));
  }
  get init_shape(): ShapeWarning[] {
    return SHAPE_WARNINGS.map((each) => ({...each}));
  }
  get_cfg_interval(name: string): IntervalWarning | undefined {
    // Searches a fresh copy, so changing the result affects neither the constants nor a later
    // call.
    return this.init_interval_warning.find((each) => each.name === name);
  }
  get_cfg_shape(name: string): ShapeWarning | undefined {
    return this.init_shape.find((each) => each.name === name);
  }

  tvperiodToPeriod(period: string): string {
    // A period without a counterpart in the table is returned unchanged.
    return periodOfResolution(period) ?? period;
  }

  /** The first exchange that the stored selection switches on. */
  get selectWarnExchange(): string {
    // The storage key starts with the application's name, so changing that name loses the stored
    // selection.
    const selection = ExStorage.instance.getSSDValue<Record<string, boolean>>(`${applicationName}warnExchanges`);
    // Takes the first key with a truthy value: `{a: false, b: true}` gives `b`. With nothing
    // stored or nothing switched on, `name` is undefined and the next line falls back to `EMPTY`.
    const name = Object.keys(selection ?? {}).find((key) => selection?.[key]);
    return PlatformApi[name as keyof typeof PlatformApi] ?? PlatformApi.EMPTY;
  }
  get defaultExchange(): string {
    // Uses `||` and not `??`, so an empty name also gives way to the user's own exchange.
    return this.selectWarnExchange || ownExchange();
  }

  static async getWarnings(
    pageNum: number,
    exchanges: unknown,
    symbols: unknown,
    inds: unknown,
    interval: unknown,
  ): Promise<Reply> {
    const reply = await post('v1/warnings', {body: {pageNum, exchanges, symbols, inds, interval}});
    // Throws the reply itself and not an `Error`, so whoever catches it can read `code`. The three
    // requests below go another way: they show the code and resolve to undefined.
    if (reply.code !== 0) throw reply;
    return reply;
  }
  static getWarning_sub(): Promise<Reply | undefined> {
    return requestWarnings(Action.Warning_sub, {});
  }
  static getWarning_set(settings: object): Promise<Reply | undefined> {
    return requestWarnings(Action.Warning_set, settings);
  }
  static getWarning_log(page: number, type: number): Promise<Reply | undefined> {
    return requestWarnings(Action.Warning_log, {page, type});
  }

  private forgetAccount(): void {
    // `dispose` drops news and notices; the lines after it clear what a change of language must
    // keep. Videos and the chosen page outlive both.
    this.dispose();
    this._messageList = [];
    this._sum = 0;
    this.sumUnRead = 0;
    this._isMessageFinishLoaded = false;
    this._finished = {};
    this._subscribeWarningList = [];
  }

  /** Runs also after a change of language, which keeps the mails. */
  dispose(): void {
    this._newsList = [];
    this._noticeList = [];
  }
}

/**
 * Undefined means that the service refused and the user has already been shown the code, so
 * callers should just stop. A rejection of `post` isn't caught here and reaches them.
 */
async function requestWarnings(path: string, body: object): Promise<Reply | undefined> {
  const reply = await post(path, {body});
  if (reply.code === 0) return reply;
  showCode(reply.code);
  return undefined;
}

import {forThisAccount, setAccountTimeout, untilAccountChanges} from '../core/accountGuard';
import {ExStorage} from '../core/ExStorage';
import {Common} from '../core/helpers/Common';
import {Logger} from '../core/helpers/Logger';
import {LANAGER_STR, NIM_APPMODEL, NIM_CFG, NIM_COMMONMANAGER, Toast} from '../core/registry';
import {logEvent} from '../platform/analytics';
import {writeDocument} from '../platform/files';
import {hasOtherTabs} from '../platform/otherTabs';
import {AESTool} from './AESTool';
import {bytesToBase64} from './base64';
import {HTTP_REQ_EVENT, HttpRequest} from './HttpRequest';
import {netFailure, NetFailure} from './NetFailure';
import {requestPicture, uploadPicture} from './pictures';
import {PUBLIC_PATHS} from './publicPaths';
import {StringUtil} from './StringUtil';

/**
 * Every reply of the service: a result code, 0 for success, beside the fields of its request, which a request
 * function names as `Reply & {...}`. A damaged reply may lack any of them.
 */
export interface Reply {
  code: number;
  data?: unknown;
  [field: string]: unknown;
}

/** A request on its way, which its sender may end. */
export interface Call<T> {
  answer: Promise<T>;
  /** False once the request was answered or cancelled, or the account has changed. */
  isOut(): boolean;
  end(): void;
}

interface PictureRequest {
  /** The full address. */
  urlPath: string;
  /** JSON text. */
  params: string;
  isTip?: boolean;
  msg?: string;
}

const SESSION_KEY = 'session';
const SIGN_OUT_DELAY = 1000;

/** The reply with its code as a number; nothing for what is no reply of the service. */
function readReply(parsed: unknown): object | undefined {
  if (typeof parsed !== 'object' || parsed === null) return undefined;
  const {code} = parsed as {code?: unknown};
  if (code === undefined || typeof code === 'number') return parsed;
  return typeof code === 'string' && StringUtil.isNumeric(code) ? {...parsed, code: Number(code)} : undefined;
}

const originOf = (address: string) => /^[a-z]+:\/\/[^/]+/i.exec(address)?.[0].toLowerCase();

/** All traffic with the service: addresses, the session token, and the requests that are out. */
export class NetManager {
  static readonly TIME_OUT = 15000;
  /** The longest that a loading screen waits. */
  static readonly MAX_TIME_OUT = 15000;

  /** The requests that are out, by relative path, or by address for `httpGet`. */
  static ReqActionListCallFun: Record<string, HttpRequest[]> = {};

  private static _cookie: string | undefined;
  /** The stored form of the token. */
  private static stored: unknown;

  /** The base address, ending with "/"; chosen once, until someone sets the model's address anew. */
  static get HTTPURL(): string {
    const model = NIM_APPMODEL;
    if (model.apiUrl) return model.apiUrl;
    const debug = model.debugSetCfg;
    const url = debug && debug.isConfig === 0 && debug.httpUrl ? debug.httpUrl : NIM_CFG.pro.httpUrl;
    model.setApiUrl(url);
    return url;
  }

  /** The session token; until one is set, the stored one. Another tab may have renewed that. */
  static get cookie(): string | undefined {
    const stored = ExStorage.instance.getSSDValue(SESSION_KEY);
    if (stored !== this.stored) {
      this.stored = stored;
      this._cookie = typeof stored === 'string' && stored !== '' ? AESTool.decrypt(stored) : undefined;
    }
    return this._cookie;
  }

  /** An empty token clears the memory only; the stored one is cleared by the sign-out. */
  static setCookie(token: string) {
    if (Common.isNotEmpty(token)) ExStorage.instance.setSSDValue(SESSION_KEY, AESTool.encrypt(token));
    this.stored = ExStorage.instance.getSSDValue(SESSION_KEY);
    this._cookie = token ?? '';
  }

  /**
   * Posts JSON text to a relative path. Resolves with the reply whatever its `code`; rejects with a
   * `NetFailure` after an error status, an unreadable reply, a time-out or a lost connection. A request
   * answered 401 (which signs out) or cancelled never settles, nor does one during which the account
   * changed, unless its path is public. That one isn't ended: a write is still carried out.
   * The token goes out whenever one is known. Features call `post`.
   */
  static httpService<T = Reply>(path: string, body?: string, apiUrl?: string | null): Promise<T> {
    return this.open<T>(path, body, apiUrl).answer;
  }

  /**
   * As `httpService`, for a caller that may end its own request. With `tried` the request goes out under that
   * session in place of the current one, which a refusal then leaves alone: the promise rejects.
   */
  static open<T = Reply>(path: string, body?: string, apiUrl?: string | null, tried?: string): Call<T> {
    const address = (apiUrl ?? this.HTTPURL) + path;
    // A server that is only being tried out must not learn the session.
    const isOwnServer = apiUrl === undefined || apiUrl === null || originOf(apiUrl) === originOf(this.HTTPURL);
    let token = isOwnServer ? (tried ?? this.cookie) : undefined;

    const isSameAccount = untilAccountChanges();
    // A session that is being tried is the next account's, whatever becomes of the present one.
    const isWanted = () => isSameAccount() || PUBLIC_PATHS.has(path) || tried !== undefined;

    const request = new HttpRequest();
    const answer = new Promise<T>((resolve, reject) => {
      request.once(HTTP_REQ_EVENT.COMPLETE, (event) => {
        if (!this.forget(path, request) || !isWanted()) return;
        const reply = readReply(event.data);
        if (reply) resolve(reply as T);
        else reject(netFailure({gotAnswer: true}));
      });
      request.once(HTTP_REQ_EVENT.ERROR, ({status, noAnswer, timedOut}) => {
        const isAwaited = this.forget(path, request) && isWanted();
        // A visitor has no session to end, and the sign-out would ask for the same again.
        const isVisitorsRead = !token && PUBLIC_PATHS.has(path);
        const isRefused = status === 401 && isOwnServer && !isVisitorsRead;
        if (isRefused && tried === undefined && isSameAccount() && this.isInForce(token)) this.signOutAfter401(token);
        else if (!isAwaited) return;
        else if (isRefused && tried !== undefined) reject(new NetFailure(LANAGER_STR('auth_session_expired'), true));
        else reject(netFailure({gotAnswer: !noAnswer, timedOut}));
      });
    });
    this.reisterReqAction(path, request);
    request.http.timeout = this.TIME_OUT;
    const start = () => {
      const headers = ['Content-Type', 'application/json'];
      if (token) headers.push('Authorization', 'Bearer ' + token);
      request.start(address, body, 'post', 'json', headers);
    };
    if (!hasOtherTabs || PUBLIC_PATHS.has(path)) start();
    else {
      // Once another tab has signed out or in, this one sends nothing more.
      void ExStorage.instance.signedIn.isSamePerson().then((isSame) => {
        if (!isSame) this.forget(path, request);
        if (!isSame || request.isEnded) return;
        // Another tab may have renewed it. What was begun before a sign-in here must not go out for the next person.
        if (token && tried === undefined && isSameAccount()) token = this.cookie;
        start();
      });
    }
    return {
      answer,
      isOut: () => this.isRegistered(path, request) && isWanted(),
      end: () => {
        if (this.forget(path, request)) abort(request);
      },
    };
  }

  /** Reads a full address as text; rejects with a `NetFailure`. */
  static httpGet(url: string): Promise<string> {
    const request = new HttpRequest();
    return new Promise((resolve, reject) => {
      request.once(HTTP_REQ_EVENT.COMPLETE, (event) => {
        if (this.forget(url, request)) resolve(event.data as string);
      });
      request.once(HTTP_REQ_EVENT.ERROR, ({noAnswer, timedOut}) => {
        if (this.forget(url, request)) reject(netFailure({gotAnswer: !noAnswer, timedOut}));
      });
      this.reisterReqAction(url, request);
      request.http.timeout = this.TIME_OUT;
      request.start(url);
    });
  }

  /** Uploads the local picture; resolves with the reply whatever the HTTP status. */
  static uploadImage<T = Reply & {url?: string}>(path: string, uri: string): Promise<T> {
    const upload = async () => {
      if (hasOtherTabs) await this.whileSamePerson();
      return uploadPicture<T>(this.HTTPURL + path, uri, this.cookie);
    };
    return forThisAccount(upload());
  }

  /**
   * Has the service draw a picture and resolves with the address of its file. Any other answer is an
   * error with the answered text, and shows `msg` when `isTip` is set.
   */
  static async downloadImageWithPost({urlPath, params, isTip, msg}: PictureRequest): Promise<string> {
    if (hasOtherTabs) await this.whileSamePerson();
    const key = urlPath.startsWith(this.HTTPURL) ? urlPath.slice(this.HTTPURL.length) : urlPath;
    const request = new HttpRequest();
    this.reisterReqAction(key, request);
    const unlessCancelled = () => (this.forget(key, request) ? undefined : new Promise(() => {}));
    try {
      const drawing = requestPicture(request.http, urlPath, params, this.cookie).finally(unlessCancelled);
      const answer = await forThisAccount(drawing);
      if (typeof answer !== 'string') {
        return await forThisAccount(writeDocument(`image_${Date.now()}.jpg`, bytesToBase64(answer)));
      }
      if (isTip && msg) Toast.show(msg);
      throw new Error(answer);
    } catch (error) {
      Logger.Warn(`No picture from ${urlPath}`);
      throw error;
    }
  }

  /** Never settles once another tab has signed out or in: this one sends nothing more. */
  private static async whileSamePerson(): Promise<void> {
    if (!(await ExStorage.instance.signedIn.isSamePerson())) await new Promise(() => {});
  }

  static reisterReqAction(key: string, request: HttpRequest) {
    (this.ReqActionListCallFun[key] ??= []).push(request);
  }

  /** The newest request that is out under the key. */
  static getRequestByReqAction(key: string): HttpRequest | undefined {
    return this.ReqActionListCallFun[key]?.at(-1);
  }

  /** Forgets all requests under the key, whose promises then never settle, and ends them with `abort`. */
  static removeReqAction(key: string, shouldAbort = false) {
    const requests = this.ReqActionListCallFun[key] ?? [];
    delete this.ReqActionListCallFun[key];
    if (shouldAbort) requests.forEach(abort);
  }

  static removeReqActions(keys: string[], shouldAbort = false) {
    for (const key of keys) this.removeReqAction(key, shouldAbort);
  }

  static async ananlyNET_ERROR(error: unknown) {
    await logEvent('NIMBRA_NET_ERROR', {
      description: String(error),
      device: NIM_COMMONMANAGER.getUUID(),
      system: NIM_COMMONMANAGER.getSystem(),
    });
  }

  private static isRegistered(key: string, request: HttpRequest): boolean {
    return this.ReqActionListCallFun[key]?.includes(request) ?? false;
  }

  /** Takes the request off the list; false when it was cancelled before. */
  private static forget(key: string, request: HttpRequest): boolean {
    if (!this.isRegistered(key, request)) return false;
    const left = this.ReqActionListCallFun[key].filter((other) => other !== request);
    if (left.length > 0) this.ReqActionListCallFun[key] = left;
    else delete this.ReqActionListCallFun[key];
    return true;
  }

  /** False once another session was made: the refusal of an earlier one doesn't concern it. */
  private static isInForce(sentToken: string | undefined): boolean {
    return !this.cookie || this.cookie === sentToken;
  }

  private static signOutAfter401(sentToken: string | undefined) {
    setAccountTimeout(() => {
      const token = this.cookie;
      if (!this.isInForce(sentToken)) {
        Logger.Info('A request of an earlier session was refused');
        return;
      }
      NIM_COMMONMANAGER.exitLoginSceen();
      if (token) Toast.show(LANAGER_STR('auth_session_expired'));
    }, SIGN_OUT_DELAY);
  }
}

function abort(request: HttpRequest) {
  request.isEnded = true;
  request.clear();
  request.http.abort();
}

import {EventProtocol} from '../core/EventProtocol';
import {Logger} from '../core/helpers/Logger';
import {StringUtil} from './StringUtil';

export const HTTP_REQ_EVENT = {
  PROGRESS: 'progress',
  ERROR: 'error',
  COMPLETE: 'complete',
} as const;

type ResponseType = 'text' | 'json' | 'xml' | 'arraybuffer';

interface HttpRequestEvent {
  name: (typeof HTTP_REQ_EVENT)[keyof typeof HTTP_REQ_EVENT];
  /** The parsed reply, the fraction loaded, or the text of the failure. */
  data: unknown;
  /** Only with 401. */
  status?: number;
  /** Set when the service never answered: a lost connection or a time-out. */
  noAnswer?: boolean;
  timedOut?: boolean;
}

/** One request of the platform's HTTP client, its outcome told by a single "complete" or "error" event. */
export class HttpRequest extends EventProtocol {
  /** Set by whoever ends it, perhaps before it was sent. */
  isEnded = false;
  private _http = new XMLHttpRequest();
  private _url = '';
  private _responseType: ResponseType = 'text';
  private _data: unknown = undefined;

  get url() {
    return this._url;
  }

  get data() {
    return this._data;
  }

  /** The platform's request, for its time-out and its abort. */
  get http() {
    return this._http;
  }

  /** `headers` lists names and values in turn. */
  send(
    url: string,
    data: unknown = null,
    method = 'get',
    responseType: ResponseType = 'text',
    headers: string[] | null = null,
  ) {
    this._responseType = responseType;
    this._url = url;
    this._data = undefined;
    const http = this._http;
    http.open(method.toUpperCase(), url, true);

    let body = data;
    if (headers) {
      for (let i = 0; i + 1 < headers.length; i += 2) http.setRequestHeader(headers[i], headers[i + 1]);
    } else if (data && typeof data !== 'string') {
      http.setRequestHeader('Content-Type', 'application/json');
      body = JSON.stringify(data);
    } else {
      http.setRequestHeader('Content-Type', 'application/x-www-form-urlencoded');
    }

    http.responseType = responseType === 'arraybuffer' ? 'arraybuffer' : 'text';
    http.onprogress = (event) => {
      if (event.lengthComputable) {
        this.dispatchEvent({name: HTTP_REQ_EVENT.PROGRESS, data: event.loaded / event.total});
      }
    };
    http.onerror = () => this.failed();
    http.ontimeout = () => this.noAnswer('Request timed out', true);
    http.onload = () => this.loaded();
    http.send(body as XMLHttpRequestBodyInit | null);
  }

  /** As `send`; an address or a header that the platform refuses is told as an "error" event. */
  start(...request: Parameters<HttpRequest['send']>) {
    try {
      this.send(...request);
    } catch (error) {
      this.noAnswer(String(error));
    }
  }

  once(name: HttpRequestEvent['name'], listener: (event: HttpRequestEvent) => void) {
    this.addOnceEventListener(name, listener as Parameters<EventProtocol['addOnceEventListener']>[1]);
  }

  error(data: unknown, status?: number) {
    this.fail({name: HTTP_REQ_EVENT.ERROR, data, status});
  }

  complete() {
    this.clear();
    let reply: unknown;
    try {
      reply = this.parseReply();
    } catch (error) {
      this.error(error instanceof Error ? error.message : String(error));
      return;
    }
    this._data = reply;
    this.dispatchEvent({name: HTTP_REQ_EVENT.COMPLETE, data: Array.isArray(reply) ? [reply] : reply});
  }

  clear() {
    const http = this._http;
    http.onload = null;
    http.onprogress = null;
    http.onabort = null;
    http.onerror = null;
    http.ontimeout = null;
  }

  private loaded() {
    const status = this._http.status || 200;
    if (status >= 200 && status < 300) this.complete();
    else if (status === 401) this.error(this._http.responseText, 401);
    else this.error(`[${status}]${this._http.statusText}:${this._http.responseURL}`);
  }

  private failed() {
    const {status, statusText} = this._http;
    if (status > 0) this.error(`Request failed Status:${status} text:${statusText}`);
    else this.noAnswer('No connection');
  }

  private noAnswer(data: string, timedOut = false) {
    this.fail({name: HTTP_REQ_EVENT.ERROR, data, noAnswer: true, timedOut});
  }

  private fail(event: HttpRequestEvent) {
    this.clear();
    Logger.Error(`Request failed: ${this._url} ${event.status ?? event.data}`);
    this.dispatchEvent(event);
  }

  private parseReply(): unknown {
    if (this._responseType === 'json') {
      const reply = parseJson(this._http.responseText);
      if (reply === undefined || reply === null) throw new Error('The reply is not JSON');
      return reply;
    }
    if (this._responseType === 'xml') return StringUtil.parseXMLFromString(this._http.responseText);
    return this._http.response ?? this._http.responseText;
  }
}

/** The app's JSON parse gives nothing for a text that isn't JSON; the error of the platform's own quotes the text. */
function parseJson(text: string): unknown {
  try {
    return JSON.parse(text);
  } catch {
    return undefined;
  }
}

/**
 * Stands in for the platform's HTTP client in tests: keeps what was sent until the test answers it. Under
 * Jest's fake clock it gives up at its time limit, as the real one does, and takes no answer after that.
 */
export class FakeHttp {
  static sent: FakeHttp[] = [];
  /** When set, gives the reply of each request at once; a request without one stays open. */
  static answer: ((request: FakeHttp) => unknown) | undefined = undefined;

  method = '';
  url = '';
  headers: Record<string, string> = {};
  body: string | undefined = undefined;
  timeout = 0;
  responseType = '';
  responseText = '';
  response: unknown = undefined;
  responseURL = '';
  status = 0;
  statusText = '';
  isAborted = false;
  onload: (() => void) | null = null;
  onerror: (() => void) | null = null;
  ontimeout: (() => void) | null = null;
  private limit: ReturnType<typeof setTimeout> | undefined;
  private hasTimedOut = false;

  /** Puts the fake in place, with nothing sent yet. */
  static install() {
    FakeHttp.sent = [];
    FakeHttp.answer = undefined;
    globalThis.XMLHttpRequest = FakeHttp as unknown as typeof XMLHttpRequest;
  }

  static get last(): FakeHttp {
    return FakeHttp.sent[FakeHttp.sent.length - 1];
  }

  /** The parsed body. */
  get json() {
    return JSON.parse(this.body ?? 'null');
  }

  getResponseHeader: (name: string) => string | null = () => null;

  open(method: string, url: string) {
    this.method = method;
    this.url = url;
  }

  setRequestHeader(name: string, value: string) {
    this.headers[name] = value;
  }

  send(body?: string) {
    this.body = body;
    FakeHttp.sent.push(this);
    if (this.timeout > 0 && 'clock' in setTimeout) this.limit = setTimeout(() => this.timeOut(), this.timeout);
    const reply = FakeHttp.answer?.(this);
    if (reply !== undefined) this.reply(reply);
  }

  abort() {
    clearTimeout(this.limit);
    this.isAborted = true;
  }

  /** Answers with a text as it is, or with the JSON text of anything else. */
  reply(reply: unknown, status = 200) {
    if (this.hasTimedOut) return;
    clearTimeout(this.limit);
    this.status = status;
    this.responseText = typeof reply === 'string' ? reply : JSON.stringify(reply);
    this.onload?.();
  }

  loseConnection() {
    clearTimeout(this.limit);
    this.onerror?.();
  }

  timeOut() {
    this.hasTimedOut = true;
    this.ontimeout?.();
  }
}

/** How a promise stands once everything already on its way has run. */
export async function stateOf(promise: Promise<unknown>): Promise<'pending' | 'resolved' | 'rejected'> {
  let state: 'pending' | 'resolved' | 'rejected' = 'pending';
  promise.then(
    () => (state = 'resolved'),
    () => (state = 'rejected'),
  );
  for (let i = 0; i < 10; i++) await Promise.resolve();
  return state;
}

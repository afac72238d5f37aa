import {spawn, type ChildProcess} from 'node:child_process';
import {createServer} from 'node:net';
import path from 'node:path';

import {chromium, type Browser, type Page} from 'playwright-core';

const root = path.dirname(__dirname);
const build = process.env.APP_BUILD || 'dist/web';

function freePort(): Promise<number> {
  return new Promise((resolve) => {
    const server = createServer();
    server.listen(0, '127.0.0.1', () => {
      const {port} = server.address() as {port: number};
      server.close(() => resolve(port));
    });
  });
}

export interface Fault {
  path: string;
  /** Milliseconds until the answer. */
  delay?: number;
  silent?: boolean;
  status?: number;
  code?: number;
  body?: unknown;
  times?: number;
}

/** The popups that come unasked, each with the button that closes it. */
const POPUP_BUTTONS = {notice: 'Got it', savePassword: 'Later'};
type Popup = keyof typeof POPUP_BUTTONS;

/** A phone-sized browser window with the app, and a local service of its own behind it. */
export class Phone {
  private service: ChildProcess | null = null;
  private browser: Browser | null = null;
  page!: Page;
  address = '';
  /** Errors that the page reported; a test may expect none. */
  readonly errors: string[] = [];

  async start(): Promise<void> {
    const port = await freePort();
    this.address = `http://localhost:${port}`;
    this.service = spawn(path.join(root, 'node_modules/.bin/tsx'), ['sandbox/main.ts', '--port', `${port}`, '--web', build], {
      cwd: root,
      stdio: ['ignore', 'ignore', 'inherit'],
    });
    await this.untilReady();
    this.browser = await chromium.launch({executablePath: process.env.CHROMIUM || '/usr/bin/chromium'});
    await this.open();
  }

  private async untilReady(): Promise<void> {
    for (let tries = 0; tries < 100; tries++) {
      const answer = await fetch(this.address).catch(() => null);
      if (answer?.ok) return;
      await new Promise((resolve) => setTimeout(resolve, 200));
    }
    throw new Error('The local service did not start');
  }

  /** A new visitor on a fresh phone. */
  async open(options: {locale?: string; keep?: Popup[]} = {}): Promise<Page> {
    await this.page?.context().close();
    const context = await this.browser!.newContext({
      viewport: {width: 390, height: 844},
      hasTouch: true,
      locale: options.locale ?? 'en-US',
    });
    this.page = await context.newPage();
    this.page.setDefaultTimeout(15000);
    this.page.on('pageerror', (error) => this.errors.push(String(error)));
    await this.closePopups(options.keep ?? []);
    await this.page.goto(this.address);
    return this.page;
  }

  /** Notices and the offer to save the password come in their own time, and one may lie under the other. */
  private async closePopups(kept: Popup[]): Promise<void> {
    for (const [popup, name] of Object.entries(POPUP_BUTTONS)) {
      if (kept.includes(popup as Popup)) continue;
      const buttons = this.page.getByRole('button', {name, exact: true});
      const pressAll = () => buttons.evaluateAll((found) => found.forEach((button) => (button as HTMLElement).click()));
      await this.page.addLocatorHandler(buttons.first(), pressAll, {noWaitAfter: true});
    }
  }

  /** Fills in the sign-in page, which must be open. */
  async signIn(mail = 'demo@korvane.test'): Promise<void> {
    await this.page.getByPlaceholder('Please enter your e-mail').first().fill(mail);
    await this.page.getByPlaceholder('Please enter your password').fill('Demo1234!');
    await this.press('Sign in');
  }

  /** The newest button of this name: popups lie above screens, and screens above the tabs. */
  press = (name: string) => this.page.getByRole('button', {name, exact: true}).last().click();

  async stop(): Promise<void> {
    await this.browser?.close();
    this.service?.kill();
  }

  private async control(method: string, route: string, body?: object): Promise<unknown> {
    const answer = await fetch(`${this.address}/sandbox/${route}`, {
      method,
      headers: {'Content-Type': 'application/json'},
      body: body && JSON.stringify(body),
    });
    return answer.json().catch(() => null);
  }

  reset = () => this.control('POST', 'reset', {});
  disturb = (fault: Fault) => this.control('POST', 'faults', fault);
  /** Moves the service's world ahead, so that bots have traded. */
  advance = (seconds: number) => this.control('POST', 'clock', {seconds});
  calm = () => this.control('DELETE', 'faults');
  requests = (requestPath: string) => this.control('GET', `requests?path=${encodeURIComponent(requestPath)}`) as Promise<{body: any}[]>;
  codes = (mail: string) => this.control('GET', `codes?mail=${encodeURIComponent(mail)}`) as Promise<any>;
}

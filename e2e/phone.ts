import {setTimeout} from 'node:timers/promises';

import type {BrowserContextOptions, Page} from 'playwright-core';

import type {Fault} from '../sandbox/faults';
import {typeInto} from './keys';
import type {Machine, MachineOptions, SavedPhone} from './machine';

const LEAVES_MACHINE = /^https?:\/\/(?!((\w+\.)?localhost|127\.0\.0\.1)[:/])/;

const DEMO = 'demo@korvane.test';

/** How long people look at what is new before they agree to it. A sheet has to slide in first. */
const READING_TIME = 950;

/** Buttons that move money, or do so in some places. */
const AGREES = /^(Launch|Update|Stop|Close|Confirm|Ok|Pay|Holding Coins|Convert to USDT)$/;

export interface VisitOptions extends BrowserContextOptions {
  /** Lets notices and mails pop up. They come in their own time, so they are held back unless a test is about them. */
  popups?: boolean;
  /** Runs before the app is asked for. */
  prepare?: (page: Page) => Promise<unknown>;
}

/** A phone-sized browser window with the app, and the local service behind it. */
export class Phone {
  machine!: Machine;
  page!: Page;
  /** People take away an old text in both ways, so the tests do in turn. */
  private isRubbingOut = false;
  /** Errors that the page reported, and its requests to other machines. Any that a test leaves here fail it. */
  readonly errors: string[] = [];

  constructor(machine?: Machine) {
    if (machine) this.machine = machine;
  }

  get address(): string {
    return this.machine.address;
  }

  /** Another person's phone, with the same service behind it. Its errors count as this one's; close it after use. */
  another(): Phone {
    return Object.assign(new Phone(this.machine), {errors: this.errors});
  }

  /** A further tab of the same browser, which closes together with this one. */
  async openTab(): Promise<Phone> {
    const tab = this.another();
    tab.page = await this.page.context().newPage();
    tab.page.setDefaultTimeout(20000);
    this.heed(tab.page);
    await tab.page.goto(this.address);
    return tab;
  }

  /** What the page's own policy refuses is told on the console only. */
  private heed(page: Page): void {
    page.on('pageerror', (error) => this.errors.push(String(error)));
    page.on('console', (message) => {
      if (/Content Security Policy/.test(message.text())) this.errors.push(message.text());
    });
  }

  /** A new visitor on a fresh phone. */
  async open({popups = false, prepare, ...device}: VisitOptions = {}): Promise<Page> {
    await this.close();
    if (!popups) await this.control('POST', 'quiet', {});
    const context = await this.machine.browser.newContext({
      viewport: {width: 390, height: 844},
      hasTouch: true,
      locale: 'en-US',
      ...device,
    });
    this.page = await context.newPage();
    this.page.setDefaultTimeout(20000);
    this.isRubbingOut = false;
    this.heed(this.page);
    context.on('request', (request) => {
      if (LEAVES_MACHINE.test(request.url())) this.errors.push(`A request left the machine: ${request.url()}`);
    });
    await prepare?.(this.page);
    await this.page.goto(this.address);
    return this.page;
  }

  /**
   * A fresh phone on which someone has signed in, standing on the start tab. The first time the sign-in page is filled
   * in. Later phones begin with the session that this left, which takes a third of the time.
   */
  async openSignedIn(mail = DEMO, options?: VisitOptions): Promise<Page> {
    const storageState = this.machine.signedIn.get(mail);
    const page = await this.open({storageState, ...options});
    if (storageState) {
      await this.page.getByRole('tab').first().waitFor();
      // Who has no bots yet still sees the steps, and this one as done.
      await this.page.getByRole('button', {name: '1.Sign in', disabled: false}).waitFor({state: 'hidden'});
      await this.loaded();
      return page;
    }
    await this.press('1.Sign in');
    await this.signIn(mail);
    this.machine.signedIn.set(mail, await sessionOf(page));
    return page;
  }

  close = async () => this.page?.context().close();

  /** Fills in the sign-in page, which must be open, and puts off the offer to save the password. */
  async signIn(mail = DEMO): Promise<void> {
    await this.page.getByPlaceholder('Please enter your e-mail').first().fill(mail);
    await this.page.getByPlaceholder('Please enter your password').fill('Demo1234!');
    await this.press('Sign in');
    // What the person came for may have opened over it.
    await this.button('Later').dispatchEvent('click');
    await this.button('Later').waitFor({state: 'hidden'});
  }

  /** Takes the time that people need to read what has just changed. */
  async read(): Promise<void> {
    // A busy machine draws it later.
    await this.page.evaluate('new Promise(requestAnimationFrame)');
    await setTimeout(READING_TIME);
  }

  /** The newest button of this name: popups lie above screens, and screens above the tabs. */
  button = (name: string | RegExp) => this.page.getByRole('button', {name, exact: true}).last();
  press = async (name: string | RegExp) => {
    // The app sends only what could be read since the last screen, list or sheet has come or gone.
    if (AGREES.test(String(name))) {
      await this.button(name).waitFor();
      await this.read();
    }
    await this.button(name).click();
  };
  tab = (name: string | RegExp) => this.page.getByRole('tab', {name, exact: true}).last();
  /** Waits until nothing in sight is loading. A mask counts together with the spinner in it. */
  loaded = () => this.page.getByRole('progressbar').filter({visible: true}).first().waitFor({state: 'hidden'});
  /** Presses the keys of a text in the input of this name. */
  type = (name: string, text: string) => {
    this.isRubbingOut = !this.isRubbingOut;
    const input = this.page.getByRole('textbox', {name, exact: true});
    return typeInto(input, text, {isRubbedOut: this.isRubbingOut});
  };

  /** Another app, or another tab of the browser, comes in front of this one, or goes again. */
  setHidden = (isHidden: boolean) =>
    this.page.evaluate(`
      Object.defineProperty(document, 'visibilityState', {configurable: true, value: '${isHidden ? 'hidden' : 'visible'}'});
      document.dispatchEvent(new Event('visibilitychange'));
    `);

  /** Pulls one of the local service's strings for tests. */
  async control<Answer>(method: string, route: string, body?: object): Promise<Answer> {
    const answer = await fetch(`${this.address}/sandbox/${route}`, {
      method,
      headers: {'Content-Type': 'application/json'},
      body: body && JSON.stringify(body),
    });
    if (!answer.ok) throw new Error(`sandbox/${route} answered ${answer.status}`);
    return (await answer.json()) as Answer;
  }

  /** The first world again. Who has signed in before can go on with that session. */
  reset = () => this.control('POST', 'reset', {keepSessions: true});
  disturb = (fault: Fault) => this.control('POST', 'faults', fault);
  calm = () => this.control('DELETE', 'faults');
  /** Moves the service's world ahead, so that bots have traded. */
  advance = (seconds: number) => this.control('POST', 'clock', {seconds});
  requests = (asked: string) => this.control<{body: any}[]>('GET', `requests?path=${encodeURIComponent(asked)}`);
  codes = (mail: string) =>
    this.control<{code: string; authenticator: string}>('GET', `codes?mail=${encodeURIComponent(mail)}`);
}

interface SavedEntries {
  indexedDB: {stores: {records: {key: string; value: string}[]}[]}[];
}

/** What the app keeps of a sign-in, without the lists and figures that it has loaded since. */
async function sessionOf(page: Page): Promise<SavedPhone | undefined> {
  const saved = await page.context().storageState({indexedDB: true});
  const databases = saved.origins.flatMap((origin) => (origin as object as SavedEntries).indexedDB);
  const state = databases.flatMap(({stores}) => stores[0]!.records).find(({key}) => key === 'persist:root');
  if (!state) return undefined;
  const {user, _persist} = JSON.parse(state.value) as Record<string, string>;
  state.value = JSON.stringify({user, _persist});
  return saved;
}

/**
 * The phone of a test file: each test meets the first world, and fails when the page reported an error. One that fails
 * is tried once more, as a crowded machine can hold up a browser for a minute; `npm test` names it all the same.
 */
export function testPhone(options?: MachineOptions): Phone {
  jest.retryTimes(1, {logErrorsBeforeRetry: true});
  const phone = new Phone();
  beforeAll(async () => {
    phone.machine = await lendMachine(options);
  });
  beforeEach(() => phone.reset());
  afterEach(async () => {
    await phone.close();
    expect(phone.errors.splice(0)).toEqual([]);
  });
  return phone;
}

/*
 * Guards how the web app starts: how much code a first visit loads, what a return fetches again,
 * and how the app takes over the prices and the configuration that the page asks for while its
 * scripts load. The later tests hold back the start script until a chosen request is out, and
 * answer the page's own request with a price that no other answer has. Whether that price was ever
 * on show then tells whose answer was used. Changes to the answers must be in place before the
 * page opens.
 */
import path from 'node:path';

import type {Page} from 'playwright-core';

import {firstVisit, nextVisit} from './firstPrice';
import {testPhone} from './phone';
import {savedData} from './savedData';

const phone = testPhone();

const INSTALL = 'res/nim/install/web/install_dev.json';
const PRICES = 'v2/nas/auth/market/prices';
const USER = 'v2/as/auth/account/user';

/** In kilobytes. Don't raise it for a new screen: find out what brought the screen's code into the start. */
const MOST_CODE = 430;

test.each([
  ['en-US', 'en'],
  ['zh-CN', 'zh-Hans'],
  ['zh-TW', 'zh-Hant'],
  ['nl-NL', 'en'],
])('a start in %s stays small, and loads the one table "%s"', async (locale, table) => {
  const {code, scripts} = await firstVisit(phone, {}, {locale});
  // Drops folder, number and ending, so "start-4.js" becomes "start". After the shared scripts are
  // taken out, exactly one language table may remain.
  const names = scripts.map((address) => path.basename(address).replace(/-\d+\.js$/, ''));
  // What an entry loads besides the prices may have come by then.
  expect(names.filter((name) => !['start', 'entryLoads', 'shared'].includes(name))).toEqual([table]);
  expect(code).toBeLessThan(MOST_CODE);
});

test('who comes back asks for the page again, and for no script', async () => {
  // Gives the paths that came over the network. An answer from the browser's cache has a transfer
  // size of 0 and drops out.
  const fetched = () =>
    phone.page.evaluate(() =>
      [...performance.getEntriesByType('navigation'), ...performance.getEntriesByType('resource')]
        .filter((entry) => (entry as PerformanceResourceTiming).transferSize > 0)
        .map(({name}) => new URL(name).pathname),
    );
  await firstVisit(phone);
  await phone.page.waitForLoadState('networkidle');
  // A busy machine may still have left some scripts for later.
  const before = await fetched();
  await nextVisit(phone);
  // Only what the first visit had fetched counts as fetched again. The check for "/" also proves
  // that the measurement sees something, since an empty list would pass the check for scripts.
  const again = (await fetched()).filter((address) => before.includes(address));
  expect(again).toContain('/');
  expect(again.filter((address) => /^\/(_expo|assets)\//.test(address))).toEqual([]);
});

describe('what the page asks for while the scripts load', () => {
  /** Only the answer to the page's own request holds this price. */
  const EARLY = {code: 0, data: [{s: 'BTCUSDT', c: 77777.77, P: 1, q: 1}]};
  // The same server under another host name, which makes it a different address for the app.
  const otherAddress = () => `${phone.address.replace('localhost', '127.0.0.1')}/api/`;
  const aPrice = () => phone.page.getByText(/^\$[1-9][\d,]*\.\d+$/).first();
  const sawEarlyPrice = () => phone.page.evaluate('window.sawEarlyPrice');

  /** The app starts only once a request to this path has gone out. */
  async function holdScripts(page: Page, until: string) {
    // Listening begins here and not in the route's handler, because the request may go out before
    // the browser asks for the start script.
    const asked = page.waitForRequest((request) => request.url().includes(until));
    await page.route('**/start-4.js', (route) =>
      asked.then(() => page.waitForTimeout(300)).then(() => route.continue()),
    );
    // Runs anew in each document before the page's own scripts. Once true, the mark stays true, so
    // even a price that was replaced at once is noticed, with or without the thousands comma.
    await page.addInitScript(`new MutationObserver(() => {
      window.sawEarlyPrice ||= /77,?777\\.7/.test(document.getElementById('root')?.textContent);
    }).observe(document, {childList: true, subtree: true, characterData: true})`);
  }
  const openLate = (until = PRICES) => phone.open({prepare: (page) => holdScripts(page, until)});

  test.each([
    ['are there before it', 0],
    ['come after its start', 4000],
  ])('the app takes over the configuration, and prices that %s', async (_name, delay) => {
    // Every price request but one stays without an answer, so the price on show can only come from
    // the page's own request.
    await phone.disturb({path: PRICES, silent: true});
    await phone.disturb({path: PRICES, body: EARLY, delay, times: 1});
    await openLate();
    await aPrice().waitFor();
    expect(await sawEarlyPrice()).toBe(true);
    const configurations = `performance.getEntriesByType('resource').filter(({name}) => name.includes('${INSTALL}'))`;
    // One entry for both page and app means that the app used the page's answer and didn't ask
    // again.
    expect(await phone.page.evaluate(`${configurations}.length`)).toBe(1);
  });

  test.each([{silent: true}, {status: 500}, {code: 10001}, {body: 'no JSON'}])(
    'prices answered with %j leave it to the app’s own request',
    async (fault) => {
      // The fault is spent on the first request, the page's, so a price can appear only if the app
      // asks once more.
      await phone.disturb({path: PRICES, times: 1, ...fault});
      await openLate();
      await aPrice().waitFor();
    },
  );

  test('no prices are asked of the built address when the configuration forces another', async () => {
    const apiUrl = 'http://forced.localhost/';
    await phone.disturb({path: INSTALL, body: {apiUrlForce: 1, apiUrl}});
    const asked = new Set<string>();
    await phone.open({
      async prepare(page) {
        await page.route(`${apiUrl}**`, async (route) => {
          const url = route.request().url().replace(apiUrl, `${phone.address}/api/`);
          // The page may close while a request is out.
          await route
            .fetch({url})
            .then((response) => route.fulfill({response}))
            .catch(() => {});
        });
        // Full addresses are collected, so a request to the built address would stand beside the
        // forced one and fail the comparison. Repeated requests to one address count once.
        page.on('request', (request) => request.url().endsWith(PRICES) && asked.add(request.url()));
        return holdScripts(page, INSTALL);
      },
    });
    await aPrice().waitFor();
    expect([...asked]).toEqual([apiUrl + PRICES]);
  });

  /** Leaves the app, lets `change` work on what it saved, and starts it again behind the page's prices. */
  async function comeBack(change?: () => Promise<unknown>) {
    // Another page of the same origin can still reach the saved data, while the app no longer runs
    // and can't write over the change.
    await phone.page.goto(`${phone.address}/docs/en/start`);
    await change?.();
    await phone.disturb({path: PRICES, body: EARLY, times: 1});
    await holdScripts(phone.page, PRICES);
    await phone.page.goto(phone.address);
    await aPrice().waitFor();
  }

  test('the built address’s prices aren’t shown for the address of the debug page', async () => {
    const page = await phone.open();
    await aPrice().waitFor();
    const settings = JSON.stringify({KorvaneDebugSet_Cfg: {isConfig: 0, httpUrl: otherAddress()}});
    await comeBack(() => savedData(page, {settings}));
    expect(await sawEarlyPrice()).toBe(false);
  });

  /** Signed in with a key of another exchange; at the next start the session stays unconfirmed. */
  async function beMemberOfOtherExchange() {
    const page = await phone.openSignedIn();
    await page.route(`**/${USER}`, async (route) => {
      await route.fulfill({json: {...(await (await route.fetch()).json()), api: 'ok'}});
    });
    await page.reload();
    // The saved session is JSON text inside JSON text, hence the backslashes before the quotes.
    // Leaving earlier could lose the changed exchange.
    while (!(await savedData(page)).includes('\\"api\\":\\"ok\\"')) await page.waitForTimeout(100);
    // Playwright asks the newest route first, and this one never answers. The next start therefore
    // has only the saved session to go by.
    await page.route(`**/${USER}`, () => {});
  }

  test('a member of another exchange doesn’t see a visitor’s prices, and asks for that one’s at once', async () => {
    await beMemberOfOtherExchange();
    await comeBack(() => phone.page.evaluate('localStorage.clear()'));
    expect(await sawEarlyPrice()).toBe(false);
    // The last request has to name the member's exchange although the account request is still
    // open and localStorage was emptied.
    expect((await phone.requests(PRICES)).at(-1)?.body).toEqual({exchange: 'ok', future: true});
  });

  test('a return asks for the prices of last time, without waiting for the configuration', async () => {
    await beMemberOfOtherExchange();
    // The scripts wait for a price request here. If that one in turn waited for the silent
    // configuration, the app would never start and the test would time out.
    await comeBack(() => phone.disturb({path: INSTALL, silent: true}));
    expect(await sawEarlyPrice()).toBe(true);
  });
});

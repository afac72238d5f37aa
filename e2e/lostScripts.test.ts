/*
 * Keeps scripts, text tables and the chart's page from arriving, then checks that the app says so
 * in words and carries on once they come; one test watches scripts being fetched ahead instead. A
 * route has to stand before the tap or load that asks for its file. Where a request is held
 * without an answer, the test moves the page's clock by hand. Errors that the page reports have to
 * be taken off the shared phone's list, or its check after the test fails.
 */
import type {Route} from 'playwright-core';

import {botRoad} from './botRoad';
import {inChart, until} from './candleChart';
import {testPhone} from './phone';

const phone = testPhone();

/** The route stays: taking it away while the scripts beside the lost one are on their way can leave those hanging. */
function loseOnce(script: string) {
  // Belongs to this one call, so the first request makes it 1 and is aborted, and the second makes
  // it 2 and goes through.
  let asked = 0;
  return phone.page.route(`**/${script}-*.js`, (request) => (++asked === 1 ? request.abort() : request.continue()));
}

// Both visitors tap the same price, and how the phone was opened decides which popup's script is
// asked for. The button named in each row proves that the popup itself was drawn, not just that
// the message went away.
test.each([
  ['LauncherPopup', 'Spot AI Grid', () => phone.openSignedIn()],
  ['LoginRegisterPanel', 'Cancel', () => phone.open()],
])('a popup whose script "%s" was lost says so, and opens at the next try', async (script, button, open) => {
  const page = await open();
  await loseOnce(script);
  const firstPrice = page.getByText(/^[+-]\d+\.\d+%$/).first();
  await firstPrice.click();
  await page.getByText(/couldn't be opened/).waitFor();
  await firstPrice.click();
  await phone.button(button).waitFor();
});

test('a language whose table was lost says so, and comes at the next try', async () => {
  const page = await phone.open();
  await phone.press('1.Sign in');
  await loseOnce('zh-Hans');
  // Both rounds take the same steps. The second looks for the button English again, so the failed
  // load must have left the language as it was.
  for (const outcome of [/language couldn't be loaded/, '忘记密码']) {
    await page.getByRole('button', {name: 'English'}).first().click();
    await phone.press('中文(新加坡)');
    await page.getByText(outcome).waitFor();
  }
});

test('a screen that lost a script which it shares with others isn’t run by halves, and comes at the next try', async () => {
  const page = await phone.open();
  await phone.button('1.Sign in').waitFor();
  // The app may be loading other screens by itself, which share scripts, too.
  let isLost = true;
  await page.route('**/shared-*.js', (route) => (isLost ? route.abort() : route.continue()));
  await phone.press('1.Sign in');
  await phone.button('Try again').waitFor();
  // Has to change before the tap, as a retry that still met the old flag would be aborted like the
  // first try.
  isLost = false;
  await phone.press('Try again');
  await page.getByPlaceholder('Please enter your password').waitFor();
});

test('a screen whose script was replaced by the host’s page says so, and comes at the next try', async () => {
  const page = await phone.open();
  await phone.button('1.Sign in').waitFor();
  let asked = 0;
  // HTML under the content type of a script arrives as a success and breaks only when it is
  // parsed.
  await page.route(/LoginPage-\d+\.js/, (route) =>
    ++asked === 1 ? route.fulfill({contentType: 'text/javascript', body: '<!doctype html>'}) : route.continue(),
  );
  await phone.press('1.Sign in');
  await phone.press('Try again');
  await page.getByPlaceholder('Please enter your password').waitFor();
  // Takes the expected error out of the list, which has to be empty after the test, and proves
  // that there was exactly one.
  expect(phone.errors.splice(0)).toEqual([expect.stringContaining('SyntaxError')]);
});

test('a screen whose script gets no answer says so, and comes at the next try', async () => {
  const page = await phone.open();
  await phone.button('1.Sign in').waitFor();
  await page.clock.install();
  // Held for good: the second try must not wait for the first one.
  let asked = 0;
  // A handler that returns without answering leaves the request open, so the page gets neither a
  // script nor a failure.
  await page.route(/LoginPage-\d+\.js/, (route) => (++asked === 1 ? undefined : route.continue()));
  await phone.press('1.Sign in');
  while (!(await phone.button('Try again').isVisible())) await page.clock.fastForward(5000);
  await phone.press('Try again');
  await page.getByPlaceholder('Please enter your password').waitFor();
});

test('a screen that the host no longer has offers a restart at the second failure, after a question', async () => {
  const page = await phone.open();
  await phone.button('1.Sign in').waitFor();
  const scripts = /(LoginPage|LoginRegisterPanel)-\d+\.js/;
  await page.route(scripts, (route) => route.fulfill({status: 404}));
  await phone.press('1.Sign in');
  await phone.button('Try again').waitFor();
  expect(await phone.button('Restart the app').count()).toBe(0);
  await phone.press('Try again');
  await phone.press('Cancel');
  await phone.press('Back');
  await page
    .getByText(/^[+-]\d+\.\d+%$/)
    .first()
    .click();
  await page.unroute(scripts);
  await phone.press('Restart the app');
  await page.waitForEvent('load');
  await phone.press('1.Sign in');
  await page.getByPlaceholder('Please enter your password').waitFor();
});

test('the scripts of tabs and forms come before anybody opens them', async () => {
  const page = await phone.openSignedIn('idle@korvane.test');
  const comes = (screen: string) => page.waitForRequest(new RegExp(`/${screen}-\\d+\\.js`));
  await comes('AssetsView');
  await phone.tab('Trades').click();
  await comes('TradeMartingaleBot');
});

describe('the page of a chart', () => {
  const CHART = /\/chart\..*html/;
  // A function, because the phone has no page yet while the tests are being declared.
  const frames = () => phone.page.locator('iframe');
  const isDrawn = () =>
    until('a drawn chart', async () => inChart(phone.page, "document.querySelector('canvas').width > 0"));

  test('that was lost comes by itself', async () => {
    const page = await phone.openSignedIn();
    let asked = 0;
    await page.route(CHART, (route) => (++asked === 1 ? route.abort() : route.continue()));
    await botRoad(phone).openForm('Futures Supertrend');
    await isDrawn();
    // One aborted request and one that went through, with no tap between them.
    expect(asked).toBe(2);
  });

  test('that the host no longer has is replaced by words, and not by what the host gives', async () => {
    const page = await phone.openSignedIn();
    // Answers with what the service gives at its bare address, so the request succeeds but brings
    // a page that is no chart.
    await page.route(CHART, async (route) => route.fulfill({response: await route.fetch({url: phone.address})}));
    await botRoad(phone).openForm('Futures Supertrend');
    await page.getByText('Data Load Failed').waitFor();
    expect(await frames().count()).toBe(0);
    await page.unroute(CHART);
    await phone.press('Try again');
    await isDrawn();
  });
});

const NOT_LOADED = /The app couldn’t be loaded. Please check/;

test('a start without any table of texts says so, in place of showing keys', async () => {
  const page = await phone.open({prepare: (page) => page.route('**/en-*.js', (request) => request.abort())});
  await page.getByText(NOT_LOADED).waitFor();
});

test.each([
  ['start-1', /Tap to try again/],
  ['start-3', NOT_LOADED],
])('a start whose script "%s" stays out says so, and goes on when it comes', async (script, words) => {
  const page = await phone.open();
  await page.clock.install();
  const held: Route[] = [];
  await page.route(`**/${script}.js`, (request) => void held.push(request));
  // Returns as soon as the new page begins. Waiting for its load event could hang, as the script
  // is being held back.
  await page.reload({waitUntil: 'commit'});
  while (!(await page.getByText(words).isVisible())) await page.clock.fastForward(5000);
  await held[0]!.continue();
  await phone.button('1.Sign in').waitFor();
  expect(await page.getByText(words).count()).toBe(0);
});

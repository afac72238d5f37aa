/*
 * Follows the app from launch to its first usable screen, with storage, network, configuration or
 * saved session intact, damaged or refused. The tests set up a disturbance, open or reload the
 * page, then wait for what a person would read and for the requests the service has received.
 * Because requests are counted over the whole test, later steps wait for an earlier count plus the
 * number of new ones expected. What is saved in the browser carries over from one launch to the
 * next within a test.
 */
import {testPhone} from './phone';
import {savedData} from './savedData';

const phone = testPhone();

const INSTALL = 'res/nim/install/web/install_dev.json';
const USER = 'v2/as/auth/account/user';
const TICKETS = 'v1/t/a/feedback/add';

const onTab = (name: string) => phone.page.getByRole('tab', {name, exact: true, selected: true}).first().waitFor();
const reads = (text: string | RegExp) => phone.page.getByText(text).first().waitFor();
const isVisitor = () => phone.button('1.Sign in').waitFor();

/** Waits until the service has been asked a path so many times; gives the bodies. */
async function asked(path: string, times = 1) {
  // Polls every 100 ms and has no limit of its own, so a request that is missing ends in the
  // timeout of the test. The list may hold more bodies than were waited for.
  for (;;) {
    const sent = await phone.requests(path);
    if (sent.length >= times) return sent.map(({body}) => body);
    await new Promise((resolve) => setTimeout(resolve, 100));
  }
}

/** Launches the app again after its saved data was changed; it mustn't run meanwhile, or it would write its own. */
async function launchWith(entries: Record<string, string>) {
  // The docs page shares the app's origin and thus its storage, but doesn't run the app, so the
  // entries can be replaced there undisturbed.
  await phone.page.goto(`${phone.address}/docs/en/start`);
  await savedData(phone.page, entries);
  await phone.page.goto(phone.address);
}

test('a visitor is announced, and the browser’s way back leads through screens and tabs out of the app', async () => {
  const page = await phone.open();
  // Only the first request is taken; the device and system differ between machines, so they are
  // checked by type alone.
  const [visitor] = await asked('v2/auth/visitor');
  expect(visitor).toEqual({
    device: expect.any(String),
    ver: '3.2.0(320_0)',
    system: expect.any(String),
    channel: 'dev',
  });

  await phone.press('1.Sign in');
  await page.getByPlaceholder('Please enter your password').waitFor();
  await page.goBack();
  await phone.tab('Markets').click();
  await onTab('Markets');
  await page.goBack();
  await onTab('Home');
  // This step leaves the app's own history, so the test waits for the blank page the tab began
  // with instead of for a tab of the app.
  await page.evaluate('history.back()');
  await page.waitForURL('about:blank');
});

/** As Firefox does it where people block all cookies. */
const REFUSED_STORES = `{
  const refuse = () => { throw new DOMException('The operation is insecure.', 'SecurityError'); };
  window.BroadcastChannel = class { constructor() { refuse(); } };
  Object.defineProperty(window, 'localStorage', {get: refuse});
  IDBFactory.prototype.open = refuse;
}`;

test('opens in a browser that refuses to store anything', async () => {
  // An init script runs before the scripts of the page, so the app meets the refusing stores from
  // its first line on.
  await phone.open({prepare: (page) => page.addInitScript(REFUSED_STORES)});
  await isVisitor();
});

test('starts in the device’s language without the install configuration and with a service that refuses', async () => {
  // Three different failures at once: no answer at all, an error status, and a body that can't be
  // parsed. None may stop the start or be filed as a ticket.
  await phone.disturb({path: INSTALL, silent: true});
  await phone.disturb({path: 'v2/nas/auth/common/cfg', status: 500});
  await phone.disturb({path: 'v2/as/auth/account/symbols', body: 'no JSON'});
  await phone.open({locale: 'zh-CN'});
  await phone.tab('行情').click();
  await asked('v2/auth/visitor');
  await onTab('行情');
  expect(await phone.requests(TICKETS)).toEqual([]);
});

test('the next launch signs in by itself, with a token that lies nowhere in the clear, also after a refused one', async () => {
  const page = await phone.openSignedIn();
  // The saved state is JSON inside JSON, so the address is followed by an escaped quote. Reloading
  // before it has been written would test a launch without a session.
  while (!(await savedData(page)).includes('demo@korvane.test\\"')) await page.waitForTimeout(100);
  const before = (await phone.requests('v1/t/a/timezone/get')).length;
  // The wait is set up before the reload, since the request could otherwise pass unseen.
  const request = page.waitForRequest(`**/${USER}`);
  await page.reload();
  const token = (await request).headers().authorization!.replace('Bearer ', '');
  // One more timezone request than before shows that the new launch has got past the sign-in; only
  // then is the saved data compared with the token it used.
  await asked('v1/t/a/timezone/get', before + 1);
  expect(await savedData(page)).not.toContain(token);

  await phone.disturb({path: USER, code: 20006, times: 3});
  const tries = (await phone.requests(USER)).length;
  await page.reload();
  // All three refusals have to be used up before the next reload, or a leftover one would hit the
  // launch that is meant to succeed.
  await asked(USER, tries + 3);
  await isVisitor();
  await page.reload();
  // Signing in without a password after the refusals shows that the stored session was kept,
  // though the visitor's screen was shown meanwhile.
  await asked('v1/t/a/timezone/get', before + 2);
});

// Each row damages another layer: settings that break off in the middle, state that parses but has
// a number where a list belongs, and a session that can't be deciphered. The first two blame the
// saved data, the last asks for a new sign-in.
test.each([
  ['settings', {settings: '{"session": "cut off'}, /saved data of the app/],
  [
    'state',
    {'persist:root': '{"home": "{\\"selectGridTitleList\\": 5}", "_persist": "{\\"version\\": 5}"}'},
    /saved data/,
  ],
  ['session', {settings: '{"session": "no cipher", "KorvaneRouteName": "Nowhere"}'}, /sign in again/],
])('damaged %s: a visitor starts, and is told', async (_, entries, words) => {
  await phone.open();
  await onTab('Home');
  await launchWith(entries);
  await reads(words);
  await isVisitor();
});

test('a newer version is offered; a forced one can’t be put off, and a pause ends the app', async () => {
  const offer = {ver: '3.10.0', desc: 'Faster charts', url: 'https://localhost/files/app'};
  // Code 0 lets the person put the update off; the same offer with code 1 further down has no
  // Cancel and outlasts Escape.
  await phone.disturb({path: INSTALL, body: {...offer, code: 0}});
  const page = await phone.open();
  await reads('Update Prompt 3.10.0');
  await phone.press('Cancel');
  await page.getByText('Faster charts').waitFor({state: 'hidden'});

  await phone.disturb({path: INSTALL, body: {...offer, code: 1}});
  // The package opens in a new tab, so the route belongs to the context; one set on the page
  // wouldn't cover that tab.
  await page.context().route(offer.url, (route) => route.fulfill({body: 'the package'}));
  await page.reload();
  await reads('Faster charts');
  await page.keyboard.press('Escape');
  expect(await phone.button('Cancel').count()).toBe(0);
  const opened = page.context().waitForEvent('page');
  await phone.press('Update');
  await (await opened).waitForURL(offer.url);

  // The version equals the running one, 3.2.0, so no update is offered and the announcement comes
  // from serviceType alone.
  await phone.disturb({path: INSTALL, body: {ver: '3.2.0', serviceType: 1}});
  await page.reload();
  await reads('System Maintenance Announcement');
  await phone.press('Got it');
  await page.waitForURL('about:blank');
});

test('a crash is filed and told, and leads to the start tab', async () => {
  const page = await phone.open();
  await phone.tab('Markets').click();
  await onTab('Markets');
  // Thrown from a timer, the error reaches the page as uncaught; thrown directly, it would only
  // reject this call of evaluate.
  await page.evaluate("setTimeout(() => { throw new Error('no prices'); })");
  await reads('Something went wrong');
  await onTab('Home');
  expect(await asked(TICKETS)).toEqual([
    expect.objectContaining({type: 99, desc: expect.stringMatching(/^no prices\\n/)}),
  ]);
  // splice hands over the recorded errors and empties the list, so the expected crash doesn't stay
  // behind as an unexpected one.
  expect(phone.errors.splice(0)).toEqual(['Error: no prices']);
});

test('a lost connection is told, and a screen that couldn’t be fetched comes at the second try', async () => {
  const page = await phone.open();
  await isVisitor();
  // The visitor's request has to be out before the connection is cut, or its failure would mix
  // with the one under test.
  await asked('v2/auth/visitor');
  await page.context().setOffline(true);
  await phone.press('Ok');
  await phone.press('1.Sign in');
  await reads("This page couldn't be loaded");
  await page.context().setOffline(false);
  await phone.press('Try again');
  await page.getByPlaceholder('Please enter your password').waitFor();
});

test.each([1, 2, 3, 4])('a start that loses its script %i says so, and gets in at the next try', async (lost) => {
  const page = await phone.open({
    // Only the first fetch of the script is aborted. The next try gets it, which is what lets the
    // click below lead into the app.
    prepare: (fresh) => fresh.route(`**/start-${lost}.js`, (request) => request.abort(), {times: 1}),
  });
  await page.getByText(/try again/i).click();
  await isVisitor();
  // The modules that were missing have been reported.
  phone.errors.length = 0;
});

test('while the stored session is checked, Home knows its member and the favourites', async () => {
  const page = await phone.openSignedIn();
  const row = (coin: string) => page.getByText(`${coin} USDT`, {exact: true}).filter({visible: true});
  await row('DOT').hover();
  // A long press: the button is held until the menu shows, and released only then.
  await page.mouse.down();
  await phone.button('Remove From Favor').waitFor();
  await page.mouse.up();
  await phone.press('Remove From Favor');
  await row('DOT').waitFor({state: 'detached'});
  // The handler neither answers nor continues the request, so the check of the session stays
  // pending and Home has to draw from saved data alone.
  await page.route(`**/${USER}`, () => {});
  await page.reload();
  await row('SOL').waitFor();
  // DOT was removed before the reload, so its absence shows that the member's own favourites are
  // used and not a default list; no sign-in button means he isn't taken for a visitor.
  expect([await row('DOT').count(), await phone.button('1.Sign in').count()]).toEqual([0, 0]);
  // Not "Bind API" and "Tutorial", which would change under his finger.
  for (const shortcut of ['Team', 'Referral']) await phone.button(shortcut).waitFor();
});

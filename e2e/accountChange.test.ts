/*
 * Drives the app in a browser page through switches, sign-outs and ended sessions, and checks that
 * nothing of the person before stays on the screen or in the saved state. Playwright routes hold
 * back, replace or swallow the service's answers, so that each arrives at a chosen moment around
 * the change. A route must be in place before the step that sends its request. The tests share one
 * `phone` and the steps bound to it. The last test runs the same checks after several ways of
 * leaving an account.
 */
import type {Route} from 'playwright-core';

import {ReqAction} from '../src/net/ReqAction';
import {accountSteps} from './accountSteps';
import {botRoad} from './botRoad';
import {testPhone} from './phone';

const phone = testPhone();
const {press} = phone;
const {answerOffer, openMenu, see, sendPassword} = accountSteps(phone);

type Answer = Parameters<Route['fulfill']>[0];

/** Keeps back the answer to the next request of the path. The function given delivers it, or another one. */
async function holdNext(path: string): Promise<(instead?: Answer) => Promise<void>> {
  // The promise runs its function at once, so `held` is set before the route below can call it.
  let held: (route: Route) => void;
  const request = new Promise<Route>((resolve) => (held = resolve));
  // With `times: 1` only the first request is caught. The next account's request to the same path
  // goes through as usual.
  await phone.page.route(`**/${path}`, (route) => held(route), {times: 1});
  // Waits for the request if it hasn't been made yet. Without `instead` the request reaches the
  // service only now; with it, the service never hears of it.
  return async (instead) => (instead ? (await request).fulfill(instead) : (await request).continue());
}

/**
 * Runs in the page as text. The saved root is JSON whose `chat` is JSON text again, hence the two
 * parses. A missing entry or slice gives undefined, not an empty list.
 */
const SAVED_UNREAD_CHATS = `new Promise((resolve) => {
  indexedDB.open('app').onsuccess = ({target: {result: base}}) => {
    const [table] = base.objectStoreNames;
    base.transaction(table).objectStore(table).get('persist:root').onsuccess = ({target}) =>
      resolve(JSON.parse(JSON.parse(target.result ?? '{}').chat ?? '{}').unReadids);
  };
})`;

/** The state is saved a little after each change. */
async function untilSaved(unreadChats: number[]): Promise<void> {
  const saved = () => phone.page.evaluate(SAVED_UNREAD_CHATS);
  // Up to 50 waits of 200 ms make about ten seconds. As text, [4] is "4", [] is "" and a missing
  // list is "undefined", so a state not saved yet doesn't pass for an empty one.
  for (let tries = 0; tries < 50 && String(await saved()) !== String(unreadChats); tries++) {
    await phone.page.waitForTimeout(200);
  }
  expect(await saved()).toEqual(unreadChats);
}

test('slow answers to one account neither show on the next, nor sign it out, nor keep its own away', async () => {
  const page = await phone.openSignedIn('idle@korvane.test');
  await openMenu();
  await press('Switch account');
  await press('Add account');
  await sendPassword('demo@korvane.test');
  await answerOffer();
  await page.keyboard.press('Escape');

  const paths = ['robot/list', 'v1/profit', 'v1/assets'];
  // The routes stand before "Trades" is opened, as that is when the tab asks for these paths.
  const [bots, profit, assets] = await Promise.all(paths.map(holdNext));
  // Left before it has asked, the tab would ask only for the next account, whose own answers count.
  await Promise.all([...paths.map((path) => page.waitForRequest(`**/${path}`)), phone.tab('Trades').click()]);
  await phone.tab('Home').click();
  await openMenu();
  await press('Switch account');
  await press(/^Idle/);
  await page.getByRole('dialog').getByText('Idle').waitFor();
  await page.keyboard.press('Escape');
  await phone.tab('Trades').click();

  // All three belong to the account that was left: one goes on to the service, one is refused, and
  // one brings an error code in an ordinary 200 answer.
  await Promise.all([bots!(), profit!({status: 401}), assets!({json: {code: 540002}})]);
  // A refused session signs out after a second.
  await page.waitForTimeout(1500);
  expect(await page.getByText(/Bot not found|has expired/).count()).toBe(0);
  // The held routes caught one request each, so this account's own answers have come through.
  await see('No data');
});

test("the next account doesn't see the last one's favourites while its own prices are slow", async () => {
  const page = await phone.openSignedIn('idle@korvane.test');
  await openMenu();
  await press('Switch account');
  await press('Add account');
  await sendPassword('demo@korvane.test');
  await answerOffer();
  await see('DOT');

  let deliver = () => {};
  const delivery = new Promise<void>((resolve) => (deliver = resolve));
  // Each request for prices waits until `deliver` is called. The catch is for requests that can't
  // be continued any more by then.
  await page.route('**/market/prices', (route) => delivery.then(() => route.continue()).catch(() => {}));
  await page.keyboard.press('Escape');
  await openMenu();
  await press('Switch account');
  await press(/^Idle/);
  await page.getByRole('dialog').getByText('Idle').waitFor();
  await page.keyboard.press('Escape');
  expect(await page.getByText('DOT').count()).toBe(0);
  deliver();
  // The coin shows for this account too once its prices are there, so its absence above comes from
  // the held answer.
  await see('DOT');
});

test("an ended session takes the account's mail off the screen", async () => {
  const page = await phone.open();
  // Held before the sign-in, so that the mail given below is the first answer the app gets.
  const mails = await holdNext(ReqAction.Mails);
  await press('1.Sign in');
  await phone.signIn();
  await mails({json: {code: 0, sumUnRead: 1, data: [{id: 1, content: 'For your eyes only'}]}});
  // A mail pops up at the next visit of Home.
  await phone.tab('Markets').click();
  await phone.tab('Home').click();
  await see('For your eyes only');
  await phone.disturb({path: ReqAction.PricesService, status: 401, times: 1});
  await see('has expired');
  expect(await page.getByText('For your eyes only').count()).toBe(0);
});

test("a sign-out takes the account's unread chats out of the saved state", async () => {
  const page = await phone.open();
  await page.route('**/chats/new', (route) => route.fulfill({json: {code: 0, data: {ids: [4]}}}));
  await press('1.Sign in');
  await phone.signIn();
  // Without this step the empty list at the end would prove nothing, as the chat might never have
  // been saved.
  await untilSaved([4]);
  await openMenu();
  await press('Logout');
  await see('Are you sure you want to log out?');
  await press('Logout');
  await untilSaved([]);
});

/** Every page of a tab on which people see what is theirs. */
const OWN_PAGES = [
  ['Trades', /^Robot/],
  ['Trades', 'Record'],
  ['Assets', 'Overview'],
  ['Assets', 'Spot'],
  ['Assets', 'Futures'],
] as const;

/**
 * Finds sums other than zero: "$1,204.56" and "$0.05" fit, "$0.00" doesn't. What lies inside an
 * inert element, such as a covered screen, is left out.
 */
const sumsInFront = () =>
  phone.page
    .getByText(/\$[\d.,]*[1-9]/)
    .and(phone.page.locator(':not([inert] *)'))
    .filter({visible: true});

/**
 * Serves twice: to see that the first person has sums on each page, and that the next one has
 * none.
 */
async function onOwnPages(look: () => Promise<void>): Promise<void> {
  for (const [tab, page] of OWN_PAGES) {
    await phone.tab(tab).click();
    await phone.tab(page).click();
    await look();
  }
}

const signOut = async () => {
  await press('Logout');
  // The question must be there first, as the button that confirms it bears the same name.
  await see('Are you sure you want to log out?');
  await press('Logout');
};

// Each row gives the words for the test's name and the steps that lead from a signed-in account to
// a sign-in form.
test.each<[string, () => Promise<void>]>([
  [
    'a sign-out under "Security"',
    async () => {
      await openMenu();
      await press('Security');
      await signOut();
    },
  ],
  [
    'another account on top',
    async () => {
      await openMenu();
      await press('Switch account');
      await press('Add account');
    },
  ],
  [
    'a session that ended while a form was open',
    async () => {
      await botRoad(phone).openForm('Spot AI Grid', 'ETH');
      await phone.loaded();
      // Only the launch hears of it, as any other request would take the form away before.
      await phone.disturb({path: 'v1/createRobotBatch', status: 401, times: 1});
      await press('Launch');
    },
  ],
])('after %s the next person sees nothing of the last one, though no answer comes', async (_way, leave) => {
  const page = await phone.openSignedIn('wallet@korvane.test');
  // Shows that the pattern finds sums on each of these pages; otherwise finding none later would
  // mean little.
  await onOwnPages(() => sumsInFront().first().waitFor());
  await phone.tab('Home').click();
  await leave();
  // A handler that does nothing leaves these requests open for good, so a sum seen afterwards can
  // only be left over from the last person.
  await page.route(/robot\/list|profit|assets|tradingLog|position|wallet|energy/i, () => {});
  await phone.signIn('idle@korvane.test');
  // Leaves the menu, from which the sign-in may have begun.
  await page.keyboard.press('Escape');
  await onOwnPages(async () => {
    // Nothing can be waited for where nothing should appear, so leftovers get a moment to be
    // drawn.
    await page.waitForTimeout(700);
    expect(await sumsInFront().allInnerTexts()).toEqual([]);
  });
});

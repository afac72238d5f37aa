/*
 * Changes the service's replies on their way to the app and checks that the app copes. One test
 * fills nearly every value with junk and walks through the main screens, looking for traces of it.
 * The other damages one reply at a time, goes through a form up to its write, and compares the
 * request body with what the form showed. In both, the change is handed over as the prepare step
 * of signing in.
 */
import type {Page} from 'playwright-core';

import {chooseFunction, selectBots} from './botSelection';
import {openLauncher} from './candleChart';
import {scanShared} from './codePictures';
import {testPhone} from './phone';

const phone = testPhone();

/** What tells the rows apart stays, so that the screens have something to draw. */
const KEPT = ['code', 'id', 'kind', 'kindId', 's', 'symbol', 'session', 'api'];

/**
 * With the junk 'text', {id: 4, qty: 2, list: [1]} becomes {id: 4, qty: 'text', list: [null,
 * 'text']}.
 */
function damaged(value: unknown, junk: unknown): unknown {
  // Lists get a null in front as well, so even an empty one reaches the app as [null].
  if (Array.isArray(value)) return [null, ...value.map((entry) => damaged(entry, junk))];
  if (typeof value !== 'object' || value === null) return junk;
  // A kept key keeps its whole value, including anything nested in it.
  const entries = Object.entries(value).map(([key, field]) => [key, KEPT.includes(key) ? field : damaged(field, junk)]);
  return Object.fromEntries(entries);
}

const damageReplies = (junk: unknown) => (page: Page) =>
  page.route('**/api/**', async (route) => {
    try {
      const reply = await route.fetch();
      // No status is passed on, so the app receives 200 with the damaged body even where the
      // service answered with an error.
      await route.fulfill({json: damaged(await reply.json(), junk)});
    } catch {
      // The app has ended the request, or the test its page.
    }
  });

test.each([[null], ['text'], [{}]])('the main screens stand when every value of every reply is %j', async (junk) => {
  const page = await phone.openSignedIn(undefined, {prepare: damageReplies(junk)});
  // Besides waiting for the text, this searches the whole page for values that slipped into it
  // unformatted. The junk word 'text' may be shown, but not NaN, undefined, a lone null or a
  // printed object.
  const shows = async (text: string | RegExp) => {
    await page.getByText(text, {exact: true}).filter({visible: true}).first().waitFor();
    expect(await page.locator('body').innerText()).not.toMatch(/NaN|undefined|\bnull\b|\[object/);
  };
  await phone.tab('Markets').click();
  await shows(/^ETH/);
  await phone.tab('Trades').click();
  await phone.tab('Record').click();
  await shows(/^Volume/);
  await phone.tab(/^Robot/).click();
  await shows('Waiting signal');
  await page.getByText('Waiting signal').first().click();
  await shows('Parameters');
  await phone.press('Modify');
  await shows('Update');
  expect(await phone.requests('v1/t/a/feedback/add')).toEqual([]);
});

interface ChangedAnswer {
  /** The path whose answers are changed, and how. */
  path: string;
  /**
   * Alters the reply in place. What it returns is ignored, which is why deletions and assignments
   * can stand here as bare expressions.
   */
  change: (reply: any) => void;
  mail: string;
  /** Up to the write. Gives what its body has to hold. */
  send: (page: Page) => Promise<object>;
  /**
   * The path of the request that send leads to. The body of the first one is compared.
   */
  write: string;
}

const changeReplies =
  ({path, change}: ChangedAnswer) =>
  (page: Page) =>
    page.route(`**/api/${path}`, async (route) => {
      const reply = await (await route.fetch()).json();
      // The real answer is fetched first and altered afterwards, so all fields but the changed
      // ones keep what the service says.
      change(reply);
      await route.fulfill({json: reply});
    });

/** The form of a new signal robot, with all that the service suggests for it. */
async function openRobotForm(page: Page) {
  await openLauncher(phone, 'BTC');
  // The wait begins before the click, as the suggestion may arrive while the form is still
  // opening.
  const suggested = page.waitForResponse(/ai_parameters$/);
  await phone.button('Futures CTA').dispatchEvent('click');
  await suggested;
  await phone.read();
}

test.each<[string, ChangedAnswer]>([
  [
    'a suggested trailing stop is null',
    {
      path: 'v2/as/signal/ai_parameters',
      // The &&= touches just those sets that have a percentage: {percentage: 3} becomes null
      // there, while a set without one doesn't gain the key.
      change: ({data}) => Object.values<any>(data.exitParams).forEach((set) => (set.percentage &&= null)),
      mail: 'idle@korvane.test',
      async send(page) {
        await openRobotForm(page);
        await phone.press('Add: Close');
        await phone.press('Trailing Stop');
        await phone.button('Remove: Trailing Stop').waitFor();
        await phone.loaded();
        // The form has to fill in a number of its own. Whichever it shows is the one that must be
        // sent.
        const percentage = Number(await page.getByRole('textbox', {name: 'Trailing Stop'}).inputValue());
        await phone.press('Launch');
        await phone.press('Continue');
        return {exitParams: {L_6_2_FALSE_0_0_TrailingLoss: {percentage}}};
      },
      write: 'v2/as/signal/robot/create',
    },
  ],
  [
    'the most orders of a robot are missing',
    {
      path: 'v2/nas/auth/signal/ind/default',
      change: ({defaults}) => delete defaults.orderCountLimit.max,
      mail: 'idle@korvane.test',
      async send(page) {
        await openRobotForm(page);
        await phone.press('Launch');
        await phone.press('Continue');
        return {orderCount: 1};
      },
      write: 'v2/as/signal/robot/create',
    },
  ],
  [
    'the parameters of a robot that is changed among several lack half of it',
    {
      path: 'v2/as/signal/ai_parameters',
      // Leverage, quantity, assets and the exit expression are removed here and still expected in
      // the body, although the number of orders is all that is typed.
      change: ({data}) => ['leverage', 'qty', 'assets', 'enterExpr', 'exitExpr'].forEach((key) => delete data[key]),
      mail: 'conditions@korvane.test',
      async send(page) {
        await phone.tab('Trades').click();
        await selectBots(phone, /SOL/);
        await chooseFunction(phone, 'Max Orders');
        await page.getByRole('textbox').fill('2');
        await phone.press('Confirm');
        const STOP = 'L_5_2_FALSE_1_1_StopLoss';
        return {
          ...{orderCount: 2, leverage: 5, qty: expect.any(Number), assets: [{symbol: 'SOLUSDT'}]},
          ...{exitExpr: expect.stringContaining(STOP), exitParams: {[STOP]: {percentage: 1.5}}},
        };
      },
      write: 'v2/as/signal/robot/modify',
    },
  ],
  [
    'the order size of a bot that is changed among several comes back smaller',
    {
      path: 'v1/t/a/ai/strategy',
      // The 200 typed below comes back as 100. The dialog then names $300 as the new maximum, and
      // Update must send the 100 that belongs to it, not the typed figure.
      change: ({data}) => (data.swicthParam.usdt /= 2),
      mail: 'trader@korvane.test',
      async send() {
        await phone.tab('Trades').click();
        await selectBots(phone, /Spot Supertrend/);
        await chooseFunction(phone, 'Order Size');
        await phone.page.getByRole('textbox').fill('200');
        await phone.press('Confirm');
        await phone.page.getByText('Max Positions $150 → $300').waitFor();
        await phone.press('Update');
        return {usdt: 100};
      },
      write: 'v1/updateStrategy',
    },
  ],
  [
    'a shared short bot comes without its side, beside one of an unknown kind',
    {
      path: 'v1/follow',
      // The first bot gets a kind the app doesn't know and shows as not available. The second
      // loses its outer side but keeps the one inside its strategy, from which Short and the side
      // in the request have to come.
      change({data: [unknown, short]}) {
        unknown.strategy.kind = 999;
        short.strategy.side = 1;
        delete short.side;
      },
      mail: 'idle@korvane.test',
      async send(page) {
        await scanShared(phone, [15, 19]);
        for (const text of ['Not available', 'Short']) await page.getByText(text, {exact: true}).waitFor();
        await phone.press('Launch');
        await phone.read();
        await phone.press('Confirm');
        return {kind: 101, side: 1};
      },
      write: 'v1/createRobot',
    },
  ],
])('what a form shows is sent where %s', async (_what, changed) => {
  const page = await phone.openSignedIn(changed.mail, {prepare: changeReplies(changed)});
  // Set up before the form is filled in, because the write can be answered before send returns.
  const written = page.waitForResponse(`**/api/${changed.write}`);
  const expected = await changed.send(page);
  await written;
  expect((await phone.requests(changed.write))[0]!.body).toMatchObject(expected);
});

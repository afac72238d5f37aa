import type {Page} from 'playwright-core';

import {testPhone} from './phone';

const phone = testPhone();

/** What tells the rows apart stays, so that the screens have something to draw. */
const KEPT = ['code', 'id', 'kind', 'kindId', 's', 'symbol', 'session', 'api'];

function damaged(value: unknown, junk: unknown): unknown {
  if (Array.isArray(value)) return [null, ...value.map((entry) => damaged(entry, junk))];
  if (typeof value !== 'object' || value === null) return junk;
  const entries = Object.entries(value).map(([key, field]) => [key, KEPT.includes(key) ? field : damaged(field, junk)]);
  return Object.fromEntries(entries);
}

const damageReplies = (junk: unknown) => (page: Page) =>
  page.route('**/api/**', async (route) => {
    try {
      const reply = await route.fetch();
      await route.fulfill({json: damaged(await reply.json(), junk)});
    } catch {
      // The app has ended the request, or the test its page.
    }
  });

test.each([[null], ['text'], [{}]])('the main screens stand when every value of every reply is %j', async (junk) => {
  const page = await phone.openSignedIn(undefined, {prepare: damageReplies(junk)});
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

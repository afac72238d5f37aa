/*
 * Launches one strategy for several coins at once. The first test follows a visitor through the
 * sign-in and a refused launch, and compares the request with the coins in the title. The second
 * compares the sum that the form names with what the new bots in the list may use.
 */
import type {Response} from 'playwright-core';

import {testPhone} from './phone';

const phone = testPhone();

test('a visitor picks a strategy, signs in, chooses coins and launches a bot for each', async () => {
  const page = await phone.open();
  await page.getByRole('tab', {name: 'Trades', exact: true}).click();
  await page.getByRole('button', {name: 'Spot AI Grid', exact: true}).click();
  await page.getByRole('dialog').getByRole('button', {name: 'Sign in', exact: true}).click();
  await phone.signIn();

  await page.getByText('7 cryptos selected').waitFor();
  // Takes one of the seven chosen coins away, which is why the title below has six names.
  await page.getByRole('checkbox', {checked: true}).first().click();
  await page.getByText('6 cryptos selected').waitFor();
  await phone.press('Launch');
  await page.getByRole('dialog').waitFor({state: 'hidden'});
  const title = await page.getByRole('heading', {name: /^(\w+\/){5}\w+$/}).innerText();

  // Refuses one launch only, so the second tap goes through with the same form.
  await phone.disturb({path: 'v1/createRobotBatch', code: 540004, times: 1});
  await phone.press('Launch');
  await page.getByText(/^Positions\/Grid must be equal to or greater than/).waitFor();
  await phone.press('Launch');
  await page.getByText('Run(7)').waitFor();
  // The first request is the refused one, so the second is checked.
  const [, launch] = await phone.requests('v1/createRobotBatch');
  // The title may wrap between two coins.
  const assets = title.split(/\/\u200B?/).map((coin) => ({exName: 'bns', symbols: [`${coin}USDT`]}));
  expect(launch!.body).toMatchObject({assets, symbols: [], USDTLimit: 320});
});

test.each([
  ['Futures AI DCA', 'Max Orders +1', false],
  ['Futures AI Grid', 'Grid Count +1', true],
  ['Spot CTA', '+1', true],
])('%s for several coins names the sum that then runs, after each edit', async (strategy, button, hasNotice) => {
  const page = await phone.openSignedIn('leader@korvane.test');
  await phone.tab('Trades').click();
  await phone.tab('Strategy').click();
  await phone.press(strategy);
  await page.getByText('7 cryptos selected').waitFor();
  await phone.press('Launch');
  await page.getByRole('dialog').waitFor({state: 'hidden'});
  const together = page.getByText(/^All robots together: /).filter({visible: true});
  await page.getByText(/^All robots together: \$\d/).waitFor();
  await phone.type('Initial Positions', '');
  // Without an amount there is no sum to name.
  expect(await together.innerText()).toBe('All robots together: --');
  await phone.type('Initial Positions', '25');
  await phone.press(button);
  // Answers to the edit come, and are read.
  await page.waitForTimeout(1000);
  // Keeps the digits alone, so "$1,400" becomes 1400.
  const sum = Number((await together.innerText()).replace(/\D/g, ''));
  const isLaunched = async (reply: Response) => {
    if (!reply.url().endsWith('/robot/list')) return false;
    const {data} = await reply.json();
    // The list is polled, and an answer may still lack the new bots. Only one with 12 earlier and
    // 7 new entries will do.
    return data.length === 12 + 7;
  };
  const [list] = await Promise.all([
    page.waitForResponse(isLaunched),
    phone.press('Launch').then(() => (hasNotice ? phone.press('Continue') : undefined)),
  ]);
  // The new bots are read from the end of the list.
  const started: {strategy: any}[] = (await list.json()).data.slice(-7);
  // Without a USDTLimit, the most a bot can use is its order size times the number of orders: 25
  // with 8 orders makes 200.
  const most = started.map(({strategy: {op, USDTLimit}}) => USDTLimit ?? op.usdt * op.orderCount);
  // The market moves meanwhile, by which a coin may start with a step more or less. The edit alone makes up some 5 %.
  expect(Math.abs(most.reduce((all, one) => all + one) / sum - 1)).toBeLessThan(0.02);
});

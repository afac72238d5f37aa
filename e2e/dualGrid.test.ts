/*
 * Sets up, changes, hedges and stops grid and martingale bots through their forms. Figures are
 * read from the page just before a launch and compared with the request that follows, so the form
 * and the service must agree. The accounts of the second and third test already have running bots,
 * which are opened from the robot list.
 */
import {fingerOn} from './finger';
import {testPhone} from './phone';

const phone = testPhone();
const {press, tab, type} = phone;

const SUGGEST = 'v1/t/a/ai/strategy';
const bodies = async (path: string) => (await phone.requests(path)).map(({body}) => body);
/**
 * The field's text as a number; an empty field would give 0.
 */
const shown = (name: string) => phone.page.getByRole('textbox', {name, exact: true}).inputValue().then(Number);
const see = (text: string | RegExp) =>
  phone.page.getByText(text, {exact: true}).filter({visible: true}).first().waitFor();

async function openBot(name: RegExp, mail: string) {
  const page = await phone.openSignedIn(mail);
  await tab('Trades').click();
  await tab(/^Robot/).click();
  await page.getByRole('link', {name}).click();
  return page;
}

test('a dual grid is set up for both sides, its count by holding plus, and launched after the notice', async () => {
  const page = await phone.openSignedIn();
  // The figures of a price row lead to the strategies for its coin; the first row is Bitcoin's.
  await page
    .getByText(/^[+-]\d+\.\d+%$/)
    .first()
    .click();
  await press('Futures AI Grid');
  await see(/^Max Positions: 0.02 BTC = \$\d+$/);
  await page.getByRole('switch', {name: 'AI Mode', checked: true}).waitFor();

  const plus = phone.button('Grid Count +1');
  // The box is measured in the window, so scrolling has to come first or the finger would land
  // elsewhere.
  await plus.scrollIntoViewIfNeeded();
  const {x, y} = (await plus.boundingBox())!;
  const finger = await fingerOn(page);
  // The finger stays down until the maximum has left 0.020 BTC and reads 0.022 to 0.029, which
  // takes several steps of the count.
  await finger.hold([x + 20, y + 20], () => see(/^Max Positions: 0.02[2-9] BTC.*/));
  await type('Initial Positions(Short)', '2');
  await press('Backtest');
  await see(/^Daily return: -?[\d.]+%$/);
  const [orderCount, low, high] = await Promise.all(['Grid Count', 'Price Floor', 'Price Ceiling'].map(shown));
  // Three requests in all: the first without a count, the later two with the final one. The counts
  // passed through while holding are not asked for.
  expect((await bodies(SUGGEST)).map((body) => body.orderCount)).toEqual([undefined, orderCount, orderCount]);

  await press('Launch');
  await press('Continue');
  await see('Launch completed');
  // The 2 typed for the short side travels in firstUSDT, multiplied by 65536. The upper price may
  // differ from the shown one by less than 0.05.
  expect(await bodies('v1/createRobotBatch')).toMatchObject([
    {
      kind: 106,
      smart: 1,
      side: 2,
      qty: 0.001,
      firstUSDT: 2 * 65536 + 5,
      orderCount,
      low,
      high: expect.closeTo(high!, 1),
    },
  ]);
});

test('a running dual grid is changed, and its hedge takes the other side', async () => {
  await openBot(/Futures AI Grid.*LTC/, 'trader@korvane.test');
  await press('Modify');
  await see('Modify Futures AI Grid');
  await press('Grid Count +1');
  await press('Update');
  // One step up from 12 gives the 13 that the running bot shows and the update carries.
  await see(/^\d+\/13$/);
  expect(await bodies('v1/updateStrategy')).toMatchObject([{orderCount: 13, symbols: ['LTCUSDT']}]);

  await press('Hedge');
  await see(/^Max Positions: 20 LTC.*/);
  await type('Grid Count', '10');
  await press('Launch');
  await press('Continue');
  await see('Launch completed');
  // The hedge is sent as a new bot with its own count of 10, not as a change of the running one.
  expect(await bodies('v1/createRobotBatch')).toMatchObject([
    {side: 0, orderCount: 10, assets: [{symbols: ['LTCUSDT']}]},
  ]);
});

test('a copied martingale shows its orders and hides its leader’s parameters, and is stopped', async () => {
  const page = await openBot(/DCA.*BNB/, 'follower@korvane.test');
  await press(/^Average Cost of Position/);
  await see('Amount($)');
  expect(await page.getByText('Non public').count()).toBe(11);
  await press('Stop');
  await press('Stop');
  await tab(/^Robot/).waitFor();
  // Waits until the link has left the document, as the list may show the bot for a moment after
  // the stop.
  await page.getByRole('link', {name: /DCA.*BNB/}).waitFor({state: 'detached'});
});

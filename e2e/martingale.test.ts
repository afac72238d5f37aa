/*
 * Sets up martingale bots through the forms and compares what was shown or typed with the body
 * that the service received. The helpers find inputs by their exact names and read the recorded
 * requests back by path. Edits that make the app ask for a suggestion go through a wrapper that
 * listens before the edit is made, so that a quick answer isn't missed and the next step doesn't
 * meet old figures.
 */
import {testPhone} from './phone';

const phone = testPhone();
/**
 * These are arrow functions kept in fields, so they still know their phone when taken out. Methods
 * such as openSignedIn use this and have to be called on the phone.
 */
const {press, tab, type} = phone;

const bodies = async (path: string) => (await phone.requests(path)).map(({body}) => body);
const input = (name: string) => phone.page.getByRole('textbox', {name, exact: true});
/**
 * Reads the figure at once, without waiting for it to change. An empty input counts as 0.
 */
const shown = (name: string) => input(name).inputValue().then(Number);
const choose = (name: string) => phone.page.getByRole('radio', {name, exact: true}).click();

/** Does the edit, and waits for the suggestion that it asks for. */
const suggested = (edit: () => Promise<unknown>) =>
  Promise.all([phone.page.waitForResponse(/ai\/strategy$/).then((answer) => answer.finished()), edit()]);

/** The figures of a price row lead to the strategies for its coin; the first row is Bitcoin's. */
async function openFor(strategy: string) {
  const page = await phone.openSignedIn();
  await page
    .getByText(/^[+-]\d+\.\d+%$/)
    .first()
    .click();
  await page.getByRole('dialog').getByRole('button', {name: strategy, exact: true}).last().click();
  await page.getByText(/^Available:\s?\$?\d/).waitFor();
  return page;
}

test('a futures martingale gets its ladder order by order, is tested, and launched as it is shown', async () => {
  const page = await openFor('Futures AI DCA');
  const ai = page.getByRole('switch', {name: 'AI Mode'});
  // Brings the switch to on from either state, so that the locked settings can be tried before the
  // tap below turns it off.
  if (!(await ai.isChecked())) await suggested(() => ai.click());
  await press('Price Interval');
  await page.getByText('AI settings are locked and cannot be modified').waitFor();
  await suggested(() => ai.click());

  await choose('Short');
  await choose('Single');
  await choose('Close');
  await type('Max Orders', '3');
  // Typed with a decimal comma; the launch has to carry it as the number 0.002.
  await type('Initial Positions', '0,002');
  await press('Price Interval: Custom');
  // The third text typed in this test, so by the phone's turns the old one is rubbed out sign by
  // sign, and nothing is typed after it.
  await type('Order 2', '');
  await press('Ok');
  await page.getByText('Order 2: Please enter a value (0.1~50)').waitFor();
  await type('Order 2', '12');
  await suggested(() => press('Ok'));
  await press('Trailing Profit');
  await type('Trailing Profit', '0.5');
  await press('Backtest');
  await page.getByText(/^Daily return: -?[\d.]+%$/).waitFor();
  await press('Launch');
  await page.getByText('Launch completed').waitFor();

  const [launch, ...others] = await bodies('v1/createRobotBatch');
  expect(launch).toMatchObject({kind: 101, smart: 0, side: 1, state: 2, status: 3, qty: 0.002, profitCall: 0.5});
  // The untouched first step is still 8 and the second is the 12 typed above. An empty rest means
  // that one tap sent one request.
  expect([launch.orderCount, launch.margin.slice(0, 2), others]).toEqual([3, [8, 12], []]);
});

test('a spot martingale takes its first order from a typed total, and its ladder from the risk level', async () => {
  const page = await openFor('Spot AI DCA');
  const ai = page.getByRole('switch', {name: 'AI Mode'});
  if (await ai.isChecked()) await suggested(() => ai.click());
  await press(/^Risk: /);
  await suggested(() => press('Extreme Risk'));
  await type('Max Positions', '4400');
  const usdt = await shown('Initial Positions');
  expect(usdt).toBeGreaterThan(95);
  await press('Launch');
  await page.getByText('Launch completed').waitFor();
  const [launch] = await bodies('v1/createRobotBatch');
  expect([launch.USDTLimit, launch.partiality, launch.margin[0]]).toEqual([4400, 2, 4]);
  // The amount sent may differ by up to 1 from the one read off the form before the launch.
  expect(Math.abs(launch.usdt - usdt)).toBeLessThanOrEqual(1);
});

test.each([
  ['Futures AI DCA', 661],
  ['Spot AI DCA', 421],
])('%s starts for several coins with one request, no suggestion and no common price', async (strategy, total) => {
  const page = await phone.openSignedIn();
  await tab('Trades').click();
  await tab(/^Strateg/).click();
  // Until the service's list is there, one entry stands in for the two of this name.
  await page
    .getByText(/^Run\(\d+\)$/)
    .first()
    .waitFor();
  await press(strategy);
  await page.getByText('7 cryptos selected').waitFor();
  await press('Launch');
  await page.getByRole('dialog').waitFor({state: 'hidden'});
  await press('Max Orders −1');
  await press('Advanced');
  await press('Stop Loss: Amount');
  const types = page.getByRole('dialog');
  // count doesn't wait, so Price would be missing from a list that isn't drawn yet, too. Percent
  // has to be in sight first.
  await types.getByText('Percent', {exact: true}).waitFor();
  expect(await types.getByText('Price', {exact: true}).count()).toBe(0);
  await press('Cancel');
  await press('Launch');
  await page.getByText('Launch completed').waitFor();
  const [launch] = await bodies('v1/createRobotBatch');
  // Seven coins share one request: the order count is 6 after the tap on −1, and the common
  // quantity stays 0.
  expect([launch.assets.length, launch.orderCount, launch.qty, launch.USDTLimit]).toEqual([7, 6, 0, total]);
  expect(await bodies('v1/t/a/ai/strategy')).toEqual([]);
});

test('a follower changes his own settings, while the leader’s ladder stays private and as it is', async () => {
  const page = await phone.openSignedIn('follower@korvane.test');
  await tab('Trades').click();
  await tab(/^Robot/).click();
  await page.getByText('BNB', {exact: true}).filter({visible: true}).first().click();
  await suggested(() => press('Modify'));
  expect(await input('Price Interval').inputValue()).toBe('Non public');
  await press('Multipler: Custom');
  await page.getByText('The following parameters are set, no need to modify.').waitFor();
  await page.getByRole('checkbox', {name: '2X Opening'}).click();
  await page.getByRole('switch', {name: 'Follow Stop'}).click();
  await press('Update');
  await phone.button('Update').waitFor({state: 'hidden'});
  const [update] = await bodies('v1/updateStrategy');
  expect(update).toMatchObject({first: 1, followClose: false, symbols: ['BNBUSDT']});
  // toMatchObject overlooks further fields, so the absence of the leader's ladder needs a check of
  // its own.
  expect(['margin', 'multiply', 'high', 'low'].filter((key) => key in update)).toEqual([]);
});

/*
 * Takes grid bots through their life: suggested, changed, tested, launched, paused, closed, and,
 * for a copied one, paid for. The tests compare two sides: the figures that the form shows, and
 * the bodies of the requests that `phone.requests` gives back. So a form that looks right but
 * sends something else fails too.
 */
import {testPhone} from './phone';

const phone = testPhone();
const {press, tab, type} = phone;

const SUGGEST = 'v1/t/a/ai/strategy';
const bodies = async (path: string) => (await phone.requests(path)).map(({body}) => body);
/**
 * Gives the field's content as a number; text that isn't one, such as "1,5", would become NaN.
 */
const shown = (name: string) => phone.page.getByRole('textbox', {name, exact: true}).inputValue().then(Number);

async function openBot(coin: string, mail?: string) {
  const page = await phone.openSignedIn(mail);
  await tab('Trades').click();
  await tab(/^Robot/).click();
  await page.getByText(coin, {exact: true}).filter({visible: true}).first().click();
  return page;
}

test('an AI grid is suggested, moved to another coin, changed, tested, and launched as it is shown', async () => {
  const page = await phone.openSignedIn();
  // The figures of a price row lead to the strategies for its coin; the first row is Bitcoin's.
  await page
    .getByText(/^[+-]\d+\.\d+%$/)
    .first()
    .click();
  await press('Spot AI Grid');
  await page.getByText('Max Positions: $400').waitFor();
  await type('Grid Stop Loss', '5');

  await page.getByText('BTC/USDT', {exact: true}).last().click();
  await page.getByRole('dialog').getByText(/^ETH/).first().click();
  await page.getByRole('dialog').waitFor({state: 'hidden'});
  await page.getByText('ETH/USDT', {exact: true}).filter({visible: true}).waitFor();
  await page.getByText('Max Positions: $400').waitFor();
  // The value typed before the change of coin has to outlive the new suggestion.
  expect(await shown('Grid Stop Loss')).toBe(5);

  // Set before the count changes, so that the next suggestion fails once and "Try again" gets it.
  await phone.disturb({path: SUGGEST, status: 500, times: 1});
  await press('Grid Count +1');
  await press('Try again');
  await type('Grid Interval', '9');
  await press('Launch');
  await page.getByText("'Grid Interval'must be less than 5").waitFor();
  // A decimal comma must be understood: 1,5 is sent as 1.5 and 7,5 as 7.5.
  await type('Grid Interval', '1,5');
  await type('Grid Stop Loss', '7,5');
  await type('Positions/Grid', '30');
  await press('Backtest');
  await page.getByText(/^Daily return: -?[\d.]+%$/).waitFor();
  await page.getByText('Max Positions: $630').waitFor();
  // Read before the launch, to compare the floor that was shown with the one that is sent.
  const low = await shown('Price Floor');
  await press('Launch');
  await page.getByText('Launch completed').waitFor();

  // The limit follows from the rest: 21 orders of 30 USDT make 630.
  const launched = {usdt: 30, orderCount: 21, interval: 1.5, firstLoss: 7.5, USDTLimit: 630, low};
  // Arrays must be equally long here, so the launch refused for its interval must not have reached
  // the service.
  expect(await bodies('v1/createRobotBatch')).toMatchObject([{...launched, assets: [{symbols: ['ETHUSDT']}]}]);
});

test('a running AI grid is paused, changed and sold out, and each time only that is asked of the service', async () => {
  const page = await openBot('BTC');
  await press('Pause');
  await phone.button('Status: Manual Paused').waitFor();
  await press('Modify');
  await page.getByText('Max Positions: $1200').waitFor();
  // Not a number, so it must be stopped in the form like an amount that is too small.
  await type('Positions/Grid', '1.2.3');
  await press('Update');
  await page.getByText("'Position/Grid'must be greater than 16 USDT").waitFor();
  await type('Positions/Grid', '45,5');
  await page.getByText('Max Positions: $910').waitFor();
  await press('Update');
  // The form's 45.5 is shown here as a rounded sum, while the request carries the exact one.
  await page.getByText('$46', {exact: true}).waitFor();
  const updates = await bodies('v1/updateStrategy');
  expect(updates).toMatchObject([{usdt: 45.5, USDTLimit: 910, symbols: ['BTCUSDT']}]);
  // Only what was changed may be sent; the interval wasn't touched.
  expect(updates[0]).not.toHaveProperty('interval');

  await press('Close');
  // The first "Close" opens the question, the one inside the dialog confirms it.
  await page.getByRole('dialog').getByRole('button', {name: 'Close', exact: true}).click();
  await page.getByText('Liquidation completed').waitFor();
  expect(await bodies('v2/t/a/robot/withdraw/stop')).toMatchObject([{remain: false, onlySell: true}]);
});

test('a copied grid that waits for its commission is paid for, and then runs again', async () => {
  const page = await openBot('SOL', 'follower@korvane.test');
  await page.getByText('Non public').first().waitFor();
  await press('Resume');
  await page.getByRole('dialog').getByText(/\$\d/).waitFor();
  await press('Pay');
  await phone.button('Pause').waitFor();
  expect(await bodies('v1/follow/pay')).toHaveLength(1);
  // The pause path also sets a bot going again: its one request here carries `enable: 0`.
  expect(await bodies('v2/t/a/robot/pause')).toMatchObject([{enable: 0}]);
});

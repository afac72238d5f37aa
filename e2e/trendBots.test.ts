/*
 * Fills in the forms of trend bots, launches or changes them, and compares the sent body with what
 * was typed. Fields and wheels are set through the shared phone, and waiting for the available
 * balance marks the form as ready. The expected bodies hold typed values, values derived from them
 * and some that the form brought along untouched. They also fix the numbers the service uses for
 * choices such as the direction.
 */
import {testPhone} from './phone';

const phone = testPhone();
const {press, tab, type} = phone;

const choose = (name: string) => phone.page.getByRole('radio', {name, exact: true}).click();

async function openStrategy(name: string) {
  const page = await phone.openSignedIn();
  await tab('Trades').click();
  await tab(/^Strateg/).click();
  await press(name);
  await page.getByText(/^Available:\s?\$?\d/).waitFor();
  return page;
}

/** Turns the wheel that the button opens by one line, and takes it. */
async function turn(button: string, key: 'ArrowDown' | 'ArrowUp') {
  await press(button);
  // One key press moves one line: down from 30m gives 1h, and up from 5X gives 4X.
  await phone.page.getByRole('dialog').getByRole('slider').press(key);
  await press('Ok');
  await phone.page.getByRole('dialog').waitFor({state: 'hidden'});
}

test('a spot trend bot is set up by its indicator and its stop, and launched as it is shown', async () => {
  const page = await openStrategy('Spot Supertrend');
  await turn('Timeframe: 30m', 'ArrowDown');
  await type('ATR Period', '9');
  // A comma is taken as the decimal point, so "2,5" is sent as 2.5.
  await type('Take Profit', '2,5');
  await type('Trailing Profit', '3');
  await turn('Stop Loss: Trailing Stop', 'ArrowUp');
  await type('Stop Loss', '4');
  await type('Initial Positions', '150');
  await press('Max Orders +1');
  await choose('Single');
  // The limit is derived, not typed: $150 a position times 4 orders, after one more was added,
  // makes $600.
  await page.getByText('Max Positions: $600').waitFor();
  await press('Launch');
  // A trailing profit of 3 isn't below the take profit of 2.5, so the first press on Launch is
  // turned down. With 0.5 the second goes through.
  await page.getByText("'Trailing Profit' must be less than 2.5").waitFor();
  await type('Trailing Profit', '0.5');
  await press('Launch');
  await page.getByText('Launch completed').waitFor();
  const [{body}] = (await phone.requests('v1/createRobot')) as [{body: any}];
  expect(body).toMatchObject({kind: 51, usdt: 150, USDTLimit: 600, orderCount: 4, state: 2, symbols: ['BTCUSDT']});
  // The fixed stop of 4 travels as margin. The trend part then has lossType 1 and an atrMult of 0,
  // as no trailing stop is in use.
  expect(body).toMatchObject({profit: [2.5], profitCall: 0.5, margin: [4]});
  expect(body.trend).toMatchObject({interval: '1h', trendPeriod: 9, lossType: 1, atrMult: 0});
});

test('a futures trend bot starts from a price row, is tested on its timeframe, and launched one way only', async () => {
  const page = await phone.openSignedIn();
  await page
    .getByText(/^[+-]\d+\.\d+%$/)
    .first()
    .click();
  await page.getByRole('dialog').getByRole('button', {name: 'Futures DMA', exact: true}).last().click();
  await page.getByText(/^Available: [\d.]+ BTC$/).waitFor();
  expect(await phone.button('Max Orders +1').count()).toBe(0);
  await turn('Timeframe: 30m', 'ArrowDown');
  await type('Slow Period', '260');
  await type('Initial Positions', '0,003');
  await turn('Leverage: 5X', 'ArrowUp');
  await choose('Short');
  await press('Backtest');
  // The button goes away with the form when the result page takes its place; going back sooner
  // could leave the form instead.
  await phone.button('Launch').waitFor({state: 'hidden'});
  await page.goBack();
  await press('Launch');
  await page.getByText('Launch completed').waitFor();
  const [test] = await phone.requests('simulate/dkama');
  // The test has to run with the form's own settings: Short is sent as direction 2, and the
  // wheels' values as leverage 4 and 1h.
  expect(test!.body).toMatchObject({slowPeriod: 260, simulate: {direction: 2, leverage: 4, kline: {interval: '1h'}}});
  const [launch] = await phone.requests('v1/createRobot');
  expect(launch!.body).toMatchObject({kind: 204, qty: 0.003, direction: 2, leverage: 4, symbols: ['BTCUSDT']});
  // Only 260 and the timeframe were entered; 120 and 3.14 are what the form held already, and they
  // must be sent along.
  expect(launch!.body.trend).toMatchObject({interval: '1h', fastPeriod: 120, slowPeriod: 260, atrMult: 3.14});
});

test('a running bot without indicators is changed, and its page shows the change', async () => {
  const page = await phone.openSignedIn('trader@korvane.test');
  await tab('Trades').click();
  await page.getByRole('link', {name: /BCH/}).click();
  await press('Modify');
  await page.getByText(/^Available: [\d.]+ BCH$/).waitFor();
  await choose('Long');
  await type('Take Profit', '6');
  await press('Update');
  await phone.button('Update').waitFor({state: 'hidden'});
  await page.getByText('6%', {exact: true}).waitFor();
  const [{body}] = (await phone.requests('v1/updateStrategy')) as [{body: any}];
  // The list of ids holds just the bot itself, so no other bot is changed.
  expect(body).toMatchObject({ids: [body.id], symbols: ['BCHUSDT'], direction: 1, profit: [6]});
  // This bot has no indicators, and the fields named here must be left out altogether, not sent as
  // empty or zero.
  expect(['qty', 'leverage', 'trend', 'margin'].filter((key) => key in body)).toEqual([]);
});

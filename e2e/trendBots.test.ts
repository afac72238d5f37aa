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
  await phone.page.getByRole('dialog').getByRole('slider').press(key);
  await press('Ok');
  await phone.page.getByRole('dialog').waitFor({state: 'hidden'});
}

test('a spot trend bot is set up by its indicator and its stop, and launched as it is shown', async () => {
  const page = await openStrategy('Spot Supertrend');
  await turn('Timeframe: 30m', 'ArrowDown');
  await type('ATR Period', '9');
  await type('Take Profit', '2,5');
  await type('Trailing Profit', '3');
  await turn('Stop Loss: Trailing Stop', 'ArrowUp');
  await type('Stop Loss', '4');
  await type('Initial Positions', '150');
  await press('Max Orders +1');
  await choose('Single');
  await page.getByText('Max Positions: $600').waitFor();
  await press('Launch');
  await page.getByText("'Trailing Profit' must be less than 2.5").waitFor();
  await type('Trailing Profit', '0.5');
  await press('Launch');
  await page.getByText('Launch completed').waitFor();
  const [{body}] = (await phone.requests('v1/createRobot')) as [{body: any}];
  expect(body).toMatchObject({kind: 51, usdt: 150, USDTLimit: 600, orderCount: 4, state: 2, symbols: ['BTCUSDT']});
  expect(body).toMatchObject({profit: [2.5], profitCall: 0.5, margin: [4]});
  expect(body.trend).toMatchObject({interval: '1h', trendPeriod: 9, lossType: 1, atrMult: 0});
});

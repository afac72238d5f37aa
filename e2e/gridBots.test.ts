/*
 * Takes two grid strategies through the app's forms and compares the requests that go out with
 * what was typed or shown. `chooseCoins` signs in and leads to the coin list of a strategy; from
 * there one test launches a single robot, and the other launches seven, then changes and stops one
 * of them. Each test waits for the app's own message before it reads the requests through
 * `bodies`, as they are noted only once sent.
 */
import {testPhone} from './phone';

const phone = testPhone();
const {press, tab, type} = phone;

const bodies = async (path: string) => (await phone.requests(path)).map(({body}) => body);
/**
 * Gives what the input holds as a number: an empty one counts as 0, and text that is no plain
 * number as NaN.
 */
const shown = (name: string) => phone.page.getByRole('textbox', {name, exact: true}).inputValue().then(Number);

async function chooseCoins(strategy: string) {
  const page = await phone.openSignedIn();
  await tab('Trades').click();
  await tab('Strategy').click();
  await press(strategy);
  await page.getByText('7 cryptos selected').waitFor();
  return page;
}

test('a classic grid fits its interval to the count, and is launched in the band that it shows', async () => {
  const page = await chooseCoins('Spot Classic Grid');
  await page.getByPlaceholder('Please enter a crypto').fill('ethusdt');
  // The search drops the seven coins chosen at first; only then is one ticked, so that the launch
  // holds this coin alone.
  await page.getByText('0 cryptos selected').waitFor();
  await page
    .getByRole('checkbox', {name: /\bETHUSDT/})
    .first()
    .click();
  await press('Launch');
  await page.getByText('Max Positions: $400').waitFor();
  await type('Grid Count', '10');
  await type('Positions/Grid', '31');
  await press('Backtest');
  await page.getByText(/^Daily return:/).waitFor();
  // Read after the last edit and before the launch, as the order is compared with these very
  // values.
  const [interval, high, low] = await Promise.all(['Grid Interval', 'Price Ceiling', 'Price Floor'].map(shown));
  await press('Launch');
  await page.getByText('Launch completed').waitFor();

  expect(interval).toBeCloseTo(4.04);
  // The total follows from the two typed numbers: 10 grids of 31 make 310.
  expect(await bodies('v1/createRobot')).toMatchObject([
    {kind: 2, symbols: ['ETHUSDT'], usdt: 31, orderCount: 10, USDTLimit: 310, profit: [interval], high, low},
  ]);
});

test('funnel grids are launched for seven coins; a running one is changed and stopped', async () => {
  const page = await chooseCoins('Spot Funnel Grid');
  await press('Launch');
  // The sum covers all seven robots, 830 for each on average; the 400 typed next is per robot, as
  // the launches show.
  await page.getByText('All robots together: $5810').waitFor();
  await type('Max Positions', '400');
  await press('Launch');
  await page.getByText('Launch completed').waitFor();
  const launches = await bodies('v1/createRobot');
  expect(launches).toMatchObject(Array(7).fill({kind: 5, USDTLimit: 400, usdt: 200, margin: [50]}));
  // Seven different floors show that each coin got its own, and not one shared by all.
  expect(new Set(launches.map(({low}) => low)).size).toBe(7);

  await tab(/^Robot/).click();
  await page.getByText('LINK', {exact: true}).filter({visible: true}).click();
  await press('Modify');
  await page.getByText(/^Available:\$\d/).waitFor();
  await type('Grid Interval', '2.5');
  await press('Update');
  // Its floor has followed the price of a day: that wants a second look.
  await page.getByText(/have followed your change/).waitFor();
  // The first press was answered with the notice, so it takes this second one to finish the
  // update.
  await press('Update');
  await page.getByText('2.50%', {exact: true}).waitFor();
  const [update] = await bodies('v1/updateStrategy');
  expect(update).toMatchObject({threshold: 2.5, symbols: ['LINKUSDT'], ids: [update.id]});
  // The total wasn't edited here, and the update must leave it out.
  expect(update).not.toHaveProperty('USDTLimit');
  await press('Stop');
  await press('Ok');
  await page.getByText('Stop completed').waitFor();
  expect((await bodies('v2/t/a/robot/withdraw/stop')).map(Object.keys)).toEqual([['ids']]);
});

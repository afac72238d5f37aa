/*
 * Drives one basket of BTC and ETH through its life in the browser: launch, a change of its
 * amounts, a stop that keeps the coins, and a second launch from coins already held. Each stage
 * starts from what the one before it left behind, so the steps can't be reordered. What the screen
 * shows is checked along with the bodies of the requests that the app sent.
 */
import {botRoad} from './botRoad';
import {testPhone} from './phone';

const phone = testPhone();
const {press, tab, type} = phone;
const {see, ...road} = botRoad(phone);

const bodies = async (path: string) => (await phone.requests(path)).map(({body}) => body);

async function add(coin: string) {
  await press('Add cryptos');
  await phone.page
    .getByRole('dialog')
    .getByText(new RegExp(`^${coin}/`))
    .first()
    .click();
}

test('a basket is built, launched, adjusted, and stopped with its coins kept, which make up the next one', async () => {
  const page = await phone.openSignedIn('idle@korvane.test');
  await tab('Trades').click();
  await tab('Strategy').click();
  await press('Spot Rebalancing');
  await page.getByRole('radio', {name: 'Average'}).click();
  await add('BTC');
  await see('Please add at least 2 cryptos');
  await add('ETH');
  await type('Max Positions', '900');
  await type('BTC', '60');
  // 60% of the 900 entered above is 540. ETH is left with the other 40, as the request below
  // shows.
  await see('= $540');
  await press('Launch');
  await see('Launch completed');
  expect(await bodies('v1/createRobot')).toMatchObject([
    {kind: 7, symbols: ['BTCUSDT', 'ETHUSDT'], margin: [60, 40], USDTLimit: 900, threshold: 1, partiality: 1},
  ]);

  await tab(/^Robot/).click();
  await page.getByRole('link', {name: /Spot Rebalancing/}).click();
  await press('Modify');
  await press('Adjust BTC: 540u');
  await type('Increase positions', '100');
  await press('Ok');
  await see('= 640u +100u');
  await press('Update');
  await see('BTC|ETH');
  // 540 + 100 makes 640 of a new total of 1000, hence 64%. The pattern leaves the last two digits
  // of the amount open, but not the share.
  await see(/^= \$6\d\d.*\(64%\)$/);
  expect(await bodies('v1/updateStrategy')).toMatchObject([
    {symbols: ['BTCUSDT', 'ETHUSDT'], margin: [64, 36], USDTLimit: 1000, threshold: 1},
  ]);

  await road.readLog('Spot Rebalancing');
  await road.seePoster();
  await press('Stop');
  await press('Holding Coins');
  await see('Stop completed');
  const [stop] = await bodies('v2/t/a/robot/withdraw/stop');
  expect(stop).toEqual({ids: [expect.any(Number)], remain: true});

  await tab('Strategy').click();
  await press('Spot Rebalancing');
  await tab('Existing').click();
  await type('BTC', '300');
  await press('Launch');
  await see('Launch completed');
  // The first entry is the launch at the top of the test, so it is skipped.
  const [, taken] = await bodies('v1/createRobot');
  // With 3 digits the volume may miss 0.005 by less than 0.0005.
  expect(taken.volumes[0]).toBeCloseTo(0.005, 3);

  // The stopped basket stands under "Create", though "Existing" was shown last.
  await tab(/^Robot/).click();
  await press('History');
  await page.getByRole('link', {name: /Stop cause/}).click();
  await press('Launch again');
  await page.getByRole('textbox', {name: 'BTC', exact: true}).and(page.locator('[value="64"]')).waitFor();
});

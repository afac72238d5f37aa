/*
 * Takes a bot that trades two coins against each other through its life: choice of the pair,
 * launch, change, stop and a second launch. Edits that ask the service for a new suggestion go
 * through a helper that waits for its answer, because later steps would otherwise work on old
 * figures. The first launch is checked against the request body, the later steps through the
 * shared road of bot screens.
 */
import {botRoad} from './botRoad';
import {testPhone} from './phone';

const phone = testPhone();
const {press, tab, type} = phone;
const road = botRoad(phone);

const input = (name: string) => phone.page.getByRole('textbox', {name, exact: true});

/** Does the edit, and waits for the suggestion that it asks for. */
const suggested = (edit: () => Promise<unknown>) =>
  Promise.all([phone.page.waitForResponse(/ai\/strategy$/).then((answer) => answer.finished()), edit()]);

async function openForm() {
  const page = await phone.openSignedIn();
  await tab('Trades').click();
  await tab(/^Strateg/).click();
  await press('Futures Relative Value');
  // The form counts as open once the balance is there, so the tests start with loaded figures.
  await page.getByText(/^Available:\$\d/).waitFor();
  return page;
}

test('a pair is chosen by its two coins, launched, changed, followed, stopped and launched again', async () => {
  const page = await openForm();
  await page.getByText('ETH / BTC').click();
  await type('Custom pairs: ETH', 'solusdt');
  // 'solusdt' and 'sol' are two spellings of one coin, so Ok is refused although the texts differ.
  await type('Custom pairs: BTC', 'sol');
  await press('Ok');
  await page.getByText('The first and last cryptos cannot be the same').waitFor();
  await tab('All').click();
  // The tap replaces the second coin, which makes the pair SOL / LINK.
  await page
    .getByRole('dialog')
    .getByText(/^LINK\/USDT/)
    .click();
  await suggested(() => press('Ok'));
  await page.getByText('SOL / LINK').waitFor();

  await suggested(() => page.getByRole('switch', {name: 'AI Mode'}).click());
  await page.getByRole('radio', {name: /Short\/Long/}).click();
  await type('Initial Positions', '200');
  await type('Max Orders', '3');
  await press('Price Interval: Custom');
  await type('Order 2', '12');
  await press('Ok');
  await page.getByRole('dialog').waitFor({state: 'hidden'});
  await press('Launch');
  await page.getByText('Launch completed').waitFor();
  // Further requests would land in the second variable, which has to be empty: one press of Launch
  // gives one bot.
  const [launch, ...others] = await phone.requests('v1/createRobot');
  expect([launch!.body, others]).toMatchObject([
    {kind: 107, symbols: ['SOLUSDT', 'LINKUSDT'], side: 1, smart: 0, usdt: 200, orderCount: 3},
    [],
  ]);
  // The 12 is what was typed for Order 2. The 8 before it was left as the form had it.
  expect(launch!.body.margin.slice(0, 2)).toEqual([8, 12]);
  // Whole steps of both coins cost a little more than the amount.
  expect(launch!.body.USDTLimit / 7).toBeCloseTo(206, -1);

  await tab(/^Robot/).click();
  await page.getByText('SOL/LINK', {exact: true}).filter({visible: true}).click();
  await page.getByText(/^SOL\/LINK = [\d.]+ LINK$/).waitFor();
  await page.getByText('(Short/Long)').waitFor();
  await page.getByText('1/3', {exact: true}).waitFor();
  await press('Modify');
  await page.getByText(/\(Short\)$/).waitFor();
  // The form for changes starts from the 200 of the launch. The 150 typed next is also what the
  // second launch has to send, so the change must outlive the stop.
  expect(await input('Initial Positions').inputValue()).toBe('200');
  await type('Initial Positions', '150');
  await press('Update');
  await road.see('Modify completed');

  await road.readLog('Futures Relative Value');
  await road.seePoster();
  await road.stop();
  await press('Launch again');
  await road.see(/^Chg:/);
  await road.backTest();
  expect(await road.launch()).toMatchObject({kind: 107, symbols: ['SOLUSDT', 'LINKUSDT'], side: 1, usdt: 150});
});

test('a hot pair is chosen with one tap, and a list that didn’t come says so', async () => {
  const page = await openForm();
  // One answer fails and the next is real, so a single press of Try again is enough to bring the
  // zones.
  await phone.disturb({path: 'v1/t/na/catPricesService', status: 500, times: 1});
  await page.getByText('ETH / BTC').click();
  await tab('Zone').click();
  await press('Try again');
  await phone.button('DeFi').waitFor();
  await tab('Hot').click();
  // A hot pair needs no Ok: the tap itself closes the choice and asks for the suggestion.
  await suggested(() => page.getByText('SOL/AVAX', {exact: true}).click());
  await page.getByText('SOL / AVAX').waitFor();
  await page.getByText(/^[\d.]+ SOL = \$[\d.]+$/).waitFor();
});

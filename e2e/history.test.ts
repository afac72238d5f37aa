/*
 * Stops a bot, launches it again from its history and clears that history, then checks a deletion
 * that is left halfway. Both tests mark rows through startSelection and finish with deleteAll. The
 * helpers work on the page that the shared phone holds, so a test has to open one first.
 */
import {testPhone} from './phone';

const phone = testPhone();
const {press} = phone;

const rows = () => phone.page.getByRole('link', {name: /Stop cause/});

/** A long press starts it. */
async function startSelection() {
  const {page} = phone;
  await rows().first().hover();
  await page.mouse.down();
  // The button stays down until the select-all box shows, so the press lasts as long as the app
  // needs, without a fixed delay.
  await page.getByRole('checkbox', {name: 'Select all'}).waitFor();
  await page.mouse.up();
}

async function deleteAll() {
  const {page} = phone;
  await page.getByRole('checkbox', {name: 'Select all'}).click();
  await press('Function');
  await page.getByRole('dialog').getByText('Delete', {exact: true}).click();
}

test('a bot that was stopped is found, launched again with its parameters, and deleted', async () => {
  const page = await phone.openSignedIn('demo@korvane.test');
  await phone.tab('Trades').click();
  await page.getByRole('link', {name: /Spot AI Grid.*BTC/}).click();
  await press('Stop');
  // The first press brings up a question, and this one confirms it.
  await press('Stop');
  await phone.tab('Robot(3)').waitFor();

  await press('History');
  await rows().filter({hasText: 'Manual Close'}).click();
  await page.getByText('0.8%', {exact: true}).waitFor();
  await press('Launch again');
  // The chart comes with what the service suggests.
  await page.getByText(/^Chg:/).waitFor();
  await press('Launch');
  await page.getByText('Launch completed').waitFor();
  const {body} = (await phone.requests('v1/createRobotBatch')).at(-1)!;
  expect(body).toMatchObject({kind: 6, assets: [{symbols: ['BTCUSDT']}], usdt: 60, interval: 0.8, orderCount: 20});

  await page.goBack();
  await startSelection();
  await press('Function');
  // The long press alone marks no row, so the function is refused until something is chosen.
  await page.getByText('Choose at least one strategy').waitFor();
  await deleteAll();
  await page.getByText('No data').waitFor();
  await page.goBack();
  // Stopping took the count to three, and the new launch makes it four.
  await phone.tab('Robot(4)').waitFor();
});

test('whoever leaves during a deletion finds no loading mask on the next screen', async () => {
  const page = await phone.openSignedIn('many@korvane.test');
  await phone.tab('Trades').click();
  await press('History');
  await startSelection();
  await phone.disturb({path: 'v1/deleteHistoryRobots', silent: true});
  await deleteAll();
  const mask = page.getByRole('progressbar', {name: 'Loading'}).filter({visible: true});
  await mask.waitFor();
  await page.goBack();
  await mask.waitFor({state: 'hidden', timeout: 2000});
  await phone.tab('Markets').click();
});

/*
 * Follows money through the Assets pages: deposit, withdrawal, positions, statement and Gas
 * record, and at the end the copying of addresses for an API key. Failures are set with
 * `phone.disturb`, either for a number of requests or until `phone.calm`, to see what the pages
 * show meanwhile and how they recover. Several tests carry a value from one place to the next,
 * such as an address from the clipboard or a saved picture, and so check both ends. Amounts build
 * on the wallet's 1234.567 USDT.
 */
import {readFileSync} from 'node:fs';

import type {Locator, Route} from 'playwright-core';

import {accountSteps} from './accountSteps';
import {fingerOn} from './finger';
import {testPhone} from './phone';

const MAIL = 'wallet@korvane.test';
const phone = testPhone();
const {press, tab, type} = phone;
const {see, mailedCode, fillCode} = accountSteps(phone);

const bodies = async (path: string) => (await phone.requests(path)).map(({body}) => body);
const copied = () => phone.page.evaluate(() => navigator.clipboard.readText());
/** What someone gets who marks the text and presses the keys for copying. */
async function copiedByHand(text: Locator) {
  await text.evaluate((element) => getSelection()!.selectAllChildren(element));
  await phone.page.keyboard.press('ControlOrMeta+c');
  return copied();
}

async function openAssets() {
  // The tests read the clipboard back, which the browser allows only with these permissions.
  const page = await phone.open({permissions: ['clipboard-read', 'clipboard-write']});
  await tab('Assets').click();
  await press('Sign in/Sign up');
  await phone.signIn(MAIL);
  // The pages cut the sum and don't round it: 1234.567 shows as $1234.56.
  await see('$1234.56');
  return page;
}

async function chooseNetwork(name: string) {
  await press(/^Chain Network/);
  await phone.page.getByRole('menuitem', {name}).click();
}

test('a saved deposit code is scanned into a withdrawal, which then stands in the records', async () => {
  const page = await openAssets();
  await press('Deposit');
  await chooseNetwork('Arbitrum One (Pause)');
  await see(/under maintenance/);
  // The menu stays open with its three networks, as one under maintenance can't be chosen.
  expect(await page.getByRole('menuitem').count()).toBe(3);
  await page.getByRole('menuitem', {name: 'Polygon'}).click();
  await press('Copy address');
  const address = await copied();
  expect(address).toMatch(/^0x\w{40}$/);
  expect(await copiedByHand(page.getByText(address))).toBe(address);
  const [picture] = await Promise.all([page.waitForEvent('download'), press('Save QR-code')]);
  await press('Back');

  await press('Withdraw');
  await press('Scan QR-code');
  const [chooser] = await Promise.all([page.waitForEvent('filechooser'), press('Photo album')]);
  // The picture saved from the deposit page goes in as the file to scan, so writing and reading
  // the code are tested together.
  await chooser.setFiles({name: 'code.png', mimeType: 'image/png', buffer: readFileSync(await picture.path())});
  await type('Amount', '34.567');
  await press('Next');
  // The scanned address starts with 0x, which doesn't fit the network chosen at first.
  await see('Enter a valid TRC20 address');
  await chooseNetwork('Polygon');
  // What arrives after the fee: 34.567 less 0.2.
  await see('34.367 USDT');
  await mailedCode(MAIL, () => press('Next'));
  await fillCode('000000');
  await see(/verification code has expired/);
  // The wrong code used up the first try, so a new one is asked for.
  const verification = await mailedCode(MAIL, () => press('Next'));
  await fillCode(verification);

  await page.getByRole('link').filter({hasText: '34.567'}).getByText('50/0').waitFor();
  // Both tries must send the same order and differ only in the code. "Polygon" goes out as MATIC.
  expect(await bodies('v1/t/a/withdraw')).toEqual(
    ['000000', verification].map((code) => ({to: address, network: 'MATIC', money: 34.567, verification: code})),
  );
  await press('Back');
  // The whole amount is taken, with the fee inside it: 1234.567 less 34.567 is 1200.
  await see('Available amount: 1200 USDT');
  await phone.advance(600);
  await press('History');
  await page.getByRole('link').filter({hasText: '34.567'}).click();
  await press('Copy TxHash');
  const hash = await copied();
  // The link opens a second page, so the wait for it starts along with the click.
  const [explorer] = await Promise.all([
    page.context().waitForEvent('page'),
    page.getByRole('link', {name: hash, exact: true}).click(),
  ]);
  await explorer.getByText(hash).waitFor();
  expect(explorer.url()).toBe(`${phone.address}/explorer/polygon/tx/${hash}`);
});

test('the Overview and the statement show a slow withdrawal to someone who left its page', async () => {
  const page = await openAssets();
  // The promise's own resolver is the route's handler, so the request stays held until `continue`
  // below.
  const held = new Promise<Route>((hold) => void page.route('**/v1/t/a/withdraw', hold));
  await press('Withdraw');
  // 34 characters beginning with T have the form of a TRC20 address.
  await type('Withdrawal address', 'T'.repeat(34));
  await type('Amount', '30');
  await fillCode(await mailedCode(MAIL, () => press('Next')));
  await see('28 USDT');
  // The wallet is loaded on the way back while the withdrawal is still held, so this answer can't
  // have the new sum. The page has to learn of it later, without being opened again.
  await Promise.all([page.waitForResponse(/v1\/wallet$/), press('Back')]);
  await (await held).continue();
  await see('$1204.56');
  await press('Wallet Record');
  await see('-30.00');
});

test('"Deposit" asks again for the networks that the start failed to get', async () => {
  // Without `times` the failure lasts until `calm`. It is set before the app opens, so the start
  // meets it.
  await phone.disturb({path: 'v2/nas/auth/common/cfg', status: 500});
  await openAssets();
  await press('Deposit');
  await see(/Internet connection lost/);
  await press('Back');
  await phone.calm();
  await press('Deposit');
  await phone.button('Chain Network TRC20').waitFor();
});

test('"Withdraw" offers to ask again for an amount that it failed to get', async () => {
  await phone.openSignedIn(MAIL);
  await phone.disturb({path: 'v1/wallet', status: 500});
  await tab('Assets').click();
  await press('Withdraw');
  // An amount that isn't known shows as dashes, not as zero.
  await see('Available amount: -- USDT');
  await see('Try again');
  await phone.calm();
  await press('Try again');
  await see('Available amount: 1234.567 USDT');
});

test('the eye hides the cards of all pages beyond a restart, and a pull loads the positions again', async () => {
  const page = await openAssets();
  await press(/^Futures Equity/);
  await see('Short');
  await page.getByRole('switch', {name: 'Show amounts'}).last().click();
  const finger = await fingerOn(page);
  // A drag of 300 pixels downwards is the pull that loads the positions again.
  await Promise.all([page.waitForResponse(/getPositions$/), finger.drag([200, 300], [200, 600])]);
  await page.reload();
  await tab('Assets').click();
  await see('Wallet Balance');
  // `count` takes in masks that are out of sight too: five here, and seven once "Spot" is open as
  // well.
  expect(await page.getByText('******').count()).toBe(5);
  await tab('Spot').click();
  // Waits for the prices, so the masks are counted on a page that is filled.
  await see(/= \$\d/);
  expect(await page.getByText('******').count()).toBe(7);
});

test('Spot and Futures load at each return, and a failed load is told while the last figures stay', async () => {
  await openAssets();
  for (const [name, figure] of [
    ['Spot', /= \$\d/],
    ['Futures', 'Short'],
  ] as const) {
    await tab(name).click();
    await see(figure);
    await tab('Overview').click();
    // Set while "Overview" is in front, so the next return to the tab meets it, and only that one.
    await phone.disturb({path: 'v1/getPositions', status: 500, times: 1});
    await tab(name).click();
    await see(/^Internet connection lost/);
    await see(figure);
    await tab('Overview').click();
    // A good answer without positions must clear the old figures, unlike the failed one before.
    await phone.disturb({path: 'v1/getPositions', body: {code: 0, Positions: []}, times: 1});
    await tab(name).click();
    await see('No data');
  }
});

test('the statement repeats a failed page, and the Gas log follows its period and its drawer', async () => {
  const page = await openAssets();
  const finger = await fingerOn(page);
  const scrollTo = async (text: string) => {
    while (!(await page.getByText(text).isVisible())) await finger.drag([200, 700], [200, 200]);
  };
  await press('Wallet Record');
  await see('+5.00');
  // Set after the first page has come, so that the second one fails.
  await phone.disturb({path: 'v1/orderLog', status: 500, times: 1});
  await scrollTo('Click to reload');
  await press('Click to reload');
  await scrollTo('No more');
  // Page 1 stands twice, once failed and once repeated; none is left out.
  expect((await bodies('v1/orderLog')).map(({pageNum}) => pageNum)).toEqual([0, 1, 1, 2]);
  await press('Back');

  await press('Gas');
  await press('Gas Record');
  await press(/^Time\(UTC/);
  await press('7 days');
  await see('7days');
  await page.getByRole('dialog').waitFor({state: 'hidden'});
  // A drag from the right edge to the left opens the drawer, which must show the period picked on
  // the page.
  await finger.drag([370, 400], [150, 400]);
  await page.getByRole('dialog').getByText('7days').waitFor();
  await press('Spot');
  await press('Search');
  await see('No data');
  const {startTime, endTime, futures} = (await bodies('v1/feeLog')).at(-1);
  // The times are in seconds, 86400 to a day. Pressing "Spot" leaves `futures` as the kind asked
  // for.
  expect([Math.round((endTime - startTime) / 86400), futures]).toEqual([7, 'futures']);
});

test('what a bot paid in Gas for an order stands in the Gas record', async () => {
  const page = await phone.openSignedIn();
  await phone.advance(86400);
  await tab('Trades').click();
  await page.getByRole('link', {name: /Spot Funnel Grid/}).click();
  await press('Record');
  const sale = await page.getByRole('article').filter({hasText: 'Smart T/P'}).first().innerText();
  // Takes the time out of the order, in a form like "Mar 5 10:20:30". Without a match "none" fits
  // no entry, whereas an empty text would fit each one.
  const [time = 'none'] = /\w{3} \d+ [\d:]{8}/.exec(sale) ?? [];

  await press('Back');
  await press('Back');
  await tab('Assets').click();
  await press('Gas');
  await press('Gas Record');
  // Two levels above the bot's name stands the whole entry; the order's time picks the right one
  // among several.
  const entry = page.getByText('Spot Funnel Grid').locator('xpath=../..').filter({hasText: time});
  expect(await entry.innerText()).toMatch(/Smart T\/P\s+\$0\.\d{3}\s+0\.\d+\s/);
});

test('the trusted addresses are copied clean, also by hand; where copying is refused, they are shown', async () => {
  const page = await phone.openSignedIn('new@korvane.test', {permissions: ['clipboard-read', 'clipboard-write']});
  await press(/Bind API/);
  await press(/^Gate.io/);
  await press('Copy');
  await see('Copy completed');
  const addresses = await copied();
  expect(await copiedByHand(page.getByText(/^203/))).toBe(addresses);
  // Both ways of copying are shut, as the app could otherwise fall back on the second and never
  // need to show the addresses.
  await page.evaluate(() => {
    navigator.clipboard.writeText = () => Promise.reject(new Error('refused'));
    document.execCommand = () => false;
  });
  await press('Copy');
  await see(new RegExp(`copy it yourself:\\s+${addresses}`));
});

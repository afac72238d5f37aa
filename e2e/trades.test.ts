/*
 * Works through the lists of bots, log entries and assets under the Trades tab: sorting, changes
 * to several bots at once, filtering, paging and scrolling. Bots are picked and given a function
 * through shared helpers, and the tests then compare both the screen and the bodies the service
 * received. Refusals, lost answers and the passing of time are set on the phone before the step
 * they should affect. Most waits for a response start together with the action that causes it, so
 * that a quick answer isn't missed.
 */
import {chooseFunction, selectBots} from './botSelection';
import {typeInto} from './keys';
import {testPhone} from './phone';

const phone = testPhone();
const {press} = phone;

const text = (words: string | RegExp) => phone.page.getByText(words, {exact: true}).filter({visible: true});
const bodies = async (path: string) => (await phone.requests(path)).map(({body}) => body);

async function openBots(mail: string, count?: number) {
  const page = await phone.openSignedIn(mail);
  await phone.tab('Trades').click();
  // The number on the tab shows that the bots have loaded. Without a count, a first digit from 1
  // to 9 is enough, which rules out the empty "Robot(0)".
  await phone.tab(count ? `Robot(${count})` : /^Robot\([1-9]/).waitFor();
  return page;
}

const select = (...rows: RegExp[]) => selectBots(phone, ...rows);
const choose = (entry: string) => chooseFunction(phone, entry);

/** Does what asks for a page of the log, and gives the body of that request. */
async function logRequest(action: () => Promise<unknown>) {
  // Listening starts before the action runs; the other way round, a fast answer could arrive
  // unheard and the wait would never end.
  const [answer] = await Promise.all([phone.page.waitForResponse(/tradingLog$/), action()]);
  return answer.request().postDataJSON();
}

test('bots are sorted, paused together and stopped after a question', async () => {
  const page = await openBots('demo@korvane.test', 4);
  const coins = page.getByRole('link', {name: /\$/}).getByText(/^(BTC|ETH|LINK|SOL)$/);
  await press('Crypto');
  expect(await coins.allTextContents()).toEqual(['BTC', 'ETH', 'LINK', 'SOL']);
  // A second press on the same head turns the order round.
  await press('Crypto');
  expect(await coins.allTextContents()).toEqual(['SOL', 'LINK', 'ETH', 'BTC']);

  await select(/^Select all/);
  await choose('Pause');
  // nth counts from 0, so this waits for the fourth label, one for each bot.
  await text('Manual Paused').nth(3).waitFor();
  expect(await bodies('v2/t/a/robot/pause')).toMatchObject([{ids: {length: 4}, enable: 1}]);

  await page.getByRole('checkbox', {name: /ETH/}).click();
  await choose('Stop');
  await phone.button('Stop').waitFor();
  // The question alone must send nothing; the request may go out only after the second press on
  // Stop.
  expect(await bodies('v2/t/a/robot/withdraw/stop')).toEqual([]);
  await press('Stop');
  await phone.tab('Robot(3)').waitFor();
  expect(await bodies('v2/t/a/robot/withdraw/stop')).toEqual([{ids: [expect.any(Number)]}]);
});

test('a return to the app loads what is in sight, and ends neither a selection nor an open panel', async () => {
  const page = await openBots('demo@korvane.test', 4);
  // Hides the app, moves the clock on by an hour and shows it again. The waits are made before it
  // is shown, because the return itself sets off the loading.
  const loadsOnReturn = async (...paths: string[]) => {
    await phone.setHidden(true);
    await phone.advance(3600);
    const answers = paths.map((path) => page.waitForResponse(`**/${path}`));
    await Promise.all([...answers, phone.setHidden(false)]);
  };
  await select(/ETH/);
  await loadsOnReturn('robot/list', 'v1/profit');
  await page.getByRole('checkbox', {name: /ETH/, checked: true}).waitFor();
  await press('Quit');

  await phone.tab('Record').click();
  await press('Filter');
  await press('1days');
  await loadsOnReturn('v1/tradingLog');
  // The list opened by "1days" has to be still there after the return and still take a choice; the
  // button then reads "3days".
  await text('3 days').click();
  await press('3days');
  await page.keyboard.press('Escape');
  await page.keyboard.press('Escape');

  await phone.tab('Assets').click();
  await loadsOnReturn('v1/assets');
});

test('signal bots are changed one by one, and the one that is refused is named', async () => {
  const page = await openBots('trader@korvane.test');
  await select(/Futures CTA.*BNB/, /Futures CTA.*XRP/);
  await choose('Positions');
  await press('Short');
  await typeInto(page.getByRole('textbox'), '100');
  // Of $150 that is what comes to whole steps of the two coins.
  await text(/^Total \$ 10\d\./).waitFor();
  // Only one of the two requests is refused, so the batch ends half done.
  await phone.disturb({path: 'v1/t/a/manual/position', code: 540002, times: 1});
  await press('Confirm');
  await text('1 of 2 robots changed').waitFor();
  await text('BNB · Futures CTA').waitFor();
  await press('Got it');
  await page.getByRole('link', {name: /Futures CTA.*Short.*XRP/}).waitFor();
  // Two bodies show that the refusal of BNB didn't keep XRP from being sent.
  expect(await bodies('v1/t/a/manual/position')).toMatchObject([{side: 1}, {side: 1}]);
});

test('a session that ends in the middle of a batch leaves neither its panel nor its bots', async () => {
  const page = await openBots('trader@korvane.test');
  await select(/Spot AI Grid.*DOT/, /Spot AI Grid.*UNI/);
  await choose('Order Size');
  // Without an answer the first change hangs, which holds the batch at 0/2 while the session is
  // ended.
  await phone.disturb({path: 'v1/updateStrategy', silent: true});
  await Promise.all([page.waitForRequest(/updateStrategy$/), press('Confirm')]);
  await text('0/2').waitFor();
  await phone.control('POST', 'expire', {mail: 'trader@korvane.test'});
  await text('0/2').waitFor({state: 'hidden'});
  await text('0 of 2 robots changed').waitFor();
  await press('Got it');
  await phone.signIn('idle@korvane.test');
  await phone.tab('Trades').click();
  await text('No data').waitFor();
  // A single request means that the second bot wasn't tried after the session had ended, and the
  // new member sees zero sums rather than those of the member before.
  expect([await text('$0').count(), (await bodies('v1/updateStrategy')).length]).toEqual([2, 1]);
});

test('a visitor signs in from the filter, narrows the log down, reads an order and pages on', async () => {
  const page = await phone.open();
  await phone.tab('Trades').click();
  await phone.tab('Record').click();
  await press('Filter');
  // The empty list has a button of this name, too.
  await page.getByRole('dialog').getByRole('button', {name: 'Sign in', exact: true}).click();
  await phone.signIn('trader@korvane.test');

  await page.getByRole('checkbox', {name: 'Select all'}).click();
  await press('Futures CTA');
  await press('1days');
  await text('3 days').click();
  // A new search starts at page 0 and carries the chosen kind.
  expect(await logRequest(() => press('Search'))).toMatchObject({pageNum: 0, strategyKindIDs: [219]});
  await page.getByRole('article').filter({hasNotText: 'Futures CTA'}).first().waitFor({state: 'detached'});

  await text(/^\w{3} \d+ [\d:]{8}$/)
    .first()
    .click();
  await press('Leverage:');
  await press('Got it');
  await page.getByRole('link', {name: 'Parameters'}).click();
  await text('ATR Period').first().waitFor();
  await press('Cancel');
  await page.getByRole('dialog').waitFor({state: 'detached'});

  await phone.disturb({path: 'v1/tradingLog', status: 500, times: 1});
  // The wheel acts on what lies under the pointer, so the pointer is first moved over the list.
  await page.mouse.move(195, 500);
  while (!(await text('Click to reload').isVisible())) await page.mouse.wheel(0, 600);
  // The page that failed is asked for again with the same number and the same filter; moving on to
  // page 2 would leave a gap in the log.
  expect(await logRequest(() => text('Click to reload').click())).toMatchObject({pageNum: 1, strategyKindIDs: [219]});
});

test('who comes back to the log after several pages reads it from its first order', async () => {
  const page = await openBots('trader@korvane.test');
  await phone.tab('Record').click();
  const firstOrder = page.getByRole('article').first();
  await firstOrder.waitFor();
  await page.mouse.move(195, 500);
  // Pages count from 0, so pageNum 2 is the third one. By then the first order has been scrolled
  // far out of sight.
  while (!(await bodies('v1/tradingLog')).some(({pageNum}) => pageNum === 2)) await page.mouse.wheel(0, 2000);
  await phone.tab(/^Robot/).click();
  await Promise.all([
    page.waitForResponse((answer) => answer.request().postData()?.includes('{"pageNum":0') ?? false),
    phone.tab('Record').click(),
  ]);
  await firstOrder.waitFor();
  // A list still scrolled down would put the first order above the window, at a negative y.
  expect((await firstOrder.boundingBox())?.y).toBeGreaterThan(0);
});

test('of 200 bots only those near the window are drawn, and the heads stay above them', async () => {
  const page = await openBots('many@korvane.test', 200);
  // Sorted by coin from A to Z, ZRX stands near the end, so reaching it means scrolling through
  // the long list.
  await press('Crypto');
  await page.mouse.move(195, 500);
  while (!(await text('ZRX').isVisible())) await page.mouse.wheel(0, 2000);
  // Far fewer links than the 200 bots exist at once, and the head is still within the top 100
  // pixels after all that scrolling.
  expect(await page.getByRole('link', {name: /\$/}).count()).toBeLessThan(100);
  expect((await phone.button('Crypto').boundingBox())?.y).toBeLessThan(100);
});

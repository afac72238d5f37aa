/*
 * Follows bots from one account into another, by poster or by shared links, through the card that
 * lists them and the dialog that takes one amount for all, down to the create requests. Two
 * helpers work out from the request bodies what the bots may hold, with prices fetched apart from
 * the page, so that the amount in the dialog can be held against what was really sent. The
 * remaining tests look at too little balance, at bots that run already and at the commission that
 * followers are shown.
 */
import {readFileSync} from 'node:fs';

import {scan, scanShared} from './codePictures';
import {typeInto} from './keys';
import {openRoute} from './openRoute';
import {testPhone, type Phone} from './phone';

const phone = testPhone();

/**
 * Matches that are in the document but out of sight are dropped, so waiting and counting concern
 * what a person sees.
 */
const text = ({page}: Phone, words: string | RegExp) => page.getByText(words, {exact: true}).filter({visible: true});

/** Saves the poster in sight, and gives the file. */
async function savePoster({page, press}: Phone): Promise<string> {
  // The wait for the download has to stand before the press, or a quick file could be missed.
  const [file] = await Promise.all([page.waitForEvent('download'), press('Save')]);
  return file.path();
}

/** The dialog that launches a package takes today's prices, with which the least amount may change. */
async function openLaunch(person: Phone, ...markets: ('spot' | 'futures')[]) {
  // One wait for each market, told apart by the future flag in the request body, since both go to
  // the same address. They are set up before Launch is pressed, as the answers may come at once.
  const prices = markets.map((market) =>
    person.page.waitForResponse(
      (answer) =>
        answer.url().endsWith('/market/prices') && answer.request().postDataJSON().future === (market === 'futures'),
    ),
  );
  await Promise.all([...prices, person.press('Launch')]);
  await person.read();
}

/**
 * Gives the amount with its dollar sign, such as '$1234', or undefined when the page shows no
 * total.
 */
const totalOf = async ({page}: Phone) =>
  /Total Investment:?\s+(\$\d+)/.exec(await page.evaluate(() => document.body.innerText))?.[1];

test('bots are packed, scanned from the saved poster, launched, and those that ran already are updated', async () => {
  const leader = await phone.openSignedIn('leader@korvane.test');
  await phone.tab('Trades').click();
  await phone.tab(/^Robot\([1-9]/).waitFor();
  await leader.getByRole('link', {name: /\$/}).first().hover();
  // The button stays down until the checkboxes appear, which makes this a long press. Letting go
  // at once would be a plain click on the link.
  await leader.mouse.down();
  await leader.getByRole('checkbox', {name: 'Select all(0)'}).waitFor();
  await leader.mouse.up();
  await leader.getByRole('checkbox', {name: /^Select all/}).click();
  await phone.press('Function');
  await leader.getByRole('dialog').getByText('Package', {exact: true}).click();
  await text(phone, 'Package Parameters').waitFor();
  const poster = await savePoster(phone);
  const total = await totalOf(phone);

  // A second person needs a phone of his own while the leader's stays signed in. It is closed even
  // when a step fails.
  const user = phone.another();
  try {
    await user.openSignedIn('twin@korvane.test');
    await scan(user, readFileSync(poster));
    await text(user, 'Select all (12/12)').waitFor();
    // The leader's total must have four digits, and the scanned card must show the very same text.
    expect([total, await totalOf(user)]).toEqual([expect.stringMatching(/^\$\d{4}$/), total]);
    await user.press('Launch');
    await user.type('Investment Amount ($)', '5');
    await user.page.keyboard.press('Escape');
    await user.press('Launch');
    await user.type('Investment Amount ($)', '5000');
    await user.press('Confirm');
    // 9 launched and 3 failed make up the 12 that were selected. The 3 are then offered as
    // updates, and the tab ends at 12 bots, so none runs twice.
    await text(user, 'Bots Launched: 9').waitFor();
    await text(user, 'Bot Launch Failed: 3').waitFor();
    await text(user, /^Max Positions \$\d+ → \$\d+/).waitFor();
    await user.press('Update');
    await text(user, 'Bots Updated: 3').waitFor();
    await user.press('Go to');
    await user.tab('Robot(12)').waitFor();
  } finally {
    await user.close();
  }
});

/** What a bot may hold in all: its total, or its orders, of which a ladder's grow. */
function holdingOf({kind, op, orderCount = 1, multiply = [], usdt, USDTLimit}: any): number {
  // These kinds carry their whole amount in one field, so orders don't count.
  if ([4, 5, 7].includes(kind)) return USDTLimit;
  const isLadder = [1, 101, 107].includes(kind);
  // The amount of the first order. A usdt of 0 is kept, since only null or undefined leads on to
  // op.
  let order = usdt ?? op.usdt;
  let all = order;
  // With a first order of 10, three orders and multiply [2, 1.5], a ladder holds 10 + 20 + 30 =
  // 60, any other kind 10 + 10 + 10 = 30. A ladder needs a factor for every order after the first,
  // or the sum becomes NaN.
  for (let place = 1; place < orderCount; place++) all += order *= isLadder ? multiply[place - 1] : 1;
  return all;
}

/** The same, but a pair buys whole steps of its coins, which can come to more than its amount. */
function costOf(prices: Map<string, number>, bot: any): number {
  if (bot.kind !== 107) return holdingOf(bot);
  // Quantities belong to the symbols by position. Both legs together are the real price of the
  // first order.
  const legs = bot.symbols.map((pair: string, leg: number) => bot.qtys[leg] * prices.get(pair)!);
  // With usdt 200 and legs of 104 and 103, a single order costs 207. The larger sum counts, so
  // rounding down to steps can't bring the result below the stated amount.
  return Math.max(holdingOf(bot), holdingOf({...bot, usdt: legs[0] + legs[1]}));
}

async function futuresPrices(): Promise<Map<string, number>> {
  // Asked from the test itself, not from the page, so the request doesn't depend on what the app
  // has loaded. Futures prices are enough, as costOf needs prices for pairs alone.
  const answer = await fetch(`${phone.address}/api/v2/nas/auth/market/prices`, {
    method: 'POST',
    headers: {'content-type': 'application/json'},
    body: JSON.stringify({exchange: 'binance', future: true}),
  });
  return new Map((await answer.json()).data.map(({s, c}: any) => [s, Number(c)]));
}

test('a package that costs more than there is tells what is missing in both accounts, and starts nothing', async () => {
  const page = await phone.openSignedIn('idle@korvane.test');
  await scanShared(phone, [15, 19]);
  await text(phone, 'Select all (2/2)').waitFor();
  await phone.press('Launch');
  await phone.type('Investment Amount ($)', '50000');
  await phone.press('Confirm');
  // The two accounts are reported one after the other, spot first, and the second message follows
  // once the first is closed.
  for (const account of ['spot', 'futures']) {
    await text(phone, new RegExp(`in ${account} account. The currently available`))
      .first()
      .waitFor();
    await phone.press('Got it');
  }
  await phone.button('Confirm').waitFor();
  // The dialog stays open with the typed amount, so that it can be corrected.
  expect(await page.getByRole('textbox', {name: 'Investment Amount ($)'}).inputValue()).toBe('50000');
  expect(await phone.requests('v1/createRobot')).toEqual([]);
});

// 'least' keeps the amount that the dialog offers, '5000' types that number, and 'shared' types
// the total that the card showed.
test.each(['least', '5000', 'shared'])(
  'a package of every family invests the %s amount, and no more',
  async (typed) => {
    const page = await phone.openSignedIn('copier@korvane.test');
    // Fourteen links, numbered 15 to 28.
    const links = Array.from({length: 14}, (_, place) => 15 + place);
    const [answer] = await Promise.all([page.waitForResponse(/v1\/follow$/), scanShared(phone, links)]);
    const shared = (await answer.json()).data.map(({strategy}: any) => strategy);
    await text(phone, 'Select all (14/14)').waitFor();
    const total = (await totalOf(phone))!.slice(1);
    await openLaunch(phone, 'spot', 'futures');
    const input = page.getByRole('textbox', {name: 'Investment Amount ($)'});
    if (typed !== 'least') await typeInto(input, typed === 'shared' ? total : typed);
    // Read back from the field, because in the 'least' run the number comes from the dialog.
    const amount = Number(await input.inputValue());
    await phone.press('Confirm');
    await text(phone, 'Bots Launched: 14').waitFor();

    const paths = ['v1/createRobot', 'v2/as/signal/robot/create'];
    // Signal robots are created at another path than the other bots, so both lists are joined
    // before summing.
    const launched = (await Promise.all(paths.map(phone.requests))).flat().map(({body}) => body);
    const prices = await futuresPrices();
    const all = launched.reduce((sum, bot) => sum + costOf(prices, bot), 0);
    // For an amount of 5000 the sum has to lie between 4900 and 5050; steps of quantity keep it
    // from being exact.
    expect(all / amount).toBeGreaterThan(0.98);
    expect(all / amount).toBeLessThan(1.01);
    if (typed !== 'shared') return;
    // The card's own total gives bots of the publisher's size, but for a part of a coin's step.
    const isAlike = (bot: any, other: any) =>
      bot.kind === other.kind &&
      (bot.kind === 107
        ? String(bot.qtys) === String(other.qtys)
        : bot.qty === other.qty || Math.abs(holdingOf(bot) / holdingOf(other) - 1) < 0.02);
    // What remains are bots without a counterpart among the shared ones, so a failure prints them.
    // Apart from pairs, whose quantities must be equal, a holding of 1015 against 1000 passes, and
    // 1025 does not unless the quantity is the same.
    expect(launched.filter((bot) => !shared.some((other: any) => isAlike(bot, other)))).toEqual([]);
  },
);

test('a form whose bot follows another one names the commission, and sends what its switches say', async () => {
  const page = await phone.openSignedIn('copier@korvane.test');
  const TREND = {interval: '30m', trendPeriod: 7, trendMult: 3, atrMult: 3};
  const copy = {followId: 99, commission_rate: 0.08, display: 1, symbols: ['ETHUSDT']};
  for (const [route, strategy] of [
    ['TradeClassicGridBot', {kind: 2, kindId: 2, usdt: 50, orderCount: 15, profit: [1], low: 2300, high: 2900}],
    ['TradeFunnelGridBot', {kind: 5, kindId: 12, USDTLimit: 830, margin: [50], threshold: 1.2}],
    ['TradeSpotCTABot', {kind: 51, kindId: 19, usdt: 70, orderCount: 3, trend: TREND}],
  ] as const) {
    await openRoute(page, route, {info: {...strategy, ...copy}, type: 0, isCopyInfo: true});
    await text(phone, 'Follow Commission').waitFor();
    // The rate of 0.08 in the route's parameters is shown as a percentage.
    await text(phone, '8%').waitFor();
    await phone.loaded();
    // This switch is turned off and the one for closing is left alone, hence followUpdate false
    // beside followClose true.
    await page.getByRole('switch', {name: 'Follow Updates'}).filter({visible: true}).click();
    await phone.press('Launch');
    await text(phone, 'Launch completed').waitFor();
    // The three rounds share one page and its record of requests, so the newest is the one that
    // belongs to this round.
    const {body} = (await phone.requests('v1/createRobot')).at(-1)!;
    expect(body).toMatchObject({kind: strategy.kind, followId: 99, followClose: true, followUpdate: false});
  }
});

test('whoever follows the bots of a link reads their commissions before he launches them', async () => {
  const page = await phone.openSignedIn('copier2@korvane.test');
  await scanShared(phone, [2, 3]);
  await text(phone, '0% – 8%').waitFor();
  // Both bots start out selected. This click takes one away, which leaves the single launch
  // expected below.
  await page.getByRole('checkbox', {name: 'LINKUSDT'}).click();
  await openLaunch(phone, 'spot');
  await text(phone, 'Follow Commission').waitFor();
  expect(await text(phone, '8%').count()).toBe(2);
  await phone.press('Confirm');
  await text(phone, 'Bots Launched: 1').waitFor();
  expect(await phone.requests('v1/createRobot')).toMatchObject([{body: {kind: 2, commission_rate: 0.08}}]);
});

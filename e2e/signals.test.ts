/*
 * Follows signals from creation through editing, pausing and deletion, and on into their log and
 * chart. `openSignals` brings a visitor in by way of the "Signals" tab, and `save` ends each visit
 * to the form by waiting until it has gone. Only then is the last request body read. Saving a form
 * untouched and comparing it with what was sent before shows whether the form was filled
 * faithfully.
 */
import {botRoad} from './botRoad';
import {painted} from './candleChart';
import {fingerOn} from './finger';
import {typeInto} from './keys';
import {testPhone} from './phone';

const phone = testPhone({build: 'dist/web-nimvespra'});

/**
 * Gives the body of the latest request, or undefined if there was none. The common start of the
 * paths is added here.
 */
const lastBody = async (path: string) => (await phone.requests(`v2/as/${path}`)).at(-1)?.body;
const condition = (name: 'Open' | 'Close') => phone.page.getByRole('group', {name, exact: true});
const box = (name: string) => phone.page.getByRole('textbox', {name, exact: true}).first();

async function openSignals(mail: string) {
  const page = await phone.open();
  await phone.tab('Signals').click();
  await phone.press('Sign in/Sign up');
  await phone.signIn(mail);
  return page;
}

/** The middle of a row may be the link to a help text. */
const openSignal = (coin: string) => phone.button(new RegExp(`^${coin} `)).click({position: {x: 250, y: 25}});

/** Presses the button and waits until the list is back. */
async function save(button: string) {
  await phone.press(button);
  // The form's "Open" group leaves the page together with the form, so a refused save would let
  // this wait run out.
  await condition('Open').waitFor({state: 'detached'});
}

test('a visitor signs in, creates a signal, finds it as it was saved, edits and deletes it', async () => {
  const page = await openSignals('idle@korvane.test');
  await page.getByText('Create signal').click();

  await phone.press('BTC/USDT');
  await page.getByRole('dialog').getByText('ETH/USDT').first().click();
  await page.getByText('24h Vol(ETH)').waitFor();
  await phone.loaded();
  await typeInto(box('Max Orders'), '3');
  await phone.press('Timeframe: 5m');
  await phone.press('1h');
  await condition('Open').getByRole('button', {name: /^Add/}).click();
  await page.getByText('RSI', {exact: true}).click();
  // The first field of the group is the period of the RSI just added. It is sent as `length: 21`.
  await typeInto(condition('Open').getByRole('textbox').first(), '21');
  await phone.press('Open Direction: Ultra MACD');
  await page.getByRole('dialog').getByText('RSI').click();
  await page.getByRole('switch', {name: 'Reverse'}).click();
  await save('Launch');
  const created = await lastBody('signal/robot/create');
  expect(created).toMatchObject({
    ...{assets: [{exName: 'bnf', symbol: 'ETHUSDT'}], orderCount: 3, period: '1h'},
    enterSide: '!L_16_2_FALSE_0_0_RSI',
    enterParams: {L_16_2_FALSE_0_0_RSI: {length: 21}},
  });

  await openSignal('ETH');
  await page.getByRole('heading', {name: 'Modify (Super Trend | RSI)'}).waitFor();
  await save('Update');
  // `id` is what the server knows the signal by; it is used again for the next edit and for the
  // deletion. The rest must equal the creation, as nothing was changed.
  const {id, ...untouched} = await lastBody('signal/robot/modify');
  expect(untouched).toEqual(created);

  await openSignal('ETH');
  await phone.press('Timeframe: 1h');
  await phone.press('4h');
  await save('Update');
  expect(await lastBody('signal/robot/modify')).toEqual({...created, id, period: '4h'});

  await openSignal('ETH');
  await phone.press('Delete');
  await save('Ok');
  // Deleting uses the same path as pausing, with `enable: 1`. Resuming, in the last test, sends
  // `enable: 0`.
  expect(await lastBody('signal/robot/pause')).toEqual({enable: 1, ids: [id]});
  await page.getByText('Create signal').waitFor();
});

test('a new signal is tested, and then followed in its log and on the chart', async () => {
  const page = await openSignals('idle@korvane.test');
  await page.getByText('Create signal').click();
  await phone.button('Add: Open').waitFor();
  await phone.loaded();
  await botRoad(phone).seeBackTest('30 days');
  await save('Launch');
  // Three days in seconds, so that the new signal has had time to fire before its records are
  // opened.
  await phone.advance(3 * 86400);
  await phone.press('Signal Records');
  await page
    .getByText(/Super Trend\(Open (Long|Short)\)$/)
    .first()
    .waitFor();
  await phone.press('Back');
  await phone.tab('Candles').click();
  await painted(page);
});

test('a paused signal is resumed; the log pages, filters, and opens a signal that is saved unchanged', async () => {
  const page = await openSignals('trader@korvane.test');
  await openSignal('ADA');
  await phone.press('Resume');
  await phone.button('Update').waitFor();
  expect(await lastBody('signal/robot/pause')).toMatchObject({enable: 0, factorKind: 3});
  await phone.press('Back');
  await page.getByText('Manual paused').waitFor({state: 'detached'});

  await phone.press('Signal Records');
  // The rows are there only after a first request for the log, which the loop below needs, as it
  // reads `pageNum` from the last body.
  await phone.button('More').waitFor();
  const finger = await fingerOn(page);
  // Each drag moves the finger up by 650 pixels, until the end of the list makes the app ask for a
  // page after page 0. The limit of 20 turns a list that never loads more into a clear failure.
  for (let drags = 0; (await lastBody('auth/signal/log')).pageNum === 0; drags++) {
    expect(drags).toBeLessThan(20);
    await finger.drag([200, 750], [200, 100]);
  }

  await phone.press('Filter');
  await page.getByRole('checkbox', {name: 'Crypto: All'}).click();
  await phone.press('Crypto: BTC');
  // The coin list opens on top of the filter drawer, so it is the last dialog.
  await page.getByRole('dialog').last().getByText('SOL/USDT').first().click();
  await phone.press('Crypto: SOL');
  await page.getByRole('dialog').nth(1).waitFor();
  // The way back closes the innermost drawer first.
  await page.keyboard.press('Escape');
  // Only the inner drawer may close here. The filter itself has to stay open, since "Search" is
  // pressed in it next.
  await page.getByRole('dialog').nth(1).waitFor({state: 'detached'});
  await phone.press('Search');
  await page.getByRole('dialog').waitFor({state: 'detached'});
  // A new filter starts again at page 0, although the log had been scrolled further before.
  expect(await lastBody('auth/signal/log')).toMatchObject({pageNum: 0, symbol: 'SOLUSDT'});

  await page.getByRole('button', {name: 'More'}).first().click();
  await page.getByText('Slow Period: 50').waitFor();
  await page.getByText('Slow Period: 50').click();
  await page.getByRole('heading', {name: /^Modify \(DMA/}).waitFor();
  // The selected chip is whole, though the row is wider than the page.
  const chip = await condition('Open').getByRole('button', {name: 'DMA', exact: true}).boundingBox();
  // A chip cut off on the left would begin at or before 16 pixels.
  expect(chip!.x).toBeGreaterThan(16);
  await save('Update');
  // Short names for the three indicators, so that the nested condition below can be read. It wants
  // DMA and SuperTrend both at "Long", or any SuperTrend signal, and in either case RSI at
  // "Short". Brackets, order and parameters must come through the form unharmed.
  const [dma, trend, rsi] = ['L_1_2_FALSE_0_0_DMA', 'L_8_2_FALSE_0_0_SuperTrend', 'L_16_2_FALSE_0_0_RSI'];
  expect(await lastBody('signal/robot/modify')).toMatchObject({
    ...{orderCount: 7, period: '1h', enterSide: `!${trend}`},
    enterExpr: `( [ open(${dma}) == open(${trend}) && open(${dma}) == "Long" ] || open(${trend}) != "" ) && open(${rsi}) == "Short"`,
    enterParams: {[dma]: {fastLength: 9, slowLength: 50}, [trend]: {length: 21, mult: 2.5}, [rsi]: {length: 7}},
    exitParams: {L_4_2_FALSE_0_0_Profit: {percentage: 6.5}, L_5_2_FALSE_0_0_StopLoss: {percentage: 4.5}},
  });
});

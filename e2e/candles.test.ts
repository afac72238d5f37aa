/*
 * Tests the chart inside the iframe by what it paints and asks for: pixels of known colours, texts
 * noted while they are painted, and the recorded candle requests. Painting comes some time after a
 * tap, so such checks are mostly repeated until they hold. The noting of texts has to be in place
 * before the page loads, which is why openChart hands it over at the sign-in.
 */
import {
  choosePair,
  inChart,
  isFilled,
  openLauncher,
  PAINT,
  painted,
  paintedTexts,
  pixelsOf,
  until,
  watchPainting,
} from './candleChart';
import {fingerOn} from './finger';
import {testPhone} from './phone';
import {savedData} from './savedData';

const phone = testPhone();

const CANDLES = 'v1/kline';
const BASIC = 'EMA BOLL SAR SUPERTREND DC PC KC Ichimoku MA'.split(' ');
const ADVANCED = 'KDJ RSI StochRSI CCI WR ROC OBV DMI EOM PVT SMIIO KST TSI ATR CMF MACD'.split(' ');

const asked = (question: object) =>
  until(`a request for ${JSON.stringify(question)}`, async () => {
    // A failed expect throws, which "until" takes for "not yet". Only the latest request counts,
    // so earlier ones with other choices do no harm.
    expect((await phone.requests(CANDLES)).at(-1)?.body).toMatchObject(question);
    return true;
  });
const closed = () => phone.page.getByRole('dialog').waitFor({state: 'hidden'});

async function openChart() {
  const page = await phone.openSignedIn(undefined, {prepare: watchPainting});
  await openLauncher(phone, 'BTC');
  await phone.press('Candles');
  await closed();
  return page;
}

test('candles and every study are painted, and the choices outlast a restart', async () => {
  const page = await openChart();
  await painted(phone.page);
  expect(await pixelsOf(page, PAINT.bars)).toBeGreaterThan(300);

  await phone.press('Chart settings');
  // Each advanced study is paired with the basic one at the same place, as KDJ with EMA. There are
  // nine basic ones, so from PVT, at place 9, the slice is empty and the advanced study comes
  // alone.
  for (const [place, advanced] of ADVANCED.entries()) {
    const labels = [advanced, ...BASIC.slice(place, place + 1)];
    for (const label of labels) await phone.press(label);
    // Reading the texts clears them in the page, so they are gathered over the tries: two names
    // may be painted at different times.
    const texts: string[] = [];
    await until(labels.join(' and '), async () => {
      texts.push(...(await paintedTexts(page)));
      // The word boundary keeps MA from being found in MACD.
      const isNamed = labels.every((label) => texts.some((text) => new RegExp(`^C?${label}\\b`, 'i').test(text)));
      const hasBasic = labels[1] === 'SUPERTREND' || (await pixelsOf(page, PAINT.line)) > 30;
      return isNamed && hasBasic && (await pixelsOf(page, PAINT.line, 'study')) > 100;
    });
    expect(texts.join(' ')).not.toMatch(/NaN|undefined|Infinity/);
  }
  // MACD was the last study switched on, so this second tap takes it off again.
  for (const label of ['Line', 'MACD']) await phone.press(label);
  await page.getByRole('switch', {name: 'VoL'}).click();
  // Missing bars alone would also fit an empty chart, so the line's own colour has to be there
  // too.
  const isBare = async () =>
    (await pixelsOf(page, [108, 106, 235])) > 300 &&
    (await pixelsOf(page, PAINT.bars)) + (await pixelsOf(page, PAINT.line, 'study')) < 50;
  await until('a line without volume and MACD', isBare);
  await page.keyboard.press('Escape');

  await phone.press('More');
  await phone.press('4Hour');
  await closed();
  await phone.press('Binance');
  await phone.press('OKX');
  await closed();
  await phone.press('Spot');
  await phone.press('Futures');
  const market = {exchange: 'ok', kind: 'futures', interval: '4h'};
  await asked(market);
  // A reload before the choices are saved would lose them.
  await until('saved', async () => /symbolKind\W+futures/.test(await savedData(page)));
  await page.reload();
  await openLauncher(phone, 'ETH');
  await phone.press('Candles');
  // The coin comes from the launcher, while exchange, kind and interval have to come from the
  // saved data.
  await asked({...market, symbol: 'ETHUSDT'});
  await until('the line again', isBare);
});

test('a person reads a candle, drags into the past, turns the chart and changes the pair, all in one page', async () => {
  const page = await openChart();
  await painted(phone.page);
  // A trial click waits until the button can be clicked, but doesn't click it.
  await phone.button('Start robot').click({trial: true});
  // Kept for the end, where it shows that the chart's page was never replaced.
  const frame = await page.locator('iframe').elementHandle();
  const candleBox = page.getByText('Open($)');
  await phone.loaded();
  // A mouse that moves with no button down must not open the candle's box.
  await page.mouse.move(200, 300, {steps: 3});
  expect(await candleBox.count()).toBe(0);
  await page.touchscreen.tap(150, 400);
  await candleBox.waitFor();
  await page.touchscreen.tap(50, 300);
  await candleBox.waitFor({state: 'hidden'});

  const finger = await fingerOn(page);
  await until('two pages of older candles', async () => {
    await finger.drag([10, 400], [310, 400]);
    // Requests for different stretches differ in endTime, so three values mean the first page and
    // two more.
    return new Set((await phone.requests(CANDLES)).map(({body}) => body.endTime)).size > 2;
  });

  await phone.press('Landscape');
  await until('a chart on its side', () => inChart(page, 'innerWidth === 844'));
  // The library takes a click right after a touch for that touch's echo.
  await page.waitForTimeout(600);
  await page.mouse.click(200, 400);
  await candleBox.waitFor();
  // A drag by mouse leaves no candle behind.
  await page.mouse.down();
  await page.mouse.move(200, 600, {steps: 5});
  await page.mouse.up();
  await candleBox.waitFor({state: 'hidden'});
  await page.keyboard.press('Escape');
  // Until the upright screen has been painted, a click still goes to the chart that lay there.
  await page.screenshot();
  await choosePair(phone, 'ETH');
  await asked({symbol: 'ETHUSDT'});
  await page.getByText(/^\$2,\d{3}\.\d\d$/).waitFor();
  await painted(phone.page);
  // An iframe that had been replaced would no longer be connected to the document.
  expect(await frame?.evaluate((element) => element.isConnected)).toBe(true);
  await page.keyboard.press('Escape');
  await page.locator('iframe').waitFor({state: 'detached'});
});

test('the chart fills its page when that was loaded out of sight, was left for another screen, or lay on its side', async () => {
  const page = await phone.openSignedIn();
  // An iframe that isn't displayed has no size, so the chart can be loaded, left and shown again
  // by toggling one class.
  await page.addStyleTag({content: '.away iframe {display: none}'});
  const leaveOrReturn = () => page.evaluate(`document.body.classList.toggle('away')`);
  const fills = () =>
    until('candles on the whole page', async () => (await pixelsOf(page, PAINT.rise)) > 300 && (await isFilled(page)));
  await leaveOrReturn();
  await openLauncher(phone, 'BTC');
  await phone.press('Candles');
  await closed();
  await until('a loaded page', () => inChart(page, 'document.readyState === "complete"'));
  await leaveOrReturn();
  await fills();
  await leaveOrReturn();
  // Waits until the page inside has lost its size. Otherwise the class could be toggled back
  // before the chart noticed anything.
  await until('a page without a size', () => inChart(page, 'document.body.clientHeight === 0'));
  await leaveOrReturn();
  await fills();
  await page.setViewportSize({width: 844, height: 390});
  await until('a low chart', () => inChart(page, 'innerHeight < 200'));
  await page.setViewportSize({width: 390, height: 844});
  await fills();
});

test('candles that fail are told on the chart, which recovers with the service', async () => {
  // Set before the chart opens, so that its very first request fails.
  await phone.disturb({path: CANDLES, status: 500});
  const page = await openChart();
  const words = page.frameLocator('iframe').getByRole('alert');
  await words.getByText("The candles couldn't be loaded").waitFor();
  await phone.calm();
  await words.waitFor({state: 'hidden'});
  await painted(phone.page);
});

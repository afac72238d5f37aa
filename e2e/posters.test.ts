/*
 * Saves the pictures that the app shares and judges them by content: the QR code in the downloaded
 * file is decoded back to its link, and the chart's green pixels are counted. The tests drive one
 * `phone`, and `savePicture` takes whichever poster is open, so a test has to bring a poster into
 * view first. The decoder gets its WebAssembly binary before any test runs. The last test looks at
 * the requests instead of the file, as there the service draws the picture.
 */
import {readFileSync} from 'node:fs';

import {prepareZXingModule, readBarcodes} from 'zxing-wasm/reader';

import {openRoute} from './openRoute';
import {testPhone} from './phone';

const phone = testPhone();
const {press, tab} = phone;

/**
 * Works as a check without `expect`: the wait times out, and the test fails, when no visible
 * element has the text. For a regular expression `exact` has no effect, so the patterns carry
 * their own anchors.
 */
const see = (text: string | RegExp) =>
  phone.page.getByText(text, {exact: true}).filter({visible: true}).first().waitFor();
const bodies = async (path: string) => (await phone.requests(path)).map(({body}) => body);

beforeAll(() => {
  // A Node buffer may be a view into a larger shared block. Copying it into a new Uint8Array gives
  // an ArrayBuffer with just the file's bytes.
  const wasmBinary = new Uint8Array(readFileSync(require.resolve('zxing-wasm/reader/zxing_reader.wasm'))).buffer;
  prepareZXingModule({overrides: {wasmBinary}});
});

/** Saves the poster in sight: the file's bytes, and the text of its QR code. */
async function savePicture() {
  // The wait starts before the tap, since a download that begins in between would be missed.
  const [download] = await Promise.all([phone.page.waitForEvent('download'), press('Save image')]);
  const bytes = readFileSync(await download.path());
  // A picture without a readable code gives an empty list. The link is then undefined, and the
  // caller's check of it fails.
  const [code] = await readBarcodes(new Uint8Array(bytes), {formats: ['QRCode']});
  return {bytes, link: code?.text, name: download.suggestedFilename()};
}

/** How many pixels in the middle of the picture have the green of rising prices. */
const greenPixels = (bytes: Buffer) =>
  phone.page.evaluate<number>(`(async () => {
    const picture = new Image();
    picture.src = 'data:image/png;base64,${bytes.toString('base64')}';
    await picture.decode();
    const {width, height} = picture;
    const brush = Object.assign(document.createElement('canvas'), {width, height}).getContext('2d');
    brush.drawImage(picture, 0, 0);
    const {data} = brush.getImageData(0, height * 0.3, width, height * 0.45);
    let count = 0;
    for (let at = 0; at < data.length; at += 4) if (data[at + 1] > data[at] + 25 && data[at + 1] > data[at + 2]) count++;
    return count;
  })()`);

test('a bot’s result becomes a picture with the user’s invitation, and the buttons come back', async () => {
  const page = await phone.openSignedIn('trader@korvane.test');
  await tab('Trades').click();
  await page.getByRole('link', {name: /Spot Supertrend.*SOL/}).click();
  await press('Share');
  await see(/^Spot Supertrend - SOL\/USDT$/);
  const {link, name} = await savePicture();
  expect([link, name]).toEqual([expect.stringMatching(/\/share\?code=\w+$/), expect.stringMatching(/^nimshare.*png$/)]);
  await see('Save completed');

  // A browser opens its share sheet only soon after the tap.
  const tooLate = "() => Promise.reject(new DOMException('', 'NotAllowedError'))";
  // Sharing is offered and then refused, as when the tap is too long ago. The next step expects a
  // download in its place.
  await page.evaluate(`Object.assign(navigator, {canShare: () => true, share: ${tooLate}})`);
  await Promise.all([page.waitForEvent('download'), press('Share')]);
  await press('Back');
  await see('Parameters');
});

test('the profit’s poster holds its chart', async () => {
  const page = await phone.openSignedIn();
  const xAxisData = Array.from({length: 30}, (_, day) => `${day + 1}/11`);
  // The values run from 0 to 290 in steps of 10, so the line only rises and ends at the total.
  const info = {xAxisData, seriesData: xAxisData.map((_, day) => String(day * 10)), totalGains: 290};
  await openRoute(page, 'ShareProfit', {info});
  // The chart is drawn inside an iframe. Saving before its canvas exists could give a poster
  // without the line.
  await page.locator('iframe').contentFrame().locator('canvas').first().waitFor();
  const {bytes, link} = await savePicture();
  expect(link).toMatch(/\/share\?code=\w+$/);
  // The counted band begins at 30% of the height and covers 45% of it. In a picture of 1000 by
  // 2000 pixels those are rows 600 to 1500.
  expect(await greenPixels(bytes)).toBeGreaterThan(5000);
});

test('the service draws a bot for a period; a refusal is told and leads back', async () => {
  const page = await phone.openSignedIn('trader@korvane.test');
  await tab('Trades').click();
  await page.getByRole('link', {name: /Futures Supertrend.*SOL/}).click();
  await press('Share');
  await press('1days');
  await page.getByText('30 days', {exact: true}).click();
  await press('30days');
  await page.getByText('Cancel', {exact: true}).last().click();
  const [day, month] = await bodies('v2/robot/shared');
  // The first two requests are for 1 day and for 30 days, and their starts in seconds lie 30 - 1 =
  // 29 days apart. One decimal place allows 0.05 days, or 72 minutes, between the two taps.
  expect((day.from_time - month.from_time) / 86400).toBeCloseTo(29, 1);
  await phone.disturb({path: 'v2/robot/shared', status: 401, times: 1});
  await press('30days');
  await page.getByText('7 days', {exact: true}).last().click();
  await see('Image generation failed.');
  await see('Parameters');

  // A stopped bot's picture reaches back to its launch.
  await press('Back');
  await press('History');
  await page.getByRole('link', {name: /Futures AI Grid.*Stop cause/}).click();
  await press('Share');
  await phone.button('15days').waitFor();
});

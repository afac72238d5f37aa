/*
 * Binds, replaces and deletes exchange keys, typed by hand, read from a QR code, or made by the
 * exchange itself. Most tests start from the key list of an account without keys, where a row's
 * name ends in Bind or Update and so tells whether a key is there. A film with a code is written
 * when the module loads and serves as the browser's camera in all tests. Recorded requests show
 * what was sent, and disturbed replies stand for refusals and slow answers.
 */
import {mkdtempSync, rmSync, writeFileSync} from 'node:fs';
import {tmpdir} from 'node:os';
import path from 'node:path';

import {BARCODE, filmOf, pictureOf, qrCode} from './codePictures';
import {openRoute} from './openRoute';
import {testPhone} from './phone';

/**
 * One code holds both halves of a key. Which half is used depends on the field that the scan was
 * started from.
 */
const KEY_CODE = qrCode(JSON.stringify({apiKey: 'scanned-key', secretKey: 'scanned-secret'}));
const folder = mkdtempSync(path.join(tmpdir(), 'camera-'));
const film = path.join(folder, 'code.y4m');
// The film has to exist before a browser opens its camera, so it is written here and not inside a
// test.
writeFileSync(film, filmOf(KEY_CODE));
afterAll(() => rmSync(folder, {recursive: true}));

/**
 * The flags make Chromium grant the camera without asking and play the film in place of a real
 * device.
 */
const phone = testPhone({
  browserArgs: [
    '--use-fake-ui-for-media-stream',
    '--use-fake-device-for-media-stream',
    `--use-file-for-fake-video-capture=${film}`,
  ],
});
const {button, press, type} = phone;
const sees = (text: string) => phone.page.getByText(text).waitFor();
const field = (name: string) => phone.page.getByRole('textbox', {name, exact: true});
const bodies = async (asked: string) => (await phone.requests(asked)).map(({body}) => body);

async function openKeyList() {
  await phone.openSignedIn('new@korvane.test');
  await press(/Bind API/);
}

async function send(caption: string) {
  await press(caption);
  await press('Confirm');
}

async function swipeLeft(name: RegExp) {
  await button(name).hover();
  // Measured after the hover, which scrolls the row into view. For a row at 300 with a height of
  // 60 the drag runs along 330.
  const {y, height} = (await button(name).boundingBox())!;
  const {mouse} = phone.page;
  await mouse.move(280, y + height / 2);
  await mouse.down();
  // Ten small moves from 280 to 120, so that the page sees a drag and not one jump.
  await mouse.move(120, y + height / 2, {steps: 10});
  await mouse.up();
}

test('a key is corrected after a refusal, bound, replaced, and deleted once no bot runs', async () => {
  await openKeyList();
  await press(/^KuCoin/);
  await type('Key', 'public-key');
  await type('Secret', 'secret-key');
  await type('API Passphrase', 'wrong phrase');
  expect(await field('Secret').getAttribute('type')).toBe('password');
  await send('Bind');
  await sees('Incorrect API Passphrase');
  // Key and Secret are not typed again: the refused form has to keep them.
  await type('API Passphrase', 'phrase');
  await send('Bind');

  await press(/^KuCoin.*Update$/);
  await press('Next');
  await type('Key', 'other-key');
  await type('Secret', 'other-secret');
  await type('API Passphrase', 'phrase');
  await send('Update');
  await button(/^KuCoin othe/).waitFor();
  // Index 1 is the corrected request. The one before it carried the wrong phrase, the one after it
  // the replacement key.
  expect((await bodies('v1/addKey'))[1]).toEqual({
    api: 'kucoin',
    apikey: 'public-key',
    secretkey: 'secret-key',
    passphrase: 'phrase',
  });

  // One deletion is refused with this code, so the later attempt from the list gets a real answer.
  await phone.disturb({path: 'v1/delKey', code: 30007, times: 1});
  await press(/^KuCoin.*Update$/);
  await press('Next');
  await press('Delete');
  await press('Delete');
  await sees('Please stop all running robots before deleting');

  // A list that can't be loaded keeps its keys.
  await phone.disturb({path: 'v1/apiKeys', status: 500});
  await press('Back');
  await sees('Internet connection lost');
  // The row still ends in Update although the list failed to load, and the key can be deleted from
  // there.
  await swipeLeft(/^KuCoin.*Update$/);
  await press('Delete');
  await press('Delete');
  await sees('Delete completed');
  await button(/^KuCoin.*Bind$/).waitFor();
});

test('a key whose form was left before the answer stands in the list all the same', async () => {
  await openKeyList();
  await press(/^KuCoin/);
  await type('Key', 'public-key');
  await type('Secret', 'secret-key');
  await type('API Passphrase', 'phrase');
  // Two seconds leave time to go back before the answer is there.
  await phone.disturb({path: 'v1/addKey', delay: 2000});
  await send('Bind');
  await press('Back');
  // Bind shows that the list opened before the key was accepted. The row must then change to
  // Update without another tap.
  await button(/^KuCoin.*Bind$/).waitFor();
  await button(/^KuCoin publ.*Update$/).waitFor();
});

test('a key that is bound on another device is in use when people come back, also on an open form', async () => {
  const page = await phone.openSignedIn('new@korvane.test');
  await phone.tab('Trades').click();
  await press('Futures AI Beta');
  await phone.loaded();
  // The page is hidden while the key is bound on the other phone, so that coming back is what
  // makes it look again.
  await phone.setHidden(true);
  const computer = phone.another();
  try {
    await computer.openSignedIn('new@korvane.test');
    await computer.press(/Bind API/);
    await computer.press(/^Kraken Futures/);
    await computer.type('Public key', 'public-key');
    await computer.type('Private key', 'secret-key');
    await computer.press('Bind');
    await computer.press('Confirm');
    await computer.button(/^Kraken Futures.*Update$/).waitFor();
  } finally {
    await computer.close();
  }
  // The wait is set up before the page is shown again. A suggestion asked for with kraken proves
  // that the open form has taken up the new key.
  await Promise.all([
    page.waitForResponse(
      (answer) => answer.url().endsWith('ai/strategy') && answer.request().postDataJSON().exchange === 'kraken',
    ),
    phone.setHidden(false),
  ]);
  await press('Launch');
  await sees('Launch completed');
});

test('bots that rest because of a refused key go on with the next one, though nobody leaves the tab', async () => {
  const page = await phone.openSignedIn();
  await phone.tab('Trades').click();
  await phone.tab('Robot(4)').waitFor();
  await openRoute(page, 'APIManagered');
  const replace = async (key: string) => {
    await type('API Key', key);
    await type('Secret Key', 'other-secret');
    await send('Update');
    await sees('Modify completed');
  };
  await press(/^Binance.*Update$/);
  await press('Next');
  await replace('expired-key');
  await button('Bind').waitFor();
  // The first replacement is saved but doesn't wake the bots: no request has gone out so far.
  expect(await bodies('v2/t/a/robot/pause')).toEqual([]);
  // Listening starts before the second replacement, since the bots are resumed without any further
  // tap.
  await Promise.all([page.waitForResponse(/robot\/pause$/), press('Bind').then(() => replace('working-key'))]);
  // One request names all four bots of the tab.
  expect(await bodies('v2/t/a/robot/pause')).toEqual([{ids: expect.objectContaining({length: 4}), enable: 0}]);
});

test('the camera reads a key from its QR code', async () => {
  await openKeyList();
  await phone.page.context().grantPermissions(['camera']);
  await press(/^Binance/);
  await press('Scan QR-code: Secret Key');
  // The camera needs a moment to read the film, so this waits until some input has a value before
  // both are compared.
  await phone.page.waitForFunction(() => [...document.querySelectorAll('input')].some(({value}) => value));
  // The code holds both halves, but the scan was started from Secret Key, so the other field stays
  // empty.
  expect([await field('API Key').inputValue(), await field('Secret Key').inputValue()]).toEqual(['', 'scanned-secret']);
});

test('pictures are read whole, or after they were cut down to the code', async () => {
  await openKeyList();
  const {page} = phone;
  const choose = async (picture: ReturnType<typeof pictureOf>) => {
    // The file chooser can open as soon as the button is pressed, so its wait comes first.
    const [chooser] = await Promise.all([page.waitForEvent('filechooser'), press('Photo album')]);
    await chooser.setFiles(await picture);
  };
  // The camera would read its own code meanwhile.
  await page.evaluate(() => void (navigator.mediaDevices.getUserMedia = () => Promise.reject(new Error('refused'))));
  await press(/^Gate.io/);
  await press('Scan QR-code: Key');
  // A picture without a code. The scanner stays open after the message, and the next picture can
  // be chosen at once.
  await choose(pictureOf(page, []));
  await press('Confirm');
  await sees('QR-code recognition failed');
  await choose(pictureOf(page, KEY_CODE));
  // The button goes away with the scanner, which closes by itself after a usable code.
  await button('Photo album').waitFor({state: 'hidden'});
  expect(await field('Key').inputValue()).toBe('scanned-key');

  // The reader passes over so low a strip in so tall a picture. Its number is read, and is no key.
  await press('Scan QR-code: Key');
  await choose(pictureOf(page, BARCODE, 300, 6000));
  await press('Confirm');
  await sees('Failure: retry with the correct QR-code');
  // The number isn't put into the field, and the key scanned before no longer stands there either.
  expect(await field('Key').inputValue()).toBe('');
});

test.each(['OKX', 'Bybit'])('%s makes the key itself once the person has allowed it there', async (exchange) => {
  await openKeyList();
  const {page} = phone;
  // A browser without windows never hides a page by itself.
  const setVisibility = (value: string) =>
    page.evaluate((state) => {
      // Covers the browser's own value on this document. Without configurable, the second call
      // couldn't define it again.
      Object.defineProperty(document, 'visibilityState', {value: state, configurable: true});
      // Defining the property fires nothing, so the event has to be sent by hand.
      document.dispatchEvent(new Event('visibilitychange'));
    }, value);

  await press(new RegExp(`^${exchange}`));
  await send('Authorization');
  const [consent] = await Promise.all([page.context().waitForEvent('page'), press(`Open ${exchange}`)]);
  // Hidden before the consent and visible after it, as when a person goes to the exchange and
  // comes back. The row is expected to change to Update after that return.
  await setVisibility('hidden');
  await consent.getByRole('button', {name: 'Allow'}).click();
  await consent.getByText('Go back to the app').waitFor();
  await consent.close();
  await setVisibility('visible');

  await button(new RegExp(`^${exchange}.*Update$`)).waitFor();
  expect(await bodies('v2/as/auth/fast/code')).toEqual([{}]);
});

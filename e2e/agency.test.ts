/*
 * Goes through the pages of an agent and of an ordinary person: team, income, chat, level cards,
 * poster, profile and the deletion of an account. Each test signs in by itself and then works
 * through the visible buttons, or jumps to a page with `openRoute`. The chat needs two people at
 * once, so a second phone runs beside the first. Where a result leaves the page, as the poster
 * does, the test reads the downloaded file itself.
 */
import {readFileSync} from 'node:fs';

import {prepareZXingModule, readBarcodes} from 'zxing-wasm/reader';

import {accountSteps} from './accountSteps';
import {pictureOf, qrCode} from './codePictures';
import {fingerOn} from './finger';
import {openRoute} from './openRoute';
import {testPhone} from './phone';

const phone = testPhone();
const {press, type} = phone;
const {fillCode, mailedCode, openMenu, see, sendPassword} = accountSteps(phone);
const back = () => press('Back');
const AGENT = 'agent@korvane.test';

test('an agent pages through the team, collects, reads the charts and changes a member', async () => {
  const page = await phone.openSignedIn(AGENT);
  await openMenu();
  await press('Team');
  await see('Team (45)');
  // The wheel turns what lies under the mouse, so the mouse must stand over the list first.
  await page.mouse.move(200, 500);
  // Each turn of the wheel may bring in another page of members. Only the words at the list's end
  // stop the loop.
  while (!(await page.getByText('No more').isVisible())) await page.mouse.wheel(0, 600);
  await press('Harvest');
  await see('Harvest completed');
  await page.getByRole('button', {name: 'All Harvested', disabled: true}).waitFor();
  // The loop left the page at its lower end; this goes back up.
  await page.mouse.wheel(0, -5000);

  await press('Bonus(USDT)');
  // Each chart is drawn in a frame of its own, so a canvas inside it is the sign that it was
  // drawn.
  for (const chart of [0, 1])
    await page.locator('iframe').nth(chart).contentFrame().locator('canvas').first().waitFor();
  await back();

  await press('Total income');
  await page.getByRole('button', {name: /\$320\.46/}).click();
  await page.getByTestId('unread').waitFor();
  await page.getByRole('switch', {name: 'Auto upgrade'}).click();
  // Waits for the switch to be off before the next step.
  await page.getByRole('switch', {name: 'Auto upgrade', checked: false}).waitFor();
  await press('Set commission');
  await type('Set commission', '29');
  await press('Update');
  // The pattern takes the whole text, so "129%" or a sentence with the figure in it wouldn't do.
  await see(/^29%$/);
  await press('Chat');
  await see('Could you raise my commission?');
  await back();
  await phone.tab('Income details').click();
  // `nth` counts from 0, so this needs at least twenty entries.
  await page.getByRole('article').nth(19).waitFor();
});

test('an agent opens a chat from the team’s list, and both read what the other writes', async () => {
  const page = await phone.openSignedIn(AGENT);
  await openMenu();
  await press('Team');
  await press(/^1C2MQ5/);
  await press('Chat');
  await type('Message', 'Welcome to the team!');
  await Promise.all([page.waitForResponse(/chats\/add$/), press('Send')]);

  // A second phone for the member, while the agent's chat stays open on the first.
  const member = phone.another();
  try {
    await member.openSignedIn('member1@korvane.test');
    await member.press('Message');
    await member.press(/Welcome to the team!/);
    await member.type('Message', 'Thank you.');
    await member.press('Send');
    // The agent's page isn't loaded again, so the reply has to reach the open chat by itself.
    await see('Thank you.');
    await type('Message', 'Any questions?');
    await press('Send');
    await member.page.getByText('Any questions?').waitFor();
  } finally {
    // Closed also when a step above fails.
    await member.close();
  }
});

test('the level cards stop at their end, and the poster holds its link', async () => {
  const page = await phone.openSignedIn(AGENT, {deviceScaleFactor: 3});
  await openRoute(page, 'Globalagent');
  await see('V3 Privileges');
  const finger = await fingerOn(page);
  // Starting from V3, three drags lead to V6, and the fourth must stay there.
  for (const level of [4, 5, 6, 6]) {
    await finger.drag([330, 250], [60, 250]);
    await see(`V${level} Privileges`);
  }
  // One drag back from V6 must show V5. Had the drag beyond the end been counted, this one would
  // only make up for it and V6 would stay.
  await finger.drag([60, 250], [330, 250]);
  await see('V5 Privileges');

  await openRoute(page, 'Poster');
  await press('Principal');
  await page.getByText('10000 USDT').click();
  // The picture's label is the link itself: 35 numbers, each followed by "_", then a code of six
  // characters.
  const code = page.getByRole('img', {name: /ids=(\d+_){35}&code=\w{6}&state=1$/});
  const link = await code.getAttribute('aria-label');
  const [download] = await Promise.all([page.waitForEvent('download'), press('Share')]);
  // The reader's WebAssembly comes from the installed package. The copy into a new array matters
  // because a Buffer's own `buffer` may be larger than the file.
  const wasmBinary = new Uint8Array(readFileSync(require.resolve('zxing-wasm/reader/zxing_reader.wasm'))).buffer;
  prepareZXingModule({overrides: {wasmBinary}});
  const found = await readBarcodes(new Uint8Array(readFileSync(await download.path())), {formats: ['QRCode']});
  // Exactly one code may be found on the shared picture, and it must hold the link that the page
  // names.
  expect(found.map(({text}) => text)).toEqual([link]);
});

test('a person changes the profile and the push messages, and deletes the account', async () => {
  const mail = 'new@korvane.test';
  const page = await phone.openSignedIn(mail);
  await openMenu();
  await page.getByText('Newcomer').waitFor();
  await press('Personal info');
  await press(/^Nickname/);
  await type('Nickname', 'Ann');
  await press('Save');
  await press(/^Contact/);
  await press(/^Contact type/);
  await page.getByRole('radio', {name: 'Telegram'}).click();
  // The field must have the focus already, without a tap, once the type is chosen.
  await page.getByPlaceholder('Please enter your Telegram').and(page.locator(':focus')).fill('@ann');
  await press('Save');
  await see('Telegram: @ann');

  const pickPicture = async () => {
    await press('Avatar');
    // The wait starts together with the press, so the event can't slip by in between.
    const [chooser] = await Promise.all([page.waitForEvent('filechooser'), press('Select from photo album')]);
    await chooser.setFiles(await pictureOf(page, qrCode('a face'), 400, 300));
    await see(/^Crop$/);
  };
  await pickPicture();
  // The way back gives up the crop, and leaves the page under it open.
  await page.goBack();
  await pickPicture();
  // Two fingers enlarge the picture, and not the browser's page.
  await (await fingerOn(page)).spread([195, 422], 40, 120);
  expect(await page.evaluate('visualViewport.scale')).toBe(1);
  await press('Confirm');
  await see('Upload completed');
  // One in the menu, one on Home.
  await page.locator('img[src*="/avatar/"]').nth(1).waitFor({state: 'attached'});
  await see(/^Ann$/);

  await press('Push notifications');
  await page.getByRole('switch', {name: 'Robot trades'}).click();
  await page.getByRole('switch', {name: 'Robot trades', checked: false}).waitFor();
  await back();

  await openRoute(page, 'Account');
  await see('ne****@korvane.test');
  await back();
  await press('Security');
  await press('Delete account');
  await see(/can't be undone/);
  await press('Delete account');
  // The press asks for the code by mail, and `mailedCode` listens for that answer before it
  // presses.
  await fillCode(await mailedCode(mail, () => press('Confirm deletion')));
  await see('Account deleted');
  await sendPassword(mail);
  await see('The account does not exist');
  await openRoute(page, 'Account');
  await see('Add account');
  // "Add account" shows that the page is drawn; only then does a count of 0 say that the address
  // is gone from it.
  expect(await page.getByText('ne****@korvane.test').count()).toBe(0);
});

import {readFileSync} from 'node:fs';

import {testPhone, type Phone} from './phone';

const phone = testPhone();

const text = ({page}: Phone, words: string | RegExp) => page.getByText(words, {exact: true}).filter({visible: true});

/** Saves the poster in sight, and gives the file. */
async function savePoster({page, press}: Phone): Promise<string> {
  const [file] = await Promise.all([page.waitForEvent('download'), press('Save')]);
  return file.path();
}

async function scan(person: Phone, picture: string) {
  await person.press('Scan QR-code');
  const [chooser] = await Promise.all([person.page.waitForEvent('filechooser'), person.press('Photo album')]);
  await chooser.setFiles({name: 'poster.png', mimeType: 'image/png', buffer: readFileSync(picture)});
}

test('bots are packed, scanned from the saved poster, launched, and those that ran already are updated', async () => {
  const leader = await phone.openSignedIn('leader@korvane.test');
  await phone.tab('Trades').click();
  await phone.tab(/^Robot\([1-9]/).waitFor();
  await leader.getByRole('link', {name: /\$/}).first().hover();
  await leader.mouse.down();
  await leader.getByRole('checkbox', {name: 'Select all(0)'}).waitFor();
  await leader.mouse.up();
  await leader.getByRole('checkbox', {name: /^Select all/}).click();
  await phone.press('Function');
  await leader.getByRole('dialog').getByText('Package', {exact: true}).click();
  await text(phone, 'Package Parameters').waitFor();
  const poster = await savePoster(phone);

  const user = phone.another();
  try {
    await user.openSignedIn('twin@korvane.test');
    await scan(user, poster);
    await text(user, 'Select all (12/12)').waitFor();
    await user.press('Launch');
    await user.type('Investment Amount ($)', '5');
    await user.page.keyboard.press('Escape');
    await user.press('Launch');
    await user.type('Investment Amount ($)', '5000');
    await user.press('Confirm');
    await text(user, 'Bots Launched: 9').waitFor();
    await text(user, 'Bot Launch Failed: 3').waitFor();
    await user.press('Update');
    await text(user, 'Bots Updated: 3').waitFor();
    await user.press('Go to');
    await user.tab('Robot(12)').waitFor();
  } finally {
    await user.close();
  }
});

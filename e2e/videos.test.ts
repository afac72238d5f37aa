/*
 * Plays tutorials in the embedded player and watches both the player's own buttons and the app's
 * loading mask around it. The first test follows one video through two full rounds and then opens
 * one that can't be played; the second makes the list itself fail and recover.
 */
import {testPhone} from './phone';

const phone = testPhone();
const player = () => phone.page.frameLocator('iframe[title="video"]');
const mask = () => phone.page.getByRole('progressbar', {name: 'Loading'});

test('a tutorial plays to its end and rests at its start, a second time too; a withdrawn one says so', async () => {
  const page = await phone.open();
  await phone.press('Tutorial');
  await phone.press('Play How to bind your Binance API key');
  for (const showing of ['first', 'second']) {
    if (showing === 'second') await player().getByRole('button', {name: 'Play'}).click();
    await player().getByRole('button', {name: 'Pause'}).waitFor();
    await mask().waitFor({state: 'hidden'});
    await player().getByRole('button', {name: 'Play'}).waitFor();
    // A player that started over by itself would have moved on from 0 by then.
    await page.waitForTimeout(800);
    expect(await player().locator('progress').getAttribute('value')).toBe('0');
  }
  await phone.press('Close');

  await phone.press('Play A video that was withdrawn');
  await player().getByText('This video is unavailable').waitFor();
  await mask().waitFor({state: 'hidden'});
  await page.keyboard.press('Escape');
  await page.locator('iframe').waitFor({state: 'detached'});
}, 60000);

test('a list that fails is told, and can be asked for again', async () => {
  const page = await phone.open({prepare: (fresh) => fresh.route('**/res/video/**', (route) => route.abort())});
  await phone.press('Tutorial');
  await page.getByText('Data Load Failed').waitFor();
  // From here the requests get through, so "Try again" can succeed.
  await page.unroute('**/res/video/**');
  await phone.press(/^Try again$/i);
  await page.getByText('Your first bot in a minute').waitFor();
});

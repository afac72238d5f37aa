/*
 * Uses the market list and the search as a person would: by taps, a long press and the keyboard.
 * The first test follows one coin from the sorted list into the favourites, through a price change
 * and over a reload. The second searches in a form's coin chooser and then on the home screen,
 * where the text typed in the chooser has to turn up again. Most steps are waits for visible text,
 * so their order matters.
 */
import {fingerOn} from './finger';
import {testPhone} from './phone';

const phone = testPhone();

const shown = (text: string) => phone.page.getByText(text, {exact: true}).locator('visible=true').last();

/** The search screens take the keyboard by themselves. */
async function search(text: string) {
  await phone.press('Search');
  await phone.page.locator('input:focus').waitFor();
  await phone.page.keyboard.type(text);
  await phone.page.keyboard.press('Enter');
}

test('a visitor sorts the market, sees it move, and keeps a favourite over a restart', async () => {
  const page = await phone.open();
  await phone.tab('Markets').click();
  await page.getByRole('button', {name: '1.Sign in'}).waitFor({state: 'hidden'});
  await phone.tab('Crypto').click();
  await shown('XRP USDT').waitFor();
  await phone.press('Latest Price');
  await phone.press('Latest Price');

  // The dearest coin but one isn't among the first favourites.
  await shown('YFI USDT').hover();
  // The hover has scrolled the row into view, so its box gives a point that the finger can reach.
  const {x, y} = (await shown('YFI USDT').boundingBox())!;
  const finger = await fingerOn(page);
  await finger.hold([x + 5, y + 5], () => shown('Add To Favor').waitFor());
  await shown('Add To Favor').tap();
  await shown('Operation completed').waitFor();

  const row = phone.button(/YFI USDT/).locator('..');
  // Takes the dollar amount directly above a percentage: "$5123.4" from "$5123.4", a line break
  // and "+1.25%".
  const [price] = /\$[\d.]+(?=\n[+-]?[\d.]+%)/.exec(await row.innerText())!;
  await phone.advance(3600);
  // A running animation is listed only while it lasts, so this wait comes straight after the
  // clock's jump and before the check of the price.
  await page.waitForFunction(() =>
    document.getAnimations().some(({effect}) => (effect as KeyframeEffect).target?.textContent?.endsWith('%')),
  );
  await row.getByText(price, {exact: true}).waitFor({state: 'detached'});

  await page.reload();
  await shown('SOL USDT').waitFor();
  await shown('YFI USDT').waitFor();
});

test('a form’s coin is found in its chooser, and the home search remembers the text', async () => {
  const page = await phone.openSignedIn();
  await page
    .getByText(/^[+-]\d+\.\d+%$/)
    .first()
    .click();
  await phone.press('Spot AI Grid');
  await shown('BTC/USDT').click();
  // A spot bot chooses among the coins of the spot market.
  await shown('PEPE/USDT').waitFor();
  await search('link');
  await shown('LINK/USDT').waitFor();
  await shown('PEPE/USDT').waitFor({state: 'hidden'});
  await shown('LINK/USDT').click();
  await page.getByRole('dialog').waitFor({state: 'hidden'});
  await shown('LINK/USDT').waitFor();

  await phone.press('Back');
  await phone.button('Team').waitFor();
  await search('nothing');
  await shown('No data').waitFor();
  await phone.press('Clear');
  // This text was typed in the form's chooser, not here, so finding it shows that it was
  // remembered across the two searches.
  await phone.press('link');
  await shown('LINK/USDT').waitFor();
});

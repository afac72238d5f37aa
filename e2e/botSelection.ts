import type {Phone} from './phone';

/** Among the running bots: a long press starts the selection, and taps choose the rows. */
export async function selectBots({page}: Phone, ...rows: RegExp[]) {
  await page.getByRole('link', {name: /\$/}).first().hover();
  await page.mouse.down();
  await page.getByRole('checkbox', {name: 'Select all(0)'}).waitFor();
  await page.mouse.up();
  for (const name of rows) await page.getByRole('checkbox', {name}).click();
}

/** Opens an entry of the menu for the selected bots. */
export async function chooseFunction({page, press}: Phone, entry: string) {
  await press('Function');
  await page.getByRole('dialog').getByText(entry, {exact: true}).click();
  // While the menu slides away, its entries would be found beside those of what follows.
  await page.getByText('Package', {exact: true}).filter({visible: true}).waitFor({state: 'hidden'});
}

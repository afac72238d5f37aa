import {Phone} from './phone';

const phone = new Phone();

beforeAll(() => phone.start());
afterAll(() => phone.stop());
beforeEach(() => phone.reset());

test('a visitor finds a coin, sorts the market and keeps a favourite', async () => {
  const page = await phone.open();
  await page.addLocatorHandler(page.getByRole('button', {name: 'Got it'}), (button) => button.dispatchEvent('click'));
  const shown = (text: string) => page.getByText(text, {exact: true}).locator('visible=true');

  await page.getByRole('button', {name: 'Search', exact: true}).first().click();
  await page.getByPlaceholder('Please enter a crypto').fill('link');
  await page.keyboard.press('Enter');
  await page.getByText('LINK/USDT').waitFor();
  await page.getByRole('button', {name: 'Back'}).last().click();

  await page.getByRole('tab', {name: 'Markets', exact: true}).click();
  await page.getByRole('tab', {name: 'Crypto'}).last().click();
  await page.getByRole('button', {name: 'Latest Price'}).last().click();
  await page.getByRole('button', {name: 'Latest Price'}).last().click();
  // The dearest coin but one isn't among the first favourites.
  await shown('YFI USDT Perp').last().click({delay: 900});
  await page.getByText('Add To Favor').click();
  await page.getByText('Operation completed').waitFor();
  await page.getByRole('tab', {name: 'Favor'}).last().click();
  await shown('SOL USDT Perp').last().waitFor();
  await shown('YFI USDT Perp').last().waitFor();
  expect(phone.errors).toEqual([]);
});

import {Phone} from './phone';

const phone = new Phone();

beforeAll(() => phone.start());
afterAll(() => phone.stop());
beforeEach(() => phone.reset());

test('a visitor sees prices and the first steps, signs in, and starts a bot from a price row', async () => {
  // Unread mails would pop up in their own time.
  await phone.disturb({path: 'v1/mails', body: {code: 0, data: []}});
  const page = await phone.open();
  for (const name of ['Got it', 'Later']) {
    const button = page.getByRole('button', {name});
    // One may lie under the other.
    await page.addLocatorHandler(button, () => button.dispatchEvent('click'));
  }
  const bitcoin = page.getByText(/^[+-]\d+\.\d+%$/).first();
  await bitcoin.waitFor();
  await page.getByRole('button', {name: '2.API Binding', disabled: true}).waitFor();

  // Header, tabs and list scroll as one; the tabs stay.
  await page.getByRole('tab', {name: 'Crypto', exact: true}).click();
  await page.mouse.move(195, 650);
  await page.mouse.wheel(0, 2500);
  await page.getByRole('button', {name: 'Search', exact: true}).waitFor({state: 'visible'});
  await page.waitForFunction(() => document.querySelector('[aria-label="Search"]')!.getBoundingClientRect().bottom < 0);
  expect((await page.getByRole('tab', {name: 'Crypto', exact: true}).boundingBox())!.y).toBeGreaterThanOrEqual(0);
  await page.mouse.wheel(0, -4000);

  await page.getByRole('button', {name: '1.Sign in'}).click();
  await page.getByPlaceholder('Please enter your e-mail').first().fill('demo@korvane.test');
  await page.getByPlaceholder('Please enter your password').fill('Demo1234!');
  await page.getByRole('button', {name: 'Sign in', exact: true}).click();
  await page.getByRole('button', {name: 'Team'}).waitFor();

  await bitcoin.click();
  await page.getByRole('dialog', {name: 'Start robot(BTCUSDT)'}).getByRole('button', {name: 'Futures AI Grid', exact: true}).click();
  await page.getByRole('heading', {name: 'Futures AI Grid'}).waitFor();
  expect(phone.errors).toEqual([]);
});

import {Phone} from './phone';

const phone = new Phone();

beforeAll(() => phone.start());
afterAll(() => phone.stop());
beforeEach(() => phone.reset());

test('a running AI grid is paused, changed and sold out, and each time only that is asked of the service', async () => {
  const page = await phone.open();
  // Notices and the offer to save the password come in their own time, and one may lie under the other.
  for (const name of ['Got it', 'Later']) {
    const button = page.getByRole('button', {name});
    await page.addLocatorHandler(button, () => button.dispatchEvent('click'));
  }
  const press = (name: string) => page.getByRole('button', {name, exact: true}).last().click();
  await page.getByRole('tab', {name: 'Trades', exact: true}).click();
  await page.getByRole('tab', {name: /^Robot/}).click();
  await press('Sign in/Sign up');
  await page.getByPlaceholder('Please enter your e-mail').first().fill('demo@korvane.test');
  await page.getByPlaceholder('Please enter your password').fill('Demo1234!');
  await press('Sign in');

  await page.getByText('BTC', {exact: true}).first().click();
  await press('Pause');
  await page.getByRole('button', {name: 'Status: Manual Paused'}).waitFor();
  await press('Modify');
  await page.getByRole('textbox', {name: 'Positions/Grid'}).fill('1.2.3');
  await press('Update');
  expect(await phone.requests('v1/updateStrategy')).toEqual([]);
  await page.getByRole('textbox', {name: 'Positions/Grid'}).fill('45,5');
  await page.getByText('$910', {exact: true}).waitFor();
  await press('Update');
  await page.getByText('$46', {exact: true}).waitFor();
  const [update] = await phone.requests('v1/updateStrategy');
  expect(update!.body).toMatchObject({usdt: 45.5, USDTLimit: 910, symbols: ['BTCUSDT']});
  expect(update!.body).not.toHaveProperty('interval');

  await press('Close');
  await page.getByRole('dialog').getByRole('button', {name: 'Close', exact: true}).click();
  await page.getByRole('tab', {name: /^Robot/}).waitFor();
  const [close] = await phone.requests('v2/t/a/robot/withdraw/stop');
  expect(close!.body).toMatchObject({remain: false, onlySell: true});
  expect(phone.errors).toEqual([]);
});

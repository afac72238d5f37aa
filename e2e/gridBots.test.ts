import {Phone} from './phone';

const phone = new Phone();

beforeAll(() => phone.start());
afterAll(() => phone.stop());
beforeEach(() => phone.reset());

test('a classic grid is launched with its own amount; a running funnel grid is changed and stopped', async () => {
  const page = await phone.open();
  // Notices and the offer to save the password come in their own time, and one may lie under the other.
  for (const name of ['Got it', 'Later']) {
    const button = page.getByRole('button', {name});
    await page.addLocatorHandler(button, () => button.dispatchEvent('click'));
  }
  const press = (name: string) => page.getByRole('button', {name, exact: true}).last().click();
  await page.getByRole('tab', {name: 'Trades', exact: true}).click();
  await press('Spot Classic Grid');
  await page.getByRole('dialog').getByRole('button', {name: 'Sign in', exact: true}).click();
  await page.getByPlaceholder('Please enter your e-mail').first().fill('demo@korvane.test');
  await page.getByPlaceholder('Please enter your password').fill('Demo1234!');
  await press('Sign in');

  await page.getByText('7 cryptos selected').waitFor();
  await page.getByPlaceholder('Please enter a crypto').fill('eth');
  await page.getByRole('checkbox', {name: /\bETHUSDT/}).first().click();
  await page.getByText('1 cryptos selected').waitFor();
  await press('Launch');
  await page.getByText('$400', {exact: true}).waitFor();
  await page.getByRole('textbox', {name: 'Positions/Grid'}).fill('31');
  await press('Launch');
  await page.getByText('Launch completed').waitFor();
  const [launch] = await phone.requests('v1/createRobotBatch');
  expect(launch!.body).toMatchObject({kind: 2, usdt: 31, USDTLimit: 620, assets: [{symbols: ['ETHUSDT']}]});

  await page.getByRole('tab', {name: /^Robot/}).click();
  await page.getByText('LINK', {exact: true}).click();
  await press('Modify');
  await page.getByRole('textbox', {name: 'Grid Interval'}).fill('2.5');
  await press('Update');
  await page.getByText('2.50%').waitFor();
  await press('Stop');
  await page.getByRole('dialog').getByRole('button', {name: 'Stop', exact: true}).click();
  await page.getByRole('tab', {name: /^Robot/}).waitFor();
  const [stop] = await phone.requests('v2/t/a/robot/withdraw/stop');
  expect(Object.keys(stop!.body)).toEqual(['ids']);
  expect(phone.errors).toEqual([]);
});

import {Phone} from './phone';

const phone = new Phone();

beforeAll(() => phone.start());
afterAll(() => phone.stop());
beforeEach(() => phone.reset());

test('a visitor picks a strategy, signs in, chooses coins and launches a bot for each', async () => {
  const page = await phone.open();
  await page.getByRole('tab', {name: 'Trades', exact: true}).click();
  await page.getByRole('button', {name: 'Spot AI Grid', exact: true}).click();
  await page.getByRole('dialog').getByRole('button', {name: 'Sign in', exact: true}).click();
  await page.getByPlaceholder('Please enter your e-mail').first().fill('demo@korvane.test');
  await page.getByPlaceholder('Please enter your password').fill('Demo1234!');
  await page.getByRole('button', {name: 'Sign in', exact: true}).click();

  await page.getByText('7 cryptos selected').waitFor();
  await page.getByPlaceholder('Please enter a crypto').fill('eth');
  await page.getByRole('checkbox', {name: /\bETHUSDT/}).first().click();
  await page.getByText('1 cryptos selected').waitFor();
  await page.getByRole('button', {name: 'Launch', exact: true}).click();

  await page.getByRole('heading', {name: 'ETH', exact: true}).waitFor();
  await page.getByRole('dialog').waitFor({state: 'hidden'});
  await phone.press('Launch');
  await page.getByText('Launch completed').waitFor();
  const [launch] = await phone.requests('v1/createRobotBatch');
  expect(launch!.body.assets).toMatchObject([{symbols: ['ETHUSDT']}]);
  expect(phone.errors).toEqual([]);
});

import {testPhone} from './phone';

const phone = testPhone();

test('a visitor picks a strategy, signs in, chooses coins and launches a bot for each', async () => {
  const page = await phone.open();
  await page.getByRole('tab', {name: 'Trades', exact: true}).click();
  await page.getByRole('button', {name: 'Spot AI Grid', exact: true}).click();
  await page.getByRole('dialog').getByRole('button', {name: 'Sign in', exact: true}).click();
  await phone.signIn();

  await page.getByText('7 cryptos selected').waitFor();
  await page.getByRole('checkbox', {checked: true}).first().click();
  await page.getByText('6 cryptos selected').waitFor();
  await phone.press('Launch');
  await page.getByRole('dialog').waitFor({state: 'hidden'});
  const title = await page.getByRole('heading', {name: /^(\w+\/){5}\w+$/}).innerText();

  await phone.disturb({path: 'v1/createRobotBatch', code: 540004, times: 1});
  await phone.press('Launch');
  await page.getByText(/^Positions\/Grid must be equal to or greater than/).waitFor();
  await phone.press('Launch');
  await page.getByText('Run(7)').waitFor();
  const [, launch] = await phone.requests('v1/createRobotBatch');
  const assets = title.split('/').map((coin) => ({exName: 'bns', symbols: [`${coin}USDT`]}));
  expect(launch!.body).toMatchObject({assets, symbols: [], USDTLimit: 320});
});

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

test.each([
  ['Futures AI DCA', 'Max Orders +1', false],
  ['Futures AI Grid', 'Grid Count +1', true],
  ['Spot CTA', '+1', true],
])('%s for several coins names the sum that is then sent, after each edit', async (strategy, button, hasNotice) => {
  const page = await phone.openSignedIn('leader@korvane.test');
  await phone.tab('Trades').click();
  await phone.tab('Strategy').click();
  await phone.press(strategy);
  await page.getByText('7 cryptos selected').waitFor();
  await phone.press('Launch');
  await page.getByRole('dialog').waitFor({state: 'hidden'});
  const together = page.getByText(/^All robots together: /).filter({visible: true});
  await page.getByText(/^All robots together: \$\d/).waitFor();
  await phone.type('Initial Positions', '');
  expect(await together.innerText()).toBe('All robots together: --');
  await phone.type('Initial Positions', '25');
  await phone.press(button);
  const sum = Number((await together.innerText()).replace(/\D/g, ''));
  const [request] = await Promise.all([
    page.waitForRequest(/createRobotBatch|robot\/create$/),
    phone.press('Launch').then(() => (hasNotice ? phone.press('Continue') : undefined)),
  ]);
  const {assets, USDTLimit, usdt, orderCount} = request.postDataJSON();
  expect(sum).toBe(Math.round(assets.length * (USDTLimit ?? usdt * orderCount)));
});

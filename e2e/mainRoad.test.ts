/*
 * Walks one newcomer through the whole visible path, from signing in to stopping a bot. Steps
 * build on each other, so texts and headings are awaited before the next tap that relies on them.
 * Ten days pass on the service's clock between launch and stop, to give the bot time to earn.
 */
import {testPhone} from './phone';

const phone = testPhone();

test('a newcomer signs in, binds a key, launches the first bot, watches it trade and stops it', async () => {
  const page = await phone.open();
  const {tab} = phone;
  await page.getByText('1.Sign in').click();
  await phone.signIn('new@korvane.test');

  await page.getByText('2.API Binding').click();
  await page.getByRole('button', {name: /^Binance/}).click();
  await page.getByRole('textbox', {name: 'API Key', exact: true}).fill('public-key');
  await page.getByRole('textbox', {name: 'Secret Key', exact: true}).fill('secret-key');
  await phone.press('Bind');
  await phone.press('Confirm');
  await page.getByRole('button', {name: /^Binance.*Update$/}).waitFor();
  await phone.press('Back');

  await page.getByText('3.Start Robot').click();
  await phone.press('Spot AI Grid');
  await page.getByText('7 cryptos selected').waitFor();
  await page.getByPlaceholder('Please enter a crypto').fill('btc');
  await page.getByText('0 cryptos selected').waitFor();
  // The word boundary keeps out a coin whose name merely ends in BTC, such as WBTCUSDT.
  await page
    .getByRole('checkbox', {name: /\bBTCUSDT/})
    .first()
    .click();
  await phone.press('Launch');
  await page.getByRole('heading', {name: 'BTC', exact: true}).waitFor();
  await phone.press('Launch');

  await page.getByText('Launch completed').waitFor();
  await phone.advance(10 * 86400);
  await tab(/^Robot/).click();
  await page.getByText('BTC', {exact: true}).filter({visible: true}).first().click();
  // Looks for the amount beside its label, in their common parent. It must start with +$, so a
  // loss or a bare zero doesn't pass.
  await page.getByText('Realized PNL', {exact: true}).last().locator('..').getByText(/^\+\$/).waitFor();
  await phone.press('Stop');
  await phone.press('Stop');
  await page.getByText('Stop completed').waitFor();
  expect((await phone.requests('v2/t/a/robot/withdraw/stop')).map(({body}) => Object.keys(body))).toEqual([['ids']]);
});

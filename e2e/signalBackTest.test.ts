/*
 * Runs a signal's back-test three times: as it stands, with another timeframe and fee, and for
 * another coin. In between it goes from a tap on the chart to the card of that order, and opens
 * the analysis. A changed figure on the screen shows that a new result has come, and the last
 * request to `RUN` shows which settings it was made with.
 */
import {testPhone} from './phone';

const phone = testPhone({build: 'dist/web-nimvespra'});
const RUN = 'v2/as/signal/backtesting';

test("a signal's back-test opens, leads from the chart to an order, runs again with other settings and is analysed", async () => {
  const page = await phone.open();
  await phone.tab('Signals').click();
  await phone.press('Sign in/Sign up');
  await phone.signIn('trader@korvane.test');
  await phone.button(/^SOL /).click({position: {x: 250, y: 25}});
  await phone.press('Backtest');
  await phone.press('30 days');
  await page.getByRole('heading', {name: /^Backtest SOL \(/}).waitFor();
  // The button's text has the label on its first line and the figure on the second.
  const [, before] = (await phone.button(/^Net Profit/).innerText()).split('\n');

  const chart = page.frameLocator('iframe');
  const tip = chart.locator('[data-event=ORDER_CLICK]');
  await chart.locator('canvas').first().waitFor();
  await page.waitForTimeout(1000);
  await chart
    .locator('canvas')
    .first()
    .tap({position: {x: 200, y: 150}});
  const [order] = (await tip.innerText()).split('\n');
  await tip.tap();
  const card = page.getByRole('article').filter({hasText: 'Fees:'});
  // The card must begin with the number of the very order that was tapped on the chart.
  expect(await card.innerText()).toMatch(new RegExp(`^#${order}\\n`));

  await phone.tab('Overview').click();
  await phone.press('Timeframe: 1 hour');
  await phone.press('15 minutes');
  await phone.press('Fees: 0.05%');
  await phone.type('Fees', '6');
  await phone.press('Ok');
  await page.getByText(/beyond the allowed range/).waitFor();
  // 6 was refused as out of range. "0,1" with a comma counts as 0.1%, which is sent as the
  // fraction 0.001.
  await phone.type('Fees', '0,1');
  await phone.press('Ok');
  await phone.press('Backtest');
  await phone.button('Fees: 0.10%').waitFor();
  // The old result may still be on the screen, so this waits until the figure differs from
  // `before`.
  await phone
    .button(/^Net Profit/)
    .filter({hasNotText: before})
    .waitFor();
  expect((await phone.requests(RUN)).at(-1)?.body).toMatchObject({period: '15m', exFeeRate: 0.001});

  await phone.press('AI Analysis');
  await page.getByText("Look at the 'Max Drawdown' first.").waitFor();
  await phone.press('Back');

  // What a robot opens with on SOL would be a fortune in BTC.
  await phone.press('SOL/USDT');
  await page.getByRole('dialog').getByText('BTC/USDT').first().click();
  // The page with the orders, which lies beside this one, says so too.
  await page.getByText("These settings haven't been tested yet.").first().waitFor();
  await page.getByRole('button', {name: 'Backtest', exact: true}).first().click();
  await phone.button(/^Net Profit/).waitFor();
  expect((await phone.requests(RUN)).at(-1)?.body).toMatchObject({assets: [{symbol: 'BTCUSDT'}], qty: 0.002});
});

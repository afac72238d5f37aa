/*
 * Runs one backtest and repeats it with another timeframe and coin, comparing the net profit and
 * the newest order number to tell a new result from the old one. A refused run comes in between
 * and must leave the result alone. At the end the form is opened again to see what it has taken
 * over from the result page.
 */
import {testPhone} from './phone';

const phone = testPhone();

/**
 * The button's name goes on with its value, so only the beginning is matched and the whole text is
 * compared.
 */
const figure = (name: string) => phone.button(new RegExp(`^${name}`)).innerText();

test('a trend strategy is tested again on another timeframe and another coin, which the form takes over', async () => {
  const page = await phone.openSignedIn();
  await phone.tab('Trades').click();
  await phone.tab(/^Strateg/).click();
  await phone.press('Futures DMA');
  await page.getByText(/^Available:\s?\$?\d/).waitFor();
  await phone.type('Slow Period', '240');
  await phone.press('Backtest');
  await phone.button('Timeframe: 30m').waitFor();
  const first = await figure('Net Profit');
  await phone.tab('Orders').click();
  await page.getByText('Close Long').first().waitFor();
  const newest = await page
    .getByText(/^#\d+$/)
    .first()
    .innerText();

  await phone.tab('Overview').click();
  await phone.press('Timeframe: 30m');
  await page.getByRole('dialog').getByRole('slider').press('ArrowDown');
  await phone.press('Ok');
  await phone.button('Timeframe: 1h').waitFor();
  const second = await figure('Net Profit');
  expect(second).not.toBe(first);
  await phone.tab('Orders').click();
  expect(
    await page
      .getByText(/^#\d+$/)
      .first()
      .innerText(),
  ).not.toBe(newest);

  // A pair that can't be tested leaves everything as it was.
  await phone.tab('Overview').click();
  // The refusal counts once, so the first choice of ETH fails and the same choice further down
  // succeeds.
  await phone.disturb({path: 'simulate/dkama', code: 20208, times: 1});
  const choose = async (pair: string) => {
    await phone.press(/^(BTC|ETH)\/USDT$/);
    await page.getByRole('dialog').getByText(pair).first().click();
  };
  await choose('ETH/USDT');
  await page.getByText('There is no market data for this backtest period').waitFor();
  // The figure must equal the one for 1h, and the coin must still read BTC, not the one that was
  // refused.
  expect([await figure('Net Profit'), await phone.button('BTC/USDT').count()]).toEqual([second, 1]);
  await choose('ETH/USDT');
  await phone.button('ETH/USDT').waitFor();
  expect(await figure('Net Profit')).not.toBe(second);

  await phone.press('Back');
  // The balance is now given in ETH, while the period typed before the first test has stayed.
  await page.getByText(/^Available: [\d.]+ ETH$/).waitFor();
  expect(await page.getByRole('textbox', {name: 'Slow Period'}).inputValue()).toBe('240');
});

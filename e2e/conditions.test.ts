/*
 * Builds the entry and exit conditions of a new signal robot in the browser and compares them with
 * what reaches the create endpoint. Both tests open a new signal, add factors through the picker
 * and press Launch. Refusals are read on the page, while the recorded requests show that nothing
 * was sent meanwhile. The first test ends with a full expression, the second with a picker that
 * has recovered from a failed catalogue.
 */
import {addFactor, openNewSignal} from './conditionSteps';
import {testPhone} from './phone';

const phone = testPhone({build: 'dist/web-nimvespra'});

const created = () => phone.requests('v2/as/signal/robot/create');

/** Opens a sheet of the entry condition, and taps its rows. */
async function choose(opener: string | RegExp, ...entries: string[]) {
  const entry = phone.page.getByRole('group', {name: 'Open', exact: true});
  // Rows can carry buttons of the same name; last() takes the last in the document.
  await entry.getByRole('button', {name: opener, exact: true}).last().click();
  for (const text of entries) await phone.page.getByRole('dialog').getByText(text, {exact: true}).click();
  // A following call would otherwise find this dialog while it is still closing.
  await phone.page.getByRole('dialog').waitFor({state: 'detached'});
}

test('conditions are put together from the picker; what is empty or out of range is named and not sent', async () => {
  const page = await openNewSignal(phone);
  await addFactor(phone, 'Open', 'Three Black Crows', 'Pattern signals');
  await page.getByText(/three falling candlesticks/).waitFor();
  await addFactor(phone, 'Open', 'DMA');
  await choose('AND', 'OR', 'Prior', 'Ok');
  // Cancel closes the sheet, yet both picks before it stay: they are the two halves of the square
  // bracket in the expression below.
  await choose('Equivalence: Auto', 'Not Equal Super Trend', 'Equal Short', 'Cancel');
  await choose(/^MA Type: /, 'EMA');

  await phone.press('Remove: Parabolic SAR');
  await phone.press('Launch');
  await page.getByText('Please add at least one close indicators.').waitFor();
  await addFactor(phone, 'Close', 'Fixed Price');
  await addFactor(phone, 'Close', 'Stop Loss');
  // 501 is one above the limit. Launch names this field first, and Trigger Price only after 40 has
  // been typed here.
  await phone.type('Slow Period', '501');
  await phone.press('Super Trend');
  await phone.press('Launch');
  await page.getByText("'Slow Period' must be between 1~500").waitFor();
  await phone.type('Slow Period', '40');
  await phone.press('Launch');
  await page.getByText(/^'Trigger Price' must be between 0~\d/).waitFor();
  // Three launches were refused up to here.
  expect(await created()).toEqual([]);

  // The comma is taken as a decimal mark: the body holds the number 1234.5.
  await phone.type('Trigger Price', '1234,5');
  await phone.press('Launch');
  await page.getByText('Launch completed').waitFor();
  const [trend, crows] = ['L_8_2_FALSE_0_0_SuperTrend', 'L_1013_2_FALSE_0_0_ThreeBlackCrows'];
  const [dma, price] = ['L_1_2_FALSE_0_0_DMA', 'L_35_2_FALSE_0_0_Price'];
  expect((await created())[0].body).toMatchObject({
    enterExpr: `open(${trend}) != "" && ( open(${crows}) != "" || [ open(${dma}) != open(${trend}) && open(${dma}) == "Short" ] )`,
    enterParams: {[dma]: {type: 'EMA', slowLength: 40, fastest: 2}},
    exitExpr: `close(${price}) != "" || close(L_5_2_FALSE_0_0_StopLoss) != ""`,
    exitParams: {[price]: {price: 1234.5}},
  });
});

test('without the catalogue nothing is sent, and the picker offers another try', async () => {
  // This has to come before the form opens, so that its first load of the catalogue fails already.
  await phone.disturb({path: 'v2/as/auth/factor/list', status: 500, delay: 1000});
  const page = await openNewSignal(phone);
  await page.getByText(/^Internet connection lost/).waitFor();
  await phone.press('Launch');
  await page.getByText(/^The parameters for Super Trend are still being loaded/).waitFor();
  expect(await created()).toEqual([]);

  await phone.press('Add: Open');
  await phone.button(/^Try again$/i).waitFor();
  // Calm comes before the retry, which would otherwise meet the same status 500.
  await phone.calm();
  await phone.press(/^Try again$/i);
  await phone.press('RSI');
  await page.getByRole('textbox', {name: 'RSI Period'}).waitFor();
});

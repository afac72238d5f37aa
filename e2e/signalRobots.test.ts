/*
 * Sets up, pauses and modifies a signal robot, and checks that a global strategy keeps what was
 * entered, both when it is saved and when another screen covers it. The tests fill the forms as a
 * person would and then compare the last request bodies with each other. A form that lost or
 * changed a setting on the way back to the screen would show up as a difference.
 */
import {choosePair, openLauncher} from './candleChart';
import {openRoute} from './openRoute';
import {testPhone} from './phone';

const phone = testPhone();

const lastBody = async (path: string) => (await phone.requests(path)).at(-1)?.body;
const condition = (name: 'Open' | 'Close') => phone.page.getByRole('group', {name, exact: true});

test('a person sets up a signal robot, watches it, pauses it and modifies it', async () => {
  const page = await phone.openSignedIn('idle@korvane.test');
  await openLauncher(phone, 'BTC');
  // Sends the click straight to the button, without the checks and scrolling of an ordinary press.
  await phone.button('Futures CTA').dispatchEvent('click');
  await choosePair(phone, 'ETH');
  await page.getByText(/^Available: [\d.]+ ETH$/).waitFor();
  await phone.loaded();
  await phone.type('Initial Positions', '0,1');
  await phone.press(/^Timeframe/);
  await phone.press('1 hour');
  await phone.loaded();
  await condition('Open').getByRole('button', {name: /^Add/}).click();
  await page.getByText('RSI', {exact: true}).click();
  await phone.press(/^Open Direction/);
  await page.getByText('Not Equal RSI').click();
  await phone.press('Cancel');
  // All that has followed the timeframe lay under lists and sheets so far.
  await phone.read();
  await phone.press('Launch');
  await phone.press('Continue');
  await page.getByText('Launch completed').waitFor();
  const created = await lastBody('v2/as/signal/robot/create');
  // "Not Equal RSI" was chosen as direction, so the RSI name gets a `!` in `openSide`, while both
  // names stand without one in `enterExpr`.
  const [TREND, RSI] = ['L_8_2_FALSE_0_0_SuperTrend', 'L_16_2_FALSE_0_0_RSI'];
  expect(created).toMatchObject({
    ...{kind: 219, period: '1h', qty: 0.1, leverage: 5, openSide: [TREND, `!${RSI}`]},
    assets: [{exName: 'bnf', symbol: 'ETHUSDT'}],
    enterExpr: `open(${TREND}) != "" && open(${RSI}) != ""`,
  });

  await phone.tab('Trades').click();
  await phone.tab(/^Robot\(/).click();
  await page.getByRole('link', {name: /Futures CTA.*ETH/}).click();
  await phone.press('Pause');
  await phone.button('Resume').waitFor();
  await phone.read();
  await phone.press('Resume');
  await phone.button('Pause').waitFor();
  await phone.press('Modify');
  await page.getByRole('heading', {name: 'Modify Futures CTA (ETH)'}).waitFor();
  await phone.loaded();
  await page.getByRole('radio', {name: 'Single'}).click();
  await phone.press('Update');
  await page.getByText('Modify completed').waitFor();
  // The id exists only in the second request and is taken out. Whatever else was sent at creation
  // must come back the same, apart from `state` and the `exitParams`, which need only be there.
  const {id: _id, ...modified} = await lastBody('v2/as/signal/robot/modify');
  expect(modified).toEqual({...created, state: 2, exitParams: expect.anything()});
  // Other texts on the page may say "Single" too, so the last one is waited for.
  await page.getByText('Single').last().waitFor();
});

test('a global strategy is found as it was saved', async () => {
  const page = await phone.openSignedIn('idle@korvane.test');
  await phone.tab('Trades').click();
  await phone.press('Global Strategy');
  await phone.tab('Contrarian Direction').click();
  await phone.press(/^Position Control Modes/);
  await phone.press('Position ×N');
  await phone.type('Set Position', '2.5');
  await phone.press(/^Add/);
  await page.getByText('Keltner').click();
  await phone.type('Keltner Period', '33');
  await phone.press('Save');
  await page.getByText('Save completed').waitFor();
  await phone.press('Back');

  await phone.press('Global Strategy');
  await phone.tab('Contrarian Direction').click();
  // The saved indicator must be on the form before "Save" is pressed, or the second request would
  // be sent without it.
  await page.getByRole('textbox', {name: 'Keltner Period'}).waitFor();
  // Waiting for the answer makes sure that the second request is in the list when it is read
  // below.
  await Promise.all([page.waitForResponse(/setup_global_strategy/), phone.press('Save')]);
  const [first, second] = (await phone.requests('v2/nas/signal/setup_global_strategy')).map(({body}) => body);
  expect(first).toMatchObject({type_action: 'opposite', action: 'multiplier', action_value: 2.5});
  // Nothing was touched since the first save, so equal bodies prove that the form was filled with
  // all that had been stored.
  expect(second).toEqual(first);
});

test('what was changed on one of several tabs is still there after another screen has covered them', async () => {
  await phone.openSignedIn('idle@korvane.test');
  await openRoute(phone.page, 'GlobalStrategyPage', {info: {kind: 219, name: 'CTA'}});
  await phone.press(/^Position Control Modes: /);
  await phone.press('Pause After Close');
  // The button's new label shows that the choice has been taken over. It is not saved, so from
  // here on it lives in the open form alone.
  await phone.button('Position Control Modes: Pause After Close').waitFor();
  await phone.tab('Contrarian Direction').click();
  await phone.press('Tutorial');
  await phone.press('Back');
  await phone.tab('Trend Direction').click();
  await phone.button('Position Control Modes: Pause After Close').waitFor();
});

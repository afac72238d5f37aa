/*
 * Leaves launch forms open while money, prices or hours change behind them, and checks that
 * nothing out of date is launched. Deposits and the clock are changed at the service, past the
 * app, which has to notice by itself. The forms are tried both with a return from the background
 * and with the page in sight throughout.
 */
import {openLauncher} from './candleChart';
import {testPhone} from './phone';

const phone = testPhone();
const {press, type} = phone;

const mail = 'idle@korvane.test';
const see = (text: string | RegExp) => phone.page.getByText(text).filter({visible: true}).last().waitFor();
/**
 * A negative amount takes money away: 2000 less 1700 leaves the 300 that the form has to show.
 */
const bring = (spot: number) => phone.control('POST', 'deposit', {mail, spot});

test('a form that was open for hours counts the money of now, and launches at today’s price', async () => {
  const page = await phone.openSignedIn(mail);
  await openLauncher(phone, 'DOT');
  await phone.button('Spot AI Grid').dispatchEvent('click');
  await see(/^Available:\s?\$2,?000$/);
  await bring(-1700);
  await press('Launch');
  await see(/currently available USDT is 300 USDT/);
  await press('Got it');
  await see(/^Available:\s?\$300$/);
  await bring(1700);

  await press('Advanced');
  await press(/^Take Profit: /);
  await page.getByRole('dialog').getByRole('slider').press('ArrowUp');
  await press('Ok');
  // Fits the evening's price, but lies below the 4.64 of the morning, so the first launch is
  // refused and 6 is needed.
  await type('Take Profit', '4.6');
  await phone.advance(12 * 3600);
  await phone.setHidden(true);
  await phone.setHidden(false);
  await see('$4.64');
  await press('Launch');
  await see(/Take Profit price setting should be greater than 4.6/);
  await type('Take Profit', '6');
  await press('Launch');
  await see('Launch completed');
  const [{body}] = await phone.requests('v1/createRobotBatch');
  expect(body).toMatchObject({gainPrice2: 6});
});

test('a form that lies in sight all night has the prices of the morning', async () => {
  const page = await phone.openSignedIn(mail);
  await openLauncher(phone, 'DOT');
  await phone.button('Spot AI Grid').dispatchEvent('click');
  await see(/^\$4\.[34]/);
  await phone.advance(12 * 3600);
  // Moves the page's own clock by the same 12 hours as the service's. No visibility event is sent
  // here, so the form has to renew its price while in sight. The braces keep the helper constant
  // out of the page's globals.
  await page.evaluate('{const evening = Date.now; Date.now = () => evening() + 12 * 3600_000}');
  await see('$4.64');
});

test.each([
  ['Futures AI Grid', 'v1/createRobotBatch'],
  ['Futures CTA', 'v2/as/signal/robot/create'],
])('agreeing to the notice of a %s a night later launches nothing old', async (strategy, path) => {
  await phone.openSignedIn(mail);
  await openLauncher(phone, 'DOT');
  await phone.button(strategy).dispatchEvent('click');
  await see(/^Max Positions:/);
  await phone.loaded();
  // The parameters of a robot's indicators come half a second after its amount.
  await phone.read();
  await press('Launch');
  await phone.button('Continue').waitFor();
  await phone.setHidden(true);
  await phone.advance(48 * 3600);
  await phone.setHidden(false);
  // Continue isn't among the names for which press takes reading time by itself, so it is taken
  // here.
  await phone.read();
  await press('Continue');
  await see(/have followed your change/);
  // Continue by itself sent nothing; it takes a second Launch, on the renewed figures, to start
  // the bot.
  expect(await phone.requests(path)).toEqual([]);
  await press('Launch');
  await see('Launch completed');
});

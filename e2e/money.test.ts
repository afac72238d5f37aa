/*
 * Loses or delays answers to requests that the service has already carried out, and checks that no
 * bot or payment is doubled or forgotten. An interception works for one request and has to be set
 * before the tap that sends it. What the service recorded is compared at the end with what the app
 * showed.
 */
import {accountSteps} from './accountSteps';
import {testPhone} from './phone';

const phone = testPhone();
const {press, tab} = phone;
const {see, openMenu, sendPassword, answerOffer} = accountSteps(phone);

const bodies = async (path: string) => (await phone.requests(path)).map(({body}) => body);

/** The service carries out the next request of the path; its answer goes as `deliver` says. */
const intercept = (path: string, deliver: () => Promise<boolean>) =>
  phone.page.route(
    `**/${path}`,
    async (route) => {
      // The service acts here, before the fate of its answer is decided. Aborting first would test
      // a request that never arrived.
      const response = await route.fetch();
      await ((await deliver()) ? route.fulfill({response}) : route.abort());
    },
    {times: 1},
  );

async function openForm(strategy: string) {
  await phone.openSignedIn();
  await tab('Trades').click();
  await tab('Strategy').click();
  await press(strategy);
  await see('7 cryptos selected');
  await press('Launch');
  await phone.page.getByRole('dialog').waitFor({state: 'hidden'});
}

test('grids whose run loses an answer go on at a second tap, and no coin gets two', async () => {
  await openForm('Spot Classic Grid');
  await see('All robots together: $2800');
  await intercept('v1/createRobot', async () => false);
  await press('Launch');
  await see(/may have started/);
  await press('Got it');
  // Seven grids of $400 make $2800. The one whose answer was lost counts as begun, which leaves
  // six, or $2400.
  await see('All robots together: $2400');
  await press('Launch');
  await tab('Robot(11)').waitFor();
  const launches = await bodies('v1/createRobot');
  expect(new Set(launches.map(({symbols}) => symbols.join())).size).toBe(7);
  // Seven different coins above and seven sound requests here: a coin launched twice would make
  // this eight.
  expect(launches.filter(({low, high, qty}) => low > 0 && high > low && qty > 0)).toHaveLength(7);
});

test('a stop whose answer is lost ends on the list, without the bot', async () => {
  const page = await phone.openSignedIn();
  await tab('Trades').click();
  await page.getByRole('link', {name: /Classic Grid/}).click();
  await intercept('v2/t/a/robot/withdraw/stop', async () => false);
  await press('Stop');
  await page.getByRole('dialog').getByRole('button').last().click();
  await see(/may have been carried out/);
  // One refusal of the list must not leave the page as it was.
  await phone.disturb({path: 'v2/t/a/robot/list', code: 10001, times: 1});
  await press('Got it');
  await see('This robot has stopped.');
  await tab('Robot(3)').waitFor();
});

test('a payment that is answered after a change of account resumes nothing', async () => {
  const page = await phone.openSignedIn('follower@korvane.test');
  await tab('Trades').click();
  await page.getByRole('link', {name: /Spot AI Grid.*Pause/s}).click();
  // Does nothing until the payment is intercepted, and then becomes the switch that lets the held
  // answer go.
  let release = (_isDelivered: boolean) => {};
  // The page has a mask already while it asks for the amount of now, and whoever leaves then pays nothing.
  const isPaid = new Promise<void>((paid) => {
    void intercept('v1/follow/pay', () => {
      paid();
      return new Promise((resolve) => (release = resolve));
    });
  });
  await press('Resume');
  await press('Pay');
  await isPaid;
  await page.keyboard.press('Escape');
  await tab('Home').click();
  await openMenu();
  await press('Switch account');
  await press('Add account');
  await sendPassword('idle@korvane.test');
  await answerOffer();
  // The answer reaches the page only now, when another account is signed in.
  release(true);
  await press('Back');
  await tab('Trades').click();
  await tab('Strategy').click();
  expect([(await bodies('v1/follow/pay')).length, await bodies('v2/t/a/robot/pause')]).toEqual([1, []]);
});

/*
 * Walks through the start screen as a visitor and as someone signed in: the guide in its frame,
 * the way from a price to a launcher, scrolling and pulling, and answers that fail or come late.
 * The helpers row, priceOf and heading read phone.page at each call, so they follow the page that
 * the running test has opened. Trouble from the service is set with phone.disturb before the step
 * that sends the request, or the real answer would win.
 */
import {fingerOn} from './finger';
import {testPhone} from './phone';

const phone = testPhone();

const PRICES = 'v2/nas/auth/market/prices';
const row = (coin: string) => phone.page.getByText(`${coin} USDT`, {exact: true}).locator('visible=true');
/**
 * The price is a button of its own beside the one with the coin's name, so the path climbs to that
 * button and takes the buttons after it.
 */
const priceOf = (coin: string) => row(coin).locator('xpath=ancestor::button/following-sibling::button');
const heading = (name: string) => phone.page.getByRole('heading', {name, exact: true}).locator('visible=true');

test("a guide that leads from another site to the app's origin reaches neither the app nor what it stores", async () => {
  // Both names lead to the same machine, but to the browser they are two origins.
  const frequently = `${phone.address.replace('localhost', '127.0.0.1')}/docs/en/start`;
  const page = await phone.open({
    // The service's own answer is fetched and passed on with docUrlEn replaced, so the app still
    // gets the rest of its configuration.
    prepare: (blank) =>
      blank.route('**/common/cfg', async (route) =>
        route.fulfill({json: {...(await (await route.fetch()).json()), docUrlEn: {frequently}}}),
      ),
  });
  await phone.press('More');
  await phone.press('FAQ');
  const frame = page.frameLocator('iframe');
  // From here the frame shows an address of the app's own origin. The refusals below therefore
  // can't come from a foreign address: the frame itself has to be held apart.
  await frame.locator('h1').evaluate((_, own) => location.replace(own), `${phone.address}/docs/en/faq`);
  const guide = frame.getByText('Frequently asked questions');
  await expect(guide.evaluate(() => parent.document.title)).rejects.toThrow('SecurityError');
  await expect(guide.evaluate(() => void indexedDB.open('any'))).rejects.toThrow('SecurityError');
});

test('each tap of a newcomer leads on, and a price row to a bot for its coin', async () => {
  const page = await phone.open();
  await page.getByRole('button', {name: '2.API Binding', disabled: true}).waitFor();

  await phone.press('More');
  await phone.press('FAQ');
  await page.frameLocator('iframe').getByText('Frequently asked questions').waitFor();
  await page.keyboard.press('Escape');
  await phone.press('Security');
  await page.getByText('Sign in/Sign up').waitFor();
  await phone.press('Cancel');
  await page.getByRole('dialog').waitFor({state: 'hidden'});
  await phone.press('Back');

  await priceOf('SOL').click();
  await page.getByRole('dialog').getByRole('button', {name: 'Sign in', exact: true}).click();
  // The next steps look for dialogs and buttons by name, so this one has to be gone first.
  await page.getByRole('dialog').waitFor({state: 'hidden'});
  await phone.signIn();
  await phone.button('Team').waitFor();
  // isVisible answers at once instead of waiting. The wait for "Team" makes sure that the
  // signed-in screen is there before it is asked.
  expect(await phone.button('1.Sign in').isVisible()).toBe(false);

  await priceOf('SOL').click();
  const launcher = page.getByRole('dialog', {name: 'Start robot(SOLUSDT)'});
  await launcher.getByRole('button', {name: 'Spot AI Grid', exact: true}).click();
  await heading('Spot AI Grid').waitFor();
  await page.getByText('SOL/USDT').first().waitFor();
  await launcher.waitFor({state: 'hidden'});
});

test('header, tabs and list scroll as one and can be pulled, by finger and by wheel', async () => {
  const page = await phone.open();
  const finger = await fingerOn(page);
  // Only a pull asks for the notices again.
  const pulled = () => page.waitForResponse(/common\/notice/);
  /** Waits until the header's top lies between the two. */
  const headerTop = (from: number, to: number) =>
    page.waitForFunction(
      (range) => {
        const {top} = document.querySelector('[aria-label="Search"]')!.getBoundingClientRect();
        return top > range.from && top < range.to;
      },
      {from, to},
    );
  await row('BTC').waitFor();
  await page.getByText('Planned maintenance on Sunday').waitFor({state: 'attached'});

  // The wait for the answer is set up before the finger moves, since a quick answer could
  // otherwise pass unnoticed.
  await Promise.all([pulled(), finger.drag([200, 500], [200, 760])]);
  await phone.loaded();
  // The wheel turns what lies under the mouse, so the mouse has to be over the list.
  await page.mouse.move(200, 600);
  await Promise.all([pulled(), page.mouse.wheel(0, -500)]);

  await finger.drag([350, 600], [30, 600]);
  await page.getByRole('tab', {name: 'Crypto', selected: true}).waitFor();
  await row('XRP').waitFor();

  // Far down the rows are drawn as they come, and the tabs stay.
  await page.mouse.wheel(0, 9000);
  // The header starts near the top of the window, so a wheel of 9000 takes it to about -9000. The
  // bound leaves some slack.
  await headerTop(-Infinity, -8900);
  await finger.drag([200, 760], [200, 160]);
  // Another 600 by finger lead from about -9000 to about -9600. The bound of -9300 lies between
  // the two, so it isn't passed without the drag.
  await headerTop(-Infinity, -9300);
  // A row with a percentage has to lie at this point; a gap that is still undrawn has no such
  // button.
  await page.waitForFunction(() => document.elementFromPoint(330, 400)?.closest('button')?.textContent?.includes('%'));
  expect((await phone.tab('Crypto').boundingBox())!.y).toBeGreaterThanOrEqual(0);
  await phone.tab('Favor').click();
  // The other tab must not keep the depth of more than 9000 that was reached in the last one.
  await headerTop(-400, Infinity);
  await row('DOT').first().waitFor();
});

test('first prices that fail can be asked for again, and those slower than the poll still arrive', async () => {
  await phone.disturb({path: PRICES, status: 500});
  const page = await phone.open();
  await page.getByText('Data Load Failed').waitFor();
  await phone.button('Try again').waitFor();

  // The delay takes the place of the error on the same path. If a new poll dropped the request
  // still under way, prices this slow would never show.
  await phone.disturb({path: PRICES, delay: 6000});
  await phone.press('Try again');
  await row('BTC').waitFor();
  await page.getByText('Data Load Failed').waitFor({state: 'hidden'});
});

test('after a change of language the strip shows that language’s notices', async () => {
  const page = await phone.open();
  // The first language's notices have to be there already, so that the change is seen to replace
  // them.
  await page.getByText('Planned maintenance on Sunday').waitFor({state: 'attached'});
  await phone.press('More');
  await phone.press('Settings');
  await phone.press('Language');
  const data = [{id: 9, time: 1, title: '周日维护', content: ''}];
  await phone.disturb({path: 'v2/nas/auth/common/notice', body: JSON.stringify({code: 0, data})});
  await page.getByText('中文(新加坡)').click();
  await page.getByText('周日维护').first().waitFor();
});

test('the launcher loads the symbols that the start missed, and tells when it can’t', async () => {
  await phone.disturb({path: 'v2/as/auth/account/symbols', status: 500});
  const page = await phone.openSignedIn();
  await priceOf('BTC').click();
  const launcher = page.getByRole('dialog', {name: 'Start robot(BTCUSDT)'});
  await launcher.getByText("The list of coins couldn't be loaded").waitFor();

  // The launcher stays open while the service recovers, so "Try again" has to fetch the symbols
  // without a reload.
  await phone.calm();
  await phone.press('Try again');
  await launcher.getByRole('button', {name: 'Spot AI Grid', exact: true}).waitFor();
});

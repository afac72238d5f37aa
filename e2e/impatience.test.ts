/*
 * Taps and presses at the worst moments: twice in a row, on a slowed processor, while a page
 * appears, or as the session ends. Where the moment matters, the events are sent from inside the
 * page, because a round trip between test and browser would come too late. Whether a stray tap
 * launched a bot is read from the requests that phone has collected, which also shows launches
 * that leave no trace on the screen. The last test covers the start page after a reload.
 */
import {setTimeout} from 'node:timers/promises';

import type {Locator} from 'playwright-core';

import {fingerOn} from './finger';
import {testPhone} from './phone';

const phone = testPhone();
const {button, press, tab} = phone;

/** The second tap follows as soon as `next` lies where the first one fell: the worst moment, on any machine. */
async function doubleTap(control: Locator, next: string): Promise<void> {
  const {page} = phone;
  // A trial click waits until the control can be clicked, but doesn't press it. The box measured
  // next is then that of a control at rest.
  await control.click({trial: true});
  const {x, y, width, height} = (await control.boundingBox())!;
  // The spot lies right of the middle: a control at x 20 that is 200 wide is tapped at 170.
  const spot = {x: x + width * 0.75, y: y + height / 2};
  await page.evaluate(
    ({spot: {x: clientX, y: clientY}, next: text}) =>
      new Promise<void>((resolve) => {
        // The element is looked up anew at each tap, so the second one hits whatever lies there by
        // then. With a detail of 1, both count as single clicks, and the page can't tell the
        // second by its click count.
        const tap = () =>
          document
            .elementFromPoint(clientX, clientY)!
            .dispatchEvent(new MouseEvent('click', {bubbles: true, clientX, clientY, detail: 1}));
        const watcher = new MutationObserver(() => {
          // innerText leaves out what isn't rendered, so words in a hidden part don't set off the
          // second tap.
          if (!document.body.innerText.includes(text)) return;
          // The watcher stops before it taps, or the changes that follow the tap would call it
          // again.
          watcher.disconnect();
          tap();
          resolve();
        });
        // Watching starts before the first tap, so that a change made at once isn't missed.
        watcher.observe(document.body, {childList: true, subtree: true});
        tap();
      }),
    {spot, next},
  );
}

test('a double tap on the coins’ "Launch" opens the form, and doesn’t press the "Launch" that appears there', async () => {
  const page = await phone.openSignedIn('idle@korvane.test');
  await tab('Trades').click();
  const openCoins = async () => {
    await press('Spot AI Grid');
    await page.getByText('7 cryptos selected').waitFor();
  };
  // Once the form's code is loaded, it appears at once.
  await openCoins();
  await press('Launch');
  await page.getByText('Grid Count').waitFor();
  await press('Back');

  await openCoins();
  await doubleTap(button('Launch'), 'Grid Count');
  // Two quick clicks are meant here, and both have to count.
  await button('Grid Count +1').dblclick();
  await press('Launch');
  await page.getByText('Launch completed').waitFor();
  // A list of one entry shows that the double tap above launched nothing of its own.
  expect((await phone.requests('v1/createRobotBatch')).map(({body}) => body.orderCount)).toEqual([22]);

  await tab('Home').click();
  await button('Referral').waitFor();
  expect(await button('3.Start Robot').count()).toBe(0);
});

test('on a slow phone, a second tap launches nothing that nobody has read', async () => {
  const page = await phone.openSignedIn('idle@korvane.test');
  await tab('Trades').click();
  await press('Spot AI DCA');
  await page.getByText('7 cryptos selected').waitFor();
  await phone.read();
  // Measured while the panel is still open, so the taps keep falling on this spot whatever appears
  // there.
  const {x, y, width, height} = (await button('Launch').boundingBox())!;
  const [finger, session] = await Promise.all([fingerOn(page), page.context().newCDPSession(page)]);
  await session.send('Emulation.setCPUThrottlingRate', {rate: 6});
  // The form opens with all its figures, and its "Launch" lies beneath the panel's. Whoever sees no change taps on.
  let isOpen = false;
  // The wait begins before the first tap, and its end sets the flag that stops the loop.
  const opening = page.getByText('Max Orders').waitFor();
  void opening.then(() => (isOpen = true));
  for (let taps = 0; !isOpen; taps++) {
    // The taps take turns between the middle and three quarters of the width, four a second.
    // Nothing waits for a tap to be handled, so the slow page doesn't slow the finger.
    finger.tap([x + width * (taps % 2 ? 0.75 : 0.5), y + height / 2]);
    await setTimeout(250);
  }
  await opening;
  await session.send('Emulation.setCPUThrottlingRate', {rate: 1});
  await phone.loaded();
  expect(await phone.requests('v1/createRobotBatch')).toEqual([]);
  // The same button has to work once the form has settled; ignoring it for good would pass the
  // check above.
  await press('Launch');
  await page.getByText('Launch completed').waitFor();
});

test('a finger that taps twice as a page appears presses nothing there', async () => {
  const page = await phone.openSignedIn();
  await tab('Trades').click();
  // Started without being awaited, because the script must already be looking for "Stop" when the
  // click below opens the page.
  const twice = page.evaluate(`(async () => {
    const frame = () => new Promise(requestAnimationFrame);
    const find = () => [...document.querySelectorAll('[role=button]')].find(({textContent}) => textContent === 'Stop');
    while (!find()) await frame();
    // By now the page has been drawn.
    for (let frames = 0; frames < 4; frames++) await frame();
    for (const detail of [1, 2]) {
      find().dispatchEvent(new PointerEvent('pointerdown', {bubbles: true, pointerType: 'touch'}));
      find().dispatchEvent(new MouseEvent('click', {bubbles: true, detail}));
    }
  })()`);
  await page.getByRole('link', {name: /BTC/}).click();
  await twice;
  await phone.read();
  expect(await page.getByRole('dialog').count()).toBe(0);
});

test('a screen reader presses what a touch has brought, also where the browser tells of no pointer', async () => {
  const page = await phone.openSignedIn('idle@korvane.test');
  await tab('Trades').tap();
  await button('Spot AI DCA').waitFor();
  await phone.read();
  // A click with no pointerdown before it and an empty pointer type, although the tab before was
  // opened by touch.
  const click = (row: Element) => row.dispatchEvent(new PointerEvent('click', {bubbles: true, detail: 1}));
  await button('Spot AI DCA').evaluate(click);
  await page.getByText('7 cryptos selected').waitFor();
});

test('a session that ends beneath a question takes the question away, and says why', async () => {
  const page = await phone.openSignedIn();
  await tab('Trades').click();
  await page.getByRole('link', {name: /BTC/}).click();
  await press('Stop');
  await page.getByRole('dialog').waitFor();
  await phone.control('POST', 'expire', {mail: 'demo@korvane.test'});
  await page.getByText('has expired. Please sign in again.').waitFor();
  await page.getByRole('dialog').waitFor({state: 'detached'});
});

test('with "Trades" as the start page, a reload opens on the running bots', async () => {
  const page = await phone.openSignedIn();
  await press('Personal info');
  await press('Settings');
  await press('Start page');
  await page.getByRole('dialog').getByText('Trades').click();
  await page.getByRole('dialog').waitFor({state: 'detached'});
  // The account's answer comes a second late after the reload, so the start page has to open
  // correctly in spite of it.
  await phone.disturb({path: 'v2/as/auth/account/user', delay: 1000});
  await page.reload();
  await page.getByRole('tab', {name: 'Robot(4)', selected: true}).waitFor();
  await page.getByRole('link', {name: /BTC/}).waitFor();
});

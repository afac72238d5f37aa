/*
 * Plays gestures on the running app and checks what the screen does afterwards. The first group
 * runs twice, by mouse and by touch events, through `DRAGS`, whose two entries take the same start
 * and end points; the second group uses the finger alone, for scrolling and for swipes between
 * tabs. Start points come from `middleOf`, which waits for an element to stand still. All tests
 * share one `phone`, and each opens its page before any gesture, since `DRAGS` acts on the page
 * that the phone holds at that moment.
 */
import type {Locator} from 'playwright-core';

import {botRoad} from './botRoad';
import {inChart, until, watchPainting} from './candleChart';
import {fingerOn} from './finger';
import {testPhone} from './phone';

const phone = testPhone();

type Point = [x: number, y: number];

const DRAGS = {
  async mouse(from: Point, to: Point) {
    const {mouse} = phone.page;
    await mouse.move(...from);
    await mouse.down();
    // Intermediate moves let the page follow a drag; without steps the pointer would arrive in one
    // jump.
    await mouse.move(...to, {steps: 8});
    await mouse.up();
  },
  finger: async (from: Point, to: Point) => (await fingerOn(phone.page)).drag(from, to),
};

/** The middle of an element once it has stopped moving. */
async function middleOf(element: Locator): Promise<Point> {
  // A trial click runs Playwright's checks, among them that the element is visible and has stopped
  // moving, but presses nothing. Without it the box could be read in mid-animation, and the
  // gesture would start in the wrong place.
  await element.click({trial: true});
  const {x, y, width, height} = (await element.boundingBox())!;
  return [x + width / 2, y + height / 2];
}

describe.each(['mouse', 'finger'] as const)('by %s', (hand) => {
  test('a swipe turns the banners without opening one, and a tap opens it', async () => {
    const page = await phone.open({reducedMotion: 'reduce'});
    await phone.tab('Trades').waitFor();
    // Only the swipe may turn them.
    await page.evaluate(
      '{const every = setInterval; setInterval = (run, time) => time === 3000 ? 0 : every(run, time)}',
    );
    // Has to follow the patch above, which only catches intervals started after it: one of 3000 ms
    // is dropped, any other period runs as usual.
    await phone.tab('Trades').click();
    const [x, y] = await middleOf(phone.button('Tutorials'));
    await DRAGS[hand]([x, y], [x - 170, y]);
    await phone.press('FAQ');
    await page.getByRole('heading', {name: 'FAQ', exact: true}).waitFor();
  });

  test('a key’s row uncovers its delete button by a swipe, and a press covers it again', async () => {
    const page = await phone.openSignedIn('idle@korvane.test');
    await phone.press('Personal info');
    await phone.press(/^Bind API/);
    const row = phone.button(/^Binance.*Update$/);
    const [x, y] = await middleOf(row);
    // The closed position is taken before the swipe, because both waits below are measured from
    // it.
    const [element, closed] = [(await row.elementHandle())!, (await row.boundingBox())!.x];
    const restsAt = (left: number) =>
      page.waitForFunction((at) => at.element.getBoundingClientRect().x === at.left, {element, left});
    await DRAGS[hand]([x, y], [x - 120, y]);
    // The pointer travels 120 px, but the row has to come to rest exactly 60 px from its closed
    // place: closed at 16, it stops at -44.
    await restsAt(closed - 60);
    // Proves that the button is uncovered and can be pressed, without deleting the key.
    await phone.button('Delete').click({trial: true});
    // A tap so soon after a flick would only end that.
    await page.mouse.click(x, y);
    await restsAt(closed);
    // The press on the open row may only close it, and not open anything.
    expect(await page.getByRole('dialog').count()).toBe(0);
  });

  test('a bottom sheet closes by a pull', async () => {
    const page = await phone.openSignedIn();
    await page
      .getByText(/^[+-]\d+\.\d+%$/)
      .first()
      .click();
    const sheet = page.getByRole('dialog');
    const [x, y] = await middleOf(sheet.getByRole('heading').first());
    await DRAGS[hand]([x, y], [x, y + 120]);
    await sheet.waitFor({state: 'detached'});
  });
});

describe('a finger', () => {
  /** An upright swipe, begun on the element, moves it with its page. */
  async function scrollsFrom(element: Locator) {
    const [x, y] = await middleOf(element);
    const top = async () => (await element.boundingBox())!.y;
    const before = await top();
    await DRAGS.finger([x, y], [x, y - 120]);
    // More than half of the finger's 120 px must show up as scrolling: from a top of 500, anything
    // under 440 will do.
    await until('the page scrolls', async () => (await top()) < before - 60);
  }

  test('scrolls past a back-test’s chart, and moves the chart sideways', async () => {
    const page = await phone.openSignedIn(undefined, {prepare: watchPainting});
    await botRoad(phone).openForm('Futures Supertrend');
    await phone.press('Backtest');
    await phone.button(/^Net Profit/).waitFor();
    const chart = page.locator('iframe').last();
    await until('the chart is drawn', () => inChart(page, 'painted.size > 5'));
    await scrollsFrom(chart);
    // Measured anew, since the scroll has just moved the chart.
    const [x, y] = await middleOf(chart);
    const labels = () => inChart<string[]>(page, '[...painted]');
    const first = await labels();
    await DRAGS.finger([x + 100, y], [x - 100, y]);
    // The labels must grow by at least three: 6 before the swipe call for 9 after it.
    await until('later orders are painted', async () => (await labels()).length > first.length + 2);
  });

  test('scrolls past the conditions of a signal robot', async () => {
    const page = await phone.openSignedIn('conditions@korvane.test');
    await phone.tab('Trades').click();
    await page.getByRole('link', {name: /Futures CTA.*SOL/}).click();
    await phone.press('Modify');
    await phone.loaded();
    const condition = page.getByRole('group', {name: 'Open', exact: true}).getByText('RSI').first();
    await scrollsFrom(condition);
    // The row has nothing to show on that side, and the browser would go back.
    const [x, y] = await middleOf(condition);
    // Starting at 100 px or further left gives each swipe at least 250 px to the right.
    for (let time = 0; time < 2; time++) await DRAGS.finger([Math.min(x, 100), y], [350, y]);
    // The form is still open if its button can be pressed; as a trial, this sends no update.
    await phone.button('Update').click({trial: true});
  });

  test('turns the tabs of a page, and never leaves the app', async () => {
    const page = await phone.openSignedIn();
    // The direction is that of the finger: `left` runs from 330 to 60 and brings the next tab,
    // `right` the one before.
    const swipe = async (to: 'left' | 'right', y: number) =>
      DRAGS.finger([to === 'left' ? 330 : 60, y], [to === 'left' ? 60 : 330, y]);
    const chosen = (name: string) => page.getByRole('tab', {name, exact: true, selected: true}).last().waitFor();
    // There is nothing to turn here, nor before the first tab.
    for (const y of [300, 700]) await swipe('right', y);
    await swipe('left', 700);
    await chosen('Crypto');
    await phone.tab('Assets').click();
    // Nothing lies before the first tab, so this swipe must change nothing for the next one to end
    // on Spot.
    await swipe('right', 500);
    await swipe('left', 500);
    await chosen('Spot');
    await swipe('right', 500);
    await chosen('Overview');
  });
});

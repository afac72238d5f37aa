/*
 * Measures how long the app takes to go from a tap in the chart's frame to a highlighted card in a
 * very long list. The service's real back-test reply is fetched and its orders are repeated up to
 * the wanted length before the app gets it. A listener in the frame notes the tap, a loop in the
 * page notes the card, and the figure is the difference.
 */
import {row} from '../row';

const ORDERS = 5000;
const HIGHLIGHT = 'rgb(41, 49, 62)';

/** Notes when the highlighted card can be seen. */
const WATCH = `(function look() {
  const cards = [...document.querySelectorAll('[role=article]')];
  if (cards.some((card) => getComputedStyle(card).backgroundColor === '${HIGHLIGHT}')) window.found = Date.now();
  else requestAnimationFrame(look);
})()`;

/** The way from the chart of a long back-test to one of its first orders, whose cards end the list. */
export default row({
  edition: 'nimvespra',
  rounds: 3,
  figures: {jump: {title: `from the chart to one of the first of ${ORDERS} orders`, unit: 'ms', aim: '500 ms'}},
  async measure(phone) {
    const page = await phone.open();
    await page.route('**/v2/as/signal/backtesting', async (route) => {
      const response = await route.fetch();
      const reply = await response.json();
      const {orders} = reply.simulate;
      // The orders repeat in turn: with 3 in the reply, place 4 gets `orders[1]`.
      reply.simulate.orders = Array.from({length: ORDERS}, (_, place) => orders[place % orders.length]);
      await route.fulfill({response, json: reply});
    });
    await phone.tab('Signals').click();
    await phone.press('Sign in/Sign up');
    await phone.signIn('trader@korvane.test');
    await phone.button(/^SOL /).click({position: {x: 250, y: 25}});
    await phone.press('Timeframe: 1h');
    await phone.press('1m');
    await phone.press('Backtest');
    await phone.press('90 days');
    const canvas = page.frameLocator('iframe').locator('canvas').first();
    await canvas.waitFor();
    await page.waitForTimeout(2000);
    await canvas.tap({position: {x: 9, y: 150}});
    const tip = page.frameLocator('iframe').locator('[data-event=ORDER_CLICK]');
    await tip.waitFor();
    const frame = page.frames()[1]!;
    // Frame and page each note `Date.now()`, since `performance.now()` counts from a different
    // start in each document. Both watchers must be in place before the tap.
    await frame.evaluate(`addEventListener('pointerup', () => (window.tapped = Date.now()), {capture: true})`);
    await page.evaluate(WATCH);
    await tip.tap();
    const found = await (await page.waitForFunction(() => (window as any).found)).jsonValue();
    return {jump: Number(found) - (await frame.evaluate<number>('window.tapped'))};
  },
});

import {chartOf, choosePair, openLauncher, watchPainting} from '../../candleChart';
import {metricsOf} from '../metrics';
import {row} from '../row';

const CHANGES = 20;
const COINS = ['ETH', 'SOL', 'XRP', 'BTC'];

/** Notes the tap, and when the app lets the frame be seen: its candles may be drawn before that. */
const WATCH = `
  addEventListener('click', () => (window.tapped = Date.now()), {capture: true, once: true});
  (function look() {
    if (document.querySelector('iframe')?.checkVisibility({opacityProperty: true})) window.shown = Date.now();
    else requestAnimationFrame(look);
  })();`;

/** How soon a chart shows its candles, and whether it gives back the memory of pairs that were left. */
export default row({
  figures: {
    first: {title: 'from the tap to the first candles', unit: 'ms', aim: '1000 ms'},
    before: {title: `memory after ${CHANGES} changes of pair`, unit: 'MB'},
    after: {title: `memory after ${CHANGES} more`, unit: 'MB', must: 'level'},
  },
  async measure(phone) {
    const page = await phone.openSignedIn(undefined, {prepare: watchPainting});
    await openLauncher(phone, 'BTC');
    await page.evaluate(WATCH);
    await phone.press('Candles');
    await chartOf(page).waitFor();
    const frame = page.frames()[1];
    const drawn = await (await frame.waitForFunction(() => (window as any).firstCandles)).jsonValue();
    const shown = await (await page.waitForFunction(() => (window as any).shown)).jsonValue();
    const first = Math.max(Number(drawn), Number(shown)) - (await page.evaluate<number>('window.tapped'));

    // The frame is counted with the app, unless the browser has given it a process of its own.
    const heaps = [await metricsOf(page), await metricsOf(page, frame).catch(() => undefined)];
    async function heapAfterChanges() {
      for (let change = 0; change < CHANGES; change++) {
        await choosePair(phone, COINS[change % COINS.length]);
        await chartOf(page).waitFor();
      }
      await frame.evaluate('painted.clear()');
      const sizes = await Promise.all(heaps.map((heap) => heap?.heapMegabytes() ?? 0));
      return sizes[0] + sizes[1];
    }
    return {first, before: await heapAfterChanges(), after: await heapAfterChanges()};
  },
});

/** What the charting page has painted, read off its canvases. */
import {setTimeout} from 'node:timers/promises';

import type {Page} from 'playwright-core';

import type {Phone} from './phone';

/** The colours of a rising candle, and of a study's first line and bars. */
export const PAINT = {rise: [49, 187, 136], line: [229, 160, 65], bars: [49, 187, 136, 102]};

/** Makes the page note the texts that it paints, and when it first paints a candle. For `prepare`. */
export const watchPainting = (page: Page) =>
  page.addInitScript(`if (window !== top) {
    window.painted = new Set();
    const {fillText} = CanvasRenderingContext2D.prototype;
    CanvasRenderingContext2D.prototype.fillText = function (text, ...place) {
      painted.add(text);
      // Only a chart with candles has a value of the volume.
      if (/\\d[KMB]?$/.test(text) && /^#(31bb88|f4485c)$/.test(this.fillStyle)) window.firstCandles ??= Date.now();
      fillText.call(this, text, ...place);
    };
  }`);

export const chartOf = (page: Page) => page.frameLocator('iframe').locator('#chart');

export const inChart = <Result>(page: Page, script: string) => page.frames()[1].evaluate<Result>(script);

/** The texts painted since the last call. */
export const paintedTexts = (page: Page) => inChart<string[]>(page, '[[...painted], painted.clear()][0]');

/** How many pixels of a colour the candles' pane or the study's pane below it has. */
export const pixelsOf = (page: Page, colour: number[], pane: 'candles' | 'study' = 'candles') =>
  inChart<number>(
    page,
    `[...document.querySelectorAll('canvas')].reduce((count, canvas) => {
      const {top, width, height} = canvas.getBoundingClientRect();
      // Of the two canvases of a pane the first has the drawing, the second the legend.
      if (width < 150 || !height || top < 1 !== ${pane === 'candles'} || canvas.previousElementSibling) return count;
      const {data} = canvas.getContext('2d').getImageData(0, 0, canvas.width, canvas.height);
      const colour = [${colour}];
      for (let at = 0; at < data.length; at += 4)
        count += colour.every((part, channel) => Math.abs(data[at + channel] - part) < 6);
      return count;
    }, 0)`,
  );

/** Whether the chart reaches down to the bottom of its page. */
export const isFilled = (page: Page) =>
  inChart<boolean>(
    page,
    `Math.max(...[...document.querySelectorAll('canvas')].map((canvas) => canvas.getBoundingClientRect().bottom)) ===
      innerHeight`,
  );

export async function until(what: string, holds: () => Promise<unknown>) {
  for (const end = Date.now() + 20000; !(await holds().catch(() => false)); await setTimeout(50))
    if (Date.now() > end) throw new Error(`Never: ${what}`);
}

export const painted = (page: Page) => until('candles', async () => (await pixelsOf(page, PAINT.rise)) > 300);

/** From Home, for someone who is signed in, up to the button that opens the coin's chart. */
export async function openLauncher(phone: Phone, coin: string): Promise<void> {
  const row = phone.page.getByText(`${coin} USDT`, {exact: true}).locator('visible=true');
  await row.locator('xpath=ancestor::button/following-sibling::button').click();
  await phone.button('Candles').waitFor();
}

export async function choosePair(phone: Phone, coin: string): Promise<void> {
  await phone.press(/^\w+\/USDT$/);
  const menu = phone.page.getByRole('dialog');
  await menu.getByText(`${coin}/USDT`, {exact: true}).locator('visible=true').first().click();
  await menu.waitFor({state: 'hidden'});
}

/*
 * Measures the app on small and on turned screens by comparing boxes and scroll positions inside
 * the real page. Each test opens a signed-in page through the shared phone, walks to a screen by
 * its tabs and checks edges in CSS pixels. The text helper looks at the page the phone holds when
 * it is called, so a page has to be opened first.
 */
import type {Locator} from 'playwright-core';

import {typeInto} from './keys';
import {testPhone} from './phone';

const phone = testPhone();
const viewport = {width: 320, height: 568};

const text = (words: string) => phone.page.getByText(words, {exact: true}).filter({visible: true}).first();

/** Whether a text has the room that it needs, and lies within the screen. */
const isWhole = (words: Locator) =>
  words.evaluate((element) => {
    // Two faults are told apart here: content wider than its box makes scrollWidth exceed
    // clientWidth, while a text that fits its own box can still be pushed past an edge of the
    // screen, which only the rectangle shows.
    const {left, right} = element.getBoundingClientRect();
    return element.scrollWidth <= element.clientWidth && left >= 0 && right <= window.innerWidth;
  });
const expectWhole = async (...texts: string[]) => {
  // The words are compared along with the result, so that a failure names the text that was cut.
  for (const words of texts) expect([words, await isWhole(text(words))]).toEqual([words, true]);
};

test('the smallest phone names each bot and coin, and keeps labels clear of their inputs', async () => {
  const page = await phone.openSignedIn(undefined, {viewport});
  await phone.tab('Trades').click();
  await phone.tab('Robot(4)').waitFor();
  await expectWhole('Spot AI Grid', 'LINK');
  const record = (await text('Record').boundingBox())!;
  const icon = (await phone.button('Profits').boundingBox())!;
  expect(record.x + record.width).toBeLessThanOrEqual(icon.x);

  await page.getByRole('link', {name: /Spot AI Grid/}).click();
  await phone.press('Modify');
  const input = page.getByRole('textbox', {name: 'Positions/Grid', exact: true});
  const field = (await input.locator('..').boundingBox())!;
  const label = (await phone.button('Positions/Grid').boundingBox())!;
  expect(label.x + label.width).toBeLessThanOrEqual(field.x);
  expect(await isWhole(phone.button(/^Layout:/).getByText(/Arith|Geo/))).toBe(true);
  // For an input, scrollWidth covers the typed value, so the same check tells whether all ten
  // digits can be read.
  await typeInto(input, '1072770000');
  expect(await isWhole(input)).toBe(true);
});

test('a control of the filter that takes the focus while it slides in shifts nothing', async () => {
  const page = await phone.openSignedIn(undefined, {viewport});
  await phone.tab('Trades').click();
  await phone.tab('Record').click();
  await page.getByRole('article').first().waitFor();
  // Not awaited yet: the promise resolves only once the dialog exists, and the press below opens
  // it. Awaiting here would hang.
  const shifts = page.evaluate(
    () =>
      new Promise<number[]>((resolve) => {
        new MutationObserver(() => {
          const control = document.querySelector<HTMLElement>('[role=dialog] button');
          if (!control) return;
          // Focus makes a browser scroll the ancestors until the control is in view. The observer
          // fires as soon as the dialog is added, while it may still be off to the side, so a box
          // that can scroll would jump.
          control.focus();
          resolve(
            [...document.querySelectorAll('div')].filter((box) => box.contains(control)).map((box) => box.scrollLeft),
          );
        }).observe(document.body, {childList: true, subtree: true});
      }),
  );
  await phone.press('Filter');
  // Zeros are dropped, so [0, 0, 0] passes as an empty list and [0, 320, 0] would fail with [320].
  expect((await shifts).filter(Boolean)).toEqual([]);
});

test('pages of a phone that lay on its side at the start fit the upright one', async () => {
  const page = await phone.openSignedIn('trader@korvane.test', {viewport: {width: 844, height: 390}});
  await page.setViewportSize({width: 390, height: 844});
  await phone.tab('Trades').click();
  await phone.press('Profits');
  const chart = (await page.locator('iframe').first().boundingBox())!;
  expect([chart.x >= 0, chart.x + chart.width <= 390]).toEqual([true, true]);
});

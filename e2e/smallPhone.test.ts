import type {Locator} from 'playwright-core';

import {testPhone} from './phone';

const phone = testPhone();
const viewport = {width: 320, height: 568};

const text = (words: string) => phone.page.getByText(words, {exact: true}).filter({visible: true}).first();

/** Whether a text has the room that it needs, and lies within the screen. */
const isWhole = (words: Locator) =>
  words.evaluate((element) => {
    const {left, right} = element.getBoundingClientRect();
    return element.scrollWidth <= element.clientWidth && left >= 0 && right <= window.innerWidth;
  });
const expectWhole = async (...texts: string[]) => {
  for (const words of texts) expect([words, await isWhole(text(words))]).toEqual([words, true]);
};

test('the smallest phone names each bot and coin, and keeps labels clear of their inputs', async () => {
  const page = await phone.openSignedIn(undefined, {viewport});
  await phone.tab('Trades').click();
  await phone.tab('Robot(4)').waitFor();
  await expectWhole('Spot AI Grid', 'LINK');

  await page.getByRole('link', {name: /Spot AI Grid/}).click();
  await phone.press('Modify');
  const input = page.getByRole('textbox', {name: 'Positions/Grid', exact: true});
  const field = (await input.locator('..').boundingBox())!;
  const label = (await phone.button('Positions/Grid').boundingBox())!;
  expect(label.x + label.width).toBeLessThanOrEqual(field.x);
});

import type {Locator} from 'playwright-core';

import {fingerOn} from './finger';
import {testPhone} from './phone';

const phone = testPhone();

type Point = [x: number, y: number];

const DRAGS = {
  async mouse(from: Point, to: Point) {
    const {mouse} = phone.page;
    await mouse.move(...from);
    await mouse.down();
    await mouse.move(...to, {steps: 8});
    await mouse.up();
  },
  finger: async (from: Point, to: Point) => (await fingerOn(phone.page)).drag(from, to),
};

/** The middle of an element once it has stopped moving. */
async function middleOf(element: Locator): Promise<Point> {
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
    await phone.tab('Trades').click();
    const [x, y] = await middleOf(phone.button('Tutorials'));
    await DRAGS[hand]([x, y], [x - 170, y]);
    await phone.press('FAQ');
    await page.getByRole('heading', {name: 'FAQ', exact: true}).waitFor();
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

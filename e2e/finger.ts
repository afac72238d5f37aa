import {setTimeout} from 'node:timers/promises';

import type {Page} from 'playwright-core';

type Point = [x: number, y: number];

const STEPS = 10;
/** A screen reports a finger about so often. A swipe is told by its speed. */
const STEP_TIME = 16;

/** A finger on the screen: unlike a mouse it scrolls, swipes and holds as on a phone. */
export async function fingerOn(page: Page) {
  const session = await page.context().newCDPSession(page);
  const touch = (type: 'touchStart' | 'touchMove' | 'touchEnd', ...points: Point[]) =>
    session.send('Input.dispatchTouchEvent', {type, touchPoints: points.map(([x, y]) => ({x, y}))});
  return {
    /** A short tap that waits for nothing, as people's do: a slow page hears of it later. */
    tap(point: Point) {
      void touch('touchStart', point);
      void setTimeout(60).then(() => touch('touchEnd'));
    },
    async drag([fromX, fromY]: Point, [toX, toY]: Point) {
      await touch('touchStart', [fromX, fromY]);
      for (let step = 1; step <= STEPS; step++) {
        await setTimeout(STEP_TIME);
        await touch('touchMove', [fromX + ((toX - fromX) * step) / STEPS, fromY + ((toY - fromY) * step) / STEPS]);
      }
      await touch('touchEnd');
    },
    /** Two fingers left and right of a point, which move from one distance to another. */
    async spread([x, y]: Point, from: number, to: number) {
      const both = (distance: number): Point[] => [
        [x - distance, y],
        [x + distance, y],
      ];
      await touch('touchStart', ...both(from));
      for (let step = 1; step <= STEPS; step++) await touch('touchMove', ...both(from + ((to - from) * step) / STEPS));
      await touch('touchEnd');
    },
    /** Stays down until `isEnough` has resolved. */
    async hold(point: Point, isEnough: () => Promise<unknown>) {
      await touch('touchStart', point);
      await isEnough();
      await touch('touchEnd');
    },
  };
}

import type {Page} from 'playwright-core';

import {metricsOf} from './metrics';
import {median} from './row';

const KEYSTROKES = 30;
/** The first ones run code that isn't compiled yet. */
const WARM_UP = 6;

export const keystrokeFigures = (where: string) => ({
  script: {title: `a keystroke in ${where}: script time`, unit: 'ms', must: '8 ms'} as const,
  task: {title: `a keystroke in ${where}: main thread`, unit: 'ms'} as const,
});

/** What a digit at the end of the focused input costs, and its removal: the median of many. */
export async function keystrokeTimes(page: Page) {
  const {times} = await metricsOf(page);
  const strokes: {script: number; task: number}[] = [];
  for (let stroke = 0; stroke < WARM_UP + KEYSTROKES; stroke++) {
    const before = await times();
    await page.keyboard.press(stroke % 2 === 0 ? '5' : 'Backspace');
    await page.waitForTimeout(150);
    const after = await times();
    if (stroke >= WARM_UP) strokes.push({script: after.script - before.script, task: after.task - before.task});
  }
  return {script: median(strokes.map(({script}) => script)), task: median(strokes.map(({task}) => task))};
}

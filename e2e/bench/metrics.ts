import type {Page} from 'playwright-core';

import {median} from './row';

/** The browser's own counts for a page. Times are in milliseconds, and add up from now on. */
export async function metricsOf(page: Page) {
  const session = await page.context().newCDPSession(page);
  await session.send('Performance.enable');
  async function read() {
    const {metrics} = await session.send('Performance.getMetrics');
    return Object.fromEntries(metrics.map(({name, value}) => [name, value]));
  }
  return {
    /** `task` is all work of the main thread: scripts, styles, layout and painting. */
    async times() {
      const {ScriptDuration, TaskDuration} = await read();
      return {script: ScriptDuration * 1000, task: TaskDuration * 1000};
    },
    async heapMegabytes() {
      await session.send('HeapProfiler.collectGarbage');
      return (await read()).JSHeapUsedSize / 2 ** 20;
    },
  };
}

const REFRESHES = 7;
/** By then an answer is drawn and its flashes are over. */
const SETTLED = 2000;

/** What the page spends from one answer of a poll to the next: the median of several. */
export async function refreshTimes(page: Page, polled: RegExp) {
  const {times} = await metricsOf(page);
  // The first refreshes run code that isn't compiled yet.
  await page.waitForResponse(polled);
  await page.waitForResponse(polled);
  const marks: {script: number; task: number}[] = [];
  while (marks.length <= REFRESHES) {
    await page.waitForResponse(polled);
    await page.waitForTimeout(SETTLED);
    marks.push(await times());
  }
  const spent = (kind: 'script' | 'task') => median(marks.slice(1).map((mark, at) => mark[kind] - marks[at][kind]));
  return {script: spent('script'), task: spent('task')};
}

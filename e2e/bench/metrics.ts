import type {Frame, Page} from 'playwright-core';

/** The browser's own counts for a page. Times are the main thread's own, in milliseconds, and add up from now on. */
export async function metricsOf(page: Page, frame?: Frame) {
  const session = await page.context().newCDPSession(frame ?? page);
  await session.send('Performance.enable', {timeDomain: 'threadTicks'});
  async function read() {
    const {metrics} = await session.send('Performance.getMetrics');
    return Object.fromEntries(metrics.map(({name, value}) => [name, value]));
  }
  return {
    /** `task` is all work of the main thread: scripts, styles, layout and painting. */
    async times() {
      const {Timestamp, ScriptDuration, TaskDuration} = await read();
      return {now: Timestamp * 1000, script: ScriptDuration * 1000, task: TaskDuration * 1000};
    },
    async heapMegabytes() {
      await session.send('HeapProfiler.collectGarbage');
      return (await read()).JSHeapUsedSize / 2 ** 20;
    },
  };
}

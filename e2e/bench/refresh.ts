import type {Page} from 'playwright-core';

import {metricsOf} from './metrics';
import {median, type Figure} from './row';

const REFRESHES = 7;
/** By then an answer is drawn and its flashes are over. */
const SETTLED = 2000;

/** A piece of work in the browser's trace, in microseconds: `ts` by the clock, `tts` and `tdur` by its thread's time. */
interface Work {
  name: string;
  pid: number;
  tid: number;
  ts: number;
  tts: number;
  tdur?: number;
}

/** Records the page's runs of scripts. Gives the function that ends it and tells them, in their order. */
async function traceScripts(page: Page): Promise<() => Promise<Work[]>> {
  const session = await page.context().newCDPSession(page);
  const trace: Work[] = [];
  session.on('Tracing.dataCollected', ({value}) => trace.push(...(value as unknown as Work[])));
  await session.send('Tracing.start', {traceConfig: {includedCategories: ['devtools.timeline', 'v8.execute']}});
  return async () => {
    await Promise.all([
      new Promise((resolve) => session.once('Tracing.tracingComplete', resolve)),
      session.send('Tracing.end'),
    ]);
    const main = trace.find(({name}) => name === 'XHRLoad')!;
    return trace
      .filter(({name, pid, tid}) => pid === main.pid && tid === main.tid && /^(FunctionCall|RunMicrotasks)$/.test(name))
      .sort((a, b) => a.tts - b.tts);
  };
}

/** In milliseconds. A run that lies inside another counts once. */
function timeOf(runs: Work[]): number {
  let [sum, counted] = [0, 0];
  for (const {tts, tdur = 0} of runs) {
    sum += Math.max(0, tts + tdur - Math.max(counted, tts));
    counted = Math.max(counted, tts + tdur);
  }
  return sum / 1000;
}

/**
 * The browser's count of script time leaves out what runs after an `await`, and so the reading of the answer:
 * `withAwaited` has all of it.
 */
export const refreshFigures = (of: string, wanted: Pick<Figure, 'must' | 'aim'>) =>
  ({
    script: {title: `a refresh of ${of}: script time`, unit: 'ms', ...wanted},
    withAwaited: {title: `a refresh of ${of}: with awaited code`, unit: 'ms'},
    task: {title: `a refresh of ${of}: main thread`, unit: 'ms'},
  }) satisfies Record<string, Figure>;

/** What the page spends from one answer of a poll to the next: the median of several. */
export async function refreshTimes(page: Page, polled: RegExp, settled = SETTLED) {
  const {times} = await metricsOf(page);
  // The first refreshes run code that isn't compiled yet.
  await page.waitForResponse(polled);
  await page.waitForResponse(polled);
  const endTrace = await traceScripts(page);
  const marks: Awaited<ReturnType<typeof times>>[] = [];
  while (marks.length <= REFRESHES) {
    await page.waitForResponse(polled);
    await page.waitForTimeout(settled);
    marks.push(await times());
  }
  const runs = await endTrace();
  const spans = marks.slice(1).map((to, at) => ({from: marks[at], to}));
  return {
    script: median(spans.map(({from, to}) => to.script - from.script)),
    withAwaited: median(
      spans.map(({from, to}) => timeOf(runs.filter(({ts}) => ts / 1000 > from.now && ts / 1000 <= to.now))),
    ),
    task: median(spans.map(({from, to}) => to.task - from.task)),
  };
}

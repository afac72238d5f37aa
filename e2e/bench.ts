/**
 * Prints what a start costs, what a price refresh costs, and whether closed screens give their memory back.
 * Takes two folders: the app's web build and that of an empty page.
 */
import type {Page} from 'playwright-core';

import {Phone} from './phone';

const STARTS = 9;
const REFRESHES = 6;
const SCREENS = 50;
const A_PRICE = /\$[\d,]+\.\d+/;

const median = (values: number[]) => [...values].sort((a, b) => a - b)[Math.floor(values.length / 2)];

/** Runs in the page, on its clock: asking from outside would add the driver's own delays. */
const watchFor = (text: RegExp) => `
  window.shown = new Promise((resolve) => {
    new MutationObserver((_changes, observer) => {
      if (!${text}.test(document.getElementById('root')?.textContent ?? '')) return;
      observer.disconnect();
      const loaded = [...performance.getEntriesByType('navigation'), ...performance.getEntriesByType('resource')];
      const code = loaded.filter(({entryType, name}) => entryType === 'navigation' || name.endsWith('.js'));
      resolve({time: performance.now(), bytes: code.reduce((sum, {transferSize}) => sum + transferSize, 0)});
    }).observe(document, {childList: true, subtree: true});
  });`;

/** First visits, with nothing cached; the time until the text shows and the code loaded before. */
async function start(phone: Phone, text: RegExp) {
  const page = await phone.open({prepare: (fresh) => fresh.addInitScript(watchFor(text))});
  return page.evaluate<{time: number; bytes: number}>('window.shown');
}

/** The two take turns, so that other work on the machine slows both alike. */
async function measureStarts(app: Phone, empty: Phone) {
  const rounds: Awaited<ReturnType<typeof start>>[][] = [];
  for (let round = 0; round < STARTS; round++) {
    const ofApp = await start(app, A_PRICE);
    await app.close();
    rounds.push([ofApp, await start(empty, /ready/)]);
    await empty.close();
  }
  return [0, 1].map((side) => ({
    time: median(rounds.map((round) => round[side].time)),
    bytes: median(rounds.map((round) => round[side].bytes)),
  }));
}

async function metricsOf(page: Page) {
  const session = await page.context().newCDPSession(page);
  await session.send('Performance.enable');
  const read = async (wanted: string) =>
    (await session.send('Performance.getMetrics')).metrics.find(({name}) => name === wanted)!.value;
  return {
    scriptMilliseconds: async () => (await read('ScriptDuration')) * 1000,
    async heapMegabytes() {
      await session.send('HeapProfiler.collectGarbage');
      return (await read('JSHeapUsedSize')) / 2 ** 20;
    },
  };
}

/** All script time from one answer to the next, with the list of every pair open. */
async function measureRefresh(phone: Phone) {
  const page = await phone.open();
  await phone.tab('Markets').click();
  await phone.tab('Crypto').click();
  const {scriptMilliseconds} = await metricsOf(page);
  const nextPrices = () => page.waitForResponse(/market\/prices$/);
  await nextPrices();
  const {data: pairs} = await (await nextPrices()).json();
  const marks: number[] = [];
  for (let refresh = 0; refresh <= REFRESHES; refresh++) {
    await nextPrices();
    await page.waitForTimeout(2000);
    marks.push(await scriptMilliseconds());
  }
  return {pairs: pairs.length, time: median(marks.slice(1).map((mark, index) => mark - marks[index]))};
}

async function measureMemory(phone: Phone) {
  const page = await phone.open();
  const {heapMegabytes} = await metricsOf(page);
  const doors = ['Search', '1.Sign in'];
  const heapAfter = async (screens: number) => {
    for (let screen = 0; screen < screens; screen++) {
      await phone.press(doors[screen % doors.length]);
      await page.getByRole('textbox').first().waitFor();
      await page.goBack();
      await page.getByRole('textbox').first().waitFor({state: 'hidden'});
    }
    return heapMegabytes();
  };
  // The first visits load and compile the screens' code, which stays.
  return [await heapAfter(SCREENS), await heapAfter(SCREENS)];
}

function printTable(rows: string[][]) {
  const widths = rows[0].map((_, column) => Math.max(...rows.map((row) => row[column].length)));
  for (const row of rows) console.log(row.map((cell, column) => cell.padEnd(widths[column] + 2)).join(''));
}

async function main() {
  const [app, empty] = [new Phone(), new Phone()];
  try {
    await app.start({build: process.argv[2]});
    await empty.start({build: process.argv[3]});
    const [ofApp, ofEmpty] = await measureStarts(app, empty);
    const refresh = await measureRefresh(app);
    const memory = await measureMemory(app);
    const kB = (bytes: number) => `${Math.round(bytes / 1000)} kB`;
    const times = (ofApp.time / ofEmpty.time).toFixed(1);
    printTable([
      ['', 'app', 'empty page', 'wanted'],
      ['compressed code before the first screen', kB(ofApp.bytes), kB(ofEmpty.bytes), 'under 600 kB'],
      [
        'time until prices show',
        `${ofApp.time.toFixed()} ms (${times} x)`,
        `${ofEmpty.time.toFixed()} ms`,
        'within 2 x',
      ],
      [`script time of a refresh of ${refresh.pairs} pairs`, `${refresh.time.toFixed(1)} ms`, '-', 'under 8 ms'],
      [
        `memory before and after ${SCREENS} screens`,
        `${memory.map((mb) => mb.toFixed(1)).join(' / ')} MB`,
        '-',
        'level',
      ],
    ]);
  } finally {
    await Promise.all([app.stop(), empty.stop()]);
  }
}

void main();

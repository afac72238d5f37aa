/**
 * `npm run bench`: the app beside an empty page of the same kit, built and served in the same run.
 * Prints what a start costs, what a price refresh costs, and whether closed screens give their memory back.
 */
import path from 'node:path';

import {installBrowser} from './browser.mjs';
import {bin, buildApp, compress, installPackages, root, run, start} from './lib.mjs';

const PORT = 4090;
const SCREENS = 50;
const ROUNDS = 5;

installPackages();
const executablePath = installBrowser();
if (!executablePath) throw new Error('No Chromium: name one in CHROMIUM');
const {chromium} = await import('playwright-core');

const emptyFolder = path.join(root, 'dist/bench-page');
const emptyBuilt = run(bin('expo'), ['export', '-p', 'web', '--output-dir', emptyFolder], {
  cwd: path.join(root, 'scripts/bench-page'),
});
if (!emptyBuilt || !buildApp('web')) process.exit(1);
compress(emptyFolder);

const serve = (port, folder) => start(bin('tsx'), ['sandbox/main.ts', '--port', `${port}`, '--web', folder], {stdio: 'ignore'});
const services = [serve(PORT, 'dist/web'), serve(PORT + 1, 'dist/bench-page')];
const addresses = [`http://localhost:${PORT}`, `http://localhost:${PORT + 1}`];
const browser = await chromium.launch({executablePath, args: ['--enable-precise-memory-info', '--js-flags=--expose-gc']});

const median = (values) => values.sort((a, b) => a - b)[Math.floor(values.length / 2)];

async function ready(address) {
  for (let tries = 0; tries < 100; tries++) {
    if ((await fetch(address).catch(() => null))?.ok) return;
    await new Promise((resolve) => setTimeout(resolve, 200));
  }
  throw new Error(`No answer from ${address}`);
}

/** Opens a page on a fresh phone; gives the time until the text shows and the bytes loaded before. */
async function open(address, isThere) {
  const context = await browser.newContext({viewport: {width: 390, height: 844}, hasTouch: true});
  const page = await context.newPage();
  const session = await context.newCDPSession(page);
  await session.send('Network.enable');
  let bytes = 0;
  const types = new Map();
  session.on('Network.responseReceived', ({requestId, type}) => types.set(requestId, type));
  session.on('Network.loadingFinished', ({requestId, encodedDataLength}) => {
    if (['Document', 'Script', 'Stylesheet'].includes(types.get(requestId))) bytes += encodedDataLength;
  });
  const begin = performance.now();
  await page.goto(address);
  await isThere(page);
  return {page, context, session, time: performance.now() - begin, bytes};
}

const emptyShown = (page) => page.getByText('ready').waitFor();
const pricesShown = (page) => page.getByText(/^\$[\d,]+\.\d+$/).first().waitFor({timeout: 60000});

async function measureStart(address, isThere) {
  const times = [];
  let bytes = 0;
  for (let round = 0; round < ROUNDS; round++) {
    const opened = await open(address, isThere);
    times.push(opened.time);
    bytes = opened.bytes;
    await opened.context.close();
  }
  return {time: median(times), bytes};
}

/** Script time spent while the prices on screen are refreshed, per refresh. */
async function measureRefresh() {
  const {page, context, session} = await open(addresses[0], pricesShown);
  await page.getByRole('tab', {name: 'Markets', exact: true}).click();
  await pricesShown(page);
  await page.waitForTimeout(2000);
  await session.send('Performance.enable');
  const script = async () => (await session.send('Performance.getMetrics')).metrics.find(({name}) => name === 'ScriptDuration').value;
  let refreshes = 0;
  page.on('response', (response) => {
    if (response.url().endsWith('market/prices')) refreshes += 1;
  });
  const before = await script();
  await page.waitForTimeout(26000);
  const spent = (await script()) - before;
  await context.close();
  return refreshes ? (spent * 1000) / refreshes : NaN;
}

async function measureMemory() {
  const {page, context} = await open(addresses[0], pricesShown);
  const used = () =>
    page.evaluate(() => {
      globalThis.gc?.();
      return performance.memory.usedJSHeapSize / 2 ** 20;
    });
  const visit = async (times) => {
    for (let turn = 0; turn < times; turn++) {
      await page.getByRole('button', {name: 'Search'}).first().click();
      await page.waitForTimeout(120);
      await page.evaluate(() => globalThis.__pressBack());
      await page.waitForTimeout(120);
    }
  };
  await page.getByRole('button', {name: 'Got it'}).click({timeout: 3000}).catch(() => {});
  await visit(5);
  const before = await used();
  await visit(SCREENS);
  const after = await used();
  await context.close();
  return {before, after};
}

await Promise.all(addresses.map(ready));
const empty = await measureStart(addresses[1], emptyShown);
const app = await measureStart(addresses[0], pricesShown);
const refresh = await measureRefresh();
const memory = await measureMemory();
await browser.close();
services.forEach((service) => service.kill());

const kB = (bytes) => `${Math.round(bytes / 1000)} kB`;
const ms = (time) => `${Math.round(time)} ms`;
const rows = [
  ['', 'app', 'empty page', 'wanted'],
  ['compressed code before the first screen', kB(app.bytes), kB(empty.bytes), 'under 600 kB'],
  ['time until prices show', ms(app.time), ms(empty.time), 'under 2 times the empty page'],
  ['script time of one price refresh', `${refresh.toFixed(1)} ms`, '-', 'under 8 ms'],
  [`memory before and after ${SCREENS} screens`, `${memory.before.toFixed(1)} / ${memory.after.toFixed(1)} MB`, '-', 'level'],
];
const widths = rows[0].map((_, column) => Math.max(...rows.map((row) => row[column].length)));
for (const row of rows) console.log(row.map((cell, column) => cell.padEnd(widths[column] + 2)).join(''));
process.exit(0);

/** How soon a start shows its first price, and what it has loaded by then. */
import type {Page} from 'playwright-core';

import type {Phone, VisitOptions} from './phone';

export interface Conditions {
  /** In milliseconds. */
  roundTrip?: number;
  megabits?: number;
  /** How many times slower the processor is. */
  slowdown?: number;
}

/** An ordinary phone on an ordinary line. */
export const ON_A_PHONE = {roundTrip: 150, megabits: 9, slowdown: 4};

export interface FirstPrice {
  /** Milliseconds from asking for the page to the frame that shows the price. */
  time: number;
  /** Kilobytes of the page and its scripts, as they went over the line. */
  code: number;
  scripts: string[];
}

/** Runs in the page, on its clock: asking from outside would add the driver's own delays. */
const WATCH = String.raw`
  window.firstPrice = new Promise((resolve) => {
    new MutationObserver((_changes, observer) => {
      if (!/\$[1-9][\d,]*\.\d/.test(document.getElementById('root')?.textContent ?? '')) return;
      observer.disconnect();
      const [page] = performance.getEntriesByType('navigation');
      const scripts = performance.getEntriesByType('resource').filter(({name}) => name.endsWith('.js'));
      const code = [page, ...scripts].reduce((sum, {transferSize}) => sum + transferSize, 0) / 1000;
      requestAnimationFrame(() => resolve({time: performance.now(), code, scripts: scripts.map(({name}) => name)}));
    }).observe(document, {childList: true, subtree: true});
  });`;

/** A new window keeps the processor busy with its own address bar for a moment, which is no part of any start. */
const WINDOW_OPENS = 700;

async function watch(page: Page, {roundTrip, megabits, slowdown}: Conditions) {
  await page.waitForTimeout(WINDOW_OPENS);
  await page.addInitScript(WATCH);
  const session = await page.context().newCDPSession(page);
  if (slowdown) await session.send('Emulation.setCPUThrottlingRate', {rate: slowdown});
  if (!roundTrip) return;
  const bytesASecond = megabits ? (megabits * 1e6) / 8 : -1;
  await session.send('Network.enable');
  await session.send('Network.emulateNetworkConditions', {
    offline: false,
    latency: roundTrip,
    downloadThroughput: bytesASecond,
    uploadThroughput: bytesASecond,
  });
}

/** A start with nothing cached or stored. */
export async function firstVisit(phone: Phone, conditions: Conditions = {}, device?: VisitOptions) {
  const page = await phone.open({...device, prepare: (fresh) => watch(fresh, conditions)});
  return page.evaluate<FirstPrice>('window.firstPrice');
}

/** Leaves the open page and comes back, with what the browser has kept. */
export async function nextVisit({page, address}: Phone, conditions: Conditions = {}) {
  await page.goto('about:blank');
  await watch(page, conditions);
  await page.goto(address);
  return page.evaluate<FirstPrice>('window.firstPrice');
}

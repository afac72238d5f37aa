import {setTimeout} from 'node:timers/promises';

import type {Locator} from 'playwright-core';

/** Milliseconds from the finger on the screen to the first frame with any answer, and with the screen that opens. */
export interface Opening {
  answer: number;
  screen: number;
}

/**
 * Runs in the page, on its clock: a busy page hears of a finger later than it came down. Figures move everywhere by
 * themselves, so that only a change around the finger is an answer.
 */
const watch = (text: string) => `
  const drawn = (note) => requestAnimationFrame(() => {
    const {port1, port2} = new MessageChannel();
    port1.onmessage = () => note(performance.now());
    port2.postMessage(0);
  });
  window.opening = new Promise((resolve) => {
    let finger;
    let answer;
    addEventListener('pointerdown', (event) => (finger = event), {capture: true, once: true});
    new MutationObserver((changes, observer) => {
      if (!finger) return;
      const {target, timeStamp} = finger;
      const isAnswer = (change) => change.target.contains(target) || target.contains(change.target);
      if (changes.some(isAnswer)) answer ??= new Promise(drawn);
      if (!document.body.textContent.includes(${JSON.stringify(text)})) return;
      observer.disconnect();
      drawn(async (screen) => resolve({answer: ((await answer) ?? screen) - timeStamp, screen: screen - timeStamp}));
    }).observe(document.body, {subtree: true, childList: true, characterData: true, attributes: true});
  });
  // The caller doesn't wait for it yet.
  undefined;`;

/** By then nothing moves any more that the way here has set off, and the code of the next screens has come. */
const SETTLED = 3000;
const TAP = 60;
/** Ordinary phones compute so many times slower than this machine. */
const SLOWDOWN = 6;

/** Taps on the control as people do, on a slow page. `text` stands on the screen that opens, and not before. */
export async function opening(control: Locator, text: string): Promise<Opening> {
  const page = control.page();
  await control.scrollIntoViewIfNeeded();
  await page.waitForTimeout(SETTLED);
  const {x, y, width, height} = (await control.boundingBox())!;
  const session = await page.context().newCDPSession(page);
  await page.evaluate(watch(text));
  await session.send('Emulation.setCPUThrottlingRate', {rate: SLOWDOWN});
  const finger = [{x: x + width / 2, y: y + height / 2}];
  const down = session.send('Input.dispatchTouchEvent', {type: 'touchStart', touchPoints: finger});
  await setTimeout(TAP);
  await Promise.all([down, session.send('Input.dispatchTouchEvent', {type: 'touchEnd', touchPoints: []})]);
  const times = await page.evaluate<Opening>('window.opening');
  await session.send('Emulation.setCPUThrottlingRate', {rate: 1});
  return times;
}

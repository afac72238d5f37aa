/*
 * Opens the history of stopped bots and times two taps there, the sort and then "Select all". One
 * helper repeats each tap and reads the main thread's running total around it.
 */
import type {Page} from 'playwright-core';

import {metricsOf} from '../metrics';
import {median, row} from '../row';

const TAPS = 8;
/** The first ones run code that isn't compiled yet. */
const WARM_UP = 2;

/** The main thread's time for a tap on the button and what it draws: the median of several. */
async function tapTime(page: Page, tap: () => Promise<unknown>): Promise<number> {
  const {times} = await metricsOf(page);
  const taps: number[] = [];
  // Ten taps are made, and the last eight are counted.
  for (let count = 0; count < WARM_UP + TAPS; count++) {
    const before = await times();
    await tap();
    // Drawing may go on after the tap resolves, so the second reading waits for it.
    await page.waitForTimeout(400);
    const after = await times();
    if (count >= WARM_UP) taps.push(after.task - before.task);
  }
  return median(taps);
}

export default row({
  figures: {
    sort: {title: 'a sort of 1000 stopped bots: main thread', unit: 'ms', aim: '100 ms'},
    selectAll: {title: '"Select all" of 1000 stopped bots: main thread', unit: 'ms', aim: '100 ms'},
  },
  async measure(phone) {
    const page = await phone.openSignedIn('many@korvane.test');
    await phone.tab('Trades').click();
    await phone.press('History');
    const first = page.getByRole('link', {name: /Stop cause/}).first();
    await first.waitFor();
    const sort = await tapTime(page, () => phone.press('Crypto'));
    await first.hover();
    // Holding the button down starts the selection. It is released only when the checkbox is
    // there, as an early release would be a plain click on the link.
    await page.mouse.down();
    const all = page.getByRole('checkbox', {name: 'Select all'});
    await all.waitFor();
    await page.mouse.up();
    return {sort, selectAll: await tapTime(page, () => all.click())};
  },
});

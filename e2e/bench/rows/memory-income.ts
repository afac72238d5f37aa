import {metricsOf} from '../metrics';
import {row} from '../row';

const OPENINGS = 20;

/** Whether the income analysis gives back the memory of its two chart pages. */
export default row({
  figures: {
    before: {title: 'memory with the income analysis seen', unit: 'MB'},
    after: {title: `memory after ${OPENINGS} more openings of it`, unit: 'MB', must: 'level'},
  },
  async measure(phone) {
    const page = await phone.openSignedIn('agent@korvane.test');
    const {heapMegabytes} = await metricsOf(page);
    await phone.press('Personal info');
    await phone.press('Team');
    const charts = page.locator('iframe');
    async function heapAfter(openings: number) {
      for (let opening = 0; opening < openings; opening++) {
        await phone.press('Bonus(USDT)');
        await charts.nth(1).contentFrame().locator('canvas').first().waitFor();
        await page.goBack();
        await charts.first().waitFor({state: 'detached'});
      }
      return heapMegabytes();
    }
    // The first openings load and compile the code, which stays.
    return {before: await heapAfter(5), after: await heapAfter(OPENINGS)};
  },
});

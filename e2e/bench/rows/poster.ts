import {openRoute} from '../../openRoute';
import {row} from '../row';

/** How soon the poster of the profit is a file: the chart has to draw itself, and the rest to be captured. */
export default row({
  figures: {
    file: {title: 'from "Save image" to the file of the profit poster', unit: 'ms', must: '2000 ms'},
  },
  async measure(phone) {
    const page = await phone.openSignedIn();
    const xAxisData = Array.from({length: 30}, (_, day) => `${day + 1}/11`);
    const info = {xAxisData, seriesData: xAxisData.map((_, day) => String(day * 10)), totalGains: 290};
    await openRoute(page, 'ShareProfit', {info});
    await page.locator('iframe').contentFrame().locator('canvas').first().waitFor();
    const begin = performance.now();
    const [download] = await Promise.all([page.waitForEvent('download'), phone.press('Save image')]);
    await download.path();
    return {file: performance.now() - begin};
  },
});

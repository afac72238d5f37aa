import {metricsOf} from '../metrics';
import {row} from '../row';

const OPENINGS = 50;

/** Whether the form of a signal robot, with its two condition editors, gives its memory back. */
export default row({
  figures: {
    before: {title: `memory after ${OPENINGS} openings of a signal robot's form`, unit: 'MB'},
    after: {title: `memory after ${OPENINGS} more`, unit: 'MB', must: 'level'},
  },
  async measure(phone) {
    const page = await phone.openSignedIn();
    const {heapMegabytes} = await metricsOf(page);
    const banner = page.getByRole('button', {name: 'Futures CTA', exact: true, includeHidden: true}).first();
    const launch = page.getByRole('button', {name: 'Launch', exact: true});
    async function heapAfterOpenings() {
      for (let opening = 0; opening < OPENINGS; opening++) {
        // The banner may have moved on.
        await banner.dispatchEvent('click');
        await launch.waitFor();
        await page.getByText(/^Available: [\d.]+ BTC$/).waitFor();
        await page.goBack();
        await launch.waitFor({state: 'detached'});
      }
      return heapMegabytes();
    }
    // The first openings load and compile the code, which stays.
    return {before: await heapAfterOpenings(), after: await heapAfterOpenings()};
  },
});

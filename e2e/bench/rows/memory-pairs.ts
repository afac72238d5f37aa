import {metricsOf} from '../metrics';
import {row} from '../row';

const OPENINGS = 50;

/** Whether the form for a pair of coins, and the panel that chooses them, give their memory back. */
export default row({
  figures: {
    before: {title: 'memory with the form for a pair and its chooser seen', unit: 'MB'},
    after: {title: `memory after ${OPENINGS} more openings of them`, unit: 'MB', must: 'level'},
  },
  async measure(phone) {
    const page = await phone.openSignedIn();
    const {heapMegabytes} = await metricsOf(page);
    await phone.tab('Trades').click();
    await phone.tab(/^Strateg/).click();
    const pair = page.getByText('ETH / BTC', {exact: true});
    const chooser = page.getByText('Custom pairs', {exact: true});
    async function heapAfter(openings: number) {
      for (let opening = 0; opening < openings; opening++) {
        await phone.press('Futures Relative Value');
        await page.getByText(/^Available:\$\d/).waitFor();
        await pair.click();
        await page.getByText('BTC/ETH', {exact: true}).waitFor();
        await page.goBack();
        await chooser.waitFor({state: 'detached'});
        await page.goBack();
        await pair.waitFor({state: 'detached'});
      }
      return heapMegabytes();
    }
    // The first openings load and compile the code, which stays.
    return {before: await heapAfter(5), after: await heapAfter(OPENINGS)};
  },
});

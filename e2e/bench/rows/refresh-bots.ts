/*
 * Opens the tab that lists the bots, then times the refreshes that answers from robot/list bring.
 */
import {refreshFigures, refreshTimes} from '../refresh';
import {row} from '../row';

export default row({
  figures: refreshFigures('200 bots', {must: '10 ms', aim: '6.7 ms'}),
  async measure(phone) {
    const page = await phone.openSignedIn('many@korvane.test');
    await phone.tab('Trades').click();
    return refreshTimes(page, /robot\/list$/);
  },
});

/*
 * Opens the crypto prices without signing in, then times the refreshes that answers from
 * market/prices bring.
 */
import {refreshFigures, refreshTimes} from '../refresh';
import {row} from '../row';

export default row({
  figures: refreshFigures('515 pairs', {must: '5.3 ms', aim: '3.5 ms'}),
  async measure(phone) {
    const page = await phone.open();
    await phone.tab('Markets').click();
    await phone.tab('Crypto').click();
    return refreshTimes(page, /market\/prices$/);
  },
});

/*
 * Times a second visit after a first that has left its state behind. The first runs without the
 * delay, and the floor's first visit is one without signing in.
 */
import {firstVisit, nextVisit, ON_A_PHONE} from '../../firstPrice';
import {row} from '../row';

const LINE = {roundTrip: ON_A_PHONE.roundTrip};
/** By then the app has saved its state. */
const SAVED = 1500;

export default row({
  figures: {time: {title: 'a returning member, 150 ms round trips', unit: 'ms', must: '1.2 x', aim: '1.1 x'}},
  rounds: 7,
  async measure(phone) {
    const page = await phone.openSignedIn();
    await page.waitForTimeout(SAVED);
    return nextVisit(phone, LINE);
  },
  async measureFloor(phone) {
    await firstVisit(phone);
    await phone.page.waitForTimeout(SAVED);
    return nextVisit(phone, LINE);
  },
});

/*
 * Opens and leaves two screens in turn and reads the heap after each of two equal batches. Growth
 * from the first reading to the second points to memory that closed screens keep.
 */
import {metricsOf} from '../metrics';
import {row} from '../row';

const SCREENS = 50;
const DOORS = ['Search', '1.Sign in'];

/** Whether closed screens give their memory back. */
export default row({
  figures: {
    before: {title: `memory after ${SCREENS} screens`, unit: 'MB'},
    after: {title: `memory after ${SCREENS} more`, unit: 'MB', must: 'level'},
  },
  async measure(phone) {
    const page = await phone.open();
    const {heapMegabytes} = await metricsOf(page);
    async function heapAfterScreens() {
      for (let screen = 0; screen < SCREENS; screen++) {
        await phone.press(DOORS[screen % DOORS.length]);
        await page.getByRole('textbox').first().waitFor();
        await page.goBack();
        // Waiting until the input is hidden makes sure that the screen has closed before the next
        // door is pressed.
        await page.getByRole('textbox').first().waitFor({state: 'hidden'});
      }
      return heapMegabytes();
    }
    // The first visits load and compile the screens' code, which stays.
    return {before: await heapAfterScreens(), after: await heapAfterScreens()};
  },
});

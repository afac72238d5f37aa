import {keystrokeFigures, keystrokeTimes} from '../keystrokes';
import {row} from '../row';

/** Typing the first order of a futures martingale, which its worth, the total and the slider follow. */
export default row({
  figures: keystrokeFigures('the futures martingale form'),
  async measure(phone) {
    const page = await phone.openSignedIn();
    await page
      .getByText(/^[+-]\d+\.\d+%$/)
      .first()
      .click();
    await page.getByRole('dialog').getByRole('button', {name: 'Futures AI DCA', exact: true}).last().click();
    await page.getByText(/^Available: [\d.]+ BTC$/).waitFor();
    await phone.type('Initial Positions', '0.01');
    return keystrokeTimes(page);
  },
});

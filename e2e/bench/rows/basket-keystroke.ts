/*
 * Fills a basket with ten coins through the app's own dialog, then hands the page to
 * `keystrokeTimes`, which types into whatever input has the focus.
 */
import {row} from '../row';
import {keystrokeFigures, keystrokeTimes} from '../keystrokes';

const COINS = ['BTC', 'ETH', 'SOL', 'BNB', 'XRP', 'DOGE', 'TRX', 'AVAX', 'LTC', 'SUI'];

/** Typing the weight of a coin among ten, which its worth and the message under them follow. */
export default row({
  figures: keystrokeFigures('the weight of one coin of ten'),
  async measure(phone) {
    const page = await phone.openSignedIn();
    await phone.tab('Trades').click();
    await phone.tab('Strategy').click();
    await phone.press('Spot Rebalancing');
    for (const coin of COINS) {
      await phone.press('Add cryptos');
      await page
        .getByRole('dialog')
        .getByText(new RegExp(`^${coin}/`))
        .first()
        .click();
      await page.getByRole('textbox', {name: coin, exact: true}).waitFor();
      // A dialog still closing could be mistaken for the next coin's.
      await page.getByRole('dialog').waitFor({state: 'hidden'});
    }
    // The strokes then switch the weight between "25" and "2".
    await phone.type('BTC', '2');
    return keystrokeTimes(page);
  },
});

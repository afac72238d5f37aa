/*
 * Runs one test against the build of each edition, so that name, prices and tabs are checked for
 * all three.
 */
import {testPhone} from './phone';

describe.each([
  ['Korvex', 'Korvane', ['Home', 'Markets', 'Trades', 'Assets']],
  ['nimbra', 'Nimbra', ['Home', 'Markets', 'Trades', 'Assets']],
  ['nimvespra', 'Nimvespra', ['Home', 'Markets', 'Signals', 'Candles']],
])('the edition %s', (edition, shownAs, tabs) => {
  const phone = testPhone({build: `dist/web-${edition}`});

  test('starts under its own name, shows prices and opens each of its tabs', async () => {
    const page = await phone.open();
    await page
      .getByText(/^\$[\d,]+\.\d+$/)
      .first()
      .waitFor();
    expect(await page.title()).toContain(shownAs);
    for (const name of tabs) {
      await phone.tab(name).click();
      await page.getByRole('tab', {name, exact: true, selected: true}).waitFor();
    }
    // An edition has either Trades or Candles; the other one must be absent from its tab bar.
    const absent = tabs.includes('Trades') ? 'Candles' : 'Trades';
    expect(await phone.tab(absent).count()).toBe(0);
  });
});

/*
 * Puts the app to sleep for a night and checks what a returning reader sees. The page is hidden
 * while the service's clock moves 12 hours, and shown again after it. Old content has to stand
 * until the new has come, so places and sums are noted in the evening and compared in the morning.
 */
import {until} from './candleChart';
import {openRoute} from './openRoute';
import {testPhone} from './phone';

const phone = testPhone();

/** The app rests in the background overnight. */
async function sleep() {
  await phone.setHidden(true);
  await phone.advance(12 * 3600);
  await phone.setHidden(false);
}

/** The first row in sight and its distance from the window's top, in pixels, and how far the list has scrolled. */
const readerPlace = () =>
  phone.page.evaluate<{row: [string, number]; scrolled: number}>(`(() => {
    const row = [...document.querySelectorAll('[data-row]')].find((each) => each.getBoundingClientRect().top > 150);
    let list = row;
    while (list.scrollTop === 0) list = list.parentElement;
    return {row: [row.dataset.row, Math.round(row.getBoundingClientRect().top)], scrolled: list.scrollTop};
  })()`);

test('in the morning the orders of the night have come before those that the person was reading', async () => {
  const page = await phone.openSignedIn('trader@korvane.test');
  await openRoute(page, 'TradeLog');
  // Until the whole first page is drawn, there is next to nothing to scroll.
  await page.locator('[data-row]').nth(19).waitFor({state: 'attached'});
  // The wheel turns whatever lies under the pointer, so the pointer has to be over the list first.
  await page.locator('[data-row]').first().hover();
  await Promise.all([page.waitForResponse(/tradingLog$/), page.mouse.wheel(0, 1800)]);
  await phone.read();
  const {row, scrolled} = await readerPlace();

  // Holds the next answer back for a second, so that the first comparison meets the list of the
  // evening.
  await phone.disturb({path: 'v1/tradingLog', delay: 1000, times: 1});
  await sleep();
  await phone.read();
  expect(await readerPlace()).toEqual({row, scrolled});
  await until('the row below the orders of the night', async () => {
    const now = await readerPlace();
    // If 300 pixels of new rows come in above, the scroll grows by 300 while the same row keeps
    // its distance from the top.
    return now.scrolled > scrolled && String(now.row) === String(row);
  });
});

test.each([
  ['ProfitLossLog', /^[+-]?\$[\d,.]+$/],
  ['HomeConsumeEngryLog', /^\d+$/],
])('%s shows the sum of the morning, and until then that of the evening', async (route, sum) => {
  const page = await phone.openSignedIn('trader@korvane.test');
  await openRoute(page, route);
  const shown = () => page.getByText(sum).filter({visible: true}).first().textContent({timeout: 1000});
  // Gives the first sum the page's full timeout, as shown gives up after a second.
  await page.getByText(sum).filter({visible: true}).first().waitFor();
  const evening = await shown();
  await sleep();
  await until('another sum', async () => (await shown()) !== evening);
});

/*
 * Scrolls a long conversation back to its first message, returns to the newest, and only then
 * times the refreshes.
 */
import {refreshFigures, refreshTimes} from '../refresh';
import {row} from '../row';

export default row({
  figures: refreshFigures('a conversation of 500 messages', {aim: '8 ms'}),
  async measure(phone) {
    const page = await phone.openSignedIn('talker@korvane.test');
    await phone.press('Community');
    await phone.press(/Coaches/);
    // The wheel turns what lies under the pointer, so the pointer has to rest on the conversation
    // first.
    await page.getByText(/^500\. /).hover();
    while (!(await page.getByText(/^1\. Is a grid/).isVisible())) {
      await page.mouse.wheel(0, -3000);
      await page.waitForTimeout(200);
    }
    await phone.press('Go to the newest message');
    // The next poll follows within a second.
    return refreshTimes(page, /chats\/new\/detail$/, 500);
  },
});

/*
 * Follows notices, mails, chats and feedback tickets through the inbox, as a visitor, as one
 * person signed in, and as two people who write to each other. The second person is a phone of its
 * own from phone.another(), so what one of them sends has to travel through the service to the
 * other's page. choosePicture takes the person it acts for, while longPress, dotsIn and
 * scrollUntil work on the shared phone. Several tests end by comparing the collected requests with
 * what was pressed.
 */
import type {Page} from 'playwright-core';

import {badge} from '../sandbox/world/badge';
import {accountSteps} from './accountSteps';
import {fingerOn} from './finger';
import {testPhone, type Phone} from './phone';

const phone = testPhone();
const {see} = accountSteps(phone);
const TALKER = 'talker@korvane.test';

/**
 * The button is held for 800 ms, which the rows take for a long press.
 */
const longPress = (name: RegExp) => phone.button(name).click({delay: 800});
const dotsIn = (name: string | RegExp) => phone.button(name).getByRole('img', {name: 'Unread'});

async function choosePicture(person: Phone, button: string, buffer = badge('NEW')) {
  // The wait for the file chooser has to be set up before the press that opens it, or the event
  // would be missed.
  const [chooser] = await Promise.all([person.page.waitForEvent('filechooser'), person.press(button)]);
  await chooser.setFiles({name: 'picture.png', mimeType: 'image/png', buffer});
}

async function scrollUntil(words: string | RegExp, step: number) {
  await phone.page.mouse.move(195, 420);
  // A negative step scrolls up. After 100 turns, about ten seconds of pauses, the search gives up
  // with an error that names the words.
  for (let turns = 0; !(await phone.page.getByText(words).first().isVisible()); turns++) {
    if (turns === 100) throw new Error(`Scrolling never came to ${words}`);
    await phone.page.mouse.wheel(0, step);
    await phone.page.waitForTimeout(100);
  }
}

test('a visitor reads a notice, whose script does not run, and pages to the end', async () => {
  const page = await phone.open();
  await phone.press('Message');
  await phone.press(/^The new fees/);
  await page.getByRole('link', {name: 'fee guide'}).waitFor();
  // The link above shows that the notice's markup has been drawn, so a script in it would have had
  // its chance to set this.
  expect(await page.evaluate('window.noticeScriptRan')).toBeUndefined();
  await phone.press('Back');
  await see('Market review no. 42');
  await scrollUntil('No more', 2000);
  // The end of the pattern matters: without it, "no. 1" would also match no. 10 or no. 19.
  await see(/^Market review no. 1$/);
  expect((await phone.requests('v1/viewNotice')).map(({body}) => body)).toEqual([{id: 4}]);
});

test('a list draws the rows that are scrolled to, even if the browser is never idle', async () => {
  const prepare = (page: Page) => page.addInitScript('window.requestIdleCallback = () => 1');
  await phone.openSignedIn(TALKER, {prepare});
  await phone.press('Message');
  await phone.tab('Chat').click();
  await see(/^Pupil 1 /);
  await scrollUntil(/^Pupil 50 /, 900);
});

test('a tab that was left before its answer loads at the next visit; mails are deleted in batch mode', async () => {
  const page = await phone.openSignedIn(TALKER);
  await phone.press('Message');
  // One request stays without an answer, and the next gets the real one.
  await phone.disturb({path: 'v1/mails', silent: true, times: 1});
  // The tab is left once its request is out; before that there would be no open request to leave
  // behind.
  await Promise.all([page.waitForRequest(/v1\/mails$/), phone.tab('E-mail').click()]);
  await phone.tab('Notice').click();
  await phone.tab('E-mail').click();
  await longPress(/^Weekly report \(47\)/);
  await phone.press('Batch');
  await page.getByRole('checkbox', {name: /\(46\)/}).click();
  await page.getByRole('checkbox', {name: /\(45\)/}).click();
  await phone.press('Settings');
  await phone.press('Clear all');
  await see('Delete the selected e-mails?');
  // The first press asks the question, and the second one confirms it.
  await phone.press('Clear all');
  await page.getByText('(46)').waitFor({state: 'detached'});
  await phone.button(/^Weekly report \(44\)/).waitFor();
  // The mails (46) and (45) carry the ids 146 and 145. The one that was pressed long, (47), must
  // not be among them.
  expect((await phone.requests('v1/delMails')).map(({body}) => body)).toEqual([{ids: [146, 145]}]);
});

test('two people chat: texts, a picture to zoom, a message sent again, and the copy after a reload', async () => {
  const coach = phone.another();
  await coach.openSignedIn('coach@korvane.test');
  await coach.press('Message');
  await coach.tab('Chat').click();
  const page = await phone.openSignedIn(TALKER, {permissions: ['clipboard-read', 'clipboard-write']});
  await phone.press('Community');
  await phone.press(/Coaches/);
  await see(/^500\. /);

  // The first sending fails and the failure is used up by it, so a press on "Not sent" gets the
  // message through.
  await phone.disturb({path: 'v2/chats/reply', status: 502, times: 1});
  await phone.type('Message', 'Are you there?');
  await phone.press('Send');
  await phone.press(/Not sent/);
  await coach.press(/Unread Talker.*Are you there\?/);
  await coach.type('Message', 'I am.');
  await coach.press('Send');
  await longPress(/^I am\./);
  await phone.press('Copy');
  // Copying goes on after the press has returned, so the clipboard is read until it holds the
  // text.
  await page.waitForFunction(() => navigator.clipboard.readText().then((text) => text === 'I am.'));

  await coach.press('Add image');
  await choosePicture(coach, 'Select from photo album');
  // The picture was chosen as a PNG, but is shown from an address that ends in .jpg.
  await page.locator('[role=listitem]:has(img[src*="/chat/"][src$=".jpg"])').getByRole('button').click();
  await coach.close();
  const width = async () => (await page.getByTestId('zoomed').boundingBox())!.width;
  // The picture opens at a width of 390, against which the zoom is measured: more than 600 after
  // the spread, and below 391 once the wheel has taken it back.
  expect(await width()).toBe(390);
  const finger = await fingerOn(page);
  await page.getByTestId('zoomed').locator('..').hover();
  await finger.spread([195, 420], 40, 80);
  expect(await width()).toBeGreaterThan(600);
  await page.mouse.wheel(0, 2000);
  await page.waitForFunction(() => document.querySelector('[data-testid=zoomed]')!.getBoundingClientRect().width < 391);
  // At its first size, a drag of 300 downwards closes the picture.
  await finger.drag([195, 300], [195, 600]);
  await page.getByRole('dialog').waitFor({state: 'detached'});

  await longPress(/^I am\./);
  await phone.press('Delete');
  await page.getByText('I am.').waitFor({state: 'detached'});
  // A mouse drags the list as a finger does.
  await page.mouse.move(360, 150);
  await page.mouse.down();
  // Ten moves in between make it a drag; a single jump would give the list one position only.
  await page.mouse.move(360, 700, {steps: 10});
  await page.mouse.up();
  await phone.button('Go to the newest message').waitFor();
  // Any message from 400 to 409 will do, since a turn of 1500 could carry a single one past the
  // window.
  await scrollUntil(/^40\d\. /, -1500);

  // With these requests left unanswered, the messages that show after the reload have to come from
  // the copy kept on the device.
  await phone.disturb({path: 'v2/chats/detail', silent: true});
  await page.reload();
  await page.waitForResponse(/chats\/new$/);
  await phone.press('Message');
  await phone.tab('Chat').click();
  await phone.press(/Coaches \d/);
  await phone.button(/^Are you there\?/).waitFor();
  // An image that failed to load has a natural width of 0, so this also proves that the picture is
  // there.
  expect(
    await page.locator('img[src*="/chat/"][src$=".jpg"]').evaluate((image: HTMLImageElement) => image.naturalWidth),
  ).toBe(96);
}, 120_000);

test('a visitor files a ticket with a picture, sees the answer, replies and closes it', async () => {
  const page = await phone.open();
  await phone.press('Feedback');
  await phone.press('Trading');
  await phone.press('Add image');
  // A picture can't be added before an exchange is chosen: the same words then show a second time,
  // as the refusal.
  await page.getByText('Please select an exchange').nth(1).waitFor();
  await phone.press('Please select an exchange');
  await phone.press('OKX');
  await phone.press('Please select a strategy');
  await page.getByRole('dialog').getByText(/Grid/).first().click();
  await phone.type('Trading Pair', 'btcusdt');
  await phone.type('Problem description', 'It bought twice');
  // The name and type say PNG, but the bytes are plain text, so the app has to find out by opening
  // it.
  await choosePicture(phone, 'Add image', Buffer.from('no picture'));
  await see(/couldn't be opened/);
  await choosePicture(phone, 'Add image');
  await phone.button('Picture').waitFor();
  await phone.press('Feedback');
  await phone.press('Ok');
  // The listed fields alone are compared. The choice "OKX" is sent as "ok", and the picture under
  // a name that ends in .jpg.
  expect((await phone.requests('v1/t/a/feedback/add')).map(({body}) => body)).toMatchObject([
    {type: 1, exchange: 'ok', symbol: 'btcusdt', screenshots: [expect.stringMatching(/\.jpg$/)]},
  ]);

  await phone.advance(61);
  await phone.press('Back');
  await phone.press('Feedback');
  await dotsIn('Feedback records').waitFor();
  await phone.press('Feedback records');
  // Opening the record also has to load the stored picture, and its answer is awaited from before
  // the press.
  const [stored] = await Promise.all([page.waitForResponse(/res\/feedback\//), phone.press(/Replied/)]);
  expect(stored.ok()).toBe(true);
  await see(/We are looking into it/);
  await phone.type('Reply or provide more problem description', 'Here is another');
  await choosePicture(phone, 'Add image');
  // The delete button shows that the picture is attached; a reply sent earlier could go without
  // it.
  await phone.button('Delete').waitFor();
  await phone.press('Reply');
  await see('Reply completed');
  await phone.press('View reply records');
  await page
    .getByRole('listitem')
    .filter({hasText: 'Here is another'})
    .getByRole('button', {name: 'Picture'})
    .waitFor();
  await phone.press('Resolved');
  await phone.press('Ok');
  await phone.button(/^Trading Resolved/).waitFor();
  await phone.press('Back');
  // Once the answer has been read, the dot has to go.
  await dotsIn('Feedback records').waitFor({state: 'detached'});
});

/*
 * Plays the ways into an account and out of it: password, mailed code, authenticator, Google,
 * Telegram, saved accounts, sign-out and deletion. Most tests begin as a visitor on "Trades" and
 * end by checking which tab is selected, since a sign-in has to lead back to where it was asked
 * for. The later ones reload the page, some of them with a store that has been made to fail, to
 * see what outlasts a restart. Requests, codes and the clock are reached through the shared
 * `phone`, which drives one page at a time.
 */
import type {Page} from 'playwright-core';

import {accountSteps} from './accountSteps';
import {openRoute} from './openRoute';
import {testPhone} from './phone';
import {STORE_WITH_TROUBLE} from './savedData';

const phone = testPhone();
const {press} = phone;
const {answerOffer, fillCode, fillMail, getCode, input, mailedCode, openMenu, see, sendPassword} = accountSteps(phone);

/**
 * Waits for the tab to be the selected one; merely being on the screen isn't enough.
 */
const standsOn = (name: string) => phone.page.getByRole('tab', {name, exact: true, selected: true}).waitFor();

async function signInFromTrades(): Promise<Page> {
  const page = await phone.open();
  await phone.tab('Trades').click();
  await press('Sign in/Sign up');
  return page;
}

/** Everything that the browser keeps for the page, as one text. */
const KEPT = `(async () => {
  const result = (request) => new Promise((resolve) => (request.onsuccess = () => resolve(request.result)));
  const kept = [{...localStorage}, {...sessionStorage}, document.cookie, history.state];
  for (const {name} of await indexedDB.databases()) {
    const database = await result(indexedDB.open(name));
    for (const table of database.objectStoreNames) {
      kept.push(await result(database.transaction(table).objectStore(table).getAll()));
    }
  }
  return JSON.stringify(kept);
})()`;

test('a password and a mailed code lead to where the visitor wanted to go, and leave no secret behind', async () => {
  const page = await signInFromTrades();
  // Collects console messages, requested addresses and visited addresses. The listeners have to be
  // in place before the first password is typed, or an early leak would be missed.
  const traces: string[] = [];
  page.on('console', (message) => traces.push(message.text()));
  page.on('request', (request) => traces.push(request.url()));
  page.on('framenavigated', (frame) => traces.push(frame.url()));

  const mail = 'twostep@korvane.test';
  await sendPassword(mail, 'Wrong1234!');
  await see('Incorrect password');
  const first = await mailedCode(mail, () => sendPassword(mail));
  // One second more than ten minutes, after which the first code must be refused.
  await phone.advance(601);
  await fillCode(first);
  await see('The verification code has expired');

  const second = await mailedCode(mail, () => press('Resend'));
  // On the first box, where the old code begins.
  await input('Verification code').click({position: {x: 20, y: 20}});
  // The wait for the answer starts together with the typing, because no button follows: the last
  // digit sends the code. The answer holds the session, which is one of the secrets looked for
  // below.
  const [answer] = await Promise.all([page.waitForResponse(/signin\/code$/), page.keyboard.type(second)]);
  const {session} = (await answer.json()) as {session: string};
  await answerOffer('Save password');
  await standsOn('Trades');

  // The store is saved whole: once a later change stands there, the saved password would too.
  await phone.tab('Home').click();
  await openMenu();
  await press('Security');
  await press('Password management');
  await see('******');
  await page.getByRole('switch', {name: 'Save password'}).click();
  let kept = '';
  // Reads the store again and again until the switch has been saved. `\W+` bridges the quotes,
  // backslashes and colon between the name and `true`, since a text inside the JSON has its quotes
  // escaped.
  while (!/isNotSavePassword\W+true/.test(kept)) kept = await page.evaluate<string>(KEPT);
  const [{body}] = await phone.requests('v2/auth/signin/code');
  // Looks for the typed password, the password in the form in which it was sent, and the session.
  // The filter keeps those that were found, so a failure names the leaked one.
  expect(['Demo1234!', body.password, session].filter((secret) => `${kept}${traces}`.includes(secret))).toEqual([]);
});

test('a lost connection is told, and the next try passes the authenticator', async () => {
  const page = await signInFromTrades();
  const mail = 'authenticator@korvane.test';
  // Breaks the connection for a single request. The second press of "Sign in" gets through, and
  // needs no new input because the form has kept its own.
  await page.route(/auth\/login$/, (route) => route.abort('internetdisconnected'), {times: 1});
  await sendPassword(mail);
  await see('Internet connection lost');
  await press('Sign in');
  await see('Authentication Required');
  await fillCode((await phone.codes(mail)).authenticator);
  await answerOffer();
  await standsOn('Trades');
});

test('a code makes an account, which is asked for its inviter in front of the menu it came from', async () => {
  const page = await phone.open();
  await openMenu();
  await press('Sign in/Sign up');
  await phone.tab('E-mail').click();
  await fillMail('often@korvane.test', 1);
  await getCode('often@korvane.test');
  // The refusal is about sending a code, but it is told only once the sign-in is tried with a
  // made-up one.
  await fillCode('123456');
  await press('Sign in');
  await see('sending too frequently');

  await fillMail('ann@korvane.test', 1);
  await fillCode(await getCode('ann@korvane.test'));
  await press('Sign in');
  await see('Please enter the referral ID');
  // Escape must not get around the question: its field is still filled in on the next line.
  await page.keyboard.press('Escape');
  await input('Referral ID').fill('nobody');
  await press('Confirm');
  await see('Please enter the correct referral code');
  await input('Referral ID').fill('korvex');
  await press('Confirm');
  await see('Binding completed');
});

test('a chosen form comes into sight although the browser stops its slide', async () => {
  const page = await phone.open();
  await openMenu();
  await press('Sign in/Sign up');
  await phone.tab('E-mail').waitFor();
  // As for a letter that is typed meanwhile.
  await page.evaluate("addEventListener('scroll', ({target}) => (target.scrollLeft = 0), {capture: true, once: true})");
  await phone.tab('E-mail').click();
  // The handle is passed into the page, where its left edge is measured until it stands at exactly
  // 20 pixels. A form left out of sight beside the first one would never get there.
  const field = await input('Please enter your e-mail', 1).elementHandle();
  await page.waitForFunction((element: any) => element.getBoundingClientRect().x === 20, field);
});

test('Google signs in after a cancelled try', async () => {
  const page = await signInFromTrades();
  // Listens for the popup before the button is pressed, as the window may open before the press
  // has returned. The first of the two results is the popup.
  const consent = async () => (await Promise.all([page.waitForEvent('popup'), press('Google Sign-in')]))[0];
  await (await consent()).close();
  await see('Authorization revoked');
  // The app closes the window while the click still waits for it.
  await (
    await consent()
  )
    .getByText('Continue as Ada')
    .evaluate((button: HTMLElement) => setTimeout(() => button.click()));
  await standsOn('Trades');
  // The cancelled try must not have sent a request of its own.
  expect(await phone.requests('v2/auth/login/google')).toHaveLength(1);
});

test('a Telegram account is linked to an existing one, which takes its place among the saved accounts', async () => {
  const page = await signInFromTrades();
  await press('Telegram Sign-in');
  await page.frameLocator('iframe').getByText('Continue as Grace').click();
  await standsOn('Trades');
  await phone.tab('Home').click();
  await openMenu();
  await press('Security');
  await press(/Not bound/);
  await fillMail('demo@korvane.test');
  await press('Next');
  await input('Please enter your password').fill('Demo1234!');
  await fillCode(await getCode('demo@korvane.test'));
  await press('Next');
  await press('Completed');

  await openMenu();
  await press('Switch account');
  await see('de****@korvane.test');
  // One entry means that the Telegram sign-in and the e-mail account have become the same account.
  // `count()` doesn't wait, so the masked address has to be seen first.
  expect(await page.getByRole('button', {name: /ID:/}).count()).toBe(1);
});

test('an account that only Telegram knows is deleted with the code that is sent there', async () => {
  const page = await signInFromTrades();
  await press('Telegram Sign-in');
  await page.frameLocator('iframe').getByText('Continue as Grace').click();
  await standsOn('Trades');
  await openRoute(page, 'LogoutAccountPage');
  await press('Delete account');
  // The code can be read only after the server has made it, hence the wait for the answer before
  // `phone.codes` is asked.
  await Promise.all([page.waitForResponse(/telegram\/code$/), press('Confirm deletion')]);
  await fillCode((await phone.codes('telegram:700101')).code);
  await see('Account deleted');
});

test('a deleted account leaves no saved password behind', async () => {
  const page = await signInFromTrades();
  const mail = 'idle@korvane.test';
  await sendPassword(mail);
  await answerOffer('Save password');
  await openRoute(page, 'LogoutAccountPage');
  await press('Delete account');
  await fillCode(await mailedCode(mail, () => press('Confirm deletion')));
  await see('Account deleted');
  // The form for signing in shows that the deletion is through, before the route to the saved
  // passwords is opened.
  await input('Please enter your e-mail').waitFor();
  await openRoute(page, 'ManagerPassword');
  await see('No data');
});

test('saved accounts take turns, an ended session costs nobody theirs, and the sign-out forgets one', async () => {
  const page = await phone.openSignedIn('new@korvane.test');
  await openMenu();
  // Afterwards three accounts are saved, and the last one added, demo, is the current one.
  for (const mail of ['uninvited@korvane.test', 'demo@korvane.test']) {
    await press('Switch account');
    await press('Add account');
    await sendPassword(mail);
    await answerOffer();
  }
  // Ends this account's session on the server while the app still has it saved. Choosing it must
  // fail with a message, and the switch to Newcomer after that must still work.
  await phone.control('POST', 'expire', {mail: 'uninvited@korvane.test'});
  await press('Switch account');
  await press(/uninv\*/);
  await see('The saved sign-in of this account has expired');
  await press(/^Newcomer/);
  await page.getByRole('dialog').getByText('Newcomer').waitFor();

  await press('Logout');
  // The question has to be there before the second press, since both buttons are called "Logout".
  await see('Are you sure you want to log out?');
  await press('Logout');
  await press('Back');
  await phone.tab('Trades').click();
  await press('Sign in/Sign up');
  await see('de****@korvane.test');
  // The account that was signed out is no longer on offer, while demo still is and gets in without
  // a password.
  expect(await phone.button(/^Newcomer/).count()).toBe(0);
  await press(/^Demo/);
  await standsOn('Trades');
});

test('the language and the start tab outlast a restart', async () => {
  const page = await phone.open();
  await openMenu();
  await press('Settings');
  // The start page is chosen before the language, while the labels are still the English ones used
  // here.
  await press('Start page');
  await page.getByRole('dialog').getByText('Markets').click();
  await press('Language');
  await page.getByText('中文(新加坡)').click();
  await standsOn('首页');
  // Both are saved a moment later, and on a busy machine that takes its time.
  await page.waitForTimeout(1000);
  await page.reload();
  await standsOn('行情');
});

test.each(['closed', 'full'])('a sign-out outlasts a restart though the store is %s', async (state) => {
  const page = await phone.openSignedIn('demo@korvane.test', {
    // An init script runs again at each load, so the altered store is there after every reload as
    // well.
    prepare: (fresh) => fresh.addInitScript(STORE_WITH_TROUBLE),
  });
  // Half a second is left for saving before the page is loaded anew.
  const restart = () => page.waitForTimeout(500).then(() => page.reload());
  const isTold = async () => {
    // "closed" removes itself at the first use of the store, so there is nothing to tell. "full"
    // stays in localStorage and makes each write fail, also after a reload.
    if (state === 'full') await see(/couldn't save who is signed in/).then(() => press('Ok'));
  };
  await openMenu();
  await page.evaluate(`localStorage.trouble = '${state}'`);
  await press('Logout');
  await see('Are you sure you want to log out?');
  await press('Logout');
  await input('Please enter your e-mail').waitFor();
  await isTold();
  await restart();
  await isTold();
  await press('1.Sign in');

  // No saved account is on offer there.
  await phone.signIn('idle@korvane.test');
  await see(/^You can now launch/);
  await restart();
  await isTold();
  // With a full store the new sign-in could not be saved, so the restart finds a visitor. After
  // "closed" the store works again and the sign-in is kept.
  await see(state === 'full' ? /^Sign in or sign up to start/ : /^You can now launch/);
});

test('a page that has lost its store restarts after a sign-out, and offers to after a sign-in', async () => {
  const page = await phone.openSignedIn('demo@korvane.test', {
    prepare: (fresh) => fresh.addInitScript(STORE_WITH_TROUBLE),
  });
  await openMenu();
  await page.evaluate("localStorage.trouble = 'lost'");
  await press('Logout');
  await see('Are you sure you want to log out?');
  // The app reloads by itself here. The wait has to begin before the press, or the load could be
  // over by then.
  await Promise.all([page.waitForEvent('load'), press('Logout')]);

  await press('1.Sign in');
  // The trouble was cleared from localStorage when it struck, and the reload brought a working
  // store, so it must be set once more.
  await page.evaluate("localStorage.trouble = 'lost'");
  await phone.signIn('idle@korvane.test');
  await see(/Restarting the app helps/);
  await Promise.all([page.waitForEvent('load'), press('Restart the app')]);
  // The sign-in before the restart was not saved, so it has to be done again, this time with a
  // store that keeps it.
  await press('1.Sign in');
  await phone.signIn('idle@korvane.test');
  await see(/^You can now launch/);
  await page.reload();
  await see(/^You can now launch/);
});

/*
 * Plays out sign-outs, sign-ins, changed settings and failing starts in two tabs of one browser,
 * and checks what each tab then shows and whose session survives a reload. `phone` is the first
 * tab and is shared by the tests; `openTab` gives the second one, which works on the same stored
 * session. Most checks act in one tab and then wait in the other, which has had no input of its
 * own. A reload is the last proof, since it shows what was stored rather than what a tab still
 * remembers.
 */
import {accountSteps} from './accountSteps';
import {botRoad} from './botRoad';
import {testPhone, type Phone} from './phone';
import {STORE_WITH_TROUBLE} from './savedData';

const phone = testPhone();
const STOP = 'v2/t/a/robot/withdraw/stop';

/** Without word of other tabs, and with timers that wait while `isAsleep` is set. */
const CAN_SLEEP = `{
  delete window.BroadcastChannel;
  addEventListener('storage', (event) => event.stopImmediatePropagation());
  const {setTimeout, setInterval} = window;
  const awake = (work) => () => (window.isAsleep ? setTimeout(awake(work), 100) : work());
  window.setTimeout = (work, time) => setTimeout(awake(work), time);
  window.setInterval = (work, time) => setInterval(() => window.isAsleep || work(), time);
}`;

const see = (tab: Phone, words: string | RegExp) => accountSteps(tab).see(words);

/**
 * "Logout" is pressed twice: once in the menu and once to confirm. Waiting for the question in
 * between keeps the second press from landing before the dialog is there. The e-mail field is the
 * sign that the tab has really reached the sign-in form.
 */
async function signOut(tab: Phone) {
  await accountSteps(tab).openMenu();
  await tab.press('Logout');
  await see(tab, 'Are you sure you want to log out?');
  await tab.press('Logout');
  await tab.page.getByPlaceholder('Please enter your e-mail').first().waitFor();
}

/** The service's own word on whose session a tab holds after a fresh start. */
async function personAfterReload(tab: Phone): Promise<string> {
  // The wait for the answer is set up before the reload begins. With the two in sequence, a quick
  // answer could pass before anyone listened.
  const [answer] = await Promise.all([tab.page.waitForResponse('**/account/user'), tab.page.reload()]);
  return ((await answer.json()) as {mail: string}).mail;
}

const amounts = (tab: Phone) => tab.page.getByRole('switch', {name: 'Show amounts'}).first();

/**
 * Waiting for the count of 4 makes sure that this tab has loaded the account's bots, so a later
 * sign-out has something to clear away.
 */
const openTrades = async (tab: Phone) => {
  await tab.tab('Trades').click();
  await tab.tab('Robot(4)').waitFor();
};

test('a sign-out ends every tab, and no tab brings the last person back', async () => {
  await phone.openSignedIn('demo@korvane.test');
  const other = await phone.openTab();
  await openTrades(other);
  await signOut(phone);
  await other.button('1.Sign in').waitFor();

  await phone.signIn('idle@korvane.test');
  await see(other, /^You can now launch/);
  await other.tab('Assets').click();
  await amounts(other).click();
  expect(await personAfterReload(phone)).toBe('idle@korvane.test');
});

test('a sign-out and a sign-in that find the store full end the other tab too', async () => {
  const page = await phone.openSignedIn('demo@korvane.test', {
    // The script is added to the context and not to the page, so that the tab opened later runs it
    // too.
    prepare: (fresh) => fresh.context().addInitScript(STORE_WITH_TROUBLE),
  });
  const other = await phone.openTab();
  await openTrades(other);
  // Set only once both tabs have loaded the account. Tabs of one origin share localStorage, so the
  // mark is there for both.
  await page.evaluate("localStorage.trouble = 'full'");
  await signOut(phone);
  await other.button('1.Sign in').waitFor();
  await phone.press('Ok');
  await phone.signIn('idle@korvane.test');
  await see(phone, /^You can now launch/);
  // While the store is full the other tab stays signed out, although the first one already shows
  // the new person. It catches up only after the mark is removed.
  await other.button('1.Sign in').waitFor();
  // There is room again.
  await page.evaluate("localStorage.removeItem('trouble')");
  await see(other, /^You can now launch/);
  expect(await personAfterReload(phone)).toBe('idle@korvane.test');
});

test('a tab keeps what was chosen in the other one', async () => {
  await phone.openSignedIn('demo@korvane.test');
  const other = await phone.openTab();
  await other.tab('Assets').click();
  await accountSteps(phone).openMenu();
  await phone.press('Settings');
  await phone.press('Language');
  await phone.page.getByText('Deutsch').click();
  await phone.tab('Start').waitFor();
  // This tab was opened before the language changed. If it saved all its settings as it remembers
  // them, the German chosen next door would be lost, so after the reload both the German tab name
  // and the switched-off amounts are checked.
  await amounts(other).click();
  await phone.page.reload();
  await phone.tab('Vermögen').click();
  // Found by role alone, because the name "Show amounts" is translated by now.
  expect(await phone.page.getByRole('switch').first().isChecked()).toBe(false);

  // English still stands in the other tab. Choosing it there is a choice all the same.
  await other.tab('Home').click();
  await accountSteps(other).openMenu();
  await other.press('Settings');
  await other.press('Language');
  await other.page.getByText('English').last().click();
  await phone.page.reload();
  await phone.tab('Assets').waitFor();
});

// Both kinds of failure, an HTTP error and a result code, must leave the first tab running with
// its half-filled form.
test.each([
  ['errors', {status: 500}],
  ['refusals', {code: 20006}],
])('a start that gets only %s ends the session of its own tab', async (_, fault) => {
  await phone.openSignedIn('demo@korvane.test');
  await botRoad(phone).openForm('Futures Supertrend');
  // Gone with a restart, as is what was typed.
  await phone.page.evaluate('window.isUntouched = true');
  const isUntouched = async () => {
    // A restart caused by the other tab would come with some delay, so the mark is read only after
    // a pause.
    await phone.page.waitForTimeout(1500);
    expect(await phone.page.evaluate('window.isUntouched')).toBe(true);
    // A trial click checks that the button could be pressed, without launching anything.
    await phone.button('Launch').click({trial: true});
  };

  /** Only once the start has failed, the tab asks for what a visitor needs. */
  const failAt = async <Result>(start: () => Promise<Result>) => {
    await phone.disturb({path: 'v2/as/auth/account/user', ...fault});
    // Listening starts before `start` runs, and on the context, because the tab that will send the
    // request may not exist yet.
    const goesOn = phone.page.context().waitForEvent('request', (request) => request.url().endsWith('common/cfg'));
    const [result] = await Promise.all([start(), goesOn]);
    // The fault is lifted only after that request was seen; earlier, the start might still have
    // got a good answer.
    await phone.calm();
    return result;
  };

  const other = await failAt(() => phone.openTab());
  await isUntouched();
  expect(await personAfterReload(other)).toBe('demo@korvane.test');
  await failAt(() => other.page.reload());
  await other.press('1.Sign in');
  // The account is picked by its masked address, with nothing typed.
  await other.page.getByText('de****@korvane.test').click();
  await other.button('1.Sign in').waitFor({state: 'hidden'});
  await isUntouched();
  // A deliberate sign-out, unlike a failed start, does reach the first tab.
  await signOut(other);
  await phone.button('1.Sign in').waitFor();
});

test('a tab that slept through the sign-out sends no "Stop", and shows who came next', async () => {
  await phone.openSignedIn('demo@korvane.test');
  // Init scripts run only in documents loaded afterwards, so the first tab keeps its normal timers
  // and just the new one can sleep.
  await phone.page.context().addInitScript(CAN_SLEEP);
  const asleep = await phone.openTab();
  await openTrades(asleep);
  await asleep.page.getByRole('link', {name: /\$/}).first().click();
  await asleep.press('Stop');
  // The question is open before the tab falls asleep, so that the later "Stop" is the confirming
  // press, made for a person who has left meanwhile.
  await asleep.button('Cancel').waitFor();
  await asleep.page.evaluate('isAsleep = true');
  await signOut(phone);
  await phone.signIn('idle@korvane.test');
  await asleep.press('Stop');
  await asleep.page.evaluate('isAsleep = false');
  await see(asleep, /^You can now launch/);
  expect(await phone.requests(STOP)).toEqual([]);
});

test('a start whose answer comes after the sign-out signs nobody in', async () => {
  await phone.openSignedIn('demo@korvane.test');
  const {page} = phone;
  let answer = () => {};
  // The executor runs at once, so `answer` is the real resolver before the route below can need
  // it.
  const isDue = new Promise<void>((resolve) => (answer = resolve));
  await page.context().addInitScript(CAN_SLEEP);
  // Only the first such request is held back; the sign-in check after the reload goes through
  // undisturbed.
  await page.context().route('**/account/user', (route) => isDue.then(() => route.continue()), {times: 1});
  const asked = page.context().waitForEvent('request', (request) => request.url().endsWith('/account/user'));
  // Goes on once the new tab has asked who is signed in, so the sign-out falls between question
  // and answer.
  const [starting] = await Promise.all([phone.openTab(), asked]);
  await signOut(phone);
  answer();
  await starting.button('1.Sign in').waitFor();
  // The reload shows that the late answer didn't restore the stored session either.
  await page.reload();
  await phone.button('1.Sign in').waitFor();
});

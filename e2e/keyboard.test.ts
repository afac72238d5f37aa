/*
 * Operates the app by keys and by an input method, and checks where the focus goes and what a
 * screen reader would be told. tabAndPress and unseenStops walk on from wherever the focus is, so
 * the steps before them decide where a walk begins. focused, wrongRoles and isInSight describe the
 * page at the moment they are called, so a test first waits until its screen is there.
 */
import {testPhone} from './phone';

const phone = testPhone();

/** Walks with the tab key, and names the controls on the way that a screen reader is told to be out of sight. */
async function unseenStops(steps: number): Promise<string[]> {
  const stops: string[] = [];
  for (let step = 0; step < steps; step++) {
    await phone.page.keyboard.press('Tab');
    const unseen = await phone.page.evaluate(() => {
      const control = document.activeElement!;
      // A control in sight gives an empty list, which adds nothing to the stops. A hidden one
      // without a label or text gives an empty string, and so still counts.
      return control.closest('[aria-hidden="true"]') ? [control.ariaLabel ?? control.textContent ?? ''] : [];
    });
    stops.push(...unseen);
  }
  return stops;
}

const focused = () =>
  phone.page.evaluate(() => document.activeElement!.ariaLabel ?? document.activeElement!.textContent);

/** Walks on to a control, and presses the key there. */
async function tabAndPress(name: RegExp, key = 'Enter') {
  const {keyboard} = phone.page;
  let steps = 0;
  // The key is pressed before the first look, so a control that already has the focus is left
  // first and found only if the walk comes round to it.
  do {
    // The limit ends a walk that goes round in circles without meeting the control, and says which
    // one it was.
    if (++steps > 60) throw new Error(`The tab key doesn't lead to ${name}`);
    await keyboard.press('Tab');
  } while (!name.test((await focused()) ?? ''));
  await keyboard.press(key);
}

const isInSight = (element: Element) => {
  const {left, top} = element.getBoundingClientRect();
  // The point lies 5 pixels inside the top left corner. Outside the window nothing is found there,
  // and contains(null) is false; an element covered by another one also counts as out of sight.
  return element.contains(document.elementFromPoint(left + 5, top + 5));
};

/** What misleads a screen reader on the page as it stands. */
const wrongRoles = () =>
  phone.page.$$eval(
    ':is(button, [role=switch]) input:not([inert] *), button[role=button][aria-selected], li:not(ul *), h1:empty',
    (elements) => elements.map((element) => element.outerHTML.slice(0, 120)),
  );

test('someone signs in with the keyboard alone, and sees where the focus is', async () => {
  const page = await phone.open();
  const {keyboard} = page;
  await phone.button('1.Sign in').press('Enter');
  const agreement = page.getByRole('checkbox').first();
  // The box starts out ticked: the first press clears it, and the second ticks it again, so the
  // sign-in below goes ahead with the agreement given.
  for (const state of ['false', 'true']) {
    await agreement.press('Space');
    expect(await agreement.getAttribute('aria-checked')).toBe(state);
  }
  expect(await wrongRoles()).toEqual([]);

  const password = page.getByPlaceholder('Please enter your password');
  await page.getByPlaceholder('Please enter your e-mail').first().focus();
  await keyboard.type('demo@korvane.test');
  // The button that empties the field is passed by on the way to the next, and reached on the way back.
  await keyboard.press('Tab');
  await keyboard.press('Shift+Tab');
  expect(await focused()).toBe('Clear');
  await keyboard.press('Tab');
  // The outline is what shows the focus to the eye.
  expect(await password.evaluate((input) => getComputedStyle(input).outlineWidth)).toBe('2px');
  // The line break at the end is typed as Enter, which sends the form.
  await keyboard.type('Demo1234!\n');
  await phone.button('Later').waitFor();
});

test('figures that an input method composes are typed once', async () => {
  const page = await phone.open();
  await phone.press('1.Sign in');
  await phone.tab('E-mail').click();
  const code = page.getByPlaceholder('Verification code').filter({visible: true});
  await code.focus();
  const keyboard = await page.context().newCDPSession(page);
  // Each composition replaces the one before. Taken as new input each time, the three would add up
  // to 334345 instead of 345. The wide figures also have to arrive as ordinary ones.
  for (const text of ['３', '３４', '３４５']) {
    await keyboard.send('Input.imeSetComposition', {text, selectionStart: text.length, selectionEnd: text.length});
  }
  await keyboard.send('Input.insertText', {text: '３４５'});
  expect(await code.inputValue()).toBe('345');
  // What follows in the middle of a text stays together.
  await code.evaluate((input: HTMLInputElement) => input.setSelectionRange(1, 1));
  // The caret stands behind the 3, so 8 and then 9 make 38945. If it jumped to the end after the
  // first figure, the result would be 38459.
  for (const figure of ['８', '９']) await page.keyboard.insertText(figure);
  expect(await code.inputValue()).toBe('38945');
});

test('the tab key passes by the screens and pages that are out of sight, and roles are sound', async () => {
  const page = await phone.openSignedIn();
  await phone.tab('Trades').click();
  await phone.tab('Strategy').click();
  await phone.tab('Record').click();
  // The record has to be drawn before it is left, or there would be nothing hidden for the walk to
  // stumble over.
  await page.getByRole('article').first().waitFor();
  await phone.tab('Robot(4)').click();
  expect(await unseenStops(40)).toEqual([]);
  await page.getByRole('link', {name: /Spot AI Grid/}).click();
  await phone.press('Modify');
  await phone.button(/^Layout:/).waitFor();
  expect(await wrongRoles()).toEqual([]);
});

test('a bot is opened, changed and stopped with the keyboard alone', async () => {
  const page = await phone.openSignedIn();
  await phone.tab('Trades').press('Space');
  await phone.tab('Robot(4)').press('Enter');
  await page.getByRole('link', {name: /Spot AI Grid/}).waitFor();
  // The menu key is the long press of those without a finger.
  await tabAndPress(/^Spot AI Grid/, 'Shift+F10');
  await page.getByRole('checkbox', {name: /Spot AI Grid/}).waitFor();
  for (const [key, checked] of [
    ['Enter', true],
    ['Space', false],
  ] as const) {
    // The key goes to whatever has the focus, so the row must keep it while it turns from a link
    // into a checkbox.
    await page.keyboard.press(key);
    await page.getByRole('checkbox', {name: /Spot AI Grid/, checked}).waitFor();
  }
  await phone.press('Quit');

  await tabAndPress(/^Spot AI Grid/);
  await phone.button('Modify').waitFor();
  await page.keyboard.press('Escape');
  // The list goes on at the bot that was opened.
  await page
    .locator(':focus')
    .and(page.getByRole('link', {name: /Spot AI Grid/}))
    .press('Enter');
  await tabAndPress(/^Modify$/);
  await phone.button('Update').waitFor();
  await phone.loaded();
  await phone.type('Grid Stop Loss', '12');
  await page.waitForTimeout(1000);
  await tabAndPress(/^Update$/);
  await page.getByText('Modify completed').waitFor();
  await tabAndPress(/^Stop$/);
  // The page and the question both have a "Stop". The walk may start only when the dialog has the
  // focus, or it could come upon the button behind it.
  await page.locator('[role=dialog]:focus').waitFor();
  await tabAndPress(/^Stop$/);
  await phone.tab('Robot(3)').waitFor();
});

test('the keys scroll what is in front, and a list that they scroll goes on', async () => {
  // In a window this small the question doesn't fit, so its last words lie out of sight until the
  // End key scrolls to them.
  let page = await phone.openSignedIn('new@korvane.test', {viewport: {width: 320, height: 568}});
  await tabAndPress(/^Bind API$/);
  await tabAndPress(/^Bn/);
  await page.getByRole('textbox', {name: 'API Key'}).fill('abcdefgh12345678');
  await page.getByRole('textbox', {name: 'Secret Key'}).fill('secret1234567890');
  await page.keyboard.press('Enter');
  await page.locator('[role=dialog]:focus').waitFor();
  const end = page.getByRole('dialog').getByText(/^By confirming/);
  expect(await end.evaluate(isInSight)).toBe(false);
  await page.keyboard.press('End');
  expect(await end.evaluate(isInSight)).toBe(true);

  page = await phone.openSignedIn('wallet@korvane.test');
  await phone.tab('Assets').click();
  await phone.press('Withdraw');
  await phone.press('History');
  const rows = page.getByRole('link', {name: /^USDT/});
  await rows.first().waitFor();
  const before = await rows.count();
  await rows.first().focus();
  // From the first row, one press fewer than there are rows reaches the last, and the final press
  // goes beyond it. With 20 rows, 19 presses lead to the twentieth.
  for (let step = 0; step < before; step++) await page.keyboard.press('Tab');
  // Counting starts at 0, so this is the first row after those loaded before. It exists only if
  // the walk made the list fetch more.
  await rows.nth(before).waitFor();
});

test('a screen that takes the focus at once gives it back to the button that opened it', async () => {
  const page = await phone.open();
  await tabAndPress(/^Search$/);
  // The second time the screen is drawn at once.
  for (const key of ['Escape', 'Enter', 'Escape']) {
    // The key goes to the field while the screen is open and to the button while it is closed;
    // whichever has the focus is taken.
    await page.locator('input:focus').or(page.locator('[role=button]:focus')).press(key);
    // Enter has to bring the focus into the field, and Escape back to a button. Waiting for it
    // keeps the next key from coming too early.
    await page.locator(key === 'Enter' ? 'input:focus' : '[role=button]:focus').waitFor();
  }
  expect(await focused()).toBe('Search');
});

test('a key’s row uncovers its delete button while the tab key rests on it', async () => {
  const page = await phone.openSignedIn('idle@korvane.test');
  await phone.press('Personal info');
  await phone.press(/^Bind API/);
  await phone.button(/^Binance.*Update$/).press('Shift+Tab');
  // The trial click goes through only if nothing covers the button, and deletes nothing.
  await phone.button('Delete').click({trial: true});
  await page.keyboard.press('Tab');
  // With the focus back on the row, the row has to lie over its delete button again and take
  // clicks itself.
  await phone.button(/^Binance.*Update$/).click({trial: true});
});

test('whoever has marked a number types over it, also where an answer has just put another one there', async () => {
  const page = await phone.openSignedIn();
  await page
    .getByText(/^[+-]\d+\.\d+%$/)
    .first()
    .click();
  await phone.press('Spot Classic Grid');
  await phone.button('Launch').waitFor();
  await phone.loaded();
  // The suggestions come 700 ms late, which leaves time to mark the interval before a new value is
  // put there.
  await phone.disturb({path: 'v1/t/a/ai/strategy', delay: 700});
  await phone.type('Grid Count', '24');
  const interval = page.getByRole('textbox', {name: 'Grid Interval', exact: true});
  await interval.selectText();
  // The handle keeps the field itself along with its old value, so the next line can compare the
  // two inside the page.
  const before = await interval.evaluateHandle((input: HTMLInputElement) => ({input, value: input.value}));
  await page.waitForFunction(({input, value}) => input.value !== value, before);
  // Nothing is marked again before typing. Had the new value undone the marking, the figures would
  // be added to it instead of replacing it.
  await page.keyboard.type('1.2');
  expect(await interval.inputValue()).toBe('1.2');
});

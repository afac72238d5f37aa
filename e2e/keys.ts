import type {Locator} from 'playwright-core';

/** Each key's formulas run, and the form is drawn, before the next one is pressed. */
const KEY_TIME = 5;

export interface Typing {
  /** Whether the old text is rubbed out sign by sign. Otherwise the first key takes the place of all of it. */
  isRubbedOut?: boolean;
  timeout?: number;
}

/** Types into an input as people do: they tap it, take away what stands there, and press key after key. */
export async function typeInto(input: Locator, text: string, {isRubbedOut = false, timeout}: Typing = {}) {
  await input.click({timeout});
  if (isRubbedOut) await input.press('End', {timeout});
  else await input.selectText({timeout});
  // An empty text leaves nothing in place of what is marked.
  const signs = isRubbedOut ? (await input.inputValue({timeout})).length : Number(text === '');
  for (let sign = 0; sign < signs; sign++) await input.press('Backspace', {timeout, delay: KEY_TIME});
  await input.pressSequentially(text, {delay: KEY_TIME, timeout});
}

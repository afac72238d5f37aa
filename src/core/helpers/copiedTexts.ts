import {replaceDigitalKeyboard, UNSEEN} from './decimals';

/** The length of every code: from a mail, from an authenticator, of an invitation. */
export const CODE_LENGTH = 6;

/** Blanks of every kind, also line breaks. */
const BLANKS = /[\s\u2800\u3164]/g;

/** The letters and signs of Chinese and Japanese keyboards that are as wide as their characters. */
const FULL_WIDTH = /[\uff01-\uff5e]/g;

/** A key, a code or an address as it was meant. It holds no blanks, but copying often brings some along. */
export const withoutBlanks = (text: string): string =>
  text
    .replace(UNSEEN, '')
    .replace(BLANKS, '')
    .replace(FULL_WIDTH, (sign) => String.fromCharCode(sign.charCodeAt(0) - 0xfee0));

/** A coin or a pair as the exchange names it. Keyboards add a blank to a word, and lists show "BTC/USDT". */
export const typedSymbol = (text: string): string => withoutBlanks(text).replace('/', '');

/** Six digits that stand alone, perhaps in two halves: the code in a message that was copied whole. */
const AMONG_WORDS = /(?:^|\D)(\d{3})\W?(\d{3})(?!\d)/;

function readCode(typed: string, strip: (text: string) => string): string {
  const text = replaceDigitalKeyboard(typed);
  const [, ...halves] = AMONG_WORDS.exec(text) ?? [];
  return halves.join('') || strip(text).slice(0, CODE_LENGTH);
}

/** The code of a typed or pasted text. */
export const codeOf = (text: string): string => readCode(text, withoutBlanks);

/** The same for codes of digits alone. */
export const digitCodeOf = (text: string): string => readCode(text, (typed) => typed.replace(/\D/g, ''));

/** What was typed or pasted into an old text, wherever the cursor stood. A text without the old one is new as a whole. */
export function addedTo(old: string, text: string): string {
  for (let place = old.length; place >= 0 && text.length >= old.length; place--) {
    const rest = old.slice(place);
    if (text.startsWith(old.slice(0, place)) && text.endsWith(rest))
      return text.slice(place, text.length - rest.length);
  }
  return text;
}

/** The changed text of a code's field. A whole code that was pasted beside the old one takes its place. */
export function withoutOldCode(old: string, text: string): string {
  const added = addedTo(old, text);
  return codeOf(added).length < CODE_LENGTH ? text : added;
}

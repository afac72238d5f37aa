import {replaceDigitalKeyboard} from './decimals';

/** The length of every code: from a mail, from an authenticator, of an invitation. */
export const CODE_LENGTH = 6;

/** Blanks, line breaks, and characters that nobody sees, such as the marks by which pages let a text break. */
const UNSEEN = /\s|[\u00ad\u061c\u180e\u200b-\u200f\u202a-\u202e\u2060-\u206f\u2800\u3164]/g;

/** A key, a code or an address as it was meant. It holds no blanks, but copying often brings some along. */
export const withoutBlanks = (text: string): string => text.replace(UNSEEN, '');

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

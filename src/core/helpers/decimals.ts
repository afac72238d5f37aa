import {Decimal} from 'decimal.js';

type Operand = number | string;

/** Twenty significant digits, halves rounded away from zero. */
const Exact = Decimal.clone({precision: 20, rounding: Decimal.ROUND_HALF_UP});

/**
 * The four operations on amounts. Each reads its operands as they are written (0.1 is exactly one
 * tenth) and gives a plain number. A text that is no number throws; NaN gives NaN.
 */
export const add = (x: Operand, y: Operand): number => new Exact(x).plus(y).toNumber();
export const minus = (x: Operand, y: Operand): number => new Exact(x).minus(y).toNumber();
export const mul = (x: Operand, y: Operand): number => new Exact(x).times(y).toNumber();
export const div = (x: Operand, y: Operand): number => new Exact(x).div(y).toNumber();

/** The number rounded to n decimals. */
export const round = (x: Operand, n: number): number => new Exact(x).toDecimalPlaces(n).toNumber();

/** A number in plain decimal notation: the shortest text, without an exponent. */
export function plainDecimal(value: Operand): string {
  const text = String(Number(value));
  return text.includes('e') ? new Decimal(text).toFixed() : text;
}

/** Written for a figure that isn't known, as a zero would be taken for the truth. */
export const NO_FIGURE = '--';

/** Keyboards type the decimal mark of their language: a comma, or the Chinese or Arabic sign. */
const DECIMAL_MARKS = /[,，。．٫]/g;

/** Arabic, Persian and full-width digits. The last four bits of each are its value. */
const OTHER_DIGITS = /[\u0660-\u0669\u06F0-\u06F9\uFF10-\uFF19]/g;

/** Characters that nobody sees, such as the marks by which pages let a text break. Copying brings them along. */
export const UNSEEN = /[\u00ad\u061c\u180e\u200b-\u200f\u202a-\u202e\u2060-\u206f\ufeff]/g;

export const withPlainDigits = (text: string): string =>
  text.replace(UNSEEN, '').replace(OTHER_DIGITS, (digit) => String(digit.charCodeAt(0) & 15));

/** A typed number with a point and the digits 0 to 9, whatever the keyboard's language. */
export const replaceDigitalKeyboard = (text: string): string => withPlainDigits(text).replace(DECIMAL_MARKS, '.');

/** Whether a comma may part the thousands: so it does in "1,000" for many people, and in "0,125" for nobody. */
export const isMaybeThousands = (text: string): boolean =>
  /^-?0*[1-9]\d*[,，]\d{3}$/.test(withPlainDigits(text).trim());

/**
 * The number of a typed text: 0 for an empty one, not-a-number for one that is none, such as "1e3" or "0x10". Where
 * people write a decimal comma, inputs have made a point of it.
 */
export function typedNumber(text: string): number {
  if (isMaybeThousands(text)) return Number.NaN;
  const clean = replaceDigitalKeyboard(text).trim();
  return clean === '' || /^-?(\d+\.?\d*|\.\d+)$/.test(clean) ? Number(clean) : Number.NaN;
}

import {Common} from '../core/helpers/Common';

/** A keypad may offer a comma as its decimal mark. */
export const replaceDigitalKeyboard = (text: string): string => text.replaceAll(',', '.');

/**
 * What an input keeps of a typed text: commas as points, without a stray sign. A text that still is no number,
 * such as "1.2.3", stays as it is, so that people see what is refused.
 */
export function cleanAmount(text: string, whole = false): string {
  const clean = Common.checkNumericStr(replaceDigitalKeyboard(text));
  return whole ? clean.replace(/\.$/, '') : clean;
}

/** The number of a typed text: 0 for an empty one, not-a-number for one that can't be read. */
export function parseAmount(text: string, whole = false): number {
  const clean = replaceDigitalKeyboard(text).trim();
  if (clean === '') return 0;
  const pattern = whole ? /^\d+$/ : /^(\d+\.?\d*|\.\d+)$/;
  return pattern.test(clean) ? Number(clean) : Number.NaN;
}

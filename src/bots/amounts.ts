import {Common} from '../core/helpers/Common';
import {plainDecimal, replaceDigitalKeyboard, round} from '../core/helpers/decimals';
import {UtilsManager} from '../core/helpers/UtilsManager';
import type {Range} from '../model/strategyConfig';

/**
 * What an input keeps of a typed text: commas as points, without a stray sign. A text that still is no number,
 * such as "1.2.3", stays as it is, so that people see what is refused. So does the point in a field for
 * whole numbers: without it, 20.5 would read 205. With `decimals` above 0, further ones are cut.
 */
export function cleanAmount(text: string, decimals = 0): string {
  const clean = Common.checkNumericStr(replaceDigitalKeyboard(text));
  return decimals > 0 && /^\d*\.\d+$/.test(clean) ? clean.slice(0, clean.indexOf('.') + 1 + decimals) : clean;
}

/** The number of a typed text: 0 for an empty one, not-a-number for one that can't be read. */
export function parseAmount(text: string, whole = false): number {
  const clean = replaceDigitalKeyboard(text).trim();
  if (clean === '') return 0;
  const pattern = whole ? /^\d+$/ : /^(\d+\.?\d*|\.\d+)$/;
  return pattern.test(clean) ? Number(clean) : Number.NaN;
}

/** The shortest text of a number; nothing for what is no number. */
export const numberText = (value: number): string => (Number.isFinite(Number(value)) ? plainDecimal(value) : '');

/** The text of an optional value: nothing for none. */
export const optionalText = (value: number): string => (value > 0 ? numberText(value) : '');

/** The same with two decimals, or with more where the value has them: an input never shows another number. */
export const twoDecimalsText = (value: number): string =>
  value > 0 && round(value, 2) === Number(value) ? Number(value).toFixed(2) : optionalText(value);

export const rangeText = ({min, max}: Range): string => `${numberText(min)}~${numberText(max)}`;

/** "$12.34": cut, save for whole dollars, which are rounded. */
export const dollars = (value: number, decimals = 2, withPlus = false): string =>
  UtilsManager.addTokenBeforeNumber(value, '$', decimals, true, withPlus);

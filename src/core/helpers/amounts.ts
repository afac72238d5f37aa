import {plainDecimal, round, typedNumber} from './decimals';
import {checkInvalidVal} from './utils';
import {addTokenBeforeNumber} from './UtilsEx';

/** An input for whole numbers refuses them. Those of "100.00" don't count; "1.000" may mean a thousand. */
export const hasDecimals = (text: string): boolean => /\.(?!0{0,2}$)/.test(text);

/** The amount that an input shows: 0 for an empty text, not-a-number for one that is none. */
export function parseAmount(text: string, whole = false): number {
  const shown = checkInvalidVal(text);
  return shown.includes('-') || (whole && hasDecimals(shown)) ? Number.NaN : typedNumber(shown);
}

/** The shortest text of a number; nothing for what is no number. */
export const numberText = (value: number): string => (Number.isFinite(Number(value)) ? plainDecimal(value) : '');

/** The text of an optional value: nothing for none. */
export const optionalText = (value: number): string => (value > 0 ? numberText(value) : '');

/** The same with two decimals, or with more where the value has them: an input never shows another number. */
export const twoDecimalsText = (value: number): string =>
  value > 0 && round(value, 2) === Number(value) ? Number(value).toFixed(2) : optionalText(value);

export const rangeText = ({min, max}: {min: number; max: number}): string => `${numberText(min)}~${numberText(max)}`;

/** "$12.34": cut, save for whole dollars, which are rounded. */
export const dollars = (value: number, decimals = 2): string =>
  addTokenBeforeNumber(value, '$', decimals, {withPlus: false});

/** The same for gains and losses: "+$12.34", "-$12.34". */
export const signedDollars = (value: number, decimals = 2): string => addTokenBeforeNumber(value, '$', decimals);

/** "$12.35": rounded. */
export const roundedDollars = (value: number, decimals = 2): string =>
  addTokenBeforeNumber(value, '$', decimals, {withPlus: false, fixed: true});

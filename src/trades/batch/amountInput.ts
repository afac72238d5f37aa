import {replaceDigitalKeyboard, round} from '../../core/helpers/decimals';

export const PERCENT = {min: 1, max: 100} as const;

/** Nothing while the input is empty or 0. */
export type Amount = number | '';

/** What the input keeps of a typed text, or of the slider's place: a number with at most 2 decimals. */
export function readAmount(text: string | number): Amount {
  const number = Number(replaceDigitalKeyboard(String(text)).replace(/[^\d.]/g, ''));
  return round(number || 0, 2) || '';
}

export const isPercent = (value: Amount): boolean => value !== '' && value >= PERCENT.min && value <= PERCENT.max;

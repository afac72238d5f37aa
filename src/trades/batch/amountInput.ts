import {parseAmount} from '../../core/helpers/amounts';
import {checkInvalidVal} from '../../core/helpers/utils';

export const PERCENT = {min: 1, max: 100} as const;

/** What the input keeps of a typed text. It takes no more than two decimals. */
export const amountText = (typed: string): string => checkInvalidVal(typed, 2);

/** The number in the input: 0 while it is empty or can't be read. */
export const readAmount = (text: string): number => parseAmount(text) || 0;

export const isPercent = (value: number): boolean => value >= PERCENT.min && value <= PERCENT.max;

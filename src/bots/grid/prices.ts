import {div, mul} from '../../core/helpers/decimals';
import {UtilsEx} from '../../core/helpers/UtilsEx';

/** Two decimals; below 1 four digits, as two would hide up to a tenth of the price. */
export const priceDigits = (price: number): number => (price < 1 ? 4 : 2);

/** A price cut for the screen. */
export const priceText = (price: number): string => UtilsEx.converToValidFixed(price, priceDigits(price));

export const percentOf = (value: number, percent: number): number => div(mul(value, percent), 100);

import {CFG, NIM_CFG} from '../config';
import {StrategyType} from '../tables/enums';
import {coinSeparatorOfKind} from '../tables/strategyKinds';
import {writesDecimalComma} from './decimalComma';
import {isMaybeThousands, plainDecimal, replaceDigitalKeyboard} from './decimals';
import {UtilsEx} from './UtilsEx';

export const validEmail = (text: string): boolean => /^[A-Z0-9._%+-]+@[A-Z0-9.-]+\.[A-Z]{1,8}$/i.test(text);

export const validLoginPassword = (text: string): boolean => text.length >= 6;

/**
 * Whether the text is a web address in lower case, with or without "https://". Two plain tests take
 * the place of one pattern that would try every way to divide a long address.
 */
export function isValidURL(text: string): boolean {
  const address = text.replace(/^https?:\/\//, '');
  return /^[\w /.-]*$/.test(address) && /^[\da-z.-]+\.[a-z.]{2}/.test(address);
}

export const objectEmpty = (map?: object | null): boolean => !map || Object.keys(map).length === 0;

export const hasDuplicateElements = (list: readonly unknown[]): boolean => new Set(list).size !== list.length;

/** The text of a step such as 0.001; a very small one is written without an exponent. */
const stepText = (value: number | string): string => (typeof value === 'number' ? plainDecimal(value) : value);

/** The decimals of a step: 0.001 has 3. */
export function valStep(value: number | string | null | undefined): number {
  return value ? (stepText(value).split('.')[1] ?? '').length : 0;
}

/**
 * What an input for numbers shows of a typed text: a number, or the beginning of one, with a point for a comma. Any
 * other text stays as it was typed, so that people see what is refused: without its letter or its sign, "1e3" would
 * read 13, and "-5" 5. So does the point in an input for whole numbers: 20.5 must not read 205. And so does "1,000"
 * unless the phone's region writes decimals with a comma. With `decimals` above 0, further ones are cut.
 */
export function checkInvalidVal(typed: string, decimals = 0): string {
  if (isMaybeThousands(typed) && !writesDecimalComma()) return typed;
  const text = replaceDigitalKeyboard(typed).trim();
  if (!/^-?\d*\.?\d*$/.test(text)) return typed;
  const point = text.indexOf('.');
  return decimals > 0 && point >= 0 ? text.slice(0, point + 1 + decimals) : text;
}

/** The length of an amount input: the integer digits, and room for the decimals of its step. */
export function maxLengthIntegerInput(step: number | string, max = CFG.MAX_LENGTH_MONEY): number {
  return max + stepText(step).length;
}

export const sleep = (seconds: number): Promise<void> => new Promise((resolve) => setTimeout(resolve, seconds * 1000));

/** A mail address as it may be shown to others. */
export const showSafeEmailStr = (mail: string): string => `${mail.slice(0, 3)}**@**${mail.slice(-5)}`;

export const getSymbolImgURL = (coin: string): string => `${NIM_CFG.staticResource}/logo36/${coin}.png`;

/** A symbol as lists show it: without the quote coin, and without the futures prefix for spot bots. */
export function symbolName(symbol: string, strategyKind: number, max?: number): string {
  const name = UtilsEx.getSymbolName(symbol);
  const coin = strategyKind < StrategyType.FUTURE_VALUE ? name.replace('1000', '') : name;
  return UtilsEx.getDispalyStrByLen(coin.replaceAll('/', coinSeparatorOfKind(strategyKind)), max);
}

import {Decimal} from 'decimal.js';

import {LANAGER_STR} from '../registry';
import {DIRECTION} from '../tables/enums';
import {plainDecimal, round} from './decimals';

export type NumberText = number | string | null | undefined;

/** Completes an address from "@" and one more character. */
const MAIL_PROVIDERS: Record<string, string | undefined> = {
  '@g': '@gmail.com',
  '@y': '@yahoo.com',
  '@h': '@hotmail.com',
  '@o': '@outlook.com',
  '@p': '@protonmail.com',
  '@i': '@icloud.com',
  '@q': '@qq.com',
  '@1': '@163.com',
};

/** The plain decimal text of a value; anything that isn't a number counts as 0. */
function textOf(value: NumberText): string {
  const number = Number(value);
  return Number.isFinite(number) ? plainDecimal(number) : '0';
}

/** "1234567" with "," between the groups of three, counted from the right. */
const groupDigits = (digits: string): string => digits.replace(/\d(?=(\d{3})+$)/g, '$&,');

/** Turns numbers into the texts that screens show. Amounts and prices are cut, never rounded up by accident. */
export class UtilsEx {
  /**
   * The value cut to n significant decimals. Every decimal counts from 1 upwards; below 1, and in
   * negative values, they count from the first non-zero one on. With `pad`, zeros fill up to n.
   */
  static converToValidFixed(value: NumberText, n: number, pad = false): string {
    const text = textOf(value);
    const point = text.indexOf('.');
    const counts = {all: Number(text) >= 1, seen: 0};
    let end = point < 0 ? text.length : point + 1;
    for (; point >= 0 && end < text.length; end++) {
      if (!counts.all && counts.seen === 0 && text[end] === '0') continue;
      if (n > 0 && counts.seen === n) break;
      counts.seen++;
      if (n === 0 && Number(text) > 0) return cutAtFirstDecimal(text.slice(0, end + 1));
    }
    const cut = text.slice(0, end);
    if (!pad || n <= 0) return cut;
    return (point < 0 ? `${cut}.` : cut) + '0'.repeat(Math.max(0, n - counts.seen));
  }

  /** The value cut to exactly n decimals. */
  static converToFixed(value: NumberText, n: number): string {
    const [whole = '0', decimals = ''] = textOf(value).split('.');
    return n > 0 ? `${whole}.${decimals.slice(0, n).padEnd(n, '0')}` : whole;
  }

  /** The value rounded to exactly n decimals. */
  static roundToFixed(value: NumberText, n: number): string {
    return UtilsEx.converToFixed(round(textOf(value), n), n);
  }

  /** A value with more than n decimals, raised to the next step of n decimals. */
  static convertToValidCeilFixed(value: NumberText, n: number, pad = false): string {
    const text = textOf(value);
    const decimals = text.split('.')[1]?.length ?? 0;
    return pad || decimals > n ? new Decimal(text).toFixed(n, Decimal.ROUND_UP) : text;
  }

  /** Eight decimals, cut; the small addition makes up for what floating point has lost. */
  static float8(value: NumberText): number {
    const number = Number(value);
    return number ? Math.floor((number + 0.00000000000001) * 100000000) / 100000000 : 0;
  }

  /** The value without an exponent, with at most 20 decimals; the number 0 for nothing and for no number. */
  static transferToNumber(value: NumberText): string | 0 {
    const number = Number(value);
    if (!number || !Number.isFinite(number)) return 0;
    const plain = new Decimal(number);
    return plain.toFixed(Math.min(plain.decimalPlaces(), 20));
  }

  /** "1234567.89" with "," in its integer part; the decimals stay as written. */
  static getThoundsStr(text: string): string {
    const [whole = '', ...decimals] = String(text).split('.');
    return [groupDigits(whole), ...decimals].join('.');
  }

  /** Groups the digits at the start of the text; what follows them stays. */
  static getThoundsStrEx(value: number | string): string {
    const text = typeof value === 'number' ? textOf(value) : String(value);
    return text.replace(/^[+-]?\d+/, groupDigits);
  }

  /** Scaled by ten thousands, for the languages that count in them: `SetManager.countsTenThousands`. */
  static unitConvert(value: number, decimals = 2, withUnit = true): string {
    let scaled = value;
    let level = 0;
    while (UtilsEx._strNumSize(scaled) >= 5 && level < 2) {
      scaled /= 10000;
      level++;
    }
    const unit = withUnit && level > 0 ? LANAGER_STR(level === 1 ? 'ten_thousand' : 'one_million') : '';
    return scaled.toFixed(decimals) + unit;
  }

  /** Scaled by millions and billions, for all other languages. Thousands aren't shortened. */
  static unitConvertEn(value: number, decimals = 2, withUnit = true): string {
    if (UtilsEx._strNumSize(value) < 7) return value.toFixed(decimals);
    const millions = value / 1000000;
    const inMillions = UtilsEx._strNumSize(millions) < 4;
    const unit = withUnit ? LANAGER_STR(inMillions ? 'ten_thousand' : 'one_million') : '';
    return (inMillions ? millions : millions / 1000).toFixed(decimals) + unit;
  }

  /** Scaled by a fixed step: millions, thousands or not at all. The unit is that of millions in each case. */
  static unitConvertEn2(value: number, decimals = 2, withUnit = true, step = 0): string {
    const divisor = [1000000, 1000, 1][step] ?? 1;
    return (value / divisor).toFixed(decimals) + (withUnit ? LANAGER_STR('ten_thousand') : '');
  }

  /** Characters before the point; a minus sign is one. */
  static _strNumSize(value: number): number {
    return (textOf(value).split('.')[0] ?? '').length;
  }

  /** "BTCUSDT" is BTC, "BTCUSDT/ETHUSDT" is BTC/ETH. */
  static getSymbolName(symbol: string): string {
    const name = symbol.replace(/USDT\//gi, '/');
    const quote = name.lastIndexOf('USDT');
    return quote < 0 ? name : name.slice(0, quote) + name.slice(quote + 4);
  }

  static getDispalyStrByLen(text: string, max = 8): string {
    return text.length > max ? `${text.slice(0, max)}...` : text;
  }

  /** A query parameter of an address; the empty text when it has none of that name. */
  static getParameterByName(name: string, address: string): string {
    const escaped = name.replace(/[.*+?^${}()|[\]\\]/g, '\\$&');
    const found = new RegExp(`[?&]${escaped}=([^&#]*)`).exec(address);
    const value = (found?.[1] ?? '').replace(/\+/g, ' ');
    try {
      return decodeURIComponent(value);
    } catch {
      return value;
    }
  }

  static getRandomNum(min: number, max: number): number {
    return min + Math.round(Math.random() * (max - min));
  }

  /** The number of today within the year, for records that are kept for a day. */
  static getNowDay(): number {
    const now = new Date();
    return Math.ceil((now.getTime() - Date.UTC(now.getFullYear(), 0, 1)) / 86400000);
  }

  /** The direction of a swipe. A move below the threshold gives 0, which is also the number of UP. */
  static getDirection(x0: number, y0: number, x1: number, y1: number, threshold = 8): DIRECTION {
    const dx = x1 - x0;
    const dy = y1 - y0;
    const isSideways = Math.abs(dx) > Math.abs(dy);
    const distance = isSideways ? dx : dy;
    if (distance > threshold) return isSideways ? DIRECTION.RIGHT : DIRECTION.UP;
    if (distance < -threshold) return isSideways ? DIRECTION.LEFT : DIRECTION.DOWN;
    return 0;
  }

  /** "name@g" becomes a whole address; `type` is the shortcut that was found. */
  static fastMail(mail: string): {mail: string; type: string} {
    const type = mail.slice(-2);
    const domain = MAIL_PROVIDERS[type];
    return domain ? {mail: mail.slice(0, -2) + domain, type} : {mail, type: ''};
  }
}

/** Without decimals a value above 1 is rounded by its first one; a smaller one, and 1.05 as "1.0", keeps that digit. */
function cutAtFirstDecimal(text: string): string {
  return Number(text) > 1 ? String(Math.round(Number(text))) : text;
}

/** "+$12.34": the sign, the unit and the amount, which is cut unless it is `fixed`: then it is rounded. */
export function addTokenBeforeNumber(
  value: NumberText,
  token: string,
  decimals = 2,
  {withPlus = true, fixed = false} = {},
): string {
  const number = Number(value) || 0;
  if (number === 0) return `${token}0.00`;
  const magnitude = Math.abs(number);
  const amount = fixed ? UtilsEx.roundToFixed(magnitude, decimals) : UtilsEx.converToValidFixed(magnitude, decimals);
  const plus = withPlus ? '+' : '';
  return (number > 0 ? plus : '-') + token + amount;
}

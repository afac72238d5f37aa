import dayjs from 'dayjs';
import customParseFormat from 'dayjs/plugin/customParseFormat';
import utc from 'dayjs/plugin/utc';

import {getCalendar} from '../../platform/locale';
import {LANAGER_STR, NIM_SETMANAGER} from '../registry';

dayjs.extend(customParseFormat);
dayjs.extend(utc);

const DAY = 86400;
const DAY_MS = DAY * 1000;

/** The latest time that is taken for seconds; greater numbers are milliseconds. */
const LAST_SECOND = 2147483647;

const MONTHS_ZH = ['一', '二', '三', '四', '五', '六', '七', '八', '九', '十', '十一', '十二'];
const MONTH_STYLES = [
  MONTHS_ZH.map((month) => `${month}月`),
  MONTHS_ZH.map((_, index) => `${index + 1}月`),
  MONTHS_ZH,
  MONTHS_ZH.map((_, index) => String(index + 1)),
];
const WEEK_DAYS_ZH = ['星期天', '星期一', '星期二', '星期三', '星期四', '星期五', '星期六'];
const WEEK_DAY_KEYS = ['sun', 'mon', 'tues', 'wed', 'thur', 'fri', 'sat'];

/** English puts the day first. Until the settings exist, the app speaks English. */
const isEnglish = (): boolean => NIM_SETMANAGER?.isEn ?? true;

function getNumStr(value: number | string, width = 2, fill = '0'): string {
  return String(value).padStart(width, fill);
}

function toMilliseconds(time: number, unit = 1000): number {
  return time > LAST_SECOND ? time : time * unit;
}

/** The padded fields of a time, in UTC or in the device's zone. */
function fieldsOf(date: Date, isUtc: boolean) {
  return isUtc
    ? {
        year: String(date.getUTCFullYear()),
        month: getNumStr(date.getUTCMonth() + 1),
        day: getNumStr(date.getUTCDate()),
        hour: getNumStr(date.getUTCHours()),
        minute: getNumStr(date.getUTCMinutes()),
        second: getNumStr(date.getUTCSeconds()),
      }
    : {
        year: String(date.getFullYear()),
        month: getNumStr(date.getMonth() + 1),
        day: getNumStr(date.getDate()),
        hour: getNumStr(date.getHours()),
        minute: getNumStr(date.getMinutes()),
        second: getNumStr(date.getSeconds()),
      };
}
type Fields = ReturnType<typeof fieldsOf>;

/** Writes a time by its fields; a time of 0 or below is no time and gives the empty text. */
function write(time: number, unit: number, isUtc: boolean, text: (fields: Fields) => string): string {
  return time > 0 ? text(fieldsOf(new Date(toMilliseconds(time, unit)), isUtc)) : '';
}

/** Whole days, hours and minutes of a number of seconds. */
function partsOf(seconds: number): {days: number; hours: number; minutes: number} {
  return {
    days: Math.trunc(seconds / DAY),
    hours: Math.trunc((seconds % DAY) / 3600),
    minutes: Math.trunc((seconds % 3600) / 60),
  };
}

const isSameDay = (first: Date, second: Date): boolean =>
  first.getFullYear() === second.getFullYear() &&
  first.getMonth() === second.getMonth() &&
  first.getDate() === second.getDate();

/**
 * Times of the service as texts, and back. A time is a number of seconds, or of milliseconds when it
 * is too great for seconds. The device's zone is used only where the name of an argument says so.
 */
export class UtilTime {
  static readonly TAG = 'UtilTime';
  private static serverTime = 0;
  private static serverTimeSetAt = 0;
  private static startTime = 0;

  static defaultSymbol(): string {
    return isEnglish() ? '/' : '-';
  }

  static getNumStr = getNumStr;

  static getTimeFullStrByTimeNum(time: number, local = 0, unit = 1000, s1 = '/', s2 = '/', s3 = ' ', s4 = ':'): string {
    const dayFirst = !local && isEnglish();
    return write(time, unit, !local, ({year, month, day, hour, minute}) => {
      const date = dayFirst ? [day, s1, month, s2, year] : [year, s1, month, s2, day];
      return [...date, s3, hour, s4, minute].join('');
    });
  }

  static getTimeFullStrByTimeNum2(
    time: number,
    local = 0,
    unit = 1000,
    s1 = '/',
    s2 = '/',
    s3 = ' ',
    s4 = ':',
    s5 = ':',
  ): string {
    const text = UtilTime.getTimeFullStrByTimeNum(time, local, unit, s1, s2, s3, s4);
    return text + write(time, unit, !local, ({second}) => s5 + second);
  }

  /** Year first in every language. */
  static getTimeYearFullStrByTimeNum(time: number, isUtc = true, unit = 1000, s1 = '-', s2 = ' ', s3 = ':'): string {
    return write(time, unit, isUtc, ({year, month, day, hour, minute}) =>
      [year, s1, month, s1, day, s2, hour, s3, minute].join(''),
    );
  }

  static getTimeStrByTimeNum(time: number, isUtc = true, unit = 1000, s1 = ':'): string {
    return write(time, unit, isUtc, ({hour, minute}) => hour + s1 + minute);
  }

  static getTimeYearDayFullStrByTimeNum(time: number, isUtc = true, unit = 1000, s1 = UtilTime.defaultSymbol()): string {
    const dayFirst = isUtc && isEnglish();
    return write(time, unit, isUtc, ({year, month, day}) =>
      (dayFirst ? [day, month, year] : [year, month, day]).join(s1),
    );
  }

  static getTimeTimeStrByTimeNum(time: number, unit = 1000, s1 = ':', s2 = ':', suffix = ''): string {
    return write(time, unit, false, ({hour, minute, second}) => hour + s1 + minute + s2 + second + suffix);
  }

  static getMSStrByTimeNum(time: number, unit = 1000, s1 = ':'): string {
    return UtilTime.getTimeStrByTimeNum(time, false, unit, s1);
  }

  static getDayStrByTimeNum(time: number, unit = 1000, s1 = '-'): string {
    return UtilTime.getTimeYearDayFullStrByTimeNum(time, false, unit, s1);
  }

  static getDayStrByTimeNumNoYear(time: number, unit = 1000, s1 = '-'): string {
    return write(time, unit, false, ({month, day}) => month + s1 + day);
  }

  static getTimeNoYearStrByTimeNum(time: number, local = 0, unit = 1000, s1 = '/', s2 = ' ', s3 = ':'): string {
    const text = UtilTime.getTimeNoYearMonthStrByTimeNum(time, local, unit, s1, s2);
    return text + write(time, unit, !local, ({minute}) => s3 + minute);
  }

  static getTimeNoYearMonthStrByTimeNum(time: number, local = 0, unit = 1000, s1 = '/', s2 = ' '): string {
    const dayFirst = !local && isEnglish();
    return write(time, unit, !local, ({month, day, hour}) => {
      const date = dayFirst ? [day, month] : [month, day];
      return date.join(s1) + s2 + hour;
    });
  }

  static DateToString(date?: Date | null): string {
    if (!date) return '1970-01-01';
    const {year, month, day} = fieldsOf(date, true);
    return [year, month, day].join('-');
  }

  static DateToStringShort(date?: Date | null): string {
    if (!date) return '01-01';
    const {month, day} = fieldsOf(date, true);
    return isEnglish() ? day + UtilTime.defaultSymbol() + month : `${month}-${day}`;
  }

  static DateTimeToString(date?: Date | null, local = 0): string {
    if (!date) return '1970-01-01';
    const isUtc = local === 0;
    const {year, month, day, hour, minute, second} = fieldsOf(date, isUtc);
    const dayFirst = isUtc && isEnglish();
    const dateText = (dayFirst ? [day, month, year] : [year, month, day]).join(UtilTime.defaultSymbol());
    return `${dateText} ${hour}:${minute}:${second}`;
  }

  static StringToDate(text = '2009-01-01', local = 0): Date {
    const [first = NaN, month = NaN, last = NaN] = text.split(UtilTime.defaultSymbol()).map(Number);
    if (local) return new Date(first, month - 1, last);
    const [year, day] = isEnglish() ? [last, first] : [first, last];
    return new Date(Date.UTC(year, month - 1, day));
  }

  /** A text without both a date and a time gives the current time. */
  static StringToDateTime(text = '2009-01-01 00:00:00', local = 0): Date {
    const [dateText, timeText, ...rest] = text.split(' ');
    if (dateText === undefined || timeText === undefined || rest.length > 0) return new Date();
    const [first = NaN, month = NaN, last = NaN] = dateText.split(UtilTime.defaultSymbol()).map(Number);
    const [hour = NaN, minute = NaN, second = NaN] = timeText.split(':').map(Number);
    if (local !== 0) return new Date(first, month - 1, last, hour, minute, second);
    const [year, day] = isEnglish() ? [last, first] : [first, last];
    return new Date(Date.UTC(year, month - 1, day, hour, minute, second));
  }

  /** Refuses a day that the month doesn't have, such as 30 February. */
  static check(text: string): boolean {
    const written = isEnglish() ? text.slice(0, 2) : text.slice(-2);
    return UtilTime.StringToDate(text).getUTCDate() === Number(written);
  }

  static checkDateTime(text: string): boolean {
    const hasBothParts = text.split(' ').length === 2;
    return hasBothParts && UtilTime.StringToDateTime(text).getUTCSeconds() === Number(text.slice(-2));
  }

  /** "1d 2h 3m": the parts above 0, without seconds. */
  static getTimeLen(
    seconds: number,
    dayWord = LANAGER_STR('date_day2'),
    hourWord = LANAGER_STR('timer_hour_short'),
    minuteWord = LANAGER_STR('timer_minute_short'),
  ): string {
    return UtilTime.lengthText(seconds, `${dayWord} `, `${hourWord} `, minuteWord);
  }

  /** As `getTimeLen`, without blanks. */
  static getTimeLen2(
    seconds: number,
    dayWord = LANAGER_STR('date_day'),
    hourWord = LANAGER_STR('timer_hour_short'),
    minuteWord = LANAGER_STR('timer_minute_short'),
  ): string {
    return UtilTime.lengthText(seconds, dayWord, hourWord, minuteWord);
  }

  /** As `getTimeLen`, but the minutes always stand, and the hours stand after days. */
  static getPeriodTime(
    seconds: number,
    dayWord = LANAGER_STR('date_day2'),
    hourWord = LANAGER_STR('timer_hour_short'),
    minuteWord = LANAGER_STR('timer_minute_short'),
  ): string {
    const {days, hours, minutes} = partsOf(seconds);
    const dayText = days > 0 ? `${days}${dayWord} ` : '';
    const hourText = days > 0 || hours > 0 ? `${hours}${hourWord} ` : '';
    return `${dayText}${hourText}${minutes}${minuteWord}`;
  }

  private static lengthText(seconds: number, dayWord: string, hourWord: string, minuteWord: string): string {
    const {days, hours, minutes} = partsOf(Math.abs(seconds));
    const part = (count: number, word: string) => (count > 0 ? `${count}${word}` : '');
    return (seconds < 0 ? '-' : '') + part(days, dayWord) + part(hours, hourWord) + part(minutes, minuteWord);
  }

  static getTimeOffDay(seconds: number, s1 = ':', s2 = ':', suffix = ''): string {
    const {hours, minutes} = partsOf(seconds);
    return getNumStr(hours) + s1 + getNumStr(minutes) + s2 + getNumStr(Math.trunc(seconds % 60)) + suffix;
  }

  /** The second of the day in the device's zone. */
  static getTimeOffsetDay(time: number, unit = 1000): number {
    const date = new Date(toMilliseconds(time, unit));
    return date.getHours() * 3600 + date.getMinutes() * 60 + date.getSeconds();
  }

  static isValide(seconds: number, reference: number, days = 0): boolean {
    return seconds + days * DAY > reference;
  }

  static getMonthByNumber(month: number, style = 0, suffix = ''): string {
    const names = MONTH_STYLES[Math.min(Math.max(style, 0), 3)];
    return (names?.[month - 1] ?? '-') + suffix;
  }

  static getTimeOfWeek(time: number, unit = 1000, style = 0): string {
    const day = new Date(toMilliseconds(time, unit)).getDay();
    if (style === 1) return LANAGER_STR(`common_short_${WEEK_DAY_KEYS[day]}`);
    return WEEK_DAYS_ZH[day] ?? '';
  }

  static isWeekend(seconds: number): boolean {
    return new Date(seconds * 1000).getDay() % 6 === 0;
  }

  static isToday(dateText: string): boolean {
    return isSameDay(new Date(dateText.replace(/-/g, '/')), new Date());
  }

  /** Whether the milliseconds lie in the UTC day before today's. */
  static isYesterday(time: number): boolean {
    return Math.floor(time / DAY_MS) === Math.floor(Date.now() / DAY_MS) - 1;
  }

  static IsOneDay(first: number | string, second: number | string): boolean {
    return isSameDay(new Date(first), new Date(second));
  }

  /** A later or earlier date. A month that lacks the day ends with its own last day. */
  static DateAdd(unit = '', amount = 0, date = new Date()): Date {
    const units: Record<string, dayjs.ManipulateType | undefined> = {
      fullyear: 'year',
      month: 'month',
      date: 'day',
      hours: 'hour',
      minutes: 'minute',
      seconds: 'second',
    };
    const known = units[unit.toLowerCase()];
    return known ? dayjs(date).add(amount, known).toDate() : new Date(date);
  }

  /** The days of the month that holds the time. */
  static getMounthHasDays(time: number): number {
    return dayjs(toMilliseconds(time)).daysInMonth();
  }

  /**
   * The midnight of the n-th such week day (1 Sunday to 7 Saturday) of a month of this year, counted
   * from the end when n is negative; 0 when the month has no such day.
   */
  static getDateOfMonthOfWeekOfDay(month: number, n: number, weekDay: number): number {
    const first = new Date(new Date().getFullYear(), month - 1, 1);
    const count = dayjs(first).daysInMonth();
    const days = Array.from({length: count}, (_, index) => index + 1).filter(
      (day) => (first.getDay() + day - 1) % 7 === weekDay - 1,
    );
    const day = n === 0 ? undefined : days.at(n > 0 ? n - 1 : n);
    return day === undefined ? 0 : new Date(first.getFullYear(), month - 1, day).getTime();
  }

  /** The time of day of one time on the date of another (0 is today), in seconds. */
  static convertTimeToSameDay(time: number, day = 0): number {
    const clock = new Date(toMilliseconds(time));
    const date = day === 0 ? new Date() : new Date(toMilliseconds(day));
    date.setHours(clock.getHours(), clock.getMinutes(), clock.getSeconds(), clock.getMilliseconds());
    return date.getTime() / 1000;
  }

  static initSystemBeginTime(): void {
    UtilTime.startTime = Date.now();
  }

  /** Milliseconds since the start. */
  static getTimer(): number {
    if (UtilTime.startTime === 0) UtilTime.initSystemBeginTime();
    return Date.now() - UtilTime.startTime;
  }

  static setTimeStamp(serverTime: number): void {
    UtilTime.serverTime = serverTime;
    UtilTime.serverTimeSetAt = UtilTime.getTimer();
    UtilTime.MyLog(
      '服務器時間:',
      UtilTime.getTimeFullStrByTimeNum(serverTime),
      '本地時間:',
      UtilTime.getTimeFullStrByTimeNum(Date.now()),
    );
  }

  /** The server's clock in milliseconds; the device's own stands in until the server's is known. */
  static getTimeStamp(): number {
    if (UtilTime.serverTime > 0) return UtilTime.serverTime + UtilTime.getTimer() - UtilTime.serverTimeSetAt;
    UtilTime.serverTime = Date.now();
    UtilTime.serverTimeSetAt = UtilTime.getTimer();
    return UtilTime.serverTime;
  }

  static getTimeStampSecond(): number {
    return UtilTime.getTimeStamp() / 1000;
  }

  static MyLog(...values: unknown[]): void {
    const now = new Date();
    const {hour, minute, second} = fieldsOf(now, false);
    const time = `${hour}:${minute}:${second}:${getNumStr(now.getMilliseconds(), 3)}`;
    console.log(`${time}[${UtilTime.TAG}]`, ...values);
  }

  static Sleep(seconds: number): Promise<void> {
    return new Promise((resolve) => setTimeout(resolve, seconds * 1000));
  }
}

const NO_OFFSET = '+0:00';

/** "+08:00" in milliseconds. */
function offsetMilliseconds(offset: string): number {
  const [, sign, hours, minutes] = /^([+-]?)(\d+):(\d+)$/.exec(offset) ?? [];
  const length = (Number(hours ?? 0) * 60 + Number(minutes ?? 0)) * 60000;
  return sign === '-' ? -length : length;
}

/** Times as texts at an offset to UTC, such as the zone that the user chose. */
export class UtilTimeEx {
  static getNumStr = getNumStr;

  static fmtTimeNoYearStrByTimeNum = (): string => 'DD/MM HH:mm';
  static fmtTimeFullStrByTimeNum = (): string => 'DD/MM/YYYY HH:mm';
  static fmtDateTimeToString = (): string => 'DD/MM/YYYY HH:mm:ss';
  static fmtStringToDateTime = (): string => 'DD/MM/YYYY HH:mm:ss';
  static fmtDateToStringShort = (): string => 'DD/MM';

  static getTimeNoYearStrByTimeNum(
    milliseconds: number,
    offset = '',
    format = UtilTimeEx.fmtTimeNoYearStrByTimeNum(),
  ): string {
    return UtilTimeEx.write(milliseconds, offset, format);
  }

  static getTimeFullStrByTimeNum(
    milliseconds: number,
    offset = '',
    format = UtilTimeEx.fmtTimeFullStrByTimeNum(),
  ): string {
    return UtilTimeEx.write(milliseconds, offset, format);
  }

  static getDateTimeToString(milliseconds: number, offset = '', format = UtilTimeEx.fmtDateTimeToString()): string {
    return UtilTimeEx.write(milliseconds, offset, format);
  }

  static getDateToStringShort(milliseconds: number, offset = '', format = UtilTimeEx.fmtDateToStringShort()): string {
    return UtilTimeEx.write(milliseconds, offset, format) || '01-01';
  }

  /** The time written in a text, in milliseconds; NaN when the text can't be read. */
  static getStringToDateTime(text: string, offset = '', format = UtilTimeEx.fmtStringToDateTime()): number {
    const shift = offsetMilliseconds(UtilTimeEx.safeConverTimeOffset(offset));
    return dayjs.utc(text, format).valueOf() - shift;
  }

  static checkDateTime(text: string): boolean {
    return UtilTimeEx.getStringToDateTime(text) > 0;
  }

  /** The offset of a zone's name: "UTC+8" is "+08:00". */
  static converTimeZoneUtc(zoneName: string): string {
    const zone = zoneName.replace('UTC', '');
    return `${zone.slice(0, 1)}${getNumStr(zone.slice(1))}:00`;
  }

  static getSystemTimeZone(): string {
    return getCalendar().timeZone;
  }

  /** The whole hours of the device zone's standard offset. */
  static getSystemUtcHourOffset(): number {
    const now = new Date();
    const offsetOf = (date: Date): number => -date.getTimezoneOffset();
    const standard = Math.min(offsetOf(new Date(now.getFullYear(), 0, 1)), offsetOf(new Date(now.getFullYear(), 6, 1)));
    const isSummerTime = offsetOf(now) > standard;
    return Math.floor(offsetOf(now) / 60) - (isSummerTime ? 1 : 0);
  }

  static getSystemUtcHourStr(): string {
    const hours = UtilTimeEx.getSystemUtcHourOffset();
    return hours >= 0 ? `UTC+${hours}` : `UTC${hours}`;
  }

  static safeConverTimeOffset(offset: string): string {
    return offset || NO_OFFSET;
  }

  private static write(milliseconds: number, offset: string, format: string): string {
    if (!(milliseconds > 0)) return '';
    const shift = offsetMilliseconds(UtilTimeEx.safeConverTimeOffset(offset));
    return dayjs
      .utc(milliseconds + shift)
      .locale('en')
      .format(format);
  }
}

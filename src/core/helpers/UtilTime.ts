import {NIM_SETMANAGER} from '../registry';
import {TimeCalendar} from './TimeCalendar';
import {fieldsOf, getNumStr, toMilliseconds, type Fields} from './timeFields';

/** English puts the day before month and year. Until the settings exist, the app speaks English. */
const isEnglish = (): boolean => NIM_SETMANAGER?.isEn ?? true;

/** Without a year, a date with the month first would be read as another day in most languages. */
const putsMonthFirst = (): boolean => NIM_SETMANAGER?.putsMonthFirst ?? false;

/** Writes a time by its fields; a time of 0 or below, or beyond the calendar, gives the empty text. */
function write(time: number, unit: number, isUtc: boolean, text: (fields: Fields) => string): string {
  const date = new Date(toMilliseconds(time, unit));
  return time > 0 && date.getTime() > 0 ? text(fieldsOf(date, isUtc)) : '';
}

/**
 * Times of the service as texts, and back. A time is a number of seconds, or of milliseconds when it
 * is too great for seconds. The device's zone is used only where the name of an argument says so.
 */
export class UtilTime extends TimeCalendar {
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

  static getTimeYearDayFullStrByTimeNum(
    time: number,
    isUtc = true,
    unit = 1000,
    s1 = UtilTime.defaultSymbol(),
  ): string {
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
    const dayFirst = !local && !putsMonthFirst();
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
    return putsMonthFirst() ? `${month}-${day}` : `${day}/${month}`;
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

  /** Refuses a day that the month doesn't have, such as 30 February. The year may stand first or last. */
  static check(text: string): boolean {
    const numbers = text.split(/[-/]/).map(Number);
    const [year = NaN, month = NaN, day = NaN] = /^\d{4}/.test(text) ? numbers : numbers.reverse();
    const date = new Date(Date.UTC(year, month - 1, day));
    return date.getUTCDate() === day && date.getUTCMonth() === month - 1;
  }

  static checkDateTime(text: string): boolean {
    const hasBothParts = text.split(' ').length === 2;
    return hasBothParts && UtilTime.StringToDateTime(text).getUTCSeconds() === Number(text.slice(-2));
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

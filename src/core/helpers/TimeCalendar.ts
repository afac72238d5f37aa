import dayjs from 'dayjs';

import {LANAGER_STR} from '../registry';
import {getNumStr, toMilliseconds} from './timeFields';

const DAY = 86400;
const DAY_MS = DAY * 1000;

const MONTHS_ZH = ['一', '二', '三', '四', '五', '六', '七', '八', '九', '十', '十一', '十二'];
const MONTH_STYLES = [
  MONTHS_ZH.map((month) => `${month}月`),
  MONTHS_ZH.map((_, index) => `${index + 1}月`),
  MONTHS_ZH,
  MONTHS_ZH.map((_, index) => String(index + 1)),
];
const WEEK_DAYS_ZH = ['星期天', '星期一', '星期二', '星期三', '星期四', '星期五', '星期六'];
const WEEK_DAY_KEYS = ['sun', 'mon', 'tues', 'wed', 'thur', 'fri', 'sat'] as const;

/** Whole days, hours and minutes of a number of seconds. */
function partsOf(seconds: number): {days: number; hours: number; minutes: number} {
  return {
    days: Math.trunc(seconds / DAY),
    hours: Math.trunc((seconds % DAY) / 3600),
    minutes: Math.trunc((seconds % 3600) / 60),
  };
}

function lengthText(seconds: number, dayWord: string, hourWord: string, minuteWord: string): string {
  const {days, hours, minutes} = partsOf(Math.abs(seconds));
  const part = (count: number, word: string) => (count > 0 ? `${count}${word}` : '');
  return (seconds < 0 ? '-' : '') + part(days, dayWord) + part(hours, hourWord) + part(minutes, minuteWord);
}

/** Durations and the calendar. Everyone reaches them as members of `UtilTime`. */
export class TimeCalendar {
  /** "1d 2h 3m": the parts above 0, without seconds. */
  static getTimeLen(
    seconds: number,
    dayWord = LANAGER_STR('date_day2'),
    hourWord = LANAGER_STR('timer_hour_short'),
    minuteWord = LANAGER_STR('timer_minute_short'),
  ): string {
    return lengthText(seconds, `${dayWord} `, `${hourWord} `, minuteWord);
  }

  /** As `getTimeLen`, without blanks. */
  static getTimeLen2(
    seconds: number,
    dayWord = LANAGER_STR('date_day'),
    hourWord = LANAGER_STR('timer_hour_short'),
    minuteWord = LANAGER_STR('timer_minute_short'),
  ): string {
    return lengthText(seconds, dayWord, hourWord, minuteWord);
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

  static getTimeOffDay(seconds: number, s1 = ':', s2 = ':', suffix = ''): string {
    const {hours, minutes} = partsOf(seconds);
    return getNumStr(hours) + s1 + getNumStr(minutes) + s2 + getNumStr(Math.trunc(seconds % 60)) + suffix;
  }

  /** The second of the day in the device's zone. */
  static getTimeOffsetDay(time: number): number {
    const date = new Date(toMilliseconds(time));
    return date.getHours() * 3600 + date.getMinutes() * 60 + date.getSeconds();
  }

  static isValide(seconds: number, reference: number, days = 0): boolean {
    return seconds + days * DAY > reference;
  }

  static getMonthByNumber(month: number, style = 0, suffix = ''): string {
    const names = MONTH_STYLES[Math.min(Math.max(style, 0), 3)];
    return (names?.[month - 1] ?? '-') + suffix;
  }

  static getTimeOfWeek(time: number, style = 0): string {
    const day = new Date(toMilliseconds(time)).getDay();
    if (style === 1) return LANAGER_STR(`common_short_${WEEK_DAY_KEYS[day]}`);
    return WEEK_DAYS_ZH[day] ?? '';
  }

  static isWeekend(seconds: number): boolean {
    return new Date(seconds * 1000).getDay() % 6 === 0;
  }

  static isToday(dateText: string): boolean {
    return TimeCalendar.IsOneDay(dateText, Date.now());
  }

  /** Whether the milliseconds lie in the UTC day before today's. */
  static isYesterday(time: number): boolean {
    return Math.floor(time / DAY_MS) === Math.floor(Date.now() / DAY_MS) - 1;
  }

  /** The library reads the texts: the phone's engine knows no dates with "/", and takes those with "-" for UTC. */
  static IsOneDay(first: number | string, second: number | string): boolean {
    return dayjs(first).isSame(second, 'day');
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
}

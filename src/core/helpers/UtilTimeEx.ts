/*
 * Writes instants as the clock at a given UTC offset shows them, and reads such texts back.
 * Writing adds the offset to the instant and formats the sum as if it were UTC; reading parses the
 * text as UTC and takes the offset off again. The device's zone therefore has no part in either,
 * and an empty offset means UTC. Separate methods tell the device's own zone and its standard
 * offset.
 */
import dayjs from 'dayjs';
import customParseFormat from 'dayjs/plugin/customParseFormat';
import utc from 'dayjs/plugin/utc';

import {getCalendar} from '../../platform/locale';
import {getNumStr} from './timeFields';

// Both plugins must be in place before the first call: dayjs.utc comes from one, and reading a
// text by a given format from the other.
dayjs.extend(customParseFormat);
dayjs.extend(utc);

const NO_OFFSET = '+0:00';

/** "+08:00" in milliseconds. */
function offsetMilliseconds(offset: string): number {
  // The sign may be missing, and a text of another shape counts as no offset. "-03:30" gives 210
  // minutes, so -12600000.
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

  /** A moment in seconds as the clock of a zone such as "UTC+8" shows it; nothing for 0. */
  static showUTCTimeStr(seconds: number, zone: string, format?: string): string {
    return UtilTimeEx.getTimeFullStrByTimeNum(seconds * 1000, UtilTimeEx.converTimeZoneUtc(zone), format);
  }

  static getDateTimeToString(milliseconds: number, offset = '', format = UtilTimeEx.fmtDateTimeToString()): string {
    return UtilTimeEx.write(milliseconds, offset, format);
  }

  static getDateToStringShort(milliseconds: number, offset = '', format = UtilTimeEx.fmtDateToStringShort()): string {
    // Writing gives the empty text for 0 or less, which this replaces.
    return UtilTimeEx.write(milliseconds, offset, format) || '01-01';
  }

  /** The time written in a text, in milliseconds; NaN when the text can't be read. */
  static getStringToDateTime(text: string, offset = '', format = UtilTimeEx.fmtStringToDateTime()): number {
    const shift = offsetMilliseconds(UtilTimeEx.safeConverTimeOffset(offset));
    return dayjs.utc(text, format).valueOf() - shift;
  }

  static checkDateTime(text: string): boolean {
    // NaN is not above 0, so an unreadable text fails, and so does a time at or before the start
    // of 1970.
    return UtilTimeEx.getStringToDateTime(text) > 0;
  }

  /** The offset of a zone's name: "UTC+8" is "+08:00". */
  static converTimeZoneUtc(zoneName: string): string {
    // The first character after "UTC" is taken for the sign and the rest for whole hours: "UTC-10"
    // becomes "-10:00".
    const zone = zoneName.replace('UTC', '');
    return `${zone.slice(0, 1)}${getNumStr(zone.slice(1))}:00`;
  }

  static getSystemTimeZone(): string {
    return getCalendar().timeZone;
  }

  /** The whole hours of the device zone's standard offset. */
  static getSystemUtcHourOffset(): number {
    const now = new Date();
    // getTimezoneOffset counts minutes west of UTC, hence the minus.
    const offsetOf = (date: Date): number => -date.getTimezoneOffset();
    // Summer time raises the offset, so the smaller of January's and July's is the standard one in
    // both hemispheres.
    const standard = Math.min(offsetOf(new Date(now.getFullYear(), 0, 1)), offsetOf(new Date(now.getFullYear(), 6, 1)));
    const isSummerTime = offsetOf(now) > standard;
    // Half hours round down: 330 minutes give 5, and -210 give -4.
    return Math.floor(offsetOf(now) / 60) - (isSummerTime ? 1 : 0);
  }

  static getSystemUtcHourStr(): string {
    const hours = UtilTimeEx.getSystemUtcHourOffset();
    // A negative number brings its own minus.
    return hours >= 0 ? `UTC+${hours}` : `UTC${hours}`;
  }

  static safeConverTimeOffset(offset: string): string {
    return offset || NO_OFFSET;
  }

  private static write(milliseconds: number, offset: string, format: string): string {
    const shift = offsetMilliseconds(UtilTimeEx.safeConverTimeOffset(offset));
    const moment = dayjs.utc(milliseconds + shift);
    // The unshifted time is tested, so an offset can't blank a valid moment. The fixed locale
    // keeps month names English.
    return milliseconds > 0 && moment.isValid() ? moment.locale('en').format(format) : '';
  }
}

/*
 * Pins the texts, parsing, calendar answers and server clock of the time helpers. Before each test
 * the registry gets word and settings stubs whose language flags the test may flip midway. Groups
 * of tests run under a chosen process time zone, which shows which results follow UTC and which
 * follow the device. Where an answer depends on the present moment, fake timers fix it. The zone
 * found at the start is put back at the end.
 */
import {runInThisContext} from 'node:vm';

import {fillRegistry} from '../registry';
import type {SetManager} from '../SetManager';
import {UtilsEx} from './UtilsEx';
import {UtilsManager} from '../UtilsManager';
import {UtilTime} from './UtilTime';
import {UtilTimeEx} from './UtilTimeEx';

/** 5 January 2024, 08:03:09 UTC, in seconds. */
const TIME = 1704441789;
/** 1 July 2024, 01:30 UTC. */
const SUMMER = 1719797400;

/**
 * The settings stub reads both flags through getters, so a flag changed inside a test counts from
 * the next call on. They start afresh before each test.
 */
let isEn = false;
let putsMonthFirst = true;
beforeEach(() => {
  isEn = false;
  putsMonthFirst = true;
  fillRegistry({
    // A key without a word comes back as itself, which is why a week day is expected as
    // "common_short_fri" further down.
    LANAGER_STR: (key: string) =>
      ({date_day2: 'd', date_day: 'D', timer_hour_short: 'h', timer_minute_short: 'm'})[key] ?? key,
    NIM_SETMANAGER: {
      get isEn() {
        return isEn;
      },
      get putsMonthFirst() {
        return putsMonthFirst;
      },
    } as SetManager,
  });
});

/** The tests have an environment of their own; the clock follows the process that runs them. */
const setZone = (zone: string): void => {
  // Runs the assignment in the main context, because setting TZ on the sandbox's own process
  // object would leave the clock as it was. JSON.stringify turns the zone into a quoted literal
  // for that code.
  runInThisContext(`process.env.TZ = ${JSON.stringify(zone)}`);
};
/**
 * Read while the file loads, before a beforeAll hook has changed the zone; later it would name a
 * test's zone.
 */
const ownZone = Intl.DateTimeFormat().resolvedOptions().timeZone;
afterAll(() => setZone(ownZone));

// Dates end at 8.64e15 milliseconds on either side of 1970. Beyond that the Date is invalid and
// its time is NaN, which must end as empty text and not as "NaN/NaN".
test('a damaged time far beyond the calendar is no time', () => {
  expect(UtilTime.getTimeFullStrByTimeNum2(1e21)).toBe('');
  expect(UtilTimeEx.getTimeFullStrByTimeNum(1e24)).toBe('');
});

// St. John's lies behind UTC by a half-hour offset and Tokyo nine hours ahead, so a local field
// slipping into a UTC text would change the expected hour.
describe.each(['UTC', 'America/St_Johns', 'Asia/Tokyo'])('in the zone %s', (zone) => {
  beforeAll(() => setZone(zone));

  test('writes UTC fields, with the day first in English, and without a year in most languages', () => {
    // A function rather than a list, so that each call writes the texts anew under the flags of
    // that moment.
    const texts = () => [
      UtilTime.getTimeFullStrByTimeNum(TIME),
      UtilTime.getTimeFullStrByTimeNum2(TIME * 1000),
      UtilTime.getTimeYearFullStrByTimeNum(TIME),
      UtilTime.getTimeYearDayFullStrByTimeNum(TIME),
      UtilTime.getTimeNoYearStrByTimeNum(TIME),
      UtilTime.getTimeNoYearMonthStrByTimeNum(TIME),
      UtilTime.DateToStringShort(new Date(TIME * 1000)),
      UtilTime.DateTimeToString(new Date(TIME * 1000)),
    ];
    expect(texts()).toEqual([
      '2024/01/05 08:03',
      '2024/01/05 08:03:09',
      '2024-01-05 08:03',
      '2024-01-05',
      '01/05 08:03',
      '01/05 08',
      '01-05',
      '2024-01-05 08:03:09',
    ]);
    // Only the texts without a year follow this flag. Entries 4 to 6 turn to day first, while
    // entry 0, which has a year, stays as it was.
    putsMonthFirst = false;
    expect([texts()[0], ...texts().slice(4, 7)]).toEqual(['2024/01/05 08:03', '05/01 08:03', '05/01 08', '05/01']);
    isEn = true;
    expect(texts()).toEqual([
      '05/01/2024 08:03',
      '05/01/2024 08:03:09',
      '2024-01-05 08:03',
      '05/01/2024',
      '05/01 08:03',
      '05/01 08',
      '05/01',
      '05/01/2024 08:03:09',
    ]);
  });

  // The language sets both separator and order, so writing and reading must happen under the same
  // flag. With local set to 1 the year comes first even in English, as in "2024/01/05". TIME is a
  // whole second, so nothing is lost on the way.
  test('reads what it wrote, in both orders', () => {
    for (const english of [true, false]) {
      isEn = english;
      const date = new Date(TIME * 1000);
      expect(UtilTime.StringToDateTime(UtilTime.DateTimeToString(date))).toEqual(date);
      expect(UtilTime.StringToDateTime(UtilTime.DateTimeToString(date, 1), 1)).toEqual(date);
    }
  });

  test('refuses days and times that do not exist', () => {
    // Date.UTC rolls 30 February 2024 over to 1 March; the day read back is then 1 instead of 30,
    // and the text is refused.
    expect(['2024-02-29', '2024-02-30', 'text'].map(UtilTime.check)).toEqual([true, false, false]);
    expect(['2024-02-29', '29/02/2024', '2023-02-29', '30/02/2024'].map(UtilTime.check)).toEqual([
      true,
      true,
      false,
      false,
    ]);
    // 75 seconds roll over to 15 of the next minute, which no longer matches the last two
    // characters. A time without a date is refused for lack of its second part.
    expect(['2024-02-29 10:00:59', '2024-02-29 10:00:75', '10:00:59'].map(UtilTime.checkDateTime)).toEqual([
      true,
      false,
      false,
    ]);
    isEn = true;
    expect(['29/02/2024', '30/02/2024'].map(UtilTime.check)).toEqual([true, false]);
  });

  test('writes an instant at the offset of a zone, and reads it back', () => {
    // "UTC+8" becomes "+08:00", so 08:03:09 UTC is written as 16:03:09. Ten hours behind UTC the
    // same instant falls on the evening before, 4 January.
    const offset = UtilTimeEx.converTimeZoneUtc('UTC+8');
    expect(UtilTimeEx.getDateTimeToString(TIME * 1000, offset)).toBe('05/01/2024 16:03:09');
    expect(UtilTimeEx.getDateTimeToString(TIME * 1000, UtilTimeEx.converTimeZoneUtc('UTC-10'))).toBe(
      '04/01/2024 22:03:09',
    );
    expect(UtilTimeEx.getTimeFullStrByTimeNum(TIME * 1000, '', 'YYYY MMM D HH:mm:ss')).toBe('2024 Jan 5 08:03:09');
    for (const format of ['DD/MM/YYYY HH:mm:ss', 'MMM DD YYYY HH:mm:ss', 'YYYY MMM D HH:mm:ss']) {
      // The formats hold no milliseconds, so the extra 999 must vanish and the reading give the
      // whole second again.
      const text = UtilTimeEx.getDateTimeToString(TIME * 1000 + 999, offset, format);
      expect(UtilTimeEx.getStringToDateTime(text, offset, format)).toBe(TIME * 1000);
    }
    expect(UtilTimeEx.checkDateTime('no time')).toBe(false);
  });
});

// St. John's is at UTC-3:30 in winter and UTC-2:30 in summer. TIME is therefore 04:33:09 there,
// and SUMMER is 23:00 on 30 June, still in the month before the UTC one.
describe('in a zone with summer time and half hours', () => {
  beforeAll(() => setZone('America/St_Johns'));
  afterEach(() => jest.useRealTimers());

  test('writes local fields where asked', () => {
    expect(UtilTime.getTimeFullStrByTimeNum(SUMMER, 1)).toBe('2024/06/30 23:00');
    expect(UtilTime.getDayStrByTimeNum(TIME)).toBe('2024-01-05');
    expect(UtilTime.getTimeTimeStrByTimeNum(TIME)).toBe('04:33:09');
    expect(UtilTime.getTimeOffsetDay(SUMMER)).toBe(23 * 3600);
    expect(UtilTime.getMounthHasDays(SUMMER)).toBe(30);
  });

  // Rounding goes down: -3.5 hours give -4 in January. In July -2.5 gives -3, and the hour of
  // summer time taken off makes -4 again.
  test.each([TIME, SUMMER])('names the zone by its standard offset at any time of the year (%p)', (now) => {
    jest.useFakeTimers({now: now * 1000});
    expect(UtilTimeEx.getSystemUtcHourStr()).toBe('UTC-4');
  });

  test('tells days apart by the calendar that each question means', () => {
    // 23:00 on 30 June here, already 1 July in UTC.
    jest.useFakeTimers({now: SUMMER * 1000});
    // isToday goes by the device's calendar, where it is still 30 June. isYesterday goes by UTC,
    // where it is 1 July, so the last millisecond of 30 June counts, but neither the midnight
    // after it nor the last millisecond of 29 June does.
    expect(UtilTime.isToday('2024-06-30')).toBe(true);
    const utcMidnight = Date.UTC(2024, 6, 1);
    expect([utcMidnight - 1, utcMidnight, utcMidnight - 86400001].map(UtilTime.isYesterday)).toEqual([
      true,
      false,
      false,
    ]);
    expect(UtilTime.IsOneDay(SUMMER * 1000, '2024/06/30')).toBe(true);
  });

  test('keeps both calendars apart when year, month, day and week day all differ', () => {
    // Saturday 1 January 2022, 01:30 UTC: here it is still 22:00 on Friday.
    const now = new Date(Date.UTC(2022, 0, 1, 1, 30));
    const seconds = now.getTime() / 1000;
    jest.useFakeTimers({now});
    expect([UtilTime.DateToString(now), UtilTime.DateToStringShort(now), UtilsEx.getNowDay()]).toEqual([
      '2022-01-01',
      '01-01',
      366,
    ]);
    // In UTC it is already Saturday, so a weekend here would betray the wrong calendar. The last
    // value is local midnight, 22 hours before now.
    expect([
      UtilTime.getDayStrByTimeNum(seconds),
      UtilTime.getTimeOfWeek(seconds, 1),
      UtilTime.isWeekend(seconds),
      UtilsManager.ins.getTodayUnHourMinSecMill(),
    ]).toEqual(['2021-12-31', 'common_short_fri', false, seconds - 22 * 3600]);
  });

  test('finds the n-th week day of a month from either end', () => {
    // The year comes from the present clock, so it has to be fixed to 2024 for these dates to
    // hold.
    jest.useFakeTimers({now: SUMMER * 1000});
    const dayOf = (month: number, n: number, weekDay: number) =>
      new Date(UtilTime.getDateOfMonthOfWeekOfDay(month, n, weekDay)).toDateString();
    // March 2024 begins on a Friday, so its Sundays are 3, 10 and so on, and the second is the
    // 10th. Counted from the end, -1 picks the last Saturday of February, the 24th. A sixth Sunday
    // doesn't exist and gives 0.
    expect(dayOf(3, 2, 1)).toBe('Sun Mar 10 2024');
    expect(dayOf(2, -1, 7)).toBe('Sat Feb 24 2024');
    expect(UtilTime.getDateOfMonthOfWeekOfDay(2, 6, 1)).toBe(0);
  });
});

test('a time that is none gives no text', () => {
  expect([0, -5].map((time) => UtilTime.getTimeFullStrByTimeNum(time))).toEqual(['', '']);
  expect(UtilTimeEx.getDateToStringShort(0)).toBe('01-01');
  expect([UtilTime.DateToStringShort(null), UtilTime.DateTimeToString(undefined)]).toEqual(['01-01', '1970-01-01']);
});

// The border is the greatest signed 32-bit number. One more is read as milliseconds, which is not
// quite 25 days after the start of 1970.
test('tells seconds from milliseconds by their size', () => {
  expect(UtilTime.getTimeYearFullStrByTimeNum(2147483647)).toBe('2038-01-19 03:14');
  expect(UtilTime.getTimeYearFullStrByTimeNum(2147483648)).toBe('1970-01-25 20:31');
});

// 90061 is one day, one hour, one minute and one second; the second is dropped. The blank belongs
// to the day and hour words, so a length that ends with one of them keeps it, as in "1h ".
test.each([
  [90061, '1d 1h 1m', '1D1h1m', '1d 1h 1m'],
  [3600, '1h ', '1h', '1h 0m'],
  [86400, '1d ', '1D', '1d 0h 0m'],
  [60, '1m', '1m', '1m'],
  [30, '', '', '0m'],
])('%p seconds last %p, %p or %p', (seconds, length, dense, period) => {
  expect([UtilTime.getTimeLen(seconds), UtilTime.getTimeLen2(seconds), UtilTime.getPeriodTime(seconds)]).toEqual([
    length,
    dense,
    period,
  ]);
});

// The sign is written before the parts, so 30 seconds below 0, with no whole minute, leave the
// minus alone.
test('a length below 0 carries a minus', () => {
  expect([-30, -3660].map((seconds) => UtilTime.getTimeLen(seconds))).toEqual(['-', '-1h 1m']);
});

// 31 January plus a month ends on 29 February, as 2024 is a leap year. The unit is matched without
// regard to case, and an unknown one gives an unchanged copy.
test('DateAdd leaves the given date alone and stays within the month', () => {
  const date = new Date(2024, 0, 31);
  expect(UtilTime.DateAdd('Month', 1, date)).toEqual(new Date(2024, 1, 29));
  expect(UtilTime.DateAdd('weeks', 1, date)).toEqual(date);
  expect(date).toEqual(new Date(2024, 0, 31));
});

test('the server clock runs on from the time it was set to', () => {
  jest.useFakeTimers({now: TIME * 1000});
  // setTimeStamp logs both clocks, which would clutter the test output.
  jest.spyOn(console, 'log').mockImplementation(() => {});
  expect(UtilTime.getTimeStamp()).toBe(TIME * 1000);
  UtilTime.setTimeStamp(SUMMER * 1000);
  jest.advanceTimersByTime(2500);
  expect(UtilTime.getTimeStampSecond()).toBe(SUMMER + 2.5);
  // This test stands outside the group whose afterEach restores the timers, so it does so itself.
  jest.useRealTimers();
});

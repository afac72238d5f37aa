/*
 * Asks the platform anew on each call and keeps nothing. Most answers come from the first locale,
 * with a default for an empty list; the others come from the calendar.
 */
import {getCalendar, getLocales, type DeviceLocale} from '../platform/locale';

/** The device's own ideas of language, region, calendar and units. */
export class ZKLocalize {
  static getLocales = (): DeviceLocale[] => getLocales();
  static getTimeZone = (): string => getCalendar().timeZone;
  static getNumberFormatSettings = (): {decimalSeparator: string; groupingSeparator: string} => {
    // Without a locale, numbers are written as 1,234.5.
    const {decimalSeparator, groupingSeparator} = getLocales()[0] ?? {decimalSeparator: '.', groupingSeparator: ','};
    return {decimalSeparator, groupingSeparator};
  };
  /**
   * Reads all locales, skips those without a currency and keeps duplicates.
   */
  static getCurrencies = (): string[] => getLocales().flatMap(({currencyCode}) => (currencyCode ? [currencyCode] : []));
  static getCountry = (): string => getLocales()[0]?.countryCode ?? '';
  static getCalendar = (): string => getCalendar().calendar;
  static getTemperatureUnit = (): 'celsius' | 'fahrenheit' => getLocales()[0]?.temperatureUnit ?? 'celsius';
  static uses24HourClock = (): boolean => getCalendar().uses24HourClock;
  static usesMetricSystem = (): boolean => getLocales()[0]?.usesMetricSystem ?? true;
}

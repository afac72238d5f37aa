/*
 * Turns the device's language and calendar settings into plain values with every gap filled, so
 * that callers needn't check for null.
 */
import {getCalendars, getLocales as deviceLocales} from 'expo-localization';

/**
 * An empty country or currency code means that the device names none.
 */
export interface DeviceLocale {
  languageTag: string;
  languageCode: string;
  countryCode: string;
  currencyCode: string;
  temperatureUnit: 'celsius' | 'fahrenheit';
  decimalSeparator: string;
  groupingSeparator: string;
  usesMetricSystem: boolean;
}

/**
 * Keeps the device's order. Only the measurement system "us" counts as not metric, so an unknown
 * or British one is metric; an unknown temperature unit becomes Celsius.
 */
export function getLocales(): DeviceLocale[] {
  return deviceLocales().map((locale) => ({
    languageTag: locale.languageTag,
    // From the tag: many Android versions give Indonesian its old code "in" beside the tag "id-ID".
    languageCode: locale.languageTag.split('-')[0] ?? '',
    countryCode: locale.regionCode ?? '',
    currencyCode: locale.currencyCode ?? '',
    temperatureUnit: locale.temperatureUnit === 'fahrenheit' ? 'fahrenheit' : 'celsius',
    decimalSeparator: locale.decimalSeparator ?? '.',
    groupingSeparator: locale.digitGroupingSeparator ?? ',',
    usesMetricSystem: locale.measurementSystem !== 'us',
  }));
}

/**
 * Only the first calendar counts; without one the answer is Gregorian, UTC and 24 hours.
 */
export function getCalendar(): {calendar: string; timeZone: string; uses24HourClock: boolean} {
  const first = getCalendars()[0];
  return {
    calendar: first?.calendar ?? 'gregory',
    timeZone: first?.timeZone ?? 'UTC',
    uses24HourClock: first?.uses24hourClock ?? true,
  };
}

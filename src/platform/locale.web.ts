/*
 * Derives the same locale values from the browser's language tags and its number and date formats.
 * What the browser doesn't tell, such as the currency, stays empty or is guessed from the country.
 */
import type {DeviceLocale} from './locale';

export type {DeviceLocale};

/**
 * The country is the first two-letter part after the language: "zh-Hant-TW" gives "TW", and a bare
 * "en" gives none and so counts as metric and Celsius.
 */
export function getLocales(): DeviceLocale[] {
  return navigator.languages.map((languageTag) => {
    const [languageCode = '', ...rest] = languageTag.split('-');
    const country = rest.find((part) => part.length === 2)?.toUpperCase() ?? '';
    return {
      languageTag,
      languageCode,
      countryCode: country,
      currencyCode: '',
      temperatureUnit: country === 'US' ? 'fahrenheit' : 'celsius',
      // Worked out when asked for: a number format takes long to make, and the start only needs the language.
      get decimalSeparator() {
        return separator(languageTag, 'decimal') ?? '.';
      },
      get groupingSeparator() {
        return separator(languageTag, 'group') ?? ',';
      },
      usesMetricSystem: country !== 'US',
    };
  });
}

/**
 * Five digits before the point, since some languages, such as Spanish, don't group four.
 */
const separator = (languageTag: string, type: 'decimal' | 'group'): string | undefined =>
  new Intl.NumberFormat(languageTag).formatToParts(12345.6).find((part) => part.type === type)?.value;

export function getCalendar(): {calendar: string; timeZone: string; uses24HourClock: boolean} {
  // The hour must be asked for: without it `hour12` is undefined, and every clock would seem to
  // run 24 hours.
  const options = new Intl.DateTimeFormat(undefined, {hour: 'numeric'}).resolvedOptions();
  return {calendar: options.calendar, timeZone: options.timeZone, uses24HourClock: !options.hour12};
}

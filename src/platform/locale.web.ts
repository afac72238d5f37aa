import type {DeviceLocale} from './locale';

export type {DeviceLocale};

export function getLocales(): DeviceLocale[] {
  return navigator.languages.map((languageTag) => {
    const [languageCode = '', ...rest] = languageTag.split('-');
    const parts = new Intl.NumberFormat(languageTag).formatToParts(12345.6);
    const country = rest.find((part) => part.length === 2)?.toUpperCase() ?? '';
    return {
      languageTag,
      languageCode,
      countryCode: country,
      currencyCode: '',
      temperatureUnit: country === 'US' ? 'fahrenheit' : 'celsius',
      decimalSeparator: parts.find((part) => part.type === 'decimal')?.value ?? '.',
      groupingSeparator: parts.find((part) => part.type === 'group')?.value ?? ',',
      usesMetricSystem: country !== 'US',
    };
  });
}

export function getCalendar(): {calendar: string; timeZone: string; uses24HourClock: boolean} {
  const options = new Intl.DateTimeFormat(undefined, {hour: 'numeric'}).resolvedOptions();
  return {calendar: options.calendar, timeZone: options.timeZone, uses24HourClock: !options.hour12};
}

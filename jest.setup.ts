/** Settings live in memory in tests, and texts are in English. */
jest.mock('expo-sqlite/kv-store', () => {
  const entries = new Map<string, string>();
  return {
    __esModule: true,
    default: {
      getItem: async (key: string) => entries.get(key) ?? null,
      setItem: async (key: string, value: string) => void entries.set(key, value),
      removeItem: async (key: string) => entries.delete(key),
    },
  };
});

jest.mock('expo-localization', () => ({
  getLocales: () => [{languageTag: 'en-US', languageCode: 'en', regionCode: 'US'}],
  getCalendars: () => [{calendar: 'gregory', timeZone: 'UTC', uses24hourClock: true}],
}));

// Texts read in English, as for an app whose language is loaded.
beforeAll(() => {
  const {langMaps} = require('./src/i18n/languages');
  langMaps.en ??= require('./src/i18n/tables/en/en').default;
});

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

/**
 * What a test file leaves running would go on without its environment, and hold up its worker: the saved store alone
 * waits five seconds for its storage.
 */
const running = new Set<NodeJS.Timeout>();
for (const name of ['setTimeout', 'setInterval'] as const) {
  const start = globalThis[name] as (...args: unknown[]) => NodeJS.Timeout;
  const remembered = (...args: unknown[]) => {
    const timer = start(...args);
    running.add(timer);
    return timer;
  };
  globalThis[name] = Object.assign(remembered, start) as never;
}
const {clearTimeout: end} = globalThis;
afterAll(() => running.forEach((timer) => end(timer)));

// Texts read in English, as for an app whose language is loaded.
beforeAll(() => {
  const {langMaps} = require('./src/i18n/languages');
  langMaps.en ??= require('./src/i18n/tables/en/en').default;
});

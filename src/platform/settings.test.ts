/*
 * Checks which variables the settings module reports as missing or wrong, in development and
 * release builds and for different systems. Each case builds its own copy of that module through
 * `load`, because the environment is judged while the module is evaluated. The cases then read the
 * collected faults, either from the error that `assertSettings` throws or from the list that
 * `settingFaults` returns.
 */
import {NIM_CFG} from '../core/config';

function load(environment: Record<string, string>): typeof import('./settings') {
  const before = {...process.env};
  Object.assign(process.env, environment);
  try {
    let loaded: typeof import('./settings') | undefined;
    // A module registry of its own makes `require` evaluate the settings again; a cached copy
    // would keep the faults of an earlier environment.
    jest.isolateModules(() => {
      loaded = require('./settings');
    });
    return loaded!;
  } finally {
    process.env = before;
  }
}

test('a development build runs without any setting', () => {
  expect(() => load({}).assertSettings()).not.toThrow();
  expect(NIM_CFG.pro.httpUrl).toMatch(/^http:.*\/$/);
  expect(NIM_CFG.codePushKey).toMatch(/^[a-zA-Z0-9]{37}$/);
});

test('a release build names the settings that it lacks or that point to a development machine', () => {
  const {assertSettings, settings} = load({
    EXPO_PUBLIC_RELEASE: '1',
    EXPO_PUBLIC_API_URL: 'https://api.example.com/',
    EXPO_PUBLIC_RESOURCE_URL: 'http://localhost:4010/res',
    EXPO_PUBLIC_SESSION_KEY: 'development-key1',
  });
  expect(settings.apiUrl).toBe('https://api.example.com/');
  let message = '';
  try {
    assertSettings();
  } catch (error) {
    message = String(error);
  }
  // One name for each kind of fault: a local host, the development value itself, and no value at
  // all.
  for (const name of ['RESOURCE_URL', 'SESSION_KEY', 'SESSION_IV']) expect(message).toContain(`EXPO_PUBLIC_${name}`);
  expect(message).not.toContain('EXPO_PUBLIC_API_URL');
  expect(message).not.toContain('development-key1');
});

test.each([
  ['API_URL', 'https://api.example.com', 'https://api.example.com/'],
  ['RESOURCE_URL', 'http://files.example.com', 'https://files.example.com'],
  ['INVITE_URL', 'https://example.com/share', 'https://example.com/share?code='],
  ['CHANNEL', '', 'appstore'],
  ['CHANNEL', 'dev', 'testflight'],
  ['UPDATES_URL', 'http://updates.example.com', 'https://updates.example.com'],
  ['KLINE_API_URL', 'HTTP://candles.example.com/', 'https://candles.example.com/'],
  ['TELEGRAM_AUTH_URL', 'sign.example.com', 'https://sign.example.com'],
  ['OKX_AUTH_URL', 'http://consent.example.com', ''],
  ['ANALYTICS_URL', 'http://events.example.com', ''],
  ['GUIDE_URL', 'http://guides.example.com', 'https://guides.example.com'],
  ['SESSION_KEY', 'k'.repeat(20), 'k'.repeat(32)],
  ['SESSION_IV', 'é'.repeat(16), 'v'.repeat(16)],
])('a release build refuses the %s %j and takes %j', (name, bad, good) => {
  const variable = `EXPO_PUBLIC_${name}`;
  const check = (value: string) => load({EXPO_PUBLIC_RELEASE: '1', [variable]: value}).assertSettings;
  // The other required variables are still unset, so both calls throw; only the variable's name in
  // the message tells a refused value from an accepted one.
  expect(check(bad)).toThrow(variable);
  expect(check(good)).not.toThrow(variable);
});

test('a release for the browser needs nothing that only phones use', () => {
  const {settingFaults} = load({EXPO_PUBLIC_RELEASE: '1'});
  expect(settingFaults(['web'])).toEqual(expect.arrayContaining(['EXPO_PUBLIC_API_URL']));
  // The comma matters: `EXPO_PUBLIC_WHATSAPP_CHANNEL_URL` is required in browsers too, and a bare
  // CHANNEL would match it.
  expect(settingFaults(['web']).join()).not.toMatch(/UPDATE|CHANNEL,|GOOGLE|TELEGRAM_AUTH/);
});

test.each([
  ['google', ['ios']],
  ['self', ['ios']],
  ['appstore', ['android']],
  ['testflight', ['android']],
])('a release that %s hands out is refused for %j alone', (shop, refusing) => {
  const {settingFaults} = load({EXPO_PUBLIC_RELEASE: '1', EXPO_PUBLIC_CHANNEL: shop});
  const refuses = (system: string) => settingFaults([system]).join().includes('EXPO_PUBLIC_CHANNEL');
  // `web` and `all` have no list of shops, so no shop is refused for them.
  expect(['android', 'ios', 'web', 'all'].filter(refuses)).toEqual(refusing);
});

test('a development build too refuses an address that would lead nowhere', () => {
  // Plain http passes here, since development builds apply only the rules marked `always`.
  expect(load({EXPO_PUBLIC_API_URL: 'http://192.168.1.5:4010/api'}).assertSettings).toThrow('"/" at its end');
  expect(load({EXPO_PUBLIC_API_URL: 'http://192.168.1.5:4010/api/'}).assertSettings).not.toThrow();
});

/*
 * Runs the language engine against a faked phone, from launch to lookup, start-up and change of
 * language. Each `launch` clears the module registry, sets the mocks and only then requires the
 * modules, so the engine, the settings and the loaded tables start anew. The imports here are
 * types only: they vanish at run time and load nothing ahead of the mocks. Tests must therefore
 * use what `launch` returns, since a module required before it belongs to another registry.
 */
import type * as Languages from './languages';
import type * as Lookup from './lookup';
import type * as Prepare from './prepareLanguage';
import type * as Engine from './ZKLocalization';
import type * as Settings from '../core/ExStorage';
import type * as Manager from '../core/SetManager';

interface Phone {
  /** Tag and language code of the device's first locale. */
  locale?: [tag: string, code: string];
  /**
   * The code saved as the user's choice; it may be one that the app doesn't know.
   */
  stored?: string;
  edition?: string;
}

/** The modules of a fresh launch. */
function launch({locale = ['en-US', 'en'], stored, edition = 'Korvane'}: Phone = {}) {
  jest.resetModules();
  // Unlike `jest.mock`, `doMock` isn't hoisted, so it can use the arguments of `launch`, but it
  // reaches only modules required after it.
  jest.doMock('../platform/product', () => ({...jest.requireActual('../platform/product'), displayName: edition}));
  jest.doMock('../platform/locale', () => ({
    getLocales: () => (locale[0] ? [{languageTag: locale[0], languageCode: locale[1]}] : []),
  }));
  // An object rather than a bare string, so a test that took it from `launch` sees what is written
  // later.
  const saved = {settings: JSON.stringify(stored ? {appLangV1: stored} : {})};
  jest.doMock('../platform/storage', () => ({
    storage: {
      getItem: async () => saved.settings,
      async changeItem(_: string[], change: (stored: string[]) => string) {
        saved.settings = change([saved.settings]);
      },
    },
  }));
  const {ExStorage} = require('../core/ExStorage') as typeof Settings;
  const {SetManager} = require('../core/SetManager') as typeof Manager;
  const languages = require('./languages') as typeof Languages;
  // Tests can't run `import()`.
  for (const [code, language] of Object.entries(languages.LANGUAGES)) {
    // Replaced in the very record that `loadLanguage` reads, and before anything asks for a table.
    if (language?.load) language.load = async () => require(`./tables/${code}/${code}`);
  }
  const {ZKLocalization} = require('./ZKLocalization') as typeof Engine;
  const lookup = require('./lookup') as typeof Lookup;
  const prepare = require('./prepareLanguage') as typeof Prepare;
  const toast = jest.fn();
  require('../core/registry').fillRegistry({Toast: {show: toast}, LANAGER_STR: lookup.LANAGER_STR});
  return {toast, ExStorage, SetManager, ...languages, ZKLocalization, ...lookup, ...prepare, saved};
}

/**
 * Waits for one turn of the timer queue, by which time the promise callbacks already waiting have
 * run.
 */
const settled = () => new Promise((resolve) => setTimeout(resolve, 0));

describe('a lookup', () => {
  let app: ReturnType<typeof launch>;
  beforeAll(async () => {
    app = launch();
    await app.prepareLanguage();
    // The unit differs from USDT on purpose: 'trade_bot_usdt_spot_morethan' must come out with
    // USD, while 'my_withdraw_min_count', which doesn't start with "trade", keeps USDT.
    const store = {getState: () => ({common: {symbolUnit: 'USD'}})};
    require('../core/registry').fillRegistry({store});
  });

  // An empty text, as of 'order_position', is still a text and comes back empty; a missing one
  // comes back as its key, with the values dropped. 'errorcode.30041' keeps its "%s" when no value
  // is given. 'errorcode.constructor.name' finds nothing because only own properties count, and
  // 'a.b.c.d.e' has five parts, one more than a path may have.
  test.each([
    ['common_cancel', [], 'Cancel'],
    ['trade_text', [0.1, 0.2], 'It must be a multiple of 0.1. This value will be automatically adjusted to 0.2.'],
    ['home_marke_24h_updown', [], '24h Chg%'],
    ['trade_bot_usdt_spot_morethan', [20], "'Initial Positions'must be greater than 20 USD"],
    ['my_withdraw_min_count', [20], 'The min withdrawal amount is 20 USDT.'],
    ['order_position', [], ''],
    ['', [], ''],
    ['Twitter', [], 'Twitter'],
    ['no_such_key', ['a value'], 'no_such_key'],
    ['errorcode.0', [], 'Save completed'],
    ['errorcode.30041', [], 'Invalid or incorrect %s'],
    ['errorcode.30041', ['API Key'], 'Invalid or incorrect API Key'],
    ['errorcode.30043', ['API Key'], 'Invalid IP address'],
    ['errorcode.21014', [], 'errorcode.21014'],
    ['errorcode.constructor.name', [], 'errorcode.constructor.name'],
    ['errorcode', [], 'errorcode'],
    ['a.b.c.d.e', [], 'a.b.c.d.e'],
    ['trade_strategy_hint_help_16', [], 'Below Min Amount'],
    ['trade_stop_history_kind_title_113', [], 'Symbol not on Whitelist'],
  ])('of %j with %j gives %j', (key, values, text) => {
    expect(app.ZKLocalization.getInstance().locales(key, ...values)).toBe(text);
  });

  test('of something that is no text does not fail', () => {
    // Neither finds a text, so the lookup returns before it calls `key.startsWith`, which a number
    // doesn't have.
    expect([app.LANAGER_STR(undefined as never), app.LANAGER_STR(7 as never)]).toEqual(['', '7']);
  });

  test('for a toast leaves no placeholder', () => {
    // `errorText` hands over a subject even when the caller names none, so a "%s" in the message
    // is filled.
    expect(app.errorText(30004)).toBe('This entry already exists');
    expect(app.errorText(30047)).toBe('Expired API Key');
    expect(app.errorText(20006)).toBe('The account does not exist');
    expect(app.errorText(30041, 'Passphrase')).toBe('Invalid or incorrect Passphrase');
  });
});

// The whole tag is tried first, then the bare code: 'zh-CN' equals a device code once in lower
// case, while 'pt-BR' equals none and is found by 'pt'. 'id' leads to 'ba', the app's own code for
// it.
test.each([
  ['zh-CN', 'zh', 'zh-Hans'],
  ['zh-TW', 'zh', 'zh-Hant'],
  ['zh-Hans-CN', 'zh', 'en'],
  ['id-ID', 'id', 'ba'],
  ['pt-BR', 'pt', 'pt'],
  ['ja-JP', 'ja', 'en'],
  ['EN-us', 'EN', 'en'],
  ['', '', 'en'],
])('a phone in %j (%j) asks for %s', (tag, code, language) => {
  const {ZKLocalization} = launch({locale: [tag, code]});
  const engine = ZKLocalization.getInstance();
  expect(engine.matchSupportLang(tag, code)).toBe(language);
  expect(engine.lang).toBe(language);
});

test('an edition calls itself by its own name, and leaves the values alone', async () => {
  const {prepareLanguage, LANAGER_STR, errorText} = launch({edition: 'Nimbra'});
  await prepareLanguage();
  expect(LANAGER_STR('my_edit_email_tipstr', 'Korvane@a.test')).toMatch(/^Your Nimbra account .* to Korvane@a.test/);
  expect(errorText(540009)).toMatch(/^Nimbra needs/);
});

describe('the start', () => {
  test.each([
    ["the stored choice before the phone's language", {locale: ['zh-CN', 'zh'], stored: 'zh-Hant'}, '確定'],
    ["the phone's language without a choice", {locale: ['zh-CN', 'zh']}, '确定'],
    ["the phone's language when the stored one is unknown", {locale: ['zh-CN', 'zh'], stored: 'xx'}, '确定'],
  ] satisfies [string, Phone, string][])('takes %s', async (_, phone, text) => {
    const {prepareLanguage, LANAGER_STR, LANAGER_STR_EN, langMaps, loadLanguage} = launch(phone);
    await prepareLanguage();
    expect(LANAGER_STR('common_ok')).toBe(text);
    // Only the table in use is fetched at the start, so English has to be loaded before
    // `LANAGER_STR_EN` can answer in it.
    expect(langMaps.en).toBeUndefined();
    await loadLanguage('en');
    expect(LANAGER_STR_EN('common_ok')).toBe('Ok');
  });

  test('applies the stored choice late when texts were looked up before the settings came', async () => {
    const {LANAGER_STR, SetManager} = launch({stored: 'zh-Hant'});
    // This lookup creates the engine before the settings are read. It takes the phone's language
    // for now and leaves a listener that follows the stored choice.
    LANAGER_STR('common_ok');
    expect(SetManager.instance.lang).toBe('en');
    // First the settings have to arrive, then the table has to load; the language changes after
    // both.
    await settled();
    await settled();
    expect(SetManager.instance.lang).toBe('zh-Hant');
    expect(LANAGER_STR('common_ok')).toBe('確定');
  });

  test('falls back to English when the table cannot be loaded', async () => {
    const {prepareLanguage, LANAGER_STR, LANGUAGES, saved} = launch({stored: 'zh-Hant'});
    // Works after the launch too, because `loadLanguage` looks the loader up when it is called.
    LANGUAGES['zh-Hant']!.load = () => Promise.reject(new Error('offline'));
    await prepareLanguage();
    expect(LANAGER_STR('common_ok')).toBe('Ok');
    // The fallback sets only the engine's language, so the choice is still there for the next
    // launch.
    expect(saved.settings).toContain('zh-Hant');
  });
});

describe('a change of language', () => {
  test('is there at once, stored, and leaves the dates in English', async () => {
    const {prepareLanguage, switchLanguage, LANAGER_STR, saved} = launch();
    await prepareLanguage();
    expect(await switchLanguage('zh-Hant')).toBe(true);
    expect(LANAGER_STR('common_cancel')).toBe('取消');
    expect(await switchLanguage('zh-Hant')).toBe(false);
    // The switch doesn't wait for the settings to be written.
    await settled();
    expect(JSON.parse(saved.settings)).toEqual({appLangV1: 'zh-Hant'});
    // Required here, after the reset, to get the same dayjs instance that the engine has set.
    expect((require('dayjs') as typeof import('dayjs'))('2024-05-01').format('MMM')).toBe('May');
  });

  test('does not happen without the table, and the later of two choices counts', async () => {
    const {prepareLanguage, switchLanguage, SetManager, LANGUAGES, langMaps, toast} = launch();
    await prepareLanguage();
    // Both calls note their code before either table arrives. When the first one resumes, the
    // latest code is 'zh-Hans', so it gives up without a toast.
    expect(await Promise.all([switchLanguage('zh-Hant'), switchLanguage('zh-Hans')])).toEqual([false, true]);
    // An unknown code has no loader, so nothing rejects and no toast appears; the change itself is
    // refused.
    expect(await switchLanguage('xx')).toBe(false);
    LANGUAGES['zh-Hant']!.load = () => Promise.reject(new Error('offline'));
    // The table came with the first switch above. Left in place, it would be used again and the
    // failing loader never called.
    delete langMaps['zh-Hant'];
    expect(await switchLanguage('zh-Hant')).toBe(false);
    expect(SetManager.instance.lang).toBe('zh-Hans');
    expect(toast.mock.calls).toEqual([[expect.stringContaining('无法加载该语言')]]);
  });

  test("without a code goes back to the phone's language", async () => {
    const {prepareLanguage, ZKLocalization} = launch({stored: 'zh-Hant'});
    await prepareLanguage();
    const engine = ZKLocalization.getInstance();
    // This call loads no table, so the test checks the code and looks up no text.
    expect(engine.doChangeLang()).toBe(true);
    expect(engine.lang).toBe('en');
  });
});

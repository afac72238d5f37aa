import {readdirSync, readFileSync} from 'node:fs';
import {join} from 'node:path';
import {TextDecoder} from 'node:util';

import riskNotice from '../apikeys/riskNotice/zh-Hant';
import {hasTable, LANGUAGES} from './languages';
import {mergeTables} from './tables/mergeTables';
import {VARIANT_KEYS} from './variantKeys';

/** Each language is a folder; a new one is checked as soon as it lies there. */
const folder = join(__dirname, 'tables');
const languages = readdirSync(folder, {withFileTypes: true}).flatMap((entry) =>
  entry.isDirectory() ? [entry.name] : [],
);
const files = ['strings', 'supplement', 'codes'] as const;

type Texts = Record<string, string>;
const read = (language: string, file: (typeof files)[number]): Texts =>
  JSON.parse(readFileSync(join(folder, language, `${file}.json`), 'utf8'));
const english = {strings: read('en', 'strings'), supplement: read('en', 'supplement'), codes: read('en', 'codes')};

const count = (text: string, part: string): number => text.split(part).length - 1;
const tags = (text: string): string[] => text.match(/<[^>]*>|&nbsp;/g) ?? [];

/** Keys of the texts that break a rule. */
const breaking = (texts: Texts, breaks: (text: string, key: string) => boolean): string[] =>
  Object.keys(texts).filter((key) => breaks(texts[key] ?? '', key));

/** The letters of the languages that aren't written in Latin ones. */
const ownLetters: Record<string, string | undefined> = {
  'zh-Hans': '\\p{Script=Han}',
  'zh-Hant': '\\p{Script=Han}',
  jp: '\\p{Script=Han}\\p{Script=Hiragana}\\p{Script=Katakana}',
  ko: '\\p{Script=Hangul}',
  ru: '\\p{Script=Cyrillic}',
  ar: '\\p{Script=Arabic}',
  hi: '\\p{Script=Devanagari}',
};

/** Names and terms of trade that stay in Latin letters in every script. */
const latinKeys =
  /^(cta_factor_(?!desc_)|indicator_entry_exit_signal_|ADXDI_last|trade_strategy_relative_|auth_unable_register_tips$)|_(type|source)_values_|_percentage$|_timeout$/;
const latinTexts = new Set(
  (
    'AIST,Long/Short,FAQ,USDT,E-mail,ID,Medium,Gas,Bug,Tutorial,API Key,Telegram,Telegram group,WhatsApp,' +
    'Binance,Bitfinex,Bitget,Bybit,Coinbase,Gate.io,HTX,Kraken,Kraken Futures,Kraken Spot,KuCoin,MEXC,OKX'
  ).split(','),
);
const isLatinEverywhere = (text: string, key: string): boolean =>
  key in LANGUAGES || latinKeys.test(key) || latinTexts.has(text);

/** The characters that a national encoding knows: one of the mainland has no traditional forms, Big5 no simplified ones. */
function encoded(encoding: string, leads: [number, number], trails: [number, number][], more = ''): Set<string> {
  const decoder = new TextDecoder(encoding);
  const characters = new Set(more);
  for (let lead = leads[0]; lead <= leads[1]; lead++) {
    for (const [from, to] of trails) {
      for (let trail = from; trail <= to; trail++) characters.add(decoder.decode(Uint8Array.of(lead, trail)));
    }
  }
  return characters;
}

const characterSets: Record<string, (() => Set<string>) | undefined> = {
  'zh-Hans': () => encoded('gbk', [0xb0, 0xf7], [[0xa1, 0xfe]]),
  'zh-Hant': () =>
    encoded(
      'big5',
      [0xa4, 0xf9],
      [
        [0x40, 0x7e],
        [0xa1, 0xfe],
      ],
      '産爲',
    ),
};

test('each table can be loaded by its code', () => {
  expect(languages.filter((language) => !hasTable(language))).toEqual([]);
});

describe.each(languages.flatMap((language) => files.map((file) => ({language, file}))))(
  '$language $file',
  ({language, file}) => {
    const texts = read(language, file);
    const source = english[file];

    test('holds the English keys in their order', () => {
      expect(Object.keys(texts)).toEqual(Object.keys(source));
    });

    test('takes the same values and has the same markup', () => {
      expect(breaking(texts, (text, key) => count(text, '%s') !== count(source[key] ?? '', '%s'))).toEqual([]);
      expect(breaking(texts, (text) => text.includes('%%'))).toEqual([]);
      expect(breaking(texts, (text, key) => tags(text).join() !== tags(source[key] ?? '').join())).toEqual([]);
    });

    test('says something under each key', () => {
      const capitalisedKeys = ['Home', 'Markets', 'Trades', 'Assets'];
      expect(breaking(texts, (text, key) => !text.trim() && source[key] !== '')).toEqual([]);
      expect(breaking(texts, (text, key) => text === key && !capitalisedKeys.includes(key))).toEqual([]);
    });

    test('names the app wherever English does', () => {
      const missing = (text: string, key: string) => count(text, 'Korvane') < count(source[key] ?? '', 'Korvane');
      expect(breaking(texts, missing)).toEqual([]);
    });

    test('is written in its own script', () => {
      const letters = ownLetters[language] ?? '';
      const foreign = new RegExp(`[^${letters}\\p{Script=Latin}\\p{Script=Common}\\p{Script=Inherited}]`, 'u');
      expect(breaking(texts, (text, key) => !(key in LANGUAGES) && foreign.test(text))).toEqual([]);
      const native = new RegExp(`[${letters || 'a-z'}]`, 'iu');
      const copied = (text: string, key: string) =>
        /[a-z]/i.test(text) && !native.test(text) && !isLatinEverywhere(text, key);
      expect(breaking(texts, copied)).toEqual([]);
    });

    const characters = characterSets[language];
    if (characters) {
      test('has no characters of the other Chinese script', () => {
        const known = characters();
        const wrong = (text: string) =>
          (text.match(/\p{Script=Han}/gu) ?? []).some((character) => !known.has(character));
        expect(breaking(texts, (text, key) => !(key in LANGUAGES) && wrong(text))).toEqual([]);
      });
    }
  },
);

test('Traditional Chinese keeps to the wording of Hong Kong', () => {
  const fromElsewhere = /帳|登入|網路|金鑰|位址|信號|信息|默認|設置|視頻|搜索|郵箱/;
  const texts = {...Object.assign({}, ...files.map((file) => read('zh-Hant', file))), riskNotice};
  expect(breaking(texts, (text) => fromElsewhere.test(text))).toEqual([]);
});

describe('the English texts', () => {
  const {strings, codes} = english;

  test('are the whole list', () => {
    const keys = Object.keys(strings);
    expect([keys.length, keys[0], keys.at(-1)]).toEqual([2192, '24h_turnover_heat', 'BollingerBands_middle_desc']);
    expect(Object.keys(codes)).toHaveLength(112);
    expect(Object.keys(codes).at(-1)).toBe('grid_540004');
    expect(breaking(strings, (text) => !text)).toEqual([
      'order_position',
      'CandlePattern_pattern',
      'CandlePattern_length',
      'CandlePattern_length_desc',
      'CandlePattern_factor',
      'CandlePattern_factor_desc',
      'signal_back_test',
      'my_bitget_api_bind_fast_desc',
    ]);
  });

  test.each([
    ['home_profitloss_notes', '<br>', 4],
    ['home_profitloss_rule', '<br>', 4],
    ['backtest_readme_desc', '<br>', 31],
    ['backtest_signal_readme_desc', '<br>', 31],
    ['auth_unable_register_tips', '\n', 4],
    ['backtes_average_transaction_des', '\n', 2],
    ['auth_unable_register_tips', 'Korvane', 3],
    ['backtest_readme_desc', 'Korvane', 2],
    ['backtest_signal_readme_desc', 'Korvane', 2],
    ['auth_register_mail_code', 'Korvane', 1],
    ['home_guide_step2', 'Korvane', 1],
    ['home_guide_step3', 'Korvane', 1],
  ])('%s has %j %i times', (key, part, times) => {
    expect(count(strings[key] ?? '', part)).toBe(times);
  });

  // The push settings list their switches by the length of these texts.
  test('order the push settings', () => {
    const table = mergeTables(strings, english.supplement, codes);
    const length = (kind: number) => String(table[`push_data_${kind}`]).length;
    expect([1, 2, 3, 4, 5, 7, 8, 9, 10].sort((a, b) => length(a) - length(b))).toEqual([5, 3, 7, 2, 9, 4, 1, 10, 8]);
  });

  test('hold the listed variants and no others', () => {
    expect(Object.keys(strings).filter((key) => /^\w+-[\d|]*-\w+$/.test(key))).toEqual(VARIANT_KEYS);
  });
});

test('keys that borrow a text find it', () => {
  const table = mergeTables(english.strings, english.supplement, english.codes);
  const borrowing = Object.keys(table).filter((key) => !(key in english.strings));
  expect(borrowing.filter((key) => table[key] === key)).toEqual([]);
});

test('no key of the supplement hides one of the table', () => {
  expect(Object.keys(english.supplement).filter((key) => key in english.strings)).toEqual([]);
});

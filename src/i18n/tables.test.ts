/*
 * Checks the JSON texts on disk, not the tables that the app loads. English is the reference:
 * other languages must have its keys, fill their placeholders in order and pass the shared rules,
 * and the Chinese ones are also checked for script and wording. The last tests pin facts about the
 * English texts that code relies on, such as variant keys and text lengths. Files are read while
 * the tests are being collected, so a missing or malformed one fails before any test runs.
 */
import {readdirSync, readFileSync} from 'node:fs';
import {join} from 'node:path';
import {TextDecoder} from 'node:util';

import riskNotice from '../apikeys/riskNotice/zh-Hant';
import {Common} from '../core/helpers/Common';
import {LANGUAGES} from './languages';
import {mergeTables} from './tables/mergeTables';
import {findings, type Texts} from './tables/tableRules';
import {VARIANT_KEYS} from './variantKeys';

/** Each language is a folder; a new one is checked as soon as it lies there. */
const folder = join(__dirname, 'tables');
/**
 * Only folders count as languages; 'untranslated.json' lies beside them.
 */
const languages = readdirSync(folder, {withFileTypes: true}).flatMap((entry) =>
  entry.isDirectory() ? [entry.name] : [],
);
const files = ['strings', 'supplement', 'codes'] as const;

const read = (language: string, file: (typeof files)[number]): Texts =>
  JSON.parse(readFileSync(join(folder, language, `${file}.json`), 'utf8'));
const english = {strings: read('en', 'strings'), supplement: read('en', 'supplement'), codes: read('en', 'codes')};

/** Texts that stand in English where a language lacks them. */
const untranslated: Texts = JSON.parse(readFileSync(join(folder, 'untranslated.json'), 'utf8'));

/**
 * Splitting gives one piece more than there are matches: "%s of %s" falls into three pieces, so
 * the count is 2.
 */
const count = (text: string, part: string): number => text.split(part).length - 1;

/** Keys of the texts that break a rule. */
const breaking = (texts: Texts, breaks: (text: string) => boolean): string[] =>
  Object.keys(texts).filter((key) => breaks(texts[key] ?? ''));

/** The characters that a national encoding knows: one of the mainland has no traditional forms, Big5 no simplified ones. */
function encoded(encoding: string, leads: [number, number], trails: [number, number][], more = ''): Set<string> {
  const decoder = new TextDecoder(encoding);
  const characters = new Set(more);
  for (let lead = leads[0]; lead <= leads[1]; lead++) {
    for (const [from, to] of trails) {
      // A pair of bytes that encodes nothing decodes to replacement characters. They aren't Han,
      // so they can't let a wrong character pass.
      for (let trail = from; trail <= to; trail++) characters.add(decoder.decode(Uint8Array.of(lead, trail)));
    }
  }
  return characters;
}

/**
 * The gbk decoder knows traditional forms too, so its range is narrowed to the Hanzi block of GB
 * 2312. Big5 gets two more characters that its ranges lack. The sets are functions, so that
 * thousands of pairs are decoded only when the test runs.
 */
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

test('each language has its table', () => {
  // Fails both ways: for a folder that `LANGUAGES` doesn't list and for a listed language without
  // a folder. Order doesn't matter.
  expect(languages.toSorted()).toEqual(Object.keys(LANGUAGES).toSorted());
});

describe.each(languages.filter((language) => language !== 'en'))('%s', (language) => {
  const tables = Object.fromEntries(files.map((file) => [file, read(language, file)]));
  const texts: Texts = Object.assign({}, ...Object.values(tables));

  test('holds the English keys in their order', () => {
    // JavaScript lists integer-like keys such as "30007" first and in ascending order, so the
    // order in the file counts only for the other keys.
    for (const file of files) expect(Object.keys(tables[file] ?? {})).toEqual(Object.keys(english[file]));
  });

  test('follows the rules of all languages and its own', () => {
    const list = join(folder, language, 'reviewed.json');
    // A language's file needs to name only the lists it uses; the others stay empty.
    const reviewed = {asInEnglish: [], latin: [], ownForm: [], ...JSON.parse(readFileSync(list, 'utf8'))};
    const translated = Object.fromEntries(Object.entries(texts).filter(([key, text]) => text !== untranslated[key]));
    expect(findings(language, translated, Object.assign({}, ...Object.values(english)), reviewed)).toEqual([]);
  });

  test('puts the values in their places', () => {
    for (const text of Object.values(texts)) {
      // Numbered values show order as well as number: "%s of %s" must give v1, then v2, with no
      // "%s" left over.
      const values = Array.from({length: count(text, '%s')}, (_, place) => `v${place + 1}`);
      expect(Common.format(text, ...values).match(/v\d+|%s/g) ?? []).toEqual(values);
    }
    // This message is shown with an empty name, which must leave no space before the closing mark
    // or at either end.
    expect(Common.format(texts['30007'] ?? '', '')).not.toMatch(/%s|\s[.。।!?]|^\s|\s$/);
  });

  const characters = characterSets[language];
  if (characters) {
    test('has no characters of the other Chinese script', () => {
      const known = characters();
      // The `u` flag matches whole code points, so rare characters outside the basic plane aren't
      // cut in half.
      const wrong = (text: string) => (text.match(/\p{Script=Han}/gu) ?? []).some((character) => !known.has(character));
      // Keys that are language codes hold the languages' names, each in its own script, so the
      // other Chinese script is right there.
      expect(breaking(texts, wrong).filter((key) => !(key in LANGUAGES))).toEqual([]);
    });
  }
});

test('Traditional Chinese keeps to the wording of Hong Kong', () => {
  const fromElsewhere = /帳|登入|網路|金鑰|位址|信號|信息|默認|設置|視頻|搜索|郵箱/;
  // The risk notice lies outside the tables and joins them here as one more text.
  const texts = {...Object.assign({}, ...files.map((file) => read('zh-Hant', file))), riskNotice};
  expect(breaking(texts, (text) => fromElsewhere.test(text))).toEqual([]);
});

describe('the English texts', () => {
  const {strings, codes} = english;

  test('are the whole list', () => {
    const keys = Object.keys(strings);
    // Adding or removing an English text means changing these numbers.
    expect([keys.length, keys[0], keys.at(-1)]).toEqual([2192, '24h_turnover_heat', 'BollingerBands_middle_desc']);
    expect(Object.keys(codes)).toHaveLength(112);
    // Plain numbers come first among the keys, so the last one is a code with a prefix.
    expect(Object.keys(codes).at(-1)).toBe('grid_540004');
    // These may be empty; another empty text fails the test.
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
    // Kinds of equal length would keep their numeric order, as the sort is stable. Rewording one
    // of these English texts can move its switch.
    expect([1, 2, 3, 4, 5, 7, 8, 9, 10].sort((a, b) => length(a) - length(b))).toEqual([5, 3, 7, 2, 9, 4, 1, 10, 8]);
  });

  test('hold the listed variants and no others', () => {
    // A variant is a base key, the kinds it serves and a suffix, as in
    // 'trade_strategy_hint_14-2|4|5|6|106-korvane'. The list must also match in order.
    expect(Object.keys(strings).filter((key) => /^\w+-[\d|]*-\w+$/.test(key))).toEqual(VARIANT_KEYS);
  });
});

test('keys that borrow a text find it', () => {
  const table = mergeTables(english.strings, english.supplement, english.codes);
  // Keys that the merged table has beyond the plain strings.
  const borrowing = Object.keys(table).filter((key) => !(key in english.strings));
  expect(borrowing.filter((key) => table[key] === key)).toEqual([]);
});

test('no key of the supplement hides one of the table', () => {
  expect(Object.keys(english.supplement).filter((key) => key in english.strings)).toEqual([]);
});

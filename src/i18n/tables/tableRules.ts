import {LANGUAGES} from '../languages';

export type Texts = Record<string, string>;

/** What a language's own list lets pass, each entry looked at by a person: see `reviewed.json` in its folder. */
interface Reviewed {
  /** Texts that read the same in this language: names and terms of trade. */
  asInEnglish: string[];
  /** Further words in Latin letters. Only for languages with letters of their own. */
  latin: string[];
  /** Keys whose figures or line breaks rightly differ, as in a date. */
  ownForm: string[];
}

const SAME_EVERYWHERE = [
  ...Object.keys(LANGUAGES),
  'auth_fast_login',
  'auth_login_option_fast',
  'common_dollar_symbol',
  'common_to',
  'common_user_id',
  'home_community_service_medium',
  'trade_strategy_relative_side_new_tips',
];
const ENGLISH_NOTICES = [
  'home_bind_risk_notice_title',
  'auth_unable_register_tips',
  ...['mon', 'tues', 'wed', 'thur', 'fri', 'sat', 'sun'].map((day) => `common_short_${day}`),
];
const STAYING: Record<string, string[] | undefined> = {
  fr: ENGLISH_NOTICES,
  ba: ENGLISH_NOTICES,
  ru: ['atr_loss'],
  hi: ['atr_loss'],
};
/** Kinds of moving average, and prices given as formulas. */
const FORMULA = /_type_values_|_source_values_.*\d/;
const NAMES = new Set(
  (
    'Korvane Binance Bitfinex Bitget Bybit Coinbase Gate.io HTX Kraken KuCoin MEXC OKX Medium Telegram WhatsApp WeChat ' +
    'Google Apple Face Touch ID API IP QR USDT USD BTC BNB BTCUSDT UTC KiB KB ATR ADX DI DM DMA DEMA EMA HMA KAMA LSMA MA ' +
    'MACD MAMA OBV PVT RMA RSI SAR SMA TEMA TRIMA VWMA WMA UltMACD AIST'
  ).split(' '),
);
/** Names that these languages write in their own letters, the Hindi ones within sentences only. */
const SPELT_OUT: Record<string, {words: RegExp; within: RegExp} | undefined> = {
  ar: {words: /\bQR\b/, within: /./},
  hi: {words: /\b(USDT|IP|Apple|Face|Touch)\b/, within: /।/},
};

/** The letters of the languages that aren't written in Latin ones. */
const LETTERS: Record<string, string | undefined> = {
  'zh-Hans': '\\p{Script=Han}',
  'zh-Hant': '\\p{Script=Han}',
  ko: '\\p{Script=Hangul}',
  jp: '\\p{Script=Han}\\p{Script=Hiragana}\\p{Script=Katakana}',
  ru: '\\p{Script=Cyrillic}',
  ar: '\\p{Script=Arabic}',
  hi: '\\p{Script=Devanagari}',
};

/** Languages that keep abbreviations such as AI or FAQ. */
const ABBREVIATING = ['zh-Hans', 'zh-Hant', 'ko', 'jp'];

const GUIDES = ['backtest_readme_desc', 'backtest_readme_fee_rate', 'backtest_signal_readme_desc'];

/** Punctuation and figures that a language writes otherwise. `guides`: the long guides may use it. */
const WRONG: Record<string, {mark: RegExp; guides?: boolean}[] | undefined> = {
  jp: [{mark: /[０-９％]/}, {mark: /[ぁ-ヿ一-鿿][,.?(]/}],
  vi: [{mark: /\s[?!:]/}],
  ru: [
    {mark: /\d\.\d/},
    {mark: /[«»]/, guides: true},
    {mark: /[A-Za-z]\p{Script=Cyrillic}|\p{Script=Cyrillic}[A-Za-z]/u},
  ],
  ar: [{mark: /[٠-٩۰-۹]/}, {mark: /[\u061C\u200E\u200F\u202A-\u202E\u2066-\u2069]/}, {mark: /[\u0600-\u06FF]\s?[,?;]/}],
  tr: [{mark: /\d\s?%(?!s)/}, {mark: /%s\p{Ll}/u}],
  hi: [{mark: /[०-९]/}, {mark: /[\u0900-\u097F]\.(?!\.)/}],
  de: [{mark: /\d\.\d(?!\d\d)/}, {mark: /\$\s?\d/}, {mark: /\d\s%(?!s)/}, {mark: /„/, guides: true}],
  it: [{mark: /\d\.\d(?!\d\d)/}, {mark: /\$\s?\d/}, {mark: /\p{L}['’]%s/u}],
};

const count = (text: string, part: string): number => text.split(part).length - 1;
const tags = (text: string): string => (text.match(/<[^>]+>/g) ?? []).join();
const digits = (text: string): string => (text.match(/\d/g) ?? []).sort().join('');
const withoutTags = (text: string): string => text.replace(/<[^>]+>|&nbsp;/g, ' ');
const plain = (text: string): string => withoutTags(text).replaceAll('%s', ' ');

/** The rules that a text breaks against the English one. */
function rulesBroken(language: string, key: string, text: string, english: string, reviewed: Reviewed): string[] {
  const hasOwnForm = reviewed.ownForm.includes(key);
  if ([...SAME_EVERYWHERE, ...(STAYING[language] ?? [])].includes(key) || FORMULA.test(key) || !english) {
    return text === english || hasOwnForm ? [] : ['stays as in English'];
  }
  const isReviewed = reviewed.asInEnglish.includes(text);
  const letters = LETTERS[language] ?? '';
  const otherScript = new RegExp(`[^${letters}\\p{Script=Latin}\\p{Script=Common}\\p{Script=Inherited}]`, 'u');
  const words = plain(text).match(/[A-Za-z][A-Za-z.]*[A-Za-z]/g) ?? [];
  const isName = (word: string) =>
    NAMES.has(word) || reviewed.latin.includes(word) || (ABBREVIATING.includes(language) && /^[A-Z]+$/.test(word));
  const spelt = SPELT_OUT[language];
  const broken: Record<string, boolean> = {
    'is empty': !text.trim(),
    'takes other values': count(text, '%s') !== count(english, '%s') || /%%|％|%\d+\$/.test(text),
    'has other tags': tags(text) !== tags(english),
    'has other line breaks': !hasOwnForm && ['\n', '&nbsp;'].some((part) => count(text, part) !== count(english, part)),
    'names the app more or less often':
      key !== 'home_community_service_Korvane' && count(text, 'Korvane') !== count(english, 'Korvane'),
    'is still English': text === english && !isReviewed && /[a-z]{2}/i.test(plain(text)) && !words.every(isName),
    'has words in Latin letters': letters !== '' && !isReviewed && !words.every(isName),
    'has letters of another script': otherScript.test(text),
    'has a name in Latin letters': spelt !== undefined && spelt.within.test(text) && spelt.words.test(text),
    'has other figures': !hasOwnForm && digits(plain(text)) !== digits(plain(english)),
    'has characters that nobody sees': /[\uFFFD\u200B\uFEFF]/.test(text) || text !== text.normalize('NFC'),
    'breaks a rule of punctuation':
      (language === 'es' && (count(text, '¿') !== count(text, '?') || count(text, '¡') !== count(text, '!'))) ||
      (WRONG[language] ?? []).some(
        ({mark, guides}) => !(guides && GUIDES.includes(key)) && mark.test(withoutTags(text)),
      ),
  };
  return Object.keys(broken).filter((rule) => broken[rule]);
}

/** All that is wrong with a language's texts, each finding with its key. */
export function findings(language: string, texts: Texts, english: Texts, reviewed: Reviewed): string[] {
  return Object.entries(english).flatMap(([key, source]) =>
    key in texts ? rulesBroken(language, key, texts[key] ?? '', source, reviewed).map((rule) => `${key} ${rule}`) : [],
  );
}

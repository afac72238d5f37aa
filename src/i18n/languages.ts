import type {LanguageTable} from './tables/mergeTables';

interface Language {
  /** What the device's locale is compared with. */
  device: string;
  load: () => Promise<{default: LanguageTable}>;
}

/** All languages of the app in the engine's order. */
export const LANGUAGES: Readonly<Record<string, Language | undefined>> = {
  'zh-Hant': {device: 'zh-tw', load: () => import('./tables/zh-Hant/zh-Hant')},
  'zh-Hans': {device: 'zh-cn', load: () => import('./tables/zh-Hans/zh-Hans')},
  en: {device: 'en', load: () => import('./tables/en/en')},
  pt: {device: 'pt', load: () => import('./tables/pt/pt')},
  ba: {device: 'id', load: () => import('./tables/ba/ba')},
  fr: {device: 'fr', load: () => import('./tables/fr/fr')},
  es: {device: 'es', load: () => import('./tables/es/es')},
  ko: {device: 'ko', load: () => import('./tables/ko/ko')},
  jp: {device: 'jp', load: () => import('./tables/jp/jp')},
  vi: {device: 'vi', load: () => import('./tables/vi/vi')},
  ru: {device: 'ru', load: () => import('./tables/ru/ru')},
  ar: {device: 'ar', load: () => import('./tables/ar/ar')},
  tr: {device: 'tr', load: () => import('./tables/tr/tr')},
  hi: {device: 'hi', load: () => import('./tables/hi/hi')},
  de: {device: 'de', load: () => import('./tables/de/de')},
  it: {device: 'it', load: () => import('./tables/it/it')},
};

export const isLanguage = (code: string): boolean => Object.hasOwn(LANGUAGES, code);

/** The tables loaded so far. Lookups are synchronous, so a table is here before its language is used. */
export const langMaps: Record<string, LanguageTable | undefined> = {};

/** Rejects when the table can't be fetched, as in a browser that has lost its connection. */
export async function loadLanguage(code: string): Promise<void> {
  if (langMaps[code]) return;
  const table = await LANGUAGES[code]?.load();
  if (table) langMaps[code] = table.default;
}

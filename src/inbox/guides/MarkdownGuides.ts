import * as en from './texts/en';
import * as jp from './texts/jp';
import * as ko from './texts/ko';
import * as zhHans from './texts/zhHans';
import * as zhHant from './texts/zhHant';

/** The guides that ship with the app: by language code, then by the guide's key. */
export const MarkdownGuides: Record<string, Record<string, string> | undefined> = {
  en: {...en},
  'zh-Hans': {...zhHans},
  'zh-Hant': {...zhHant},
  jp: {...jp},
  ko: {...ko},
};

/** The empty text for a guide that the language lacks. */
export function getMDContent(lang: string, key: string): string {
  const text = MarkdownGuides[lang]?.[key];
  return typeof text === 'string' ? text : '';
}

export const hasMDContent = (lang: string, key: string): boolean => getMDContent(lang, key) !== '';

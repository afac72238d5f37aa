/** The notice as formatted text, one file a language. Each is loaded when it is first shown. */
const TEXTS: Record<string, () => Promise<{default: string}>> = {
  en: () => import('./en'),
  'zh-Hans': () => import('./zh-Hans'),
  'zh-Hant': () => import('./zh-Hant'),
  jp: () => import('./jp'),
  es: () => import('./es'),
  ko: () => import('./ko'),
  tr: () => import('./tr'),
  ar: () => import('./ar'),
  de: () => import('./de'),
  ru: () => import('./ru'),
  hi: () => import('./hi'),
  vi: () => import('./vi'),
  it: () => import('./it'),
  pt: () => import('./pt'),
  fr: () => import('./fr'),
  ba: () => import('./ba'),
};

export const loadNoticeText = async (language: string): Promise<string> =>
  (await (TEXTS[language] ?? TEXTS.en!)()).default;

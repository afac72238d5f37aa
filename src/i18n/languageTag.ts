/** Two of the app's codes are its own. */
const TAGS: Record<string, string | undefined> = {jp: 'ja', ba: 'id'};

/** The code of a language as browsers and formatters know it. */
export const languageTag = (code: string): string => TAGS[code] ?? code;

/** A browser names the page's language for screen readers and for the choice of letters. Phones have their own. */
export const setPageLanguage = (_tag: string): void => undefined;

export const setPageLanguage = (tag: string): void => {
  document.documentElement.lang = tag;
};

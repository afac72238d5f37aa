/** Phones have no browser history. */
export const watchBrowserBack = (_press: () => boolean): (() => void) => () => undefined;

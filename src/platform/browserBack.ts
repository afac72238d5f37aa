/** Phones have no browser history. */
export const watchBrowserBack =
  (_press: () => boolean): (() => void) =>
  () =>
    undefined;
export const reserveBrowserSteps = (_count: number): void => undefined;
export const passOnBrowserBack = (): void => undefined;
